/*
 * Decides whether another battle can be fought, and tells the player what is lacking. Each need
 * pairs a test with a message and with its effect on auto-repeat, and a table lists the needs of
 * each mode in the order of checking. Check walks such a list, stops at the first need that is not
 * met and deals with that one alone. CheckReplay takes its list from the table, while the story's
 * next stage and the world boss bring their own. HasTry and WhyNoFight only answer and show
 * nothing.
 */
#include "battle/result/ReplayNeeds.h"

#include <algorithm>
#include <array>
#include <span>

#include "app/Game.h"
#include "battle/loop/Battle.h"
#include "battle/loop/BattleSpeed.h"
#include "battle/result/BattleResult.h"
#include "battle/result/GameUIReplay.h"
#include "battle/setup/BattleInfo.h"
#include "data/GeneralData.h"
#include "data/schema/DungeonRows.h"
#include "features/equipment/EquipmentManager.h"
#include "features/events/EventInstance.h"
#include "features/heroes/UnitManager.h"
#include "features/items/SlotExpandType.h"
#include "features/jewels/JewelManager.h"
#include "features/runes/RuneManager.h"
#include "features/shop/GameUIShop.h"
#include "features/stages/EventEntries.h"
#include "features/tower/TowerInfoDB.h"
#include "features/worldboss/BossRaidItem.h"
#include "features/worldraid/WorldRaidManager.h"
#include "lobby/FollowUps.h"
#include "player/UserStat.h"
#include "ui/GameUI.h"

