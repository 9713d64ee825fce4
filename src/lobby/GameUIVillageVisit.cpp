#include "app/ContentsManager.h"
#include "app/Game.h"
#include "battle/setup/BattleInfo.h"
#include "data/schema/DungeonRows.h"
#include "engine/animation/ScreenFade.h"
#include "features/equipment/EquipmentManager.h"
#include "features/guild/GuildDataManager.h"
#include "features/heroes/UnitManager.h"
#include "features/jewels/JewelManager.h"
#include "features/parties/PartyDB.h"
#include "features/parties/screens/PartySelectUIPopupState.h"
#include "features/pets/QFPetManager.h"
#include "features/social/QFSocial.h"
#include "features/social/requests/QFReqVirtualBattleUpdate.h"
#include "features/stages/DungeonDB.h"
#include "features/tutorials/TutorialManager.h"
#include "lobby/GameUIVillage.h"
#include "lobby/VillageRules.h"
#include "net/QFNetwork.h"
#include "net/QFServerManager.h"
#include "player/PlayerInfo.h"
#include "player/UserCommonData.h"
#include "player/UserDataManager.h"
#include "player/UserStat.h"
#include "ui/GameUI.h"
#include "ui/LocalizedText.h"

namespace gh {
namespace {

const GameUI::NamedOperations registered{{"FriendHeroButton", GameUI::FriendHeroButton},
                                         {"FriendlyMatchButton", GameUI::FriendlyMatchButton},
                                         {"ComebackHomeButton", GameUI::ComebackHomeButton}};

constexpr auto kAcceptsMatches = UserCommonData::GAME_SETTING::ACCEPT_FRIENDLY_MATCH;
constexpr float kFadeSeconds = 1, kFadePause = 0.1f;
constexpr Color kFadeColor{0, 0, 0, 1};

// The text key that says why these two players cannot meet, or none.
std::string_view WhyNoMatch() {
    const int32_t leastLevel = TutorialManager::GetStartLevel(TutorialType::Arena) + 1;
    if (QFSocial::Instance().friendly_match_available == QFSocial::FriendType::None)
        return "GameUI_CannotPlayFriendlyMatchByOpponentType";
    if (QFSocial::visit_user_level < leastLevel) return "GameUI_CannotPlayFriendlyMatchByOpponentLevel";
    if (UserStat::MyStat().Level() < leastLevel) return "GameUI_CannotPlayFriendlyMatchByMyLevel";
    return {};
}

void AcceptMatchesAndRetry() {
    UserDataManager::CommonData().SetGameSetting(kAcceptsMatches, true, true);
    QFNetwork::RequestPacket<QFReqVirtualBattleUpdate>()->delSuccessCallback = [](QFNetResult& result) {
        if (result.isSucces) GameUI::FriendlyMatchButton();
    };
}

bool IsOpponentReady() {
    constexpr int32_t kMatchParty = 7;
    QFSocial& social = QFSocial::Instance();
    if (!social.getByUID(QFSocial::visit_user_id) &&
        !GuildDataManager::myGuildInfo().GetMemberInfoByUserId(QFSocial::visit_user_id))
        return false;
    const Party* party = social.getPartyByIdx(kMatchParty);
    return party && party->MemberCount() > 0;
}

void ChooseMatchParty() {
    const auto dungeons = DungeonDB::Instance().dungeonSet.DungeonsOf(DUNGEON_CATEGORY::VIRTUAL_PVP);
    if (dungeons.empty() || dungeons.front()->list.empty()) throw NullReferenceError("friendly matches have no stage");
    const auto server = QFServerManager::ConvertClientTypeToServerType(QFServerManager::GetCurrentServer());
    BattleInfo::Instance().SetStageInfoPVP(&dungeons.front()->list.front(), QFSocial::visit_user_id,
                                           static_cast<int32_t>(server), 0);
    PartyDB::Instance().partySet.currentType = PartySet::ServerParty::Type::Arena_Attack;
    PartySelectUIPopupState::OpenPopup(LocalizedText::Get("Common_FriendlyMatch"),
                                       PartySet::ServerParty::Type::Arena_Attack, BattleInfo::AutoRepeatPlayState::None,
                                       false);
}

void ForgetHost() {
    const int64_t host = std::exchange(QFSocial::visit_user_id, 0);
    const auto clear = [](auto* things) {
        if (things) things->Clear();
    };
    if (host <= 0 || host == UserStat::MyStat().Userid) return;
    clear(UnitManager::GetUnitDic(host));
    clear(EquipmentManager::GetEquipmentDic(host));
    clear(JewelManager::GetJewelDic(host));
}

Routine ReturnHome() {
    co_await Seconds(kFadePause);
    ContentsManager::UnloadUnusedAssets();
    co_await Seconds(kFadePause);
    QFSocial::isHome = true;
    QFSocial::Instance().friendly_match_available = QFSocial::FriendType::None;
    ForgetHost();
    GameUI::SetActiveToggleVisitFriendMenu();
    VillageUnitManager::LoadVillageUnitActors(PlayerInfo::villageUnit);
    Game::petManager().EnemyPetDB.InitPetDB();
    ScreenFade::Start(kFadeColor, ScreenFade::Direction::In, kFadeSeconds, kFadePause, GameUI::CallBackFadeIn);
    Game::GetPopupStateAndCombackHome();
}

}  // namespace

void GameUI::FriendHeroButton() {
    VillageRules::PlayChoose();
    Game::PushSubGameState(Game::HERO_PUB_UI_POPUP_STATE);
}

void GameUI::FriendlyMatchButton() {
    VillageRules::PlayChoose();
    if (const std::string_view refusal = WhyNoMatch(); !refusal.empty()) return ToastPopupMessegeWithTextID(refusal);
    if (!UserDataManager::CommonData().GetGameSetting(kAcceptsMatches)) {
        return OpenMessageTwoButtonPopupWithTextID("Common_Notice", "GameUI_AskFriendlyMatchOptionOn", "Common_No",
                                                   "Common_Yes", AcceptMatchesAndRetry);
    }
    if (!QFSocial::visit_friendly_match_on)
        return ToastPopupMessegeWithTextID("GameUI_CannotPlayFriendlyMatchByUsersSetting");
    if (IsOpponentReady()) return ChooseMatchParty();
    ToastPopupMessegeWithTextID("GameUI_CannotLoadFriendParty");
    ComebackHomeButton();
}

void GameUI::ComebackHomeButton() {
    LockInput();
    VillageRules::PlayChoose();
    ScreenFade::Start(kFadeColor, ScreenFade::Direction::Out, kFadeSeconds, kFadePause, CallBackFadeOut);
}

void GameUI::CallBackFadeOut() {
    Game::Instance()->StartRoutine(ReturnHome());
}

void GameUI::CallBackFadeIn() {
    UnlockInput();
}

}  // namespace gh
