#include <set>

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "core/QFDictionary.h"
#include "data/GeneralData.h"
#include "features/achievements/AchievementInstance.h"
#include "features/heroes/UnitManager.h"
#include "player/UserStat.h"
#include "support/ClientModel.h"

namespace gh {
namespace {

// A lasting one may count what the server sees by itself, and of which it tells when it is next asked.
JSONObject TellAchievement(const AchievementInstance& record) {
    auto told = JSONObject::Object({{"claimed", record.rewarded}, {"locked", !record.IsOpen()}});
    if (!record.Is(Achievement::CATEGORY::NORMAL)) told.AddField("count", record.do_cnt);
    return told;
}

const ClientModel achievements("achievements", [] {
    JSONObject told = ById(&Game::achievementInstanceDic(), TellAchievement);
    return told.AddField("points", UserStat::MyStat().AchievementPoint()), told;
});

// Until the first village, the client enters nobody by itself.
const ClientModel heroBook("hero book", [] {
    std::set<int32_t> kinds = GeneralData::GetGeneralData().CollectedRscIDs;
    if (Game::isFirstLoading) {
        for (const auto& hero : UnitManager::GetUnitDic(UserStat::MyStat().Userid)->Values())
            kinds.insert(hero->rsc_id);
    }
    auto told = JSONObject::Object();
    for (const int32_t kind : kinds) told.AddField(std::to_string(kind), true);
    return told;
});

}  // namespace
}  // namespace gh
