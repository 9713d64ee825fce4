#pragma once

#include <memory>

#include "engine/base/Pending.h"
#include "ui/UnbuiltPopupState.h"

namespace gh {

class QFUnitInstance;

// The book of all heroes.
class CollectionUIPopupState : public UnbuiltPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::COLLECTION_UI_POPUP_STATE;

    std::shared_ptr<QFUnitInstance> SelectedUnit() const {
        Pending("CollectionUIPopupState::SelectedUnit");
        return nullptr;
    }
};

inline const PopupClass<CollectionUIPopupState> kCollectionUIPopupClass;

}  // namespace gh
