/*
 * Books what a win in a story stage brings: guide quests, achievements, guild missions, newly
 * opened dungeons and the best star count. NoteWin is the full sequence, and its order matters:
 * first-clear rewards depend on the stage still being marked as not cleared, and the check for
 * perfect areas needs the new stars. KeepBestStars can also be called alone. Tables link
 * difficulties and dungeons to their achievements and quests.
 */
#include "battle/setup/StoryProgress.h"

#include <algorithm>

#include "battle/loop/Battle.h"
#include "battle/setup/BattleInfo.h"
#include "battle/setup/requests/BattleReplySteps.h"
#include "data/schema/DungeonRows.h"
#include "features/achievements/AchievementManager.h"
#include "features/guides/BeginnerGuideManager.h"
#include "features/guides/GuideQuestManager.h"
#include "features/guild/GuildMissionManager.h"
#include "features/stages/DungeonDB.h"
#include "features/stages/StoryPlace.h"
#include "player/UserStat.h"

namespace gh::StoryProgress {

namespace {

using Purpose = Achievement::PURPOSE_TYPE;
using Quest = GuideQuest::QUEST_TYPE;

// By difficulty.
constexpr Purpose kAreaCleared[] = {Purpose::NORMAL_AREA_ALL_CLEAR, Purpose::HARD_AREA_ALL_CLEAR,
                                    Purpose::HELL_AREA_ALL_CLEAR};
// Indexed by level minus one in ReportPerfectAreas, so the order must stay normal, hard, hell.
constexpr Purpose kAreaPerfect[] = {Purpose::NORMAL_AREA_ALL_PERFECT_CLEAR, Purpose::HARD_AREA_ALL_PERFECT_CLEAR,
                                    Purpose::HELL_AREA_ALL_PERFECT_CLEAR};

// A dungeon's two guide quests: one for completing it, the other for first clearing a single stage
// in it. For dungeon 1 that is stage 4, for the others in the table stage 1.
struct DungeonQuests {
    int32_t dungeonId;
    Quest cleared;
    int32_t stageNumber;
    Quest stageCleared;
};
constexpr DungeonQuests kDungeonQuests[] = {
    {1, Quest::DUNGEON_1_CLEAR, 4, Quest::DUNGEON_1_4_CLEAR}, {2, Quest::DUNGEON_2_CLEAR, 1, Quest::DUNGEON_2_1_CLEAR},
    {3, Quest::DUNGEON_3_CLEAR, 1, Quest::DUNGEON_3_1_CLEAR}, {4, Quest::DUNGEON_4_CLEAR, 1, Quest::DUNGEON_4_1_CLEAR},
    {5, Quest::DUNGEON_5_CLEAR, 1, Quest::DUNGEON_5_1_CLEAR}, {6, Quest::DUNGEON_6_CLEAR, 1, Quest::DUNGEON_6_1_CLEAR},
    {7, Quest::DUNGEON_7_CLEAR, 1, Quest::DUNGEON_7_1_CLEAR},
};

int32_t NumberOf(const Stage& stage) {
    // The last two digits of the id are the stage's number within its dungeon: 704 gives 4.
    return stage.stage_id % 100;
}

// The hard mode is announced by its tutorial.
void AnnounceWhatOpens(int32_t dungeonId) {
    const StoryPlace place = StoryPlace::Of(dungeonId);
    if (!place.IsValid()) return;
    auto& opened = DungeonDB::Instance().dungeonSet.newDungeonNameAlertQueue;
    // Within a difficulty the next dungeon has the next id. The last one has no such successor: it
    // completes the area and earns the achievement, and on hard it also opens the first hell
    // dungeon.
    if (place.number < StoryPlace::kLastNumber) return opened.push_back(dungeonId + 1);
    if (place.difficulty == DungeonDifficult::Hard) opened.push_back(StoryPlace{DungeonDifficult::Hell, 1}.Id());
    AchievementManager::DoAchievement(kAreaCleared[static_cast<int>(place.difficulty)], 1);
}

void NoteFirstClear(const Stage& stage, Dungeon& dungeon) {
    const auto quests = std::ranges::find(kDungeonQuests, dungeon.dungeon_id, &DungeonQuests::dungeonId);
    const bool hasQuests = quests != std::end(kDungeonQuests);
    // True for the stage that completes its dungeon. The quest for a single stage is checked
    // separately below, since that stage need not be the completing one.
    if (stage.DungeonClearStage()) {
        AnnounceWhatOpens(dungeon.dungeon_id);
        if (hasQuests) GuideQuestManager::DoQuest(quests->cleared, 1);
        dungeon.Cleared = true;
    }
    if (hasQuests && NumberOf(stage) == quests->stageNumber) GuideQuestManager::DoQuest(quests->stageCleared, 1);
}

bool Fulfils(const Stage& stage, BeginnerQuest::QUEST_TYPE quest) {
    using enum BeginnerQuest::QUEST_TYPE;
    // Dungeon ids run on across difficulties, so hard 5-3 is stage 3 of dungeon 15 and hell 6-1 is
    // stage 1 of dungeon 26. The hard-dungeon quest sets no condition on the stage here, and
    // quests not listed are not advanced by a story win.
    switch (quest) {
        case NORMAL7_1_CLEAR_WITH_FERMATA_SKILL: return stage.dungeon_id == 7 && NumberOf(stage) == 1;
        case HARD_DUNGEON_50_CLEAR: return true;
        case HARD5_3_CLEAR_WITH_TART_SKILL: return stage.dungeon_id == 15 && NumberOf(stage) == 3;
        case HELL6_1_CLEAR_WITH_TART_SKILL: return stage.dungeon_id == 26 && NumberOf(stage) == 1;
        default: return false;
    }
}

void ReportPerfectAreas() {
    for (int level = 1; level <= std::ssize(kAreaPerfect); ++level) {
        // A dungeon returned here still lacks a perfect clear, so its area is passed over. The
        // check runs after each win, and a finished area is therefore reported again every time.
        if (DungeonDB::Instance().dungeonSet.GetNotPerfectClearDungeon(level)) continue;
        if (level == 1) GuideQuestManager::DoQuest(Quest::NORMAL_AREA_PERFECT_CLEAR, 1);
        AchievementManager::DoAchievement(kAreaPerfect[level - 1], 1);
    }
}

}  // namespace

void KeepBestStars(int32_t stars) {
    // Stars only go up: with 2 stored, a win with 3 replaces them and a win with 1 changes
    // nothing.
    if (Battle::CurrentStage().ClearStar < stars) BattleInfo::CurrentStage->SetStageClear(stars);
}

void NoteWin(int32_t stars) {
    using enum QFGuild::CONDITION_TYPE;
    const Stage& stage = Battle::CurrentStage();
    BattleReplies::ReportUnhurtWin();
    GuildMissionManager::ReportDeed(
        QFGuild::MISSION_TYPE::DUNGEON_CLEAR,
        {{BATTLE_TYPE, QFGuild::BATTLE_TYPE_VALUE::NORMAL_DUNGEON}, {BATTLE_STATE_INDEX, stage.stage_id}});
    // This must come before KeepBestStars, which may mark the stage as cleared. CurrentDungeon has
    // to be set, as it is dereferenced without a test.
    if (!stage.ClearStage) NoteFirstClear(stage, *BattleInfo::CurrentDungeon);
    const auto quest = BattleReplies::CheckBeginnerQuest(BeginnerQuest::CATEGORY::HeroGrowing);
    // The quest is empty when no beginner quest of this category applies, and then nothing is
    // counted.
    if (quest && Fulfils(stage, *quest)) BeginnerGuideManager::DoQuest(*quest, 1, 0);
    KeepBestStars(stars);
    ReportPerfectAreas();
    // A win ends the run of losses.
    UserStat::MyStat().LoseCount = 0;
}

}  // namespace gh::StoryProgress
