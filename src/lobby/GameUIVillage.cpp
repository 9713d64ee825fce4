#include "lobby/GameUIVillage.h"

#include "app/Game.h"
#include "battle/loop/Battle.h"
#include "battle/setup/BattleInfo.h"
#include "data/GeneralData.h"
#include "engine/animation/SkeletonAnimation.h"
#include "features/arena/GameUIArena.h"
#include "features/cards/screens/CardMakerPopupState.h"
#include "features/chat/QFChatUI.h"
#include "features/guides/screens/BeginnerGraduationPopupState.h"
#include "features/guild/GuildDataManager.h"
#include "features/guild/GuildMissionManager.h"
#include "features/guild/requests/QFReqGuildMemberState.h"
#include "features/pets/screens/PetManagePopupState.h"
#include "features/shop/screens/ShopUIPopupState.h"
#include "features/social/QFSocial.h"
#include "features/social/screens/PostPopupState.h"
#include "features/tutorials/GameUITutorial.h"
#include "features/tutorials/TutorialManager.h"
#include "features/worldboss/screens/WorldBossDungeonSelectPopupState.h"
#include "lobby/VillageRules.h"
#include "lobby/VillageUnitManager.h"
#include "net/QFNetwork.h"
#include "platform/VaneManager.h"
#include "platform/VanePRZAlertPopupState.h"
#include "player/PlayerInfo.h"
#include "ui/GameUI.h"
#include "ui/QFSound.h"

