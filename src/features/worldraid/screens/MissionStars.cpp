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

std::string MissionStars::InWords() const {
    int32_t used = 0, lit = 0;
    for (const GameObject* star : Object().Children()) {
        if (!star->ActiveSelf()) continue;
        ++used;
        if (star->Get("Star_Active").ActiveSelf()) ++lit;
    }
    return Format("{0} of {1} missions", lit, used);
}

}  // namespace gh
