#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "net/QFNetResult.h"

namespace gh {

class QFEquipmentInstance;
class QFJewelInstance;

// Jewels that are to come out of one piece of equipment together, for gold.
//
//     const JewelRemoval removal = JewelRemoval::OfAll(piece);
//     if (removal.IsPossible()) co_await removal.Send()->Finished();
struct JewelRemoval {
    std::shared_ptr<QFEquipmentInstance> piece;
    std::vector<int32_t> sockets;  // From 1.
    std::vector<std::shared_ptr<QFJewelInstance>> jewels = {};

    static JewelRemoval OfAll(const std::shared_ptr<QFEquipmentInstance>& piece);
    void Add(int32_t socket);  // An open one adds nothing.

    int32_t Price() const;
    bool IsPossible() const;  // Otherwise the player is told whether gold or slots lack.
    QFNetResultPtr Send() const;
};

}  // namespace gh
