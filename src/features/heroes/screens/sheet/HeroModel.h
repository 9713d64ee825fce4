#pragma once

#include <cstdint>
#include <initializer_list>

#include "engine/base/Ref.h"

namespace gh {

class GameObject;
class QFUnitInstance;
class UnitActor;
enum class ActorSetting;
enum class CHAR_ANI_STATE;

// The one figure that stands idle on a screen. It goes when the screen closes.
class HeroModel {
public:
    // In place of the last one, and without auras. Raises for a model that is missing.
    UnitActor& Show(int32_t imgId, ActorSetting setting, GameObject& stage, float y = 0, bool isBlessed = false);
    static float HeightOf(const QFUnitInstance& hero);  // Where it stands on a hero's page: small ones stand higher.
    UnitActor* Actor() const;
    void Clear();

    // One after another, once each; the last goes on.
    void Play(std::initializer_list<CHAR_ANI_STATE> moves) const;
    void PlayNext();  // Of the five moves with which a hero shows itself off. It begins with standing idle.

private:
    int m_heroInfoAnimIndex = -1;
    Ref<UnitActor> m_actor;
};

}  // namespace gh
