#pragma once

#include <cstdint>
#include <memory>

#include "data/schema/JewelRows.h"

namespace gh {

class QFJewelInstance;

// A place for one jewel in a piece of equipment.
struct Socket {
    enum class SOCKET_STATE : int32_t { OPEN = 0, EQUIPPED = 1 };

    Jewel::JEWEL_SHAPE shape = Jewel::JEWEL_SHAPE::NONE;
    std::shared_ptr<QFJewelInstance> jewel;

    SOCKET_STATE state() const { return jewel ? SOCKET_STATE::EQUIPPED : SOCKET_STATE::OPEN; }
};

}  // namespace gh
