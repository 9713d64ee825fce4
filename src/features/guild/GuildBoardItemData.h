#pragma once

#include <cstdint>
#include <string>

#include "core/Base64Text.h"
#include "engine/text/JSONRecord.h"

namespace gh {

// One post on the guild's board.
struct GuildBoardItemData {
    int64_t text_id = 0;
    int64_t user_id = 0;  // The writer.
    int32_t user_level = 0;
    std::string user_nickName;
    int64_t date_update = 0;  // When it was written or last changed.
    std::string comment;
    bool isNewData = false;  // The player has not looked at the board since.

    bool operator==(const GuildBoardItemData&) const = default;
    void Fields(auto&& f) {
        f("text_id", text_id), f("user_id", user_id), f("user_level", user_level), f("user_nickname", user_nickName);
        f("date_update", AsDate(date_update)), f("comment", AsBase64(comment));
    }
};

}  // namespace gh
