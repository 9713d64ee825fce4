#pragma once

#include <functional>
#include <memory>

#include "engine/base/Pending.h"
#include "ui/ScreenPart.h"

namespace gh {

class HeroManageTabPanel;
class QFEquipmentInstance;

// The heroes whom a piece suits, beside that piece's mini popup.
class FitUnitsPopup : public ScreenComponent<> {
public:
    void ShowPopup(HeroManageTabPanel& owner, const std::shared_ptr<QFEquipmentInstance>& piece,
                   const std::function<void()>& onClosed) {
        Pending("FitUnitsPopup::ShowPopup", owner, piece, onClosed);
    }
    void ClearCloseCb() { Pending("FitUnitsPopup::ClearCloseCb"); }
    void OnCloseButton() { Pending("FitUnitsPopup::OnCloseButton"); }
};

}  // namespace gh
