#include "features/secret/screens/SecretDungeonOpenDisplayPopupState.h"

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/loop/Battle.h"
#include "data/GeneralData.h"
#include "data/schema/GhRSC.h"
#include "data/schema/SecretDungeonRows.h"
#include "engine/controls/Toggle.h"
#include "features/chat/QFChatUI.h"
#include "features/heroes/UnitIcon.h"
#include "features/secret/SecretBoss.h"
#include "features/secret/SecretDB.h"
#include "features/secret/SecretDungeonInfo.h"
#include "features/secret/screens/SecretDungeonUIPopupState.h"
#include "features/social/QFSocial.h"
#include "features/social/User.h"
#include "player/UserCommonData.h"
#include "player/UserDataManager.h"
#include "ui/GameUI.h"

namespace gh {

namespace {

const PopupClass<SecretDungeonOpenDisplayPopupState> registered("SecretDungeon/Popup_SecretDungeon_Notice");

constexpr auto kInterruptsRepeat = UserCommonData::GAME_SETTING::AUTO_BATTLE_NOT_SECRET_NOTI;

// Those worth a line that everybody can read.
bool IsNotable(const QFUnitInstance& boss) {
    using enum Unit::PurposeType;
    constexpr int32_t kBestGrade = 6;
    const auto* reward = Game::RSC().secret_dungeon_reward->tDic.Find(SecretBoss::RewardKey(boss.rsc_id));
    return boss.Purpose() == HERO_LEGEND || boss.Purpose() == HERO_GOD ||
           (boss.Purpose() == HERO_NORMAL && boss.quality_init() == kBestGrade) ||
           (reward && reward->reward_1_type == 0);
}

void TellTheChat(const std::shared_ptr<QFUnitInstance>& boss) {
    QFChatUI* chat = QFChatUI::Instance();
    if (!chat) return;
    if (IsNotable(*boss)) chat->SendSecretNotify_V2(ChatType::LegendSecretDungeon_V2, boss);
    std::vector<int64_t> friends;
    for (const auto& user : QFSocial::Instance().Friends()) friends.push_back(user->platform_uid);
    chat->SendSecretNotify_V2(ChatType::SecretDungeonOpened_V2, boss, friends);
}

}  // namespace

void SecretDungeonOpenDisplayPopupState::Open(int32_t boss_rsc_id) {
    Game::Push<SecretDungeonOpenDisplayPopupState>({boss_rsc_id});
}

void SecretDungeonOpenDisplayPopupState::Start() {
    const auto boss = SecretBoss::Hero(given.boss_rsc_id);
    auto& icon = Get<UnitIcon>("01Icon/HeroEmblems");
    icon.SetPlainUnit(boss);
    BindClick("Cancel_Button", &SecretDungeonOpenDisplayPopupState::OnCancel);
    BindClick("Confirm_Button", &SecretDungeonOpenDisplayPopupState::OnConfirm);
    auto& toggle = Get<Toggle>("ToggleBtn/Check");
    toggle.ShowOn(!UserDataManager::CommonData().GetGameSetting(kInterruptsRepeat));
    toggle.onChange.Set([this](Control&) { OnGameSettingToggle(); });
    TellTheChat(boss);
}

// While it is on, repeated battles go on without this popup.
void SecretDungeonOpenDisplayPopupState::OnGameSettingToggle() const {
    const bool isOn = Get<Toggle>("ToggleBtn/Check").IsOn();
    if (isOn) GameUI::ToastPopupMessegeWithTextID("SecretDungeonOpenDisplayPopupState_GameSettingNoti");
    UserDataManager::CommonData().SetGameSetting(kInterruptsRepeat, !isOn, /*isSave=*/true);
}

// The list opens at the find.
void SecretDungeonOpenDisplayPopupState::OnConfirm() {
    for (const SecretDB::Dungeon& dungeon : SecretDB::Instance().myStageList) {
        if (dungeon->boss_rsc_id == given.boss_rsc_id)
            Game::Popup<SecretDungeonUIPopupState>().selectedDungeon = dungeon;
    }
    Close(/*immediately=*/false);
    if (Battle* battle = Battle::Instance()) battle->BattleEnd(&ShortCuts::isSecretDungeonShortCut);
}

}  // namespace gh
