/*
 * Decides which booster applies to a type of goods at the estimated server time. Bought boosters
 * live in tBoostersDic and events in EventDB; the two Final getters put a running event before the
 * bought booster. Expiry is tested at each read, so a booster that has run out keeps its stored
 * ratio but reads as 0.
 */
#include "features/events/EventDB.h"
#include "net/QFNetwork.h"
#include "player/UserStat.h"

namespace gh {
namespace {

using Goods = QFGoodsType::Type;
using Event = EventInstance::EventType;

// Turns an event's target into the tenths of a bought ratio: a target of 2 becomes 20.
constexpr int32_t kTenths = 10;

Event EventOf(Goods booster) {
    switch (booster) {
        case Goods::BOOSTER_EFARMING: return Event::BOOSTER_EFARMING;
        case Goods::BOOSTER_JFARMING: return Event::BOOSTER_JFARMING;
        case Goods::BOOSTER_EXPERIENCE: return Event::BOOSTER_EXP;
        case Goods::BOOSTER_GOLD: return Event::BOOSTER_GOLD;
        default: return Event::NONE;
    }
}

const EventInstance* RunningEvent(Goods booster) {
    const EventInstance* event = UserStat::GetEventRedirectGoodsType(booster);
    const int64_t now = QFNetwork::EstimatedCurrentServerTime();
    // Both ends count: an event still runs at date_end itself, while a bought booster is already
    // over at its finish_time.
    return event && event->date_start <= now && now <= event->date_end ? event : nullptr;
}

}  // namespace

bool UserStat::BoosterInfo::IsbActive() const {
    return QFNetwork::EstimatedCurrentServerTime() < finish_time;
}

bool UserStat::IsBooster(Goods type) {
    return EventOf(type) != Event::NONE;
}

UserStat::BoosterInfo& UserStat::Booster(Goods type) {
    // An entry that exists is left alone; a new one has finish_time 0 and so is inactive.
    return tBoostersDic.try_emplace(type, BoosterInfo{.boosterType = type}).first->second;
}

int32_t UserStat::GetBoosterRatio(Goods type) {
    const BoosterInfo& booster = Booster(type);
    return booster.IsbActive() ? booster.ratio : 0;
}

void UserStat::SetBoosterRatio(Goods type, int32_t value) {
    Booster(type).ratio = std::clamp(value, 0, boosterratioLimit);
}

int64_t UserStat::GetBoosterFinishTime(Goods type) {
    return Booster(type).finish_time;
}

void UserStat::SetBoosterFinishTime(Goods type, int64_t time) {
    Booster(type).finish_time = std::max<int64_t>(time, 0);
}

const EventInstance* UserStat::GetEventRedirectGoodsType(Goods type) {
    return IsBooster(type) ? EventDB::Instance().eventDic.Find(EventOf(type)) : nullptr;
}

int32_t UserStat::GetBoosterRatioFinal(Goods type) {
    const EventInstance* event = RunningEvent(type);
    return event ? event->target * kTenths : GetBoosterRatio(type);
}

int64_t UserStat::GetBoosterFinishTimeFinal(Goods type) {
    // A bought booster as strong as the event shows its own end.
    const EventInstance* event = RunningEvent(type);
    // With a target of 2 and an active bought ratio of 20, the bought end is returned. Once that
    // booster expires its ratio reads 0, and date_end is returned instead.
    return event && event->target * kTenths != GetBoosterRatio(type) ? event->date_end : GetBoosterFinishTime(type);
}

}  // namespace gh
