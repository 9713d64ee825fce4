/*
 * Replaces every single value in the body of each kind of news and sends the result, to show that
 * no such message causes an error. The body is walked down to its innermost values, and Hear sends
 * each variant, touches the line if one appeared and closes what the touch opened.
 */
#include <gmock/gmock.h>

#include "engine/controls/ScrollList.h"
#include "features/chat/screens/IChatSubPopup.h"
#include "standin/chat/ChatNews.h"
#include "support/ChatTest.h"

namespace gh {
namespace {

// A message whose body is any JSON.
struct ForgedChat : CommonChat {
    JSONObject body;

    ForgedChat(ChatType type, JSONObject sent) : body(std::move(sent)) { chat_type = type; }
    JSONObject Body() const override { return body; }
};

class ForgedMessageTest : public ChatTest {
protected:
    // Says the message again and again, each time with another of its values forged, and touches the line.
    void ForgeEachValueOf(JSONObject& part, const JSONObject& body, ChatType type) {
        static const JSONObject kForged[] = {2'000'000'000, -2'000'000'000, 7, "[{0}]\n[#FF0000](smile)"};
        for (int index = 0; index < part.Count(); ++index) {
            // A reference into the body that is being sent: part is the body itself or something
            // within it. Writing here therefore changes the next message, and the honest value
            // must be put back before the next one is forged.
            JSONObject& value = *(part.IsObject() ? part.GetField(part.Keys()[index]) : part.GetElement(index));
            if (value.Count() > 0) {
                ForgeEachValueOf(value, body, type);
                continue;
            }
            const JSONObject honest = value;
            for (const JSONObject& forged : kForged) {
                value = forged;
                Hear({type, body});
                EXPECT_THAT(TakeErrors(), testing::IsEmpty()) << body;
            }
            value = honest;
        }
    }
    void Hear(const ForgedChat& message) {
        const auto& lines = Chat().Get<ScrollList>("Body/ChatHistory");
        // If the newest item is still the same afterwards, the message was not shown and there is
        // nothing to touch.
        const ListItem* former = lines.Item(lines.Count() - 1);
        Chat().prev_recv_notify_info = {};  // The same again would be no news.
        chat->Say(message);
        Step(3);
        if (lines.Item(lines.Count() - 1) == former || !TouchNewestLine()) return;
        ++touched_;
        Step(2);
        while (IChatSubPopup* popup = Chat().FrontPopup()) popup->OnClose();
    }

    int touched_ = 0;
};

TEST_F(ForgedMessageTest, NoValueOfAnyNewsDoesMoreThanShowALine) {
    constexpr int kKinds = 10;
    OpenWindow();
    for (int turn = 0; turn < kKinds; ++turn) {
        const auto news = StandIn::MakeChatNews(*chat->People().Find("Maple"), turn);
        JSONObject body = news->Body();
        // The same object is passed twice on purpose; with a copy, the forged values would not
        // reach the message.
        ForgeEachValueOf(body, body, news->chat_type);
    }
    // Guards against a test that passes because hardly any line could be touched.
    EXPECT_GT(touched_, 500);
}

}  // namespace
}  // namespace gh
