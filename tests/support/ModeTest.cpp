#include "support/ModeTest.h"

#include <gmock/gmock.h>

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/loop/BattleKind.h"
#include "battle/presentation/UnitActor.h"
#include "battle/result/BattleResult.h"
#include "battle/squads/BattleSquad.h"
#include "battle/squads/BattleSquadSlot.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "engine/device/Screen.h"
#include "engine/input/Finger.h"
#include "engine/text/Strings.h"
#include "engine/view/Camera.h"
#include "engine/words/TextView.h"
#include "features/heroes/UnitManager.h"
#include "net/QFNetErrorCode.h"
#include "net/RequestKind.h"
#include "standin/rules/Battles.h"
#include "support/AsWritten.h"
#include "support/Covered.h"
#include "support/OneTruth.h"
#include "support/PurseWatch.h"

namespace gh {

namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using Code = ServerReturnCodes;

// Some modes lead straight to the result.
bool IsJudged() {
    return StageTest::TheBattle().state == BATTLE_STATE::JUDGE || StageTest::TheBattle().state == BATTLE_STATE::RESULT;
}

// A fighter who is sent with the hero's own stats is written as its id, so that a new balance renews no file.
std::string Told(const StandInGameServer::SeenRequest& request) {
    JSONObject data = *request.Data();
    JSONObject* fighters = data.GetField("unit_check");
    for (int i = 0; fighters && i < fighters->Count(); ++i) {
        JSONObject& fighter = *fighters->GetElement(i);
        const auto hero = UnitManager::GetUnit(fighter["unit_id"].Int64(), kAnyOwner);
        if (hero && fighter == hero->GetAbilityInfo()) fighter = hero->id;
    }
    return request.api + " " + data.Print() + "\n";
}

}  // namespace

ModeTest::ModeTest(std::string_view startingPoint) : StageTest(startingPoint) {
    server.SpeakPlainly(0);
    Restart();
}

// In which the fight answers. The window has become as narrow as can be, and still shows all heroes.
void ModeTest::ExpectRoomForNotices() {
    const int width = Screen::Width(), height = Screen::Height();
    Screen::SetSize(1024, 768);
    Step();
    EXPECT_THAT(TappableIn(NoticeLaneInPixels()), IsEmpty());
    EXPECT_THAT(ReadableIn(NoticeLaneInPixels()), IsEmpty());
    for (const BattleSquadSlot* slot : TheBattle().heroSquad.Occupied()) {
        const Vector2 place = Game::fieldCam->WorldToScreenPoint(slot->UA()->Object().Position()).XY();
        EXPECT_GT(place.x, 50) << slot->Unit()->GetName();
    }
    Screen::SetSize(width, height);
    Step();
}

void ModeTest::Enter(const BattleMode& mode) {
    server.WithPlayer([](StandIn::Player& player) {
        for (auto& [key, amount] : player.purse) amount += 50;
    });
    Choose(mode.stage);
    if (mode.choose) mode.choose();
    ledger_.Skip();
    Begin(mode.request());
    AwaitBattle();
    TakeShow();  // Models try all their clips as they load.
    RunTo(BATTLE_STATE::WAVE_READY, 30);
}

std::vector<int32_t> ModeTest::TakeCodesOf(const std::string& api) {
    std::vector<int32_t> codes;
    for (const auto& request : server.Seen()) {
        if (request.api == api) codes.push_back(request.retcode);
    }
    return codes;
}

void ModeTest::Win() {
    TheBattle().SetState(BATTLE_STATE::WIN);
    ASSERT_TRUE(RunUntil(IsJudged, 10)) << ScreenText();
    EXPECT_EQ(TheBattle().result.winner, 1);
    if (!Battle::Kind().IsGuild()) ShowWholeResult();  // Guilds see theirs at once.
}

void ModeTest::Leave() {
    if (Battle* battle = Battle::Instance()) battle->BattleEnd();  // A tower without a prize ends by itself.
    AwaitVillage();
}

