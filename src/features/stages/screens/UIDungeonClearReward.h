#pragma once

#include <cstdint>
#include <optional>

#include "data/schema/DungeonRows.h"
#include "ui/ScreenPart.h"

namespace gh {

// The bubble beside a dungeon's button that shows what clearing it brings. A tap tells more about the reward.
class UIDungeonClearReward : public ScreenComponent<> {
public:
    enum class RewardState { Open, Close };

    void Init();  // Empties it.
    bool IsOpen() const { return state == RewardState::Open; }

    // Without such a reward in the static data, it closes.
    void OnOpen(int32_t dungeonId, bool isReceived);
    void OnOpen(int32_t dungeonId, int32_t stageId, bool isReceived);  // For a stage of the sky castle.
    void OnClose();

    void OnRewardButton() const;

private:
    bool IsOpening() const;
    void Show(const DungeonClearRewardItem* item, size_t itemCount, bool isReceived);
    void SetReward(const DungeonClearRewardItem& item, size_t itemCount, bool isReceived);

    RewardState state = RewardState::Close;
    std::optional<DungeonClearRewardItem> m_TargetItem;
    Ref<GameObject> frame_;
};

}  // namespace gh
