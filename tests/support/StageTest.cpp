/*
 * Leads a logged-in player through a battle, from the choice of a stage over loading and fighting
 * to the result and the village. StartStage joins the first steps, and their order matters: Begin
 * picks the start state by the battle's category, which depends on the stage that Choose has set.
 * In the battle, helpers turn on automatic play and wait for a state. Most waits throw when their
 * time is up, with the state or the screen's text, so that a stuck battle ends the test where it
 * got stuck.
 */
#include "support/StageTest.h"

#include "app/SceneLoadState.h"
#include "app/startup/GameTexts.h"
#include "battle/loop/BattleKind.h"
#include "battle/loop/BattleSpeed.h"
#include "battle/setup/BattlePrepareState.h"
#include "battle/squads/BattleSquad.h"
#include "engine/base/Time.h"
#include "engine/text/Format.h"
#include "features/parties/PartyDB.h"
#include "features/stages/DungeonDB.h"
#include "features/tower/TowerInfoDB.h"
#include "features/tutorials/AbstractTutorialProcess.h"
#include "features/tutorials/TutorialManager.h"
#include "player/UserStat.h"
#include "standin/rules/Tower.h"
#include "ui/LocalizedText.h"

namespace gh {

namespace {

// Kinds without a start state of their own fall to the ordinary one. PVP and its virtual form
// share a state, whereas the two guild kinds have one each.
GAME_STATE StartStateOf(DUNGEON_CATEGORY category) {
    using enum DUNGEON_CATEGORY;
    switch (category) {
        case TOWER_OF_TREASURE: return Game::TOWER_BATTLE_START_STATE;
        case PVP:
        case VIRTUAL_PVP: return Game::PVP_BATTLE_START_STATE;
        case WORLD_BOSS: return Game::WORLD_BATTLE_START_STATE;
        case WORLD_RAID: return Game::WORLD_RAID_BATTLE_START_STATE;
        case GUILD: return Game::GUILD_BATTLE_START_STATE;
        case VIRTUAL_GUILD: return Game::GUILD_VIRTUAL_BATTLE_START_STATE;
        case EQUIPMENT: return Game::EQUIPMENT_BATTLE_START_STATE;
        case JEWEL: return Game::JEWEL_BATTLE_START_STATE;
        case PET: return Game::PET_BATTLE_START_STATE;
        case GOD_EQUIPMENT: return Game::MYTHOLOGY_EQUIPMENT_BATTLE_START_STATE;
        case RUNE: return Game::RUNE_BATTLE_START_STATE;
        case EVENT: return Game::EVENT_BATTLE_START_STATE;
        case ADVANCE: return Game::UNIT_ADVANCE_BATTLE_START_STATE;
        default: return Game::BATTLE_START_STATE;
    }
}

// As if the hell tower had drawn them for that floor, and the client knew.
void DrawParty(StandIn::Player& player, int32_t floor) {
    // Server and client are both written to, because no request passes between them here that
    // would bring them into line.
    StandIn::Tower& tower = StandIn::TowerOf(player);
    tower.hell_open = true;
    tower.entered = floor;
    // Empty places hold 0 and are passed over without using up a slot: members 7, 0 and 9 fill
    // slots 1 and 2. The tower keeps the kind of each hero, not the hero's own id.
    for (int32_t slot = 1; const int64_t member : player.parties[1].members) {
        if (member != 0) tower.heroes[slot++] = player.heroes.At(member).rsc_id;
    }
    UserStat::MyStat().tower_info->SetJsonToData(JSONObject::Object(
        {{"hell_mode",
          JSONObject::Object(
              {{"mode_open", 1}, {"enter_highest_floor", floor}, {"challenge_unit_list", ToJSON(tower.heroes)}})}}));
}

}  // namespace

StageTest::StageTest(std::string_view startingPoint) : PlayerTest(startingPoint) {}

// --- Into the battle

Stage& StageTest::Choose(int32_t stageId) {
    Stage* stage = DungeonDB::Instance().dungeonSet.GetDungeonStage(stageId);
    if (!stage) throw ArgumentError("the sample has no such stage");
    // An empty name shows that the texts are not loaded yet, so repeated calls load them only
    // once.
    if (stage->field_name.empty()) LoadGameTexts(LocalizedText::GetLanguageCode());
    // Floors run from 1 to 100. Taking one off before the remainder keeps the last floor right:
    // 200 gives 99 + 1 = 100, and 201 gives 1.
    BattleInfo::Instance().SetStageInfoWithFloor(stage, (stageId - 1) % 100 + 1);

    PartySet& parties = PartyDB::Instance().partySet;
    using Type = PartySet::ServerParty::Type;
    // A kind that needs no party is ready as soon as the stage is set.
    if (Battle::Kind().party == Type::None) return *stage;
    parties.currentType = Battle::IsTowerHell() ? Type::TreasureTower_Hell : Battle::Kind().party;
    // A party that already has members stays as it is. Only an empty one is filled from the
    // ordinary dungeon's party.
    if (parties.CurParty().MemberCount() > 0) return *stage;
    parties.CurParty().partySlotList = parties.GetPartyByPartyType(Type::NormalDungeon).partySlotList;
    // The server's record gets the same members, so that both sides agree on who fights.
    server.WithPlayer([&](StandIn::Player& player) {
        player.parties[PartySet::IdOf(parties.currentType)].members = player.parties[1].members;
        if (Battle::IsTowerHell()) DrawParty(player, (stageId - 1) % 100 + 1);
    });
    return *stage;
}

void StageTest::Begin(StartRequest request) {
    BattlePrepareState::Of(StartStateOf(Battle::Category())).Begin(std::move(request));
}

void StageTest::AwaitBattle() {
    // Waits for the loading to begin before it looks for the battle state, so that a state left
    // from an earlier battle cannot pass for the new one.
    if (!RunUntil(SceneLoadState::IsLoading, 60) || !RunUntil([] { return Game::GameState == Game::BATTLE_STATE; }))
        throw Error("the battle does not start:\n" + ScreenText());
}

void StageTest::StartStage(int32_t stageId) {
    Choose(stageId);
    Begin();
    AwaitBattle();
}

// --- In it

Battle& StageTest::TheBattle() {
    // Asked anew on each use, so a battle that has ended meanwhile throws instead of being read
    // through a stale pointer.
    if (!Battle::Instance()) throw NullReferenceError("there is no battle");
    return *Battle::Instance();
}

void StageTest::RunTo(BATTLE_STATE state, double realSeconds) {
    if (!RunUntil([&] { return TheBattle().state == state; }, realSeconds))
        throw Error(Format("the battle stays in state {0}:\n{1}", TheBattle().state, ScreenText()));
    if (state == BATTLE_STATE::FIGHTING) EXPECT_GT(Time::TimeScale(), 1) << "slower than any speed of the player's";
}

void StageTest::PlayByItself() {
    // The static setting and the speed of the running battle are separate, so both are switched.
    Battle::AutoBattleStart = AutoStartState::FullAuto;
    TheBattle().speed.SetBattleAuto(AutoStartState::FullAuto);
}

void StageTest::WinByForce() {
    PlayByItself();
    const bool isJudged = RunUntil(
        [] {
            // Runs at each check and not just once, so that enemies who appear later fall too,
            // until the judgement comes or 120 seconds are over.
            if (TheBattle().state == BATTLE_STATE::FIGHTING) TheBattle().enemySquad.KillUnitAll();
            return TheBattle().state == BATTLE_STATE::JUDGE;
        },
        120);
    if (!isJudged) throw Error(Format("the battle is not won; it is in state {0}", TheBattle().state));
}

void StageTest::LoseByForce() {
    PlayByItself();
    // The heroes fall only once the fight is on; automatic play is what gets it there without
    // taps.
    RunTo(BATTLE_STATE::FIGHTING, 60);
    TheBattle().heroSquad.KillUnitAll();
    RunTo(BATTLE_STATE::LOSE, 60);
}

// Unlike WinByForce, this leaves the fight to the heroes, so the party must be strong enough for
// the stage. Otherwise RunTo throws.
void StageTest::Win(int32_t stageId) {
    StartStage(stageId);
    PlayByItself();
    RunTo(BATTLE_STATE::JUDGE);
}

// --- Out of it

void StageTest::ShowWholeResult() {
    // The battle has 5 seconds to leave the judgement by itself and is pushed on after that. The
    // 15 seconds below let the result play to its end.
    if (!RunUntil([] { return TheBattle().state != BATTLE_STATE::JUDGE; }, 5)) TheBattle().GoToResultState();
    RunFor(15);
}

void StageTest::AwaitVillage() {
    // The state alone is not enough, since the scene may still be loading when it is already
    // current.
    if (!RunUntil([] { return Game::GameState == Game::PLAY_STATE && !SceneLoadState::IsLoading(); }, 30))
        throw Error("the village is not reached:\n" + ScreenText());
    // The battle's speed must not last into the village.
    EXPECT_EQ(Time::TimeScale(), 1);
    EXPECT_FALSE(BattleSpeed::IsRepeating()) << "the shop stays shut";
    const AbstractTutorialProcess* lesson = TutorialManager::CurrentTutorialProcess();
    // Having no lesson is fine, and so is one not yet cleared. Only a lesson that is cleared and
    // still current fails.
    EXPECT_FALSE(lesson && TutorialManager::IsTutorialCleared(lesson->TutorialType())) << "a lesson goes on";
}

// Later requests overwrite earlier ones, so the last one wins. If there was none, the object stays
// empty.
JSONObject StageTest::LastSent(std::string_view api) const {
    JSONObject data;
    for (const auto& request : server.Seen()) {
        if (request.api == api) data = *request.Data();
    }
    return data;
}

}  // namespace gh
