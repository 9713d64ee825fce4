#pragma once

#include <cstdint>
#include <memory>

#include "battle/setup/BattleInfo.h"
#include "ui/PopupState.h"

namespace gh {

// The world bosses of the week, and the rankings against them.
class BossRaidUIPopupState : public PopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::WORLD_BOSS_UI_POPUP_STATE;
    enum class RankType { Top, Friend };
    using Boss = std::shared_ptr<BossRaidItem>;

    static inline int32_t BossIndex = 0;  // Of the boss who was last chosen, by his weekday from 1.

    // The only way in: it asks for what the client lacks, or tells why the league is closed. Start it on the Game.
    static Routine CreateCoroutine();
    // Leads to the party screen, or tells why this boss can't be fought.
    static void StartAction(const Boss& boss, BattleInfo::AutoRepeatPlayState autoRepeat);

    void Start() override;
    void OnTop() override;
    void GameLoop() override;

    void UpdateBossDB_State() override;
    void UpdateBossDB_State_Noti() override { UpdateMyInfo(); }
    void UpdateBossDB_MatchList() override;
    void UpdateBossDB_Rank(int32_t type) override;
    void UpdateAmbrelUserDB() override;

private:
    void ShowTab(bool isRanking);
    void UpdateMyInfo() const;
    void UpdateTime() const;
    void UpdateRankItem();
    void OnRankType();
    Routine RefreshMyInfo();

    RankType curRankType = RankType::Top;
    int32_t today_ = 0;  // Of the year, as the server counts.
};

}  // namespace gh
