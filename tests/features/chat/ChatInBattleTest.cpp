/*
 * Opens and closes the chat window during a stage with one and the same button, and checks that
 * the pause button cannot be tapped meanwhile.
 */
#include <gmock/gmock.h>

#include "features/chat/QFChatUI.h"
#include "support/StageTest.h"

namespace gh {
namespace {

class ChatInBattleTest : public StageTest {};

TEST_F(ChatInBattleTest, TheButtonThatOpensTheWindowClosesIt) {
    StartStage(101);
    Tap("Button_chatting");
    EXPECT_TRUE(QFChatUI::IsWindowOpen());
    EXPECT_FALSE(CanTap("Button_Pause"));
    Tap("Button_chatting");
    EXPECT_FALSE(QFChatUI::IsWindowOpen());
}

}  // namespace
}  // namespace gh
