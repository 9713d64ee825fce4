/*
 * Converts artifact levels into the bonuses a hero draws from them. The getters hand a kind and a
 * divisor to ArtifactEffect, which finds the levels, reads the current effect and scales it.
 * Levels come from the caller if given, otherwise from Game or Battle depending on the hero's
 * side. While QFSocial::isHome is false the result is 0, even for levels passed in.
 */
#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/loop/Battle.h"
#include "features/runes/ArtifactInfo.h"
#include "features/social/QFSocial.h"

namespace gh {
namespace {

using ArtifactKind = Artifact::ArtifactType;

// The table holds effects in ten-thousandths.
constexpr float kAsShare = 10'000, kAsPercent = 100;

bool IsOnPlayersSide(const QFUnitInstance& hero) {
    // Ids of 0 and below belong to the other side, whose levels are in Battle::artifact.
    return hero.id >= 1;
}

float ArtifactEffect(const QFUnitInstance& hero, ArtifactKind kind, float divisor,
                     const ArtifactInfo* levels = nullptr) {
    if (!QFSocial::isHome) return 0;
    if (!levels) levels = IsOnPlayersSide(hero) ? &Game::artifact() : &Battle::artifact;
    // A stored effect of 250 becomes 0.025 as a share and 2.5 as a percentage.
    return static_cast<float>(levels->GetCurrentEffect(kind)) / divisor;
}

}  // namespace

float QFUnitInstance::GetArtifactEffect_Status(const ArtifactInfo* artifact) const {
    const auto kind = static_cast<ArtifactKind>(Row().attribute);  // An element's artifact has the element's number.
    // The cast lets through numbers that are no element, so they end here with 0. The test relies
    // on FireUp to DarkUp being contiguous in the enum.
    if (kind < ArtifactKind::FireUp || kind > ArtifactKind::DarkUp) return 0;
    return ArtifactEffect(*this, kind, kAsShare, artifact);
}

float QFUnitInstance::GetArtifactEffect_HP(const ArtifactInfo* artifact) const {
    return ArtifactEffect(*this, ArtifactKind::HpUp, kAsShare, artifact);
}

float QFUnitInstance::GetArtifactEffect_HPRESEN() const {
    // The other side gets 0 here, whatever its own artifacts hold.
    return IsOnPlayersSide(*this) ? ArtifactEffect(*this, ArtifactKind::WaveHeel, kAsShare) : 0;
}

float QFUnitInstance::GetArtifactEffect_Hp_GuildBattle() const {
    return ArtifactEffect(*this, ArtifactKind::HpUp_GuildBattle, kAsShare);
}

float QFUnitInstance::GetArtifactEffect_Atb_SpeedRate_GuildBattle() const {
    return ArtifactEffect(*this, ArtifactKind::ATB_SpeedRateUp_GuildBattle, kAsShare);
}

float QFUnitInstance::GetArtifactEffect_DodgeRate(const ArtifactInfo* artifact) const {
    return ArtifactEffect(*this, ArtifactKind::DodgeRateUp, kAsPercent, artifact);
}

float QFUnitInstance::GetArtifactEffect_PenetRate(const ArtifactInfo* artifact) const {
    return ArtifactEffect(*this, ArtifactKind::PenetRateUp, kAsPercent, artifact);
}

float QFUnitInstance::GetArtifactEffect_AccuracyRate(const ArtifactInfo* artifact) const {
    return ArtifactEffect(*this, ArtifactKind::AccurancyRateUp, kAsPercent, artifact);
}

}  // namespace gh
