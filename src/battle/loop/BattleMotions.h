#pragma once

#include <cstdint>
#include <optional>
#include <string_view>

#include "battle/loop/BattleMember.h"

namespace gh {

class BattleSquad;
enum class CHAR_ANI_STATE;
enum class WrapMode;

// What whole squads and the cameras do outside actions.
class BattleMotions : public BattleMember {
public:
    using BattleMember::BattleMember;

    void SetHeroSquadMotion(CHAR_ANI_STATE motion, float waitTime = 0, float fadeTime = 0, float animationTime = 1,
                            std::optional<WrapMode> wrapMode = {});
    void SetEnemySquadMotion(CHAR_ANI_STATE motion, float waitTime = 0, float fadeTime = 0, float animationTime = 1);
    void SetSquadMotionCheer(BattleSquad& squad, float animationTime);  // Each begins after a time of its own.
    void SetHeroMotion(int32_t unitID, std::string_view motion, float waitTime, float fadeTime, float animationTime);
    void SetEnemyMotion(int32_t unitID, std::string_view motion, float waitTime, float fadeTime, float animationTime);
    static void PlayHeroWalkAudio();

    // --- The cameras
    static void EarthQuakeStart();
    static void EarthQuakeStop();
    static void FieldCamAniStop();
    static void DirectionCamAniStop();
    static void BattleCamAniStop();   // Both.
    static void ResetDirectCamera();  // Ends a close-up.
};

}  // namespace gh
