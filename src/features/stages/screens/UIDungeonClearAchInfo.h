#pragma once

#include <memory>

#include "features/stages/DungeonDifficult.h"
#include "features/stages/StarCount.h"
#include "ui/ScreenPart.h"

namespace gh {

class AchievementInstance;
class QFNetResult;
class WorldMapUIPopupState;

// The stars of the shown difficulty on the map's reward button, and the panel with the reward for earning them all.
class UIDungeonClearAchInfo final : public ScreenPart {
public:
    bool isGetRewardDungeon = false;  // The player has claimed it here, and waits for the answer.

    void Init(WorldMapUIPopupState& map);
    void Clear();

    void CalculationStar(const Dungeon& dungeon) { stars_.Add(dungeon); }
    void SetDugeonClearAch();

    void SetUIInit();  // The closed look.
    void OpenDungeonClearAchInfo();
    void CloseDungeonClearAchInfo() { SetUIInit(); }
    void OnDungeonClearAchReward();

    GameObject* RootObj() const override { return corner_; }

private:
    void ShowRewardIcon();
    void ShowProgress() const;
    void OnClaimAnswered(const QFNetResult& result);

    WorldMapUIPopupState* worldMapPopup = nullptr;
    Ref<GameObject> corner_, rewardIconTrans;
    StarCount stars_;
    std::shared_ptr<AchievementInstance> dungeonClearAch;
};

}  // namespace gh
