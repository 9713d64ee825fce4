#include "data/GeneralData.h"
#include "features/worldboss/BossRaidInfo.h"
#include "features/worldboss/WorldBossInfo.h"
#include "support/ClientModel.h"

namespace gh {
namespace {

// A beginner's village asks for it, too, but the login only once the boss is open. The rank is missing: others go on
// fighting, and only the boss's screen asks how the player stands among them.
JSONObject TellWorldBoss() {
    if (!WorldBossInfo::IsBossOpen()) return JSONObject::Object({});
    const BossRaidInfo& info = BossRaidInfo::Instance();
    auto told = JSONObject::Object({{"tries", GeneralData::GetGeneralData().worldbossInfo.RemainBossTryCount},
                                    {"waiting reward", info.brank_reward}});
    for (const auto& boss : info.raid_list) {
        const std::string name = "boss " + std::to_string(boss->Index);
        told.AddField(name, JSONObject::Object({{"high", boss->HighScore}, {"best", boss->BestHighScore}}));
    }
    return told;
}

const ClientModel worldBoss("world boss", TellWorldBoss);

}  // namespace
}  // namespace gh
