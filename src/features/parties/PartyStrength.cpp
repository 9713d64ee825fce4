// How strong a Party is.

#include <algorithm>

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "core/SaturatingAdd.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "engine/text/JSONObject.h"
#include "features/heroes/UnitManager.h"
#include "features/parties/Party.h"
#include "features/pets/QFPetInstance.h"
#include "features/pets/QFPetManager.h"

namespace gh {
namespace {

constexpr int32_t kLowestPartyGrade = 4, kHighestPartyGrade = 6;

// Turns a bonus into a factor: 0 gives 1.0 and 25 gives 1.25.
float PercentMore(int32_t percent) {
    return static_cast<float>(percent + 100) / 100.0f;
}

// The list may hold nulls; they are dropped here, so the callers can use each hero without a
// check.
std::vector<std::shared_ptr<QFUnitInstance>> KnownHeroes(const Party& party) {
    auto heroes = party.GetPartyUnitList();
    std::erase(heroes, nullptr);
    return heroes;
}

}  // namespace

// The highest initial quality among the heroes, raised to at least 4: qualities 3 and 5 give 5, a
// lone 3 gives 4. One legend or god hero makes the whole result 0, the same as a party without
// heroes.
int32_t Party::GetCurrentPartyQuality_Hero() const {
    using enum Unit::PurposeType;
    int32_t grade = 0;
    for (const PartySlot& slot : partySlotList) {
        // Asks UnitManager directly and not PartySlot::GetUnit, so a hero that only QFSocial knows
        // does not count.
        const auto hero = slot.IsExistUnit() ? UnitManager::GetUnit(slot.unit_id, kAnyOwner) : nullptr;
        if (!hero) continue;
        if (hero->Purpose() == HERO_LEGEND || hero->Purpose() == HERO_GOD) return 0;
        // A hero above 6 is passed over, not capped; a party of such heroes alone gives 0.
        if (hero->quality_init() <= kHighestPartyGrade)
            grade = std::max({grade, hero->quality_init(), kLowestPartyGrade});
    }
    return grade;
}

int32_t Party::BattlePowerValue(Unit::AttributeType bossAttribute, std::span<const int32_t> missionHeroes,
                                bool withPet) const {
    int32_t power = withPet ? PetPowerValue(pet_id) : 0;
    for (const auto& hero : KnownHeroes(*this))
        power = SaturatingAdd(power, hero->BattlePowerValue(bossAttribute, missionHeroes));
    return power;
}

int32_t Party::PetPowerValue(int64_t petId) const {
    const auto pet = petId > 0 ? Game::petManager().MyPetDB.GetQFPetInstanceById(petId) : nullptr;
    if (!pet) return 0;
    const GeneralProtocol& general = *Game::RSC().general;
    const float byRarity = PercentMore(static_cast<int32_t>(pet->Rarity()) * general.pet_purpose_power);
    // The fraction is cut here, before the relation bonus, and again at the end. With factor 1.3
    // and a level product of 35, 45.5 becomes 45; a relation bonus of 10 percent makes 49.5, so
    // 49. A single cut at the end would give 50.
    const auto base = static_cast<int32_t>(byRarity * static_cast<float>(pet->LV() * general.pet_level_power));
    const float byRelation = pet->IsRelationUnit(KnownHeroes(*this)) ? PercentMore(general.pet_relation_power) : 1.0f;
    return static_cast<int32_t>(byRelation * static_cast<float>(base));
}

JSONObject Party::GetPartyAbilityInfo() const {
    JSONObject abilities;
    for (const auto& hero : KnownHeroes(*this)) abilities.Add(hero->GetAbilityInfo());
    return abilities;
}

}  // namespace gh
