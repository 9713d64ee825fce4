#include "standin/player/ArtifactEffects.h"

#include "data/schema/GhRSC.h"

namespace gh::StandIn {

int32_t ArtifactEffect(const Player& player, Artifact::ArtifactType artifact) {
    const auto level = player.artifacts.find(static_cast<int32_t>(artifact));
    if (level == player.artifacts.end()) return 0;
    return player.tables.artifact->GetArtifactData(artifact, level->second).effect;
}

int64_t ArtifactShare(const Player& player, Artifact::ArtifactType artifact, int64_t amount) {
    return amount * ArtifactEffect(player, artifact) / 10000;
}

}  // namespace gh::StandIn
