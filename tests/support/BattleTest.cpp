/*
 * Plays real battles frame by frame for a test and tells what happened as a list of short texts.
 * Arrange writes the stage, heroes and enemy waves into the game's shared data, Load builds the
 * battle from them and Start sets it going; Fight goes on to the first moment of fighting and then
 * holds the scheduler. The acting methods start something and hand over to Watch, which takes a
 * baseline of the 18 slots, then compares them with their last known state frame by frame and lets
 * the checker look.
 */
#include "support/BattleTest.h"

#include <algorithm>

#include "app/Game.h"
#include "battle/buffs/BuffInstance.h"
#include "battle/loop/BattleKind.h"
#include "battle/loop/BattleLineup.h"
#include "battle/loop/BattleQueries.h"
#include "battle/loop/BoardPicking.h"
#include "battle/presentation/BSUIInfo.h"
#include "battle/presentation/BattleBundle.h"
#include "battle/setup/BattleEnemy.h"
#include "battle/setup/BattleInfo.h"
#include "battle/squads/BattleLog.h"
#include "battle/squads/BattleLogManager.h"
#include "core/QFDictionary.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "engine/animation/Animation.h"
#include "engine/animation/ScreenFade.h"
#include "engine/assets/Scenes.h"
#include "engine/base/Random.h"
#include "engine/controls/SpriteText.h"
#include "engine/text/Format.h"
#include "features/heroes/UnitManager.h"
#include "features/stages/DungeonDB.h"
#include "features/tutorials/TutorialInstance.h"
#include "features/tutorials/TutorialType.h"
#include "net/replies/BattleEnemies.h"
#include "player/UserDataManager.h"
#include "ui/GameUI.h"