namespace gh {
namespace {

using VillageRules::ExplainIfLocked;
using VillageRules::PlayChoose;

const GameUI::NamedOperations registered{{"openDungeonUI_Button", GameUI::openDungeonUI_Button},
                                         {"FriendButton", GameUI::FriendButton},
                                         {"openHeroPubUI_Button", GameUI::openHeroPubUI_Button},
                                         {"HerobookButton", GameUI::HerobookButton},
                                         {"AchievementButton", GameUI::AchievementButton},
                                         {"openGuildUI_Button", GameUI::openGuildUI_Button},
                                         {"openPetUI_Button", GameUI::openPetUI_Button},
                                         {"openHeroAltarUI_Button", GameUI::openHeroAltarUI_Button},
                                         {"OptionButton", GameUI::OptionButton},
                                         {"openExploreUI_Button", GameUI::openExploreUI_Button},
                                         {"OpenArtifact", GameUI::OpenArtifact},
                                         {"OpenCard", GameUI::OpenCard},
                                         {"WhistleButton", GameUI::WhistleButton},
                                         {"CloseArtifactButton", GameUI::CloseArtifactButton},
                                         {"CloseArenaButton", GameUI::CloseArenaButton},
                                         {"openPostPopup_Button", GameUI::openPostPopup_Button},
                                         {"PostUICloseButton", GameUI::PostUICloseButton},
                                         {"gotoVillageFromBattle_Button", GameUI::gotoVillageFromBattle_Button}};

// Answers whether the tap counts; one that does is heard.
bool TakeMenuTap() {
    const bool counts = !VillageRules::IsGuideOpen();
    QFSound::PlaySE(counts ? ScreenPart::kChoose : "Silence");
    return counts;
}

void EndBattleWith(bool ShortCuts::* wish) {
    if (Battle* battle = Battle::Instance()) battle->BattleEnd(wish);
}

void CloseTopWithSound(bool immediately) {
    PlayChoose();
    Game::PopSubGameState(immediately);
}

}  // namespace

// --- The main menu

void GameUI::openDungeonUI_Button() {
    if (QFSocial::isHome && TakeMenuTap()) openDungeonUI();
}

void GameUI::openDungeonUI() {
    if (!VillageRules::StartListedTutorial(TutorialType::HardMode))
        Game::PushSubGameState(Game::WORLD_MAP_UI_POPUP_STATE);
}

void GameUI::FriendButton() {
    if (!TakeMenuTap()) return;
    DelayedAction(BeginnerGraduationPopupState::OnOpen, 0.01f);
    Game::PushSubGameState(Game::SOCIAL_POPUP_STATE);
}

void GameUI::openHeroPubUI_Button() {
    if (!TakeMenuTap()) return;
    if (Game::GameState == Game::BATTLE_STATE) return EndBattleWith(&ShortCuts::isHeroPubShortCut);
    Game::PushSubGameState(Game::HERO_PUB_UI_POPUP_STATE);
}

void GameUI::HerobookButton() {
    if (TakeMenuTap()) Game::PushSubGameState(Game::COLLECTION_UI_POPUP_STATE);
}

void GameUI::AchievementButton() {
    if (TakeMenuTap()) Game::PushSubGameState(Game::ACHIEVEMENT_POPUP_STATE);
}

void GameUI::openGuildUI_Button() {
    if (!QFSocial::isHome || !TakeMenuTap()) return;
    const auto open = [](auto&...) { Game::PushSubGameState(Game::GUILD_UI_POPUP_STATE); };
    const bool areMissionsOver =
        VillageRules::IsInGuild() && GuildDataManager::myGuildInfo().guildMissionData.missionRemainTime() <= 0;
    if (!areMissionsOver) return open();
    QFNetwork::RequestPacket<QFReqGuildMemberState>()->delSuccessCallback = open;
}

void GameUI::openPetUI_Button() {
    if (QFSocial::isHome && TakeMenuTap())
        PetManagePopupState::OnOpen(PetManagePopupState::PET_MANAGE_POPUP_STATE::PET_MANAGE, 0);
}

void GameUI::openHeroAltarUI_Button() {
    if (Game::TopSubGameState() == Game::SHOP_UI_POPUP_STATE || !TakeMenuTap()) return;
    ShopUIPopupState::OpenPopup(ShopUIPopupState::TOP_MENU_TAP_STATE::GACHA,
                                ShopUIPopupState::TOP_MENU_SUBTAP_STATE::HERO);
}

void GameUI::OptionButton() {
    if (!TakeMenuTap()) return;
    if (PlayerInfo::isTutorial()) return ToastPopupMessegeWithTextID("GameUI_NeedPassTutorial");
    Game::PushSubGameState(Game::OPTION_POPUP_STATE);
}

// --- The buildings

void GameUI::openExploreUI_Button() {
    QFSound::PlaySE("Silence");
    if (VillageRules::AreBuildingsClosed() || ExplainIfLocked(TutorialType::Explore, EXPLAIN_STATE::READY_EXPLORE_MENU))
        return;
    Game::PushSubGameState(Game::EXPLORE_LIST_POPUP_STATE);
}

void GameUI::OpenArtifact() {
    if (VillageRules::AreBuildingsClosed() ||
        ExplainIfLocked(TutorialType::Artifact, EXPLAIN_STATE::READY_ARTIFACT_MENU))
        return QFSound::PlaySE("Silence");
    PlayChoose();
    Game::PushSubGameState(Game::ARTIFACT_POPUP_STATE);
    VillageRules::StartListedTutorial(TutorialType::Artifact);
}

void GameUI::OpenCard() {
    if (VillageRules::AreBuildingsClosed()) return;
    PlayChoose();
    if (!ExplainIfLocked(TutorialType::Card, EXPLAIN_STATE::READY_CARD_MAKER)) CardMakerPopupState::OnOpen();
}

void GameUI::WhistleButton() {
    if (QFChatUI::IsWindowOpen()) return;
    QFSound::PlaySE("Guild_Default_Reward_Ani_Bell");
    if (const GameObject* scenery = GameObject::FindInScenes("Village/MainBackground/Background"))
        scenery->Get<SkeletonAnimation>("").SetAnimation(1, "Bell", false);
    PlayerInfo::villageUnit.SetPartyPos();
    GuildMissionManager::ReportDeed(QFGuild::MISSION_TYPE::VILLAGE_BELL_ACTION);
}

// --- For side icons and other screens

void GameUI::CloseArtifactButton() {
    CloseTopWithSound(false);
}

void GameUI::OpenArenaButton() {
    if (!QFSocial::isHome || QFChatUI::IsWindowOpen()) return;
    BattleInfo::UnsetStageInfo();
    Game::Instance()->StartRoutine(OpenArena());
}

void GameUI::CloseArenaButton() {
    CloseTopWithSound(true);
}

void GameUI::WorldBossButton(bool bSound) {
    if (bSound) PlayChoose();
    if (WorldBossInfo::IsBossOpen()) return WorldBossDungeonSelectPopupState::OnOpen();
    ToastPopupMessege(
        LocalizedText::Get("Common_LockContensByLevel", TutorialManager::GetStartLevel(TutorialType::Worldboss)));
}

void GameUI::WorldRaidButton(bool bSound) {
    if (bSound) PlayChoose();
    WorldBossDungeonSelectPopupState::OnOpen();
}

void GameUI::openPostPopup_Button() {
    if (TakeMenuTap() && Game::TopSubGameState() != Game::POST_POPUP_STATE)
        PostPopupState::OpenPopup(PostPopupState::POST_TAB_TYPE::ACTION_POINT);
}

void GameUI::PostUICloseButton() {
    CloseTopWithSound(true);
}

void GameUI::gotoVillageFromBattle_Button() {
    QFSound::PlaySE("Silence");
    EndBattleWith(&ShortCuts::isVillageShortCut);
}

void GameUI::VaneButton() {
    PlayChoose();
    if (VaneManager::IsEmergencyMode || PlayerInfo::isGuestPlay) return OpenVanePRZAlertPopup();
    VaneManager::VaneHome();
}

void GameUI::OpenVanePRZAlertPopup() {
    if (VaneManager::IsEmergencyMode) return ToastPopupMessegeWithTextID("Common_CannotUseByAmbrelError");
    Game::Push<VanePRZAlertPopupState>().OpenPopup();
}

}  // namespace gh
