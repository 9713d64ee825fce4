#include "features/runes/ArtifactInfo.h"

#include <algorithm>
#include <cmath>

#include "app/AtLogout.h"
#include "app/Game.h"
#include "core/SaturatingCast.h"
#include "data/GeneralData.h"
#include "data/schema/GhRSC.h"
#include "engine/text/Format.h"

namespace gh {
namespace {

int32_t levelMax = 0;
const AtLogout forgetShownArtifact(levelMax);

const Artifact* FindArtifact(ArtifactInfo::Type type) {
    const ArtifactProtocol* table = Game::ghRSC ? Game::RSC().artifact.Get() : nullptr;
    return table ? table->tDic.Find(type) : nullptr;
}

Artifact::LevelData ArtifactLevel(ArtifactInfo::Type type, int32_t level) {
    const Artifact* artifact = FindArtifact(type);
    const Artifact::LevelData* data = artifact ? artifact->tData.Find(level) : nullptr;
    return data ? *data : Artifact::LevelData();
}

// These add points; the effect of all others is shown in percent.
bool CountsPoints(ArtifactInfo::Type type) {
    using enum Artifact::ArtifactType;
    return type == EnergyInc || type == RepeatBattleUp || type == CoreUp;
}

FormatArg ShownEffect(ArtifactInfo::Type type, int32_t level) {
    const int32_t effect = ArtifactLevel(type, level).effect;
    return CountsPoints(type) ? FormatArg(effect) : FormatArg(static_cast<float>(effect) / 100);
}

}  // namespace

int32_t ArtifactInfo::GetCurrentArtifactLevel(Type type) const {
    const auto found = artifactsDic.find(type);
    return found == artifactsDic.end() ? 0 : found->second;
}

int32_t ArtifactInfo::GetCurrentEffect(Type type) const {
    return ArtifactLevel(type, GetCurrentArtifactLevel(type)).effect;
}

int32_t ArtifactInfo::ShareOf(Type type, int32_t amount) const {
    const float share = static_cast<float>(GetCurrentEffect(type)) / 10000 * static_cast<float>(amount);
    // Two decimals first, so that a share which single precision left just short of a whole number still reaches it.
    return SaturatingCast(std::nearbyint(double{share} * 100) / 100);
}

int32_t ArtifactInfo::UnmountPrice(int32_t cost) {
    return cost - Game::artifact().ShareOf(Type::ItemUnmountCostReduce, cost);
}

void ArtifactInfo::SetLevelMax(Type type) {
    if (const Artifact* artifact = FindArtifact(type))
        GeneralData::GetGeneralData().ARTIFACT_MAX_LEVEL = levelMax = artifact->GetLevelMax();
}

int32_t ArtifactInfo::GetLevelMax() {
    return levelMax;
}

int32_t ArtifactInfo::GetCurrentLevelUpCost(Type type) const {
    const int32_t level = GetCurrentArtifactLevel(type);
    return IsExistNextLevel(level) ? ArtifactLevel(type, level + 1).cost : 0;
}

std::optional<std::string> ArtifactInfo::GetArtifactName(Type type) {
    const Artifact* artifact = FindArtifact(type);
    return artifact ? std::optional(artifact->field_name) : std::nullopt;
}

std::optional<std::string> ArtifactInfo::GetArtifactCommentAfterSetLevelMax(Type type) {
    const Artifact* artifact = FindArtifact(type);
    if (!artifact) return std::nullopt;
    SetLevelMax(type);
    return Format(artifact->field_comment, ShownEffect(type, levelMax));
}

std::optional<std::string> ArtifactInfo::GetArtifactDetailAfterSetLevelMax(Type type, int32_t level) {
    const Artifact* artifact = FindArtifact(type);
    if (!artifact) return std::nullopt;
    SetLevelMax(type);
    if (level == 0) return artifact->field_detail;
    const FormatArg effect = ShownEffect(type, std::max(0, std::min(level, levelMax)));
    return artifact->field_detail + Format(CountsPoints(type) ? " + {0:0}" : " + {0:0.#}%", effect);
}

}  // namespace gh
