#pragma once

#include <cstdint>

#include "ui/PopupState.h"

namespace gh {

struct SummonMissionBox {
    int32_t missionID = 0;
};

// What the box of a summon mission may hold.
class SummonCollectionRewardInfoPopupState : public PopupWith<SummonMissionBox> {
public:
    static constexpr auto kId = SUB_GAME_STATE::SUMMON_COLLECTION_REWARD_INFO_POPUP_STATE;

    static void OnOpen(int32_t missionID);

    void Start() override;
    void OnPressBackKey() override { Close(false); }
};

}  // namespace gh
