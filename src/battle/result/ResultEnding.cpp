// What comes between the last reward of a story result and its buttons: the player's new level, the dungeon's reward,
// the tutorials and a secret dungeon.

#include <algorithm>

#include "app/Game.h"
#include "battle/loop/Battle.h"
#include "battle/result/BattleResult.h"
#include "battle/result/RewardReports.h"
#include "battle/setup/BattleInfo.h"
#include "data/GeneralData.h"
#include "data/schema/DungeonRows.h"
#include "data/schema/GhRSC.h"
#include "data/schema/QuestRows.h"
#include "features/cards/requests/QFReqCardMakerState.h"
#include "features/equipment/EquipmentManager.h"
#include "features/exploration/requests/QFReqExploreState.h"
#include "features/packages/requests/PackageStates.h"
#include "features/runes/requests/QFReqArtifactState.h"
#include "features/shop/requests/QFReqMarketBlackMarketList.h"
#include "features/shop/requests/QFReqMarketPointMarketList.h"
#include "features/stages/screens/DungeonGetRewardPopupState.h"
#include "features/tutorials/GameUITutorial.h"
#include "features/tutorials/TutorialManager.h"
#include "net/QFNetwork.h"
#include "net/replies/Reading.h"
#include "player/PlayerInfo.h"
#include "player/UserStat.h"
#include "player/screens/LevelUpPopupState.h"
#include "ui/GameUI.h"

namespace gh {

namespace {

// Compares the player's level with the feature's start level. With a start level of 12, the
// default is true at 12 alone, while greater_equal also holds at 13 and above. A feature without a
// tutorial row is not due.
template <TutorialType Feature, class Compare = std::equal_to<>>
bool Unlocks(int32_t level) {
    const Tutorial* tutorial = Game::RSC().tutorial->dic.Find(static_cast<int32_t>(Feature));
    return tutorial && Compare()(level, tutorial->start_level);
}

bool BringsAdventurePackage(int32_t level) {
    // The levels have to stay in ascending order for the binary search.
    constexpr int32_t kLevels[] = {3, 10, 15, 19, 20, 25, 30, 35, 39, 40, 50, 60, 70, 90};
    return std::ranges::binary_search(kLevels, level);
}

// What the client has to fetch when the player reaches a level.
struct LevelRequest {
    bool (*isDue)(int32_t level);
    QFNetResultPtr (*send)();
};
// Exploration is asked for at each level-up from its start level on; the other features just at
// the very level that unlocks them.
constexpr LevelRequest kLevelRequests[] = {
    {Unlocks<TutorialType::Explore, std::greater_equal<>>, QFNetwork::RequestPacket<QFReqExploreState>},
    {BringsAdventurePackage, QFNetwork::RequestPacket<QFReqShopPackageAdventureState>},
    {Unlocks<TutorialType::Artifact>, QFNetwork::RequestPacket<QFReqArtifactState>},
    {Unlocks<TutorialType::BlackMarket>, QFNetwork::RequestPacket<QFReqMarketBlackMarketList>},
    {Unlocks<TutorialType::PointMarket>, QFNetwork::RequestPacket<QFReqMarketPointMarketList>},
    {Unlocks<TutorialType::Card>, QFNetwork::RequestPacket<QFReqCardMakerState>},
};

void EndAutoRepeat() {
    BattleInfo::Instance().SetAutoRepeatPlay(BattleInfo::AutoRepeatPlayState::None);
}

}  // namespace

// Starts the chain of steps: level-up, dungeon reward, tutorials, then the buttons. Each step gets
// the next one as a callback, so a popup can hold the chain until it is closed.
void BattleResult::BeginEnding() {
    AfterLevelup(WhileShown(&BattleResult::ShowDungeonReward));
}

void BattleResult::AfterLevelup(Step next) {
    // Without a level-up the next step runs at once, and no routine is started.
    if (!m_bLevelUp) return next();
    levelup_ = Game::Instance()->StartRoutine(Levelup(std::move(next)));
}

Routine BattleResult::Levelup(Step next) {
    for (const LevelRequest& request : kLevelRequests) {
        // The requests go out one after another, and the popup opens after the last has finished.
        // Their success is not looked at, so a failed one does not hold up the ending.
        if (request.isDue(UserStat::MyStat().Level())) co_await request.send()->Finished();
    }
    // The callback keeps its own copy of next, since the routine may be over when the popup calls
    // it.
    LevelUpPopupState::OpenPopup([next] {
        EndAutoRepeat();
        next();
    });
}

void BattleResult::ShowDungeonReward() {
    if (!dungeonClearReward) return CheckTutorials();
    // Taking the reward out empties the member, so a second pass through this step goes straight
    // to the tutorials.
    const JSONObject prize = *std::exchange(dungeonClearReward, std::nullopt);
    DungeonGetRewardPopupState::OpenPopup(WhileShown(&BattleResult::CheckTutorials), prize,
                                          BattleInfo::CurrentDungeon->field_name);
    for (const JSONRef entry : CommonPacket::ElementsWith("equipment_id", JSONRef(prize)["equipment"])) {
        // A piece that EquipmentManager doesn't know is skipped.
        if (const auto piece = EquipmentManager::GetEquipment(entry["equipment_id"].Int64(), kAnyOwner))
            RewardReports::ReportRarity(*piece);
    }
    // Auto-repeat ends as soon as this popup has been opened, whereas after a level-up it ends in
    // the popup's callback.
    EndAutoRepeat();
}

void BattleResult::CheckTutorials() {
    // A battle that was not won during the tutorial starts no new tutorial check.
    if (IsWon() || !PlayerInfo::isTutorial()) TutorialManager::TutorialCheckCondition();
    if (Battle::CurrentStage().DungeonCategory() == DUNGEON_CATEGORY::NORMAL)
        GeneralData::GetGeneralData().SetIsOpenableSecretDungeon(m_secretUnitRSCID);
    // The buttons wait until no tutorial holds the lock. A battle lost during the tutorial is the
    // exception and frees them despite the lock; the loss is noted now, not when the condition is
    // asked.
    GameUI::ConditionDelayedAction(WhileShown(&BattleResult::ReleaseButtons), [isLost = IsLost()] {
        return !GameUI::IsTutorialLock() || (PlayerInfo::isTutorial() && isLost);
    });
}

}  // namespace gh
