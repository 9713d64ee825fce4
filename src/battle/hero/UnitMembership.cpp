#include <algorithm>
#include <initializer_list>

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "data/GeneralData.h"
#include "data/schema/ExploreRows.h"
#include "data/schema/GhRSC.h"
#include "features/exploration/ExploreDB.h"
#include "features/parties/PartyDB.h"
#include "ui/GameUI.h"

namespace gh {
namespace {

using ServerPartyType = PartySet::ServerParty::Type;

bool StandsInAny(int64_t unitId, std::initializer_list<ServerPartyType> types) {
    const PartySet& parties = PartyDB::Instance().partySet;
    return std::ranges::any_of(types, [&](ServerPartyType type) { return parties.IsInParty(type, unitId); });
}

bool IsKeptOutOfArena(ArenaInfo::RuleEventType rule, std::vector<int32_t> ArenaInfo::* list, int32_t value,
                      bool showToast) {
    const ArenaInfo& arena = GeneralData::GetGeneralData().arenaInfo;
    if (!arena.IsInForce(rule)) return false;
    if (std::ranges::count(arena.*list, value) == 0) return false;
    if (showToast) GameUI::ToastPopupMessegeWithTextID("Common_ArenaEvent_BanUnit_Restriction_PARTY");
    return true;
}

}  // namespace

bool QFUnitInstance::IsPartyMember() const {
    return PartyDB::Instance().partySet.IsInParty(id);
}

bool QFUnitInstance::IsPartyMemberExcludeParty() const {
    return PartyDB::Instance().partySet.IsInPartyExcludeParty(id);
}

bool QFUnitInstance::IsPartyMemberExcludeWorldBossParty() const {
    return PartyDB::Instance().partySet.IsInPartyExcludeWorldBossParty(id);
}

bool QFUnitInstance::IsInArenaDefenceParty() const {
    return StandsInAny(id, {ServerPartyType::Arena_Defence1});
}

bool QFUnitInstance::IsInGuildBattleSetParty() const {
    using enum ServerPartyType;
    return StandsInAny(id, {GuildBattle_Set1, GuildBattle_Set2, GuildBattle_Set3, GuildBattle_Dispatch_Set});
}

bool QFUnitInstance::IsInGuildBattleDefenceParty() const {
    using enum ServerPartyType;
    return StandsInAny(id,
                       {GuildBattle_Defence1, GuildBattle_Defence2, GuildBattle_Defence3, GuildBattle_Dispatch_Atk});
}

bool QFUnitInstance::IsInGuildBattleAttackParty() const {
    using enum ServerPartyType;
    return StandsInAny(id, {GuildBattle_Attack1, GuildBattle_Attack2, GuildBattle_Attack3});
}

bool QFUnitInstance::IsExplore() const {
    return ExploreDB::Instance().exploreSet.IsInDeck(id);
}

bool QFUnitInstance::IsExploring() const {
    using enum Explore::State;
    const Explore* explore = Game::RSC().explore->dic.Find(ExploreDB::Instance().exploreSet.GetInDeck(id));
    if (!explore) return false;
    return explore->state == Exploring || explore->state == Exploring_Wait || explore->state == Ready_Wait ||
           explore->state == Reward;
}

bool QFUnitInstance::IsBanUnit(bool disableUI) const {
    return IsKeptOutOfArena(ArenaInfo::RuleEventType::BanUnit, &ArenaInfo::currentBanUnitList, rsc_id, disableUI);
}

bool QFUnitInstance::IsQualityLimitUnit(bool disableUI) const {
    return RSC() && IsKeptOutOfArena(ArenaInfo::RuleEventType::QualityLimit, &ArenaInfo::currentQualityLimitList,
                                     event_rarity_init(), disableUI);
}

}  // namespace gh
