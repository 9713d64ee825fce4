#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <string_view>
#include <system_error>

#include "engine/base/Error.h"
#include "engine/codes/Bytes.h"
#include "engine/io/Descriptor.h"

namespace gh {

// A file or folder that cannot be read, written or deleted.
class FileError : public Error {
public:
    FileError(std::string_view act, const std::filesystem::path& path, std::error_code cause);

    std::error_code Cause() const { return cause_; }
    bool IsDiskFull() const;

private:
    std::error_code cause_;
};

// Whole files. Every failure is a FileError.
namespace Files {

// What the player keeps is for them alone, and has reached the disk when the write is over. Nobody waits for the disk
// when a server gives the file again: a power cut may leave it damaged, so its readers check it. What people ask for is
// written in its place as by a shell's >: through links, and into pipes and devices.
enum class Purpose { Keep, Replaceable, Share };

// None when there is no such file; one that is there and cannot be read throws, so that nobody takes it for new.
std::optional<Bytes> Read(const std::filesystem::path& path);
// The same as UTF-8 text without a byte-order mark.
std::optional<std::string> ReadText(const std::filesystem::path& path);

// Makes the missing folders. A file that isn't shared is replaced whole or not at all: after a full disk or a power cut
// the old content is still there.
void Write(const std::filesystem::path& path, ByteView bytes, Purpose purpose = Purpose::Keep);
void WriteText(const std::filesystem::path& path, std::string_view text, Purpose purpose = Purpose::Keep);

bool Exists(const std::filesystem::path& path);  // as a file, not as a folder
std::optional<uint64_t> Size(const std::filesystem::path& path);
void Delete(const std::filesystem::path& path);  // A missing file is no error.

// Keeps the folder for this process alone for as long as the answer lives, which also ends with a process that is
// killed. None when another process has it.
Descriptor Claim(const std::filesystem::path& folder);

// Whether a write has failed on a full disk since the last call, so that the player can be told.
bool TakeLackOfRoom();

// Free bytes on the disk that holds the path, or would hold it. 0 when that cannot be told.
uint64_t FreeSpace(const std::filesystem::path& path);

}  // namespace Files
}  // namespace gh