namespace gh::ReplayNeeds {

namespace {

// --- Telling the player

void Notify(std::string_view key) {
    GameUI::OpenMessagePopupWithTextID("Common_Notice", key);
}

// The hero hall opens back in the village, but for runes over the result.
void OfferHall(SlotExpandType kind, std::string_view key) {
    FollowUps::OfferHeroHall(kind, key, [](SlotExpandType full) {
        if (full == SlotExpandType::RuneSlot) return FollowUps::OpenHeroHall(full);
        // The hall is aimed at before BattleEnd starts the way back. With no battle running, just
        // the aim is set.
        FollowUps::AimHeroHall(full);
        if (Battle* battle = Battle::Instance()) battle->BattleEnd(&ShortCuts::isHeroPubShortCut);
    });
}

constexpr std::string_view kNoTries = "PartySelectUIPopupState_BossCannotPlay";

// HasTry recognises the needs that are about tries by comparing their tell with this function. A
// need that showed the same text through a lambda would be overlooked there.
void SayNoTriesAreLeft() {
    Notify(kNoTries);
}

// --- The needs

// What a shortage does to auto-repeat. Switching off is what the player's button does, toast and all.
enum class Repeat { GoesOn, Stops, SwitchesOff };

// A Need without isMet is an empty place in a mode's array, which Check skips.
struct Need {
    bool (*isMet)(const Stage& stage) = nullptr;
    void (*tell)() = nullptr;
    Repeat repeat = Repeat::GoesOn;
    bool isQuietAfterLoss = false;  // A lost farming battle then leads home without a word.
};

// Turns a need into that of a farming mode. Only GoesOn is raised to Stops, so kRepeatPoint keeps
// SwitchesOff. The argument is a copy, so the same constant can serve the story unchanged.
constexpr Need OfFarming(Need need) {
    if (need.repeat == Repeat::GoesOn) need.repeat = Repeat::Stops;
    need.isQuietAfterLoss = true;
    return need;
}

template <int32_t (UserStat::*Points)() const>
bool CanPay(const Stage& stage) {
    // Compares with the plain stage cost; event changes to the cost apply to energy alone, in
    // HasEnergyFor.
    return (UserStat::MyStat().*Points)() >= stage.cost;
}

template <class Store>
bool HasRoom(const Stage&) {
    return !Store::IsSlotFull();
}

bool HasRepeatPoint(const Stage&) {
    // Repeat points matter just while repeating: a replay by hand passes with 0 points.
    return !BattleSpeed::IsRepeating() || UserStat::MyStat().AutoPlayP() > 0;
}

bool HasPetTry(const Stage&) {
    return GeneralData::GetGeneralData().petDungeonInfo.RemainTryCount > 0;
}

bool HasEventEntry(const Stage&) {
    return EventEntries::AreLeft();
}

// Past midnight there are new tries, but for another boss.
std::string WhyNoBoss() {
    const auto& boss = BattleInfo::CurrentBossRaidItem;
    // A closed boss is the reason given first, and the tries count after that. Without a chosen
    // boss just the tries are looked at.
    const std::string closed = boss ? boss->WhyClosed() : "";
    if (!closed.empty()) return closed;
    return GeneralData::GetGeneralData().worldbossInfo.RemainBossTryCount > 0 ? "" : LocalizedText::Get(kNoTries);
}

constexpr Need kEnergy{HasEnergyFor, OfferEnergy};
constexpr Need kHeroRoom{HasRoom<UnitManager>,
                         [] { OfferHall(SlotExpandType::UnitSlot, "Common_InvenIsFullGotoPartyTab"); }};
constexpr Need kEquipmentRoom{HasRoom<EquipmentManager>,
                              [] { OfferHall(SlotExpandType::EquipmentSlot, "Common_EquipementIsFull"); }};
constexpr Need kJewelRoom{HasRoom<JewelManager>, [] { OfferHall(SlotExpandType::JewelSlot, "Common_JewelIsFull"); }};
constexpr Need kRuneRoom{HasRoom<RuneManager>,
                         [] { OfferHall(SlotExpandType::RuneSlot, "Common_GuideIsFullRuneInventory"); }};
constexpr Need kRepeatPoint{
    HasRepeatPoint,
    [] { GameUI::OfferShop("Common_NeedMoreAutoRepeatPoint", GameUI::OpenShop_AutoRepeatPlayPointTap_Button); },
    Repeat::SwitchesOff};
constexpr Need kFarmingPoints =
    OfFarming({CanPay<&UserStat::FarmingP>,
               [] { GameUI::OfferShop("Common_NeedMoreFarmingP", GameUI::OpenShop_FarmingPointTap_Button); }});
constexpr Need kMythologyPoints =
    OfFarming({CanPay<&UserStat::MythorogyEfarmingP>, [] { Notify("Common_NeedMoreMythologyEFarmingP"); }});
constexpr Need kAdvancePoints =
    OfFarming({CanPay<&UserStat::UnitAdvanceFarmingP>, [] { Notify("Common_GuideNeedUnitAdvanceFarmingP"); }});
constexpr Need kPetTry{HasPetTry, SayNoTriesAreLeft, Repeat::Stops};
constexpr Need kEventEntry{HasEventEntry, SayNoTriesAreLeft};
// WhyNoBoss is asked once for the test and again for the message, so the text fits the moment at
// which it is shown.
constexpr Need kBossTry{[](const Stage&) { return WhyNoBoss().empty(); },
                        [] { GameUI::OpenMessagePopup(LocalizedText::Get("Common_Notice"), WhyNoBoss()); }};

// In the order in which they are checked.
struct Mode {
    DUNGEON_CATEGORY category;
    // Shorter lists are filled up with empty needs. The story uses all five places, so a sixth
    // need would mean a larger array.
    std::array<Need, 5> needs;
};
// Just the first shortage is told, so the order decides what the player hears: a rune dungeon with
// a full inventory and too few points speaks of the inventory. The world boss and the world raid
// are not listed, so CheckReplay refuses them.
constexpr Mode kModes[] = {
    {DUNGEON_CATEGORY::NORMAL, {kEnergy, kHeroRoom, kEquipmentRoom, kJewelRoom, kRepeatPoint}},
    {DUNGEON_CATEGORY::TOWER_OF_TREASURE, {kEnergy}},
    {DUNGEON_CATEGORY::EQUIPMENT, {kFarmingPoints, OfFarming(kEquipmentRoom), OfFarming(kRepeatPoint)}},
    {DUNGEON_CATEGORY::JEWEL, {kFarmingPoints, OfFarming(kJewelRoom), OfFarming(kRepeatPoint)}},
    {DUNGEON_CATEGORY::PET, {kFarmingPoints, OfFarming(kRepeatPoint), kPetTry}},
    {DUNGEON_CATEGORY::GOD_EQUIPMENT, {kMythologyPoints, OfFarming(kRepeatPoint)}},
    {DUNGEON_CATEGORY::RUNE, {OfFarming(kRuneRoom), kFarmingPoints, OfFarming(kRepeatPoint)}},
    {DUNGEON_CATEGORY::EVENT, {kEventEntry, kEnergy, OfFarming(kRepeatPoint)}},
    {DUNGEON_CATEGORY::ADVANCE, {kAdvancePoints, OfFarming(kRepeatPoint)}},
};

bool Check(std::span<const Need> needs, const Stage& stage) {
    const auto lack = std::ranges::find_if(needs, [&](const Need& need) { return need.isMet && !need.isMet(stage); });
    if (lack == needs.end()) return true;

    Battle* battle = Battle::Instance();
    // Repeating stops before the message appears. SwitchesOff comes after the message instead, as
    // it goes through the player's own button.
    if (lack->repeat == Repeat::Stops && battle) battle->result.buttons.StopAutoRepeatBattle();
    // Take an equipment stage that costs 10 with 6 points left. After a win the shop is offered;
    // after a loss nothing is said, but auto-repeat stops and the answer is false in both cases.
    // With no battle running, such a need is quiet too.
    if (!lack->isQuietAfterLoss || (battle && battle->result.IsWon())) lack->tell();
    if (lack->repeat == Repeat::SwitchesOff) GameUI::BattleAutoRepeatButton_On();
    return false;
}

}  // namespace

bool CheckReplay(const Stage& stage) {
    const auto mode = std::ranges::find(kModes, stage.DungeonCategory(), &Mode::category);
    // A mode without an entry has no replay and gives false, whereas HasTry gives true for it
    // because no tries are counted there.
    return mode != std::end(kModes) && Check(mode->needs, stage);
}

bool HasTry(const Stage& stage) {
    const auto mode = std::ranges::find(kModes, stage.DungeonCategory(), &Mode::category);
    return mode == std::end(kModes) || std::ranges::none_of(mode->needs, [&](const Need& need) {
               // The comparison has to come first: an empty need has no isMet to call, and its
               // null tell fails here.
               return need.tell == SayNoTriesAreLeft && !need.isMet(stage);
           });
}

bool CheckStoryStage(const Stage& stage) {
    // The story's needs without the repeat point, because MoveToStoryStage opens the party screen
    // with auto-repeat at None.
    return Check(std::array{kEnergy, kHeroRoom, kEquipmentRoom, kJewelRoom}, stage);
}

bool CheckWorldBoss() {
    // The array lives until Check returns, which is as long as the span needs it.
    return Check(std::array{kBossTry, kRepeatPoint}, Battle::CurrentStage());
}

bool HasEnergyFor(const Stage& stage) {
    const UserStat& player = UserStat::MyStat();
    // The tower charges by floor, and the one to pay for is the next: from floor 41 the cost is
    // that of 42. Elsewhere a running event may change the stage's cost.
    const int32_t cost = stage.DungeonCategory() == DUNGEON_CATEGORY::TOWER_OF_TREASURE
                             ? player.tower_info->CostOf(stage, BattleInfo::Instance().CurrentTowerFloor + 1)
                             : EventInstance::ApplyEvent(EventInstance::EventType::ACTION_POINT_NORMAL, stage.cost);
    return player.Energy() >= cost;
}

void OfferEnergy() {
    GameUI::OfferShop("Common_GuideNeedEnergy", GameUI::OpenShop_EnergyTap_Button);
}

std::string WhyNoFight() {
    // The reasons are looked for just in the two raid modes. For the world raid, the end of the
    // league goes before used-up tries.
    if (Battle::Category() == DUNGEON_CATEGORY::WORLD_BOSS) return WhyNoBoss();
    if (Battle::Category() != DUNGEON_CATEGORY::WORLD_RAID) return "";
    const WorldRaidManager& raid = Game::worldRaidManager();
    if (!raid.IsInLeague()) return LocalizedText::Get("WorldRaidUIPopupState_EndWorldRaid");
    return raid.worldRaidUserInfo.BattlCount() > 0 ? "" : LocalizedText::Get(kNoTries);
}

}  // namespace gh::ReplayNeeds
