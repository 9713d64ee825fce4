/*
 * Sends out the bolts under an effect, either one for each shot of a volley or a single one that
 * hops between targets. Awake gathers the bolts, the two launching methods list those that fly,
 * and the routine polls that list until none is on its way. ClearBullet brings the fired ones
 * home.
 */
#include "battle/presentation/BattleShootingHandler.h"

#include <algorithm>

#include "battle/presentation/Bolt.h"

namespace gh {

void BattleShootingHandler::Awake() {
    BattleEffectHandler::Awake();
    Object().ForEachInChildren<Bolt>([this](Bolt& bolt) {
        m_ChildBullets.push_back(bolt);
        bolt.ReturnOrigin();
    });
}

// A bolt in flight is nobody's child.
void BattleShootingHandler::OnDestroy() {
    for (Bolt* bolt : m_FiredBullets) {
        if (bolt && !bolt->Object().Parent()) bolt->Object().Destroy();
    }
}

void BattleShootingHandler::AddBullet(GameObject* target, float duration, float delay, float multipleDelay,
                                      bool multiple, int shotIndex, GameObject* start) {
    if (shotIndex < 0 || shotIndex >= BulletCount()) return;
    m_ChildBullets[shotIndex]->Leave({target, duration, delay, multipleDelay, multiple, shotIndex, start});
    m_FiredBullets.push_back(m_ChildBullets[shotIndex]);
}

void BattleShootingHandler::MountBulletSplash(GameObject* target, float duration, float delay, int splashIndex,
                                              GameObject* start) {
    if (m_ChildBullets.empty()) return;
    // Hop 0 starts the list anew with the first bolt; later hops send the same bolt on.
    if (splashIndex == 0 || m_FiredBullets.empty()) m_FiredBullets.assign(1, m_ChildBullets.front());
    // Later hops leave at once, and their duration of 0 is raised to Bolt's shortest flight.
    if (splashIndex != 0) duration = delay = 0;
    m_FiredBullets.front()->Leave(
        {.target = target, .duration = duration, .delay = delay, .index = splashIndex, .start = start, .splash = true});
}

void BattleShootingHandler::ClearBullet() {
    for (Bolt* bolt : m_FiredBullets) {
        if (!bolt) continue;
        // The parent comes first, since ReturnOrigin sets a position relative to it.
        bolt->Object().SetParent(&Object());
        bolt->ReturnOrigin();
    }
    m_FiredBullets.clear();
}

bool BattleShootingHandler::IsExistArrivedBullet() const {
    // A bolt that no longer exists counts as arrived.
    return std::ranges::any_of(m_FiredBullets, [](const Bolt* bolt) { return !bolt || bolt->IsArrived(); });
}

// The bolts must be listed before this first looks, or the effect ends at once.
Routine BattleShootingHandler::EffectCoroutine() {
    const auto isOnItsWay = [](const Bolt* bolt) { return bolt && !bolt->IsArrived(); };
    while (std::ranges::any_of(m_FiredBullets, isOnItsWay)) co_await Seconds(DELAY_VALUE);
    EffectFinish();
}

}  // namespace gh
