#pragma once

#include <cstdint>
#include <functional>
#include <memory>

#include "battle/loop/BattleStates.h"
#include "data/InstancesByOwner.h"
#include "engine/base/Ref.h"
#include "features/costumes/CostumeDB.h"
#include "features/runes/ArtifactInfo.h"

namespace gh {

class BattleATB;
class BattleBanners;
class BattleBundle;
class BattleDisplay;
class BattleEnemy;
class BattleFinish;
class BattleHUD;
class BattleJudge;
class BattleLineup;
class BattleLogManager;
class BattleLootFrames;
class BattleMap;
class BattleMotions;
class BattleNotices;
class BattleQueries;
class BattleResult;
class BattleScoreboard;
class BattleSpeed;
class BattleSquad;
class BattleSquadSlot;
class BattleTutorial;
class BattleWaves;
class BoardPicking;
class DefeatGuide;
class GameObject;
class GuildWaveChange;
class GuildWaveResult;
class Party;
class PickedUnitPanel;
class QFCardInstance;
class QFEquipmentInstance;
class QFJewelInstance;
class QFPetBattle;
class QFRuneInstance;
class SkillInfoBox;
class TargettingScope;
enum class DUNGEON_CATEGORY;
struct BattleKind;
struct ShortCuts;
struct Stage;

// The running battle: a state machine over two squads. It keeps the state and the counters and hands all other work to
// its members, each of which has a header of its class's name. Which stage, floor and opponent it is about, BattleInfo
// tells.
//
// Whatever may outlive the battle keeps a Ref to it; a plain pointer is good until the end of the frame.
class Battle : public Referable {
    struct Members;
    const std::unique_ptr<Members> members_;

public:
    using BATTLE_STATE = gh::BATTLE_STATE;
    using BATTLE_RESULT_STATE = gh::BATTLE_RESULT_STATE;
    using AutoStartState = gh::AutoStartState;

    // --- Its life
    static Battle* Instance();  // None outside a battle.
    static Battle& CreateInstance();
    static Battle& CreateInstance(std::unique_ptr<BattleBundle> bundle);  // For the skill preview's own bundle.
    static void Destory();                                                // With its scene.
    ~Battle();

    // --- Loading, in this order
    void InitializeResource();  // The HUD.
    void Init();                // The map.
    void CharLoad();            // The models.
    void BattleStart();

    // --- The state machine
    BATTLE_STATE state = BATTLE_STATE::CHAR_ENTRANCE;  // Only SetState changes it.
    BATTLE_RESULT_STATE battleResultState = BATTLE_RESULT_STATE::NONE;
    bool isBattlePause = false;
    bool fadeInFinished = false;

    // Runs the state's entry, which may lead on to further states. Does nothing once the battle is over.
    void SetState(BATTLE_STATE next);
    void TIM();            // One frame, while no popup is open.
    bool DecideBattle();   // Between actions: whether the wave is over, and its next state entered.
    void EndRaidWave();    // Its boss has fallen: the bonus now, the wave's end as soon as the action is over.
    void DecideWaveEnd();  // Once the fallen have fallen: who has won it, and what follows.
    void StartFighting();
    void GoToResultState();
    void BattleEnd(bool ShortCuts::* wish = nullptr);  // Back to the village, and on to what the player wishes.

    // Runs the step after so many game seconds, unless the battle is over by then.
    void After(float seconds, std::function<void()> step);

    // --- What it is
    static DUNGEON_CATEGORY Category();  // That of the current dungeon; NONE without one.
    static const BattleKind& Kind();
    static const Stage& CurrentStage();  // Raises a NullReferenceError without one.
    static bool IsTutorialBattle();      // The prologue, fought with lent heroes.
    static bool IsTowerHell();
    GameObject* Root() const;  // "Battle" of the scene; none once that is gone.

    // --- Waves
    int32_t wave_num = 0;  // From 1; 0 before the first.
    int32_t WaveIndex() const;
    bool IsFirstWave() const;
    bool IsLastWave() const;
    BattleEnemy& CurrentBattleEnemy() const;

    // --- Turns: a unit's normal attack, or its turn passed under a seal. Only some kinds of battle limit them.
    int32_t global_turn_limit_per_wave = 0, global_bonus_turn_limit = 0;
    int32_t global_turn_count_in_wave_for_heroes = 0, global_turn_count_in_wave_for_all = 0;
    int32_t global_total_turn_count_for_heroes = 0, global_total_turn_count_for_all = 0;
    int32_t global_remain_count_for_heroes() const;
    int32_t global_remain_count_for_all() const;

    // --- Bosses
    int32_t BossLevel = 0;
    int32_t BossScore() const { return on_score; }
    void SetBossScore(int64_t score);  // Kept within 0 to 99,999,999.
    bool isHighScoreRenew = false, isBestHighScoreRenew = false, isRankUp = false;
    BattleSquadSlot* pet_boss_slot = nullptr;
    bool isFinishedFinalAttack = false;

    // --- Automatic play
    static constexpr float timeScale1X = 1.5f, timeScale2X = 2.0f, timeScale3X = 2.5f;
    static inline AutoStartState AutoBattleStart = AutoStartState::None;  // Lasts from one battle to the next.
    bool Enable_FriendSKillAI = false;

    // --- Those who fight
    BattleSquad& heroSquad;
    BattleSquad& enemySquad;
    BattleLogManager& logManager;  // Plays the actions.
    BattleResult& result;
    QFPetBattle& petBattleInfo;
    BattleATB& ATB;  // Decides who acts.
    BattleBundle& bundle;
    TargettingScope& targetScope;
    Party& BattleParty() const;

    // --- Its rules
    BattleQueries& queries;
    BattleLineup& lineup;  // Brings the squads on to the field.
    BattleWaves& waves;    // What happens to them between two waves.
    GuildWaveChange& guildWaves;
    BattleSpeed& speed;  // Also automatic play and the pause.
    BattleFinish& finish;
    BattleTutorial& tutorial;

    // --- What the player sees and touches
    BattleMap& map;
    BattleMotions& motions;
    BoardPicking& boards;
    BattleHUD& hud;          // Builds the HUD and holds its objects.
    BattleDisplay& display;  // Shows and hides its groups.
    BattleBanners& banners;
    BattleNotices& notices;
    BattleScoreboard& scoreboard;
    BattleLootFrames& loot;
    SkillInfoBox& skillInfo;
    PickedUnitPanel& picked;
    BattleJudge& judge;
    GuildWaveResult& guildResult;
    DefeatGuide& defeatGuide;

    // --- What the enemy side owns. It arrives before the battle exists; the gear is that of the wave read last.
    static inline InstanceDic<QFEquipmentInstance> equipmentInstanceDic;
    static inline InstanceDic<QFJewelInstance> jewelInstanceDic;
    static inline InstanceDic<QFRuneInstance> runeInstanceDic;
    static inline InstanceDic<QFCardInstance> cardInstanceDic;
    static inline ArtifactInfo artifact;
    static inline CostumeDB costumeDB;

private:
    explicit Battle(std::unique_ptr<BattleBundle> ownBundle);
    void Retire();

    int32_t on_score = 0;
    bool hasRaidBossFallen_ = false;
};

}  // namespace gh
