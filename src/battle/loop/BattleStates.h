#pragma once

#include <cstdint>

namespace gh {

// A story stage runs STAGE_START and CHAR_ENTRANCE, then for each wave
//
//     WAVE_MOVE, ENEMY_APPEARANCE, BATTLE_START_PRESENTATION, WAVE_READY, PET_EFFECT, WAVE_READY_AWAKENEDSKILL,
//     WAVE_MOVE_INTO_STANDBY, WAVE_APPLY_AWAKENEDSKILL, WAVE_MOVE_STANDBY, WAVE_MOVE_OUTOF_STANDBY,
//     FIGHTING, ENEMY_DISAPPEARANCE, WAVE_END
//
// and then WIN, JUDGE, RESULT and FINISH. GuildWaveChange.h tells how a guild battle gets from wave to wave.
enum class BATTLE_STATE {
    CHAR_ENTRANCE,
    FIGHTING,
    WAVE_READY,
    WAVE_READY_AWAKENEDSKILL,
    WAVE_END,
    WAVE_MOVE,
    WAVE_JUDGE,
    WAVE_MOVE_FOR_GUILD_BATTLE,
    RESOURCE_RELEASE_IN_WAVE_MOVE,
    REWARD_WAVE_OPEN_BONUS,
    CHAR_LOAD_IN_WAVE_MOVE,
    WAVE_MOVE_INTO_STANDBY,
    WAVE_APPLY_AWAKENEDSKILL,
    WAVE_MOVE_STANDBY,
    WAVE_MOVE_OUTOF_STANDBY,
    ENEMY_APPEARANCE,
    FIGHT_START,
    FIGHT_END,
    STAGE_START,
    STAGE_END,
    BATTLE_START_PRESENTATION,
    WIN,
    LOSE,
    FINISH,
    JUDGE,
    RESULT,
    REBIRTH,
    ENEMY_DISAPPEARANCE,
    TUTORIAL_IDLE,
    TUTORIAL_SKILLCAST,
    TUTORIAL_ANIMATION_PLAY,
    PAUSE,
    PET_EFFECT
};

// The server knows these numbers.
enum class BATTLE_RESULT_STATE : int32_t { NONE, WIN, LOSE, DRAW, GIVEUP };

enum class AutoStartState : uint8_t {
    None,
    SkillAuto,  // The game chooses the heroes' skills.
    FullAuto,   // And the waves start by themselves.
};

}  // namespace gh
