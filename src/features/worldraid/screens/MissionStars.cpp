#include "features/worldraid/screens/MissionStars.h"

#include "app/Game.h"
#include "features/worldraid/WorldRaidManager.h"

namespace gh {

namespace {
const TemplateComponent<MissionStars> registered("MissionStars");
}

void MissionStars::Show(const std::function<bool(int32_t wave)>& isFulfilled) const {
    const auto& missions = Game::worldRaidManager().worldRaidDungeonInfo.MissionStateServer;
    auto mission = missions.begin();
    for (GameObject* star : Object().Children()) {
        const bool isUsed = mission != missions.end();
        star->SetActive(isUsed);
        if (isUsed) star->Get("Star_Active").SetActive(isFulfilled((mission++)->Key));
    }
}

}  // namespace gh
