#include "data/QFReqGetRscVersion.h"

#include "app/Game.h"
#include "data/schema/GhRSC.h"
#include "support/NetTest.h"

namespace gh {
namespace {

using QFReqGetRscVersionTest = NetTest;
using Versions = QFReqGetRscVersion::Versions;

TEST_F(QFReqGetRscVersionTest, KeepsTheVersionOfEveryDataSet) {
    server.ReplyNext("QFReqGetRscVersion", JSONObject::Parse(R"({"version": [
        {"name": "version", "ver": 56}, {"name": "maps", "ver": 4294967299}, {"name": "version", "ver": 57}]})"));
    const auto request = Send<QFReqGetRscVersion>();
    EXPECT_THAT(request->Output<Versions>("versions"), testing::Pointee(Versions{{"maps", 3}, {"version", 57}}));
    EXPECT_EQ(Game::RSCVersion, 57);
}

// Otherwise the client would fetch the file anew at every start.
TEST_F(QFReqGetRscVersionTest, TheSampleAnnouncesTheSampleData) {
    Send<QFReqGetRscVersion>();
    EXPECT_EQ(Game::RSCVersion, Game::RSC().version);
}

}  // namespace
}  // namespace gh
