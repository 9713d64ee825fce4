#include "platform/QFReqVanePRZCheck.h"

#include "net/QFNetwork.h"
#include "platform/DeviceInfo.h"
#include "platform/QFReqVanePRZRegist.h"
#include "player/PlayerInfo.h"
#include "player/UserStat.h"
#include "player/screens/AccountChangePopupState.h"

namespace gh {

void QFReqVanePRZCheck::MakePacket(JSONObject& json) {
    json.AddField("guest_uid", PlayerInfo::guest_uid);
    json.AddField("did", DeviceInfo::vid);
    json.AddField("candidate_uid", PlayerInfo::candidate_uid);
}

void QFReqVanePRZCheck::ReceivePacket(JSONRef json, QFNetResult& /*netResult*/) {
    if (json["exist"].Int32() != 1) {
        QFNetwork::RequestPacket<QFReqVanePRZRegist>(PlayerInfo::guest_uid);
        return;
    }
    AccountChangePopupState::OpenPopup(ParserSub__user_data(json["guest_user_data"]),
                                       ParserSub__user_data(json["ambrel_user_data"]),
                                       json["is_rewarded"].Int32() == 1);
}

AccountInfo QFReqVanePRZCheck::ParserSub__user_data(JSONRef userData) {
    return {.level = userData["user_level"].Int32(),
            .gold = userData["gold"].Int32(),
            .crystal = UserStat::CrystalsOf(userData),
            .heroCount = userData["total_unit_count"].Int32()};
}

}  // namespace gh
