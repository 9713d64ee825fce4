#include "net/BackwardCompatibility.h"

#include "Probe.h"
#include "app/Game.h"
#include "data/GameCachePath.h"
#include "engine/io/Files.h"
#include "net/PacketSecurity.h"
#include "net/QFSecManager.h"
#include "ui/TitleText.h"

namespace gh {
namespace {

class BackwardCompatibilityTest : public RequestProbeTest {
protected:
    static std::string File() { return GameCachePath::GameDataPath_BackwardCompatibility(); }

    static std::string BitsAfterStart() {
        Game::backwardCompatibility() = {};
        Game::backwardCompatibility().Init();
        return Game::backwardCompatibility().ClientBitsJson().Print();
    }
};

TEST_F(BackwardCompatibilityTest, TheServersBitsDecideWhetherTheReplyIsUsed) {
    struct Case {
        std::string_view serverBits, dialog, nextSent, afterRestart;
    };
    const Case cases[] = {
        {"[9,3,2,0]", "", "[9,3,2,0]", "[9,3,2,0]"},
        {"[8,2,1,0]", "", "[9,3,2,0]", "[9,3,2,0]"},
        {"[9,3,5,0]", "", "[9,3,5,0]", "[9,3,5,0]"},
        {"[10,3,2,1]", "", "[9,3,2,1]", "[9,3,2,0]"},
        {"[9]", "", "[9,3,2,0]", "[9,3,2,0]"},
        {"[9,4,1,0]", "txt_diff_restart_bit", "[9,4,1,0]", "[9,4,1,0]"},
        {"[10,4,2,1]", "txt_diff_restart_bit", "[9,4,2,1]", "[9,4,2,0]"},
        {"[10,4,6,0]", "txt_diff_ramify_bit", "[9,4,6,0]", "[9,4,6,0]"},
    };
    for (const auto& [serverBits, dialog, nextSent, afterRestart] : cases) {
        SCOPED_TRACE(serverBits);
        Files::Delete(File());
        BitsAfterStart();
        server.SetVersionBits(JSONObject::Parse(serverBits));
        const auto request = Send<Probe>(1);

        EXPECT_TRUE(request->IsPacketProcessFinished);
        EXPECT_EQ(request->isSucces, dialog.empty());
        EXPECT_EQ(NumberOf(*request), dialog.empty() ? 1 : -1);
        EXPECT_EQ(ErrorDialogText().value_or(""), dialog.empty() ? "" : TitleText::Get(dialog));
        EXPECT_EQ(Game::backwardCompatibility().IsMustUpdateLatestApp(), dialog == "txt_diff_ramify_bit");
        EXPECT_EQ(Game::backwardCompatibility().ClientBitsJson().Print(), nextSent);
        EXPECT_EQ(BitsAfterStart(), afterRestart);
        Game::ClearSubGameState();
    }
}

TEST_F(BackwardCompatibilityTest, TheCountryCheckWorksWhateverTheVersion) {
    server.SetVersionBits(JSONObject::Array({10, 4, 2, 0}));
    const auto check = QFNetwork::RequestPacket("QFReqCheckCountry");
    RunRequests();
    EXPECT_TRUE(check->isSucces);
}

TEST_F(BackwardCompatibilityTest, AnUnreadableFileIsReplacedByTheBuildsBits) {
    for (const std::string& content : {std::string(), std::string("rubbish"),
                                       PacketSecurity::Encrypt(R"({"restart_bit":7})", QFSecManager::aes_key)}) {
        Files::WriteText(File(), content);
        EXPECT_EQ(BitsAfterStart(), "[9,3,2,0]");
        EXPECT_EQ(PacketSecurity::Decrypt(Files::ReadText(File()).value_or(""), QFSecManager::aes_key),
                  R"({"restart_bit":3,"normal_bit":2})");
    }
}

}  // namespace
}  // namespace gh
