/*
 * Keeps the runes that a hero wears and answers questions about them. The rune spaces hold only
 * ids; SetEquipedRunes resolves these through a dictionary into equipedRuneList, which the skill
 * list and the totals then read. It has to be called again after the spaces change, or those
 * answers stay old. GetEquipedRunePosition reads the spaces themselves. The last two methods
 * concern the hero as material for opening the rune spaces of others.
 */
#include <algorithm>

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "data/schema/GhRSC.h"
#include "data/schema/RuneRows.h"
#include "features/runes/QFRuneInstance.h"

namespace gh {

UnitRuneSpace& QFUnitInstance::RuneSpaces() const {
    // Built on first use, from the rsc_id the hero has at that moment. Later calls return the same
    // object, even if rsc_id has changed since.
    if (!rune_spaces) rune_spaces.emplace().Init(rsc_id);
    return *rune_spaces;
}

void QFUnitInstance::SetEquipedRunes(const InstanceDic<QFRuneInstance>* runeDic) {
    const bool woreRunes = !equipedRuneList.empty();
    equipedRuneList.clear();
    for (const QFRuneSpace& space : RuneSpaces().GetRuneSpaces()) {
        // An id of 0 marks an empty space, which gets no entry. Without a dictionary a filled
        // space still gets a null entry, so readers of the list must expect nulls.
        if (space.RuneId != 0) equipedRuneList.push_back(runeDic ? runeDic->Item(space.RuneId) : nullptr);
    }
    // Also needed when the last rune has just come off, so that its skills go too. A hero without
    // runes before and after skips the work.
    if (woreRunes || !equipedRuneList.empty()) UpdateAwakendSkill();
}

// The index counts filled spaces only: if the first space is empty, the rune of the second has
// index 0.
std::shared_ptr<QFRuneInstance> QFUnitInstance::GetRuneInstanceByIndex(int32_t index) const {
    return index >= 0 && index < std::ssize(equipedRuneList) ? equipedRuneList[index] : nullptr;
}

// 1 stands for the default space, 2 for the one opened by units, and 0 for a rune that is in
// neither or is null.
int32_t QFUnitInstance::GetEquipedRunePosition(const QFRuneInstance* rune) const {
    const auto holds = [&](QFRuneSpace::RUNE_SPACE_INFO kind) {
        const QFRuneSpace* space = RuneSpaces().GetRuneSpaceByInfo(kind);
        return rune && space && space->RuneId == rune->id;
    };
    if (holds(QFRuneSpace::RUNE_SPACE_INFO::DEFAULT)) return 1;
    return holds(QFRuneSpace::RUNE_SPACE_INFO::UNIT_OPEN) ? 2 : 0;
}

QFUnitInstance::SkillList QFUnitInstance::GetRuneSkillList() const {
    SkillList skills;
    for (const auto& rune : equipedRuneList) {
        if (!rune) continue;
        for (const AwakenedSkill* skill : {rune->Potential(), rune->Blessing(), rune->Curse()}) {
            if (skill) skills.push_back(skill);
        }
    }
    return skills;
}

// Curses count against blessings, so the total can be negative: a rune with blessing 1 and curse 3
// adds -2.
int32_t QFUnitInstance::RuneBlessAndCurseTotal() const {
    int32_t total = 0;
    for (const auto& rune : equipedRuneList) {
        if (rune) total += rune->blessing_lv - rune->curse_lv;
    }
    return total;
}

int32_t QFUnitInstance::RunePotentialTotal() const {
    int32_t total = 0;
    for (const auto& rune : equipedRuneList) {
        // Quality 1 adds nothing and quality 4 adds 3; a rune without a potential is passed over
        // whatever its quality.
        if (rune && rune->potential_id() > 0) total += rune->quality - 1;
    }
    return total;
}

bool QFUnitInstance::IsRuneSpaceOpenUnit() const {
    return Bless_Cnt() > 0 && !GetRuneSpaceOpenUnitRscId().empty();
}

// Lists the heroes whose conditions name this one as material, each once even if several
// conditions do. Without the table the list is empty.
std::vector<int32_t> QFUnitInstance::GetRuneSpaceOpenUnitRscId() const {
    std::vector<int32_t> heroes;
    if (const auto* table = Game::RSC().unit_rune_space_open.Get()) {
        for (const auto& [hero, demands] : table->dic) {
            if (std::ranges::count(demands.list, rsc_id, &UnitRuneSpaceOpenCondition::material_unit_rsc_id) > 0)
                heroes.push_back(hero);
        }
    }
    return heroes;
}

}  // namespace gh
