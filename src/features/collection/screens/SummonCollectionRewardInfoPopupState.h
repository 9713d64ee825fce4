#pragma once

#include <cstdint>

#include "app/Game.h"
#include "engine/base/Pending.h"
#include "ui/UnbuiltPopupState.h"

namespace gh {

// What the box of a summon mission may hold.
class SummonCollectionRewardInfoPopupState : public UnbuiltPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::SUMMON_COLLECTION_REWARD_INFO_POPUP_STATE;

    static void OnOpen(int32_t missionID) {
        Pending("SummonCollectionRewardInfoPopupState::OnOpen", missionID);
        Game::PushSubGameState(kId);
    }
};

inline const PopupClass<SummonCollectionRewardInfoPopupState> kSummonCollectionRewardInfoPopupClass;

}  // namespace gh
