/*
 * Wraps the file calls of the engine and of the standard library so that a failure here surfaces
 * as a FileError. Single files go through Files, folders through std::filesystem, whose error
 * codes are checked or turned into errors in this code.
 */
#include "core/FileUtil.h"

#include <string>
#include <system_error>

#include "engine/io/Files.h"

namespace gh::FileUtil {
namespace {

namespace fs = std::filesystem;

bool IsFolder(const fs::path& path) {
    // With an error code the query answers false for a path that cannot be examined, instead of
    // throwing.
    std::error_code unreachable;
    return fs::is_directory(path, unreachable);
}

void MakeFolder(const fs::path& folder) {
    std::error_code error;
    fs::create_directories(folder, error);
    if (error) throw FileError("create", folder, error);
}

std::error_code NotFound() {
    return std::make_error_code(std::errc::no_such_file_or_directory);
}

}  // namespace

void createDirectoryByPath(const fs::path& path) {
    // A bare name such as "a.txt" has no folder part, and there is then nothing to make.
    if (path.has_parent_path()) MakeFolder(path.parent_path());
}

bool IsExistDir(const fs::path& path) {
    return IsFolder(path.parent_path());
}

bool IsExists(const fs::path& path) {
    return Files::Exists(path);
}

Bytes readFile(const fs::path& path) {
    auto bytes = Files::Read(path);
    if (!bytes) throw FileError("read", path, NotFound());
    return std::move(*bytes);
}

void saveFile(ByteView bytes, const fs::path& path) {
    Files::Write(path, bytes);
}

void saveFile(std::string_view text, const fs::path& path) {
    Files::WriteText(path, text);
}

void KeepUnreadable(const fs::path& path) {
    const Bytes bytes = readFile(path);
    // Stops at the first free number or at a copy with the same bytes. If copy 1 differs and copy
    // 2 is equal, nothing is written; if both differ, copy 3 is made.
    for (int number = 1;; ++number) {
        const fs::path copy = path.string() + ".unreadable" + std::to_string(number);
        const auto earlier = Files::Read(copy);
        if (!earlier) return Files::Write(copy, bytes);
        if (*earlier == bytes) return;
    }
}

void deleteFile(const fs::path& path) {
    Files::Delete(path);
}

void deleteAll(const fs::path& folder, bool bRootDelete) {
    // remove_all counts a missing folder as success, so absence has to be found beforehand.
    if (!IsFolder(folder)) throw FileError("delete", folder, NotFound());
    std::error_code error;
    fs::remove_all(folder, error);
    if (error) throw FileError("delete", folder, error);
    // remove_all has taken the folder itself too, so keeping it means making it again.
    if (!bRootDelete) MakeFolder(folder);
}

}  // namespace gh::FileUtil
