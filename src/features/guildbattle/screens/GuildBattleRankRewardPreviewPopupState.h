#pragma once

#include <cstdint>

#include "features/guildbattle/GuildUtil.h"
#include "ui/PopupState.h"

namespace gh {

struct GuildBattleStanding {
    int32_t league = 1;
    int32_t ranking = 0;  // Below 1 for none.
};

// What the ranks of each league are worth, with the guild's own marked.
class GuildBattleRankRewardPreviewPopupState : public PopupWith<GuildBattleStanding> {
public:
    static constexpr auto kId = SUB_GAME_STATE::GUILD_BATTLE_REWARD_PREVIEW;

    static void OnOpen(int32_t league, int32_t ranking);

    void Start() override;
    void GameLoop() override;
    void OnPressBackKey() override { OnClose(); }

private:
    void SetUI();
    void OnTabButton(QFGuild::LEGUE_GRADE grade);
    void OnClose();

    QFGuild::LEGUE_GRADE currentLeagueGradeTab = QFGuild::LEGUE_GRADE::BRONZE;
};

}  // namespace gh
