#pragma once

#include <cstdint>

#include "ui/PopupState.h"

namespace gh {

struct SecretBossOpening {
    int32_t boss_rsc_id = 0;
};

// Tells what a boss's secret dungeon pays.
class SecretDungeonRewardInfoPopupState : public PopupWith<SecretBossOpening> {
public:
    static constexpr auto kId = SUB_GAME_STATE::SECRET_DUNGEON_REWARD_INFO_POPUP_STATE;

    static void Open(int32_t boss_rsc_id);

    void Start() override;

private:
    void SetRewardList() const;
};

}  // namespace gh
