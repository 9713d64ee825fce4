#pragma once

#include <cstdint>
#include <string>

#include "battle/hero/stats/BattleRates.h"

namespace gh {

class ArtifactInfo;
class QFUnitInstance;

// The second tier of the stats, which the screens show: the base with equipment, jewels, card, pets, costume,
// artifacts, the awakened skills that are always on, and the arena's favour for an element.
class MiddleAbility final : public BattleRates {
public:
    explicit MiddleAbility(const QFUnitInstance& hero) : unit(hero) {}

    int32_t ATK() const;
    int32_t DEF() const;
    int32_t FULL_HP() const;
    int32_t ATB_SPEED() const;
    int32_t ATK_UI() const;
    int32_t DEF_UI() const { return DEF(); }
    int32_t FULL_HP_UI() const { return FULL_HP(); }

    // --- Further rates that gear can raise

    float INCREASE_ATTRIBUTE() const;
    float REDUCE_ATTRIBUTE() const;
    float REINFORCE_ATTRIBUTE() const;
    float REDUCE_PENETRATE_RATE() const;
    float TURN_HEAL() const;
    float DEBUFF_RESISTANCE() const;
    float CRITICAL_RESISTANCE_RATE() const { return 0; }
    float CRITICAL_DAMAGE_REDUCTION_RATE() const { return 0; }

    // --- Further rates that come from awakened skills alone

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
    friend class FinalAbility;

    float Rate(const RateRule& rule) const override;

    const QFUnitInstance& unit;
};

}  // namespace gh
