#include "features/summons/requests/QFReqMarketSummonMarketBuy.h"

#include <vector>

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "features/chat/QFChatUI.h"
#include "features/collection/requests/SummonMissionRequests.h"
#include "features/guild/GuildMissionManager.h"
#include "features/items/QFTicketManager.h"
#include "features/items/requests/QFReqTicketChange.h"
#include "features/items/screens/StoreHousePopupState.h"
#include "features/summons/screens/FragmentSummonDisplayPopupState.h"
#include "net/QFNetwork.h"
#include "net/replies/PlayerGains.h"
#include "net/replies/Reading.h"
#include "player/UserStat.h"

namespace gh {
namespace {

using enum QFGoodsType::Type;

void GainHeroes(JSONRef heroes) {
    CommonPacket::BeginUnitList();
    for (const JSONRef json : CommonPacket::Elements(heroes)) {
        const auto hero = CommonPacket::GainUnit(json);
        FragmentSummonDisplayPopupState::OpenPopup(hero->id);
        QFChatUI* chat = QFChatUI::IsbNotificationUnit(*hero) ? QFChatUI::Instance() : nullptr;
        if (chat) chat->SendNotify(hero, QFChatUI::GotType::Ticket);
    }
    CommonPacket::EndUnitList(UserStat::MyStat().Userid, /*isSummonMission=*/true);
}

void FinishTickets(QFNetResult& result) {
    if (!result.isSucces || !Game::IsStackedSubGameState(StoreHousePopupState::kId)) return;
    Game::Popup<StoreHousePopupState>().Refresh();
    GuildMissionManager::ReportDeed(
        QFGuild::MISSION_TYPE::GET_HERO,
        {{QFGuild::CONDITION_TYPE::MENU_INDEX, QFGuild::MENU_INDEX_VALUE::HERO_TICKET_FRAGMENT_SUMMON}});
}

void UseTickets(JSONRef tickets) {
    std::vector<int64_t> ids;
    for (const JSONRef json : CommonPacket::Elements(tickets)) {
        if (const auto ticket = QFTicketManager::AddTicketByJSON(UNIT_TICKET, json)) ids.push_back(ticket->id);
    }
    if (!ids.empty()) QFNetwork::RequestPacket<QFReqTicketChange>(ids)->delSuccessCallback = FinishTickets;
}

}  // namespace

void QFReqMarketSummonMarketBuy::ReceivePacket(JSONRef json, QFNetResult& netResult) {
    const auto type = json["summon_type"].Enum<QFGoodsType::Type>();
    if (type == UNIT_APPOINT || type == UNIT_APPOINT_FIXED) GainHeroes(json["summon_unit_list"]);
    if (type == UNIT_TICKET) UseTickets(json["summon_ticket_list"]);
    if (!json["internal_event_summon_mission_user_info"].IsNull())
        QFReqEventSummonMissionState::ReqEventSummonMissionState(json, netResult);
}

}  // namespace gh