namespace gh {

namespace {

// Of the sample data.
constexpr int32_t kSampleNormalSkill = 1, kSampleEffect = 1, kSampleIcon = 101, kSampleHeroImage = 10001,
                  kSampleEnemyImage = 20001;
// The constructor's loop includes this id; a tutorial numbered above it would not be marked as
// cleared.
constexpr int32_t kLastTutorial = 6601;

// The fighter's own hp, atk, def and speed overwrite those in its row, whereas image and normal
// skill are filled in only where the row has 0. Skills are appended after ids that the row already
// lists.
Unit RowOf(const Fighter& fighter, int32_t image) {
    Unit row = fighter.row;
    row.hp_lv1 = fighter.hp;
    row.atk_lv1 = fighter.atk;
    row.def_lv1 = fighter.def;
    row.speed = fighter.speed;
    if (row.img_id == 0) row.img_id = image;
    if (row.normal_skill == 0) row.normal_skill = kSampleNormalSkill;
    for (ActiveSkill skill : fighter.skills) {
        if (skill.effect_rsc_id == 0) skill.effect_rsc_id = kSampleEffect;
        if (skill.icon_id == 0) skill.icon_id = kSampleIcon;
        row.active_skill_id_list.push_back(Build::ActiveRow(skill).active_skill_rsc_id);
    }
    for (const AwakenedSkill& skill : fighter.awakened)
        row.hidden_awakened_skill_id_list.push_back(Build::AwakenedRow(skill).awakened_skill_rsc_id);
    return row;
}

// Without a place the index comes from the address, so the fighter must be the element of side
// itself and not a copy: the third one gets 2. Given and default places can coincide, as in a
// first fighter with place 1 followed by one without.
int PlaceOf(const Fighters& side, const Fighter& fighter) {
    return fighter.place >= 0 ? fighter.place : static_cast<int>(&fighter - side.data());
}

void FillParty(Party& party, std::span<const int64_t> heroIds) {
    party.InitSlots();
    for (size_t place = 0; place < heroIds.size(); ++place) party.partySlotList[place].unit_id = heroIds[place];
}

void FillWave(BattleEnemy& wave, const Fighters& enemies) {
    wave.Clear();
    for (const Fighter& fighter : enemies) {
        const auto unit = Build::Hero(RowOf(fighter, kSampleEnemyImage));
        // Place 0 gives -1 and place 8 gives -9, so ids differ within a wave and are never 0,
        // which Look takes for an empty slot.
        unit->id = -1 - PlaceOf(enemies, fighter);
        unit->user_id = 0;
        wave.AddUnit(unit);

        BattleEnemyUnitInfo& place = BattleEnemy::CreateBattleEnemyUnitInfo();
        place.Init(wave);
        place.unitid = unit->id;
        // Positions count from 1 here, so place 4 becomes 5.
        place.pos = PlaceOf(enemies, fighter) + 1;
        place.size = static_cast<int32_t>(fighter.size);
        place.bonus_num = fighter.bonusTurns;
        if (fighter.bonusTurns > 0) place.bonus_type = BattleEnemyUnitInfo::Bonus_Type::BONUS_MOB;
        wave.battleEnemyUnitInfoList.push_back(&place);
    }
    // A second pass, so that the fighters' own units are all in the wave before summons are added.
    for (const BattleEnemyUnitInfo* place : wave.battleEnemyUnitInfoList)
        CommonPacket::AddSummonsOf(*place->Unit(), wave);
}

// The reference leads into the shared dungeon table, so the wave count that Arrange writes stays
// there for whoever reads the stage later.
Stage& FirstStageOf(DUNGEON_CATEGORY category) {
    for (auto& [id, dungeon] : Game::RSC().dungeon->dic) {
        if (dungeon.DungeonCategory() == category) return dungeon.list.at(0);
    }
    throw ArgumentError("the sample has no such dungeon");
}

std::string Told(const BattleLog& action) {
    using enum BattleLog::ATTACK_TYPE;
    switch (action.attackType) {
        case NONE: return "triggers";
        case NORMAL: return "attacks";
        case ACTIVESKILL: return Format("casts {0}", action.targetSet.skill_index);
        case COUNTER: return "counters";
        default: return "repeats";
    }
}

// A negative number brings its own sign: 40 becomes "+40", -600 stays "-600".
std::string Signed(int64_t change) {
    return Format("{0}{1}", change > 0 ? "+" : "", change);
}

std::vector<std::string> TextsOver(const BattleSquadSlot& slot) {
    std::vector<std::string> texts;
    const BSUIInfo* bar = slot.BSUI_INFO();
    if (!bar || !bar->EFFECT_FONT_POOL()) return texts;
    for (const GameObject* line : bar->EFFECT_FONT_POOL()->Children()) {
        // Lines whose animation has stopped are passed over, as they are no longer rising.
        const auto* animation = line->GetComponentInChildren<Animation>();
        if (animation && animation->IsPlaying()) texts.push_back(line->GetComponentInChildren<SpriteText>()->Text());
    }
    return texts;
}

bool IsQuiet(const Battle& battle) {
    return battle.logManager.IsFinished() && BattleLogManager::IsFinishedBattleLog();
}

}  // namespace

ActiveSkill SkillOf(int32_t target, int32_t pattern, int32_t value, int32_t cooltime) {
    return {.cooltime = cooltime,
            .activeSkillPatternInfo = {{target, pattern, value, 100}},
            .ui_target_id = 202,
            .init_coolval = cooltime};
}

// --- Chance

Rolls::Rolls(std::initializer_list<int> rolls) : left_(rolls) {
    // The oracle is global and holds this object's address, so only one Rolls can be in force:
    // when an inner one dies, it takes the outer one's oracle away too.
    Random::SetOracle([this](int from, int below) -> std::optional<int> {
        if (from != 0 && from != 1) return {};
        if (left_.empty()) {
            // The upper bound is exclusive, hence "from 0 to 99" for a range below 100. The
            // failure does not stop the test; the roll is then left to chance.
            ADD_FAILURE() << "one more roll was asked for, from " << from << " to " << below - 1;
            return {};
        }
        const int roll = left_.front();
        left_.pop_front();
        return roll;
    });
}

// The bool only selects this constructor. The list stays empty, so the destructor finds nothing
// left over.
Rolls::Rolls(int roll, bool) {
    Random::SetOracle([roll](int from, int) { return from == 0 || from == 1 ? std::optional(roll) : std::nullopt; });
}

Rolls::~Rolls() {
    // Cleared first, since the oracle must not outlive the list it reads.
    Random::SetOracle({});
    EXPECT_TRUE(left_.empty()) << left_.size() << " rolls were left over";
}

// --- Setting up

BattleTest::BattleTest() {
    Game::RSC().general->bal_const_init_accuracy_1 = 100;
    UserDataManager::Load("Tester");
    DungeonDB::Instance().dungeonSet.Init();
    for (int32_t type = 0; type <= kLastTutorial; ++type) SetTutorialCleared(static_cast<TutorialType>(type), true);
}

void BattleTest::SetTutorialCleared(TutorialType type, bool cleared) {
    const auto record = std::make_shared<TutorialInstance>();
    record->isDone = cleared ? 1 : 0;
    Game::tutorialInstanceDic().Add(static_cast<int64_t>(type), record);
}

void BattleTest::Arrange(const Fighters& heroes, const std::vector<Fighters>& waves) {
    Stage& stage = FirstStageOf(category);
    stage.wave_cnt = static_cast<int32_t>(waves.size());
    BattleInfo::SetStageInfo(&stage);

    // Places left over from an earlier Arrange would otherwise bring their heroes along. A place
    // above 8 makes at() throw below.
    heroIds = {};
    for (const Fighter& fighter : heroes) {
        const auto hero = Build::Hero(RowOf(fighter, kSampleHeroImage));
        UnitManager::AddUnit(hero, kUserId, true);
        heroIds.at(PlaceOf(heroes, fighter)) = hero->id;
    }
    BattleEnemy::ResetPools();
    for (int32_t wave = 0; wave < stage.wave_cnt; ++wave) {
        FillWave(Game::BEnemy()[wave], waves[wave]);
        if (Party* party = BattleLineup::StoredParty(wave)) FillParty(*party, heroIds);
    }
}

void BattleTest::Load() {
    // Were the state of a test's earlier battle left only at the start, it would take this battle with it.
    if (Game::GameState == Game::BATTLE_STATE) Game::GameState = Game::PrevGameState;
    Battle::Destory();
    // The old checker keys its notes by slots of the battle just destroyed.
    checker = {};
    Scenes::Load("SceneBattleMulti");
    if (Battle::Kind().IsGuild())
        BattleInfo::Instance().MakeBattleDungeonUnitListForGuildBattle(0);
    else
        BattleInfo::Instance().MakeBattleDungeonUnitList();
    Battle& battle = Battle::CreateInstance();
    battle.bundle.Init();
    battle.InitializeResource();
    battle.Init();
    FillParty(battle.BattleParty(), heroIds);  // For the kinds of battle that have no stored party.
    battle.bundle.InitEffectAndUIs();
    battle.CharLoad();
    battle.global_turn_limit_per_wave = 100;
}

void BattleTest::Start() {
    Game::SetGameState(Game::BATTLE_STATE);
}

void BattleTest::Begin(const Fighters& heroes, const std::vector<Fighters>& waves) {
    Arrange(heroes, waves);
    Load();
    Start();
}

// Without the fade, the walk and the banner.
void BattleTest::SkipToStandby() {
    Battle& battle = TheBattle();
    ScreenFade::Start(Color::Clear(), ScreenFade::Direction::In, 0);
    battle.fadeInFinished = Battle::Kind().IsGuild();
    Step();
    if (!Battle::Kind().IsGuild()) {
        // Wave number and state are moved on by hand in place of the skipped walk; guild battles
        // get on from the finished fade alone.
        ++battle.wave_num;
        battle.SetState(BATTLE_STATE::ENEMY_APPEARANCE);
    }
    if (!RunUntil(
            [&] { return battle.state == BATTLE_STATE::WAVE_MOVE_STANDBY || battle.state == BATTLE_STATE::FIGHTING; },
            30))
        throw Error(Format("the wave does not get ready, but stays in state {0}", battle.state));
}

// The tutorials' state for scripted skills plays actions and starts none.
void BattleTest::Fight(const Fighters& heroes, const Fighters& enemies) {
    Begin(heroes, {enemies});
    SkipToStandby();
    GameUI::HideInfiniteToastPopup();
    TheBattle().boards.HideHeroCampBoards(true);
    // Fighting is entered through SetState first, so that its entry has run before the scheduler
    // is held.
    TheBattle().SetState(BATTLE_STATE::FIGHTING);
    TheBattle().SetState(BATTLE_STATE::TUTORIAL_SKILLCAST);
}

Battle& BattleTest::TheBattle() {
    if (!Battle::Instance()) throw NullReferenceError("there is no battle");
    return *Battle::Instance();
}

// --- Acting

BattleTest::Events BattleTest::Attack(BattleSquadSlot& slot) {
    slot.actions.HitNormal();
    return Settle();
}

BattleTest::Events BattleTest::Cast(BattleSquadSlot& slot, int skillIndex) {
    slot.actions.HitSkill(skillIndex);
    return Settle();
}

BattleTest::Events BattleTest::Turn(BattleSquadSlot& slot) {
    Battle& battle = TheBattle();
    battle.ATB.BeginTurn(slot);
    return Settle();
}

BattleTest::Events BattleTest::Settle() {
    Battle& battle = TheBattle();
    // The condition also acts: once all is quiet it starts a waiting action, and the watch goes on
    // if there was one. Swapping the two halves would start it while another still plays.
    return Watch([&] { return IsQuiet(battle) && !battle.ATB.TriggerWaitingAction(); });
}

void BattleTest::GiveBuff(BattleSquadSlot& slot, int32_t buffRscId, BattleSquadSlot* caster) {
    const int32_t attack = caster ? caster->Unit()->ability.fEnvAbility.ATK() : 0;
    slot.buffDish.SpellDirect({.buff_rsc_id = buffRscId, .attacker_atk = attack, .attacker_slot = caster});
    slot.buffDish.StartUpdateBuffs();
    // The events are dropped, so the gained buff does not turn up in the next call's list; broken
    // rules still fail the test.
    Settle();
}

BattleTest::Events BattleTest::Play(int actions) {
    Battle& battle = TheBattle();
    // Assigned directly, without SetState, so the fight resumes rather than being entered anew.
    battle.state = BATTLE_STATE::FIGHTING;
    // The count runs on over the whole test: with 7 seen, Play(3) goes on to 10. Counters and
    // repeats count as well.
    const int last = actionsSeen_ + actions;
    const Events events = Watch(
        [&] {
            return battle.state != BATTLE_STATE::FIGHTING || (actionsSeen_ >= last && battle.logManager.IsFinished());
        },
        30.0 * actions);
    // Only an undecided wave is held again; another state is left for the test to find.
    if (battle.state == BATTLE_STATE::FIGHTING) battle.state = BATTLE_STATE::TUTORIAL_SKILLCAST;
    return events;
}

BattleTest::Events BattleTest::RunTo(BATTLE_STATE state, double realSeconds) {
    Battle& battle = TheBattle();
    if (battle.state == BATTLE_STATE::TUTORIAL_SKILLCAST) battle.state = BATTLE_STATE::FIGHTING;
    // Asks for the battle anew each frame, so one that has gone throws instead of being read
    // through a stale reference.
    return Watch([&] { return TheBattle().state == state; }, realSeconds);
}

// --- Watching

BattleTest::Events BattleTest::Watch(const std::function<bool()>& isOver, double realSeconds) {
    Events events;
    // Whatever changed before this call, even by the action just started, belongs to the baseline
    // and is not told. The action itself still is, because without a list seenAction_ stays as it
    // was.
    Look(nullptr);
    const bool ended = RunUntil(
        [&] {
            // Told and checked before isOver is asked, so the last frame is not lost.
            Look(&events);
            checker.Look();
            return isOver();
        },
        realSeconds);
    // Reported before the throw below, so that a stuck battle still shows which rules it broke.
    for (const std::string& breach : checker.TakeBreaches()) ADD_FAILURE() << breach;
    if (!ended) throw Error(Format("the battle does not get on; it is in state {0}", TheBattle().state));
    return events;
}

// Without a list it only takes note of the units, which the test may have changed by hand.
void BattleTest::Look(Events* events) {
    const Battle& battle = TheBattle();
    const BattleLog* action = battle.logManager.IsFinished() ? nullptr : battle.logManager.GetCurLog();
    // The exchange also remembers the null between actions, so a log object used again after a
    // pause counts as a new action.
    if (events && std::exchange(seenAction_, action) != action && action && action->attack_slot) {
        events->push_back(BattleChecker::NameOf(*action->attack_slot) + " " + Told(*action));
        ++actionsSeen_;
    }

    for (int index = 0; index < std::ssize(seen_); ++index) {
        // Indexes 0 to 8 are heroes and 9 to 17 enemies: 12 is Enemy(3).
        const BattleSquadSlot& slot = index < 9 ? Hero(index) : Enemy(index - 9);
        Seen now{slot.unit_id, slot.HP(), slot.SHIELD(), {}};
        for (const auto& buff : slot.buffDish.buffs) now.buffs.push_back(buff->rsc_id);
        if (tellsTexts) now.texts = TextsOver(slot);
        if (now == seen_[index]) continue;
        const Seen before = std::exchange(seen_[index], now);
        if (!events || (now.unit == 0 && before.hp <= 0)) continue;

        const auto tell = [&](const std::string& what) { events->push_back(BattleChecker::NameOf(slot) + " " + what); };
        // Another unit's numbers cannot be compared with its predecessor's, so just the arrival is
        // told; a slot that becomes empty is passed over.
        if (now.unit != before.unit) {
            if (now.unit != 0) tell(Format("appears as {0} of level {1}", slot.rsc_id, slot.lv));
            continue;
        }
        // Changes within one frame add up: a shield going from 100 to 0 and hit points from 1000
        // to 950 give "shield -100", then "-50".
        if (now.shield != before.shield) tell("shield " + Signed(now.shield - before.shield));
        if (now.hp != before.hp) tell(Signed(now.hp - before.hp));
        if (now.hp <= 0 && before.hp > 0) tell("falls");
        for (const std::string& text : now.texts) {
            if (std::ranges::count(before.texts, text) == 0) tell(Format("\"{0}\"", text));
        }
        for (const int32_t buff : before.buffs) {
            // Compares presence, not number: going from two buffs of one id to a single one tells
            // nothing, nor does a second one gained.
            if (std::ranges::count(now.buffs, buff) == 0) tell(Format("loses {0}", buff));
        }
        for (const int32_t buff : now.buffs) {
            if (std::ranges::count(before.buffs, buff) == 0) tell(Format("gains {0}", buff));
        }
    }
}

}  // namespace gh
