#pragma once

#include <functional>
#include <string_view>

#include "ui/PopupState.h"

namespace gh {

struct GoodsInfoOpening {
    enum class Btn_Type { OK, YesNo, SummonNo };

    Btn_Type buttons = Btn_Type::OK;
    PopupState::PopupPosition position = PopupState::PopupPosition::CENTER;
    std::function<void()> onClose;  // The back key does not run it.
    std::function<void()> onBuy;    // It closes the popup, or does not.
};

// Base of the small popups that explain goods: a picture, a name, a description and a choice of buttons.
class GoodsInfoPopupState : public PopupWith<GoodsInfoOpening> {
public:
    using CloseAction = std::function<void()>;
    using Btn_Type = GoodsInfoOpening::Btn_Type;

    void Start() override;

protected:
    static constexpr std::string_view kFrame = "Popup/01Icon/EquipFrame", kTitle = "Popup/00Title_Name",
                                      kDescription = "Popup/02Text/01Option";

    void BindClose(std::string_view sound = {});
    void Describe(std::string_view title, std::string_view description);
    void OnBuy();

private:
    void OnClose();
};

}  // namespace gh
