#include "features/worldboss/BossRaidInfo.h"

#include <algorithm>

#include "app/AtLogout.h"
#include "app/Game.h"
#include "battle/setup/BattleInfo.h"
#include "core/UtilTime.h"
#include "core/UtilTimeText.h"
#include "data/GeneralData.h"
#include "data/schema/DungeonRows.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "data/schema/RaidRows.h"
#include "features/achievements/AchievementInstance.h"
#include "features/achievements/AchievementManager.h"
#include "features/stages/DungeonDB.h"
#include "net/QFNetwork.h"
#include "ui/GameUI.h"

namespace gh {
namespace {

// These outlast the end of a league.
const AtLogout registered([] {
    BossRaidInfo& boss = BossRaidInfo::Instance();
    boss.MyInfo = {};
    boss.brank_reward = false;
    boss.rank_reward_type = boss.rank_reward_quantity = 0;
});

int32_t ClearingOf(int32_t boss) {
    const GeneralProtocol& general = *Game::RSC().general;
    switch (boss) {
        case BossRaidInfo::MON: return general.boss_1_clear_achievement_id;
        case BossRaidInfo::TUES: return general.boss_2_clear_achievement_id;
        case BossRaidInfo::WED: return general.boss_3_clear_achievement_id;
        case BossRaidInfo::THUR: return general.boss_4_clear_achievement_id;
        case BossRaidInfo::FRI: return general.boss_5_clear_achievement_id;
        default: return 0;
    }
}

}  // namespace

BossRaidInfo::BossRaidInfo() {
    AddSubDB({.notify = NoticeOf(&ViewObserver::UpdateBossDB_State), .updateMaxTimer = 600});    // State
    AddSubDB({.notify = NoticeOf(&ViewObserver::UpdateBossDB_MatchList)});                       // MatchBossList
    AddSubDB({.notify = NoticeOf(&ViewObserver::UpdateBossDB_Rank, 0), .updateMaxTimer = 600});  // RankTop
    AddSubDB({.notify = NoticeOf(&ViewObserver::UpdateBossDB_Rank, 1), .updateMaxTimer = 600});  // RankFriend
}

void BossRaidInfo::Init() {
    AbstractDB::Init();
    raid_list.clear();
    rank_global.clear();
    rank_friend.clear();
}

void BossRaidInfo::NotifyViewObserver_State_Noti() {
    TellObservers(&ViewObserver::UpdateBossDB_State_Noti);
}

BossRaidInfo::PLAY_STATE BossRaidInfo::GetPlayState() const {
    const bool waitsForLeague = league.UntilStart() > 0;
    if (IsPlayable()) return waitsForLeague ? PLAY_STATE::LEAGUE_WAIT : PLAY_STATE::IN_LEAGUE;
    return waitsForLeague && league.UntilSettled() > 0 ? PLAY_STATE::IN_ACCOUNT : PLAY_STATE::ACCOUNT_WAIT;
}

int32_t BossRaidInfo::WeekID() {
    return static_cast<int32_t>(QFNetwork::LocalServerDateTimeWithTimeZone().Weekday());
}

int32_t BossRaidInfo::RemainBossSeconds() {
    constexpr int32_t kEarlierOnSaturday = 60 * 60;
    const int32_t left = Util::GetRemainTimeToTodayMidnight(QFNetwork::LocalServerTimeWithTimeZone());
    return WeekID() == SAT ? left - kEarlierOnSaturday : left;
}

std::string BossRaidInfo::RemainBossTime() {
    return Util::TimeStampToFullyTimeString(std::max(RemainBossSeconds(), 0));
}

void BossRaidInfo::SetTries(JSONRef json) {
    GeneralData& general = GeneralData::GetGeneralData();
    general.world_boss_max_try_count = json["try_count_max"].Int32Or(general.world_boss_max_try_count);
    general.worldbossInfo.RemainBossTryCount = general.world_boss_max_try_count - json["try_count"].Int32();
    general.worldbossInfo.toldDay = QFNetwork::LocalServerDateTimeWithTimeZone().DayOfYear();
}

std::shared_ptr<BossRaidItem> BossRaidInfo::GetRaidItem(int32_t index) const {
    const auto boss = std::ranges::find(raid_list, index, &BossRaidItem::Index);
    return boss == raid_list.end() ? nullptr : *boss;
}

void BossRaidInfo::SetRaidItem(int32_t index, int32_t state, int32_t highScore, int32_t bestHighScore,
                               int32_t startWave) {
    auto boss = GetRaidItem(index);
    if (!boss) boss = raid_list.emplace_back(std::make_shared<BossRaidItem>());
    boss->Index = index;
    boss->State = state;
    boss->HighScore = highScore;
    boss->BestHighScore = bestHighScore;
    boss->StartWave = startWave;
}

int32_t BossRaidInfo::BossRscID(int32_t index) {
    const Stage* stage = DungeonDB::Instance().dungeonSet.GetDungeonStage(Game::RSC().boss_raid->GetStageID(index));
    return stage ? stage->boss : 0;
}

bool BossRaidInfo::HasBeaten(int32_t weekId) {
    const BossRaidItem* current = BattleInfo::CurrentBossRaidItem.get();
    const int32_t boss = weekId != SAT ? weekId : current ? current->Index : 0;
    const AchievementInstance* clearing = AchievementManager::GetAchievementByRscId(ClearingOf(boss));
    return clearing && clearing->Rewardable();
}

bool BossRaidInfo::IsBossRaidAutoBattle(int32_t weekId) {
    if (HasBeaten(weekId)) return true;
    GameUI::ToastPopupMessegeWithTextID("PartySelectUIPopupState_WorldBossAutoPlayNotUse");
    return false;
}

std::vector<std::shared_ptr<BossRaidUserInfo>> BossRaidInfo::GetRankerInfoByPUID(int64_t platformId) const {
    std::vector<std::shared_ptr<BossRaidUserInfo>> found;
    for (const auto* ranking : {&rank_global, &rank_friend})
        std::ranges::copy_if(*ranking, std::back_inserter(found),
                             [platformId](const auto& ranker) { return ranker->platform_uid == platformId; });
    return found;
}

}  // namespace gh
