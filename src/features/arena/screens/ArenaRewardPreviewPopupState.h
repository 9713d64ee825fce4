#pragma once

#include <cstdint>
#include <string_view>

#include "data/schema/QFGoodsType.h"
#include "ui/PopupState.h"

namespace gh {

struct RewardRankArena;

struct ArenaRewardRow : ScreenComponent<> {
    void Show(const RewardRankArena* reward) const;

private:
    void ShowGoods(std::string_view icon, std::string_view amount, QFGoodsType::Type type, int32_t rscId,
                   int32_t quantity) const;
};

// What the grades of the arena pay at the end of the league, with the player's own marked.
class ArenaRewardPreviewPopupState : public PopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::ARENA_REWARD_PREVIEW_POPUP_STATE;

    void Start() override;

private:
    void SetRewardInfo() const;
};

}  // namespace gh
