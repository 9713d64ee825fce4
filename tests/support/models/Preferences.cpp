#include "player/UserData.h"
#include "player/UserDataManager.h"
#include "support/ClientModel.h"

namespace gh {
namespace {

// What the device remembers, such as what is new no more. The start itself sets the rest.
const ClientModel preferences("preferences", [] {
    const auto data = UserDataManager::CurrentUserData();
    auto told = JSONObject::Parse(data ? data->GetJSONString() : "{}");
    for (const std::string_view key :
         {"lastConnectTime", "refreshTime", "game_guide_noti", "showOnToday", "levelUpPack1EndTime",
          "levelUpPack2EndTime", "packageCollectionShowNew",
          // These reach the file with the next save of anything.
          "enable_friendskill_normal", "enable_friendskill_equipment", "enable_friendskill_jewel",
          "enable_friendskill_pet", "enable_friendskill_mythology_equipment", "automatic_change_slot_info"})
        told.RemoveField(key);
    return told;
});

}  // namespace
}  // namespace gh
