#include <algorithm>

#include "app/Game.h"
#include "app/startup/TextureFileManager.h"
#include "data/schema/ExploreRows.h"
#include "data/schema/GhRSC.h"
#include "data/schema/PlayerRows.h"
#include "engine/controls/ProgressBar.h"
#include "engine/controls/ScreenPlacement.h"
#include "features/shop/RefreshTimeController.h"
#include "features/social/QFSocial.h"
#include "features/social/User.h"
#include "features/tutorials/TutorialManager.h"
#include "lobby/GameUIVillage.h"
#include "lobby/PlayState.h"
#include "lobby/VillageControls.h"
#include "lobby/VillageNotificationMarkCenter.h"
#include "lobby/VillageRules.h"
#include "lobby/VillageSideIconManager.h"
#include "lobby/icons/SideIconPopup.h"
#include "net/QFNetwork.h"
#include "net/QFServerManager.h"
#include "player/PlayerInfo.h"
#include "player/UserData.h"
#include "player/UserDataManager.h"
#include "player/UserStat.h"
#include "ui/PopupState.h"

namespace gh {
namespace {

constexpr std::string_view kOwnProfile = "MainHUD/UserinfoGroup", kHostProfile = "VisitHUD/VisitPhotoGroup";

// Without a root outside the village.
ObjectPart PartOfHUD(std::string_view path) {
    const GameObject* hud = Game::GameState == Game::PLAY_STATE ? PlayState::uiVillageHUD_obj() : nullptr;
    return ObjectPart(hud ? hud->Find(path) : nullptr);
}

// A little is taken off, so that rounding never shows a full gauge.
float ShareOfLevel(int32_t level, int32_t exp) {
    const auto& rows = Game::RSC().user_level->list;
    if (rows.empty()) return 0;
    const UserLevel& row = rows[std::clamp<int64_t>(level, 1, std::ssize(rows)) - 1];
    if (row.exp_for_next_level <= 0) return 0;
    return std::max(
        static_cast<float>(int64_t{exp} - row.exp_floor_this_level) / static_cast<float>(row.exp_for_next_level) -
            0.0005f,
        0.f);
}

void ShowStanding(const ObjectPart& profile, std::string_view name, int32_t level, int32_t exp) {
    const bool isChinese = QFServerManager::IsChinaServerAndLanguage(), isAtLimit = level >= UserStat::LevelLimit();
    const float share = isAtLimit ? 0 : ShareOfLevel(level, exp);
    const std::string max = isChinese ? LocalizedText::Get("Common_MaxForVorad") : "Max";
    profile.SetText("UseridGroup/USERID", name);
    profile.SetText("UseridGroup/USERLevel", VillageRules::LevelText(level, isChinese));
    profile.SetText("PhotoGroup/GaugeBar/Text_Exp", isAtLimit ? max : Format("{0:F1}%", share * 100));
    profile.Get<ProgressBar>("PhotoGroup/GaugeBar").value = share;
}

void ShowPhoto(const ObjectPart& profile, Sprite* sprite, std::string_view address, int64_t owner, bool forced) {
    profile.SetActive("PhotoGroup/DefaultPhoto", address.empty());
    if (!sprite) return;
    sprite->Object().SetActive(!address.empty());
    if (address.empty()) return;
    TextureFileManager::SetTextureWithCache(sprite, profile.Find("PhotoGroup/DefaultPhoto"), address,
                                            std::to_string(owner), forced);
}

void ShowFace(bool isHome) {
    const ObjectPart hud(PlayState::uiVillageHUD_obj());
    hud.SetActive("VisitHUD", !isHome);
    hud.SetActive("MainHUD", isHome);
}

bool HasNewGoods(RefreshTimeController::RefreshType market, TutorialType tutorial) {
    const UserData* account = UserDataManager::CurrentUserData();
    return account && account->refreshTime->NeedRefreshByType(market) && TutorialManager::IsStartLevelReached(tutorial);
}

}  // namespace

void GameUI::SetActiveGUI_ON_PLAY_STATE(bool active) {
    const GameObject* main = PartOfHUD("MainHUD").RootObj();
    if (!main) return;
    for (GameObject* child : main->Children()) child->SetActive(active);
    if (!active || Game::isFirstLoading) return;
    const auto* notice = VillageSideIconManager::Instance().IconOf<SideIconPopup>(IconType::Notice);
    VillageNotificationMarkCenter::Instance().SetAttendanceIconActive(!notice || !notice->IsOpen());
}

void GameUI::SetUserInfoUI(bool isThumbnailChanged) {
    const ObjectPart profile = PartOfHUD(kOwnProfile);
    if (!profile.RootObj()) return;
    SetUserPicture(profile.Find<Sprite>("PhotoGroup/Photo"), isThumbnailChanged);
    ShowStanding(profile, PlayerInfo::username, UserStat::MyStat().Level(), UserStat::MyStat().Exp());
}

void GameUI::SetUserPicture(Sprite* sprite, bool isThumbnailChanged) {
    const SocialInfo& player = PlayerInfo::socialInfo;
    ShowPhoto(PartOfHUD(kOwnProfile), sprite, player.avatar_url, player.uid, isThumbnailChanged);
    if (!Game::IsStackedSubGameState(Game::OPTION_POPUP_STATE)) return;
    Game::GetSubGSO(Game::OPTION_POPUP_STATE)
        ->SetActive("Popup_Option/01_OptionInfo_Top/01_Profile/Ambrel_Profile/PhotoDefault", player.avatar_url.empty());
}

void GameUI::SetFriendUserInfoUI(User& data) {
    const ObjectPart profile = PartOfHUD(kHostProfile);
    if (!profile.RootObj()) return;
    ShowPhoto(profile, profile.Find<Sprite>("PhotoGroup/Photo"), data.Avatar_Url(), data.platform_uid, false);
    ShowStanding(profile, data.username, data.UserLevel(), data.user_exp);
}

void GameUI::SetActiveToggleVisitFriendMenu() {
    ShowFace(QFSocial::isHome);
    if (GameObject* background = GameObject::FindInScenes("Village/MainBackground"))
        VillageControls::ShowBuildings(*background);
    SetNewIconForVillageBackground();
    for (const std::string_view group : {kHostProfile, std::string_view("VisitHUD/VisitUIGroup")}) {
        if (auto* placement = PartOfHUD(group).Find<ScreenPlacement>("")) placement->Place();
    }
}

void GameUI::SetInactiveToggleVisitFriendMenu() {
    ShowFace(true);
}

void GameUI::SetNewIconForVillageBackground() {
    using Mark = VillageNotificationMarkCenter::NotificationType;
    auto& marks = VillageNotificationMarkCenter::Instance();
    marks.InitUIObjects();
    marks.SetMarkByType(Mark::PointMarket, HasNewGoods(RefreshTimeController::PointMarket, TutorialType::PointMarket));
    marks.SetMarkByType(Mark::BlackMarket, HasNewGoods(RefreshTimeController::BlackMarket, TutorialType::BlackMarket));
    const UserData* account = UserDataManager::CurrentUserData();
    marks.SetMarkByType(Mark::SummonHouse, (account && account->storeHouseNews()) || !Game::newFragementList.empty() ||
                                               !Game::newTicketList.empty() || Game::newCoreEquipCreate);
    marks.SetMarkByType(Mark::Explore, Game::RSC().explore->GetRewardCount(
                                           static_cast<int32_t>(QFNetwork::EstimatedCurrentServerTime())));
    marks.SetMarkByType(Mark::MisionnCollection, 0);
    marks.SetMarkByType(Mark::Card,
                        VillageRules::IsCardReady() && TutorialManager::IsStartLevelReached(TutorialType::Card));
}

}  // namespace gh
