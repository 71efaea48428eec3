#pragma once

#include <map>
#include <string>

#include <pugixml.hpp>

// Lets one file hold different content for different groups of players: an element
//     <Segment type="K"> <Default>...</Default> <A>...</A> </Segment>
// stands for the one node inside the variant that is named after the player's value of K, or inside Default.
namespace Segmentation {

// Replace every segment in the document by what it stands for. One without type or fitting variant stays.
void SegmentDocument(pugi::xml_document &document, const std::map<std::string, std::string> &segmentData);

// Whether every segment has a type and a Default, and every variant holds exactly one node.
bool VerifySegmentation(const pugi::xml_document &document);

}
