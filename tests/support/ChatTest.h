#pragma once

#include <optional>
#include <string>
#include <vector>

#include "features/chat/QFChatUI.h"
#include "standin/StandInChatServer.h"
#include "support/PlayerTest.h"

namespace gh {

// Fixture for the chat: the seasoned player is in the village and logged in at the stand-in chat server, where the
// other people keep quiet.
//
//     Write("hello");
//     EXPECT_THAT(Lines(), Contains("[Wren] : hello"));
class ChatTest : public SeasonedTest {
protected:
    ChatTest() { EnterChat(); }

    void EnterChat();  // Also after a Restart.
    static QFChatUI& Chat() { return *QFChatUI::Instance(); }
    static void OpenWindow();
    static void Write(std::string_view line);  // Into the field of the open window, up to the server's answer.

    using Tab = QFChatUI::CHAT_TYPE;
    // What can be read there, without colour tags, the oldest first. Each call tells only what is new.
    std::vector<std::string> NewLines(Tab tab = Tab::NORMAL_CHAT);

    // Answers whether there is something to touch.
    static bool TouchNewestLine();

    std::optional<StandInChatServer> chat;

private:
    std::map<Tab, int> read_;
};

}  // namespace gh
