/*
 * Keeps picture files on the device beside one encrypted JSON index, which records the address and
 * a stamp of the bytes for each name. The index is loaded by the first call that needs it and then
 * stays in memory; Keep changes it there and writes it back whole. Read hands out a picture only
 * when name, address and stamp agree, so a stray or damaged file counts as missing.
 */
#include "app/startup/PictureStore.h"

#include <algorithm>

#include "app/startup/DeviceFilePathManager.h"
#include "app/startup/Download.h"
#include "core/Security.h"
#include "data/GameCachePath.h"
#include "engine/base/Log.h"
#include "engine/io/Files.h"
#include "engine/text/Format.h"
#include "engine/text/JSONRecord.h"
#include "net/QFSecManager.h"

namespace gh {
namespace {

std::string FileOf(std::string_view name) {
    return Format("{0}/Pictures/{1}.png", DeviceFilePathManager::internalPath(), name);
}

// A file that is absent or empty, or that fails to decrypt, gives an empty object, and the store
// then begins with no entries.
JSONObject ReadIndexFile() {
    try {
        const Bytes file = Files::Read(GameCachePath::GameCachePath_TextureInfoData()).value_or(Bytes());
        if (file.empty()) return {};
        const auto text = Security::DecryptBytes(file, QFSecManager::FILES_KEY, QFSecManager::FILES_IV);
        return text ? JSONObject::Parse(AsText(*text)) : JSONObject();
    } catch (const FileError&) {
        return {};
    }
}

void WriteIndexFile(const JSONObject& index) {
    const std::string text = index.Print();
    Files::Write(GameCachePath::GameCachePath_TextureInfoData(),
                 Security::EncryptBytes(AsBytes(text), QFSecManager::FILES_KEY, QFSecManager::FILES_IV),
                 Files::Purpose::Replaceable);
}

}  // namespace

std::optional<Bytes> PictureStore::Read(std::string_view name, std::string_view address) {
    const auto entry = std::ranges::find(Index(), name, &Entry::name);
    if (entry == Index().end() || entry->address != address) return std::nullopt;
    return entry->stamp.ReadIfWhole(FileOf(name));
}

void PictureStore::Keep(std::string_view name, std::string_view address, ByteView picture) {
    if (!IsPlainFileName(name)) return;
    std::vector<Entry>& index = Index();
    // The earlier entry goes first, so a name occurs once and a picture kept again moves to the
    // newest end.
    std::erase_if(index, [name](const Entry& entry) { return entry.name == name; });
    try {
        // Makes room for one more: at 300 entries the front one goes, and the push below brings
        // 299 back to 300.
        for (; index.size() >= kMostPictures; index.erase(index.begin())) Files::Delete(FileOf(index.front().name));
        // The picture is written before the index names it, so a failed write adds no entry.
        Files::Write(FileOf(name), picture, Files::Purpose::Replaceable);
        index.push_back({std::string(name), std::string(address), FileStamp::Of(picture)});
        WriteIndexFile(ToJSON(index));
    } catch (const FileError& error) {
        Log::Warning(error.what());
    }
}

std::vector<PictureStore::Entry>& PictureStore::Index() {
    if (!index_) {
        const JSONObject stored = ReadIndexFile();
        index_ = FromJSON<std::vector<Entry>>(stored);
        // These names become paths in FileOf, so they must pass the same test as the names given
        // to Keep.
        std::erase_if(*index_, [](const Entry& entry) { return !IsPlainFileName(entry.name); });
    }
    return *index_;
}

}  // namespace gh
