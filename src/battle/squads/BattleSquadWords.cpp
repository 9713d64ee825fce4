// What is told of a squad to those who read the screen.

#include <algorithm>
#include <cstdlib>

#include "battle/buffs/BuffInstance.h"
#include "battle/hero/ElementName.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/squads/BattleSquad.h"
#include "data/schema/HeroRows.h"
#include "engine/text/Format.h"
#include "engine/text/Strings.h"

namespace gh {
namespace {

std::string StateOf(const BattleSquadSlot& slot) {
    std::vector<std::string> words = {ElementName(slot.UnitRSC()->attribute),
                                      Format("{0:F0}%", std::max(slot.RemainHPRate() * 100, 1.f))};
    for (const auto& buff : slot.buffDish.buffs) words.push_back(Strings::ToLower(buff->Name()));
    std::vector<std::string> told;
    for (std::string& word : words) {
        if (!word.empty() && std::ranges::find(told, word) == told.end()) told.push_back(std::move(word));
    }
    return Strings::Join(told, ", ");
}

}  // namespace

std::string BattleSquad::NameOf(const BattleSquadSlot& slot) const {
    const gh::Unit* row = slot.UnitRSC();
    if (!row) return {};
    const auto isEarlier = [&](const BattleSquadSlot* other) {
        const gh::Unit* known = other->UnitRSC();
        return known && known->field_name == row->field_name && std::abs(other->unit_id) < std::abs(slot.unit_id);
    };
    const auto earlier = std::ranges::count_if(Occupied(), isEarlier);
    return earlier > 0 ? Format("{0} {1}", row->field_name, earlier + 1) : row->field_name;
}

std::string BattleSquad::InWords() const {
    std::vector<std::string> units;
    for (const BattleSquadSlot* slot : Occupied()) {
        std::string state = slot->rewardBar.InWords();
        if (state.empty() && !slot->IsDiedUnit()) state = StateOf(*slot);
        if (!state.empty()) units.push_back(Format("{0} ({1})", NameOf(*slot), state));
    }
    return Strings::Join(units, ", ");
}

}  // namespace gh
