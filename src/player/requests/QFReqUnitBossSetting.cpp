#include "player/requests/QFReqUnitBossSetting.h"

#include <vector>

#include "features/chat/QFChatUI.h"
#include "features/guides/GuideQuestManager.h"
#include "features/social/QFSocial.h"
#include "features/social/User.h"
#include "net/QFNetResult.h"
#include "player/PlayerInfo.h"
#include "player/UserStat.h"

namespace gh {
namespace {

using enum VillageUnitManager::BOSS_SETTING_TYPE;

void TellFriendsOfNewRepresentative() {
    QFChatUI* chat = QFChatUI::Instance();
    if (!chat) return;
    std::vector<int64_t> platformIds;  // The chat server knows no others.
    for (const auto& user : QFSocial::Instance().Friends()) {
        if (user->platform_uid != 0) platformIds.push_back(user->platform_uid);
    }
    chat->SendSocialNotify_V2(platformIds, ChatType::RepresentUnitChange_V2);
}

}  // namespace

void QFReqUnitBossSetting::MakePacket(JSONObject& json, BOSS_SETTING_TYPE type, int64_t unitId) {
    json.AddField("setting_type", type);
    json.AddField("unit_id_representative", type == REPRESENTATIVE ? unitId : PlayerInfo::represent_unit_id);
    json.AddField("unit_id_list_town_party", PlayerInfo::villageUnit.GetJson());
}

void QFReqUnitBossSetting::ReceivePacket(JSONRef json, QFNetResult& netResult) {
    const JSONRef asked = netResult.RequestJSONData()["reqdata"], type = asked["setting_type"];
    if (!type || type.Enum<BOSS_SETTING_TYPE>() == REPRESENTATIVE) {
        PlayerInfo::represent_unit_id = asked["unit_id_representative"].Int64Or(PlayerInfo::represent_unit_id);
        GuideQuestManager::DoQuest(GuideQuest::QUEST_TYPE::CHANGE_REPRESENT_UNIT, 1);
        TellFriendsOfNewRepresentative();
    }
    PlayerInfo::villageUnit.SetJsonToData(json, UserStat::MyStat().Userid);
}

}  // namespace gh