void ModeTest::Prove(const BattleMode& mode) {
    SCOPED_TRACE(mode.name);
    const std::string start = "QFReqBattleStart" + mode.name, finish = "QFReqBattleFinish" + mode.name;

    // A start whose reply is lost is not paid for again, and a finish that is refused for its session is.
    server.BreakNext(StandInGameServer::Mishap::Drop);
    server.FailNext(finish, Code::FAILURE_BATTLE_SESSION_MISMATCH);
    Enter(mode);
    PurseWatch purse(server);
    std::string shown = "The battle:\n" + TextView::DescribeWithPictures();
    Win();
    const std::string result = TextView::DescribeWithPictures();
    purse.Read();
    shown += "\nThe result:\n" + result;
    if (Strings::Contains(result, "Tap the chest")) {
        Finger::TapAt(Screen::Size() / 2);
        RunFor(3);
        purse.Read();
        shown += "\nIn the chest:\n" + LinesMissingIn(result, TextView::DescribeWithPictures());
    }
    EXPECT_EQ(purse.TakeUntold(), mode.untold);
    shown += "\nSeen and heard:\n" + TakeShow() + "\n\n";
    Leave();
    for (const auto& request : server.Seen()) {
        if (request.api == start || request.api == finish) shown += Told(request);
    }
    ledger_.Tell("Won" + deeds.TakeText());
    EXPECT_THAT(TakeCodesOf(start), ElementsAre(Code::SUCCESS));
    EXPECT_THAT(TakeCodesOf(finish), ElementsAre(Code::FAILURE_BATTLE_SESSION_MISMATCH, Code::SUCCESS));

    // The same for the start of a client that asks only once; and a finish that is refused without a word.
    Game::RSC().general->battle_network_timeout_check_flag = 0;
    server.FailNext(start, Code::FAILURE_INNER_NETWORK_ERROR);
    server.FailNext(finish, Code::FAILURE_BATTLE_IS_NOT_STARTED);
    Enter(mode);
    EXPECT_THAT(TakeCodesOf(start), ElementsAre(Code::SUCCESS, Code::FAILURE_INNER_NETWORK_ERROR, Code::SUCCESS));
    ExpectRoomForNotices();
    TheBattle().SetState(BATTLE_STATE::WIN);
    ASSERT_TRUE(RunUntil([] { return ErrorDialogText().has_value(); }, 10)) << ScreenText();
    ConfirmErrorDialog();
    AwaitVillage();
    server.WithPlayer([](StandIn::Player& player) { player.Of<StandIn::Battles>().open.reset(); });  // As it has said.
    ledger_.Tell("Refused" + deeds.TakeText());
    ExpectAsWritten(shown + ledger_.Text());
    ExpectOneTruth([] {
        for (RunRequests(); ErrorDialogText(); RunRequests()) ConfirmErrorDialog();
    });
}

void ModeTest::WinWithoutAWord(const BattleMode& mode) {
    const std::string finish = "QFReqBattleFinish" + mode.name;
    auto victory = JSONObject::Object();
    for (const std::string_view need : RequestKind::Named(finish).needs)
        victory.AddField(need, need == "next_stage_id" ? mode.stage : 1);
    server.ReplyNext(finish, std::move(victory));
    Enter(mode);
    Win();
    Leave();
}

void ModeTest::GiveUp(const BattleMode& mode) {
    Enter(mode);
    BattleInfo::Instance().SetAutoRepeatPlay(BattleInfo::AutoRepeatPlayState::Reserve);
    RunTo(BATTLE_STATE::WAVE_MOVE_STANDBY, 30);
    for (const char* button : {"Button_Pause", "Give up", "Leave"}) {
        Tap(button);
        RunFor(1);
    }
    RunFor(5);
    Leave();  // In the tower, the loss is shown.
}

}  // namespace gh
