/*
 * Gathers the parties of a guild battle and rids them of heroes of the same kind. Mend is the way
 * in for an action that needs sound parties: it backs them up, drops the twins, stores what
 * changed and only then runs the action. Kinds are compared by rsc_id, while a hero is taken out
 * by its own id.
 */
#include "features/guildbattle/GuildBattleParties.h"

#include "battle/hero/QFUnitInstance.h"
#include "features/parties/PartyDB.h"
#include "features/parties/PartySaving.h"

namespace gh {
namespace {

using PartyType = PartySet::ServerParty::Type;

// Hands out pointers into the PartySet and no copies, so whatever DropTwins takes out leaves the
// stored party. The caller does not own them.
GuildBattleParties::Parties PartiesOf(std::initializer_list<PartyType> types) {
    GuildBattleParties::Parties parties;
    for (const PartyType type : types) parties.push_back(&PartyDB::Instance().partySet.GetPartyByPartyType(type));
    return parties;
}

// The heroes as they stood before, so that two of a kind drop each other.
bool DropTwinsOf(const Party& first, Party& second) {
    bool hasDropped = false;
    const auto heroes = first.GetPartyUnitList(), others = second.GetPartyUnitList();
    for (size_t i = 0; i < heroes.size(); ++i) {
        for (size_t j = 0; j < others.size(); ++j) {
            // Within one party a hero must not count as its own twin. With a kind at places 0 and
            // 2, the pair 0, 2 drops the latter and the pair 2, 0 the former.
            const bool isSamePlace = &first == &second && i == j;
            if (isSamePlace || !heroes[i] || !others[j] || heroes[i]->rsc_id != others[j]->rsc_id) continue;
            second.ExcludeUnit(others[j]->id);
            hasDropped = true;
        }
    }
    return hasDropped;
}

}  // namespace

GuildBattleParties::Parties GuildBattleParties::OfAttack() {
    return PartiesOf({PartyType::GuildBattle_Attack1, PartyType::GuildBattle_Attack2, PartyType::GuildBattle_Attack3});
}

GuildBattleParties::Parties GuildBattleParties::OfDefence() {
    return PartiesOf({PartyType::GuildBattle_Set1, PartyType::GuildBattle_Set2, PartyType::GuildBattle_Set3});
}

Party& GuildBattleParties::ToLend() {
    return PartyDB::Instance().partySet.GetPartyByPartyType(PartyType::GuildBattle_Dispatch_Set);
}

bool GuildBattleParties::DropTwins(std::span<Party* const> parties, const Party* lent) {
    bool hasDropped = false;
    for (const Party* first : parties) {
        // Lists are read anew for each pair of parties: if the first and second share a kind, the
        // second loses it and has nothing left to take from the first. The |= calls DropTwinsOf
        // even after somebody was dropped, which || would not.
        for (Party* second : parties) hasDropped |= DropTwinsOf(*first, *second);
    }
    // Lent heroes are compared last and only one way, so the party to lend never loses anybody.
    for (Party* party : parties) {
        if (lent) hasDropped |= DropTwinsOf(*lent, *party);
    }
    return hasDropped;
}

void GuildBattleParties::Mend(std::span<Party* const> parties, const Party* lent, std::function<void()> then) {
    // The backup must be taken while the parties are still unchanged.
    PartyDB::Instance().partySet.BackupToPreviousPartyList();
    // With nothing to drop the action runs at once, within this call; otherwise it waits for the
    // outcome of saving.
    if (!DropTwins(parties, lent)) return then();
    SaveChangedParties([then = std::move(then)](bool isSaved) {
        if (isSaved) then();
    });
}

}  // namespace gh
