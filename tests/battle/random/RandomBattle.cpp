/*
 * Turns a seed into one battle and plays it frame by frame. The constructor picks the category,
 * has SquadDesigner make both sides, then loads and starts the battle, so rows and units exist
 * before loading. PlayToTheEnd alternates IsSound, which turns faults into a test failure, with
 * PlayOn, which acts as the player, while WatchFrame writes the story from a frame hook. Design
 * and play draw from the same dice_, so one more or one fewer draw anywhere changes all that
 * follows for that seed.
 */
#include "RandomBattle.h"

#include <ranges>

#include "SquadDesigner.h"
#include "app/Game.h"
#include "battle/buffs/BuffInstance.h"
#include "battle/loop/BattleKind.h"
#include "battle/loop/BattleLineup.h"
#include "battle/loop/BattleQueries.h"
#include "battle/loop/BattleSpeed.h"
#include "battle/setup/BattleEnemy.h"
#include "battle/setup/BattleInfo.h"
#include "battle/setup/Doppelgangers.h"
#include "battle/setup/GameUIBattle.h"
#include "battle/squads/BattleLogManager.h"
#include "data/schema/BuffRows.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "data/schema/GuildBattleRows.h"
#include "engine/base/Random.h"
#include "engine/base/Time.h"
#include "engine/input/Finger.h"
#include "engine/scene/Frame.h"
#include "engine/text/Format.h"
#include "engine/view/Camera.h"
#include "features/guild/GuildDataManager.h"
#include "features/heroes/UnitManager.h"
#include "features/parties/PartyDB.h"
#include "features/pets/QFPetManager.h"
#include "player/UserData.h"
#include "player/UserDataManager.h"

