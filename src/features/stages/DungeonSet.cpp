/*
 * Sorts pointers to the static dungeon rows into categories and answers questions about them:
 * look-ups, the order of play, and which stages are open. The rows themselves carry the progress,
 * so whoever changes a row changes it for every holder of the pointer. Init must run first,
 * because look-ups and the file of entered stages both go through the sorted lists. Opening stages
 * reads ClearStage, so it belongs after the progress has been read.
 */
#include "features/stages/DungeonSet.h"

#include <algorithm>

#include "app/Game.h"
#include "core/JSONPrefsObject.h"
#include "data/GameCachePath.h"
#include "data/schema/DungeonRows.h"
#include "data/schema/GhRSC.h"
#include "engine/base/Log.h"
#include "engine/controls/ListButton.h"
#include "engine/io/Files.h"
#include "engine/scene/GameObject.h"
#include "features/stages/DungeonDB.h"
#include "features/stages/StarCount.h"
#include "net/QFSecManager.h"

namespace gh {
namespace {

// Loading and saving share this key. Under another key an existing list would go unread, and the
// load would write a new one over it.
constexpr std::string_view kEnteredStages = "tried normal dungeon";

// The answer points into the dungeon's own list, so it holds only as long as that vector keeps its
// elements in place.
Stage* FirstStage(std::span<Dungeon* const> dungeons, const std::predicate<const Stage&> auto& matches) {
    for (Dungeon* dungeon : dungeons) {
        const auto stage = std::ranges::find_if(dungeon->list, matches);
        if (stage != dungeon->list.end()) return &*stage;
    }
    return nullptr;
}

// Where several dungeons have a match, the road goes on in the last of them.
Stage* FirstStageOfLastDungeon(std::span<Dungeon* const> dungeons, const std::predicate<const Stage&> auto& matches) {
    // The index is unsigned, so it is tested before it is lowered; the loop ends after 0 instead
    // of wrapping around. Each step passes a span of one dungeon, which keeps the search inside
    // it.
    for (size_t i = dungeons.size(); i-- > 0;) {
        if (Stage* stage = FirstStage(dungeons.subspan(i, 1), matches)) return stage;
    }
    return nullptr;
}

void ForEachDungeon(const DungeonSet& tree, const std::invocable<Dungeon&> auto& visit) {
    for (const DungeonCategory& category : tree.categoryList) {
        for (Dungeon* dungeon : category.dungeonList) visit(*dungeon);
    }
}

// A stage that requires one that does not exist stays as it is.
void OpenStages(const DungeonSet& tree, bool allOutsideTheStory) {
    // ClearNeedStage only ever rises here: once true, the required stage is not looked at again.
    // Opened is worked out anew on each call, so SetOpenStage after SetOpenStageWM closes the
    // stages outside the story that were open only for the world map.
    ForEachDungeon(tree, [&](Dungeon& dungeon) {
        for (Stage& stage : dungeon.list) {
            if (stage.need_clear_stage_id == 0) stage.ClearNeedStage = true;
            if (!stage.ClearNeedStage) {
                const Stage* required = tree.GetDungeonStage(stage.need_clear_stage_id);
                // This skips Opened too, so the stage keeps both of its flags.
                if (!required) continue;
                stage.ClearNeedStage = required->ClearStage;
            }
            const bool isStory = dungeon.DungeonCategory() == DUNGEON_CATEGORY::NORMAL;
            stage.Opened = stage.ClearNeedStage || (allOutsideTheStory && !isStory);
        }
    });
}

void EnableCursor(GameObject& listRow, bool enabled) {
    // A row without a cursor is passed over.
    if (auto* cursor = listRow.Find<ListButton>("Dunlist_on")) cursor->SetControlIsEnabled(enabled);
}

}  // namespace

Dungeon* DungeonCategory::GetDungeon(int32_t dungeonId) const {
    const auto dungeon = std::ranges::find(dungeonList, dungeonId, &Dungeon::dungeon_id);
    return dungeon == dungeonList.end() ? nullptr : *dungeon;
}

Stage* DungeonCategory::GetDungeonStage(int32_t stageId) const {
    return FirstStage(dungeonList, [stageId](const Stage& stage) { return stage.stage_id == stageId; });
}

void DungeonSet::Init() {
    // Replacing all categories keeps a second Init from listing a dungeon twice. Without static
    // data they still exist, but hold nothing.
    categoryList.assign(static_cast<size_t>(DUNGEON_CATEGORY::MAX_COUNT), {});
    newDungeonNameAlertQueue.clear();
    if (Game::ghRSC && Game::RSC().dungeon) {
        for (auto& [id, dungeon] : Game::RSC().dungeon->dic) {
            // As an unsigned number, a negative type becomes huge, so this one comparison turns
            // away types on both sides of the range.
            if (static_cast<size_t>(dungeon.type) < categoryList.size())
                categoryList[dungeon.type].dungeonList.push_back(&dungeon);
        }
    }
    // The load finds its stages through the lists, so it has to follow the sorting.
    Load_DungeonStateSaveFile();
}

// --- Look-ups

std::span<Dungeon* const> DungeonSet::DungeonsOf(DUNGEON_CATEGORY category) const {
    // The span looks into categoryList, so the next Init makes it invalid. Before the first one
    // every category is out of range and gives an empty span.
    const auto index = static_cast<size_t>(category);
    if (index >= categoryList.size()) return {};
    return categoryList[index].dungeonList;
}

Dungeon* DungeonSet::GetDungeon(int32_t dungeonId) const {
    for (const DungeonCategory& category : categoryList) {
        if (Dungeon* dungeon = category.GetDungeon(dungeonId)) return dungeon;
    }
    return nullptr;
}

Stage* DungeonSet::GetDungeonStage(int32_t stageId) const {
    for (const DungeonCategory& category : categoryList) {
        if (Stage* stage = category.GetDungeonStage(stageId)) return stage;
    }
    return nullptr;
}

Stage* DungeonSet::SearchStage(DUNGEON_CATEGORY category, int32_t stageId) const {
    return FirstStage(DungeonsOf(category), [stageId](const Stage& stage) { return stage.stage_id == stageId; });
}

Stage* DungeonSet::GetNormalStageByIndex(int dungeonIndex, int stageIndex) const {
    const auto dungeons = DungeonsOf(DUNGEON_CATEGORY::NORMAL);
    // The casts here and below make a negative index too large, so it gives none as well.
    if (static_cast<size_t>(dungeonIndex) >= dungeons.size()) return nullptr;
    std::vector<Stage>& stages = dungeons[dungeonIndex]->list;
    return static_cast<size_t>(stageIndex) < stages.size() ? &stages[stageIndex] : nullptr;
}

int DungeonSet::GetDungeonIndex(const Dungeon& dungeon) const {
    const auto dungeons = DungeonsOf(dungeon.DungeonCategory());
    // Compares addresses, not ids: a copy of a row is not found and gives -1.
    const auto found = std::ranges::find(dungeons, &dungeon);
    return found == dungeons.end() ? -1 : static_cast<int>(found - dungeons.begin());
}

int DungeonSet::GetStageIndex(const Dungeon& dungeon, const Stage& stage) {
    // The list holds the stages themselves, so each is turned into its address to find this very
    // object. A copy gives -1.
    const auto found = std::ranges::find(dungeon.list, &stage, [](const Stage& each) { return &each; });
    return found == dungeon.list.end() ? -1 : static_cast<int>(found - dungeon.list.begin());
}

// --- The order of play

bool DungeonSet::Check_FRIST_NORMAL_STAGE(const Stage& stage) {
    // Goes by the last two digits of the id: 101 and 201 pass, 102 and 111 do not.
    return stage.DungeonCategory() == DUNGEON_CATEGORY::NORMAL && stage.stage_id % 100 == 1;
}

Stage* DungeonSet::Get_PREV_NORMAL_STAGE(const Stage& stage) const {
    if (stage.DungeonCategory() != DUNGEON_CATEGORY::NORMAL) return nullptr;
    // Follows the stage's own requirement backwards, also across the border between two dungeons.
    return FirstStageOfLastDungeon(DungeonsOf(DUNGEON_CATEGORY::NORMAL),
                                   [&](const Stage& each) { return each.stage_id == stage.need_clear_stage_id; });
}

Stage* DungeonSet::Get_NEXT_STAGE(const Stage& stage) const {
    const DUNGEON_CATEGORY category = stage.DungeonCategory();
    if (category != DUNGEON_CATEGORY::NORMAL && category != DUNGEON_CATEGORY::TOWER_OF_TREASURE) return nullptr;
    // The link is stored only on the later stage, so the way forward is a search for a stage that
    // requires this one.
    return FirstStageOfLastDungeon(DungeonsOf(category),
                                   [&](const Stage& each) { return each.need_clear_stage_id == stage.stage_id; });
}

Stage* DungeonSet::GetLastNotClearedStage(DUNGEON_CATEGORY category, int level) const {
    // The level narrows the search in the story only; other categories are searched whole.
    const auto dungeons = category == DUNGEON_CATEGORY::NORMAL ? StoryDungeonsOf(level) : DungeonsOf(category);
    if (Stage* stage = FirstStage(dungeons, [](const Stage& each) { return !each.ClearStage; })) return stage;
    // With nothing left to clear, the last stage of the last dungeon stands in. There is none if
    // the list of dungeons, or that last dungeon, is empty.
    return dungeons.empty() || dungeons.back()->list.empty() ? nullptr : &dungeons.back()->list.back();
}

Stage* DungeonSet::GetNotPerfectClearDungeon(int level) const {
    // Gives the first stage below three stars, or none when the whole level is perfect.
    return FirstStage(StoryDungeonsOf(level),
                      [](const Stage& stage) { return stage.ClearStar < StarCount::stageMaxStar; });
}

// Cuts the story into runs of seven, which relies on the data listing it by difficulty with seven
// dungeons each. Level 2 starts at position 7, level 3 at 14, any other at 0. Both bounds are cut
// to the size: of ten dungeons, level 2 gets the last three and level 3 an empty span.
std::span<Dungeon* const> DungeonSet::StoryDungeonsOf(int level) const {
    const auto story = DungeonsOf(DUNGEON_CATEGORY::NORMAL);
    const size_t first =
        std::min<size_t>(level == 2 || level == 3 ? (level - 1) * kDungeonsPerDifficulty : 0, story.size());
    return story.subspan(first, std::min<size_t>(kDungeonsPerDifficulty, story.size() - first));
}

void DungeonSet::SetOpenStage() {
    OpenStages(*this, false);
}

void DungeonSet::SetOpenStageWM() {
    OpenStages(*this, true);
}

void DungeonSet::PositionDungeonCursor(GameObject& listRow) {
    EnableCursor(listRow, true);
}

void DungeonSet::ReleaseDungeonCursor(GameObject& listRow) {
    EnableCursor(listRow, false);
}

// --- The file

void DungeonSet::SaveEnteredStage(Stage& stage) {
    // The mark must change before the save, because the file is written from the rows.
    stage.NewStage = false;
    DungeonDB::Instance().dungeonSet.Save_DungeonStateSaveFile();
}

void DungeonSet::Load_DungeonStateSaveFile() {
    if (QFSecManager::FILES_KEY.empty()) return;  // The first scene tells the player that the keys are missing.
    JSONPrefsObject file(GameCachePath::GameDataPath_DungeonState());
    file.loadSecurity(QFSecManager::FILES_KEY, QFSecManager::FILES_IV);
    // A file without the list is written at once from the marks on the rows, and there is nothing
    // to read back.
    if (file[kEnteredStages].IsNull()) return Save_DungeonStateSaveFile();
    for (const JSONRef id : file[kEnteredStages]) {
        // Loading only takes NewStage away and never sets it. Ids that are null or not in the
        // story are passed over.
        if (Stage* stage = id.IsNull() ? nullptr : SearchStage(DUNGEON_CATEGORY::NORMAL, id.Int32()))
            stage->NewStage = false;
    }
}

// The file holds only marks, so a full disk must not keep the player from a battle.
void DungeonSet::Save_DungeonStateSaveFile() const {
    if (QFSecManager::FILES_KEY.empty()) return;
    JSONPrefsObject file(GameCachePath::GameDataPath_DungeonState());
    // This refers to a list inside the file object, so filling it below is enough for the save to
    // include it.
    JSONObject& entered = file.AddField(kEnteredStages, JSONObject::Array());
    for (const Dungeon* dungeon : DungeonsOf(DUNGEON_CATEGORY::NORMAL)) {
        for (const Stage& stage : dungeon->list) {
            if (!stage.NewStage) entered.Add(stage.stage_id);
        }
    }
    try {
        file.saveSecurity(QFSecManager::FILES_KEY, QFSecManager::FILES_IV);
    } catch (const FileError& error) {
        // Only a FileError ends here; any other exception reaches the caller.
        Log::Warning(error.what());
    }
}

void DungeonSet::Clear_DungeonStateSaveFile() {
    // The rows are reset first, since the save that follows writes what they say. The file is
    // written over, not deleted.
    ForEachDungeon(*this, [](Dungeon& dungeon) {
        dungeon.Cleared = dungeon.Rewarded = false;
        for (Stage& stage : dungeon.list) stage.InitializeState();
    });
    Save_DungeonStateSaveFile();
}

}  // namespace gh
