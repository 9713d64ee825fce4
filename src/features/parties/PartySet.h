#pragma once

#include <cstdint>
#include <deque>
#include <vector>

#include "engine/base/Pending.h"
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

    static constexpr int32_t MaxDeckCount = 29;

    std::deque<Party> partyList;  // A party keeps its address when a reply appends others.
    ServerParty::Type currentType = ServerParty::Type::NormalDungeon;

    PartySet();
    void InitPartySet();  // Empties every party.

    Party& GetPartyByPartyType(ServerParty::Type type);  // Raises an ArgumentError for a type without a party.

    // Whether a party holds the hero: any, one that is not protected, a deck for a world boss.
    bool IsInParty(int64_t unitId) const {
        Pending("PartySet::IsInParty", unitId);
        return false;
    }
    bool IsInPartyExcludeParty(int64_t unitId) const {
        Pending("PartySet::IsInPartyExcludeParty", unitId);
        return false;
    }
    bool IsInPartyExcludeWorldBossParty(int64_t unitId) const {
        Pending("PartySet::IsInPartyExcludeWorldBossParty", unitId);
        return false;
    }

    // Who changes parties takes a backup first, and then sends the server those that differ from it.
    void BackupToPreviousPartyList() { previousPartyList = partyList; }
    void RollBackToPreviousPartyList() { Pending("PartySet::RollBackToPreviousPartyList"); }
    std::vector<const Party*> GetChangedPartyListCompareToPreviousList() const;

    bool IsGodUnitCountOverByPartyCondition() const {
        Pending("PartySet::IsGodUnitCountOverByPartyCondition");
        return false;
    }
    void ChangedGodUnitCountOverByPartyCondition() { Pending("PartySet::ChangedGodUnitCountOverByPartyCondition"); }

private:
    std::deque<Party> previousPartyList;
};

}  // namespace gh
