#include <algorithm>
#include <set>

#include "engine/text/Format.h"
#include "engine/text/Strings.h"
#include "net/OnlyAsks.h"
#include "net/RequestKind.h"
#include "net/RequestRules.h"
#include "standin/StandInReply.h"
#include "support/AsWritten.h"
#include "support/ClientModel.h"
#include "support/DeedWatch.h"
#include "support/Ledger.h"
#include "support/PlayerTest.h"
#include "support/Walk.h"

namespace gh {
namespace {

class NothingLostTest : public PlayerTest, public testing::WithParamInterface<Walk> {
protected:
    NothingLostTest() : PlayerTest("busy", DailyRewards::Open) {}

    StandIn::PlayerRecord Record() {
        StandIn::PlayerRecord record;
        server.WithPlayer([&](const StandIn::Player& player) { record = player; });
        return record;
    }

    size_t Letters() {
        size_t count = 0;
        server.WithPlayer([&](StandIn::Player& player) { count = player.Of<StandIn::Mailbox>().letters.size(); });
        return count;
    }

    // With what the error's rules ask for.
    static void ConfirmAll() {
        for (RunRequests(); ErrorDialogText(); RunRequests()) ConfirmErrorDialog();
    }

    void ExpectThatRefusalsChangeNothing(const std::vector<Deed>& deeds) {
        constexpr int32_t kAnyCode = 1181;
        const auto record = Record();
        const auto models = ClientModel::ReadAll();
        TakeSentApis();
        for (const Deed& deed : deeds) {
            server.FailNext(deed.request, kAnyCode);
            deed.Ask();
            ConfirmAll();
            afterRefusals_ += "Refused: " + Strings::Join(TakeSentApis(), " ") + "\n";
        }
        EXPECT_EQ(Record(), record);
        auto after = ClientModel::ReadAll();
        std::erase_if(after, [&](const auto& value) { return !models.contains(value.first); });  // Asked for meanwhile.
        EXPECT_EQ(ClientModel::Differences(models, after), "");
    }

    void ExpectThatALostReplyCostsOnce(const Deed& deed) {
        const auto before = Record();
        server.BreakNext(StandInGameServer::Mishap::Drop);
        const auto request = deed.Ask();
        RunRequests();
        const auto paid = Record();
        ConfirmErrorDialog();  // It tries again.
        RunRequests();
        EXPECT_TRUE(request->isSucces) << "code " << request->retCode;
        EXPECT_EQ(Record(), paid);
        EXPECT_TRUE(paid != before || OnlyAsks(deed.request)) << "this deed does nothing";
    }

    // What the client has asked for, and what it counts for feats, quests and the guild's missions.
    std::string DoneSince(DeedWatch& deeds) { return Strings::Join(TakeSentApis(), " ") + deeds.TakeText(); }

    std::string afterRefusals_;  // What the client asks for then.
};

TEST_P(NothingLostTest, WhateverComesOfTheRequestTheNextLoginTellsTheSame) {
    const auto place = std::ranges::find(Walk::All(), GetParam().name, &Walk::name) - Walk::All().begin();
    if (place % 2 == 1) {
        server.SpeakPlainly(static_cast<uint32_t>(place));
        Restart();
    }
    const std::vector<Deed> deeds = GetParam().Deeds();
    ExpectThatRefusalsChangeNothing(deeds);
    Ledger ledger(server);
    for (DeedWatch counted(DeedWatch::OpenGoals::OfEveryKind); const Deed& deed : deeds) {
        SCOPED_TRACE(deed.request + deed.reqdata);
        const size_t letters = Letters();
        ExpectThatALostReplyCostsOnce(deed);
        const std::string done = DoneSince(counted);
        const bool isForBoard = deed.request.starts_with("QFReqGuildMemberMission");  // Whoever sees the board asks.
        EXPECT_TRUE(Letters() <= letters || isForBoard || done.find("QFReqMessageList") != std::string::npos)
            << "the village does not know of the new letters";
        ledger.Tell(done);
    }
    ExpectAsWritten(afterRefusals_ + ledger.Text());
    ExpectSameAfterLogin();
}

INSTANTIATE_TEST_SUITE_P(, NothingLostTest, testing::ValuesIn(Walk::All()),
                         [](const auto& walk) { return walk.param.name; });

TEST(NothingLost, EveryRequestThatChangesThePlayerIsInAWalk) {
    // After the first three another player goes on. The goods of the fourth are the player's once its box is open. The
    // last two are practice, which costs and brings nothing.
    std::set<std::string> known = {
        "QFReqLogin",           "QFReqInitializeUser",        "QFReqVanePRZRegist",
        "QFReqRankRewardGuild", "QFReqBattleStartVirtualPVP", "QFReqBattleStartVirtualGuild"};
    for (const Walk& walk : Walk::All()) {
        for (const Deed& deed : walk.Deeds()) known.insert(deed.request);
    }
    // EveryModeTest loses the replies of battles, which only their screens can go on from.
    for (const Walk& walk : Walk::Whole()) {
        for (const Deed& deed : walk.Deeds()) {
            if (RequestRules::IsOfBattle(deed.request)) known.insert(deed.request);
        }
    }
    for (const RequestKind* kind : RequestKind::All()) {
        // Developers ask for a state anew themselves.
        const bool isExpected = kind->name.starts_with("QFReq") && !kind->name.starts_with("QFReqCheat") &&
                                StandInReply::Exists(kind->name) && !OnlyAsks(kind->name);
        EXPECT_TRUE(!isExpected || known.contains(kind->name))
            << kind->name << " has a rule in the stand-in server, but no line in a walk of Walk.cpp. "
            << "Add one with data that the player of content/accounts/busy.json can send.";
    }
}

}  // namespace
}  // namespace gh
