#pragma once

#include <cstdint>
#include <map>
#include <optional>
#include <string>

#include "data/schema/ArtifactRows.h"

namespace gh {

// The levels of one player's artifacts. A type or a level that the static data lacks has no effect, cost or text.
class ArtifactInfo {
public:
    using Type = Artifact::ArtifactType;

    int32_t GetCurrentArtifactLevel(Type type) const;
    void SetCurrentArtifactLevel(Type type, int32_t level) { artifactsDic[type] = level; }
    void Clear() { artifactsDic.clear(); }

    // --- Effects. Most are in ten-thousandths.

    int32_t GetCurrentEffect(Type type) const;
    // The part of an amount that the artifact takes off a price, or adds to a reward.
    int32_t ShareOf(Type type, int32_t amount) const;
    static int32_t UnmountPrice(int32_t cost);  // What the player pays for taking gear off.

    // --- For the screens. They describe an artifact first, which makes its highest level the one that counts here.

    static void SetLevelMax(Type type);
    static int32_t GetLevelMax();
    static bool IsExistNextLevel(int32_t level) { return level < GetLevelMax(); }
    int32_t GetCurrentLevelUpCost(Type type) const;

    static std::optional<std::string> GetArtifactName(Type type);
    static std::optional<std::string> GetArtifactCommentAfterSetLevelMax(Type type);  // Tells the highest effect.
    static std::optional<std::string> GetArtifactDetailAfterSetLevelMax(Type type, int32_t level);

private:
    std::map<Type, int32_t> artifactsDic;
};

}  // namespace gh
