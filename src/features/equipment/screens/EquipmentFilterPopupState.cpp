#include "features/equipment/screens/EquipmentFilterPopupState.h"

#include <algorithm>

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "engine/controls/Toggle.h"
#include "features/equipment/EquipmentManager.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/equipment/RecommendItemManager.h"
#include "features/equipment/screens/EquipmentTabPanel.h"
#include "features/heroes/UnitIcon.h"
#include "features/heroes/screens/ShownSubTab.h"
#include "features/items/ItemFilters.h"
#include "player/UserStat.h"

namespace gh {
namespace {

const PopupClass<EquipmentFilterPopupState> registered("Popup_EquipmentFilter");

constexpr ItemFilterEnum kAbsent[] = {ItemFilterEnum::COUNTER, ItemFilterEnum::DEBUFF_RES};

}  // namespace

EquipmentFilterPopupState::EquipmentFilterPopupState()
    : ItemFilterPopupState([]() -> const Kind& {
          static constexpr Kind kind{"EquipmentFilterPopupState_Title", "EquipmentFilterPopupState_Choose",
                                     "EquipmentFilterPopupState_DoesntExistMatchedEquipment", kAbsent, 3};
          return kind;
      }()) {}

void EquipmentFilterPopupState::OpenPopup(std::shared_ptr<QFUnitInstance> hero) {
    Game::Popup<EquipmentFilterPopupState>().targetUnit = std::move(hero);
    Game::PushSubGameState(kId);
}

void EquipmentFilterPopupState::Start() {
    isShowEnableAwakenSkill = EquipmentTabPanel::isShowEnableAwakenSkill;
    ItemFilterPopupState::Start();
    SetActive("Popup/HeroInfo", targetUnit != nullptr);
    SetActive("Popup/Text_Choose", !targetUnit);
    SetActive("Popup/Toggle", targetUnit != nullptr);
    if (!targetUnit) return;
    ShowHero();
    Get<Toggle>("Popup/Toggle/ToggleBtn").ShowOn(isShowEnableAwakenSkill);
    // The tap comes before the toggle moves.
    BindClick("Popup/Toggle/ToggleBtn", [this] { isShowEnableAwakenSkill = !isShowEnableAwakenSkill; });
}

void EquipmentFilterPopupState::ShowHero() const {
    auto& icon = Get<UnitIcon>("Popup/HeroInfo/HeroIcon");
    icon.SetUnit(targetUnit);
    icon.MarkUnitLv(false);
    icon.MarkPowerupLv(false);
    std::string names;
    for (const ItemFilterEnum filter : RecommendItemManager::FiltersOf(targetUnit.get()))
        names.append(names.empty() ? "" : ", ").append(ItemFilters::NameOf(filter));
    SetActive("Popup/HeroInfo/Text_Recommend", !names.empty());
    SetText("Popup/HeroInfo/TextOption", names.empty() ? LocalizedText::Get("EquipmentFilterPopupState_Empty") : names);
}

std::vector<ItemFilterEnum>& EquipmentFilterPopupState::AppliedFilter() const {
    return EquipmentTabPanel::tFilterList;
}

GearTabPanel* EquipmentFilterPopupState::Tab() const {
    return ShownSubTab<EquipmentTabPanel>();
}

bool EquipmentFilterPopupState::IsRecommended(ItemFilterEnum filter) const {
    return std::ranges::count(RecommendItemManager::FiltersOf(targetUnit.get()), filter) > 0;
}

void EquipmentFilterPopupState::SaveFilter() {
    ItemFilterPopupState::SaveFilter();
    EquipmentTabPanel::isShowEnableAwakenSkill = isShowEnableAwakenSkill;
}

// Those of other heroes count, too. Without a hero the list may stay empty.
bool EquipmentFilterPopupState::HasMatch() const {
    const auto* pieces = EquipmentManager::GetEquipmentDic(UserStat::MyStat().Userid);
    if (!targetUnit || !pieces) return true;
    return std::ranges::any_of(pieces->Values(), [this](const auto& piece) {
        return (!piece->IsMounted() || piece->parentUnit.lock() != targetUnit) &&
               (tFilterList.empty() || EquipmentTabPanel::HaveFilterOptionListInEquipment(
                                           tFilterList, piece.get(), targetUnit->RSC()->Attribute()) > 0) &&
               (!isShowEnableAwakenSkill || targetUnit->IsbPossibleEquipment(piece.get()));
    });
}

}  // namespace gh
