#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/text/JSONRecord.h"
#include "features/equipment/EquipmentOption.h"

namespace gh {

// One slot of the card maker. It asks for stats, which come from the options of equipment that is put into it. Once the
// main ones are together it makes a card; then it rests, and asks for others.
class QFCardMakeInfo {
public:
    enum class CARD_MAKE_STATE : int32_t { READY = 1, WAIT = 2, REFRESH = 3 };
    enum class CARD_MAKE_CONDITION : int32_t { SUB = 0, MAIN = 1 };

    struct CardMakeCondition {
        int32_t index = 0;  // Its place, from 1.
        EquipmentOption::OPTION_FUNCTION_TYPE type{};
        int32_t need = 0, now = 0;
        CARD_MAKE_CONDITION core = CARD_MAKE_CONDITION::SUB;

        bool IsMet() const { return now >= need; }
        void Fields(auto&& f) { f("type", type), f("need", need), f("now", now), f("core", core); }
    };

    static constexpr int32_t kMostConditions = 5;

    int32_t MakeIndex = 0;  // From 1.
    std::vector<CardMakeCondition> CardMakeConditions;

    // One that has rested for long enough answers REFRESH, until the server tells what it asks for now.
    CARD_MAKE_STATE CardMakeState() const;
    int64_t RemainTime() const;    // Seconds of its rest.
    bool IsMainCondition() const;  // All main ones are met.
    bool IsAllCondition() const;

    int32_t CardMakeImgId() const;
    std::string Name() const;

    void SetJsonToData(JSONRef slot);

private:
    CARD_MAKE_STATE m_state = CARD_MAKE_STATE::WAIT;
    int64_t m_makeNextTime = 0;
};

}  // namespace gh
