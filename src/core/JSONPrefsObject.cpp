/*
 * Binds a JSON object to a file, as plain text or enciphered. Loading reads the file into a
 * separate tree and merges it only if it was understood. Saving prints the whole object, first
 * checks whether the present file can still be read the same way, and sets a copy aside if not.
 */
#include "core/JSONPrefsObject.h"

#include <optional>
#include <utility>

#include "core/FileUtil.h"
#include "core/Security.h"
#include "engine/io/Files.h"

namespace gh {
namespace {

// What a file holds; none when it is missing, empty or not understood.
std::optional<JSONObject> ReadPlain(const std::filesystem::path& path) {
    // A missing file is read as empty text and so ends like an empty one.
    return JSONObject::TryParse(Files::ReadText(path).value_or(""));
}

std::optional<JSONObject> ReadEnciphered(const std::filesystem::path& path, std::string_view key, std::string_view iv) {
    const auto stored = Files::Read(path);
    if (!stored || stored->empty()) return std::nullopt;
    const auto plain = Security::DecryptBytes(*stored, key, iv);
    return plain ? JSONObject::TryParse(AsText(*plain)) : std::nullopt;
}

bool HasContent(const std::filesystem::path& path) {
    // A missing file counts as size 0, so there is nothing to keep a copy of.
    return Files::Size(path).value_or(0) > 0;
}

}  // namespace

JSONPrefsObject::JSONPrefsObject(std::filesystem::path filePath, bool loadFirst)
    : JSONObject(Object()), filePath(std::move(filePath)) {
    if (loadFirst) load();
}

JSONObject& JSONPrefsObject::GetPrefField(std::string_view name, JSONObject fallback) {
    JSONObject* member = GetField(name);
    // The reference leads to the member inside this object, so changes through it are part of the
    // next save.
    return member ? *member : AddField(name, std::move(fallback));
}

int32_t JSONPrefsObject::GetPrefField(std::string_view name, int32_t fallback) {
    return GetPrefField(name, JSONObject(fallback)).Int32();
}

void JSONPrefsObject::load() {
    if (filePath.empty()) return;
    if (const auto read = ReadPlain(filePath)) Merge(*read);
}

void JSONPrefsObject::save() const {
    if (filePath.empty()) return;
    // This has to come before the save, which replaces the old content. Missing and empty files
    // are passed over, since they also read as none but hold nothing worth keeping.
    if (HasContent(filePath) && !ReadPlain(filePath)) FileUtil::KeepUnreadable(filePath);
    FileUtil::saveFile(Print(), filePath);
}

void JSONPrefsObject::loadSecurity(std::string_view key, std::string_view iv) {
    if (filePath.empty()) return;
    if (const auto read = ReadEnciphered(filePath, key, iv)) Merge(*read);
}

void JSONPrefsObject::saveSecurity(std::string_view key, std::string_view iv) const {
    if (filePath.empty()) return;
    const std::string text = Print();
    const Bytes enciphered = Security::EncryptBytes(AsBytes(text), key, iv);
    // A missing file gives an empty optional, which equals no bytes, so the first save always goes
    // on to write.
    if (Files::Read(filePath) == enciphered) return;  // The disk would hold up the frame for nothing.
    if (HasContent(filePath) && !ReadEnciphered(filePath, key, iv)) FileUtil::KeepUnreadable(filePath);
    FileUtil::saveFile(enciphered, filePath);
}

}  // namespace gh
