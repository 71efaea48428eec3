/*
 * Builds trees of objects from templates in XML files. The library reads a folder of such files
 * once and keeps the parsed documents; a Copy then walks one template, creating its objects and
 * components first and only afterwards reading their fields and clips, so that these can refer to
 * nodes further down. A template used within another is built by a nested Copy that knows the
 * outer one. Faults in the content are logged with file and line, and the rest is still built. The
 * sources point into the library, so it must not be replaced while a copy is being made.
 */
#include "engine/scene/Template.h"

#include <algorithm>
#include <map>
#include <memory>
#include <pugixml.hpp>
#include <stdexcept>
#include <utility>

#include "engine/base/Ease.h"
#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "engine/scene/Animator.h"
#include "engine/scene/Describe.h"
#include "engine/scene/Lifecycle.h"

namespace fs = std::filesystem;
using pugi::xml_attribute;
using pugi::xml_node;

namespace {

struct File {
	std::string name;
	std::string text;
	pugi::xml_document document;

	void Report(ptrdiff_t offset, const std::string &fault) const
	{
		const auto line =
			1 + std::count(text.begin(), text.begin() + std::clamp<ptrdiff_t>(offset, 0, text.size()), '\n');
		Log::Error(name + ":" + std::to_string(line) + ": " + fault);
	}
	void Report(const xml_node &node, const std::string &fault) const { Report(node.offset_debug(), fault); }
};

// Clips are kept by the offset of their node, which is unique within the file, so that all copies
// of a template share one parsed clip.
struct Source {
	const File *file;
	xml_node node;
	// Parsed when first needed.
	std::map<ptrdiff_t, std::shared_ptr<const Clip>> clips;
};

// All templates by name.
class Library {
public:
	explicit Library(const fs::path &folder);
	Source *Find(std::string_view name);
	const std::map<std::string, Source, std::less<>> &All() const { return sources; }

private:
	void Read(const fs::path &path, const std::string &name);
	void Add(const File &file, xml_node node);

