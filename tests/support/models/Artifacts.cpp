/*
 * Tells the current level of each artifact type in the resource table, whose numbers serve as
 * keys; the table decides which types are asked for, not the player's progress.
 */
#include "app/Game.h"
#include "data/schema/GhRSC.h"
#include "features/runes/ArtifactInfo.h"
#include "support/ClientModel.h"

namespace gh {
namespace {

const ClientModel artifacts("artifacts", [] {
    auto levels = JSONObject::Object();
    for (const auto& [type, artifact] : Game::RSC().artifact->tDic)
        levels.AddField(std::to_string(static_cast<int>(type)), Game::artifact().GetCurrentArtifactLevel(type));
    return levels;
});

}  // namespace
}  // namespace gh
