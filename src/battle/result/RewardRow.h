#pragma once

#include <optional>
#include <vector>

#include "battle/result/BattleResultReward.h"
#include "engine/base/Ref.h"

namespace gh {

class GameObject;
class ResultPanel;
struct POINTER_INFO;

// The row of a result's rewards. A tap on a hero or on gear opens its details.
class RewardRow : public Referable {
public:
    explicit RewardRow(const ResultPanel& panel) : panel_(panel) {}

    // --- The story's row, whose rewards pop in one by one
    void SetRewardItemsForNomal(const BattleResultReward& reward);
    void PopIn();
    float PopInTime() const;  // Seconds, with a moment to look at each.

    // --- The row in a treasure box, which the box's clip reveals
    void SetRewardItemsForBox(const BattleResultReward& reward, float y);

    void UnsetRewardItemSprites();

private:
    using Reward = BattleResultReward::reward_item;
    struct Layout;

    void Lay(const BattleResultReward& reward, const Layout& layout);
    void AddDetailButton(GameObject& object, const Reward& reward, float size);
    void NextRewardItemPlay() const;
    void OnRewardItemPressed(const POINTER_INFO& pointer);
    void OnClose() const;

    struct Shown {
        Reward reward;
        Ref<GameObject> object;
    };

    const ResultPanel& panel_;
    std::vector<Shown> rewardItemList;
    std::optional<Reward> item;  // The one tapped last.
};

}  // namespace gh
