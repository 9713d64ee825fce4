#include <sanitizer/allocator_interface.h>

#include <ranges>
#include <utility>

#include "app/Game.h"
#include "net/RequestKind.h"
#include "support/PlayerTest.h"
#include "support/Walk.h"

namespace gh {
namespace {

class RepeatedReplyTest : public PlayerTest {
protected:
    RepeatedReplyTest() : PlayerTest("busy", DailyRewards::Open) {}

    // Whether the client needs more memory however often it has read the reply. What the first readings leave is no
    // fault, and a list takes more only when it has doubled, so each round is longer than all before.
    bool AddsToWhatItKnows(const Deed& question, JSONRef reply) {
        size_t used = UsedAfter(2, question, reply);
        for (const int readings : {24, 72}) {
            const size_t before = std::exchange(used, UsedAfter(readings, question, reply));
            if (used <= before) return false;
        }
        return true;
    }

private:
    size_t UsedAfter(int readings, const Deed& question, JSONRef reply) {
        const auto envelope = JSONObject::Object({{"api", question.request}, {"reqdata", question.Data()}});
        for (int i = 0; i < readings; ++i) {
            QFNetResult request(std::make_unique<JSONObject>(envelope));
            RequestKind::Named(question.request).create()->ReceivePacket(reply, request);
            RunRequests();  // Some replies lead to further requests, or open a popup.
            Game::ClearSubGameState();
            Step();
            server.TakeSeen();
            ForgetLog();
        }
        return __sanitizer_get_current_allocated_bytes();
    }
};

// Or the second opening of a screen would show everything twice. Last come the combined replies, whose names begin with
// C, for they make the lists of the others long.
TEST_F(RepeatedReplyTest, NoListGrowsWhenTheServerTellsTheSameAgain) {
    for (const auto& [name, question] : Walk::Questions() | std::views::reverse) {
        const JSONObject reply = Ask(name, question.Data());
        EXPECT_FALSE(AddsToWhatItKnows(question, reply["retdata"])) << name;
    }
}

}  // namespace
}  // namespace gh
