#include "features/stages/screens/buttons/UIFeatureDungeon.h"

#include "app/Game.h"
#include "battle/setup/BattleInfo.h"
#include "engine/scene/ComponentKind.h"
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
    return tutorial_ && !TutorialManager::IsStartLevelReached(*tutorial_);
}

void UIFeatureDungeon::ToastLockByLevel(TutorialType tutorial) {
    GameUI::ToastPopupMessege(
        LocalizedText::Get("Common_LockContensByLevel", TutorialManager::GetStartLevel(tutorial)));
}

void UIFeatureDungeon::OpenUI() {
    BattleInfo::UnsetStageInfo();
    FeatureScreen::Of(Dungeon()->DungeonCategory()).Open();
}

void UIFeatureDungeon::ShowCount(bool isShown, std::string_view text, std::string_view group) const {
    GameObject* count = Object().FindOptional(group);
    if (!count) return;
    count->SetActive(isShown);
    if (isShown) ObjectPart(count).SetText("Text", text);
    AlignTitle();
}

void UIEquipmentDungeon::OpenUI() {
    BattleInfo::UnsetStageInfo();
    Game::PushSubGameState(Game::EQUIPMENT_DUNGEUN_SELECT_POPUP_STATE);
}

void UITowerDungeon::OpenUI() {
    if (UserStat::MyStat().tower_info->IsRefresh()) DungeonDB::Instance().SetNeedUpdate(DungeonDB::SubDB::Tower);
    UIFeatureDungeon::OpenUI();
}

void UIEventDungeon::Init(gh::Dungeon& dungeon) {
    UIDungeon::Init(dungeon);
    SetTextById("Title/Title/Text_DungeonName", "EventDungeonSelectPopupState_Title");
    AlignTitle();
}

bool UIEventDungeon::IsLocked() const {
    return EventInstance::RemainTimeAsSoonAsEarlyOpenable() > 0;
}

void UIEventDungeon::ExplainLock() const {
    GameUI::OpenMessagePopupWithTextID("UIEventDungeon_NoticeForDungeonOpen", "EventDungeon_PopupState_EventReady");
}

void UICommingSoonDungeon::Init(gh::Dungeon& dungeon) {
    dungeon.field_name = LocalizedText::Get("Common_CommingSoonTitle");
    UIDungeon::Init(dungeon);
}

void UICommingSoonDungeon::ExplainLock() const {
    GameUI::ToastPopupMessegeWithTextID("Common_CommingSoon");
}

}  // namespace gh
