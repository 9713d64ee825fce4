#include "standin/player/StartingPoint.h"

#include <string>
#include <utility>

#include "data/schema/DungeonRows.h"
#include "data/schema/EquipmentRows.h"
#include "data/schema/GhRSC.h"
#include "data/schema/HeroRows.h"
#include "data/schema/QuestRows.h"
#include "engine/io/Files.h"
#include "standin/player/Player.h"

namespace gh::StandIn {
namespace {

constexpr int32_t kAllStars = 3;

void CompleteThings(Player& player) {
    for (OwnedHero& hero : player.heroes) {
        if (hero.quality == 0) hero.quality = player.tables.unit->dic.At(hero.rsc_id).quality;
        player.SetLevel(hero, hero.level);
    }
    for (OwnedEquipment& piece : player.equipment) {
        const Equipment& row = player.tables.equipment->dic.At(piece.rsc_id);
        if (piece.base.type == 0) piece.base = {row.base_type_, row.base_value};
    }
}

void ClearStagesOfClearedDungeons(Player& player) {
    for (const int32_t dungeonId : player.cleared_dungeons) {
        for (const Stage& stage : player.tables.dungeon->dic.At(dungeonId).list)
            player.stars.try_emplace(stage.stage_id, kAllStars);
    }
}

void ClearAllTutorials(Player& player) {
    for (const auto& [id, row] : player.tables.tutorial->dic) player.cleared_tutorials.push_back(id);
}

}  // namespace

PlayerRecord ReadStartingPoint(const std::filesystem::path& file, int64_t userId, const GhRSC& tables, int64_t now) {
    const JSONObject text = JSONObject::Parse(Files::ReadText(file).value_or(""));
    if (!text.IsObject()) throw FormatError(file.string() + " is missing, or is no JSON object");

    Player player(FromJSON<PlayerRecord>(text), tables, now);
    player.user_id = userId;
    player.nickname += std::to_string(userId);
    player.created = now;
    player.chance = static_cast<uint32_t>(userId);
    CompleteThings(player);
    ClearStagesOfClearedDungeons(player);
    if (text["all_tutorials_cleared"].BoolOr(false)) ClearAllTutorials(player);
    return std::move(player).Finish();
}

}  // namespace gh::StandIn
