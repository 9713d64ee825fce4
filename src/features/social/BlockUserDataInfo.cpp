/*
 * Holds the block list in memory and converts it to and from one flat JSON object with numbered
 * fields. Adding and removing save through UserDataManager, while SetData fills the list without
 * saving.
 */
#include "features/social/BlockUserDataInfo.h"

#include <utility>

#include "player/UserDataManager.h"

namespace gh {

void BlockUserDataInfo::AddBlockUser(int64_t userId, std::string nickname, int64_t blockTime) {
    if (IsBlockUser(userId)) return;
    m_saveData.Add(userId, {std::move(nickname), blockTime});
    UserDataManager::Save();
}

void BlockUserDataInfo::RemoveBlockUser(int64_t userId) {
    if (m_saveData.Remove(userId)) UserDataManager::Save();
}

JSONObject BlockUserDataInfo::GetData() const {
    auto obj = JSONObject::Object();
    for (int place = 0; const auto& entry : m_saveData) {
        const std::string number = std::to_string(place++);
        obj.AddField("UserID_" + number, entry.Key);
        obj.AddField("NickName_" + number, entry.Value.NickName);
        obj.AddField("BlockTime_" + number, entry.Value.BlockTime);
    }
    return obj;
}

void BlockUserDataInfo::SetData(JSONRef obj) {
    // Count() covers the fields, three per player, so the loop outruns the players: with two
    // players, places 2 to 5 yield no user id and the check below skips them.
    for (int place = 0; place < obj.Count(); ++place) {
        const std::string number = std::to_string(place);
        const int64_t userId = obj["UserID_" + number].Int64();
        const JSONRef nickname = obj["NickName_" + number];
        const int64_t time = obj["BlockTime_" + number].Int64();
        if (userId != 0 && nickname && time != 0) m_saveData.Add(userId, {nickname.Str(), time});
    }
}

}  // namespace gh
