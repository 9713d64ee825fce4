#pragma once

#include "ui/PopupState.h"

namespace gh {

// Stands in for a popup that is not built yet: it says so and can be closed. A popup of which only some operations are
// named so far derives from it and registers in its header:
//     inline const PopupClass<HelpPopupState> kHelpPopupClass;
class UnbuiltPopupState : public PopupState {
public:
    void Start() override;
    void OnPressBackKey() override { Close(); }

protected:
    std::string TemplatePath() const override;
};

}  // namespace gh