	// Held by pointer, because each Source keeps the address of its File while this vector grows.
	std::vector<std::unique_ptr<File>> files;
	std::map<std::string, Source, std::less<>> sources;
};

std::unique_ptr<Library> library;
std::set<std::string> copied;

Library &GetLibrary()
{
	if(!library)
		library = std::make_unique<Library>(Files::ResourceFolder() / "templates");
	return *library;
}

// Made at the first call, so elements can be registered even before the globals of this file are
// initialised.
std::map<std::string, std::string, std::less<>> &Elements()
{
	static std::map<std::string, std::string, std::less<>> elements;
	return elements;
}

Library::Library(const fs::path &folder)
{
	// Clips bring it along.
	RegisterComponent<Animator>("Animator");
	std::error_code error;
	std::vector<fs::path> paths;
	for(const auto &entry : fs::recursive_directory_iterator(folder, error))
		if(entry.path().extension() == ".xml")
			paths.push_back(entry.path());
	if(error)
		Log::Error("Templates: " + folder.string() + ": " + error.message());
	// A directory is listed in no particular order. Sorting settles which of two templates with
	// the same name counts: the one whose path comes first.
	std::ranges::sort(paths);
	for(const fs::path &path : paths)
		Read(path, path.lexically_relative(folder).string());
}

void Library::Read(const fs::path &path, const std::string &name)
{
	ReadResult read = Files::Read(path);
	if(!read)
		return Log::Error("Templates: cannot read " + path.string());
	auto file = std::make_unique<File>();
	file->name = name;
	// The text is kept only to count lines in reports; load_buffer parses a copy of its own and
	// leaves this one as it was.
	file->text = std::move(read.content);
	const auto result = file->document.load_buffer(file->text.data(), file->text.size());
	// A file that does not parse is dropped as a whole, with all its templates.
	if(!result)
		return file->Report(result.offset, result.description());
	const xml_node root = file->document.document_element();
	if(root.name() == std::string_view("template"))
		Add(*file, root);
	else
		for(const xml_node node : root.children("template"))
			Add(*file, node);
	files.push_back(std::move(file));
}

void Library::Add(const File &file, xml_node node)
{
	const std::string name = node.attribute("name").value();
	if(name.empty())
		file.Report(node, "the template has no name");
	else if(!sources.try_emplace(name, Source{&file, node, {}}).second)
		file.Report(node, "there is another template \"" + name + "\"");
}

Source *Library::Find(std::string_view name)
{
	const auto found = sources.find(name);
	return found == sources.end() ? nullptr : &found->second;
}

// "0:1 0.5:2" as keys in the order of their times.
std::vector<Clip::Key> ParseKeys(std::string_view text)
{
	std::vector<Clip::Key> keys;
	for(size_t begin = 0; (begin = text.find_first_not_of(" \t\r\n", begin)) != text.npos;) {
		const size_t end = std::min(text.find_first_of(" \t\r\n", begin), text.size());
		const std::string_view key = text.substr(begin, end - begin);
		// Without a colon this is the size of the key: all of it is then the time, and the value
		// is read from an empty text.
		const size_t colon = std::min(key.find(':'), key.size());
		Clip::Key parsed{};
		if(!FieldText(std::string(key.substr(0, colon)), nullptr).Read(parsed.time) ||
			!FieldText(std::string(key.substr(std::min(colon + 1, key.size()))), nullptr).Read(parsed.value) ||
			(!keys.empty() && parsed.time < keys.back().time))
			throw std::invalid_argument("\"" + std::string(key) + "\" is no key that could follow here");
		keys.push_back(parsed);
		begin = end;
	}
	// ParseClip takes the last key of each track for the length, so an empty list must not get
	// out.
	if(keys.empty())
		throw std::invalid_argument("the track has no keys");
	return keys;
}

// Throws std::invalid_argument for faulty content, which AddClip catches and reports at the clip's
// node.
std::shared_ptr<const Clip> ParseClip(const xml_node &node)
{
	auto clip = std::make_shared<Clip>();
	clip->name = node.attribute("name").value();
	clip->trigger = node.attribute("trigger").value();
	clip->flag = node.attribute("flag").value();
	// "!open" means that the flag "open" has to be false.
	if(clip->flag.starts_with('!')) {
		clip->flag.erase(0, 1);
		clip->flagValue = false;
	}
	clip->next = node.attribute("next").value();
	clip->isLooping = node.attribute("loop").as_bool();
	clip->startsItself = node.attribute("auto").as_bool();
	for(const xml_node child : node.children("track")) {
		Clip::Track track{
			child.attribute("node").as_string("."), child.attribute("property").value(), ParseKeys(child.text().get())};
		if(const xml_attribute ease = child.attribute("ease"); ease && !(track.ease = Ease::Find(ease.value())))
			throw std::invalid_argument("there is no curve \"" + std::string(ease.value()) + "\"");
		// There is nothing between on and off: a key holds until the next.
		if(track.property == "active")
			track.ease = [](float) { return 0.f; };
		clip->length = std::max(clip->length, track.keys.back().time);
		clip->tracks.push_back(std::move(track));
	}
	for(const xml_node child : node.children("event")) {
		clip->events.push_back({child.attribute("time").as_float(), child.attribute("call").value()});
		// The length reaches to the last key or event: a track that ends at 0.5 and an event at
		// 0.8 make 0.8.
		clip->length = std::max(clip->length, clip->events.back().time);
	}
	// Stable, so that events at the same time keep their order in the file.
	std::ranges::stable_sort(clip->events, {}, &Clip::Event::time);
	return clip;
}

// A part that shares its ids with the template that uses it.
bool IsOpen(const Source &source)
{
	return source.node.attribute("open").as_bool();
}

// One copy of a template in the making: first all objects and components, then the fields and clips, which may refer to
// any of them.
class Copy {
public:
	explicit Copy(Source &source, const Copy *outer = nullptr) : source(source), outer(outer) {}

