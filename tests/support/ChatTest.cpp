#include "support/ChatTest.h"

#include "engine/controls/ScrollList.h"
#include "engine/controls/TextField.h"
#include "engine/controls/UIManager.h"
#include "engine/input/Finger.h"
#include "features/chat/Emoticon.h"
#include "features/chat/GameUIChat.h"
#include "features/chat/QFMessenger.h"
#include "ui/widgets/UIDynamicLabel.h"

namespace gh {

void ChatTest::EnterChat() {
    Game::GameState = Game::PLAY_STATE;
    Emoticon::Init();
    read_.clear();
    chat.emplace(server).isQuiet = true;
    QFMessenger::Instance()->ConnectMessenger(0);
    ASSERT_TRUE(RunUntil([this] { return chat->HasPlayer(); }));
    Step(5);
    server.TakeSeen();
}

void ChatTest::OpenWindow() {
    if (!QFChatUI::IsWindowOpen()) GameUI::ChattingButton();
}

void ChatTest::Write(std::string_view line) {
    OpenWindow();
    auto& field = Chat().Get<TextField>("Body/01Top/Chattion_Frame/Text_Field");
    field.SetText(line);
    field.onCommit.Call(field, field);
    Step(6);
}

std::vector<std::string> ChatTest::NewLines(Tab tab) {
    const auto& list = Chat().Get<ScrollList>(tab == Tab::NORMAL_CHAT ? "Body/ChatHistory" : "Body/ChatHistoryGuild");
    std::vector<std::string> lines;
    for (int& place = read_[tab]; place < list.Count(); ++place)
        lines.push_back(UIDynamicLabel::ReplaceUnSupportCharacter(
            list.Item(place)->Object().Get<UIDynamicLabel>("Message").currentTxt, ""));
    return lines;
}

bool ChatTest::TouchNewestLine() {
    const auto& lines = Chat().Get<ScrollList>("Body/ChatHistory");
    const GameObject& touch = lines.Item(lines.Count() - 1)->Object().Get("Button");
    if (touch.ActiveSelf()) Finger::Tap(touch);
    return touch.ActiveSelf();
}

}  // namespace gh
