#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "ui/PopupState.h"

namespace gh {

class QFJewelInstance;

struct MagicSocketQuestion {
    std::vector<std::shared_ptr<QFJewelInstance>> jewels;  // At most one for each socket of a piece.
    std::function<void()> onConfirm;
};

// Asks before jewels go into magic sockets, which then keep their shapes.
class MagicSocketPopupState : public PopupWith<MagicSocketQuestion> {
public:
    static constexpr auto kId = SUB_GAME_STATE::MAGIC_SOCKET_POPUP_STATE;

    static void OpenPopup(const std::shared_ptr<QFJewelInstance>& jewel, std::function<void()> onConfirm);
    static void OpenPopup(std::vector<std::shared_ptr<QFJewelInstance>> jewels, std::function<void()> onConfirm);

    void Start() override;
};

}  // namespace gh
