/*
 * Prepares two kinds of local battle and leads back to the screen given for afterwards. Both go
 * through Load, which starts loading the start state and then a routine that waits for the battle
 * to come and go, clears the stage's settings and pushes the screen again. Against chosen enemies,
 * Fight sets the stage itself; against parties, ChooseStage has to come before Fight, which only
 * loads. Between the steps, the choice is kept in BattleInfo and Game::BEnemy().
 */
#include "cheat/CheatBattleStartState.h"

#include "app/Game.h"
#include "app/SceneLoadState.h"
#include "battle/loop/Battle.h"
#include "battle/setup/BattleEnemy.h"
#include "battle/setup/BattleInfo.h"
#include "battle/setup/BattleStartMode.h"
#include "battle/setup/Opponents.h"
#include "cheat/EnemyStage.h"
#include "data/schema/DungeonRows.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "engine/base/PerRun.h"
#include "features/guild/GuildDataManager.h"
#include "features/parties/PartyDB.h"
#include "features/stages/DungeonDB.h"

namespace gh {
namespace {

const GameStateClass<CheatBattleStartState> registered;
const GameStateClass<CheatGuildBattleStartState> registeredGuild;

constexpr BattleStartMode kCheatMode{.prepare = Opponents::PreparePVP};

// That of the friendly matches, with as many waves as there are.
struct CheatStage {
    Stage stage;
};

// Throws if the category has no dungeon or its first one no stage. The reference leads into
// DungeonDB, so a caller that changes the stage needs a copy.
Stage& FirstStageOf(DUNGEON_CATEGORY category) {
    const auto dungeons = DungeonDB::Instance().dungeonSet.DungeonsOf(category);
    if (dungeons.empty() || dungeons.front()->list.empty()) throw NullReferenceError("friendly battles have no stage");
    return dungeons.front()->list.front();
}

// Those waves that have enemies. Answers how many.
int32_t SetEnemyData(const EnemyStage& enemies) {
    BattleEnemy::ResetPools();
    int32_t count = 0;
    // All waves are emptied first, so that a shorter line-up leaves nothing of the previous one
    // behind.
    for (BattleEnemy& wave : Game::BEnemy()) wave.Clear();
    for (const EnemyStage::EnemyWave& lineUp : enemies.waves) {
        if (lineUp.MemberCount() == 0) continue;
        // Empty waves leave no gap: sizes 3, 0 and 2 fill the places 0 and 1 with the ids 1 and 2,
        // and the answer is 2.
        BattleEnemy& wave = Game::BEnemy()[count++];
        wave.waveid = count;
        lineUp.FillInto(wave);
    }
    return count;
}

// The village would go on where friendly matches are offered. The parties for practice battles, which a fight of the
// own decks has replaced, are read from the device again.
Routine ComeBackTo(SUB_GAME_STATE screen, GAME_STATE start) {
    // Waits until loading and preparation are over. Without this the next wait, which asks only
    // for a state other than battle, would be satisfied at once.
    co_await Until([start] { return Game::GameState != Game::SCENELOAD_STATE && Game::GameState != start; });
    co_await Until([] { return Game::GameState != Game::BATTLE_STATE; });
    BattleInfo::UnsetStageInfo();
    GuildDataManager::guildBattleInfo().guild_virtual_battle.Init();
    co_await Until([] { return Game::GameState != Game::SCENELOAD_STATE && !SceneLoadState::IsLoading(); });
    if (Game::GameState == Game::PLAY_STATE) Game::PushSubGameState(screen);
}

void Load(GAME_STATE start, SUB_GAME_STATE screen) {
    SceneLoadState::StartLoadScene(start, true, BattlePrepareState::kSceneProgressCeiling);
    Game::Instance()->StartRoutine(ComeBackTo(screen, start));
}

}  // namespace

// --- Against enemies of the developer's choice

void CheatBattleStartState::Fight(const EnemyStage& enemies, SUB_GAME_STATE screen) {
    Stage& stage = PerRun<CheatStage>().stage;
    // A copy, since the number of waves is changed for this fight. BattleInfo gets a pointer to
    // it, so it has to outlive this call.
    stage = FirstStageOf(DUNGEON_CATEGORY::VIRTUAL_PVP);
    stage.wave_cnt = SetEnemyData(enemies);
    BattleInfo& info = BattleInfo::Instance();
    info.SetStageInfoPVP(&stage, /*userId=*/0, /*serverId=*/0, /*revengeIndex=*/0);
    info.EnemyName = "Line-up";
    Load(kId, screen);
}

const BattleStartMode& CheatBattleStartState::Mode() const {
    return kCheatMode;
}

void CheatBattleStartState::InitSpecial(Battle& battle) const {
    BattlePrepareState::InitSpecial(battle);
    if (PartyDB::Instance().partySet.currentType == PartySet::ServerParty::Type::WorldRaid)
        battle.global_turn_limit_per_wave = Game::RSC().general->turn_limit_world_boss_raid;
}

// --- Against parties

void CheatGuildBattleStartState::ChooseStage() {
    BattleInfo& info = BattleInfo::Instance();
    info.SetStageInfoGuild(&FirstStageOf(DUNGEON_CATEGORY::VIRTUAL_GUILD), /*guildId=*/0, /*userId=*/0, /*position=*/0,
                           /*serverId=*/0, /*stageIndex=*/0);
    info.EnemyName = "Own decks";
}

void CheatGuildBattleStartState::Fight(SUB_GAME_STATE screen) {
    Load(kId, screen);
}

const BattleStartMode& CheatGuildBattleStartState::Mode() const {
    return BattleStartMode::Of(Game::GUILD_VIRTUAL_BATTLE_START_STATE);
}

}  // namespace gh
