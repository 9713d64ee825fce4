#pragma once

#include <array>
#include <cstdint>
#include <memory>
#include <vector>

#include "engine/text/JSONObject.h"
#include "features/guildbattle/GuildBattleStates.h"
#include "features/parties/SimplePartySlot.h"

namespace gh {

// The parties with which somebody defends, and the heroes whom this one lends.
class GuildBattleDefenceDeckInfoData {
public:
    using Type = QFGuild::DEFENCE_TYPE;
    using Slots = std::vector<SimplePartySlot>;

    // Those that defend today, or those that are set for the next day and alone tell whom the player lends. The keys
    // are party ids.
    void SetJsonToData(JSONRef parties, bool isDef);
    void SetJsonToPetData(JSONRef pets, bool isDef);  // In place of all pets.

    const Slots& GetSimplePartySlotToDefenceType(Type type) const { return dic_simple_party.at(Index(type)); }
    const SimplePetSlot& GetSimplePetSlotToDefenctType(Type type) const { return dic_simple_pet.at(Index(type)); }
    std::vector<std::shared_ptr<QFUnitInstance>> GetSimplePartyUnitList(Type type) const;

    void SetSimplePartySlotList(Type type, Slots slots) { dic_simple_party.at(Index(type)) = std::move(slots); }
    void SetSimplePet(Type type, SimplePetSlot pet) { dic_simple_pet.at(Index(type)) = std::move(pet); }

private:
    static constexpr size_t kTypes = static_cast<size_t>(Type::MAX);
    static constexpr size_t Index(Type type) { return static_cast<size_t>(type); }

    std::array<Slots, kTypes> dic_simple_party;
    std::array<SimplePetSlot, kTypes> dic_simple_pet;
};

}  // namespace gh
