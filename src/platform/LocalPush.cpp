#include "platform/LocalPush.h"

#include <algorithm>
#include <utility>

#include "app/Game.h"
#include "data/schema/ClientRows.h"
#include "data/schema/ExploreRows.h"
#include "data/schema/GhRSC.h"
#include "data/schema/QFPushType.h"
#include "data/schema/ShopRows.h"
#include "engine/device/DeviceClock.h"
#include "engine/text/DateTime.h"
#include "engine/text/Format.h"
#include "features/arena/RankData.h"
#include "features/events/UserEventStat.h"
#include "features/packages/PackageInstance.h"
#include "features/tower/TowerInfoDB.h"
#include "features/worldboss/BossRaidInfo.h"
#include "features/worldraid/WorldRaidManager.h"
#include "net/QFNetwork.h"
#include "net/QFServerManager.h"
#include "player/UserData.h"
#include "player/UserDataManager.h"
#include "player/UserStat.h"
#include "player/screens/OptionLimitTimer.h"
#include "player/screens/OptionPushSettingPopupState.h"
#include "ui/LocalizedText.h"

namespace gh {
namespace {

using enum PushManager::PUSH_TYPE;

constexpr int64_t kDay = DateTime::kSecondsPerDay;
constexpr int64_t kComebackPeriod = 10 * kDay;

int64_t SecondsTo(int64_t serverTime) {
    return serverTime - QFNetwork::EstimatedCurrentServerTime();
}

int64_t UntilFull(int32_t points, int32_t limit, int32_t untilNextPoint, int32_t secondsPerPoint) {
    if (points >= limit) return 0;
    return untilNextPoint + (int64_t{limit} - points - 1) * secondsPerPoint;
}

// The package has it twice: as a ticket for China, and as the hero itself for the others.
bool IsHeroSummon(const Shop* goods) {
    using enum QFGoodsType::Type;
    return goods && goods->Currency() == Shop::CurrencyType::Crystal &&
           goods->Type() == (QFServerManager::IsChinaServer() ? UNIT_TICKET : UNIT_APPOINT);
}

std::optional<int64_t> NextSummonOf(const PackageInstance& package) {
    if (!package.RSC()) return {};
    for (const PackageItem& item : package.RSC()->itemList) {
        const auto offer = package.GetItemInfo(item.currency_id);
        if (IsHeroSummon(offer.ShopRSC())) return offer.update_time;
    }
    return {};
}

// Of several packages that summon a hero, the last counts.
int64_t UntilFreeSummon() {
    int64_t seconds = 0;
    for (const auto& package : PackageInstance::GetPackageInstance(Package::PackageType::FreeCoolTime)) {
        if (const auto next = NextSummonOf(*package)) seconds = SecondsTo(*next);
    }
    return seconds;
}

// One that is over already, and waits for the player, gives way to any that is not.
const Explore* SoonestExploration() {
    const auto order = [](const Explore& row) { return std::pair(SecondsTo(row.time) <= 0, row.time); };
    const Explore* soonest = nullptr;
    for (const auto& [id, row] : Game::RSC().explore->dic) {
        if (row.state != Explore::State::Exploring) continue;
        if (!soonest || order(row) < order(*soonest)) soonest = &row;
    }
    return soonest;
}

int64_t UntilComebackReward(int32_t absence) {
    const UserEventStat& event = UserEventStat::MyEventStat();
    const int64_t period = event.Reward_Time_Finish - event.Reward_Time_Start;
    if (event.Reward_Time_Finish < event.Connect_Time || period == 0) return absence;
    if (event.Connect_Time < event.Reward_Time_Start || period != kComebackPeriod) return 0;
    return event.Reward_Time_Finish - event.Connect_Time + absence;
}

int64_t UntilDue(PushManager::PUSH_TYPE type, const PushMsgInfo& row, int32_t forcedPushAfter) {
    const UserStat& stat = UserStat::MyStat();
    switch (type) {
        case AP_RECHARGED:
            return UntilFull(stat.Energy(), stat.EnergyDefaultLimit(), stat.APRemainTime(), stat.EnergyPlusTime);
        case BP_RECHARGED: return UntilFull(stat.BP(), UserStat::BPDefaultLimit, stat.BPRemainTime(), stat.BPPlusTime);
        case TOWER_END: return SecondsTo(stat.tower_info->TowerResetTime());
        case ARENA_END: return RankData::Instance().league.Left();
        case BOSSRAID_END: return BossRaidInfo::Instance().league.Left();
        case SUMMON_HERO: return UntilFreeSummon();
        case SPECIAL_GIFT: return forcedPushAfter;
        case EXPLORE_END: {
            const Explore* exploration = SoonestExploration();
            return exploration ? SecondsTo(exploration->time) : 0;
        }
        case REWARD_RETURN_USER: return UntilComebackReward(row.push_after);
        case WORLDRAID_END: return Game::worldRaidManager().worldRaidTimeDB.LeagueEndRemainTime();
    }
    return 0;
}

// Whether a notification after so many seconds would leave the player's quiet hours alone. They are kept on the
// server's clock, and the phone rings by its own.
bool IsResgister(int64_t after, QFPushType::REGISTER_TYPE registerType) {
    const Ref<UserData> account = UserDataManager::CurrentUserData();
    if (registerType == QFPushType::REGISTER_TYPE::NONE_PUSH_TIME) return true;
    if (!account || !account->IsPushDoNotDisturb()) return true;

    const int64_t start = OptionLimitTimer::IntoOneDay(int64_t{account->pushDoNotDisturbStartTime()} +
                                                       OptionPushSettingPopupState::GetDiffTime(false));
    int64_t end = start + account->pushDoNotDisturbInterval();
    if (end > kDay) end -= kDay;

    const int64_t timeOfDay = (DeviceClock::Now().SecondOfDay() + after) % kDay;
    const bool isBetween = std::min(start, end) <= timeOfDay && timeOfDay <= std::max(start, end);
    const bool crossesMidnight = start > end;
    return isBetween == crossesMidnight;
}

}  // namespace

std::optional<LocalPush> LocalPush::For(PushManager::PUSH_TYPE type, int32_t forcedPushAfter) {
    const PushMsgInfo* row = Game::RSC().push_msg_info->GetMsgInfo(static_cast<int32_t>(type));
    const PushMsg* words = row ? row->GetMsg(LocalizedText::GetLanguageCode()) : nullptr;
    if (!words) return {};

    LocalPush push{words->title.value_or(""), words->msg.value_or(""), UntilDue(type, *row, forcedPushAfter)};
    if (forcedPushAfter == 0) push.after += row->push_after;
    if (push.after <= 0 || !IsResgister(push.after, QFPushType::REGISTER_TYPE{row->push_type})) return {};

    if (const Explore* exploration = type == EXPLORE_END ? SoonestExploration() : nullptr)
        push.text = Format(push.text, exploration->field_name);
    return push;
}

}  // namespace gh
