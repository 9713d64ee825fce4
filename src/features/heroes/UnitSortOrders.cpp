#include "features/heroes/UnitScrollList.h"

#include <map>

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/setup/BattleInfo.h"
#include "data/InstancesByOwner.h"
#include "features/heroes/UnitManager.h"
#include "features/parties/PartyDeck.h"
#include "features/secret/screens/SecretPartySelectPopupState.h"
#include "net/QFNetwork.h"
#include "player/UserData.h"
#include "player/UserDataManager.h"
#include "ui/icons/SortOrder.h"

namespace gh {
namespace {
namespace HeroSort {

using Hero = QFUnitInstance;
using Key = SortKey<Hero>;
using Order = SortOrder<Hero>;
using Type = UnitScrollList::UNIT_SORT_TYPE;

// --- The keys

// What only a hero with a static row can tell.
Key OfKnown(auto read) {
    return {[read](const Hero& hero) { return hero.RSC() ? std::optional<int64_t>(read(hero)) : std::nullopt; }};
}

Key OfRow(auto Unit::* field) {
    return OfKnown([field](const Hero& hero) { return static_cast<int64_t>(hero.Row().*field); });
}

Key Is(Unit::PurposeType purpose) {
    return OfKnown([purpose](const Hero& hero) { return hero.Purpose() == purpose; });
}

// While a party is being chosen, those who are away, or whom the stage does not admit, are of no use.
Key AwayIn(std::same_as<SUB_GAME_STATE> auto... others) {
    return {[=](const Hero& hero) {
        const SUB_GAME_STATE top = Game::TopSubGameState();
        const bool isForStage = top == SUB_GAME_STATE::PARTY_SELECT_UI_POPUP_STATE;
        return ((isForStage || ((top == others) || ...)) && hero.IsExploring()) ||
               (isForStage && !PartyDeck::CheckRestriction(BattleInfo::CurrentStage, Party(), hero));
    }};
}

bool RestsFromSecretDungeon(const Hero& hero) {
    return Game::TopSubGameState() == SecretPartySelectPopupState::kId &&
           !Game::Popup<SecretPartySelectPopupState>().IsZededDungeon() &&
           hero.secretDungeonCooltime > QFNetwork::EstimatedCurrentServerTime();
}

const Key id{&Hero::id}, kind{&Hero::rsc_id}, level{&Hero::lv}, maxLevel{&Hero::max_lv};
const Key stars{&Hero::quality_now}, powerUp{&Hero::powerup_lv}, locked{&Hero::isLock};
const Key battlePower{&Hero::UncryptedBattlePowerValue}, onMission{&Hero::IsSecretDungeonMissionHero};
const Key purpose = OfRow(&Unit::purpose), element = OfRow(&Unit::attribute), job = OfRow(&Unit::class_index);
const Key advanced = OfRow(&Unit::advances);
const Key attack = OfKnown([](const Hero& hero) { return hero.ability.midEnvAbility.ATK_UI(); });
const Key defence = OfKnown([](const Hero& hero) { return hero.ability.midEnvAbility.DEF_UI(); });
const Key health = OfKnown([](const Hero& hero) { return hero.ability.midEnvAbility.FULL_HP_UI(); });
const Key inUse = OfKnown([](const Hero& hero) { return hero.isUsed(); });
const Key mayJoin = OfKnown([](const Hero& hero) { return hero.canPartyDeck(/*disableUI=*/false); });
const Key represents{[](const Hero& hero) { return UnitManager::IsRepresentUnit(hero.id); }};
const Key owned{[](const Hero& hero) { return UnitManager::IsExist(hero.id, kAnyOwner); }};
const Key fullyGrown{[](const Hero& hero) { return hero.lv == hero.max_lv; }};
const Key resting{RestsFromSecretDungeon};
const Key away = AwayIn(), awayAlsoInSecret = AwayIn(SecretPartySelectPopupState::kId);
const Key awayAlsoInTower = AwayIn(SUB_GAME_STATE::TOWER_DUNGEON_PARTY_SELECT_POPUP_STATE);

// --- The orders

Order BornWithStars(int32_t count) {
    const Key bornSo = OfKnown([count](const Hero& hero) { return hero.quality_init() == count; });
    return {awayAlsoInTower.Last(),
            Is(Unit::PurposeType::HERO_GOD).Last(),
            Is(Unit::PurposeType::HERO_LEGEND).Last(),
            bornSo.First(),
            level.High(),
            stars.High(),
            purpose.Low(),
            powerUp.Low(),
            element.High(),
            job.High(),
            id.High()};
}

// clang-format off
const std::map<Type, Order> kOrders = {
    {Type::RATING_TYPE,
     {awayAlsoInSecret.Last(), stars.High(), purpose.High(), level.High(), powerUp.High(),
      element.Low(), job.Low(), kind.High(), id.Low()}},
    {Type::ATTACK_TYPE,  {awayAlsoInSecret.Last(), attack.High(), kind.High(), id.Low()}},
    {Type::DEFENCE_TYPE, {awayAlsoInSecret.Last(), defence.High(), kind.High(), id.Low()}},
    {Type::HP_TYPE,      {awayAlsoInSecret.Last(), health.High(), kind.High(), id.Low()}},
    {Type::TIME_TYPE,    {awayAlsoInSecret.Last(), id.Low()}},
    {Type::LEVEL_TYPE,
     {awayAlsoInSecret.Last(), level.High(), stars.High(), purpose.High(), powerUp.High(),
      element.Low(), job.Low(), kind.High(), id.Low()}},
    {Type::JOB_TYPE,
     {away.Last(), represents.First(), inUse.First(), locked.First(), stars.High(), purpose.High(), level.High(),
      powerUp.High(), element.Low(), job.Low(), kind.High(), id.Low()}},
    {Type::RSCID_TYPE, {away.Last(), stars.High(), purpose.High(), advanced.First(), kind.Low(), id.Low()}},
    {Type::HAVE_TYPE,  {owned.First(), stars.High(), purpose.High(), kind.Low(), id.Low()}},
    {Type::RATING_TYPE_REVERSE_NORMAL_DUNGEON,
     {away.Last(), fullyGrown.Last(), level.Low(), maxLevel.Low(), stars.Low(), purpose.Low(), powerUp.Low(),
      element.High(), job.High(), kind.High(), id.High()}},
    {Type::QUALITY_INIT_4, BornWithStars(4)},
    {Type::QUALITY_INIT_5, BornWithStars(5)},
    {Type::QUALITY_INIT_6, BornWithStars(6)},
    {Type::RATING_TYPE_NORMAL_DUNGEON,
     {away.Last(), stars.High(), level.High(), purpose.High(), powerUp.High(),
      element.Low(), job.Low(), kind.High(), id.Low()}},
    {Type::RATING_TYPE_REVERSE,
     {awayAlsoInSecret.Last(), stars.Low(), level.Low(), purpose.Low(), powerUp.Low(),
      element.High(), job.High(), kind.High(), id.High()}},
    {Type::POWERUP_LV_TYPE,
     {away.Last(), powerUp.High(), level.High(), stars.High(), purpose.High(),
      element.Low(), job.Low(), kind.High(), id.Low()}},
    {Type::POWERUP_LV_TYPE_REVERSE,
     {away.Last(), powerUp.Low(), level.Low(), stars.Low(), purpose.Low(),
      element.High(), job.High(), kind.High(), id.High()}},
    {Type::SECRET_DUNGEON_DEFAULT_TYPE,
     {mayJoin.First(), resting.Last(), battlePower.High(), onMission.First(), stars.High(), purpose.High(),
      level.High(), id.Low()}},
};
// clang-format on

Order SuitedTo(const QFEquipmentInstance* piece) {
    const Key suited = OfKnown([piece](const Hero& hero) { return hero.IsbPossibleEquipment(piece); });
    return {suited.First(), level.High(),  stars.High(), purpose.High(),
            powerUp.High(), element.Low(), job.Low(),    id.Low()};
}

void Sort(UnitList& list, const Order& order) {
    SortByRank(list.things, [&](const Hero& hero) { return SortRank().Then(order, hero); });
}

// Before an account is loaded, nothing has been chosen.
Type Chosen(Preference<int32_t> UserData::* preference) {
    const Ref<UserData> account = UserDataManager::CurrentUserData();
    return account ? static_cast<Type>(((*account).*preference)()) : Type::RATING_TYPE;
}

}  // namespace HeroSort
}  // namespace

void UnitScrollList::SortUnitList(UnitList& list, UNIT_SORT_TYPE type) {
    for (const Shared& hero : list.things) {
        if (hero && hero->RSC()) hero->UpdateAwakendSkill();
    }
    if (const auto order = HeroSort::kOrders.find(type); order != HeroSort::kOrders.end())
        HeroSort::Sort(list, order->second);
}

void UnitScrollList::SortUnitList(UnitList& list) {
    SortUnitList(list, HeroSort::Chosen(&UserData::unitSortType));
}

void UnitScrollList::SortUnitList_Normal(UnitList& list) {
    SortUnitList(list, HeroSort::Chosen(&UserData::unitSortType_Normal));
}

void UnitScrollList::SortUnitList_Tower(UnitList& list) {
    SortUnitList(list, HeroSort::Chosen(&UserData::unitSortType_Tower));
}

void UnitScrollList::SortUnitList_Secret(UnitList& list) {
    SortUnitList(list, HeroSort::Chosen(&UserData::unitSortType_Secret));
}

void UnitScrollList::SortUnitListFirstTarget(UnitList& list, Targets targets, UNIT_SORT_TYPE type) {
    UnitList::Things taken;
    for (const Shared& target : UnitList::Things(targets.begin(), targets.end())) {
        if (target && std::erase(list.things, target) > 0) taken.push_back(target);
    }
    SortUnitList(list, type);
    list.things.insert(list.things.begin(), taken.begin(), taken.end());
}

void UnitScrollList::SortUnitListFirstTarget(UnitList& list, Targets targets) {
    SortUnitListFirstTarget(list, targets, HeroSort::Chosen(&UserData::unitSortType));
}

void UnitScrollList::SortUnit(const QFEquipmentInstance* equipment) {
    HeroSort::Sort(ListToReorder(), HeroSort::SuitedTo(equipment));
}

}  // namespace gh
