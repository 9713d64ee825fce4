#pragma once

#include <cstdint>
#include <vector>

#include "features/arena/RankerInfo.h"
#include "player/QFGoodsTypeInstance.h"
#include "ui/PopupState.h"

namespace gh {

struct RankBonus {
    enum class PopupType { Arena, Worldboss };

    RankerInfo::ArenaGrade grade = RankerInfo::ArenaGrade::None;  // Or the player's group in the world boss's league.
    std::vector<QFGoodsTypeInstance> goods;
    PopupType popupType = PopupType::Arena;
};

// The bonus for a rank in the last league, in a treasure box that a touch opens. The player has it already.
class RankRandomRewardPopupState : public PopupWith<RankBonus> {
public:
    static constexpr auto kId = SUB_GAME_STATE::RANK_RANDOM_REWARD_POPUP_STATE;
    static constexpr int32_t lengendUnitTicketId = 4003;  // Whoever wins it in the arena is announced in the chat.

    static void OpenPopupPVP(RankerInfo::ArenaGrade grade, const std::vector<QFGoodsTypeInstance>& bonus);
    static void OpenPopupWorldBoss(RankerInfo::ArenaGrade group, const std::vector<QFGoodsTypeInstance>& bonus);

    void Start() override;
    void OnPressBackKey() override {}  // It opens and closes by a touch.

private:
    Routine Present();
};

}  // namespace gh
