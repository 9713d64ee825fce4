#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "engine/text/JSONRecord.h"

namespace gh {

class QFUnitInstance;

// How players grade one kind of hero in one kind of battle.
struct UnitGradeInfoData {
    static constexpr int32_t averageGradeOrder = 5;  // The most stars that a hero can get.

    int32_t unit_rsc_id = 0;
    int32_t battle_mode = 0;
    int32_t count = 0, sum = 0;  // Of the grades.
    float average = 0;           // With one decimal.

    float AverageUI() const { return average / averageGradeOrder; }  // The filled share of its stars.
    static std::string NameOf(int32_t battleMode);
    std::shared_ptr<QFUnitInstance> GetUnitInstance() const;  // Fully grown, to be looked at.

    bool operator==(const UnitGradeInfoData&) const = default;
    void Fields(auto&& f) {
        f("unit_rsc_id", unit_rsc_id), f("battle_mode", battle_mode), f("count", count), f("sum", sum);
        f("average", AsHundredths(average));
    }

private:
    struct AsHundredths {
        float& field;

        void Read(JSONRef json) const;
        JSONObject Write() const { return static_cast<int32_t>(field * 100); }
    };
};

}  // namespace gh
