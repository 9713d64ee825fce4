#pragma once

#include <cstdint>
#include <memory>
#include <span>

#include "core/QFDictionary.h"

namespace gh {

class QFUnitInstance;
struct ActiveSkill;

// Those who stand on the preview's stage. They are copies that no store knows of: a plain one of the hero, a fallen
// ally for it to raise, what it can summon, and as many dummies as its skills need to show their reach.
class PreviewCast {
public:
    enum class TARGET_SCOPE { CENTER, COL, ROW, CROSS, COL_ROW, RANDOM, RANDOM_ALL };

    static constexpr int64_t hero_unit_id = 1, ghost_unit_id = 2, scarecrow_unit_id = -1;

    PreviewCast() = default;
    PreviewCast(const QFUnitInstance& hero, bool bAdvanced);

    QFUnitInstance* GetPreviewUnit(int64_t unitId) const;  // The dummy on grid place p is -(p + 1). None when unknown.
    // A creature of that row that is not among those summoned yet; or none.
    QFUnitInstance* GetUnitSummon(int32_t rscId, std::span<QFUnitInstance* const> summoned) const;

    static TARGET_SCOPE GetTargetScopeType(const ActiveSkill* skill);
    static std::span<const int> DummyPlaces(const ActiveSkill* first, const ActiveSkill* second);

private:
    QFUnitInstance& Add(int64_t unitId, int32_t rscId, int32_t level);

    QFDictionary<int64_t, std::shared_ptr<QFUnitInstance>> units_;
};

}  // namespace gh
