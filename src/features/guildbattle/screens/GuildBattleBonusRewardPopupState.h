#pragma once

#include <cstdint>
#include <vector>

#include "player/QFGoodsTypeInstance.h"
#include "ui/PopupState.h"

namespace gh {

struct GuildLeagueBox {
    int32_t league = 0;
    std::vector<QFGoodsTypeInstance> goods;  // The player has them already.
};

// The treasure box of the guild's league, which a touch opens. The better the league, the finer the box.
class GuildBattleBonusRewardPopupState : public PopupWith<GuildLeagueBox> {
public:
    static constexpr auto kId = SUB_GAME_STATE::GUILD_BATTLE_BONUS_REWARD_POPUP_STATE;

    void Start() override;
    void End() override;
    void OnPressBackKey() override {}  // It opens and closes by a touch.

private:
    Routine Present();
};

}  // namespace gh
