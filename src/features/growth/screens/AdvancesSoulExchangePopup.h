#pragma once

#include <cstdint>

#include "ui/ScreenPart.h"

namespace gh {

// The storehouse's panel in which souls are exchanged for others.
class AdvancesSoulExchangePopup : public ScreenComponent<> {
public:
    void OnOpen();  // Nothing is chosen.
    void SetUI();   // After the player's souls have changed. What the player cannot pay any more is given up.

private:
    void OnInput(int32_t soulRscId);
    void OnExchange();
    static bool CanPay(int32_t soulRscId);

    int32_t currentAdvacnesSoulRscId = 0;
};

}  // namespace gh
