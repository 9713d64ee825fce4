#pragma once

#include "battle/presentation/BattleBundle.h"
#include "battle/setup/BattleResult.h"
#include "battle/squads/BattleLogManager.h"
#include "battle/squads/BattleSquad.h"
#include "data/InstancesByOwner.h"
#include "engine/base/Pending.h"
#include "engine/base/PerRun.h"
#include "features/costumes/CostumeDB.h"
#include "features/runes/ArtifactInfo.h"

namespace gh {

class QFCardInstance;
class QFEquipmentInstance;
class QFJewelInstance;
class QFRuneInstance;

// The running battle.
class Battle {
public:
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

    BATTLE_STATE state = BATTLE_STATE::CHAR_ENTRANCE;
    bool isBattlePause = false;
    BattleSquad heroSquad;
    BattleResult result;
    BattleBundle bundle;
    BattleLogManager logManager;

    // What the enemy side owns. It arrives before the battle exists; the gear is that of the wave read last.
    static inline InstanceDic<QFEquipmentInstance> equipmentInstanceDic;
    static inline InstanceDic<QFJewelInstance> jewelInstanceDic;
    static inline InstanceDic<QFRuneInstance> runeInstanceDic;
    static inline InstanceDic<QFCardInstance> cardInstanceDic;
    static inline ArtifactInfo artifact;
    static inline CostumeDB costumeDB;

    // None outside a battle.
    static Battle* Instance() {
        Pending("Battle::Instance");
        return nullptr;
    }
    void SetState(BATTLE_STATE next) { Pending("Battle::SetState", next); }
    void PlayLoseJudgeAndSendPacket() { Pending("Battle::PlayLoseJudgeAndSendPacket"); }
    void SetAutoRepeatUI() { Pending("Battle::SetAutoRepeatUI"); }
};

inline const ResetAtRunEnd kBattleReset(Battle::equipmentInstanceDic, Battle::jewelInstanceDic, Battle::runeInstanceDic,
                                        Battle::cardInstanceDic, Battle::artifact, Battle::costumeDB);

}  // namespace gh
