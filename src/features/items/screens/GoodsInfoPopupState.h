#pragma once

#include <functional>
#include <string_view>

#include "ui/PopupState.h"

namespace gh {

// Base of the two small popups that explain goods: a picture, a name, a description and a choice of buttons.
class GoodsInfoPopupState : public PopupState {
public:
    using CloseAction = std::function<void()>;
    enum class Btn_Type { OK, YesNo, SummonNo };

    void SetUIText() override;
    void Start() override;
    void OnTop() override;

protected:
    static constexpr std::string_view kFrame = "Popup/01Icon/EquipFrame", kTitle = "Popup/00Title_Name",
                                      kDescription = "Popup/02Text/01Option";

    struct Opening {
        Btn_Type buttons = Btn_Type::OK;
        PopupPosition position = PopupPosition::CENTER;
        CloseAction onClose;  // The back key does not run it.
        CloseAction onBuy;    // It closes the popup, or does not.
    };

    void Describe(std::string_view title, std::string_view description);
    void OnBuy();

    Opening opening_;

private:
    void OnClose();
};

}  // namespace gh
