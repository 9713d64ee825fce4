#include "features/arena/ArenaDefence.h"

#include <algorithm>
#include <array>

#include "battle/hero/QFUnitInstance.h"
#include "data/GeneralData.h"
#include "features/exploration/ExploreDB.h"
#include "features/heroes/UnitManager.h"
#include "features/parties/PartyDB.h"
#include "features/parties/requests/QFReqPartyListSetting.h"
#include "net/QFNetwork.h"

namespace gh {
namespace {

PartySet& AllParties() {
    return PartyDB::Instance().partySet;
}

void PutBack(const ArenaDefence::Parties& parties) {
    for (size_t index = 0; const auto type : ArenaDefence::kTypes) ArenaDefence::Get(type).CopyParty(parties[index++]);
}

void PutFirst(Party& party, const std::shared_ptr<QFUnitInstance>& hero) {
    if (hero) party.partySlotList.at(0).unit_id = hero->id;
}

}  // namespace

Party& ArenaDefence::Get(Type type) {
    return AllParties().GetPartyByPartyType(type);
}

bool ArenaDefence::Breaks(Rule rule) {
    const ArenaInfo& arena = GeneralData::GetGeneralData().arenaInfo;
    if (rule == Rule::GodUnitLimit)
        return (arena.IsInForce(rule) || !arena.IsRuleEventTime()) && Get().IsContainLimitRuleUnit(rule);
    return arena.IsInForce(rule) && (Get().IsContainLimitRuleUnit(rule) || IsEmpty());
}

bool ArenaDefence::IsDeserted() {
    return Get().EmptyDefenceDeckError &&
           std::ranges::any_of(std::array{Rule::GodUnitLimit, Rule::BanUnit, Rule::QualityLimit}, Breaks);
}

ArenaDefence::Parties ArenaDefence::Copy() {
    Parties copies;
    for (const Type type : kTypes) copies.push_back(Get(type));
    return copies;
}

bool ArenaDefence::Repair(Rule rule) {
    const Parties before = Copy();
    bool isManned = true;
    for (const Type type : kTypes) {
        Party& party = Get(type);
        while (party.IsContainLimitRuleUnit(rule)) party.RemoveLimitRuleUnit(rule);
        if (party.MemberCount() == 0) PutFirst(party, UnitManager::GetFirstNonLimitRuleUnit(rule));
        party.EmptyDefenceDeckError = party.MemberCount() == 0;
        isManned &= !party.EmptyDefenceDeckError;
    }
    if (!isManned) PutBack(before);
    return isManned;
}

void ArenaDefence::LetRepresentativeStandIn() {
    const auto representative = UnitManager::GetRepresentUnit();
    if (!representative) return;
    for (const Type type : kTypes) {
        if (Get(type).MemberCount() == 0) PutFirst(Get(type), representative);
    }
    if (representative->IsInArenaDefenceParty())
        ExploreDB::Instance().exploreSet.SendDecksSettingRemoveUnit(representative->id, {});
}

void ArenaDefence::Save(Parties before, std::function<void(bool isSaved)> then) {
    std::vector<const Party*> parties;
    for (const Type type : kTypes) parties.push_back(&Get(type));
    QFNetwork::RequestPacket<QFReqPartyListSetting>(parties)->delSuccessCallback =
        [before = std::move(before), sent = Copy(), then = std::move(then)](QFNetResult& result) {
            for (size_t index = 0; const Type type : kTypes) {
                Get(type).CopyParty((result.isSucces ? sent : before)[index++]);  // As the server has them now.
                AllParties().BackupToPreviousPartyList(type);
            }
            if (then) then(result.isSucces);
        };
}

}  // namespace gh
