#pragma once

#include <cstdint>

#include "ui/PopupState.h"

namespace gh {

struct SoulsToExchange {
    int32_t rscId = 0;
};

// Asks before souls are exchanged.
class AdvancesSoulExchangeNoticePopupState : public PopupWith<SoulsToExchange> {
public:
    static constexpr auto kId = SUB_GAME_STATE::ADVANCES_SOUL_EXCHANGE_NOTICE;

    void Start() override;
};

}  // namespace gh
