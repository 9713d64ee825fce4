#pragma once

#include <cstdint>

#include "data/schema/ArtifactRows.h"
#include "standin/player/Player.h"

namespace gh::StandIn {

int32_t ArtifactEffect(const Player& player, Artifact::ArtifactType artifact);
// What the player's artifact takes off an amount, or adds to it.
int64_t ArtifactShare(const Player& player, Artifact::ArtifactType artifact, int64_t amount);

}  // namespace gh::StandIn
