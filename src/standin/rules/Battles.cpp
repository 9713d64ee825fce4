// The way into a battle, and the continue. BattleEnds.cpp has its end.

#include "standin/rules/Battles.h"

#include <algorithm>

#include "data/GeneralData.h"
#include "data/schema/DungeonRows.h"
#include "data/schema/EquipmentRows.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "data/schema/HeroRows.h"
#include "standin/StandInReply.h"
#include "standin/rules/FarmingDungeons.h"
#include "standin/rules/Friends.h"
#include "standin/rules/Tower.h"
#include "standin/rules/Tutorials.h"

namespace gh::StandIn {

namespace {

// What a battle costs.
struct DungeonTerms {
    // StartBattle finds its row by this field and reads the result without a check, so a category
    // it is instantiated for must have a row in kDungeonTerms.
    DUNGEON_CATEGORY category;
    GoodsType price;
    // NORMAL and RUNE keep this default. For NORMAL it goes unused, since StartBattle checks no
    // floor there; a wrong floor of a RUNE dungeon is refused with it.
    int32_t wrongFloor = kBadRequest;
};
constexpr DungeonTerms kDungeonTerms[] = {
    {DUNGEON_CATEGORY::NORMAL, ACTION_POINT},
    {DUNGEON_CATEGORY::TOWER_OF_TREASURE, ACTION_POINT, Code::FAILURE_BATTLE_TOWER_WRONG_FLOOR},
    {DUNGEON_CATEGORY::EQUIPMENT, FARMING_POINT, Code::FAILURE_BATTLE_EQUIPMENT_WRONG_FLOOR},
    {DUNGEON_CATEGORY::JEWEL, FARMING_POINT, Code::FAILURE_BATTLE_JEWEL_WRONG_FLOOR},
    {DUNGEON_CATEGORY::PET, FARMING_POINT, Code::FAILURE_BATTLE_PET_WRONG_FLOOR},
    {DUNGEON_CATEGORY::GOD_EQUIPMENT, MYTHOLOGY_EQUIPMENT_FARMING,
     Code::FAILURE_BATTLE_MYTHOLOGY_EQUIPMENT_WRONG_FLOOR},
    {DUNGEON_CATEGORY::RUNE, FARMING_POINT},
    {DUNGEON_CATEGORY::EVENT, ACTION_POINT, Code::FAILURE_BATTLE_EVENT_WRONG_FLOOR},
    {DUNGEON_CATEGORY::ADVANCE, ADVANCES_FARMING, Code::FAILURE_BATTLE_ADVANCES_WRONG_FLOOR},
};

// Serves monsters and another player's heroes alike. The id has to be the one that the unit has in
// unit_state_list, because it ties the place to the unit.
JSONObject PlaceBlock(int64_t id, int32_t position, int32_t size) {
    return JSONObject::Object(
        {{"unit_id", id}, {"size", size}, {"pos", position}, {"bonus_num", 0}, {"bonus_type", 0}});
}

// An enemy's id is its position, negated.
JSONObject WaveBlock(const Player& player, const WaveDetail& wave) {
    // The two lists run in parallel: an enemy at position 3 is unit -3 in both. The ids start over
    // with each wave, so a unit is only named fully by its wave and its id, which is why a drop
    // tells both.
    auto units = JSONObject::Array(), places = JSONObject::Array();
    for (const WaveUnit& enemy : wave.tUnitList) {
        const int32_t quality = player.tables.unit->dic.At(enemy.rsc_id).quality;
        units.Add(
            Block(player, OwnedHero{.id = -enemy.pos, .rsc_id = enemy.rsc_id, .quality = quality, .level = enemy.lv}));
        places.Add(PlaceBlock(-enemy.pos, enemy.pos, enemy.size));
    }
    return JSONObject::Object(
        {{"wave_id", wave.wave_id}, {"unit_state_list", units}, {"unit_info_list", places}, {"battle_pet_id", 0}});
}

// The enemies of the last wave carry them.
JSONObject DropsBlock(const GhRSC& tables, const Stage& stage, std::span<const Goods> drops) {
    auto list = JSONObject::Array();
    for (const Goods& drop : drops) {
        // The first drop goes to the first enemy of the last wave, the second to the second, and
        // the last enemy takes what is left over. With two enemies and three drops the indices are
        // 0, 1 and 1. A stage with drops therefore needs a wave, and an enemy in its last one;
        // without drops neither is looked up.
        const auto& carriers = tables.wave_detail->tDic.At(stage.waveList.at(stage.waveList.size() - 1)).tUnitList;
        const WaveUnit& carrier = carriers.at(std::min<size_t>(list.Count(), carriers.size() - 1));
        list.Add(JSONObject::Object({{"unit_id", -carrier.pos},
                                     {"wave_num", stage.waveList.size()},
                                     {"type", drop.type},
                                     {"rsc_id", drop.rsc_id},
                                     {"drop_count", drop.amount},
                                     {"bonus_num", 0}}));
    }
    return list;
}

// Floors are the stages of their dungeon, and open one after the other.
int32_t OpenFloorOf(StandInExchange& exchange, const Stage& stage, const DungeonTerms& terms) {
    // The floor is the stage's offset in its dungeon's list, plus one: the third stage has offset
    // 2 and is floor 3. This holds only for a reference into that very list, as StageOf returns
    // it. A copy of the stage would give a meaningless number.
    const auto floor = static_cast<int32_t>(&stage - exchange.tables.dungeon->dic.At(stage.dungeon_id).list.data()) + 1;
    // With four floors cleared, floors 1 to 5 are open and 6 is refused. A dungeon without an
    // entry gets one of 0 here, which opens its first floor. The client's own idea of the floor
    // has to agree with the stage it names.
    Require(exchange.Id("floor") == floor && floor <= exchange.player.Of<Battles>().floors[stage.dungeon_id] + 1,
            terms.wrongFloor);
    return floor;
}

// One start for each category in the table. It checks the stage and the floor, takes the price,
// settles with the friend who lends a hero, fixes the drops, answers the enemies and opens the
// battle last.
template <DUNGEON_CATEGORY category>
void StartBattle(StandInExchange& exchange) {
    Player& player = exchange.player;
    Battles& battles = player.Of<Battles>();
    const DungeonTerms& terms = *std::ranges::find(kDungeonTerms, category, &DungeonTerms::category);
    const Stage& stage = StageOf(exchange.tables, exchange.Id("stage_id"));
    // The price and the refusal code follow from the request's name, but the stage is the client's
    // choice. Without this check a stage could be started at the price of another category.
    Require(stage.DungeonCategory() == category, Code::FAILURE_BATTLE_START_WRONG_BATTLE_TYPE);

    OpenBattle battle{.stage_id = stage.stage_id};
    // A normal battle keeps floor 0. The floor has to be known before EnterTowerFloor, which is
    // given it below.
    if (category != DUNGEON_CATEGORY::NORMAL) battle.floor = OpenFloorOf(exchange, stage, terms);
    EnterFarmingFloor(exchange, stage);
    const bool isTower = category == DUNGEON_CATEGORY::TOWER_OF_TREASURE;
    if (isTower) EnterTowerFloor(exchange, stage, battle.floor);
    // The table tells the currency, and the amount is the stage's cost, except in the tower, where
    // TowerCost works it out. In the first play this price is waived, but an automatic start still
    // costs its AUTO_PLAY on the next line.
    if (!IsInFirstPlay(player)) player.Spend({terms.price, isTower ? TowerCost(player, stage) : stage.cost});
    if (exchange.reqdata["auto_start"].Int32() == 1) player.Spend({AUTO_PLAY, 1});
    // Taking the lender out and leaving 0 makes the borrowed hero count for one battle only. A
    // lender who is not found in the list of friends is forgotten just the same, and then no
    // points are granted.
    if (Friend* lender = player.Of<Friends>().list.Find(std::exchange(battles.lender, 0))) {
        lender->lent = player.now;
        player.Grant({FRIEND_POINT, exchange.tables.general->reward_use_friend_unit});
    }
    for (const DungeonItem& item : stage.dungeonItemList) battle.drops.push_back({UNIT_APPOINT, item.qty, item.rsc_id});
    // The drops are told to the client from the same list that the open battle keeps. This has to
    // come before the battle is moved away on the next line.
    AnswerEnemies(exchange, stage, battle.drops);
    OpenBattleOf(exchange, std::move(battle));
}

// The three tower requests share one rule: the stage id picks the dungeon, and cleared floors are
// counted by dungeon id, so their progress stays apart.
const StandInReply startBattle[] = {
    {"QFReqBattleStartNormal", StartBattle<DUNGEON_CATEGORY::NORMAL>},
    {"QFReqBattleStartTower", StartBattle<DUNGEON_CATEGORY::TOWER_OF_TREASURE>},
    {"QFReqBattleStartTowerHard", StartBattle<DUNGEON_CATEGORY::TOWER_OF_TREASURE>},
    {"QFReqBattleStartTowerHell", StartBattle<DUNGEON_CATEGORY::TOWER_OF_TREASURE>},
    {"QFReqBattleStartEquipment", StartBattle<DUNGEON_CATEGORY::EQUIPMENT>},
    {"QFReqBattleStartJewel", StartBattle<DUNGEON_CATEGORY::JEWEL>},
    {"QFReqBattleStartPet", StartBattle<DUNGEON_CATEGORY::PET>},
    {"QFReqBattleStartMythologyEquipment", StartBattle<DUNGEON_CATEGORY::GOD_EQUIPMENT>},
    {"QFReqBattleStartRune", StartBattle<DUNGEON_CATEGORY::RUNE>},
    {"QFReqBattleStartEvent", StartBattle<DUNGEON_CATEGORY::EVENT>},
    {"QFReqBattleStartAdvances", StartBattle<DUNGEON_CATEGORY::ADVANCE>},
};

// The castle has no prices yet.
const StandInReply startInTheSky("QFReqBattleStartFortress", [](StandInExchange& exchange) {
    const Stage& stage = StageOf(exchange.tables, exchange.Id("stage_id"));
    Require(stage.DungeonCategory() == DUNGEON_CATEGORY::SKY_CASTLE, Code::FAILURE_BATTLE_START_WRONG_BATTLE_TYPE);
    // The empty list still answers battle_reward, as an empty array. The battle opened below has
    // no drops either, and its floor stays 0.
    AnswerEnemies(exchange, stage, {});
    OpenBattleOf(exchange, {.stage_id = stage.stage_id});
});

// One refusal covers both no open battle and one of another stage; the caller chooses its code.
// The reference leads into the player's own state, so a change made through it, such as the count
// of continues, is kept.
OpenBattle& BattleAskedFor(StandInExchange& exchange, int32_t otherwise) {
    auto& open = exchange.player.Of<Battles>().open;
    Require(open && open->stage_id == exchange.Id("stage_id"), otherwise);
    return *open;
}

// It has the data of the request whose reply was lost. That of a continue is the stage alone.
const StandInReply tellBattle("QFReqBattleStateInfo", [](StandInExchange& exchange) {
    const OpenBattle& battle = BattleAskedFor(exchange, Code::FAILURE_BATTLE_IS_NOT_STARTED);
    // More than one field means that the reply to the start was lost, so the whole of it is
    // repeated. It contains the continue_count of 0 from the start, and the present count is
    // answered after it.
    if (exchange.reqdata.Count() > 1) exchange.AnswerAll(battle.start);
    exchange.Answer("continue_count", battle.continues).AnswerGoods();
});

const StandInReply continueBattle("QFReqBattleContinue", [](StandInExchange& exchange) {
    OpenBattle& battle = BattleAskedFor(exchange, Code::FAILURE_STAGE_ID_NOT_MATCH);
    // The price is the same for each continue, however many went before. The count is raised
    // before it is answered, so the first continue answers 1.
    exchange.player.Spend({CRYSTAL, GeneralData::BattleContinueCost});
    exchange.Answer("continue_count", ++battle.continues).AnswerGoods();
});

// The client sends 0 for somebody who is no longer a friend, and then goes without the hero.
const StandInReply borrowHero("QFReqBattleFriendSelect", [](StandInExchange& exchange) {
    Player& player = exchange.player;
    // Only the choice is noted here, and a later one replaces it; the friend is rewarded when
    // StartBattle uses it. The 0 withdraws an earlier choice.
    const int64_t lender = player.Of<Battles>().lender = exchange.Id("friend_user_id");
    if (lender != 0) {
        const Player& owner = exchange.people.At(player.Of<Friends>().list.At(lender).id).player;
        AnswerHeroOf(exchange, owner, owner.representative);
    }
    exchange.AnswerGoods();
});

// This only looks: it needs no open battle, opens none and costs nothing.
const StandInReply listEnemies("QFReqBattleEnemyList", [](StandInExchange& exchange) {
    exchange.Answer("battle_enemy", WavesBlock(exchange.player, StageOf(exchange.tables, exchange.Id("stage_id"))));
});

// A hero counts as much as three pieces of gear.
int64_t StrengthOf(const Player& owner, const OwnedHero& hero) {
    // A hero of quality 5 at level 30 counts 3 * 5 * (10 + 30) = 600, and a piece of quality 4
    // with powerup 5 adds 4 * (10 + 5) = 60. A gear id that is not found adds nothing.
    int64_t strength = int64_t{3} * hero.quality * (10 + hero.level);
    for (const int64_t id : {hero.weapon, hero.armor, hero.accessory}) {
        if (const OwnedEquipment* piece = owner.equipment.Find(id))
            strength += owner.tables.equipment->dic.At(piece->rsc_id).equipment_quality * (10 + piece->powerup);
    }
    return strength;
}

}  // namespace

// Stages are kept by dungeon, so this searches through the dungeons until one has the id. The
// pointer leads into the tables themselves, which OpenFloorOf relies on, and is null for an
// unknown id.
const Stage* FindStage(const GhRSC& tables, int64_t stageId) {
    for (const auto& [id, dungeon] : tables.dungeon->dic) {
        const auto stage = std::ranges::find(dungeon.list, stageId, &Stage::stage_id);
        if (stage != dungeon.list.end()) return &*stage;
    }
    return nullptr;
}

const Stage& StageOf(const GhRSC& tables, int64_t stageId) {
    const Stage* stage = FindStage(tables, stageId);
    Require(stage != nullptr, Code::FAILURE_STAGE_WRONG_STAGE_ID);
    return *stage;
}

// A saved battle whose stage the tables lack counts as no fight, where StageOf would refuse the
// request.
bool IsFighting(Player& player, DUNGEON_CATEGORY kind) {
    const auto& open = player.Of<Battles>().open;
    const Stage* stage = open ? FindStage(player.tables, open->stage_id) : nullptr;  // Other data may lack it.
    return stage && stage->DungeonCategory() == kind;
}

JSONObject WavesBlock(const Player& player, const Stage& stage) {
    auto waves = JSONObject::Array();
    for (const int32_t id : stage.waveList) waves.Add(WaveBlock(player, player.tables.wave_detail->tDic.At(id)));
    return waves;
}

// Gives the client another player's parties in the form of WaveBlock's waves. Here the units keep
// their heroes' own ids instead of negated positions.
JSONObject OpponentBlock(const Player& opponent, std::initializer_list<int32_t> partyIds) {
    auto waves = JSONObject::Array();
    for (const int32_t partyId : partyIds) {
        // The party has to exist here, whereas StrengthOf passes over one that is missing.
        const SavedParty& party = opponent.parties.at(partyId);
        std::vector<int64_t> heroes;
        auto places = JSONObject::Array();
        // The position moves on over empty places too, so the formation keeps its gaps: members 0,
        // 57, 0, 62 stand at positions 2 and 4.
        for (int32_t position = 1; const int64_t hero : party.members) {
            if (hero != 0) heroes.push_back(hero), places.Add(PlaceBlock(hero, position, 1));
            ++position;
        }
        JSONObject& wave = waves.Add(HeroesBlock(opponent, heroes));
        // HeroesBlock names its list unit_list, but a wave calls it unit_state_list. It has to be
        // added under the new name before the old one is removed.
        wave.AddField("unit_state_list", *wave["unit_list"]);
        wave.RemoveField("unit_list");
        wave.AddField("unit_info_list", places);
        // The wave is already in the array, so the count is its own number, beginning with 1.
        wave.AddField("wave_id", waves.Count());
        wave.AddField("name", opponent.nickname);
        wave.AddField("battle_pet_id", party.pet);
    }
    return JSONObject::Object({{"battle_enemy", waves},
                               {"battle_enemy_artifact", ArtifactsBlock(opponent)},
                               {"battle_enemy_pet_list", Block(opponent, opponent.pets)}});
}

void AnswerEnemies(StandInExchange& exchange, const Stage& stage, std::span<const Goods> drops) {
    exchange.Answer("battle_enemy", WavesBlock(exchange.player, stage));
    exchange.Answer("battle_reward", DropsBlock(exchange.tables, stage, drops));
}

// Replaces whatever battle was open. The start is not filled in here but by the callback, which
// copies the reply as it stands when it is called. The callback reads the open battle without a
// check, so one must still be open by then.
void OpenBattleOf(StandInExchange& exchange, OpenBattle battle) {
    exchange.Answer("continue_count", 0).AnswerGoods();
    exchange.player.Of<Battles>().open = std::move(battle);
    exchange.whenWhole = [](StandInExchange& whole) { whole.player.Of<Battles>().open->start = whole.retdata; };
}

OpenBattle CloseBattle(StandInExchange& exchange) {
    constexpr int32_t kLoss = 2;
    auto& open = exchange.player.Of<Battles>().open;
    Require(open.has_value(), Code::FAILURE_BATTLE_IS_NOT_STARTED);
    const JSONRef stage = exchange.reqdata["stage_id"];
    // A finish may leave out its stage, and then the open battle's own id stands in. One that
    // names another stage is refused, and the battle stays open.
    Require(stage.Int64Or(open->stage_id) == open->stage_id, Code::FAILURE_STAGE_ID_NOT_MATCH);
    const int32_t winner = exchange.Number("winner", 0, 3);
    // The client may report 0 to 3, and 0 is answered as a loss, which is 2. The others are
    // answered as they came.
    exchange.Answer("winner", winner == 0 ? kLoss : winner);
    // Taking the battle out leaves none open, so a repeated finish is refused above and cannot be
    // paid twice.
    return *std::exchange(open, {});
}

// The limit is 900 after the end: with an end of 10000, the answer can be true up to 10899. It is
// also true before the end while such a battle is open.
bool IsFoughtOver(Player& player, int64_t end, DUNGEON_CATEGORY kind) {
    constexpr int64_t kLongestBattle = 15 * 60;
    return player.now < end + kLongestBattle && IsFighting(player, kind);
}

int64_t StrengthOf(const Player& owner, std::initializer_list<int32_t> partyIds) {
    int64_t strength = 0;
    for (const int32_t partyId : partyIds) {
        const auto party = owner.parties.find(partyId);
        if (party == owner.parties.end()) continue;
        // Places whose hero is not found add nothing. A hero who stands in two of the parties
        // counts twice.
        for (const int64_t id : party->second.members) {
            if (const OwnedHero* hero = owner.heroes.Find(id)) strength += StrengthOf(owner, *hero);
        }
    }
    return strength;
}

int32_t EnemyLevelOf(const GhRSC& tables, const Stage& stage) {
    // A stage without enemies has level 1. Enemies of levels 12, 15 and 14 give 15, whichever
    // waves they are in.
    int32_t level = 1;
    for (const int32_t id : stage.waveList) {
        for (const WaveUnit& enemy : tables.wave_detail->tDic.At(id).tUnitList) level = std::max(level, enemy.lv);
    }
    return level;
}

}  // namespace gh::StandIn
