#include "features/equipment/FittingHeroes.h"

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "data/schema/GhRSC.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/heroes/UnitIconInfo.h"
#include "features/heroes/UnitManager.h"
#include "features/heroes/UnitScrollList.h"
#include "player/UserData.h"
#include "player/UserDataManager.h"
#include "player/UserStat.h"

namespace gh {
namespace {

constexpr int32_t kLeastFittingQuality = 4;

}  // namespace

void FittingHeroes::Load() {
    const Ref<UserData> account = UserDataManager::CurrentUserData();
    if (!account) return;
    onlyOwn = account->fitUnits_AddMyUnits();
    classes_[static_cast<int>(Class::ATTACKER)] = account->fitUnits_AttackToggle();
    classes_[static_cast<int>(Class::DEFENDER)] = account->fitUnits_DefenceToggle();
    classes_[static_cast<int>(Class::SUPPORTER)] = account->fitUnits_SupportToggle();
}

void FittingHeroes::Save() const {
    if (const Ref<UserData> account = UserDataManager::CurrentUserData())
        account->FitUnitsSaveValue(onlyOwn, IsOn(Class::ATTACKER), IsOn(Class::DEFENDER), IsOn(Class::SUPPORTER));
}

bool FittingHeroes::Toggle(Class heroClass) {
    const bool isOnlyOne =
        IsOn(heroClass) && IsOn(Class::ATTACKER) + IsOn(Class::DEFENDER) + IsOn(Class::SUPPORTER) == 1;
    if (isOnlyOne) return false;
    classes_[static_cast<int>(heroClass)] = !IsOn(heroClass);
    return true;
}

std::vector<FittingHeroes::Hero> FittingHeroes::Of(const QFEquipmentInstance& piece, bool fallBack) {
    std::vector<Hero> heroes;
    if (onlyOwn) heroes = Own(piece);
    if (onlyOwn && heroes.empty() && fallBack) onlyOwn = false;
    if (!onlyOwn) heroes = Catalogue(piece);
    const auto sorted = UnitList::Of(std::move(heroes));
    UnitScrollList::SortUnitList(*sorted, UnitScrollList::UNIT_SORT_TYPE::HAVE_TYPE);
    return std::move(sorted->things);
}

std::vector<FittingHeroes::Hero> FittingHeroes::Own(const QFEquipmentInstance& piece) const {
    std::vector<Hero> heroes;
    if (const auto* all = UnitManager::GetUnitDic(UserStat::MyStat().Userid)) heroes = all->Values();
    std::erase_if(heroes, [&](const Hero& hero) {
        return !hero->RSC() || !IsOn(hero->RSC()->CLASS()) || hero->quality_now < kLeastFittingQuality ||
               !hero->IsbPossibleEquipment(&piece);
    });
    return heroes;
}

std::vector<FittingHeroes::Hero> FittingHeroes::Catalogue(const QFEquipmentInstance& piece) const {
    std::vector<Hero> heroes;
    for (const auto& [rscId, row] : Game::RSC().unit->dic) {
        if (!QFUnitInstance::canEquipItemList(row.Purpose()) || !IsOn(row.CLASS()) ||
            row.quality < kLeastFittingQuality)
            continue;
        if (Hero hero = UnitManager::FromCatalogue(row); hero->IsbPossibleEquipment(&piece))
            heroes.push_back(std::move(hero));
    }
    return heroes;
}

bool FittingHeroes::IsOwned(const QFUnitInstance& hero) {
    return UnitManager::GetUnit(hero.id, kAnyOwner) != nullptr;
}

void FittingHeroes::Mark(UnitIconInfo& entry) {
    if (!entry.m_unit) return;
    entry.bLv = entry.bPowerup = IsOwned(*entry.m_unit);
    entry.bBlind = !entry.bLv && !UnitManager::GetUnitByRSC(entry.m_unit->rsc_id);
}

}  // namespace gh
