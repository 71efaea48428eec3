/*
 * Builds one row for each open quest and runs the collecting of a reward. A press finds its row,
 * the manager stores the reward and gives the quests that follow, and a routine rearranges the
 * rows a second later. The order in questRows is the order on screen, as each place comes from the
 * index.
 */
#include "ninjaplus/QuestsPopupContentNP.h"

#include "engine/scene/Template.h"
#include "ninjaplus/UtilsNP.h"
#include "stagecraft/SoundManager.h"

namespace {

constexpr float QUEST_ROW_HEIGHT = 1.5f;
// A trophy needs so long from the row to the others.
constexpr float FLIGHT_TIME = 1.25f;

vec3 Slot(size_t index)
{
	return {0.f, -QUEST_ROW_HEIGHT * float(index), 0.f};
}

}

void QuestsPopupContentNP::Describe(Description<QuestsPopupContentNP> &d)
{
	d.Base<PopupContent>();
	d.Field("rowParent", &QuestsPopupContentNP::rowParent);
	d.Method("On_ButtonUp", &QuestsPopupContentNP::On_ButtonUp);
}

void QuestsPopupContentNP::Init(MainMenuNP &aMainMenu)
{
	mainMenu = aMainMenu;
	// AddRow has already put the row into questRows when the slot is reckoned, hence the - 1.
	for(const QuestDataItemNP &item : mainMenu->questDataManager().questData().questItems)
		AddRow(item).Owner().SetPosition(Slot(questRows.size() - 1));
}

void QuestsPopupContentNP::OnExitScreen()
{
	PopupContent::OnExitScreen();
	mainMenu->trophyGroup().SetRaised(false);
}

QuestRow &QuestsPopupContentNP::AddRow(const QuestDataItemNP &item)
{
	QuestRow &row = *Template::Instantiate("Quest Row", rowParent.Get())->Get<QuestRow>();
	row.LoadQuestItem(item, QuestDataManagerNP::IsQuestCollectable(item));
	return *questRows.emplace_back(row);
}

void QuestsPopupContentNP::On_ButtonUp(Button *button)
{
	if(QuestRow *row = button->Owner().GetAbove<QuestRow>())
		Collect(*row);
}

void QuestsPopupContentNP::Collect(QuestRow &row)
{
	const QuestDataItemNP item = row.questItem();
	// With its button gone at once, the row cannot be collected a second time while it shrinks.
	row.UpdateCollectableStatus(false);
	mainMenu->trophyGroup().SetRaised(true);
	UtilsNP::AnimateCoins(row.rewardPosition(), mainMenu->trophyGroup().trophyPosition(), "Trophy");
	if(SoundManager *sounds = SoundManager::Instance())
		sounds->Play("Reward Collect");

	// The record changes now, so the badge and the other rows below are judged by the new total.
	// The shown count follows when the trophies land.
	const std::vector<QuestDataItemNP> added = mainMenu->questDataManager().ItemCollected(item);
	mainMenu->trophyGroup().AddTrophiesWithDelay(item.rewardAmount, FLIGHT_TIME);
	// Leaves the list before UpdateRows counts the kept rows, but the object lives on until it has
	// shrunk.
	std::erase_if(questRows, [&](const Ref<QuestRow> &other) { return other.Get() == &row; });
	Sequence(&row).To(ScaleOf(row.Owner()), vec3(0.f, 0.f, 1.f), .5f).Ease(Ease::InBack).Delay(.5f).Then([&row] {
		row.Destroy();
	});
	Run(UpdateRows(added, 1.f));

	mainMenu->UpdateCollectableQuestsBadge();
	// The new trophies may have been what another mission asked for.
	for(const Ref<QuestRow> &other : questRows)
		other->UpdateCollectableStatus(QuestDataManagerNP::IsQuestCollectable(other->questItem()));
}

// Takes the quests by value, because the routine outlives the caller's list.
Routine QuestsPopupContentNP::UpdateRows(std::vector<QuestDataItemNP> addedQuests, float delay)
{
	co_await Wait::RealSeconds(delay);
	const size_t kept = questRows.size();
	for(const QuestDataItemNP &item : addedQuests)
		AddRow(item).Owner().SetScale({0.f, 0.f, 1.f});
	for(size_t i = 0; i < questRows.size(); ++i) {
		Object &row = questRows[i]->Owner();
		if(i >= kept)
			row.SetPosition(Slot(i));
		else
			Sequence(questRows[i].Get()).To(PositionOf(row), Slot(i), .5f).Ease(Ease::InOutSine);
		// With no row kept and three added, they pop up after .5, .7 and .9 seconds.
		if(i >= kept)
			Sequence(questRows[i].Get())
				.To(ScaleOf(row), vec3(1.f), .7f)
				.Ease(Ease::OutBack)
				.Delay(.5f + .2f * float(i - kept));
	}
}
