// The first rune, which the player gets when the hero hall's tab for runes is opened.

#include "features/heroes/screens/ShownSubTab.h"
#include "features/items/GearReplies.h"
#include "features/items/ItemScrollList.h"
#include "features/runes/QFRuneInstance.h"
#include "features/runes/screens/RuneMiniPopup.h"
#include "features/runes/screens/RuneTabPanel.h"
#include "features/tutorials/Acts.h"
#include "features/tutorials/TutorialManager.h"

namespace gh::lessons {
namespace {

std::shared_ptr<QFElementSO> FirstRune() {
    return TutorialManager::GetTutorialRewardItem(RuneReward);
}

// The list has none that a hero wears.
bool HasFirstRune() {
    const auto rune = std::dynamic_pointer_cast<QFRuneInstance>(FirstRune());
    return rune && !rune->IsMounted();
}

ItemScrollList* Runes() {
    const auto* tab = ShownSubTab<RuneTabPanel>();
    return tab ? tab->GetItemList() : nullptr;
}

void OpenRune() {
    if (Runes()) Runes()->TapIcon(FirstRune().get());
}

// --- Its popup

RuneMiniPopup* OpenedRune() {
    const auto* tab = ShownSubTab<RuneTabPanel>();
    RuneMiniPopup* popup = tab ? tab->GetRunePopup() : nullptr;
    return popup && popup->Object().ActiveInHierarchy() ? popup : nullptr;
}

Target OnRune(std::string path) {
    return [path = std::move(path)] { return OpenedRune() ? OpenedRune()->Find(path) : nullptr; };
}

void CloseRune() {
    if (OpenedRune()) OpenedRune()->CloseAction();
}

const Lesson RuneProcess({.type = Rune, .kind = Non_Forced, .total = 9},
                         {{1, Lock, AwaitClear(RuneReward), GearReplies::TellListChanged,
                           AwaitTop(HERO_PUB_UI_POPUP_STATE), Explain(RUNESTONE_MENU_1)},
                          {2, PassOverUnless(HasFirstRune), PointInList(Runes, FirstRune)},
                          {3, OpenRune, Lock, Await(OpenedRune),
                           ShowAt(OnRune("RuneEffectGroup/RuneEffect2"), {Indicator::RuneBox}),
                           Explain(RUNESTONE_MENU_2)},
                          {5, ShowAt(OnRune("ScrollList"), {Indicator::RuneInvenBox}), Explain(RUNESTONE_MENU_3)},
                          {7, Explain(RUNESTONE_MENU_4)},
                          {8, PointAt(OnRune("ButtonClose"))},
                          {9, Clear(Rune), CloseRune, RunOn}});

}  // namespace
}  // namespace gh::lessons
