/*
 * Turns the server's answer about the legend event into a fresh record and puts it in place of the
 * player's old one. A claim takes the same path, then shows a toast, marks the missions and
 * fetches the message list, because the prize arrives by mail.
 */
#include "features/events/requests/QFReqEventBeLegendState.h"

#include <algorithm>
#include <utility>

#include "app/Game.h"
#include "data/schema/ArenaRows.h"
#include "data/schema/GhRSC.h"
#include "data/schema/QuestRows.h"
#include "engine/text/Format.h"
#include "features/achievements/AchievementManager.h"
#include "features/events/UserEventStat.h"
#include "features/shop/PurchaseReply.h"
#include "features/social/requests/QFReqMessageList.h"
#include "net/replies/GoodsState.h"
#include "net/replies/Reading.h"
#include "ui/GameUI.h"

namespace gh {

void QFReqEventBeLegendState::ReqEventBeLegendState(JSONRef json, QFNetResult&) {
    CommonPacket::ReadGoodsState(json);
    EventRound round = EventRound::Read(json, Game::RSC().belegend_reward->dic.Count());
    for (int32_t prize = 1; int64_t& claim : round.date_reward_array) {
        // Prizes count from 1, so the first entry of the array is read from date_reward_1 and the
        // second from date_reward_2. A negative time is kept as 0.
        const std::string key = Format("date_reward_{0}", prize++);
        claim = std::max<int64_t>(CommonPacket::TimeStamp(json[key]), 0);
    }
    // This must look at the round before the next step moves it away.
    if (round.isInitEvent) AchievementManager::DoAchievement(Achievement::PURPOSE_TYPE::BELEGEND_RESET_COUNT, 1);
    UserEventStat::MyEventStat().legend = std::move(round);
}

void QFReqEventBeLegendAction::ReceivePacket(JSONRef json, QFNetResult& netResult) {
    QFReqEventBeLegendState::ReqEventBeLegendState(json, netResult);
    TellPrizeInMail();
}

void QFReqEventBeLegendAction::TellPrizeInMail() {
    GameUI::ToastPopupMessegeWithTextID("QFReqEventBeLegendAction_SuccessGetRewardGoPostBox");
    PurchaseReply::MarkMissions();
    QFReqMessageList::Fetch();
}

}  // namespace gh
