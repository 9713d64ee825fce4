#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

#include "app/startup/FileStamp.h"
#include "core/QFDictionary.h"

namespace gh {

// The bundles of one revision of the content. On the content server it is a text, enciphered with the packet key: a
// line "name|size|crc" for each bundle, below a first line "size|crc" of all those lines.
struct ContentList {
    static constexpr std::string_view kNameOnServer = "contents.list";
    static constexpr int64_t kLargestBundle = 512 << 20;

    QFDictionary<std::string, FileStamp> files;

    // None when it is damaged, names no bundle, or names a file that would lie outside the content folder.
    static std::optional<ContentList> Decipher(ByteView enciphered, std::string_view key);
    Bytes Encipher(std::string_view key) const;
};

}  // namespace gh
