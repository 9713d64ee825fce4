#include "features/events/FloraEventData.h"

#include "app/AtLogout.h"
#include "app/Game.h"
#include "data/schema/EventRows.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "net/replies/Reading.h"
#include "player/UserStat.h"

namespace gh {
namespace {

const AtLogout floraEvent([] { UserStat::MyStat().floraEventData = nullptr; });

}  // namespace

FloraEventData& FloraEventData::Mine() {
    return CommonPacket::GivenOrNew(UserStat::MyStat().floraEventData);
}

int32_t FloraEventData::FloraPointLimit() {
    return Game::RSC().general->monthly_event_exchange_max;
}

const MonthlyEventReward& FloraEventData::PrizeOf(int32_t prize) {
    return Game::RSC().monthly_event_reward->tDic.At(prize);
}

bool FloraEventData::IsClaimable(int32_t prize) const {
    return round.IsClaimable(prize, PrizeOf(prize).exchange_amount);
}

bool FloraEventData::Rewardable() const {
    for (int32_t prize = 1; prize <= std::ssize(round.date_reward_array); ++prize) {
        if (IsClaimable(prize)) return true;
    }
    return false;
}

}  // namespace gh
