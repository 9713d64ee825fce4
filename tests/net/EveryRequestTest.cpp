#include <filesystem>

#include "engine/base/Folders.h"
#include "engine/base/Missing.h"
#include "net/RequestKind.h"
#include "player/UserDataManager.h"
#include "standin/StandInAccounts.h"
#include "standin/StandInReply.h"
#include "support/AsWritten.h"
#include "support/PlayerTest.h"

namespace gh {
namespace {

// The game's own requests, without those that tests make up.
std::vector<std::string> RequestNames() {
    std::vector<std::string> names;
    for (const RequestKind* kind : RequestKind::All()) {
        if (kind->name.starts_with("QF")) names.push_back(kind->name);
    }
    return names;
}

constexpr int kShares = 8;  // So that the processes of a test run can divide the work.

// The requests of a share are sent one after another in one session, for as long as it lasts.
class EveryRequestTest : public NetTest, public testing::WithParamInterface<int> {
protected:
    EveryRequestTest() : NetTest(WithoutSession()) {
        server.WithAccounts([](StandInAccounts& accounts) { accounts.ChooseStartingPoint("seasoned"); });
        OpenSession();
        LoadPreferences();
    }

    void BeginAnew() {
        Restart();
        Connect();
        OpenSession();
        LoadPreferences();
    }

    void ExpectToReadItsReply(const RequestKind& kind) {
        const auto sample = Folders::Get().content / "replies" / (kind.name + ".json");
        const bool hasRule = StandInReply::Exists(kind.name);
        EXPECT_TRUE(hasRule || std::filesystem::exists(sample)) << sample << " is missing";

        auto reqdata = JSONObject::Object();
        if (kind.makeBlank) kind.makeBlank(reqdata);
        const auto request = QFNetwork::RequestPacketByRetryPacket(kind.name, reqdata, SERVER_TYPE::DEFAULT_SERVER);
        EXPECT_TRUE(RunUntil([&] { return request->IsDone; }));
        RunRequests();  // With those to which the reply leads.

        // A rule may refuse blank arguments; its feature's tests send real ones.
        const bool takesData = kind.needsArguments || kind.name == "QFReqBattleStateInfo";  // That of another request.
        const bool needsOthers =  // An earlier request may have led the player out of the guild.
            kind.name.find("Guild") != std::string::npos || kind.name == "QFReqFriendTransition";
        const bool mayBeRefused =
            hasRule && (takesData || needsOthers) && request->retCode != ServerReturnCodes::NETWORK_FAIL;
        EXPECT_TRUE(request->isSucces || mayBeRefused) << "code " << request->retCode;
    }

    // A refusal leaves the error dialog, and some replies end in it, or in a logout.
    static bool IsSessionOver() {
        return QFNetwork::IsExistNetErrorAlertPopup() || Game::Logout_Seq != Game::LOGOUT_SEQ_NULL;
    }

private:
    static void LoadPreferences() { UserDataManager::Load("Wren"); }  // Some readers write to the account's.
};

TEST_P(EveryRequestTest, ReadsItsSampleReply) {
    const std::vector<std::string> names = RequestNames();
    for (size_t i = GetParam(); i < names.size(); i += kShares) {
        SCOPED_TRACE(names[i]);
        ExpectToReadItsReply(RequestKind::Named(names[i]));
        EXPECT_THAT(TakeErrors(), testing::IsEmpty());
        EXPECT_THAT(Missing::Take(), testing::IsEmpty());
        if (IsSessionOver()) BeginAnew();
    }
}

INSTANTIATE_TEST_SUITE_P(Share, EveryRequestTest, testing::Range(0, kShares));

class RequestDataTest : public SeasonedTest {};

// With all arguments zero or empty. It sees the members that the stand-in server does not read, too.
TEST_F(RequestDataTest, EachRequestTellsWhatIsWritten) {
    std::string told;
    for (const std::string& name : RequestNames()) {
        auto reqdata = JSONObject::Object();
        if (const auto makeBlank = RequestKind::Named(name).makeBlank) makeBlank(reqdata);
        if (reqdata.Count() > 0) told += name + " " + reqdata.Print() + "\n";
    }
    ExpectAsWritten(told);
}

}  // namespace
}  // namespace gh
