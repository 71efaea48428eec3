/*
 * Replaces segments in place, working from a stack of nodes still to be visited. Each segment
 * gives way to one node out of its own variants, and that node is then handled as if it had stood
 * there from the start. The check is separate and changes nothing.
 */
#include "level/Segmentation.h"

#include <algorithm>
#include <vector>

#include "level/LevelXml.h"

namespace Segmentation {

static const char *const defaultSegment = "Default";

// What the segment stands for, or none.
static pugi::xml_node Choose(pugi::xml_node segment, const std::map<std::string, std::string> &segmentData)
{
	const pugi::xml_attribute type = segment.attribute("type");
	if(!type)
		return {};
	const auto value = segmentData.find(type.value());
	pugi::xml_node variant;
	if(value != segmentData.end())
		variant = segment.child(value->second.c_str());
	// Default is for a missing variant only; one that exists but is empty yields none, and the
	// segment stays.
	if(!variant)
		variant = segment.child(defaultSegment);
	return variant.first_child();
}

void SegmentDocument(pugi::xml_document &document, const std::map<std::string, std::string> &segmentData)
{
	// What was chosen may hold segments again, so it is looked at in its new place.
	std::vector<pugi::xml_node> waiting = {document};
	while(!waiting.empty()) {
		pugi::xml_node node = waiting.back();
		waiting.pop_back();
		// A loop, since the chosen node may itself be a segment.
		while(std::string_view(node.name()) == "Segment") {
			const pugi::xml_node chosen = Choose(node, segmentData);
			if(!chosen)
				break;
			pugi::xml_node parent = node.parent();
			// Move first, then remove: the chosen node lives inside the segment and would be
			// destroyed with it.
			const pugi::xml_node moved = parent.insert_move_before(chosen, node);
			parent.remove_child(node);
			node = moved;
		}
		for(pugi::xml_node child : node.children())
			waiting.push_back(child);
	}
}

bool VerifySegmentation(const pugi::xml_document &document)
{
	const auto segments = LevelXml::FindElements(document, "Segment");
	return std::all_of(segments.begin(), segments.end(), [](pugi::xml_node segment) {
		const auto variants = segment.children();
		return segment.attribute("type") && segment.child(defaultSegment) &&
			   std::all_of(variants.begin(), variants.end(), [](pugi::xml_node variant) {
				   return variant.first_child() && !variant.first_child().next_sibling();
			   });
	});
}

}
