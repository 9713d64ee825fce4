#pragma once

#include "ui/PopupState.h"

namespace gh {

struct RewardRankArena;

struct ArenaRewardRow : ScreenComponent<> {
    void Show(const RewardRankArena* reward) const;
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
