#include "Life.h"

#include <algorithm>

#include "Worth.h"
#include "app/Game.h"
#include "battle/result/BattleResult.h"
#include "battle/setup/GameUIBattle.h"
#include "data/schema/GhRSC.h"
#include "engine/base/Time.h"
#include "engine/io/Files.h"
#include "engine/text/Format.h"
#include "engine/text/JSONRecord.h"
#include "features/stages/DungeonDB.h"
#include "player/UserStat.h"
#include "standin/rules/Battles.h"

namespace gh {

namespace {

using namespace LifeWorth;
using StandIn::OwnedEquipment;
using StandIn::OwnedHero;
using StandIn::PlayerRecord;

constexpr int kLooksADay = 8;
constexpr int32_t kStory = 0, kTower = 1101, kArmoury = 1501;

std::string Outfit(const PlayerRecord& me, const OwnedHero& hero) {
    std::string text = Format(" {0}*{1}+{2}", hero.quality, hero.level, hero.powerup);
    for (const int64_t id : {hero.weapon, hero.armor, hero.accessory}) {
        const OwnedEquipment* piece = me.equipment.Find(id);
        text += piece ? Format("/{0}+{1}", RowOf(*piece).equipment_quality, piece->powerup) : "/-";
    }
    return text;
}

}  // namespace

Life::Life(bool usesGrowth, uint32_t fate) : StageTest("novice"), usesGrowth_(usesGrowth) {
    BypassNetwork();
    server.WithPlayer([fate](StandIn::Player& player) { player.chance += fate; });
}

bool Life::Ask(const std::string& request, const JSONObject& reqdata) {
    const auto result = QFNetwork::RequestPacketByRetryPacket(request, reqdata, SERVER_TYPE::DEFAULT_SERVER);
    for (RunRequests(); ErrorDialogText(); RunRequests()) ConfirmErrorDialog();
    while (Game::CountSubGameStateStack() > 0) Game::PopSubGameState(false);  // Rewards are presented.
    if (!result->isSucces) ++refusals_[Format("{0} {1}", request, result->retCode)];
    return result->isSucces;
}

PlayerRecord Life::Mine() {
    PlayerRecord record;
    server.WithPlayer([&](const StandIn::Player& player) { record = player; });
    return record;
}

// --- The day

void Life::LiveADay() {
    constexpr int64_t kDay = 24 * 60 * 60;
    ++day_;
    for (int look = 0; look < kLooksADay; ++look) {
        Time::SetWallClock(Time::WallClock() + kDay / kLooksADay);
        RunFor(2);
        RunRequests();
        LookIn();
    }
}

void Life::LookIn(int fights) {
    fightsLeft_ = fights;
    Ask("QFReqGoodsState");
    ClaimWhatIsDue();
    if (usesGrowth_) {
        UseTickets();
        SummonHeroes();
        PowerUpHeroes();
        MixHeroes();
    }
    FormParty();
    if (usesGrowth_) {
        Equip();
        PowerUpGear();
        BuyAtBlackMarket();
        FightForFloors(kArmoury, &UserStat::FarmingP, /*onlyNew=*/false);
    }
    FightForFloors(kTower, &UserStat::Energy, /*onlyNew=*/true);
    FightOnInStory();
}

std::string Life::Tell() {
    const PlayerRecord me = Mine();
    const UserStat& stat = UserStat::MyStat();
    std::string text = Format(
        "Day {0}: level {1}, {2} won, {3} lost, {4} stages, {5} floors, {6} gold, {7} crystals, {8} heroes, {9} gear;",
        day_, stat.Level(), wins_, losses_, me.stars.size(), FloorsOf(kTower), stat.Gold(), stat.Crystal(),
        me.heroes.size(), me.equipment.size());
    for (const OwnedHero* hero : Team(me)) text += Outfit(me, *hero);
    for (const auto& [what, count] : refusals_) text += Format("\n    {0} refused {1} times", what, count);
    return text;
}

void Life::Keep(const std::filesystem::path& folder) {
    Files::WriteText(folder / Format("day{0}.json", day_), ToJSON(Mine()).Print());
}

bool Life::HasWon(int32_t stageId) {
    return Mine().stars.contains(stageId);
}

int32_t Life::FloorsOf(int32_t dungeonId) {
    int32_t cleared = 0;
    server.WithPlayer([&](StandIn::Player& player) { cleared = player.Of<StandIn::Battles>().floors[dungeonId]; });
    return cleared;
}

// --- Battles

int32_t Life::Power() {
    const PlayerRecord me = Mine();
    int32_t sum = 0;
    for (const OwnedHero* hero : Team(me)) {
        sum += Worth(*hero);
        for (const int64_t id : {hero->weapon, hero->armor, hero->accessory}) {
            if (const OwnedEquipment* piece = me.equipment.Find(id)) sum += Worth(*piece);
        }
    }
    return sum;
}

bool Life::HasGrownSinceLoss(int32_t dungeonId) {
    constexpr int32_t kEnough = 20;
    return Power() >= powerWhenBeaten_[dungeonId] + kEnough;
}

void Life::FightForFloors(int32_t dungeonId, int32_t (UserStat::*points)() const, bool onlyNew) {
    const auto& stages = Game::RSC().dungeon->dic.At(dungeonId).list;
    while (fightsLeft_ > 0 && (UserStat::MyStat().*points)() >= stages.front().cost) {
        const int32_t cleared = FloorsOf(dungeonId);
        const bool triesNew = cleared < std::ssize(stages) && HasGrownSinceLoss(dungeonId);
        if (!triesNew && (onlyNew || cleared == 0)) return;
        if (!Fight(stages.at(triesNew ? cleared : cleared - 1).stage_id)) powerWhenBeaten_[dungeonId] = Power();
    }
}

Stage& Life::NextOfStory() {
    for (const int level : {1, 2, 3}) {
        Stage* next = DungeonDB::Instance().dungeonSet.GetLastNotClearedStage(DUNGEON_CATEGORY::NORMAL, level);
        if (next && (!next->ClearStage || level == 3)) return *next;
    }
    throw NullReferenceError("there is no story");
}

void Life::FightOnInStory() {
    while (fightsLeft_ > 0) {
        if (usesGrowth_ && std::ssize(Mine().heroes) >= Mine().slots.heroes) MakeRoom();
        const bool trains = !HasGrownSinceLoss(kStory);
        Stage* stage = &NextOfStory();
        for (int32_t step = 0; trains && step < stepsBack_; ++step) {
            if (Stage* easier = DungeonDB::Instance().dungeonSet.Get_PREV_NORMAL_STAGE(*stage)) stage = easier;
        }
        FormParty(trains && usesGrowth_ ? BeginnersToTrain() : 0);
        if (UserStat::MyStat().Energy() < stage->cost) return;
        if (Fight(stage->stage_id)) continue;
        stepsBack_ = trains ? stepsBack_ + 1 : 1;
        if (!trains) powerWhenBeaten_[kStory] = Power();
    }
}

// Those at their highest level carry the others.
int32_t Life::BeginnersToTrain() {
    constexpr int32_t kHighestLevel = 30, kCarriers = 3;
    const PlayerRecord me = Mine();
    const auto grown =
        std::ranges::count_if(Team(me), [](const OwnedHero* hero) { return hero->level >= kHighestLevel; });
    return grown >= kCarriers ? kPartySize - kCarriers : 0;
}

bool Life::Fight(int32_t stageId) {
    constexpr double kPatience = 900;
    --fightsLeft_;
    StartStage(stageId);
    PlayByItself();
    const auto isOver = [] {
        return TheBattle().state == BATTLE_STATE::JUDGE || TheBattle().state == BATTLE_STATE::LOSE;
    };
    if (!RunUntil(isOver, kPatience)) throw Error(Format("the battle on stage {0} does not end", stageId));
    const bool isWon = TheBattle().state == BATTLE_STATE::JUDGE && TheBattle().result.winner == 1;
    ++(isWon ? wins_ : losses_);
    if (!isWon && Battle::Category() == DUNGEON_CATEGORY::NORMAL) {
        RunFor(1);
        Tap("Cancel");  // No continue.
        RunTo(BATTLE_STATE::JUDGE);
    }
    RunRequests();
    if (TheBattle().result.dungeonClearReward) ShowWholeResult();  // It is handed over there.
    GameUI::BattleEndButton();
    AwaitVillage();
    return isWon;
}

}  // namespace gh
