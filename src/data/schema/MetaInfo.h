#pragma once

#include <cstdint>

namespace gh {

// The base of the root and of every table of the static data. In the file such a message is its own fields, nested
// under its class's kIncludeTag, followed by the version.
//
// Every message of the static data lists what the file holds of it in one function, in the order of the tags:
//     void Fields(auto& f) { f(1, "user_lv", user_lv); }
// Reading, writing and the text form follow from that list. A new message also needs its place in KnownTypes.h.
struct MetaInfo {
    static constexpr int kVersionTag = 1;

    MetaInfo() = default;
    MetaInfo(const MetaInfo&) = default;
    MetaInfo(MetaInfo&&) = default;
    MetaInfo& operator=(const MetaInfo&) = default;
    MetaInfo& operator=(MetaInfo&&) = default;
    virtual ~MetaInfo() = default;

    int32_t version = 0;  // of the root: the data version that is compared with the server's
};

}  // namespace gh
