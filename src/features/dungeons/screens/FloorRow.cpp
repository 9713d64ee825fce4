/*
 * Draws one floor of a dungeon's list: its name, its state and its boss. The state table pairs
 * each state with two objects, a sign and a word, and just one of the six is switched on.
 */
#include "features/dungeons/screens/FloorRow.h"

#include "battle/hero/QFUnitInstance.h"
#include "data/schema/DungeonRows.h"
#include "features/heroes/UnitIcon.h"
#include "features/parties/SimplePartySlot.h"
#include "net/QFServerManager.h"

namespace gh {

namespace {

// In China a word stands in place of the sign.
constexpr struct {
    DungeonFloor::State state;
    std::string_view sign, word;
} kStates[] = {
    {DungeonFloor::State::Cleared, "Cleared", "Text_Clear_vorad"},
    {DungeonFloor::State::Ready, "Ready", "Text_Ready_vorad"},
    {DungeonFloor::State::Locked, "locked", "Text_Locked_vorad"},
};

}  // namespace

void FloorRow::Show(const DungeonFloor& floor) {
    SetText("StageNameText", floor.stage->field_name);
    const bool inWords = QFServerManager::IsChinaServerAndLanguage();
    // Every object is set on each call, so nothing of an earlier state remains.
    for (const auto& [state, sign, word] : kStates) {
        SetActive(sign, state == floor.state && !inWords);
        SetActive(word, state == floor.state && inWords);
    }
    auto& boss = Get<UnitIcon>("BossImage");
    // Cleared before the test below, so that a floor without a boss does not keep an earlier
    // picture.
    boss.Clear();
    if (floor.stage->boss == 0) return;
    boss.SetPlainUnit(SimplePartySlot::Of({.rsc_id = floor.stage->boss, .lv = 1}).unit);
}

}  // namespace gh
