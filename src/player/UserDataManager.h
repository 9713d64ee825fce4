#pragma once

#include <string_view>

#include "engine/base/Ref.h"

namespace gh {

class JSONRef;
class UnitPowerupSettingInfo;
class UserCommonData;
class UserData;
class UserDeckData;

// Keeps the preferences: the device's and those of the last five accounts in two enciphered files, and two records
// that the game server stores for the account. A logout forgets nothing.
class UserDataManager {
public:
    // The account key of a player who has no nickname yet.
    static constexpr std::string_view GUESTPLAYERNAME = "QuillfenTutorialPlayer";
    static std::string_view AccountKey(std::string_view username [[clang::lifetimebound]]) {
        return username.empty() ? GUESTPLAYERNAME : username;
    }

    // --- The device

    static void LoadCommon();
    static UserCommonData& CommonData();  // Loaded now, if it has not been.
    static void SaveCommonData();

    // --- Accounts

    // Reads the account file and makes that account the current one.
    static void Load(std::string_view username);
    // None before the first login and after the account was deleted.
    static Ref<UserData> CurrentUserData();
    static void Save();  // Both files.

    static void CheckUserDataCount();  // Drops the account that was away longest when there are more than five.
    static void MoveUserDataByNickname(std::string_view new_name);
    static void DeleteUserDataByNickname(std::string_view name);

    // --- Kept by the game server

    static UnitPowerupSettingInfo& UnitPowerupSetting();
    static UserDeckData& CurrentUserDeckData();
    static void LoadUnitPowerupSetting(JSONRef data);
    static void LoadDeck(JSONRef data);
    static void SaveUserDataSetting();  // Uploads both.
};

}  // namespace gh
