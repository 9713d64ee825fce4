#pragma once

#include <cstdint>
#include <memory>

#include "engine/text/JSONObject.h"
#include "features/parties/Party.h"

namespace gh {

class User;

// What one player has done in a secret dungeon.
class SecretDungeonUserInfo {
public:
    bool IsZededDungeon = false;            // An event's.
    int32_t Percentage = 0;                 // The place in an event's ranking, in percent.
    int32_t current_turn_attack_count = 0;  // Attacks in the event's present turn.

    // The player, who has not attacked yet.
    static std::shared_ptr<SecretDungeonUserInfo> OfPlayer();

    // Takes what the record tells. The total is that of the boss's hit points.
    void SetByJson(JSONRef record, int64_t total_hp);
    void SetTotalHP(int64_t total_hp) { m_total_hp = total_hp; }

    const std::shared_ptr<User>& Attacker() const { return m_user; }
    bool IsPlayer() const;  // On this server.
    bool IsSameAs(const SecretDungeonUserInfo& other) const { return m_user == other.m_user; }
    int32_t Rank() const { return m_rank; }
    void SetRank(int32_t rank) { m_rank = rank; }
    int64_t Damage() const { return m_damage; }  // In an event the score.
    int32_t AttackCount() const { return attack_count; }
    bool Rewarded() const { return m_isRewarded; }
    const std::shared_ptr<Party>& DungeonParty() const { return dungeon_party; }  // None for who has sent none.
    int64_t LastDamage() const { return last_damage; }
    void SetLastDamage(int64_t damage) { last_damage = damage; }
    float Contribution() const;  // The share of the boss's hit points.

private:
    void ReadAttacker(JSONRef record);
    void ReadParty(JSONRef party);

    int32_t m_rank = 0;
    std::shared_ptr<User> m_user;
    int64_t m_damage = 0, m_total_hp = 0;
    int32_t attack_count = 0;
    bool m_isRewarded = false;
    std::shared_ptr<Party> dungeon_party;
    int64_t last_damage = 0;
};

}  // namespace gh
