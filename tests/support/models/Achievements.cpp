#include "app/Game.h"
#include "core/QFDictionary.h"
#include "data/GeneralData.h"
#include "features/achievements/AchievementInstance.h"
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

const ClientModel heroBook("hero book", [] {
    auto told = JSONObject::Object();
    for (const int32_t kind : GeneralData::GetGeneralData().CollectedRscIDs) told.AddField(std::to_string(kind), true);
    return told;
});

}  // namespace
}  // namespace gh
