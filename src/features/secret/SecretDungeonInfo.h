#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "engine/text/JSONObject.h"
#include "features/secret/SecretDungeonUserInfo.h"

namespace gh {

struct SecretDungeonTurn;

// A secret dungeon: a boss whom its finder and the finder's friends fight together until it closes. Times are of the
// server's clock.
class SecretDungeonInfo {
public:
    using Participant = std::shared_ptr<SecretDungeonUserInfo>;

    int64_t stage_id = 0;  // Of an event's dungeon, the event's.
    int64_t owner_id = 0;  // Who has found it.
    std::string owner_name;
    Participant myInfo;  // There from the first reading on.
    std::vector<Participant> userInfoList;
    int32_t boss_rsc_id = 0;
    int64_t boss_max_hp = 0, boss_hp = 0, boss_damaged = 0;
    std::vector<int32_t> mission_unit_rsc_id_list;
    int64_t close_time = 0, reward_limit_time = 0;

    virtual ~SecretDungeonInfo() = default;

    virtual void SetByJson(JSONRef record);  // What the record lacks stays.
    virtual bool IsEnterable() const;
    virtual bool IsCleared() const { return boss_hp <= 0; }
    virtual int32_t MostAttacks() const;  // Of one player.
    virtual int32_t AttacksLeft() const;
    bool IsExpired() const;
    bool IsRewardable() const;

    bool IsMine() const;
    bool IsSameAs(const SecretDungeonInfo& other) const {
        return stage_id == other.stage_id && owner_id == other.owner_id;
    }
    const SecretDungeonTurn* NextTurn() const;  // What the player's next attack costs; or none.

    Participant GetByID(int64_t userId) const;  // Or none.
    // Reads a participant's record into the one who is there, or into a new one.
    Participant ReadParticipant(JSONRef record, const Participant& known);
    // Puts the highest damage first. Equal ones share a rank, and those after them are counted on: 1, 2, 2, 4.
    void SortByDamage();
    void RankByDamage();
    void AskForProfiles() const;  // The participants' photos arrive later.
};

}  // namespace gh
