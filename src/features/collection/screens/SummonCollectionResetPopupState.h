#pragma once

#include <memory>

#include "features/events/screens/RestartPopupState.h"

namespace gh {

class CollectionInfoInstance;

// Offers new summon missions before their time.
class SummonCollectionResetPopupState : public RestartPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::SUMMON_COLLECTION_RESET_POPUP_STATE;

    static void OnOpen(std::shared_ptr<CollectionInfoInstance> mission);  // The one that stands for all others.
};

}  // namespace gh
