/*
 * Builds the units of a skill preview and keeps them under ids whose ranges tell their roles: 1 is
 * the hero's copy, 2 the ghost, anything higher a creature it can summon, and anything negative a
 * dummy. The constructor does all the filling; the lookups afterwards only read. Where dummies
 * stand follows from both active skills: the target picture of each gives a scope, StageScope
 * merges the two, and DummyPlaces turns the result into grid places.
 */
#include "battle/preview/PreviewCast.h"

#include <algorithm>

#include "battle/hero/QFUnitInstance.h"
#include "battle/presentation/SummonWalk.h"
#include "data/schema/SkillRows.h"
#include "features/costumes/CostumeManager.h"
#include "features/heroes/UnitManager.h"
#include "player/UserStat.h"

namespace gh {
namespace {

using Scope = PreviewCast::TARGET_SCOPE;

constexpr int32_t kDummyRow = 999999;

// The formation on which both skills can be seen for what they are.
Scope StageScope(const ActiveSkill* firstSkill, const ActiveSkill* secondSkill) {
    using enum Scope;
    const Scope first = PreviewCast::GetTargetScopeType(firstSkill),
                second = PreviewCast::GetTargetScopeType(secondSkill);
    const auto either = [&](Scope scope) { return first == scope || second == scope; };
    // The order of these tests decides, as the first match wins. A skill that is missing counts as
    // CENTER, so it never widens the formation.
    if (either(RANDOM_ALL)) return RANDOM_ALL;
    if (!secondSkill) return first == RANDOM ? COL : CENTER;
    if (either(COL_ROW)) return COL_ROW;
    // COL beside ROW has to be caught here, before the test for ROW alone, or the column would be
    // lost.
    if (either(CROSS) || (either(COL) && either(ROW))) return CROSS;
    if (either(ROW)) return ROW;
    return either(COL) || either(RANDOM) ? COL : CENTER;
}

int64_t LastOwnHeroId() {
    return UnitManager::GetLastID(UserStat::MyStat().Userid);
}

}  // namespace

PreviewCast::PreviewCast(const QFUnitInstance& hero, bool bAdvanced) {
    QFUnitInstance& copy = Add(hero_unit_id, hero.rsc_id, 1);
    copy.isAdvanced = bAdvanced;
    copy.costume = CostumeManager::GetCostumeInstanceByRscId(hero.CostumeRscId());
    Add(ghost_unit_id, kDummyRow, 1);

    // Creatures are numbered from above both the player's own heroes and the ghost. With 57 as the
    // last own id the first creature is 58; GetUnitSummon relies on their ids being greater than
    // 2.
    int64_t lastId = std::max(LastOwnHeroId(), ghost_unit_id);
    SummonWalk::OfUnit(copy, SummonWalk::Awakened::All, [&](int32_t rscId, SummonWalk::Source source) {
        // A row that is reported twice gets two units, so the hero can have both out at once.
        if (source != SummonWalk::Source::Buff) Add(++lastId, rscId, 0);
    });
    // A column, places 3, 4 and 5, gives the ids -4, -5 and -6.
    for (const int place : DummyPlaces(copy.GetRealActiveSkill(0, true), copy.GetRealActiveSkill(1, true)))
        Add(scarecrow_unit_id - place, kDummyRow, 1);
}

QFUnitInstance& PreviewCast::Add(int64_t unitId, int32_t rscId, int32_t level) {
    // The reference is to the unit on the heap, so it stays good while later calls add more units;
    // the constructor keeps using the hero's copy that way.
    QFUnitInstance& unit = *units_.Add(unitId, std::make_shared<QFUnitInstance>());
    unit.SetRSC_ID(rscId);
    unit.id = unitId;
    unit.lv = level;
    return unit;
}

QFUnitInstance* PreviewCast::GetPreviewUnit(int64_t unitId) const {
    return units_[unitId].get();
}

QFUnitInstance* PreviewCast::GetUnitSummon(int32_t rscId, std::span<QFUnitInstance* const> summoned) const {
    for (const auto& [id, unit] : units_) {
        // The id test passes over the hero, the ghost and the dummies. Creatures are compared by
        // address, which tells two of the same row apart.
        if (id > ghost_unit_id && unit->rsc_id == rscId && std::ranges::count(summoned, unit.get()) == 0)
            return unit.get();
    }
    return nullptr;
}

// By the picture of its reach.
Scope PreviewCast::GetTargetScopeType(const ActiveSkill* skill) {
    using enum Scope;
    static constexpr struct {
        int32_t first, last;
        Scope scope;
    } kPictures[] = {{202, 205, RANDOM},     {206, 206, ROW},       {207, 207, COL}, {208, 208, CROSS},
                     {209, 209, COL_ROW},    {210, 210, CROSS},     {211, 212, COL}, {213, 214, CROSS},
                     {215, 215, RANDOM_ALL}, {226, 227, RANDOM_ALL}};
    // Both ends of a range belong to it: 212 is still COL. No skill, or a picture outside the
    // ranges such as 220, ends as CENTER.
    for (const auto& [first, last, scope] : kPictures) {
        if (skill && skill->ui_target_id >= first && skill->ui_target_id <= last) return scope;
    }
    return CENTER;
}

std::span<const int> PreviewCast::DummyPlaces(const ActiveSkill* first, const ActiveSkill* second) {
    // Place 4 is in each list, so there is a middle dummy in every formation. The arrays are
    // static because the caller gets a span over them.
    static constexpr int kCenter[] = {4}, kColumn[] = {3, 4, 5}, kRow[] = {1, 4, 7}, kCross[] = {1, 3, 4, 5, 7},
                         kColumnAndRow[] = {3, 4, 5, 7}, kAll[] = {0, 1, 2, 3, 4, 5};
    switch (StageScope(first, second)) {
        case Scope::COL: return kColumn;
        case Scope::ROW: return kRow;
        case Scope::CROSS: return kCross;
        case Scope::COL_ROW: return kColumnAndRow;
        case Scope::RANDOM_ALL: return kAll;
        default: return kCenter;
    }
}

}  // namespace gh
