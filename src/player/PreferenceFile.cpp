/*
 * Reads and writes one enciphered file of record texts. Read keeps the path and whether loading
 * succeeded, and Write depends on both, so it does nothing before a good Read. A member whose text
 * is no JSON object makes the next Write pass the old file to KeepUnreadable before replacing it.
 */
#include "player/PreferenceFile.h"

#include <algorithm>
#include <utility>

#include "core/FileUtil.h"
#include "core/JSONPrefsObject.h"
#include "engine/base/Log.h"
#include "engine/io/Files.h"
#include "net/QFSecManager.h"

namespace gh {
namespace {

bool IsBrokenRecord(JSONRef text) {
    return !JSONObject::Parse(text.Str()).IsObject();
}

}  // namespace

JSONObject PreferenceFile::Read(std::filesystem::path path) {
    path_ = std::move(path);
    JSONPrefsObject file(path_);
    mayWrite_ = Guarded("Reading the preferences", [&] {
        if (QFSecManager::FILES_KEY.empty()) QFSecManager::LoadKey();
        file.loadSecurity(QFSecManager::FILES_KEY, QFSecManager::FILES_IV);
    });
    holdsBrokenRecord_ = std::ranges::any_of(file, IsBrokenRecord);
    return file;
}

void PreferenceFile::Write(const JSONObject& records) {
    if (!mayWrite_) return;
    Guarded("Saving the preferences", [&] {
        if (holdsBrokenRecord_ && Files::Exists(path_)) FileUtil::KeepUnreadable(path_);
        // Cleared only once KeepUnreadable has returned; if that throws, the next Write tries
        // again.
        holdsBrokenRecord_ = false;

        JSONPrefsObject file(path_);
        file.Merge(records);
        file.saveSecurity(QFSecManager::FILES_KEY, QFSecManager::FILES_IV);
    });
}

}  // namespace gh