	Object &Build(Object *parent);

private:
	// Attributes that wait to be read into fields of the components.
	struct Attributes {
		xml_node node;
		std::vector<Component *> components;
		bool placesObject;
	};

	void Fill(Object &object, const xml_node &element);
	void Use(const xml_node &element, Object &parent);
	void Place(Object &object, const xml_node &element);
	Component *AddComponent(Object &object, const std::string &type, const xml_node &node);
	void ReadFields(const Attributes &attributes);
	bool ReadField(Component &component, const std::string &name, const xml_attribute &attribute, const xml_node &node);
	void AddClip(Object &object, const xml_node &node);
	Object *Node(std::string_view id) const;
	void Report(const xml_node &node, const std::string &fault) const { source.file->Report(node, fault); }

	Source &source;
	const Copy *outer;
	// It shares its ids with the outer one.
	bool isOpen = false;
	std::map<std::string, Object *, std::less<>> ids;
	std::vector<Attributes> unread;
	std::vector<std::pair<Object *, xml_node>> clips;
};

// Attributes of an element that say where its object is, not what its components are like.
constexpr std::string_view PLACE[] = {
	"id", "name", "x", "y", "z", "angle", "scale", "active", "layer", "component", "template", "open"};

// Returns with the assembly still open: the caller has to call Lifecycle::EndAssembly. Use does so
// only after it has applied its own element to the object.
Object &Copy::Build(Object *parent)
{
	Object &top = Object::Create(source.node.attribute("name").value(), parent);
	Lifecycle::BeginAssembly(top);
	Fill(top, source.node);
	for(const Attributes &attributes : unread)
		ReadFields(attributes);
	for(const auto &[object, node] : clips)
		AddClip(*object, node);
	return top;
}

void Copy::Fill(Object &object, const xml_node &element)
{
	Place(object, element);
	Attributes attributes{element, {}, true};
	const auto add = [&](const std::string &type) {
		if(Component *component = AddComponent(object, type, element))
			attributes.components.push_back(component);
	};
	// An element may stand for a component by its name. An unknown name is reported, yet its
	// object and children are still made.
	if(const auto kind = Elements().find(element.name()); kind != Elements().end())
		add(kind->second);
	else if(const std::string_view name = element.name(); name != "node" && name != "template" && name != "use")
		Report(element, "there is no element <" + std::string(name) + ">");
	if(const xml_attribute type = element.attribute("component"))
		add(type.value());
	// The attributes of a use can set fields of whatever components the template put on its top
	// object, not only of those added here.
	if(element.name() == std::string_view("use"))
		attributes.components = object.Components();
	unread.push_back(attributes);

	for(const xml_node child : element.children()) {
		const std::string_view kind = child.name();
		if(kind == "component") {
			// With placesObject false only "type" is left out when fields are read, so a field
			// called "x" or "name" can be set here, while on an object's element these say where
			// and what the object is.
			if(Component *component = AddComponent(object, child.attribute("type").value(), child))
				unread.push_back({child, {component}, false});
		} else if(kind == "clip")
			clips.emplace_back(&object, child);
		else if(kind == "use")
			Use(child, object);
		else if(child.type() == pugi::node_element)
			Fill(Object::Create(child.name(), &object), child);
	}
}

void Copy::Use(const xml_node &element, Object &parent)
{
	const std::string name = element.attribute("template").value();
	Source *used = library->Find(name);
	if(!used)
		return Report(element, "there is no template \"" + name + "\"");
	// If A uses B and B uses A, the chain of outer copies from B leads back to A. Without this
	// check the building would never end.
	for(const Copy *copy = this; copy; copy = copy->outer)
		if(&copy->source == used)
			return Report(element, "the template \"" + name + "\" contains itself");
	Copy copy(*used, this);
	copy.isOpen = IsOpen(*used);
	// The part reads its fields now, while the outer template is still being filled. If it is
	// open, it therefore finds only those outer nodes that come before it.
	Object &object = copy.Build(&parent);
	// Lets the outer template refer to the part's nodes. Where both have the same id, the outer
	// one stays.
	if(copy.isOpen)
		ids.merge(copy.ids);
	// The element is applied to the finished object as if it stood there itself: its place
	// overrides the template's, and its children are added.
	Fill(object, element);
	Lifecycle::EndAssembly(object);
}

void Copy::Place(Object &object, const xml_node &element)
{
	// A missing attribute leaves the object as it is, which lets a use change only what it names.
	// The type of the value passed in decides how the text is read.
	const auto read = [&](const char *name, auto value, auto set) {
		const xml_attribute attribute = element.attribute(name);
		if(!attribute)
			return;
		if(FieldText(attribute.value(), nullptr).Read(value))
			set(value);
		else
			Report(element, "\"" + std::string(attribute.value()) + "\" is no value for \"" + name + "\"");
	};
	if(const xml_attribute id = element.attribute("id")) {
		// The id serves as the name too, unless a name is given as well; references go by the id
		// in both cases.
		object.SetName(id.value());
		if(!ids.try_emplace(id.value(), &object).second)
			Report(element, "there is another node \"" + std::string(id.value()) + "\"");
	}
	read("name", std::string(), [&](const std::string &name) { object.SetName(name); });
	// Starts from the present position: if a template has x 1 and y 2 and its use says x 5, the
	// result is 5 and 2.
	vec3 position = object.Position();
	read("x", 0.f, [&](float value) { position.x = value; });
	read("y", 0.f, [&](float value) { position.y = value; });
	read("z", 0.f, [&](float value) { position.z = value; });
	object.SetPosition(position);
	read("angle", 0.f, [&](float value) { object.SetAngle(value); });
	// A comma tells three factors from a single one for all axes.
	if(std::string_view(element.attribute("scale").value()).find(',') == std::string_view::npos)
		read("scale", 1.f, [&](float value) { object.SetScale(value); });
	else
		read("scale", vec3(1.f), [&](vec3 value) { object.SetScale(value); });
	read("active", true, [&](bool value) { object.SetActive(value); });
	read("layer", 0, [&](int value) { object.SetLayerBelow(value); });
}

Component *Copy::AddComponent(Object &object, const std::string &type, const xml_node &node)
{
	const ComponentType *found = ComponentType::Find(type);
	if(!found) {
		Report(node, "there is no component \"" + type + "\"");
		return nullptr;
	}
	return &object.Add(found->make());
}

void Copy::ReadFields(const Attributes &attributes)
{
	for(const xml_attribute attribute : attributes.node.attributes()) {
		const std::string_view name = attribute.name();
		if(attributes.placesObject ? std::ranges::find(PLACE, name) != std::end(PLACE) : name == "type")
			continue;
		// The first component that has the field takes it, and the search ends there.
		if(std::ranges::none_of(attributes.components, [&](Component *component) {
			   return ReadField(*component, attribute.name(), attribute, attributes.node);
		   }))
			Report(attributes.node, "there is no field \"" + std::string(name) + "\"");
	}
	// References without an attribute take the node that has their name; those of a used template did so already.
	if(attributes.node.name() == std::string_view("use"))
		return;
	for(Component *component : attributes.components) {
		const ComponentType &type = *ComponentType::Of(*component);
		for(const ComponentType::Field &field : type.fields) {
			if(!field.isEmpty || attributes.node.attribute(field.name.c_str()))
				continue;
			// A field "door" without an attribute takes the node with the id "door". If there is
			// none, only a field that is required and still empty is reported.
			if(ids.contains(field.name))
				ReadField(*component, field.name, {}, attributes.node);
			else if(!field.isOptional && field.isEmpty(*component))
				Report(attributes.node, "there is no node \"" + field.name + "\" for " + type.name);
		}
	}
}

// Returns whether the component has such a field, not whether the value could be read. An
// unreadable value is reported here, so that ReadFields does not add that the field is missing.
bool Copy::ReadField(
	Component &component, const std::string &name, const xml_attribute &attribute, const xml_node &node)
{
	const ComponentType *type = ComponentType::Of(component);
	const ComponentType::Field *field = type ? type->FindField(name) : nullptr;
	if(!field)
		return false;
	// An empty attribute comes from a reference that is to be found by the field's own name.
	const std::string text = attribute ? attribute.value() : name;
	if(!field->read(component, FieldText(text, [this](std::string_view id) { return Node(id); })))
		Report(node, "\"" + text + "\" is no value for " + type->name + "." + name);
	return true;
}

Object *Copy::Node(std::string_view id) const
{
	const auto found = ids.find(id);
	if(found != ids.end())
		return found->second;
	// Only Use sets isOpen, on a copy that it has given an outer one, so outer is not null here.
	// An open template that is instantiated directly looks no further than its own nodes.
	return isOpen ? outer->Node(id) : nullptr;
}

void Copy::AddClip(Object &object, const xml_node &node)
{
	try {
		// If parsing throws, the entry stays empty, and the next copy tries and reports again.
		std::shared_ptr<const Clip> &clip = source.clips[node.offset_debug()];
		if(!clip)
			clip = ParseClip(node);
		// One object for each track, in the same order.
		std::vector<Object *> nodes;
		for(const Clip::Track &track : clip->tracks) {
			nodes.push_back(track.node == "." ? &object : Node(track.node));
			if(!nodes.back())
				throw std::invalid_argument("there is no node \"" + track.node + "\"");
		}
		Animator *animator = object.Get<Animator>();
		(animator ? *animator : object.Add<Animator>()).AddClip(clip, nodes);
	} catch(const std::invalid_argument &fault) {
		Report(node, fault.what());
	}
}

}

