/*
 * Shares the sky castle's dungeons out among the areas and finds the player's place in them.
 * SkyCastleData::SetDungeon() has to come first, since without areas the lookups return null and
 * OpenAreas() has nothing to mark.
 */
#include "features/dungeons/SkyCastleData.h"

#include <algorithm>

#include "data/schema/DungeonRows.h"
#include "features/stages/DungeonDB.h"

namespace gh {

namespace {

constexpr size_t kAreas = 3, kLevels = 3;

}  // namespace

// --- An area

void SkyCastleArea::SetDungeon(size_t index) {
    const auto dungeons = DungeonDB::Instance().dungeonSet.DungeonsOf(DUNGEON_CATEGORY::SKY_CASTLE);
    // Index 1 takes positions 3 to 5. If there were only five dungeons, it would get two and index
    // 2 none.
    for (size_t level = index * kLevels; level < std::min((index + 1) * kLevels, dungeons.size()); ++level)
        dungeon_list.push_back(dungeons[level]);
}

Dungeon* SkyCastleArea::GetDungeon(int32_t level) const {
    return level < 1 || level > std::ssize(dungeon_list) ? nullptr : dungeon_list[level - 1];
}

Stage* SkyCastleArea::GetStage(int32_t level, int32_t number) const {
    Dungeon* dungeon = GetDungeon(level);
    return !dungeon || number < 1 || number > std::ssize(dungeon->list) ? nullptr : &dungeon->list[number - 1];
}

int32_t SkyCastleArea::CurrentDungeonLv() const {
    const auto next = std::ranges::find(dungeon_list, false, [](const Dungeon* dungeon) { return dungeon->Cleared; });
    // With the first of three cleared, the level is 2. With all cleared it is 4, cut to 3; without
    // dungeons it is 0, for which GetDungeon() returns null.
    const auto level = static_cast<int32_t>(next - dungeon_list.begin()) + 1;
    return std::min(level, static_cast<int32_t>(dungeon_list.size()));
}

Stage* SkyCastleArea::CurrentStage() const {
    Dungeon* dungeon = State == AreaState::Closed ? nullptr : CurrentDungeon();
    if (!dungeon) return nullptr;
    const auto next = std::ranges::find(dungeon->list, false, &Stage::ClearStage);
    return next == dungeon->list.end() ? nullptr : &*next;
}

// --- All of them

SkyCastleArea* SkyCastleData::GetArea(int32_t number) {
    return number < 1 || number > std::ssize(area_list) ? nullptr : &area_list[number - 1];
}

void SkyCastleData::SetDungeon() {
    if (!area_list.empty()) return;
    area_list.resize(kAreas);
    for (size_t index = 0; index < kAreas; ++index) area_list[index].SetDungeon(index);
}

void SkyCastleData::OpenAreas() {
    for (int32_t number = 1; SkyCastleArea & area : area_list) {
        if (IsOpen(number++)) area.State = SkyCastleArea::AreaState::Playable;
    }
}

// The old values are read before the assignment. The areas go too, so SetDungeon() can build them
// again.
void SkyCastleData::Clear() {
    *this = {.start_time = start_time, .IsNewArriveLevel = IsNewArriveLevel};
}

}  // namespace gh
