#pragma once

#include <cstdint>
#include <iterator>
#include <vector>

#include "standin/player/Player.h"

namespace gh {
struct Unit;
}

// What the player gets by chance, whether from tickets, summons or boxes. The answer is the id of the new thing.
namespace gh::StandIn {

// The id of one of the rows that fit, or 0 where none does.
int32_t DrawRow(Player& player, const auto& rows, const auto& fits) {
    std::vector<int32_t> ids;
    for (const auto& [id, row] : rows) {
        if (fits(row)) ids.push_back(id);
    }
    return ids.empty() ? 0 : ids.at(player.Roll(std::ssize(ids)));
}

// A new thing from such a row:
//     Draw(player, PET_APPOINT, player.tables.pet_info->dic, [](const Pet& row) { return row.rarity == 1; });
int64_t Draw(Player& player, GoodsType type, const auto& rows, const auto& fits) {
    const int32_t rscId = DrawRow(player, rows, fits);
    return rscId == 0 ? 0 : player.Grant({type, 1, rscId});
}

// --- Within bounds

int64_t DrawHero(Player& player, int32_t fewestStars, int32_t mostStars);
int64_t DrawEquipment(Player& player, int32_t fewestStars, int32_t mostStars);
int64_t DrawJewel(Player& player, int32_t lowestLevel, int32_t highestLevel);
int64_t DrawRune(Player& player, int32_t lowestRarity, int32_t highestRarity);

// --- What belongs to that

// A summoned hero is worth summon points. No reply lists them among the gains: the client sees them in the goods.
void AddSummonPoints(Player& player, const OwnedHero& hero);
void AddOption(Player& player, OwnedEquipment& piece);
void AddOptions(Player& player, OwnedEquipment& piece);  // The fewest for its row, and those of mythology gear.
void AddSocket(Player& player, OwnedEquipment& piece);
bool IsHero(const Unit& row);  // And neither enemy nor material.

}  // namespace gh::StandIn
