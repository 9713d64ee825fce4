#include "features/cards/CardMakeDB.h"

#include <algorithm>

namespace gh {

const QFCardMakeInfo* CardMakeDB::GetCardMakeInfo(int32_t index) const {
    const auto found = std::ranges::find(cardMakeInfos, index, &QFCardMakeInfo::MakeIndex);
    return found == cardMakeInfos.end() ? nullptr : &*found;
}

void CardMakeDB::SetJsonToData(JSONRef reply) {
    cardMakeInfos.clear();
    for (const JSONRef slot : reply["card_maker_list"]) cardMakeInfos.emplace_back().SetJsonToData(slot);
    std::ranges::sort(cardMakeInfos, {}, &QFCardMakeInfo::MakeIndex);
}

int32_t CardMakeDB::SetJsonToDataByIndex(JSONRef slot) {
    if (slot.IsNull()) return 0;
    const int32_t index = slot["maker_index"].Int32();
    const auto known = std::ranges::find(cardMakeInfos, index, &QFCardMakeInfo::MakeIndex);
    if (known != cardMakeInfos.end()) known->SetJsonToData(slot);
    return index;
}

}  // namespace gh
