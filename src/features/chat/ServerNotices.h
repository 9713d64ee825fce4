#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/text/JSONRecord.h"

namespace gh {

// What the operators tell the players. Times are seconds since 1970 in the server's zone.

struct NoticeAudience {
    std::string market, version, language;  // Of a shop, and the lowest of the application; empty for all.

    bool IsForThisClient() const;
    void Fields(auto&& f) { f("market", market), f("version", version), f("language", language); }
};

// It stands at the top of the chat window.
struct NoticeStruct : NoticeAudience {
    std::string contents;
    int64_t post_start_time = 0, post_end_time = 0;

    void Fields(auto&& f) {
        NoticeAudience::Fields(f), f("contents", contents);
        f("post_start_date_time", AsDate(post_start_time)), f("post_end_date_time", AsDate(post_end_time));
    }
};

// Its messages roll over the screen, one after another.
struct SystemMessageStruct : NoticeAudience {
    float delay = 0;  // Real seconds for each message.
    std::vector<std::string> msgList;
    int64_t show_time = 0, end_time = 0;  // Only for what is announced ahead of its time.

    std::vector<std::string> Messages() const;  // Without the empty ones.
    void Fields(auto&& f) {
        NoticeAudience::Fields(f), f("delay", delay), f("msg", msgList);
        f("datetime_start", AsDate(show_time)), f("datetime_end", AsDate(end_time));
    }
};

}  // namespace gh
