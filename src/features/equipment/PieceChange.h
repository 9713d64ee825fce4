#pragma once

#include <memory>

#include "engine/text/JSONObject.h"

namespace gh {

class QFEquipmentInstance;

// What a reply has made of a piece of the player. The piece itself is filled anew, as open screens hold it, and stays
// with the hero who wears it.
struct PieceChange {
    std::shared_ptr<QFEquipmentInstance> before, after;  // The first is a copy.

    explicit PieceChange(JSONRef equipmentBlock);
};

}  // namespace gh
