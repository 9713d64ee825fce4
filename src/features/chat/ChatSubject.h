#pragma once

#include <memory>
#include <variant>

namespace gh {

class QFElementSO;
struct ChatUserInfo;

// What a chat line is about, and so what a touch on it opens: nothing, a player, a thing that somebody has gained, or
// the promotion's events.
struct WebEvents {};
using ChatSubject =
    std::variant<std::monostate, std::shared_ptr<ChatUserInfo>, std::shared_ptr<QFElementSO>, WebEvents>;

}  // namespace gh
