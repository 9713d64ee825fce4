#pragma once

#include <cstdint>
#include <vector>

namespace gh {

struct Dungeon;
struct Stage;

// The sky castle is whole, but nothing in the village leads there at present.

// One of the three areas. Its dungeons are its levels of difficulty, and are played in order.
class SkyCastleArea {
public:
    enum class AreaState { Closed, Playable };

    AreaState State = AreaState::Closed;
    std::vector<Dungeon*> dungeon_list;

    void SetDungeon(size_t index);  // Of the area, from 0.
    void Clear() { State = AreaState::Closed; }

    // --- Levels and stages count from 1. There may be none.
    Dungeon* GetDungeon(int32_t level) const;
    Stage* GetStage(int32_t level, int32_t number) const;

    int32_t CurrentDungeonLv() const;  // The first that is not cleared, or else the last.
    Dungeon* CurrentDungeon() const { return GetDungeon(CurrentDungeonLv()); }
    Stage* CurrentStage() const;
};

// What the schedule opens now. A window of it opens one area, all of them, or none.
class SkyCastleData {
public:
    enum class DungeonState : int32_t { Close = -1, Ready, Area_1, Area_2, Area_3, All_Area };

    std::vector<SkyCastleArea> area_list;  // Empty before the first schedule.
    DungeonState State = DungeonState::Close;
    int32_t day_index = 0, next_day_index = 0;
    int64_t start_time = 0;                         // Of the first window that was ever told.
    int64_t update_time = 0, next_update_time = 0;  // When this window and the one after it end; 0 for none.
    int32_t try_count = 0;
    bool IsNewArriveLevel = false;  // A battle has just cleared a level.

    SkyCastleArea* GetArea(int32_t number);  // From 1; may be none.
    SkyCastleArea* CurrentArea() { return State == DungeonState::All_Area ? nullptr : GetArea(int32_t(State)); }
    bool IsOpen(int32_t area) const { return State == DungeonState::All_Area || int32_t(State) == area; }
    void SetDungeon();  // Once.
    void OpenAreas();   // Those of the current window can be played.
    void Clear();       // Leaves the first start and the new level.
};

}  // namespace gh
