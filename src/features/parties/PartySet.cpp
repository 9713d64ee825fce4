#include "features/parties/PartySet.h"

#include <algorithm>
#include <ranges>
#include <span>
#include <string>
#include <utility>

#include "engine/base/Error.h"
#include "engine/scene/GameObject.h"
#include "features/guild/GuildDataManager.h"
#include "features/parties/UserDeckData.h"
#include "features/social/QFSocial.h"
#include "player/UserDataManager.h"

namespace gh {

struct PartySet::DeckKind {
    ClientParty::MainType kind;
    ServerParty::Type party;
    int32_t count;
    Parties PartySet::*decks, PartySet::*backups;
};

// In the order of MainType.
const PartySet::DeckKind PartySet::kDeckKinds[] = {
    {ClientParty::MainType::WorldBoss, ServerParty::Type::WorldBoss, MaxWorldBossDeckCount, &PartySet::bossPartyList,
     &PartySet::previousBossPartyList},
    {ClientParty::MainType::Arena, ServerParty::Type::Arena_Attack, MaxArenaDeckCount, &PartySet::arenaPartyList,
     &PartySet::previousArenaPartyList},
    {ClientParty::MainType::Event, ServerParty::Type::Event, MaxEventDeckCount, &PartySet::eventPartyList,
     &PartySet::previousEventPartyList},
};

namespace {

using Type = PartySet::ServerParty::Type;

// The server takes the parties of a group only together, and the defending ones of a guild battle not with the rest.
constexpr Type kAttackGroup[] = {Type::GuildBattle_Attack1, Type::GuildBattle_Attack2, Type::GuildBattle_Attack3};
constexpr Type kSetGroup[] = {Type::GuildBattle_Set1, Type::GuildBattle_Set2, Type::GuildBattle_Set3,
                              Type::GuildBattle_Dispatch_Set};
constexpr Type kNeverSent[] = {Type::GuildBattle_Defence1, Type::GuildBattle_Defence2, Type::GuildBattle_Defence3,
                               Type::GuildBattle_Dispatch_Atk};

constexpr Type kArenaDefence[] = {Type::Arena_Defence1, Type::Arena_Defence2, Type::Arena_Defence3};

bool IsAmong(Type type, std::span<const Type> group) {
    return std::ranges::count(group, type) > 0;
}

bool IsSentAlone(Type type) {
    return !IsAmong(type, kAttackGroup) && !IsAmong(type, kSetGroup) && !IsAmong(type, kNeverSent);
}

// Also while the server has not told: its battles may need the heroes.
bool IsInGuild() {
    const MyGuildInfo& guild = GuildDataManager::myGuildInfo();
    return !guild.guildInfoInit || guild.userInfo.IsMember();
}

// Those who fight for a guild are bound only as long as the player is in one. Their parties wait for the next.
bool Binds(const Party& party, int64_t unitId) {
    const bool isForGuild = !IsSentAlone(Type{party.rsc_id - 1});
    return party.IsExist(unitId) && (!isForGuild || IsInGuild());
}

bool IsUnprotected(const Party& party) {
    const Type type{party.rsc_id - 1};
    if (IsAmong(type, kSetGroup)) return !IsInGuild();
    return !IsAmong(type, kArenaDefence) && !IsAmong(type, kNeverSent);
}

size_t IndexOf(Type type) {
    return static_cast<size_t>(type);
}

Party EmptyParty(Type type) {
    Party party;
    party.rsc_id = PartySet::IdOf(type);
    party.InitSlots();
    return party;
}

void CopyEach(const PartySet::Parties& sources, PartySet::Parties& targets) {
    for (size_t index = 0; index < sources.size(); ++index) targets[index].CopyParty(sources[index]);
}

bool AnyHolds(const PartySet::Parties& parties, int64_t unitId) {
    return std::ranges::any_of(parties, [unitId](const Party& party) { return party.IsExist(unitId); });
}

DeckRecord& SavedDeck(PartySet::ClientParty::MainType kind, int32_t index) {
    return UserDataManager::CurrentUserDeckData().getDeck(kind, index);
}

}  // namespace

PartySet::PartySet() {
    for (int32_t index = 0; index < MaxDeckCount; ++index) partyList.push_back(EmptyParty(Type{index}));
    previousPartyList = partyList;
    for (const DeckKind& kind : kDeckKinds)
        this->*kind.decks = this->*kind.backups = Parties(kind.count, EmptyParty(kind.party));
}

void PartySet::InitPartySet() {
    for (Party& party : partyList) party.Clear();
}

Party& PartySet::GetPartyByPartyType(Type type) {
    return const_cast<Party&>(std::as_const(*this).GetPartyByPartyType(type));
}

const Party& PartySet::GetPartyByPartyType(Type type) const {
    if (IndexOf(type) >= partyList.size())
        throw ArgumentError("There is no party of type " + std::to_string(static_cast<int32_t>(type)));
    return partyList[IndexOf(type)];
}

Party* PartySet::FriendParty() {
    return QFSocial::Instance().getPartyByIdx(0);
}

bool PartySet::IsExistPartyUnit() {
    const Ref<GameObject> layer = GameObject::FindInScenes("UnitsLayer");
    return layer && layer->ChildCount() > 0;
}

// --- Decks

PartySet::Parties& PartySet::Decks(ClientParty::MainType kind) {
    return this->*kDeckKinds[static_cast<size_t>(kind)].decks;
}

// In place, since an editor may be working on the deck.
void PartySet::SetClientPartyList(ClientParty::MainType kind, int32_t index, int64_t petId) {
    Party& deck = Decks(kind).at(index);
    deck.Clear();
    for (int32_t position = 0; PartySlot & slot : deck.partySlotList)
        slot.unit_id = SavedDeck(kind, index).GetUnitIDBySlotID(position++);
    deck.pet_id = petId;
}

// --- Backups

void PartySet::BackupToPreviousPartyList() {
    for (int32_t index = 0; index < MaxDeckCount; ++index) BackupToPreviousPartyList(Type{index});
}

void PartySet::BackupToPreviousPartyList(Type type) {
    previousPartyList.at(IndexOf(type)).CopyParty(GetPartyByPartyType(type));
    for (const DeckKind& kind : kDeckKinds) {
        if (kind.party == type) CopyEach(this->*kind.decks, this->*kind.backups);
    }
}

void PartySet::RollBackToPreviousPartyList() {
    for (int32_t index = 0; index < MaxDeckCount; ++index) Restore(Type{index});
    UserDataManager::SaveUserDataSetting();
}

void PartySet::RollBackToPreviousPartyList(Type type) {
    Restore(type);
    UserDataManager::SaveUserDataSetting();
}

void PartySet::Restore(Type type) {
    GetPartyByPartyType(type).CopyParty(previousPartyList.at(IndexOf(type)));
    for (const DeckKind& kind : kDeckKinds) {
        if (kind.party != type) continue;
        CopyEach(this->*kind.backups, this->*kind.decks);
        for (int32_t index = 0; const Party& deck : this->*kind.decks)
            SavedDeck(kind.kind, index++).SetClientDeck(deck);
    }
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

// --- Where a hero stands

bool PartySet::IsInParty(int64_t unitId) const {
    return std::ranges::any_of(partyList, [unitId](const Party& party) { return Binds(party, unitId); });
}

bool PartySet::IsInParty(Type type, int64_t unitId) const {
    return Binds(GetPartyByPartyType(type), unitId);
}

bool PartySet::IsInPartyExcludeParty(int64_t unitId) const {
    return std::ranges::any_of(partyList,
                               [unitId](const Party& party) { return party.IsExist(unitId) && IsUnprotected(party); });
}

bool PartySet::IsInBossParty(int64_t unitId) const {
    return AnyHolds(bossPartyList, unitId);
}

bool PartySet::IsInArenaParty(int64_t unitId) const {
    return AnyHolds(arenaPartyList, unitId);
}

// --- Changing many

void PartySet::ExcludeHelperToAllParty() {
    for (Parties* parties : {&partyList, &previousPartyList}) {
        for (Party& party : *parties) party.SetHelper(0, 0, 0);
    }
}

void PartySet::ExcludeUnitToAllParty(int64_t unitId) {
    ExcludeUnitFromDecks(unitId);
    for (Party& party : partyList) party.ExcludeUnit(unitId);
}

void PartySet::ExcludeUnitToExcludeParty(int64_t unitId) {
    ExcludeUnitFromDecks(unitId);
    for (Party& party : partyList | std::views::filter(IsUnprotected)) party.ExcludeUnit(unitId);
}

void PartySet::Readmit(int64_t unitId, const PartySet& before) {
    const auto readmit = [&](Parties PartySet::* parties) {
        for (size_t index = 0; Party & party : this->*parties) {
            for (auto then = (before.*parties)[index++].partySlotList.begin(); PartySlot & slot : party.partySlotList) {
                if (then++->unit_id == unitId && !slot.IsExistUnit()) slot.unit_id = unitId;
            }
        }
    };
    readmit(&PartySet::partyList);
    for (const DeckKind& kind : kDeckKinds) {
        readmit(kind.decks);
        for (int32_t index = 0; const Party& deck : this->*kind.decks)
            SavedDeck(kind.kind, index++).SetClientDeck(deck);
    }
    UserDataManager::SaveUserDataSetting();
}

void PartySet::ForgetUnit(int64_t unitId) {
    ExcludeUnitToAllParty(unitId);
    for (Parties* parties :
         {&previousPartyList, &previousBossPartyList, &previousArenaPartyList, &previousEventPartyList}) {
        for (Party& party : *parties) party.ExcludeUnit(unitId);
    }
}

void PartySet::ExcludeUnitFromDecks(int64_t unitId) {
    bool isChanged = false;
    for (const DeckKind& kind : kDeckKinds) {
        for (int32_t index = 0; index < kind.count; ++index) {
            Party& deck = (this->*kind.decks)[index];
            if (!deck.CheckAndSetExcludeUnitInClientDeck(unitId)) continue;
            SavedDeck(kind.kind, index).SetClientDeck(deck);
            isChanged = true;
        }
    }
    if (isChanged) UserDataManager::SaveUserDataSetting();
}

bool PartySet::IsGodUnitCountOverByPartyCondition() const {
    return std::ranges::any_of(partyList, &Party::IsContainGodUnitCountByPartyCondition);
}

void PartySet::ChangedGodUnitCountOverByPartyCondition() {
    for (Party& party : partyList) {
        if (party.IsContainGodUnitCountByPartyCondition()) party.RemoveLimitOverGodUnit();
    }
}

}  // namespace gh
