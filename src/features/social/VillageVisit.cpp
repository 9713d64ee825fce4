#include "features/social/VillageVisit.h"

#include <utility>

#include "app/Game.h"
#include "engine/controls/Control.h"
#include "features/guild/GuildMissionManager.h"
#include "features/social/requests/QFReqFriendVisit.h"
#include "features/tutorials/TutorialManager.h"
#include "lobby/GameUIVillage.h"
#include "lobby/PlayState.h"
#include "net/QFNetwork.h"
#include "player/UserCommonData.h"
#include "player/UserDataManager.h"
#include "player/UserStat.h"
#include "ui/PopupState.h"

namespace gh {
namespace {

bool CanFight() {
    const int32_t leastLevel = TutorialManager::GetStartLevel(TutorialType::Arena) + 1;
    return !QFSocial::isHome && QFSocial::visit_friendly_match_on && QFSocial::visit_user_level >= leastLevel &&
           UserStat::MyStat().Level() >= leastLevel &&
           UserDataManager::CommonData().GetGameSetting(UserCommonData::GAME_SETTING::ACCEPT_FRIENDLY_MATCH);
}

void Enter(User& host, QFSocial::FriendType relation, int32_t experience) {
    // Another question may take its place meanwhile, and a screen that waits for the answer could never be left.
    if (Game::TopSubGameState() == Game::MESSAGE_TWOBUTTON_POPUP) Game::SubGameStateOBJECT()->OnPressBackKey();
    QFSocial& social = QFSocial::Instance();
    const bool isFriend = social.getByUID(host.userid) != nullptr;
    social.friendly_match_available = isFriend ? relation : QFSocial::FriendType::None;
    // At home a match with the former host would be one in the arena.
    if (!std::exchange(QFSocial::isHome, false)) Game::ClearSubGameState(true);
    host.user_exp = experience;
    host.user_level = QFSocial::visit_user_level;
    Game::SavePopupStackAndVisitFriendVillage();
    GameUI::SetActiveToggleVisitFriendMenu();
    GameUI::SetFriendUserInfoUI(host);
    VillageUnitManager::LoadVillageUnitActors(QFSocial::visit_village_unit());
    VillageVisit::SetUpMatchButton();
    GuildMissionManager::ReportDeed(QFGuild::MISSION_TYPE::VISIT_FRIEND);
}

}  // namespace

void VillageVisit::Go(std::shared_ptr<User> host, QFSocial::FriendType relation, std::function<void()> onArrival) {
    QFNetwork::RequestPacket<QFReqFriendVisit>(host->userid)->delSuccessCallback = [=](QFNetResult& result) {
        const auto* experience = result.Output<int32_t>(QFReqFriendVisit::kExperience);
        if (!result.isSucces || !experience || Game::GameState != Game::PLAY_STATE) return;
        Enter(*host, relation, *experience);
        if (onArrival) onArrival();
    };
}

// The closed button still tells why, and offers to change what the player can change.
void VillageVisit::SetUpMatchButton() {
    if (!PlayState::uiVillageHUD_obj()) return;
    const ObjectPart menu(PlayState::uiVillageHUD_obj()->Get("VisitHUD/VisitUIGroup"));
    const bool isOffered = QFSocial::Instance().friendly_match_available != QFSocial::FriendType::None;
    menu.SetActive("03Battle Button", isOffered);
    menu.SetActive("03BattleText", isOffered);
    menu.Get<Control>("03Battle Button").refusal =
        CanFight() ? std::function<void()>() : std::function<void()>(GameUI::FriendlyMatchButton);
}

}  // namespace gh
