#include "features/worldboss/BossRaidInfo.h"

namespace gh {

BossRaidInfo::BossRaidInfo() {
    AddSubDB({.notify = NoticeOf(&ViewObserver::UpdateBossDB_State), .updateMaxTimer = 600});    // State
    AddSubDB({.notify = NoticeOf(&ViewObserver::UpdateBossDB_MatchList)});                       // MatchBossList
    AddSubDB({.notify = NoticeOf(&ViewObserver::UpdateBossDB_Rank, 0), .updateMaxTimer = 600});  // RankTop
    AddSubDB({.notify = NoticeOf(&ViewObserver::UpdateBossDB_Rank, 1), .updateMaxTimer = 600});  // RankFriend
}

}  // namespace gh
