#pragma once

#include "engine/base/Pending.h"

namespace gh {

// One slot of the card maker.
class QFCardMakeInfo {
public:
    enum class CardMakeState { READY = 1, WAIT, REFRESH };
    CardMakeState State() const {
        Pending("QFCardMakeInfo::State");
        return CardMakeState::READY;
    }
};

}  // namespace gh
