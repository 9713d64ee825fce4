#pragma once

#include <cstdint>
#include <functional>
#include <optional>
#include <queue>
#include <string_view>

#include "battle/result/BattleResultReward.h"
#include "battle/result/ResultButtonBar.h"
#include "battle/result/ResultExpGauges.h"
#include "battle/result/ResultPanel.h"
#include "battle/result/RewardRow.h"
#include "data/schema/QFGoodsType.h"
#include "engine/scene/Routine.h"
#include "engine/text/JSONObject.h"

namespace gh {

// What a hero has earned by reaching its top level.
struct MasterRewardInfo {
    int64_t unit_id = 0;
    QFGoodsType::Type reward_type{};
    int32_t reward_quantity = 0;
};

// How a battle has ended, as the finish reply tells it, and the screen that shows it. Each mode builds its scene
// (scenes/) and enters the first step of its run; ResultSteps.cpp has the steps.
class BattleResult : public Referable {
public:
    enum class RESULT_ANI_STATE {
        NONE,
        BASE,
        STAR_1,
        STAR_2,
        STAR_3,
        STAR_POINT,
        ITEM,
        REWARD,
        DUNGEON_TUTORIAL,
        END,
        WORLD_BOSS_OPEN,
        WORLD_BOSS_LOOP,
        WORLD_BOSS_REWARD_OPEN,
        WORLD_BOSS_REWARD_OPEN_LOOP,
        WORLD_BOSS_END,
        WORLD_RAID_OPEN,
        WORLD_RAID_LOOP,
        WORLD_RAID_REWARD_OPEN,
        WORLD_RAID_REWARD_OPEN_LOOP,
        WORLD_RAID_END,
        PVP_END,
        EQUIPJEWEL_OPEN,
        EQUIPJEWEL_LOOP,
        EQUIPJEWEL_REWARD_OPEN,
        EQUIPJEWEL_END,
        TOWER_VICTORY_END,
        LOST
    };

    // --- The outcome
    int32_t winner = 0;  // As the server says: 1 the player, 2 the enemy, else nobody.
    int32_t star = 0;
    bool m_bLevelUp = false;        // The player's.
    int32_t m_secretUnitRSCID = 0;  // The boss of the secret dungeon that the battle has found.
    bool isPauseExit = false;
    BattleResultReward reward;
    std::queue<MasterRewardInfo> rewardReqQueue;
    int32_t rewardReqQueueCount = 0;  // Its length when it was filled.
    std::optional<JSONObject> dungeonClearReward;

    bool IsWon() const { return winner == 1; }
    bool IsLost() const { return winner == 2; }

    // --- The screen
    ResultPanel panel;
    ResultExpGauges gauges;
    RewardRow rewardRow{panel};      // SetRewardItemsForNomal, OnRewardItemPressed ...
    ResultButtonBar buttons{panel};  // ResultButtonControlIsEnabled, waitThreeSec, StopAutoRepeatBattle ...

    void StartBattleResult();
    void StopGoingOn();         // No next battle begins by itself.
    void UpdateBattleResult();  // After a purchase.
    void ShowToNextStageIndicator(bool show) const;
    void ClearResult();  // Ends whatever the result has set going.
    void UnsetScene();

    // --- The steps (ResultSteps.cpp)
    RESULT_ANI_STATE ani_state = RESULT_ANI_STATE::NONE;  // Only SetAniState changes it.

    void SetAniState(RESULT_ANI_STATE next);  // Runs the step's entry, which may lead on to further steps.
    void AniUpdate();
    float TimeInState() const;  // Game seconds.

    // --- The end of a story result (ResultEnding.cpp)
    void BeginEnding();

    // --- A lost farming battle, which has no result
    void LeaveUnlessRepeated();  // Once nothing lies over it.

    // --- The scenes
    void SetSceneForNormal();
    void SetTowerResultUserInfoUI();  // Already with the judgement.
    void SetSceneForTower();
    void SetSceneForPVP();
    void SetSceneForEquipJewel();
    void SetSceneForPet();
    void SetSceneForRune();
    void SetSceneForWorldBoss();
    void SetSceneForWorldRaid();

private:
    using Step = std::function<void()>;

    void OpenPanel(std::string_view path);  // Under the battle's root.
    // For a popup or a delay: a step that does nothing once the battle is over.
    Step WhileShown(void (BattleResult::*step)());

    void AfterLevelup(Step next);  // At once, unless the player has gained a level.
    Routine Levelup(Step next);
    void ShowDungeonReward();
    void CheckTutorials();
    void ReleaseButtons();
    void LeaveOrTryAgain();  // After a loss that has no result to show.
    void StartNextRun();     // Of auto-repeat, as soon as nobody reads. For results without a countdown.
    Routine Repeat();
    void ShowTowerReward();
    void SetTitleSprite() const;

    Ref<GameObject> battleObject;
    double resultAniLoadTime = 0;
    RoutineHandle levelup_, nextRun_;
};

}  // namespace gh
