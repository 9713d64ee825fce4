#pragma once

#include <cstdint>
#include <deque>
#include <vector>

#include "features/parties/Party.h"

namespace gh {

// All parties of one player: one for each kind of battle.
class PartySet {
public:
    struct ServerParty {
        // A party's position in the list. Its id is one more.
        enum class Type : int32_t {
            None = -1,
            NormalDungeon = 0,
            TreasureTower = 1,
            Secret = 2,
            Equipment = 3,
            Jewel = 4,
            WorldBoss = 5,
            Arena_Attack = 6,
            Arena_Defence1 = 7,
            Arena_Defence2 = 8,
            Arena_Defence3 = 9,
            GuildBattle_Attack1 = 10,
            GuildBattle_Attack2 = 11,
            GuildBattle_Attack3 = 12,
            GuildBattle_Defence1 = 13,
            GuildBattle_Defence2 = 14,
            GuildBattle_Defence3 = 15,
            GuildBattle_Set1 = 16,
            GuildBattle_Set2 = 17,
            GuildBattle_Set3 = 18,
            SkyCastle = 19,
            GuildBattle_Dispatch_Atk = 20,
            GuildBattle_Dispatch_Set = 21,
            PetDungeon = 22,
            MytologyEquipment = 23,
            Rune = 24,
            TreasureTower_Hell = 25,
            Event = 26,
            Advance = 27,
            WorldRaid = 28,
            TypeCount = 29,
        };
    };

    // The decks: further formations that the client keeps. The server knows the one in use as the party of its kind.
    struct ClientParty {
        enum class MainType { WorldBoss, Arena, Event };
        enum class WorldBossType {
            None = -1,
            WorldBoss1,
            WorldBoss2,
            WorldBoss3,
            WorldBoss4,
            WorldBoss5,
            WorldBossTypeCount
        };
        enum class ArenaType { None = -1, Arena1, Arena2, Arena3, ArenaTypeCount };
        enum class EventType { None = -1, Gold, PowerupStone, BlessedUnit, EventTypeCount };
    };

    static constexpr int32_t MaxDeckCount = 29;
    static constexpr int32_t MaxWorldBossDeckCount = 5, MaxArenaDeckCount = 3, MaxEventDeckCount = 3;
    static constexpr int32_t IdOf(ServerParty::Type type) { return static_cast<int32_t>(type) + 1; }

    using Parties = std::deque<Party>;  // A party keeps its address when a reply appends others.

    Parties partyList;
    Parties bossPartyList, arenaPartyList, eventPartyList;
    ServerParty::Type currentType = ServerParty::Type::NormalDungeon;
    ClientParty::WorldBossType currentBossType = ClientParty::WorldBossType::None;
    ClientParty::ArenaType currentArenaType = ClientParty::ArenaType::None;
    ClientParty::EventType currentEventType = ClientParty::EventType::None;

    PartySet();
    void InitPartySet();  // Empties every party; the decks stay.

    // These raise an ArgumentError for a type without a party.
    Party& CurParty() { return GetPartyByPartyType(currentType); }
    Party& GetPartyByPartyType(ServerParty::Type type);
    const Party& GetPartyByPartyType(ServerParty::Type type) const;
    int32_t PartyMemberCountByPartyType(ServerParty::Type type) const {
        return GetPartyByPartyType(type).MemberCount();
    }

    static Party* FriendParty();     // The story party of the player who is being visited, or none.
    static bool IsExistPartyUnit();  // Whether heroes stand in the village.

    // --- Decks

    Parties& Decks(ClientParty::MainType kind);
    void SetClientPartyList(ClientParty::MainType kind, int32_t index, int64_t petId);  // From its saved record.

    // --- Who changes parties takes a backup, sends the server what differs from it, and rolls back after a refusal.
    // With a type: that party alone, and the decks of its kind. A rollback also uploads the decks.

    void BackupToPreviousPartyList();
    void BackupToPreviousPartyList(ServerParty::Type type);
    void RollBackToPreviousPartyList();
    void RollBackToPreviousPartyList(ServerParty::Type type);
    std::vector<const Party*> GetChangedPartyListCompareToPreviousList() const;

    const Parties& PreviousPartyList() const { return previousPartyList; }
    const Parties& PreviousBossPartyList() const { return previousBossPartyList; }
    const Parties& PreviousArenaPartyList() const { return previousArenaPartyList; }
    const Parties& PreviousEventPartyList() const { return previousEventPartyList; }

    // --- Where a hero stands. The parties that defend in the arena or serve the guild's defence are protected.

    bool IsInParty(int64_t unitId) const;
    bool IsInParty(ServerParty::Type type, int64_t unitId) const;
    bool IsInPartyExcludeParty(int64_t unitId) const;  // In one that is not protected.
    bool IsInBossParty(int64_t unitId) const;
    bool IsInBossParty(int32_t deck, int64_t unitId) const { return bossPartyList.at(deck).IsExist(unitId); }
    bool IsInArenaParty(int64_t unitId) const;
    bool IsInArenaParty(int32_t deck, int64_t unitId) const { return arenaPartyList.at(deck).IsExist(unitId); }
    bool IsInEventParty(int32_t deck, int64_t unitId) const { return eventPartyList.at(deck).IsExist(unitId); }
    bool IsInPartyExcludeWorldBossParty(int64_t unitId) const { return IsInBossParty(unitId); }
    bool IsInPartyExcludeArenaParty(int64_t unitId) const { return IsInArenaParty(unitId); }
    ServerParty::Type IsInPartyByPetId(int64_t /*petId*/) const {
        return ServerParty::Type::None;
    }  // No party binds a pet.

    // --- Changing many. Changed decks are uploaded; the changed parties are the caller's to send.

    void ExcludeHelperToAllParty();
    void ExcludeUnitToAllParty(int64_t unitId);
    void ExcludeUnitToExcludeParty(int64_t unitId);        // Not from the protected ones.
    void Readmit(int64_t unitId, const PartySet& before);  // To the places that it had then, and nobody has taken.
    void ForgetUnit(int64_t unitId);  // One who is gone. The server takes it out too, so nothing is left to send.
    bool IsGodUnitCountOverByPartyCondition() const;
    void ChangedGodUnitCountOverByPartyCondition();

private:
    struct DeckKind;
    static const DeckKind kDeckKinds[3];

    void Restore(ServerParty::Type type);
    void ExcludeUnitFromDecks(int64_t unitId);

    Parties previousPartyList, previousBossPartyList, previousArenaPartyList, previousEventPartyList;
};

}  // namespace gh
