#pragma once

#include <filesystem>
#include <string_view>

#include "engine/codes/Bytes.h"

// Whole files and folders on the device. Every failure is a FileError.
namespace gh::FileUtil {

// These two look at the folder part of the path: all before its last separator.
void createDirectoryByPath(const std::filesystem::path& path);
bool IsExistDir(const std::filesystem::path& path);

bool IsExists(const std::filesystem::path& path);
Bytes readFile(const std::filesystem::path& path);
// Makes the missing folders and replaces the file whole or not at all.
void saveFile(ByteView bytes, const std::filesystem::path& path);
void saveFile(std::string_view text, const std::filesystem::path& path);

// Copies a file that cannot be understood to "NAME.unreadable1" (2, 3 ...), so that the next save does not destroy it.
void KeepUnreadable(const std::filesystem::path& path);

// A missing file is no error, a missing folder is. Without bRootDelete the folder stays, empty.
void deleteFile(const std::filesystem::path& path);
void deleteAll(const std::filesystem::path& folder, bool bRootDelete = true);

}  // namespace gh::FileUtil
