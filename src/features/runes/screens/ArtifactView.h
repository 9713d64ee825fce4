#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "data/schema/ArtifactRows.h"
#include "engine/scene/GameObject.h"

// What the screens about artifacts share.
namespace gh::ArtifactView {

std::string LevelText(int32_t level);
void ShowPicture(GameObject& slot, Artifact::ArtifactType type, float size = 96);

// What its next level costs.
int32_t CostOf(Artifact::ArtifactType type);
// Otherwise the player is told how many honor points are missing.
bool HasHonor(int32_t cost, std::string_view noticeKey);

}  // namespace gh::ArtifactView
