#include "features/growth/requests/QFReqUnitAdvancesExchangeSoul.h"

#include "app/Game.h"
#include "features/growth/AdvancesSoulInfo.h"
#include "features/growth/screens/AdvancesSoulExchangeDisplayPopupState.h"
#include "features/items/screens/StoreHousePopupState.h"
#include "net/QFNetResult.h"
#include "player/UserStat.h"

namespace gh {

void QFReqUnitAdvancesExchangeSoul::MakePacket(JSONObject& json, int32_t soulRscId) {
    json.AddField("rsc_id", soulRscId);
}

void QFReqUnitAdvancesExchangeSoul::ReceivePacket(JSONRef json, QFNetResult& netResult) {
    UserStat::MyStat().advances_soul_info->SetJsonToData(json["unit_advances_soul_list"]);
    if (const JSONRef gain = json["unit_advances_soul_result"]; !gain.IsNull())
        AdvancesSoulExchangeDisplayPopupState::OnOpen(gain["rsc_id"].Int32(), gain["count"].Int32(),
                                                      netResult.RequestJSONData()["reqdata"]["rsc_id"].Int32());
    auto& storehouse = Game::Popup<StoreHousePopupState>();
    storehouse.UpdatePopup(StoreHouseUIItemList::ITEM_LIST_TYPE::NOTICE_ADVANCES);
    storehouse.UpdatePopup(StoreHouseUIItemList::ITEM_LIST_TYPE::ADVANCES);
}

}  // namespace gh
