#include "platform/LoginKeys.h"

#include <string>

#include "app/AtLogout.h"
#include "engine/io/StoredPreferences.h"
#include "engine/text/Parse.h"
#include "platform/DeviceInfo.h"
#include "player/PlayerInfo.h"

namespace gh::LoginKeys {
namespace {

const AtLogout registered([] {
    for (const auto key : {kLastUid, kLastSessionKey, kLastVid}) StoredPreferences::DeleteKey(key);
});

}  // namespace

int64_t StoredId(std::string_view key) {
    return TryParseNumber<int64_t>(StoredPreferences::GetString(key)).value_or(0);
}

void StoreId(std::string_view key, int64_t id) {
    StoredPreferences::SetString(key, std::to_string(id));
}

void StoreLastLogin() {
    StoreId(kLastUid, PlayerInfo::socialInfo.uid);
    StoredPreferences::SetString(kLastSessionKey, DeviceInfo::sessionkey);
    StoreId(kLastVid, DeviceInfo::vid);
}

}  // namespace gh::LoginKeys
