#include "features/parties/PartySet.h"

#include <algorithm>
#include <span>
#include <string>

#include "engine/base/Error.h"

namespace gh {

namespace {

using Type = PartySet::ServerParty::Type;

// The server takes the parties of a group only together, and the defending ones of a guild battle not with the rest.
constexpr Type kAttackGroup[] = {Type::GuildBattle_Attack1, Type::GuildBattle_Attack2, Type::GuildBattle_Attack3};
constexpr Type kSetGroup[] = {Type::GuildBattle_Set1, Type::GuildBattle_Set2, Type::GuildBattle_Set3,
                              Type::GuildBattle_Dispatch_Set};
constexpr Type kNeverSent[] = {Type::GuildBattle_Defence1, Type::GuildBattle_Defence2, Type::GuildBattle_Defence3,
                               Type::GuildBattle_Dispatch_Atk};

bool IsSentAlone(Type type) {
    const auto isIn = [type](std::span<const Type> group) { return std::ranges::find(group, type) != group.end(); };
    return !isIn(kAttackGroup) && !isIn(kSetGroup) && !isIn(kNeverSent);
}

size_t IndexOf(Type type) {
    return static_cast<size_t>(type);
}

}  // namespace

PartySet::PartySet() {
    for (int32_t partyId = 1; partyId <= MaxDeckCount; ++partyId) {
        Party& party = partyList.emplace_back();
        party.rsc_id = partyId;
        party.InitSlots();
    }
    BackupToPreviousPartyList();
}

void PartySet::InitPartySet() {
    for (Party& party : partyList) party.Clear();
}

Party& PartySet::GetPartyByPartyType(ServerParty::Type type) {
    if (IndexOf(type) >= partyList.size())
        throw ArgumentError("There is no party of type " + std::to_string(static_cast<int32_t>(type)));
    return partyList[IndexOf(type)];
}

std::vector<const Party*> PartySet::GetChangedPartyListCompareToPreviousList() const {
    const auto isChanged = [this](Type type) {
        return !previousPartyList[IndexOf(type)].IsEqualParty(partyList[IndexOf(type)]);
    };
    std::vector<const Party*> changed;
    for (int32_t index = 0; index < MaxDeckCount; ++index) {
        if (IsSentAlone(Type{index}) && isChanged(Type{index})) changed.push_back(&partyList[index]);
    }
    for (const auto group : {std::span<const Type>(kAttackGroup), std::span<const Type>(kSetGroup)}) {
        if (std::ranges::none_of(group, isChanged)) continue;
        for (const Type type : group) changed.push_back(&partyList[IndexOf(type)]);
    }
    return changed;
}

}  // namespace gh
