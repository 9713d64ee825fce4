#include "platform/GameCenterManager.h"

#include <algorithm>
#include <queue>
#include <string_view>
#include <utility>

#include "app/Game.h"
#include "engine/base/PerRun.h"
#include "features/achievements/AchievementManager.h"
#include "features/tutorials/TutorialManager.h"
#include "lobby/VillageSideIconManager.h"
#include "net/QFServerManager.h"
#include "platform/plugins/GameCenterPlugIn.h"
#include "player/PlayerInfo.h"
#include "player/UserCommonData.h"
#include "player/UserDataManager.h"
#include "player/screens/OptionInfoPopupState.h"
#include "ui/LocalizedText.h"

namespace gh {
namespace {

using Purpose = Achievement::PURPOSE_TYPE;
using PlugIn = GameCenterPlugIn;

// --- The game's listing with the service

struct ServiceAchievement {
    Purpose purpose;
    std::string_view id;
};

struct ServiceQuest {
    TutorialType tutorial;
    std::string_view id;
    std::string_view name;  // Ends the key of its notice.
};

constexpr std::string_view _leaderBoardID = "leaderboard_achievement_points";

constexpr ServiceAchievement _dicAchIds[] = {
    {Purpose::EARNING_4STAR_HERO, "achievement_4_star_hero"},
    {Purpose::EARNING_5STAR_HERO, "achievement_5_star_hero"},
    {Purpose::EARNING_6STAR_HERO, "achievement_6_star_hero"},
    {Purpose::EARNING_7STAR_HERO, "achievement_7_star_hero"},
    {Purpose::TREASURE_DUNGEON_CLEAR, "achievement_tower"},
    {Purpose::ACHIEVE_USER_LEVEL, "achievement_level"},
    {Purpose::PVP_WIN, "achievement_arena_wins"},
    {Purpose::EXPLORE_COMPLETE, "achievement_explorations"},
    {Purpose::ACHIEVE_HERO_MASTER_LEVEL, "achievement_mastered_heroes"},
    {Purpose::COLLECT_FIRE_HERO, "achievement_fire_heroes"},
    {Purpose::COLLECT_WATER_HERO, "achievement_water_heroes"},
    {Purpose::COLLECT_WOOD_HERO, "achievement_wood_heroes"},
    {Purpose::COLLECT_LIGHT_HERO, "achievement_light_heroes"},
    {Purpose::COLLECT_DARK_HERO, "achievement_dark_heroes"},
    {Purpose::WEAPON_POWERUP_LEVEL10, "achievement_weapon_10"},
    {Purpose::ARMOR_POWERUP_LEVEL10, "achievement_armor_10"},
    {Purpose::ACCESSORY_POWERUP_LEVEL10, "achievement_accessory_10"},
};

constexpr ServiceQuest _dicQuestIds[] = {
    {TutorialType::TreasureTower, "quest_tower", "TreasureTower"},
    {TutorialType::Arena, "quest_arena", "Arena"},
    {TutorialType::Explore, "quest_exploration", "Explore"},
    {TutorialType::JewelDungeon, "quest_jewel_dungeon", "JewelDungeon"},
    {TutorialType::EquipmentDungeon, "quest_equipment_dungeon", "EquipmentDungeon"},
    {TutorialType::Worldboss, "quest_world_boss", "Worldboss"},
    {TutorialType::Artifact, "quest_artifact", "Artifact"},
    {TutorialType::BlackMarket, "quest_black_market", "BlackMarket"},
    {TutorialType::PointMarket, "quest_point_market", "PointMarket"},
};

Ref<GameCenterPlugIn> _plugIn;
std::queue<std::string> _questCompletedId;
const ResetAtRunEnd resetGameCenterManager(_plugIn, _questCompletedId, GameCenterManager::_isInitialized,
                                           GameCenterManager::isGameCenterAvailable,
                                           GameCenterManager::isAndroidPGSLoadData);

bool IsUsable() {
    return GameCenterManager::isGameCenterAvailable && GameCenterManager::IsAuth();
}

// --- The service's answers

void OnSetUp(int32_t code) {
    if (code == PlugIn::PGS_INIT_CODE_UPDATE_REQUIRE) return;
    GameCenterManager::isGameCenterAvailable = code == PlugIn::PGS_INIT_CODE_SUCCESS;
    if (GameCenterManager::isGameCenterAvailable || Game::GameState != Game::PLAY_STATE) return;
    if (GameObject* icon = VillageSideIconManager::Instance().GetSideIconObjByType(IconType::GameCenter))
        icon->SetActive(false);
}

void OnSignIn(int32_t code) {
    _plugIn->SetLoginCallback({});
    if (code == PlugIn::PGS_LOGIN_FAIL) {
        UserDataManager::CommonData().IsADGameCenterLogin.Set(false);  // The next start does not ask again.
        return;
    }
    if (Game::GameState == Game::PLAY_STATE && !std::exchange(GameCenterManager::isAndroidPGSLoadData, true))
        GameCenterManager::GameCenterLoadData();
    if (Game::IsStackedSubGameState(OptionInfoPopupState::kId))
        Game::Popup<OptionInfoPopupState>().UpdateGameCenterText(true);
}

void OnAchievementsLoaded(int32_t code) {
    if (code != PlugIn::PGS_LOAD_ACH_SUCCESS) return;
    for (const ServiceAchievement& achievement : _dicAchIds) GameCenterManager::RequestAch(achievement.purpose);
}

void RequestQuestIncrement(const ServiceQuest& quest) {
    if (TutorialManager::IsTutorialCleared(quest.tutorial)) _plugIn->IncrementQuest(quest.id, 1);
}

void OnQuestsLoaded(int32_t code) {
    using Quest = PlugIn::QUEST_STATE;
    using Milestone = PlugIn::MILESTONE_STATE;
    if (code != PlugIn::PGS_LOAD_QUEST_SUCCESS) return;
    for (const ServiceQuest& quest : _dicQuestIds) {
        const Quest state = _plugIn->GetQuestsState(quest.id);
        const Milestone milestone = _plugIn->GetMileStoneState(quest.id);
        if (state == Quest::STATE_ACCEPTED && milestone == Milestone::STATE_NOT_COMPLETED)
            GameCenterManager::RequestQuest(quest.tutorial);
        else if (state == Quest::STATE_COMPLETED && milestone == Milestone::STATE_COMPLETED_NOT_CLAIMED)
            _plugIn->RequestCliamed(quest.id);
    }
}

void QuestCompleted(std::string_view id) {
    _questCompletedId.emplace(id);
}

}  // namespace

bool GameCenterManager::GetGameCenterAvailable() {
    return !QFServerManager::IsChinaUser() && !PlayerInfo::isTutorial() && isGameCenterAvailable;
}

bool GameCenterManager::IsAuth() {
    return _plugIn && _plugIn->IsAuth();
}

void GameCenterManager::GameCenterLogin() {
    if (!_plugIn || !isGameCenterAvailable || IsAuth()) return;
    _plugIn->SetLoginCallback(OnSignIn);
    _plugIn->LogIn();
}

void GameCenterManager::GameCenterLogOut() {
    if (!IsUsable()) return;
    _plugIn->LogOut();
    isAndroidPGSLoadData = false;
}

void GameCenterManager::GameCenterLoadData() {
    if (_plugIn) _plugIn->LoadPGSData();
}

void GameCenterManager::ShowLeaderBoard() {
    IsUsable() ? _plugIn->ShowLeaderBoard(_leaderBoardID) : GameCenterLogin();
}

void GameCenterManager::ShowAch() {
    if (IsUsable()) _plugIn->ShowAchievement();
}

void GameCenterManager::ShowQuest() {
    IsUsable() ? _plugIn->ShowQuests() : GameCenterLogin();
}

void GameCenterManager::RequestAch(Purpose purpose) {
    const auto* achievement = std::ranges::find(_dicAchIds, purpose, &ServiceAchievement::purpose);
    if (!IsAuth() || achievement == std::end(_dicAchIds)) return;
    const std::string_view id = achievement->id;
    if (_plugIn->GetAchState(id) != PlugIn::ACH_STATE::STATE_REVEALED) return;

    const int32_t completed = AchievementManager::GetNormalAchievementCompltedCnt(purpose);
    if (completed <= 0) return;
    if (_plugIn->GetAchType(id) == PlugIn::ACH_TYPE::TYPE_STANDARD)
        _plugIn->UnlockAch(id);
    else
        _plugIn->SetStepAch(id, _plugIn->GetAchTotalStep(id) > 0 ? completed : 1);
}

void GameCenterManager::ReportScoreToLeaderBoard(int64_t score) {
    if (IsUsable()) _plugIn->ReportToLeaderBoard(_leaderBoardID, score);
}

void GameCenterManager::RequestQuest(TutorialType tutorial) {
    if (!_plugIn || !(isGameCenterAvailable || IsAuth())) return;
    const auto* quest = std::ranges::find(_dicQuestIds, tutorial, &ServiceQuest::tutorial);
    if (quest != std::end(_dicQuestIds)) RequestQuestIncrement(*quest);
}

int32_t GameCenterManager::GetCompletedQuestCnt() {
    return static_cast<int32_t>(_questCompletedId.size());
}

std::string GameCenterManager::GetCompletedQuestInfo() {
    if (_questCompletedId.empty()) return {};
    const auto* quest = std::ranges::find(_dicQuestIds, _questCompletedId.front(), &ServiceQuest::id);
    _questCompletedId.pop();
    if (quest == std::end(_dicQuestIds)) return {};
    return LocalizedText::Get("GameCenterManager_PGS_Quest_" + std::string(quest->name));
}

void GameCenterManager::startModule() {
    _plugIn = &Object().GetOrAddComponent<GameCenterPlugIn>();
    _plugIn->Init(OnSetUp, {}, OnAchievementsLoaded, OnQuestsLoaded, QuestCompleted, false);
}

void GameCenterManager::destroyModule() {
    _isInitialized = false;
    DestroyComponent();
}

}  // namespace gh
