#include <filesystem>

#include "engine/base/Folders.h"
#include "net/RequestKind.h"
#include "player/UserDataManager.h"
#include "standin/StandInReply.h"
#include "support/NetTest.h"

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

class EveryRequestTest : public NetTest, public testing::WithParamInterface<std::string> {
protected:
    EveryRequestTest() { UserDataManager::Load("Wren"); }  // Some readers write to the account's preferences.
};

TEST_P(EveryRequestTest, ReadsItsSampleReply) {
    const RequestKind& kind = RequestKind::Named(GetParam());
    const auto sample = Folders::Get().content / "replies" / (kind.name + ".json");
    const bool hasRule = StandInReply::Exists(kind.name);
    ASSERT_TRUE(hasRule || std::filesystem::exists(sample)) << sample << " is missing";

    auto reqdata = JSONObject::Object();
    if (kind.makeBlank) kind.makeBlank(reqdata);
    const auto request = QFNetwork::RequestPacketByRetryPacket(kind.name, reqdata, SERVER_TYPE::DEFAULT_SERVER);
    ASSERT_TRUE(RunUntil([&] { return request->IsDone; }));
    Step();

    // A rule may refuse blank arguments; its feature's tests send real ones.
    const bool takesData = kind.needsArguments || kind.name == "QFReqBattleStateInfo";  // That of another request.
    const bool isRefused = hasRule && takesData && request->retCode != ServerReturnCodes::NETWORK_FAIL;
    EXPECT_TRUE(request->isSucces || isRefused) << "code " << request->retCode;
}

INSTANTIATE_TEST_SUITE_P(, EveryRequestTest, testing::ValuesIn(RequestNames()),
                         [](const auto& request) { return request.param; });

}  // namespace
}  // namespace gh
