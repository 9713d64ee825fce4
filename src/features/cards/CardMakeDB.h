#pragma once

#include <vector>
#include "engine/base/Pending.h"
#include "features/cards/QFCardMakeInfo.h"

namespace gh {

// The state of the card maker.
class CardMakeDB {
public:
    void Clear() { Pending("CardMakeDB::Clear"); }
    std::vector<QFCardMakeInfo> cardMakeInfos;
};

}  // namespace gh