namespace gh {
namespace {

// Two sides that heal and revive may never be done with each other. Then the player gives up.
constexpr int kMostActions = 120, kMostTurns = 200;
// Counted from the last new state, action or turn, so a slow battle that still gets on does not
// trip it.
constexpr double kLongestStandstill = 90;  // In real seconds.

// The set names a category once, however many stages it has, and in ascending order, so the choice
// by seed does not hang on the order of the table.
std::vector<DUNGEON_CATEGORY> KindsWithAStage() {
    std::set<DUNGEON_CATEGORY> kinds;
    for (const auto& [id, dungeon] : Game::RSC().dungeon->dic) kinds.insert(dungeon.DungeonCategory());
    return {kinds.begin(), kinds.end()};
}

// An action without a skill is told by its kind alone; one with a skill might read "does 1: 7@2000
// 9@1050", pattern before target for each step.
std::string StepsOf(const BattleLog& action) {
    if (!action.skill) return action.isExistContinuousBuff ? "ticks" : "awakens";
    std::string steps = Format("does {0}:", action.attackType);
    for (const auto& step : action.skill->activeSkillPatternInfo)
        steps += Format(" {0}@{1}", step.pattern, step.target);
    return steps;
}

// What a battle that does not get on may be waiting for.
std::string StateOfPlay() {
    // A fault may also be found when the battle is already gone, and then there is no state to
    // tell.
    const Battle* battle = Battle::Instance();
    if (!battle) return "";
    const BattleLog* action = battle->logManager.GetCurLog();
    std::string text = action ? Format("; step {0}", action->playST) : "";
    text += battle->logManager.awakened.IsAwakenedPlaying() ? "; awakened skills play" : "";
    text += battle->queries.IsStartedBattleDamage() ? "" : "; numbers play";
    for (const BattleSquadSlot* slot : battle->queries.Occupied()) {
        text += Format("; {0} {1}/{2} status {3} clip {4}{5}", BattleChecker::NameOf(*slot), slot->HP(), slot->MAX_HP(),
                       slot->STATUS(), slot->AniState(), slot->buffDish.IsFinishUpdateBuffs() ? "" : " icons move");
    }
    return text;
}

}  // namespace

// --- Setting up

RandomBattle::RandomBattle(uint32_t seed) : dice_(seed) {
    // The game has a random source of its own beside dice_. Both start from the seed, or a replay
    // would drift apart from the first run.
    Random::Seed(seed);
    category = InTurn(KindsWithAStage(), seed);
    SetUpSides(seed);
    SetUpPlayer();
}

void RandomBattle::SetUpSides(uint32_t seed) {
    SquadDesigner designer(seed, dice_);
    const Fighters heroes = designer.Heroes();
    const std::vector<Fighters> waves = designer.Waves(category);
    Arrange(heroes, waves);

    // Goes by a hero's place, not by its index in heroes, and yields the player's own unit, which
    // is what Equip and AddPet work on.
    const auto heroAt = [&](int place) { return UnitManager::GetUnit(heroIds[place], kUserId); };
    for (const Fighter& hero : heroes) designer.Equip(*heroAt(hero.place));
    const int64_t pet = dice_.OneIn(2) ? designer.AddPet(Game::petManager().MyPetDB, *heroAt(heroes[0].place)) : 0;

    BattleInfo& info = BattleInfo::Instance();
    // The index counts waves from 0, but loot counts them from 1: the boxes of the wave at index 0
    // have wave_num 1.
    for (int32_t index = 0; index < std::ssize(waves); ++index) {
        BattleEnemy& wave = Game::BEnemy()[index];
        const QFUnitInstance& first = *wave.ListedUnits().front();
        if (Party* party = BattleLineup::StoredParty(index)) party->pet_id = pet;
        if (Battle::Kind().IsAgainstPlayer() && dice_.OneIn(2))
            wave.pet_id = designer.AddPet(Game::petManager().EnemyPetDB, first);
        if (category == DUNGEON_CATEGORY::NORMAL && dice_.OneIn(2))
            info.AddLoot(
                {.unitid = first.id, .type = BattleLoot::DROP_TYPE::GOLD_BOX, .wave_num = index + 1, .count = 5});
    }

    Game::RSC().buff->dic.At(Game::RSC().general->runedungeon_buff_id).duration = dice_.Between(2, 12);
    info.CurrentPetFloor = info.CurrentUnitAdvanceFloor = dice_.Between(1, 3);
    // Stands after the loop because it replaces the first wave, whose designed units the loop has
    // still read.
    if (category == DUNGEON_CATEGORY::ADVANCE) {
        PartyDB::Instance().partySet.currentType = Battle::Kind().party;
        Doppelgangers::ReplaceFirstWave();
    }
    static const GuildBattleUniStageInfo kBase{
        .flag_count = 2, .defence_count = 25, .wave1_score = 5, .wave2_score = 12};
    GuildDataManager::guildBattleInfo().guild_enemy_info.attackStageList.baseList = {{kBase, /*gate=*/false}};
}

// The turn limit is written to the battle that Load has brought, and before Start. The way of
// playing is drawn early but handed over only once the battle has started.
void RandomBattle::SetUpPlayer() {
    UserDataManager::CurrentUserData()->battle_play_speed.Set(dice_.Between(1, 3));
    playsByHand_ = dice_.OneIn(3);
    frameSeconds_ = 1.0 / dice_.Pick({60, 30, 20, 20, 15, 15});  // Slow phones, which also make for short runs.
    Load();
    TheBattle().global_turn_limit_per_wave = dice_.Between(10, 60);
    Start();
    Battle::AutoBattleStart = playsByHand_ ? AutoStartState::None : AutoStartState::FullAuto;
}

// --- Watching

RandomBattle::Story RandomBattle::PlayToTheEnd() {
    // As a hook it also sees the frames that pass inside a touch or a wait, which the loop below
    // never steps itself.
    AddFrameHook(FramePhase::End, [this] { WatchFrame(); });
    while (IsSound() && PlayOn()) StepFrame(frameSeconds_);
    // A battle stopped by the limits or by a loss is still brought to its end, and looked at once
    // more. IsSound is called here for the failure it records, so its answer is dropped.
    if (!HasFailure() && IsSound() && Battle::Instance()) {
        TheBattle().BattleEnd();
        checker.Look();
        IsSound();
    }
    return story_;
}

void RandomBattle::WatchFrame() {
    checker.Look();
    const Battle* battle = Battle::Instance();
    if (!battle) return;
    // std::exchange stores the new value and hands back the old, so each comparison is true just
    // once per change.
    if (std::exchange(toldState_, battle->state) != battle->state) Tell(Format("state {0}", battle->state));
    // A new turn counts as progress but gets no line in the story.
    if (std::exchange(toldTurns_, battle->global_total_turn_count_for_all) != toldTurns_)
        lastProgress_ = Time::ExactRealtime();
    // Rests on checker.Look() having run first in this frame. However many actions the count has
    // grown by, one line is told, about the current one.
    if (std::exchange(toldActions_, checker.ActionsSeen()) != checker.ActionsSeen()) {
        const BattleLog& action = *battle->logManager.GetCurLog();
        Tell(BattleChecker::NameOf(action.Attacker()) + " " + StepsOf(action));
    }
}

// A line might read "132 state 3 | A=500,12,40 B=0": the frame, the event, then hit points and
// buff patterns of everybody on the field. With so much in it, comparing stories shows where two
// runs part.
void RandomBattle::Tell(const std::string& what) {
    lastProgress_ = Time::ExactRealtime();
    std::string line = Format("{0} {1} |", Time::FrameCount(), what);
    for (const BattleSquadSlot* slot : TheBattle().queries.Occupied()) {
        line += " " + BattleChecker::NameOf(*slot) + "=" + std::to_string(slot->HP());
        for (const auto& buff : slot->buffDish.buffs) line += "," + std::to_string(buff->Row().Pattern());
    }
    story_.push_back(line);
}

// The first fault ends the battle: what follows from it would only hide it.
bool RandomBattle::IsSound() {
    // The order decides what is reported, since only the first fault is named: broken rules go
    // before logged errors, and a standstill comes last.
    std::vector<std::string> faults = checker.TakeBreaches();
    std::ranges::move(TakeErrors(), std::back_inserter(faults));
    if (Time::ExactRealtime() - lastProgress_ > kLongestStandstill)
        faults.push_back(Format("the battle stands still in state {0}", toldState_));
    // Faults are taken out of the checker when read, so a later call may find none. Asking
    // HasFailure keeps the answer at false after the first fault.
    if (faults.empty()) return !HasFailure();

    std::string ending = StateOfPlay();
    // Shows the last four lines: of 10 it drops 6, of 3 it drops none, as the signed size lets max
    // catch the -1.
    for (const std::string& line : story_ | std::views::drop(std::max<int64_t>(std::ssize(story_) - 4, 0)))
        ending += "\n  " + line;
    ADD_FAILURE() << "FAULT " << faults.front() << "\nin frame " << Time::FrameCount() << " of a battle of category "
                  << static_cast<int>(category) << (playsByHand_ ? ", played by hand" : "") << ending;
    return false;
}

// --- Playing. The server is never heard of again after the finish.

bool RandomBattle::PlayOn() {
    using enum BATTLE_STATE;
    Battle* battle = Battle::Instance();
    if (!battle || battle->state == WIN || battle->state == FINISH) return false;
    if (battle->state == LOSE) return GoOnAfterLoss();
    if (toldActions_ > kMostActions || toldTurns_ > kMostTurns) return false;

    // A touch takes frames, and may end the battle.
    const auto isIn = [](BATTLE_STATE state) { return Battle::Instance() && TheBattle().state == state; };
    // The dice are thrown only when the state fits, and once per frame, so at 15 frames a second
    // these acts are rarer in game time than at 60.
    if (isIn(WAVE_JUDGE) && dice_.OneIn(30)) Finger::TapAt({400, 300});
    if (isIn(WAVE_MOVE_STANDBY) && dice_.OneIn(60)) GameUI::BattleFightStart();
    if (playsByHand_ && Battle::Instance() && dice_.OneIn(12)) Fidget();
    if (isIn(FIGHTING) && dice_.OneIn(100)) TrySomeSkill();
    return true;
}

// Allows one continue per battle. The flag is set only when the popup is really on top; a second
// loss, or a loss without that popup, ends the play.
bool RandomBattle::GoOnAfterLoss() {
    if (TopPopup() != Game::BATTLE_CONTINUE || std::exchange(hasContinued_, true)) return false;
    Game::ClearSubGameState();
    TheBattle().SetState(BATTLE_STATE::REBIRTH);
    return true;
}

// Outside the standby 29 calls in 30 tap a skill, and the last is shared by three rarer acts. As
// PlayOn calls this in one frame of 12, a speed change comes about once in 12 * 30 * 3 = 1080
// frames.
void RandomBattle::Fidget() {
    if (TheBattle().state == BATTLE_STATE::WAVE_MOVE_STANDBY && dice_.OneIn(2)) return MoveSomeHero();
    if (!dice_.OneIn(30)) return TapSomeSkill();
    switch (dice_.Between(0, 2)) {
        case 0: return TheBattle().speed.SetGameSpeed(dice_.Between(1, 3));
        case 1: return GameUI::BattleAutoButton(static_cast<AutoStartState>(dice_.Between(0, 2)));
        default:
            PressBackKey();
            // The game runs on between key and button, so the popup is looked for afresh before it
            // is resumed.
            Step(dice_.Between(20, 60));
            if (TopPopup() == Game::BATTLE_PAUSE_POPUP) GameUI::BattlePauseResumeButton();
    }
}

void RandomBattle::TapSomeSkill() {
    const SkillPanel& panel = TheBattle().ATB.heroPanel;
    const BattleSquadSlot* hero = panel.SlotOf(dice_.Between(0, SkillPanel::ATB_SLOT_MAX - 1));
    // An empty slot gives no hero, and a hero may have no such icon; either way nothing is tapped.
    const GameObject* button = hero ? panel.GetSkillIconFrameTrans(*hero, dice_.Between(0, 1)) : nullptr;
    if (button) Finger::TapAt(Finger::PointOf(*button));
}

void RandomBattle::MoveSomeHero() {
    const auto somePlace = [this] {
        const Vector3 place = TheBattle().heroSquad.CampPosition(dice_.Between(0, BattleSquad::SquadMaxIndex));
        return Game::fieldCam->WorldToScreenPoint(place + Vector3{0, 25, 0}).XY();
    };
    // Both ends of the drag are drawn separately and may be the same place, which leaves the hero
    // where it was.
    Finger::PressAt(somePlace());
    Finger::MoveTo(somePlace(), 5);
    Finger::Lift();
}

void RandomBattle::TrySomeSkill() {
    const SlotList living = TheBattle().heroSquad.Living();
    // With nobody alive the range would be 0 to -1, so the dice are not asked.
    BattleSquadSlot* hero = living.empty() ? nullptr : living[dice_.Between(0, static_cast<int>(living.size()) - 1)];
    if (hero && hero->SkillCount() > 0) checker.CheckUseOf(*hero, dice_.Between(0, hero->SkillCount() - 1));
}

}  // namespace gh
