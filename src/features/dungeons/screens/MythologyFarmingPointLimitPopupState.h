#pragma once

#include <functional>

#include "ui/PopupState.h"

namespace gh {

struct MythologyPointNotice {
    std::function<void()> onConfirm, onCancel;
};

// Tells before a battle that the mythic points it pays would be lost. A tick keeps the notice away from now on.
class MythologyFarmingPointLimitPopupState : public PopupWith<MythologyPointNotice> {
public:
    static constexpr auto kId = SUB_GAME_STATE::MYTHOLOGY_FARMING_POINT_LIMIT_POPUP_STATE;

    static void OnOpen(std::function<void()> confirm, std::function<void()> cancel);

    void Start() override;
    void OnPressBackKey() override;

private:
    void OnGameSettingToggle() const;
};

}  // namespace gh
