#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "data/schema/QFGoodsType.h"
#include "engine/text/JSONObject.h"

namespace gh {

class QFElementSO;

// What clearing a whole dungeon has brought.
struct DungeonClearGains {
    struct Currency {
        QFGoodsType::Type type;
        int64_t amount;
    };

    bool isMailBoxReward = false;
    std::vector<Currency> addRewardQty;  // Only those of which there is some.
    std::vector<std::shared_ptr<QFElementSO>> addRewardSO;

    // Reads a battle's "dungeon_reward" and puts its things into the player's stores. The currencies are only counted:
    // the battle's reply has brought the new totals.
    void Take(JSONRef reward);

    QFGoodsType::Type TypeOfFirstThing() const;  // NONE for a kind that has no tile of its own.
};

}  // namespace gh
