#pragma once

#include <initializer_list>
#include <optional>

#include "data/schema/QuestRows.h"
#include "engine/text/JSONObject.h"

namespace gh {
class QFNetResult;
}  // namespace gh

// What the replies at a battle's start and end have in common.
namespace gh::BattleReplies {

// The reply that is being read.
struct Reply {
    JSONRef json;
    QFNetResult& netResult;
};
using Step = void (*)(const Reply& reply);
void Read(const Reply& reply, std::initializer_list<Step> steps);

// --- Blocks
void Goods(const Reply& reply);
void Periodic(const Reply& reply);  // The fixed events and the boosters.
void BeLegend(const Reply& reply);

// --- For the start of a battle
void EnemiesAndDrops(const Reply& reply);                    // Monsters, in every wave of the stage.
void EnemiesAfterDoppelgangersAndDrops(const Reply& reply);  // The first wave is the party's own.
void OpponentAndDrops(const Reply& reply);                   // Another player's party in every wave, under its name.
void EnemyPets(const Reply& reply);
void FloraGift(const Reply& reply);

// --- For the end of a battle
bool IsGivenUp(const Reply& reply);  // The player has given up, and the server agrees.
void Reward(const Reply& reply);     // In place of any earlier one; with a bonus in the modes that pay one.
void RaisePlayerLevel(const Reply& reply);
// Counts an achievement up, step by step, until it stands at that number.
void CatchUp(Achievement::PURPOSE_TYPE purpose, int32_t reached);
void CatchUpPlayerLevel();
void ReportUnhurtWin();
// Has the beginner's quest of that line look at the party. Answers its type, or none with a lent hero or no quest.
std::optional<BeginnerQuest::QUEST_TYPE> CheckBeginnerQuest(BeginnerQuest::CATEGORY line);

}  // namespace gh::BattleReplies
