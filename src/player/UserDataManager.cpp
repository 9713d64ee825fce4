/*
 * Holds the preferences of the device and of several accounts in memory and carries them to and
 * from two files. Load reads every stored account into one dictionary and picks the current key;
 * Save writes that whole dictionary back, so an account that was never read would be lost from the
 * file. Renaming, deleting and trimming change the dictionary first and save afterwards. The
 * power-up settings and the decks bypass the files: the game server's JSON fills them and one
 * request uploads them.
 */
#include "player/UserDataManager.h"

#include <algorithm>
#include <memory>
#include <optional>
#include <string>

#include "core/QFDictionary.h"
#include "core/UtilText.h"
#include "data/GameCachePath.h"
#include "engine/base/PerRun.h"
#include "features/growth/UnitPowerupSettingInfo.h"
#include "features/parties/UserDeckData.h"
#include "net/QFNetwork.h"
#include "player/PreferenceFile.h"
#include "player/UserCommonData.h"
#include "player/UserData.h"
#include "player/requests/QFReqClientSaveUpdate.h"

namespace gh {
namespace {

constexpr int kMostAccounts = 5;
constexpr std::string_view kCommonDataMember = "UserCommonData";

struct Preferences {
    PreferenceFile deviceFile, accountFile;
    std::optional<UserCommonData> m_UserCommonData;
    // Held by pointer, so a UserData keeps its address when its account gets another key.
    QFDictionary<std::string, std::unique_ptr<UserData>> m_UserDataDic;
    // Can name a record that was deleted; it changes only in Load and MoveUserDataByNickname.
    std::string currentKey;
    UserDeckData m_UserDeckData;
    UnitPowerupSettingInfo m_UnitPowerupSetting;
};

Preferences& Held() {
    return PerRun<Preferences>();
}

// The account's record; a new one is added last.
UserData& RecordOf(std::string_view key) {
    auto& records = Held().m_UserDataDic;
    const auto* record = records.Find(key);
    return record ? **record : *records.Add(key, std::make_unique<UserData>());
}

// Never the one that is playing: another server's clock may run behind those of the older logins.
std::string LongestAwayAccount() {
    auto accounts = Held().m_UserDataDic.Keys();
    // At least one other account must remain, as the minimum of an empty range is undefined. The
    // caller asks only when there are six or more, which leaves five to compare.
    std::erase(accounts, Held().currentKey);
    return std::ranges::min(accounts, {}, [](const std::string& key) { return RecordOf(key).lastConnectTime(); });
}

}  // namespace

void SavePreferences(Saves what) {
    switch (what) {
        case Saves::Account:
        case Saves::AccountIfChanged: return UserDataManager::Save();
        case Saves::Device: return UserDataManager::SaveCommonData();
        case Saves::Later: return;
    }
}

// --- The device

void UserDataManager::LoadCommon() {
    const JSONObject file = Held().deviceFile.Read(GameCachePath::GameCachePath_CommonData());
    auto& record = Held().m_UserCommonData;
    // A repeated load reads into the existing record, so references handed out by CommonData stay
    // valid.
    if (!record) record.emplace();
    if (const JSONRef text = file[kCommonDataMember]) record->SetJSONString(text.Str());
}

UserCommonData& UserDataManager::CommonData() {
    if (!Held().m_UserCommonData) LoadCommon();
    return *Held().m_UserCommonData;
}

void UserDataManager::SaveCommonData() {
    const auto file = JSONObject::Object({{kCommonDataMember, CommonData().GetJSONString()}});
    Held().deviceFile.Write(file);
}

// --- Accounts

void UserDataManager::Load(std::string_view username) {
    const JSONObject file = Held().accountFile.Read(GameCachePath::GameCachePath_UserData());
    for (const auto [key, text] : file.Members()) RecordOf(key).SetJSONString(text.Str());

    Held().currentKey = AccountKey(username);
    RecordOf(Held().currentKey);
}

Ref<UserData> UserDataManager::CurrentUserData() {
    // Looks up without RecordOf, which would add a record for a key that has none.
    return Held().m_UserDataDic[Held().currentKey].get();
}

void UserDataManager::Save() {
    SaveCommonData();
    auto file = JSONObject::Object();
    for (const auto& account : Held().m_UserDataDic) file.AddField(account.Key, account.Value->GetJSONString());
    Held().accountFile.Write(file);
}

void UserDataManager::CheckUserDataCount() {
    auto& records = Held().m_UserDataDic;
    // One call drops one account: seven records become six.
    if (records.Count() > kMostAccounts) records.Remove(LongestAwayAccount());
    Save();
}

void UserDataManager::MoveUserDataByNickname(std::string_view new_name) {
    if (new_name.empty()) return;
    auto& records = Held().m_UserDataDic;
    if (auto* guest = records.Find(GUESTPLAYERNAME)) {
        // Taken out before Remove, which would destroy the record with its entry. A record already
        // stored under the new name gives way to the guest's.
        auto record = std::move(*guest);
        records.Remove(GUESTPLAYERNAME);
        records.Remove(new_name);
        records.Add(new_name, std::move(record));
    }
    Held().currentKey = new_name;
    RecordOf(new_name);
    Save();
}

void UserDataManager::DeleteUserDataByNickname(std::string_view name) {
    // Deleting the current account leaves currentKey as it is, so there is no current record until
    // a load or a rename creates one.
    if (!name.empty() && Held().m_UserDataDic.Remove(name)) Save();
}

// --- Kept by the game server

UnitPowerupSettingInfo& UserDataManager::UnitPowerupSetting() {
    return Held().m_UnitPowerupSetting;
}

UserDeckData& UserDataManager::CurrentUserDeckData() {
    return Held().m_UserDeckData;
}

void UserDataManager::LoadUnitPowerupSetting(JSONRef data) {
    UnitPowerupSetting().SetData(data);
}

void UserDataManager::LoadDeck(JSONRef data) {
    CurrentUserDeckData().SetJSONStringforDeck(data.Print());
}

void UserDataManager::SaveUserDataSetting() {
    QFNetwork::RequestPacketByUnLock<QFReqClientSaveUpdate>(
        Util::Base64Encode(UnitPowerupSetting().GetData().Print()),
        Util::Base64Encode(CurrentUserDeckData().GetJSONStringforDeck()));
}

}  // namespace gh
