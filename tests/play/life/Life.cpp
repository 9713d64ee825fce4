#include "Life.h"

#include <algorithm>
#include <cstdlib>
#include <filesystem>

#include "Worth.h"
#include "app/Game.h"
#include "battle/result/BattleResult.h"
#include "battle/setup/GameUIBattle.h"
#include "data/schema/GhRSC.h"
#include "engine/base/Time.h"
#include "engine/io/Files.h"
#include "engine/text/Format.h"
#include "engine/text/JSONRecord.h"
#include "features/arena/RankData.h"
#include "features/arena/requests/QFReqBattleStartPVP.h"
#include "features/arena/requests/QFReqPVPMatchUserList.h"
#include "features/arena/requests/QFReqPVPUserState.h"
#include "features/parties/PartyDB.h"
#include "features/social/UserDB.h"
#include "features/stages/DungeonDB.h"
#include "features/stages/EventEntries.h"
#include "features/tutorials/TutorialManager.h"
#include "player/UserStat.h"
#include "standin/rules/Battles.h"

namespace gh {

namespace {

using namespace LifeWorth;
using StandIn::OwnedEquipment;
using StandIn::OwnedHero;
using StandIn::PlayerRecord;

constexpr int64_t kDay = 24 * 60 * 60;
constexpr int kLooksADay = 8, kUnlimited = 1'000'000;
constexpr int32_t kStory = 0, kTower = 1101, kArena = 1201;

std::string Outfit(const PlayerRecord& me, const OwnedHero& hero) {
    std::string text = Format(" {0}*{1}+{2}", hero.quality, hero.level, hero.powerup);
    for (const int64_t id : {hero.weapon, hero.armor, hero.accessory}) {
        const OwnedEquipment* piece = me.equipment.Find(id);
        text += piece ? Format("/{0}+{1}", RowOf(*piece).equipment_quality, piece->powerup) : "/-";
    }
    return text;
}

}  // namespace

struct Life::Floors {
    TutorialType opening;  // By the player's level.
    int32_t dungeon;
    int32_t (UserStat::*points)() const;
    int fights = kUnlimited;  // At most so many at a look.
    bool onlyNew = false;
};

Life::Life(Care care, uint32_t fate) : StageTest("novice"), care_(care) {
    server.WithPlayer([fate](StandIn::Player& player) { player.chance += fate; });
}

bool Life::Ask(const std::string& request, const JSONObject& reqdata) {
    const auto result = QFNetwork::RequestPacketByRetryPacket(request, reqdata, SERVER_TYPE::DEFAULT_SERVER);
    for (RunRequests(); ErrorDialogText(); RunRequests()) {
        RunFor(0.6);  // Just after a greeting no touch counts.
        ConfirmErrorDialog();
    }
    while (Game::CountSubGameStateStack() > 0) Game::PopSubGameState(false);  // Rewards are presented.
    if (!result->isSucces) ++refusals_[Format("{0} {1}", request, result->retCode)];
    return result->isSucces;
}

PlayerRecord Life::Mine() {
    PlayerRecord record;
    server.WithPlayer([&](const StandIn::Player& player) { record = player; });
    return record;
}

int64_t Life::AmountOf(QFGoodsType::Type goods) {
    int64_t amount = 0;
    server.WithPlayer([&](const StandIn::Player& player) { amount = player.Amount(goods); });
    return amount;
}

// --- The day

void Life::LiveADay() {
    ++day_;
    powerWhenBeaten_.clear();  // A new day, a new try.
    for (int look = 0; look < kLooksADay; ++look) {
        Wait(kDay / kLooksADay);
        LookIn();
    }
}

void Life::LiveAnEvening() {
    constexpr int kFights = 30;
    ++day_;
    powerWhenBeaten_.clear();
    Wait(kDay);
    Prepare(kFights);
    FightOnInStory();
    FightBeside();
}

void Life::Wait(int64_t seconds) {
    Time::SetWallClock(Time::WallClock() + seconds);
    RunFor(2);
    RunRequests();
}

void Life::LookIn(int fights) {
    Prepare(fights);
    if (care_ == Care::LogsIn) return;
    FightBeside();
    FightOnInStory();
}

void Life::Prepare(int fights) {
    fightsLeft_ = fights;
    Ask("QFReqGoodsState");
    ClaimWhatIsDue();
    if (care_ == Care::LogsIn) return;
    TakePets();
    UseTickets();
    SummonHeroes();
    if (care_ == Care::Grows) {
        PowerUpHeroes();
        MixHeroes();
    }
    FormParty();
    if (care_ == Care::Grows) {
        UseGear();
        BuyAtBlackMarket();
        RaiseArtifacts();
    }
}

void Life::FightBeside() {
    constexpr Floors kFarms[] = {{TutorialType::RuneDungeon, 1401, &UserStat::FarmingP, 1},
                                 {TutorialType::PetDungeon, 1301, &UserStat::FarmingP, 1},
                                 {TutorialType::JewelDungeon, 1601, &UserStat::FarmingP, 4},
                                 {TutorialType::EquipmentDungeon, 1501, &UserStat::FarmingP}};
    if (care_ == Care::Grows) {
        for (const Floors& farm : kFarms) FightForFloors(farm);
        FightForEvents();
        FightInArena();
    }
    FightForFloors({TutorialType::TreasureTower, kTower, &UserStat::Energy, kUnlimited, /*onlyNew=*/true});
}

std::string Life::Tell() {
    const PlayerRecord me = Mine();
    std::map<int32_t, int> byStars;
    for (const OwnedHero& hero : me.heroes) ++byStars[CanFight(hero) ? hero.quality : 0];
    const int32_t stage = me.stars.empty() ? 0 : me.stars.rbegin()->first;
    std::string text = Format("Day {0}: level {1}, {2} won, {3} lost, stage {4}, {5} floors;", day_,
                              UserStat::MyStat().Level(), wins_, losses_, stage, FloorsOf(kTower));
    for (const OwnedHero* hero : Team(me)) text += Outfit(me, *hero);
    text += Format("\n    {0} gear, {1} jewels, {2} runes, {3} cards, {4} tickets; heroes", me.equipment.size(),
                   me.jewels.size(), me.runes.size(), me.cards.size(), me.tickets.size());
    for (const auto& [stars, count] : byStars) text += Format(" {0}*:{1}", stars, count);
    text += "\n   ";
    for (const auto& [what, amount] : me.purse) text += Format(" {0} {1}", what, amount);
    for (const auto& [what, count] : refusals_) text += Format("\n    {0} refused {1} times", what, count);
    return text;
}

void Life::Keep(std::string_view name) {
    const char* folder = std::getenv("LIFE_PLAYERS");
    if (folder)
        Files::WriteText(std::filesystem::path(folder) / Format("{0}{1}.json", name, day_), ToJSON(Mine()).Print());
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

void Life::FightForFloors(const Floors& floors) {
    if (!TutorialManager::IsStartLevelReached(floors.opening)) return;
    const auto& stages = Game::RSC().dungeon->dic.At(floors.dungeon).list;
    for (int fights = floors.fights; fights > 0 && fightsLeft_ > 0; --fights) {
        const int32_t cleared = FloorsOf(floors.dungeon);
        const bool triesNew = cleared < std::ssize(stages) && HasGrownSinceLoss(floors.dungeon);
        if (!triesNew && (floors.onlyNew || cleared == 0)) return;
        const Stage& stage = stages.at(triesNew ? cleared : cleared - 1);
        if ((UserStat::MyStat().*floors.points)() <= stage.cost) return;  // The server's clock may be behind.
        if (!Fight(stage.stage_id)) powerWhenBeaten_[floors.dungeon] = Power();
    }
}

// One of the three dungeons is open each day.
void Life::FightForEvents() {
    using Type = BattleInfo::EventDungeonType;
    constexpr std::pair<Type, int32_t> kDungeons[] = {
        {Type::Gold, 2501}, {Type::PowerupStone, 2502}, {Type::BlessedUnit, 2503}};
    Ask("QFReqFixedEventStateInfo");
    Ask("QFReqFarmingEventState");
    for (const auto& [type, dungeon] : kDungeons) {
        if (!EventInstance::IsEventTime(EventEntries::EventOf(type))) continue;
        BattleInfo::CurrentEventDungeonType = type;
        FightForFloors({TutorialType::EquipmentDungeon, dungeon, &UserStat::Energy, EventEntries::Of(type)->left});
    }
}

void Life::FightInArena() {
    constexpr int kMatches = 2;
    if (!TutorialManager::IsStartLevelReached(TutorialType::Arena)) return;
    const Stage& stage = Game::RSC().dungeon->dic.At(kArena).list.front();
    for (int fights = kMatches; fights > 0 && fightsLeft_ > 0 && UserStat::MyStat().BP() >= stage.cost; --fights) {
        Send<QFReqPVPUserState>();
        if (!RankData::Instance().arenaLastRewareded) Ask("QFReqRankRewardPVP");
        Send<QFReqPVPMatchUserList>(0);
        const auto& opponents = RankData::Instance().ArenaVersusList;
        const auto next = std::ranges::find_if(opponents, [](const auto& user) {
            return user->rankerInfo.state == RankerInfo::ArenaResultState::NotPlayed;
        });
        if (next == opponents.end()) return;
        Choose(stage.stage_id);
        BattleInfo::Instance().SetStageInfoPVP(BattleInfo::CurrentStage, (*next)->userid, (*next)->server_id, 0);
        const auto& party = PartyDB::Instance().partySet.GetPartyByPartyType(PartySet::ServerParty::Type::Arena_Attack);
        Begin(StartRequest::Of<QFReqBattleStartPVP>(stage.stage_id, party.GetPartyAbilityInfo()));
        AwaitBattle();
        FightItOut();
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
        if (std::ssize(Mine().heroes) >= Mine().slots.heroes) MakeRoom();
        const bool trains = !HasGrownSinceLoss(kStory);
        Stage* stage = &NextOfStory();
        for (int32_t step = 0; trains && step < stepsBack_; ++step) {
            if (Stage* easier = DungeonDB::Instance().dungeonSet.Get_PREV_NORMAL_STAGE(*stage)) stage = easier;
        }
        FormParty(trains && care_ == Care::Grows ? BeginnersToTrain() : 0);
        if (UserStat::MyStat().Energy() <= stage->cost) return;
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
    StartStage(stageId);
    return FightItOut();
}

bool Life::FightItOut() {
    constexpr double kPatience = 900;
    --fightsLeft_;
    PlayByItself();
    const auto isOver = [] {
        const bool offersDraw =
            Battle::Category() == DUNGEON_CATEGORY::PVP && TheBattle().global_remain_count_for_all() < 1;
        if (offersDraw && CanTap("VS/Draw")) Tap("VS/Draw");
        return TheBattle().state == BATTLE_STATE::JUDGE || TheBattle().state == BATTLE_STATE::LOSE;
    };
    if (!RunUntil(isOver, kPatience)) LoseByForce();  // Neither side can win.
    const bool isWon = TheBattle().state == BATTLE_STATE::JUDGE && TheBattle().result.winner == 1;
    ++(isWon ? wins_ : losses_);
    if (!isWon && Battle::Category() == DUNGEON_CATEGORY::NORMAL) {
        RunFor(1);
        Tap("Cancel");  // No continue.
        RunTo(BATTLE_STATE::JUDGE);
    }
    RunRequests();
    SeeResult();
    GameUI::BattleEndButton();
    AwaitVillage();
    return isWon;
}

// At its end heroes have learnt and rewards are handed over. What is presented meanwhile is put away.
void Life::SeeResult() {
    ShowWholeResult();
    while (Game::CountSubGameStateStack() > 0) {
        Game::PopSubGameState(false);
        RunFor(1);
    }
}

}  // namespace gh
