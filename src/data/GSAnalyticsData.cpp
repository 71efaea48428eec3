/*
 * Keeps texts by name in memory and as a log in XML, where reading in file order lets a later
 * entry replace an earlier one.
 */
#include "data/GSAnalyticsData.h"

#include "data/XmlNodes.h"

constexpr const char *SECTION = "stringDictionary";

void GSAnalyticsData::OnXmlLoaded()
{
	for(pugi::xml_node node : Root().child(SECTION).children())
		strings[node.name()] = node.child_value();
}

void GSAnalyticsData::SaveString(const std::string &key, const std::string &value, bool save)
{
	// A rejected name changes neither the memory nor the document.
	if(!XmlNodes::CheckName(key))
		return;
	strings[key] = value;
	XmlNodes::AppendValueToParent(XmlNodes::Open(Root(), SECTION), key, value);
	if(save)
		Save();
}
