/*
 * Turns an authored drawing into plain SVG text. Parts loads the shared pieces of a folder, one
 * document per .svg file, and takes the named values of the palette from its root. Drawing then
 * expands the root's attributes, checks the size and walks the tree with Expand, which resolves
 * let, repeat, part and when and copies everything else. Expressions see the names in scope and
 * share one random generator, so the order of the walk is part of the result.
 */
#include "Drawing.h"

#include <sstream>
#include <stdexcept>

using namespace std;

namespace {

void Load(pugi::xml_document &document, const filesystem::path &file)
{
	// Text of blanks alone is kept only where it is the sole content of its element, so
	// indentation does not get into the output.
	pugi::xml_parse_result result =
		document.load_file(file.c_str(), pugi::parse_default | pugi::parse_ws_pcdata_single);
	if(!result)
		throw runtime_error(string(result.description()) + " at byte " + to_string(result.offset));
}

} // namespace

Parts::Parts(const filesystem::path &folder)
{
	for(const auto &entry : filesystem::directory_iterator(folder)) {
		if(entry.path().extension() != ".svg")
			continue;
		try {
			Load(parts[entry.path().stem()], entry.path());
		} catch(const runtime_error &error) {
			throw runtime_error(entry.path().string() + ": " + error.what());
		}
	}
	// Must follow the loop, since the palette is itself one of the parts. A folder without it is
	// an error.
	for(const pugi::xml_attribute &colour : Find("palette").attributes())
		palette[colour.name()] = colour.value();
}

const pugi::xml_node Parts::Find(const string &name) const
{
	auto it = parts.find(name);
	if(it == parts.end())
		throw runtime_error("there is no shared part '" + name + "'");
	return it->second.document_element();
}

Drawing::Drawing(const filesystem::path &file, const Parts &parts) : parts(parts)
{
	pugi::xml_document authored;
	Load(authored, file);
	pugi::xml_node source = authored.document_element();
	Names names = parts.Palette();
	pugi::xml_node root = plain.append_child("svg");
	ExpandAttributes(source, root, names);
	if(!root.attribute("xmlns"))
		root.append_attribute("xmlns") = "http://www.w3.org/2000/svg";
	width = root.attribute("width").as_float();
	height = root.attribute("height").as_float();
	// Written as a negation so that NaN is refused too. A missing attribute reads as 0 and fails
	// as well.
	if(!(width >= 1.f && height >= 1.f && width <= 4096.f && height <= 4096.f))
		throw runtime_error("width and height must be 1 to 4096 pixels");
	Expand(source, root, names);

	ostringstream out;
	plain.save(out, "", pugi::format_raw | pugi::format_no_declaration);
	svg = out.str();
}

// The defaults also say how many numbers are needed: with four of them, "0 0 64" throws. Numbers
// beyond that are ignored.
vector<float> Drawing::Numbers(const char *attribute, vector<float> usual) const
{
	pugi::xml_attribute text = plain.document_element().attribute(attribute);
	if(!text)
		return usual;
	istringstream in(text.value());
	for(float &number : usual)
		if(!(in >> number))
			throw runtime_error(string(attribute) + " needs " + to_string(usual.size()) + " numbers");
	return usual;
}

// Names come by reference, so that a let holds for the siblings after it. Inner levels get a copy,
// and what they define ends with them.
void Drawing::Expand(const pugi::xml_node &from, pugi::xml_node to, Names &names)
{
	for(const pugi::xml_node &node : from.children()) {
		string kind = node.name();
		auto setting = [&](const char *name) { return Expression(names, chance).Fill(node.attribute(name).value()); };

		if(node.type() != pugi::node_element)
			to.append_copy(node);
		else if(node.attribute("when") && setting("when") == "0")
			continue;
		else if(kind == "let") {
			// A count of 3 joins three results, with i as 0, 1 and 2. The name is set only
			// afterwards, so the value may build on what it held before.
			string value;
			Names inner = names;
			for(int i = 0; i < node.attribute("count").as_int(1); ++i) {
				if(node.attribute("count"))
					inner["i"] = to_string(i);
				value += Expression(inner, chance).Fill(node.attribute("value").value());
			}
			names[setting("name")] = value;
		} else if(kind == "repeat") {
			// Without a seed the random numbers go on from wherever the nodes before have left
			// them.
			if(node.attribute("seed"))
				chance.seed(stoi(setting("seed")));
			const int count = stoi(setting("count"));
			for(int i = 0; i < count; ++i) {
				// A fresh copy each round, so that a let inside does not carry over to the next.
				Names inner = names;
				inner[node.attribute("as").as_string("i")] = to_string(i);
				Expand(node, to, inner);
			}
		} else if(kind == "part") {
			const pugi::xml_node part = parts.Find(setting("name"));
			// A part starts from the palette and not from the names around it, so it depends on
			// its settings alone.
			Names inner = parts.Palette();
			// Differs for every use in the drawing, nested ones included, so a part can build ids
			// that do not clash.
			inner["id"] = to_string(++uses);
			// Given settings are worked out with the caller's names, defaults with the part's own,
			// including the settings before them.
			for(const pugi::xml_attribute &usual : part.attributes())
				inner[usual.name()] = node.attribute(usual.name()) ? setting(usual.name())
																   : Expression(inner, chance).Fill(usual.value());
			// A misspelt setting would otherwise silently leave the default in place.
			for(const pugi::xml_attribute &given : node.attributes())
				if(!part.attribute(given.name()) && string(given.name()) != "name" && string(given.name()) != "when")
					throw runtime_error("part '" + setting("name") + "' has no setting '" + given.name() + "'");
			Expand(part, to, inner);
		} else {
			pugi::xml_node copy = to.append_child(node.name());
			ExpandAttributes(node, copy, names);
			Names inner = names;
			Expand(node, copy, inner);
		}
	}
}

void Drawing::ExpandAttributes(const pugi::xml_node &from, pugi::xml_node to, const Names &names)
{
	for(const pugi::xml_attribute &attribute : from.attributes())
		if(string(attribute.name()) != "when")
			to.append_attribute(attribute.name()) = Expression(names, chance).Fill(attribute.value()).c_str();
}
