#include "features/cards/QFCardMakeInfo.h"

#include <algorithm>
#include <map>

#include "app/Game.h"
#include "core/UtilTime.h"
#include "data/rows/FirstRow.h"
#include "data/schema/CardRows.h"
#include "data/schema/GhRSC.h"
#include "ui/LocalizedText.h"

namespace gh {

QFCardMakeInfo::CARD_MAKE_STATE QFCardMakeInfo::CardMakeState() const {
    return m_state == CARD_MAKE_STATE::WAIT && RemainTime() == 0 ? CARD_MAKE_STATE::REFRESH : m_state;
}

int64_t QFCardMakeInfo::RemainTime() const {
    return std::max<int64_t>(m_makeNextTime - Util::QuickServerTime(), 0);
}

bool QFCardMakeInfo::IsMainCondition() const {
    return std::ranges::all_of(CardMakeConditions, [](const CardMakeCondition& condition) {
        return condition.core == CARD_MAKE_CONDITION::SUB || condition.IsMet();
    });
}

bool QFCardMakeInfo::IsAllCondition() const {
    return std::ranges::all_of(CardMakeConditions, &CardMakeCondition::IsMet);
}

int32_t QFCardMakeInfo::CardMakeImgId() const {
    const CardMakeInfo* row = FirstRow(Game::RSC().card_make_info->list,
                                       [this](const CardMakeInfo& info) { return info.index == MakeIndex; });
    return row ? row->img_id : 0;
}

std::string QFCardMakeInfo::Name() const {
    return LocalizedText::Get(Format("CardMakeName_{0}", MakeIndex));
}

void QFCardMakeInfo::SetJsonToData(JSONRef slot) {
    ReadJSON(slot["maker_index"], MakeIndex);
    ReadJSON(slot["state"], m_state);
    ReadJSON(slot["date_next_init"], AsDate(m_makeNextTime));
    CardMakeConditions.clear();
    for (auto& [index, condition] : FromJSON<std::map<int32_t, CardMakeCondition>>(slot["options"])) {
        if (index < 1 || index > kMostConditions) continue;
        condition.index = index;
        condition.now = std::min(condition.now, condition.need);
        CardMakeConditions.push_back(condition);
    }
}

}  // namespace gh
