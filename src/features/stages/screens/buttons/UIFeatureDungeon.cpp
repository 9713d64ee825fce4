/*
 * Gives the buttons outside the story their common behaviour: a lock by tutorial level, a way to
 * the screen of their category, and a count that is both drawn on the title and kept in words.
 * Standing gathers those words from the button's children when the button is described. An OpenUI
 * that leads to a screen unsets the stage info before it opens one. The smaller classes replace
 * just what differs, such as the destination, the title or the reason for the lock.
 */
#include "features/stages/screens/buttons/UIFeatureDungeon.h"

#include "app/Game.h"
#include "battle/setup/BattleInfo.h"
#include "engine/scene/ComponentKind.h"
#include "engine/text/Strings.h"
#include "engine/words/Says.h"
#include "features/events/EventInstance.h"
#include "features/stages/DungeonDB.h"
#include "features/stages/FeatureScreen.h"
#include "features/tower/TowerInfoDB.h"
#include "features/tutorials/TutorialManager.h"
#include "player/UserStat.h"
#include "ui/GameUI.h"

namespace gh {
namespace {

const TemplateComponent<UIJewelDungeon> jewelButton("UIJewelDungeon");
const TemplateComponent<UIRuneDungeon> runeButton("UIRuneDungeon");
const TemplateComponent<UIEquipmentDungeon> equipmentButton("UIEquipmentDungeon");
const TemplateComponent<UITowerDungeon> towerButton("UITowerDungeon");
const TemplateComponent<UIEventDungeon> eventButton("UIEventDungeon");
const TemplateComponent<UICommingSoonDungeon> comingSoonButton("UICommingSoonDungeon");

}  // namespace

bool UIFeatureDungeon::IsLocked() const {
    // Without a tutorial this gives false. A class that then locks the button in its own way must
    // also override WhyLocked, which reads tutorial_.
    return tutorial_ && !TutorialManager::IsStartLevelReached(*tutorial_);
}

std::string UIFeatureDungeon::LockByLevel(TutorialType tutorial) {
    return LocalizedText::Get("Common_LockContensByLevel", TutorialManager::GetStartLevel(tutorial));
}

std::string UIFeatureDungeon::Standing() const {
    std::vector<std::string> counts;
    for (const Says* count : Object().GetComponentsInChildren<Says>()) counts.push_back(count->InWords());
    return Strings::Join(counts, ", ");
}

void UIFeatureDungeon::OpenUI() {
    BattleInfo::UnsetStageInfo();
    FeatureScreen::Of(Dungeon()->DungeonCategory()).Open();
}

void UIFeatureDungeon::ShowCount(bool isShown, std::string_view text, std::string_view words,
                                 std::string_view group) const {
    GameObject* count = Object().FindOptional(group);
    if (!count) return;
    count->SetActive(isShown);
    if (isShown) ObjectPart(count).SetText("Text", text);
    // The words go before the number: a text of 2/3 with the words "tries left" becomes "tries
    // left 2/3".
    Says::On(*count, Format("{0} {1}", words, text));
    // Comes last, because showing, hiding or changing the count alters the width of the title.
    AlignTitle();
}

void UIEquipmentDungeon::OpenUI() {
    BattleInfo::UnsetStageInfo();
    Game::PushSubGameState(Game::EQUIPMENT_DUNGEUN_SELECT_POPUP_STATE);
}

void UITowerDungeon::OpenUI() {
    // Noted before the base opens the screen, so that the need for an update is already known when
    // the screen starts.
    if (UserStat::MyStat().tower_info->IsRefresh()) DungeonDB::Instance().SetNeedUpdate(DungeonDB::SubDB::Tower);
    UIFeatureDungeon::OpenUI();
}

void UIEventDungeon::Init(gh::Dungeon& dungeon) {
    UIDungeon::Init(dungeon);
    // UIDungeon::Init writes the dungeon's own name on the title, so this text must follow it, and
    // the title is aligned anew for its width.
    SetTextById("Title/Title/Text_DungeonName", "EventDungeonSelectPopupState_Title");
    AlignTitle();
}

bool UIEventDungeon::IsLocked() const {
    // Time alone decides, not the player's level: a remainder of 1 still locks the button, 0 opens
    // it.
    return EventInstance::RemainTimeAsSoonAsEarlyOpenable() > 0;
}

std::string UIEventDungeon::WhyLocked() const {
    return LocalizedText::Get("EventDungeon_PopupState_EventReady");
}

void UIEventDungeon::ExplainLock() const {
    GameUI::OpenMessagePopupWithTextID("UIEventDungeon_NoticeForDungeonOpen", "EventDungeon_PopupState_EventReady");
}

void UICommingSoonDungeon::Init(gh::Dungeon& dungeon) {
    // Set before UIDungeon::Init, which copies it to the title. It changes the dungeon itself, so
    // later readers of field_name get this text too.
    dungeon.field_name = LocalizedText::Get("Common_CommingSoonTitle");
    UIDungeon::Init(dungeon);
}

std::string UICommingSoonDungeon::WhyLocked() const {
    return LocalizedText::Get("Common_CommingSoon");
}

}  // namespace gh
