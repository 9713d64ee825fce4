#pragma once

#include <functional>
#include <vector>

#include "player/QFGoodsTypeInstance.h"
#include "ui/PopupState.h"

namespace gh {

struct GuildMissionReward {
    enum MISSION_REWARD_TYPE { LINE_REWARD, STREAK_REWARD };

    MISSION_REWARD_TYPE reward_type{};
    std::vector<QFGoodsTypeInstance> rewardArr;
    std::function<void()> confirm;  // May be empty.
};

// Presents the reward of a line, or of taking part.
class GuildMissionRewardPopupState : public PopupWith<GuildMissionReward> {
public:
    static constexpr auto kId = SUB_GAME_STATE::GUILD_UI_MISSION_REWARD_POPUP;
    static constexpr auto LINE_REWARD = GuildMissionReward::LINE_REWARD;
    static constexpr auto STREAK_REWARD = GuildMissionReward::STREAK_REWARD;

    static void Open(GuildMissionReward reward);  // Once the player's goods have been read again.

    void Start() override;
    void OnPressBackKey() override { OnConfirm(); }

private:
    void OnConfirm() { CloseAndRun(given.confirm); }
};

}  // namespace gh
