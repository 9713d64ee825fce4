#pragma once

#include <any>
#include <functional>

#include "engine/base/Pending.h"
#include "ui/UnbuiltPopupState.h"

namespace gh {

class AbstractTabPanel;

// The hero hall.
class HeroPubUIPopupState : public UnbuiltPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::HERO_PUB_UI_POPUP_STATE;

    // What a screen of the hall does once its request has succeeded.
    std::function<void(const std::any&)> callbackAction;

    AbstractTabPanel* CurrentTabPanel() const {
        Pending("HeroPubUIPopupState::CurrentTabPanel");
        return nullptr;
    }
    bool IsMiniPopupOn() const {
        Pending("HeroPubUIPopupState::IsMiniPopupOn");
        return false;
    }
    bool IsEquipAndSaleModeOn() const {
        Pending("HeroPubUIPopupState::IsEquipAndSaleModeOn");
        return false;
    }
    void SetUnitRefleshImmediately() { Pending("HeroPubUIPopupState::SetUnitRefleshImmediately"); }
    void UpdateList(bool resetPosition) { Pending("HeroPubUIPopupState::UpdateList", resetPosition); }
    void ResetDefaultTabAndFilterDelegate() { Pending("HeroPubUIPopupState::ResetDefaultTabAndFilterDelegate"); }
};

inline const PopupClass<HeroPubUIPopupState> kHeroPubUIPopupClass;

}  // namespace gh
