#pragma once

#include <cstdint>
#include <string_view>

#include "battle/result/TreasureBoxes.h"

namespace gh {

class BattleResult;
class BattleResultReward;
class ResultPanel;

// What the results with a treasure box have in common.
namespace BoxScene {

void ShowBoxes(const ResultPanel& panel, int boxCount, const TreasureBoxes::Boxes& chosen);
// The chat announces fine equipment once the box is open.
void KeepFindsForChat(const BattleResultReward& reward);

// --- The world boss and the world raid, which show the same after a win and a loss

void SetScoredScene(BattleResult& result, const TreasureBoxes::Boxes& chosen, std::string_view replayOperation);
void ShowScore(const ResultPanel& panel, std::string_view group, std::string_view titleKey, int32_t number);
void ShowTries(const ResultPanel& panel, int32_t left, int32_t most);

}  // namespace BoxScene

}  // namespace gh
