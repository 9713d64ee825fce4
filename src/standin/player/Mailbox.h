#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "features/social/PostMessage.h"
#include "standin/player/Belongings.h"

namespace gh::StandIn {

// Goods that wait in the mailbox until the player takes them, or their time is over.
struct Letter {
    static constexpr int32_t kMissing = Code::FAILURE_MESSAGE_RECEIVE_NOT_EXIST;

    Goods goods;
    PostMessage::MessageType kind = PostMessage::From_GM;  // Chooses the text, and which of the following it tells.
    std::string text;                                      // Of a CustomMessage.
    std::string sender_name;
    int64_t sender_userid = 0;
    int32_t recommend_count = 0, retention_count = 0, remain_count = 0;
    int32_t bonus_index = 0, rewarded_index = 0, package_id = 0;
    // Player::Mail fills these.
    int64_t id = 0;
    int64_t expires = 0;

    void Fields(auto&& f) {
        f("id", id), f("expires", expires), f("goods", goods), f("kind", kind), f("text", text);
        f("sender_name", sender_name), f("sender_userid", sender_userid), f("recommend_count", recommend_count);
        f("retention_count", retention_count), f("remain_count", remain_count), f("bonus_index", bonus_index);
        f("rewarded_index", rewarded_index), f("package_id", package_id);
    }
};

struct Mailbox {
    static constexpr std::string_view kName = "mailbox";

    Belongings<Letter> letters;  // Oldest first.

    void Fields(auto&& f) { f("letters", letters); }
};

}  // namespace gh::StandIn
