#include "features/summons/ScrollExchange.h"

#include "app/Game.h"
#include "core/UtilTime.h"
#include "data/schema/GeneralRows.h"
#include "features/items/QFTicketManager.h"
#include "features/summons/requests/QFReqTicketUnitChange.h"
#include "features/summons/screens/UnitTicketChangePopupState.h"
#include "net/QFNetwork.h"
#include "player/UserStat.h"
#include "ui/GameUI.h"
#include "ui/widgets/CurrencyText.h"

namespace gh {

namespace {

constexpr int32_t kHeroPoints = 101;

}  // namespace

int32_t ScrollExchange::Points() {
    return UserStat::MyStat().GetStateResourceCount(QFGoodsType::Type::GACHA_POINT, kHeroPoints);
}

int32_t ScrollExchange::Price() {
    return Game::RSC().general->shop_unit_summon_change_count;
}

int32_t ScrollExchange::AffordableCount() {
    return Price() > 0 ? Points() / Price() : 0;
}

void ScrollExchange::TellPrice(GameObject& caption, int32_t count) {
    CurrencyText::TellOn(caption, QFGoodsType::Type::GACHA_POINT, count * Price(), kHeroPoints);
}

bool ScrollExchange::Exchange(int32_t count) {
    if (AffordableCount() < count) {
        GameUI::ToastPopupMessegeWithTextID("UnitTicketChangePopupState_CannotExchangeNotEnoughPoint");
        return false;
    }
    QFNetwork::RequestPacket<QFReqTicketUnitChange>(count);
    return true;
}

void ScrollExchange::ReadPool(JSONRef pool) {
    if (pool.IsNull()) return;
    TicketDB::Instance().ticket_change_update_time = Util::StringToTimeStamp(pool["date_update"].Str());
    // Only prizes in their places count.
    int32_t index = 0;
    for (const auto& [key, prize] : pool["ticket_list"].Members()) {
        if (key == std::to_string(++index)) QFTicketManager::SetTicketChangeInfo(prize, index);
    }
    if (Game::IsStackedSubGameState(UnitTicketChangePopupState::kId))
        Game::Popup<UnitTicketChangePopupState>().UpdateInfo();
}

}  // namespace gh
