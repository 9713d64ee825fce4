#pragma once

#include <cstdint>
#include <string>

namespace gh {

class ArtifactInfo;
class QFUnitInstance;

// The second tier of the stats, which the screens show: the base with equipment, jewels, card, pets, costume,
// artifacts, the awakened skills that are always on, and the arena's favour for an element.
class MiddleAbility {
public:
    explicit MiddleAbility(const QFUnitInstance& hero) : unit(hero) {}

    int32_t ATK() const;
    int32_t DEF() const;
    int32_t FULL_HP() const;
    int32_t ATB_SPEED() const;
    int32_t ATK_UI() const;
    int32_t DEF_UI() const { return DEF(); }
    int32_t FULL_HP_UI() const { return FULL_HP(); }

    // --- The rates that gear can raise

    float CRITICAL_RATE() const;
    float CRITICAL_EVASION_RATE() const;
    float CRITICAL_BONUS_RATE() const;
    float CRITICAL_BONUS_REDUCTION_RATE() const;
    float COUNTER_RATE() const;
    float ACCURACY_RATE() const;
    float DODGE_RATE() const;
    float PENETRATE_RATE() const;
    float HEAL_INCREASE_RATE() const;
    float INCREASE_ATTRIBUTE() const;
    float REDUCE_ATTRIBUTE() const;
    float REINFORCE_ATTRIBUTE() const;
    float REDUCE_PENETRATE_RATE() const;
    float TURN_HEAL() const;
    float DEBUFF_RESISTANCE() const;
    float CRITICAL_RESISTANCE_RATE() const { return 0; }
    float CRITICAL_DAMAGE_REDUCTION_RATE() const { return 0; }

    // --- The rates that come from awakened skills alone

    float CRITICAL_RATE_FAR() const;
    float CRITICAL_RATE_CLOSE() const;
    float CRITICAL_RATE_BY_TURNCOUNT() const;
    float ACCURACY_RATE_FAR() const;
    float ACCURACY_RATE_CLOSE() const;
    float ACCURACY_RATE_REMAIN_UNIT() const;
    float CURE_INCREASE_RATE() const;
    float BONUS_ATK_RATE() const;
    float BONUS_ATK_RATE_ONE() const;
    float FINAL_DAMAGE_ATTACK_RATE() const;
    float FINAL_DAMAGED_ATTACK_RATE() const;
    float FINAL_DAMAGE_ATTACK_RATE_FAR() const;
    float FINAL_DAMAGE_ATTACK_RATE_CLOSE() const;
    float FINAL_DAMAGE_DEFENCE_RATE() const;
    float ACTIVESKILL_VALUE_RATE() const;
    float ACTIVESKILL_COOLTIME_RATE() const;
    float WEAK_DURATION_RATE() const;
    float CONT_DMG_DURATION_RATE() const;
    float GROGGY_DURATION_RATE() const;
    float WHOLE_DURATION_RATE() const;
    float DAMAGE_REFLECT_RATE() const;
    float DAMAGE_BLOCK_BY_HP_RATE() const;
    float DAMAGE_REDUCE_RATE() const;
    float Buff_DURATION_RATE_UP() const;
    float SKILL_COOLTIME_UP_IMMUNE_RATE() const;

    // --- Another player's hero with that player's artifacts, and without what the arena and guild battles add

    std::string ATK_USER_ARTIFACT_UI(const ArtifactInfo* param_userArtifact) const;
    std::string DEF_USER_ARTIFACT_UI(const ArtifactInfo* param_userArtifact) const;
    std::string FULL_HP_USER_ARTIFACT_UI(const ArtifactInfo* param_userArtifact) const;
    std::string ATB_SPEED_USER_ARTIFACT_UI(const ArtifactInfo* param_userArtifact) const;
    float ACCURACY_RATE_USER_ARTIFACT_UI(const ArtifactInfo* param_userArtifact) const;
    float DODGE_RATE_USER_ARTIFACT_UI(const ArtifactInfo* param_userArtifact) const;
    float PENETRATE_RATE_USER_ARTIFACT_UI(const ArtifactInfo* param_userArtifact) const;

    // --- The arithmetic. For points, awakening is in percent and the advantages are shares of abil.

    static int32_t Calculator(int32_t abil, float awakening, float equipment, float jewel,
                              float pvp_attribute_advantage, float artifact_advantage);
    static float Calculator_Artifact(float abil, float awakening, float equipment, float jewel,
                                     float artifact_advantage, int32_t digit);

private:
    const QFUnitInstance& unit;
};

}  // namespace gh