Object *Template::Instantiate(std::string_view name, Object *parent)
{
	Source *source = GetLibrary().Find(name);
	if(!source) {
		Log::Error("There is no template \"" + std::string(name) + "\"");
		return nullptr;
	}
	// Only the name asked for is noted, not those of the templates it uses.
	copied.emplace(name);
	Object &object = Copy(*source).Build(parent);
	Lifecycle::EndAssembly(object);
	// Ending the assembly may already have destroyed the object; the caller then gets none.
	return object.IsGone() ? nullptr : &object;
}

bool Template::Exists(std::string_view name)
{
	return GetLibrary().Find(name);
}

std::set<std::string> Template::TakeCopied()
{
	// Hands over the names and begins a new collection.
	return std::exchange(copied, {});
}

std::vector<std::string> Template::Names()
{
	std::vector<std::string> names;
	for(const auto &[name, source] : GetLibrary().All())
		if(!IsOpen(source))
			names.push_back(name);
	return names;
}

// Collects the attribute values of a template, without ids and names, and follows each as if it
// were the name of another template. A text is followed only when it is new, so templates that
// mention each other do not keep this going.
std::set<std::string> Template::Texts(std::string_view name)
{
	std::set<std::string> texts;
	std::vector<std::string> unread{std::string(name)};
	while(!unread.empty()) {
		const Source *source = GetLibrary().Find(unread.back());
		unread.pop_back();
		if(!source)
			continue;
		for(const pugi::xpath_node &found : source->node.select_nodes(".//@*[name() != 'id' and name() != 'name']")) {
			const std::string_view list = found.attribute().value();
			// "fire:2,smoke" gives "fire", "2" and "smoke"; the loop ends when the end of a part
			// is the end of the list.
			for(size_t begin = 0, end = 0; end < list.size(); begin = end + 1) {
				end = std::min(list.find_first_of(",:", begin), list.size());
				if(const std::string text(list.substr(begin, end - begin)); texts.insert(text).second)
					unread.push_back(text);
			}
		}
	}
	return texts;
}

void Template::RegisterElement(std::string element, std::string component)
{
	// Registering an element again replaces its component for copies made from then on.
	Elements()[std::move(element)] = std::move(component);
}

void Template::SetFolder(const fs::path &folder)
{
	// The new library is read completely before the old one goes, along with its documents and
	// parsed clips.
	library = std::make_unique<Library>(folder);
}
