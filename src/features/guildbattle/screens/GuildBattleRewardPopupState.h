#pragma once

#include <cstdint>
#include <optional>

#include "engine/text/JSONRecord.h"
#include "player/QFGoodsTypeInstance.h"
#include "ui/PresentationPopup.h"

namespace gh {

// The guild's league of the season that has ended. A rank below 1 promotes or relegates nobody.
struct GuildSeasonRecord {
    int32_t league = 0, grade_up_rank = 0, grade_down_rank = 0;

    void Fields(auto&& f) {
        f("league", league), f("grade_up_rank", grade_up_rank), f("grade_down_rank", grade_down_rank);
    }
};

// What the season that has ended is worth to the player, who has it already but for what is in the box.
struct GuildSeasonReward {
    QFGoodsType::Type reward_type{};
    int32_t reward_quantity = 0;
    int32_t league = 0;                      // Whose box it is.
    int32_t rank_league = 0;                 // The guild's rank there.
    std::optional<JSONObject> reward_bonus;  // The goods in the box, which the player gets as it appears.
    std::optional<GuildSeasonRecord> rank_past;
};

// Tells it, and goes on to the box.
class GuildBattleRewardPopupState : public PresentationPopup<GuildSeasonReward> {
public:
    static constexpr auto kId = SUB_GAME_STATE::GUILD_BATTLE_REWARD_POPUP_STATE;

    static void Open(GuildSeasonReward reward);

    void Start() override;
    void End() override;

private:
    void ShowPastRecord(const GuildSeasonRecord& record) const;
};

}  // namespace gh
