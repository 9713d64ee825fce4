#pragma once

#include <cstdint>
#include <vector>

#include "features/cards/QFCardMakeInfo.h"

namespace gh {

// The player's slots at the card maker, by their index. Each reply may bring other objects, so screens keep the index
// of a slot.
class CardMakeDB {
public:
    std::vector<QFCardMakeInfo> cardMakeInfos;  // Empty until the server has told them.

    const QFCardMakeInfo* GetCardMakeInfo(int32_t index) const;  // Or none.
    void SetJsonToData(JSONRef reply);                           // All slots.
    int32_t SetJsonToDataByIndex(JSONRef slot);                  // That one, if any. Answers its index, or 0.
    void Clear() { cardMakeInfos.clear(); }
};

}  // namespace gh
