/*
 * Reads rewards from XML, the plain fields through tables and the goods through ReadGoods. A timed
 * reward is read as an ordinary one first and then adds its own fields.
 */
#include "data/rewards/RewardData.h"

#include "data/XmlFields.h"

static const XmlFields<RewardData> REWARD_DATA_FIELDS = {
	{"@id", &RewardData::id},
	{"hardCoin", &RewardData::hardCoin},
	{"softCoin", &RewardData::softCoin},
};

static const XmlFields<TimedRewardData> TIMED_REWARD_FIELDS = {
	{"@level", &TimedRewardData::level},
	{"@triggerLevel", &TimedRewardData::triggerLevel},
	{"@dur", &TimedRewardData::duration},
};

NameCounts ReadGoods(pugi::xml_node reward)
{
	NameCounts goods;
	for(pugi::xml_node list : reward.children("vGoods")) {
		const std::string_view text = list.child_value();
		if(text.empty())
			continue;
		// Assigns and does not merge, so a later list replaces an earlier one.
		goods = ValueText::ParseCounts(text);
		if(goods.IsEmpty())
			throw FormatError("goods are pairs of a key and a count: " + std::string(text));
	}
	return goods;
}

RewardData::RewardData(pugi::xml_node element) : vGoods(ReadGoods(element))
{
	for(pugi::xml_node list : element.children("vGoods"))
		if(const pugi::xml_attribute random = list.attribute("random"))
			isVGoodsRandom = random.value() == std::string_view("true");
	REWARD_DATA_FIELDS.Read(*this, element);
	if(!XmlNodes::IsName(id))
		throw FormatError("a reward cannot be called \"" + id + '"');
}

// The mode is Ninja for anything but the exact name of Casual, a missing attribute included,
// although the member's default is Casual.
TimedRewardData::TimedRewardData(pugi::xml_node element)
	: RewardData(element),
	  levelMode(
		  element.attribute("levelMode").value() == NameOf(LevelMode::Casual) ? LevelMode::Casual : LevelMode::Ninja)
{
	TIMED_REWARD_FIELDS.Read(*this, element);
}
