#pragma once

#include <vector>

#include "battle/presentation/BattleEffectHandler.h"

namespace gh {

class Bolt;

// Fires the bolts of a skill, which are its children. It plays until all that were fired have arrived.
class BattleShootingHandler : public BattleEffectHandler {
public:
    // Nothing for a shot beyond its bolts.
    void AddBullet(GameObject* target, float duration, float delay, float multipleDelay, bool multiple, int shotIndex,
                   GameObject* start);
    // Its first bolt hops from target to target.
    void MountBulletSplash(GameObject* target, float duration, float delay, int splashIndex, GameObject* start);
    void ClearBullet();
    int BulletCount() const { return static_cast<int>(m_ChildBullets.size()); }
    bool IsExistArrivedBullet() const;

    void EffectFinish() override { isPlaying = isHandlerDuration = false; }
    void Awake() override;
    void OnDestroy() override;

private:
    Routine EffectCoroutine() override;

    std::vector<Ref<Bolt>> m_ChildBullets, m_FiredBullets;
};

}  // namespace gh
