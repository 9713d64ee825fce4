#include "features/stages/DungeonSet.h"

#include "core/JSONPrefsObject.h"
#include "data/GameCachePath.h"
#include "data/schema/DungeonRows.h"
#include "engine/base/Time.h"
#include "engine/io/Files.h"
#include "engine/scene/Frame.h"
#include "features/stages/DungeonDB.h"
#include "features/stages/DungeonRecord.h"
#include "features/stages/requests/QFReqDungeonState.h"
#include "net/QFNetResult.h"
#include "net/QFSecManager.h"
#include "support/NetTest.h"

namespace gh {
namespace {

class DungeonSetTest : public NetTest {
protected:
    static void ReadState(std::string_view reply) {
        const auto result = Send<QFReqDungeonState>();
        tree().Clear_DungeonStateSaveFile();
        const JSONObject json = JSONObject::Parse(reply);
        QFReqDungeonState::ReqDungeonState(json, *result);
    }

    static DungeonSet& tree() { return DungeonDB::Instance().dungeonSet; }
    static Stage& StageOf(int32_t id) { return *tree().GetDungeonStage(id); }
};

TEST_F(DungeonSetTest, TheServersProgressOpensTheNextStageAndSkipsWhatIsUnknown) {
    ReadState(
        R"({"dungeon_clear": [2, null, 987], "dungeon_clear_reward": [3], "dungeon_progress": [null, {"dungeon_id": 987},
        {"dungeon_id": 1, "stage": [{"stage_id": 101, "star": 1}, {"star": 2}, {"stage_id": 201, "star": 2},
                                    {"stage_id": 101, "star": 3}, {"stage_id": 102, "star": 2}]}]})");
    tree().SetOpenStage();

    EXPECT_TRUE(tree().GetDungeon(2)->Cleared && !tree().GetDungeon(2)->Rewarded && tree().GetDungeon(3)->Rewarded);
    EXPECT_EQ(StageOf(101).ClearStar, 3);
    EXPECT_TRUE(StageOf(103).Opened);
    EXPECT_FALSE(StageOf(104).Opened || StageOf(201).ClearStage);
    EXPECT_EQ(tree().GetLastNotClearedStage(DUNGEON_CATEGORY::NORMAL, 1), &StageOf(103));
    EXPECT_EQ(tree().GetLastNotClearedStage(DUNGEON_CATEGORY::NORMAL, 2)->dungeon_id, 11);
    EXPECT_EQ(tree().GetNotPerfectClearDungeon(0), &StageOf(102));
}

TEST_F(DungeonSetTest, TheRoadLeadsFromADungeonsLastStageIntoTheNext) {
    EXPECT_EQ(tree().Get_NEXT_STAGE(StageOf(106)), &StageOf(201));
    EXPECT_EQ(tree().Get_PREV_NORMAL_STAGE(StageOf(201)), &StageOf(106));
    EXPECT_EQ(tree().Get_PREV_NORMAL_STAGE(StageOf(101)), nullptr);
    EXPECT_EQ(tree().GetNormalStageByIndex(0, 5), &StageOf(106));
    for (const auto& [dungeon, stage] : {std::pair{-1, 0}, {0, -1}, {0, 6}, {21, 0}})
        EXPECT_EQ(tree().GetNormalStageByIndex(dungeon, stage), nullptr);
}

TEST_F(DungeonSetTest, TheNextAccountFindsNoProgressInAnyKindOfDungeon) {
    const SpecialDungeonListData floor = DungeonDB::Instance().petStageDataList().at(0);
    floor.stage->SetStageClear(3);
    tree().GetDungeon(1)->Rewarded = true;

    tree().Clear_DungeonStateSaveFile();

    EXPECT_EQ(floor.floor, 1);
    EXPECT_FALSE(floor.stage->ClearStage || tree().GetDungeon(1)->Rewarded);
}

TEST_F(DungeonSetTest, TheFileTellsWhichStagesWereEnteredAndADamagedOneIsWrittenAnew) {
    StageOf(101).NewStage = StageOf(102).NewStage = true;
    DungeonSet::SaveEnteredStage(StageOf(101));
    StageOf(101).NewStage = true;
    tree().Init();
    EXPECT_FALSE(StageOf(101).NewStage);
    EXPECT_TRUE(StageOf(102).NewStage);

    Files::WriteText(GameCachePath::GameDataPath_DungeonState(), "rubbish");
    tree().Init();
    JSONPrefsObject file(GameCachePath::GameDataPath_DungeonState());
    file.loadSecurity(QFSecManager::FILES_KEY, QFSecManager::FILES_IV);
    EXPECT_EQ(file["tried normal dungeon"][0].Int32(), 101);
}

TEST_F(DungeonSetTest, AClearTimeLeavesOutThePausesAlsoWhenTheBattleEndsInOneAndTimeOutsideTheGame) {
    DungeonRecord record;
    record.StartRecording();
    for (int i = 0; i < 2; ++i) {
        record.ResumeRecording();
        StepFrame(30);
        Time::SkipRealtime(600);  // A call, or a machine that sleeps.
        record.PauseRecording();
        StepFrame(70);
    }
    record.SetByFloor(3);

    EXPECT_EQ(record.GetByFloor(3), 60);
    EXPECT_EQ(record.GetByFloor(7), std::numeric_limits<int64_t>::max());
}

}  // namespace
}  // namespace gh
