#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <string_view>

#include "engine/codes/Bytes.h"
#include "engine/io/Files.h"

namespace gh {

class Download;

// Base of the title's steps that bring files from the content server onto the device.
class DataUpdate {
public:
    // Why the step could not be finished, in words for the player.
    const std::optional<std::string>& Trouble() const { return trouble_; }

protected:
    // These answer whether all is well, and otherwise note the trouble. A failed download is reported to the server.
    bool HasArrived(const Download& download, std::string_view name);
    bool Store(const std::filesystem::path& file, ByteView bytes);

    // For a file that the game can do without: a failure is only logged.
    static std::optional<FileError> TryToStore(const std::filesystem::path& file, ByteView bytes);

    std::optional<std::string> trouble_;
};

}  // namespace gh
