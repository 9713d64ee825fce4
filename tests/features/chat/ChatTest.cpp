/*
 * Sends one padded line and expects it back trimmed, after the two greetings; a whisper and a
 * longer line with emoticon words follow, with no expectation on them.
 */
#include <gmock/gmock.h>

#include "support/ChatTest.h"

namespace gh {
namespace {

using testing::ElementsAre;

TEST_F(ChatTest, ALineComesBackFromTheServer) {
    EXPECT_THAT(NewLines(), ElementsAre("You are on channel 1 now.", "You have joined your guild's chat."));
    Write("  Hello! ");
    EXPECT_THAT(NewLines(), ElementsAre("[Veteran1001] : Hello!"));
    chat->Whisper(*StandIn::People(Game::RSC()).Find("Rowan"), "psst");
    Write("(smile) and (hi) a long one. The quick brown fox jumps over the lazy dog. The quick brown fox jumps over");
    Step(10);
}

}  // namespace
}  // namespace gh
