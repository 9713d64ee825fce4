#include "features/runes/screens/RuneFilterUnitSubPopup.h"

#include <algorithm>

#include "battle/hero/QFUnitInstance.h"
#include "data/GeneralData.h"
#include "engine/controls/Toggle.h"
#include "features/heroes/UnitManager.h"
#include "features/heroes/UnitScrollList.h"
#include "player/UserData.h"
#include "player/UserDataManager.h"
#include "player/UserStat.h"

namespace gh {
namespace {
namespace runematching {

const TemplateComponent<RuneFilterUnitSubPopup> registered("RuneFilterUnitSubPopup");

constexpr std::string_view kHeroes = "04UnitList", kOwnSwitch = "addMyUnitButton";

Preference<bool>& IsShowingOwn() {
    return UserDataManager::CurrentUserData()->isRuneFilterMyUnit;
}

std::shared_ptr<QFUnitInstance> Sample(int32_t rscId) {
    constexpr int32_t kHighestGrade = 6;
    const auto hero = std::make_shared<QFUnitInstance>();
    hero->id = rscId;
    hero->SetRSC_ID(rscId);
    hero->lv = 1;
    hero->max_lv = GeneralData::GetGeneralData().unit_basic_max_lv;
    const Unit::PurposeType purpose = hero->Purpose();
    const bool isPrecious = purpose == Unit::PurposeType::HERO_LEGEND || purpose == Unit::PurposeType::HERO_GOD;
    hero->quality_now = isPrecious ? kHighestGrade : hero->quality_init();
    return hero;
}

}  // namespace runematching
}  // namespace

void RuneFilterUnitSubPopup::OnOpen(const Hero& hero, GameObject& anchor, POSITION_STATE /*position*/,
                                    std::string_view templateName, Ref<RuneFilterUnitSubPopup>& kept) {
    auto& popup = SubMiniPopup::OnOpen(anchor, POSITION_STATE::LEFT, templateName, kept);
    popup.m_unit = hero;
    popup.SetUI();
}

void RuneFilterUnitSubPopup::Init() {
    BindClick("closeButton", [this] { Hide(); });
    auto& own = Get<Toggle>(runematching::kOwnSwitch);
    own.ShowOn(runematching::IsShowingOwn()());
    own.onChange.Set([this](Control& changed) {
        runematching::IsShowingOwn().Set(changed.As<Toggle>().IsOn());
        SetUI();
    });
}

std::vector<RuneFilterUnitSubPopup::Hero> RuneFilterUnitSubPopup::ListHeroes() const {
    const std::vector<int32_t> kinds = m_unit->GetRuneSpaceOpenUnitRscId();
    std::vector<Hero> heroes;
    if (runematching::IsShowingOwn()()) {
        for (const auto& hero : UnitManager::GetUnitDic(UserStat::MyStat().Userid)->Values()) {
            if (std::ranges::count(kinds, hero->rsc_id) > 0) heroes.push_back(hero);
        }
    } else {
        for (const int32_t kind : kinds) heroes.push_back(runematching::Sample(kind));
    }
    return heroes;
}

void RuneFilterUnitSubPopup::SetUI() {
    SubMiniPopup::SetUI();
    const auto heroes = UnitList::Of(ListHeroes());
    SetActive(runematching::kHeroes, heroes->Count() > 0);
    SetActive("Text_Empty", heroes->Count() == 0);
    if (heroes->Count() == 0) return;
    UnitScrollList::SortUnitList(*heroes, UnitScrollList::UNIT_SORT_TYPE::HAVE_TYPE);
    auto& list = Get<UnitScrollList>(runematching::kHeroes);
    list.SetUnitList(heroes);
    list.ResetIconInfoFilterDelegate({this, &RuneFilterUnitSubPopup::UnitListBaseFilter});
}

// A sample is dark unless the player has such a hero.
void RuneFilterUnitSubPopup::UnitListBaseFilter(UnitIconInfo& entry) const {
    if (!entry.m_unit) return;
    const bool isOwned = UnitManager::GetUnit(entry.m_unit->id, kAnyOwner) != nullptr;
    entry.bLv = entry.bPowerup = isOwned;
    entry.bBlind = !isOwned && !UnitManager::GetUnitByRSC(entry.m_unit->rsc_id);
}

void RuneFilterUnitSubPopup::Clear() {
    m_unit = nullptr;
    Get<UnitScrollList>(runematching::kHeroes).End();
    SubMiniPopup::Clear();
}

}  // namespace gh
