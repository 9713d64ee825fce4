#pragma once

#include <cstdint>
#include <deque>
#include <span>
#include <vector>

namespace gh {

class GameObject;
enum class DUNGEON_CATEGORY;
struct Dungeon;
struct Stage;

// The dungeons of one category, in the order of the data file.
class DungeonCategory {
public:
    std::vector<Dungeon*> dungeonList;

    Dungeon* GetDungeon(int32_t dungeonId) const;
    Stage* GetDungeonStage(int32_t stageId) const;
};

// Every place where a battle can be fought, sorted by category. The player's progress lies on the static rows.
// A look-up that finds nothing answers none, or -1 for a position.
class DungeonSet {
public:
    static constexpr int kDungeonsPerDifficulty = 7;

    std::vector<DungeonCategory> categoryList;     // By DUNGEON_CATEGORY; empty before the first Init.
    std::deque<int32_t> newDungeonNameAlertQueue;  // Dungeons whose opening the world map has yet to announce.

    // Sorts the static data's dungeons anew. It leaves the progress as it is.
    void Init();

    // --- Look-ups

    std::span<Dungeon* const> DungeonsOf(DUNGEON_CATEGORY category) const;
    Dungeon* GetDungeon(int32_t dungeonId) const;
    Stage* GetDungeonStage(int32_t stageId) const;
    Stage* SearchStage(DUNGEON_CATEGORY category, int32_t stageId) const;
    Stage* GetNormalStageByIndex(int dungeonIndex, int stageIndex) const;
    int GetDungeonIndex(const Dungeon& dungeon) const;
    static int GetStageIndex(const Dungeon& dungeon, const Stage& stage);

    // --- The order of play. A level is 2 for hard, 3 for hell, and anything else for normal.

    static bool Check_FRIST_NORMAL_STAGE(const Stage& stage);
    Stage* Get_PREV_NORMAL_STAGE(const Stage& stage) const;
    Stage* Get_NEXT_STAGE(const Stage& stage) const;                            // In the story and the tower only.
    Stage* GetLastNotClearedStage(DUNGEON_CATEGORY category, int level) const;  // The last one when all are cleared.
    Stage* GetNotPerfectClearDungeon(int level) const;

    // Opens the stages whose required stage is cleared; for the world map, also all outside the story.
    void SetOpenStage();
    void SetOpenStageWM();

    static void PositionDungeonCursor(GameObject& listRow);
    static void ReleaseDungeonCursor(GameObject& listRow);

    // --- The file of the story stages that the player has entered

    static void SaveEnteredStage(Stage& stage);
    void Load_DungeonStateSaveFile();
    void Save_DungeonStateSaveFile() const;
    void Clear_DungeonStateSaveFile();  // Also forgets all progress, so that the next account finds none.

private:
    std::span<Dungeon* const> StoryDungeonsOf(int level) const;
};

}  // namespace gh
