/*
 * Holds the preferences as one JSON object in memory and mirrors it to an enciphered file. The
 * public functions go through Store::Get, which loads anew when the data folder changes; the
 * setters edit through Change, which ends in Save. What this run sees is in values_, what the file
 * holds in stored_, and unsaved_ tells that a change has yet to be written. Loading and writing
 * run under Guarded, whose answer decides whether the file is used and whether changes stay
 * unsaved.
 */
#include "engine/io/StoredPreferences.h"

#include <algorithm>
#include <tuple>
#include <utility>

#include "engine/base/Folders.h"
#include "engine/base/Log.h"
#include "engine/base/PerRun.h"
#include "engine/codes/AesCbc.h"
#include "engine/io/Files.h"
#include "engine/text/JSONObject.h"

namespace gh::StoredPreferences {
namespace {

constexpr std::string_view kValuesFile = "preferences.dat";  // a random vector, then the enciphered JSON object
constexpr std::string_view kKeyFile = "preferences.key";
constexpr std::string_view kDamagedFile = "preferences.damaged";
constexpr size_t kBlockSize = std::tuple_size_v<AesCbc::Block>;

AesCbc::Block FirstBlock(ByteView bytes) {
    // The bytes must hold at least one block, as first() does not check; the callers see to it.
    AesCbc::Block block;
    std::ranges::copy(bytes.first(kBlockSize), block.begin());
    return block;
}

class Store {
public:
    // The program names the data folder while it starts, possibly after a first look at the preferences.
    static Store& Get() {
        auto& store = PerRun<Store>();
        if (const auto& folder = Folders::Get().data; folder != store.folder_) {
            store = Store();
            // Set before Load, which builds its paths from it. It stays set when Load fails, so
            // the next call does not try again.
            store.folder_ = folder;
            store.usesFile_ = !folder.empty() && Guarded("reading the stored preferences", [&] { store.Load(); });
        }
        return store;
    }

    const JSONObject& Values() const { return values_; }

    template <class Edit>
    void Change(Edit edit) {
        const JSONObject before = values_;
        edit(values_);
        // Setting a value that is already there adds nothing to write, while an earlier change
        // that failed to reach the file stays pending.
        unsaved_ |= values_ != before;
        Save();
    }

    bool Save() {
        if (unsaved_ && usesFile_) unsaved_ = !Guarded("writing the stored preferences", [&] { Write(); });
        return !unsaved_;
    }

    bool TakeLoss() { return std::exchange(wasDamaged_, false); }

    bool IsKept(std::string_view key) {
        // When Save fails, this one value may still be in the file. If a=1 was written and then
        // b=2 could not be, a is kept and b is not. A key that is absent on either side counts as
        // not kept.
        return folder_.empty() || Save() || (stored_[key] && values_[key] && *stored_[key] == *values_[key]);
    }

private:
    void Load() {
        // Without a key file the key is empty; its size then makes Decipher give up and Write
        // create a new key.
        key_ = Files::Read(folder_ / kKeyFile).value_or(Bytes());
        const auto file = Files::Read(folder_ / kValuesFile);
        // Having no file yet is no damage: the run starts with an empty object.
        if (!file) return;
        if (auto values = Decipher(*file); values.IsObject()) {
            stored_ = values_ = std::move(values);
            return;
        }
        // Moving the file away keeps its bytes and frees the name for the next Write. If the move
        // throws, Load counts as failed and the file is not used in this run.
        std::filesystem::rename(folder_ / kValuesFile, folder_ / kDamagedFile);
        Log::Warning("The stored preferences were damaged and have been set aside.");
        wasDamaged_ = true;
    }

    JSONObject Decipher(ByteView file) const {
        // The empty answer is not a JSON object, so Load treats a missing key or a file that is
        // too short like any other damage.
        if (key_.size() != kBlockSize || file.size() < kBlockSize) return {};
        const auto plain = AesCbc(FirstBlock(key_), FirstBlock(file)).Decrypt(file.subspan(kBlockSize));
        return plain ? JSONObject::Parse(AsText(*plain)) : JSONObject();
    }

    void Write() {
        if (key_.size() != kBlockSize) {
            const Bytes key = SecureRandomBytes(kBlockSize);
            Files::Write(folder_ / kKeyFile, key);
            // Only now, after the key file is written: if that throws, the next Write makes
            // another key instead of enciphering with one that no file holds.
            key_ = key;
        }
        // A fresh vector for each write keeps equal values from giving equal files.
        Bytes file = SecureRandomBytes(kBlockSize);
        const Bytes cipher = AesCbc(FirstBlock(key_), FirstBlock(file)).Encrypt(AsBytes(values_.Print()));
        file.insert(file.end(), cipher.begin(), cipher.end());
        Files::Write(folder_ / kValuesFile, file);
        // Reached only when the file was written, which is what lets IsKept compare against it.
        stored_ = values_;
    }

    std::filesystem::path folder_;
    bool usesFile_ = false;  // A file that could not be read is never written over.
    bool unsaved_ = false;
    bool wasDamaged_ = false;
    Bytes key_;
    JSONObject values_ = JSONObject::Object();
    JSONObject stored_ = JSONObject::Object();  // What the file holds.
};

JSONRef Find(std::string_view key, JSONType type) {
    const auto value = Store::Get().Values()[key];
    return value && value.Type() == type ? value : JSONRef();
}

}  // namespace

std::string GetString(std::string_view key, std::string_view fallback) {
    return Find(key, JSONType::String).StrOr(fallback);
}

int32_t GetInt(std::string_view key, int32_t fallback) {
    return Find(key, JSONType::Number).Int32Or(fallback);
}

bool HasKey(std::string_view key) {
    return Store::Get().Values().HasField(key);
}

void SetString(std::string_view key, std::string_view value) {
    Store::Get().Change([&](JSONObject& values) { values.SetField(key, value); });
}

void SetInt(std::string_view key, int32_t value) {
    Store::Get().Change([&](JSONObject& values) { values.SetField(key, value); });
}

void DeleteKey(std::string_view key) {
    Store::Get().Change([&](JSONObject& values) { values.RemoveField(key); });
}

bool Save() {
    return Store::Get().Save();
}

bool IsKept(std::string_view key) {
    return Store::Get().IsKept(key);
}

bool TakeLoss() {
    return Store::Get().TakeLoss();
}

}  // namespace gh::StoredPreferences
