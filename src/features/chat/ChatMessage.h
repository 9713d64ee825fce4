#pragma once

#include "engine/text/JSONRecord.h"
#include "features/chat/CommonChat.h"

namespace gh {

// Base of the kinds of chat messages. Each is a record, and says what a client does when one arrives. ChatKinds.cpp
// tells the chat types that a kind carries.
//
//     struct GreetingChat : ChatMessage<GreetingChat> {
//         std::string user_name;
//         void ReceiveChat() override;
//         void Fields(auto&& f) { CommonChat::Fields(f), f("user_name", user_name); }
//     };
template <class Kind>
struct ChatMessage : CommonChat {
    JSONObject Body() const override { return ToJSON(static_cast<const Kind&>(*this)); }
};

}  // namespace gh
