/*
 * Sorts the parties and pets of one defender out of a server reply into lists by defence type.
 * Both readers walk the same table, which tells for each type under which party id to look, for
 * today or for the next day. Units are created while reading, so that the getters only need to
 * look up a type.
 */
#include "features/guildbattle/GuildBattleDefenceDeckInfoData.h"

#include <string>

#include "battle/hero/QFUnitInstance.h"
#include "features/parties/PartySet.h"
#include "features/pets/QFPetInstance.h"
#include "net/replies/Reading.h"

namespace gh {
namespace {

using PartyType = PartySet::ServerParty::Type;

struct DefenceParties {
    QFGuild::DEFENCE_TYPE type;
    PartyType today, set;
};
// Lent heroes exist only among the set parties, so their row has None for today.
constexpr DefenceParties kDefenceParties[] = {
    {QFGuild::DEFENCE_TYPE::DEFENCE_3VS3, PartyType::GuildBattle_Defence1, PartyType::GuildBattle_Set1},
    {QFGuild::DEFENCE_TYPE::DEFENCE_4VS4, PartyType::GuildBattle_Defence2, PartyType::GuildBattle_Set2},
    {QFGuild::DEFENCE_TYPE::DEFENCE_5VS5, PartyType::GuildBattle_Defence3, PartyType::GuildBattle_Set3},
    {QFGuild::DEFENCE_TYPE::DEFENCE_DISPATCH, PartyType::None, PartyType::GuildBattle_Dispatch_Set},
};

JSONRef PartyIn(JSONRef parties, const DefenceParties& row, bool isDef) {
    return parties[std::to_string(PartySet::IdOf(isDef ? row.today : row.set))];
}

}  // namespace

void GuildBattleDefenceDeckInfoData::SetJsonToData(JSONRef parties, bool isDef) {
    for (const DefenceParties& row : kDefenceParties) {
        const JSONRef party = PartyIn(parties, row, isDef);
        // A type that the reply lacks keeps its earlier slots; one that is there is replaced, even
        // by an empty list.
        if (party.IsNull()) continue;
        Slots slots;
        for (const JSONRef member : CommonPacket::Elements(party)) {
            auto slot = FromJSON<SimplePartySlot>(member);
            slot.CreateUnit();
            // Members without a unit are left out, so an index in the list need not be the place
            // in the party.
            if (slot.unit) slots.push_back(std::move(slot));
        }
        SetSimplePartySlotList(row.type, std::move(slots));
    }
}

void GuildBattleDefenceDeckInfoData::SetJsonToPetData(JSONRef pets, bool isDef) {
    // Unlike the parties, the pets are emptied first: a type without a record ends with a default
    // slot.
    dic_simple_pet = {};
    for (const DefenceParties& row : kDefenceParties) {
        const JSONRef record = PartyIn(pets, row, isDef);
        if (row.type == Type::DEFENCE_DISPATCH || !record->IsObject()) continue;
        const auto pet = std::make_shared<QFPetInstance>();
        pet->SetJsonData(record);
        SimplePetSlot slot;
        slot.SetPet(pet);
        SetSimplePet(row.type, std::move(slot));
    }
}

std::vector<std::shared_ptr<QFUnitInstance>> GuildBattleDefenceDeckInfoData::GetSimplePartyUnitList(Type type) const {
    std::vector<std::shared_ptr<QFUnitInstance>> heroes;
    for (const SimplePartySlot& slot : GetSimplePartySlotToDefenceType(type)) {
        // The public setter also takes slots without a unit, hence the check here.
        if (slot.unit) heroes.push_back(slot.unit);
    }
    return heroes;
}

}  // namespace gh
