/*
 * Creates, owns and ends the running battle, and answers questions about its dungeon, stage, waves
 * and turns. CreateInstance retires a former battle and puts the new one into a keeper object that
 * survives scene loads; Instance finds it through a Ref that expires as soon as the battle is
 * retired. The parts live in Members, and the public references of Battle point into it, which is
 * how the parts reach one another. BattleEnd leaves by way of the FINISH state and the village,
 * Destory by destroying the scene's root.
 */
#include "battle/loop/Battle.h"

#include <algorithm>

#include "app/AtLogout.h"
#include "app/Game.h"
#include "battle/loop/BattleATB.h"
#include "battle/loop/BattleBanners.h"
#include "battle/loop/BattleDisplay.h"
#include "battle/loop/BattleFinish.h"
#include "battle/loop/BattleJudge.h"
#include "battle/loop/BattleKind.h"
#include "battle/loop/BattleLineup.h"
#include "battle/loop/BattleLootFrames.h"
#include "battle/loop/BattleMap.h"
#include "battle/loop/BattleMotions.h"
#include "battle/loop/BattleNotices.h"
#include "battle/loop/BattleQueries.h"
#include "battle/loop/BattleScoreboard.h"
#include "battle/loop/BattleSpeed.h"
#include "battle/loop/BattleTutorial.h"
#include "battle/loop/BattleWaves.h"
#include "battle/loop/BoardPicking.h"
#include "battle/loop/DefeatGuide.h"
#include "battle/loop/GuildWaveChange.h"
#include "battle/loop/GuildWaveResult.h"
#include "battle/loop/PickedUnitPanel.h"
#include "battle/loop/SkillInfoBox.h"
#include "battle/presentation/BattleBundle.h"
#include "battle/presentation/hud/BattleHUD.h"
#include "battle/result/BattleResult.h"
#include "battle/setup/BattleEnemy.h"
#include "battle/setup/BattleInfo.h"
#include "battle/squads/BattleLogManager.h"
#include "battle/squads/BattleSquad.h"
#include "battle/targeting/TargettingScope.h"
#include "data/GeneralData.h"
#include "engine/base/PerRun.h"
#include "features/pets/QFPetBattle.h"
#include "features/pets/QFPetManager.h"
#include "features/tutorials/TutorialManager.h"
#include "ui/GameUI.h"

namespace gh {

namespace {

// Does not own the battle: BattleKeeper's unique_ptr does. Once ExpireReferences has run this
// reads as null, though the object itself lives on until the end of the frame.
Ref<Battle> runningBattle;
Ref<GameObject> battleKeeper;

const ResetAtRunEnd battleReset(runningBattle, battleKeeper, Battle::equipmentInstanceDic, Battle::jewelInstanceDic,
                                Battle::runeInstanceDic, Battle::cardInstanceDic, Battle::artifact, Battle::costumeDB);
const AtLogout forgetAutoPlay(Battle::AutoBattleStart);

// A battle is ended from within its own buttons and steps, so it is freed like a scene object: at the end of the frame.
struct BattleKeeper : Component {
    std::unique_ptr<Battle> battle;
};

bool IsPrologueAhead() {
    return TutorialManager::IsAhead(TutorialType::AfterMaxLevelBattle);
}

}  // namespace

// The scheduler comes last, because it takes the squads.
struct Battle::Members {
    Battle& battle;
    std::unique_ptr<BattleBundle> bundle;
    const bool isPrologue = IsPrologueAhead();

    BattleSquad heroSquad{BattleSquad::TYPE::HERO}, enemySquad{BattleSquad::TYPE::ENEMY};
    BattleLogManager logManager{};
    BattleResult result{};
    QFPetBattle petBattleInfo{};
    TargettingScope targetScope{};

    BattleQueries queries{battle};
    BattleLineup lineup{battle};
    BattleWaves waves{battle};
    GuildWaveChange guildWaves{battle};
    BattleSpeed speed{battle};
    BattleFinish finish{battle};
    BattleTutorial tutorial{battle};

    BattleMap map{battle};
    BattleMotions motions{battle};
    BoardPicking boards{battle};
    BattleHUD hud{battle};
    BattleDisplay display{battle};
    BattleBanners banners{battle};
    BattleNotices notices{battle};
    BattleScoreboard scoreboard{battle};
    BattleLootFrames loot{battle};
    SkillInfoBox skillInfo{battle};
    PickedUnitPanel picked{battle};
    BattleJudge judge{battle};
    GuildWaveResult guildResult{battle};
    DefeatGuide defeatGuide{battle};

