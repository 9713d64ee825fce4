#include "player/UserData.h"
#include "player/UserDataManager.h"
#include "support/ClientModel.h"

namespace gh {
namespace {

// What the device remembers, such as what is new no more. The start itself sets the rest.
const ClientModel preferences("preferences", [] {
    const auto data = UserDataManager::CurrentUserData();
    auto told = JSONObject::Parse(data ? data->GetJSONString() : "{}");
    for (const std::string_view key : {"lastConnectTime", "refreshTime", "game_guide_noti", "showOnToday",
                                       "levelUpPack1EndTime", "levelUpPack2EndTime", "packageCollectionShowNew"})
        told.RemoveField(key);
    return told;
});

}  // namespace
}  // namespace gh
