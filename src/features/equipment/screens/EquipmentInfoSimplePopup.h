#pragma once

#include <functional>
#include <memory>

#include "ui/SubMiniPopup.h"

namespace gh {

class QFEquipmentInstance;

// A quick look at a piece of equipment, beside the screen that opens it. Against a target, what that lacks is yellow.
// Against the same piece as it was before, what has changed is green.
//
//     EquipmentInfoSimplePopup::OnOpen(Get("Left_ShortInfo"), "Popup_EquipInfoUI_Short", quickView, LEFT,
//                                      {.piece = material, .target = target, .onOk = ..., .onClose = ...});
class EquipmentInfoSimplePopup : public SubMiniPopup {
public:
    using Piece = std::shared_ptr<QFEquipmentInstance>;
    using Action = std::function<void(const Piece&)>;

    struct Opening {
        Piece piece;
        Piece before;
        Piece target;      // Counts only while it can transcend.
        Action onOk = {};  // Without it there is only a button to close.
        Action onClose = {};
    };

    static void OnOpen(GameObject& anchor, std::string_view templateName, Ref<EquipmentInfoSimplePopup>& kept,
                       POSITION_STATE position, Opening opening);

    void Init() override;
    void SetPosition() override;
    void SetUI() override;
    void Clear() override;

private:
    void End(Action Opening::* action);

    Opening opening_;
};

}  // namespace gh