    BattleATB ATB{battle, heroSquad, enemySquad};
};

// members_ is the first field, so the parts are built before the references are bound to them. A
// part's constructor may therefore keep the Battle& but not reach other parts through it, and
// BattleATB gets the squads as arguments.
Battle::Battle(std::unique_ptr<BattleBundle> ownBundle)
    : members_(new Members{*this, std::move(ownBundle)}),
      heroSquad(members_->heroSquad),
      enemySquad(members_->enemySquad),
      logManager(members_->logManager),
      result(members_->result),
      petBattleInfo(members_->petBattleInfo),
      ATB(members_->ATB),
      bundle(*members_->bundle),
      targetScope(members_->targetScope),
      queries(members_->queries),
      lineup(members_->lineup),
      waves(members_->waves),
      guildWaves(members_->guildWaves),
      speed(members_->speed),
      finish(members_->finish),
      tutorial(members_->tutorial),
      map(members_->map),
      motions(members_->motions),
      boards(members_->boards),
      hud(members_->hud),
      display(members_->display),
      banners(members_->banners),
      notices(members_->notices),
      scoreboard(members_->scoreboard),
      loot(members_->loot),
      skillInfo(members_->skillInfo),
      picked(members_->picked),
      judge(members_->judge),
      guildResult(members_->guildResult),
      defeatGuide(members_->defeatGuide) {}

Battle::~Battle() {
    ExpireReferences();  // Before the members go, who may ask for the running battle.
}

Battle* Battle::Instance() {
    return runningBattle;
}

Battle& Battle::CreateInstance() {
    return CreateInstance(std::make_unique<BattleBundle>());
}

Battle& Battle::CreateInstance(std::unique_ptr<BattleBundle> bundle) {
    // Must come before battleKeeper is replaced, since Retire destroys whatever object
    // battleKeeper names at that moment.
    if (runningBattle) runningBattle->Retire();
    battleKeeper = GameObject::Create("RunningBattle");
    battleKeeper->DontDestroyOnLoad();
    auto& battle = battleKeeper->AddComponent<BattleKeeper>().battle;
    // The constructor is private, so std::make_unique cannot call it. Instance() still yields null
    // while the parts are under construction.
    battle.reset(new Battle(std::move(bundle)));
    runningBattle = battle.get();
    return *battle;
}

void Battle::Destory() {
    Battle* battle = Instance();
    if (!battle) return;
    if (GameObject* root = battle->Root()) root->Destroy();
    battle->Retire();
}

// The routines of ATB run on Game, not on an object of the battle, so unless stopped they would
// wake after it is freed. References expire at once, but the battle lives until its keeper goes,
// so a caller inside it can still return.
void Battle::Retire() {
    ATB.STOP_NORMAL_SKILL();
    ExpireReferences();
    battleKeeper->Destroy();
}

// wish points at one flag of ShortCuts. The whole struct is reset first, so a wish from an earlier
// battle does not linger; null sets no flag.
void Battle::BattleEnd(bool ShortCuts::* wish) {
    ShortCuts& shortCuts = GeneralData::GetGeneralData().shortCuts;
    shortCuts = {};
    if (wish) shortCuts.*wish = true;
    if (TutorialManager::CurrentStoryProcess()) TutorialManager::EndStory();
    // No repetition goes on from the village, where it would keep the shop shut and the phone awake.
    BattleInfo::Instance().SetAutoRepeatPlay(BattleInfo::AutoRepeatPlayState::None);
    // Comes before the clearing below, because After drops its pending steps once the state is
    // FINISH; they would otherwise meet emptied panels and a cleared bundle.
    SetState(BATTLE_STATE::FINISH);

    petBattleInfo.Clear();
    Game::petManager().EnemyPetDB.Clear();
    bundle.Clear();
    result.ClearResult();
    ATB.heroPanel.ClearSkillButtons();
    ATB.enemyPanel.ClearSkillButtons();
    hud.ClearBattleHUD();
    Game::GoToVillage();
}

// The Ref turns null if the battle is retired in the meantime, so a step may use the battle it was
// made for without a check of its own.
void Battle::After(float seconds, std::function<void()> step) {
    GameUI::DelayedAction(
        [battle = Ref(*this), step = std::move(step)] {
            if (battle && battle->Root() && battle->state != BATTLE_STATE::FINISH) step();
        },
        seconds);
}

DUNGEON_CATEGORY Battle::Category() {
    return BattleInfo::CurrentDungeon ? BattleInfo::CurrentDungeon->DungeonCategory() : DUNGEON_CATEGORY::NONE;
}

const BattleKind& Battle::Kind() {
    return BattleKind::Of(Category());
}

const Stage& Battle::CurrentStage() {
    if (!BattleInfo::CurrentStage) throw NullReferenceError("the battle has no stage");
    return *BattleInfo::CurrentStage;
}

// It stays one when its lesson is skipped, until its screen is gone.
bool Battle::IsTutorialBattle() {
    return Instance() ? Instance()->members_->isPrologue : IsPrologueAhead();
}

bool Battle::IsTowerHell() {
    return Category() == DUNGEON_CATEGORY::TOWER_OF_TREASURE && CurrentStage().lv == 3;
}

GameObject* Battle::Root() const {
    return bundle.BattleRootObject();
}

// A wave_num of 0, before the first wave, and of 1 both give index 0; IsFirstWave is therefore
// true before a wave has begun.
int32_t Battle::WaveIndex() const {
    return std::max(wave_num - 1, 0);
}

bool Battle::IsFirstWave() const {
    return WaveIndex() == 0;
}

// With wave_cnt 3 this turns true at wave_num 3, whose index is 2. A stage of one wave is at its
// last from the outset.
bool Battle::IsLastWave() const {
    return WaveIndex() >= CurrentStage().wave_cnt - 1;
}

BattleEnemy& Battle::CurrentBattleEnemy() const {
    if (WaveIndex() >= std::ssize(Game::BEnemy())) throw ArgumentError("the battle has no such wave");
    return Game::BEnemy()[WaveIndex()];
}

// With a limit of 30, a bonus of 5 and 12 turns taken, 23 remain. The result is not held at zero:
// with limit and bonus both 0 it is negative from the first turn on.
int32_t Battle::global_remain_count_for_heroes() const {
    return global_bonus_turn_limit + global_turn_limit_per_wave - global_turn_count_in_wave_for_heroes;
}

int32_t Battle::global_remain_count_for_all() const {
    return global_bonus_turn_limit + global_turn_limit_per_wave - global_turn_count_in_wave_for_all;
}

// Clamped while still 64 bits wide: 3,000,000,000 becomes 99,999,999, where narrowing first would
// give a negative number.
void Battle::SetBossScore(int64_t score) {
    on_score = static_cast<int32_t>(std::clamp<int64_t>(score, 0, 99'999'999));
}

Party& Battle::BattleParty() const {
    return lineup.BattleParty();
}

}  // namespace gh
