#include "features/items/screens/FragmentUIItemList.h"

#include <memory>
#include <string>

#include "app/ContentsManager.h"
#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "core/UtilScene.h"
#include "data/GeneralData.h"
#include "engine/controls/RadioButton.h"
#include "engine/controls/ScrollList.h"
#include "engine/scene/Template.h"
#include "features/heroes/screens/UnitInfoPopupState.h"
#include "features/items/StoreHouseInfoList.h"
#include "features/items/screens/FragmentUIItem.h"

namespace gh {
namespace {

const TemplateComponent<FragmentUIItemList> registered("FragmentUIItemList");

constexpr size_t kFragmentsInRow = 4;

}  // namespace

void FragmentUIItemList::SetItemList() {
    UnsetItemList();
    auto& list = Get<ScrollList>("");
    const auto rowModel = ContentsManager::Load<Template>("Prefabs/StoreHouse/02FragmentListItemContainer");
    const std::vector<StoreHouseItem>& items = Game::storeHouseInfoList().itemList;
    ListItem* row = nullptr;
    for (size_t index = 0; rowModel && index < items.size(); ++index) {
        if (items[index].TYPE != QFGoodsType::Type::UNIT_FRAGMENT) continue;
        const size_t place = m_fragmentItemList.size() % kFragmentsInRow;
        if (place == 0) {
            row = list.AppendNew(rowModel.get());
            Util::SetLayer_ChildrenObjects(row->Object(), Object().layer);
        }
        AddItem(row->Object().Get(std::to_string(place)), index, items[index]);
        row->Rescan();
    }
    list.UpdateCamera();
}

// The cell's button is named after the item's place in the whole storehouse.
void FragmentUIItemList::AddItem(GameObject& cell, size_t index, const StoreHouseItem& item) {
    cell.SetActive(true);
    auto& button = cell.Get<RadioButton>("Button");
    button.Object().name = std::to_string(index);
    button.data = item.UNIT_RSC;
    button.OnTap(this, &FragmentUIItemList::OnSelectFragment);
    m_fragmentItemList.emplace_back(cell.Get<FragmentUIItem>(""))->SetItemInfo(&item);
}

void FragmentUIItemList::UnsetItemList() {
    for (const auto& cell : m_fragmentItemList) {
        if (cell) cell->Destroy();
    }
    m_fragmentItemList.clear();
    Get<ScrollList>("").Clear(RemovedRow::Destroy);
}

void FragmentUIItemList::OnSelectFragment(const POINTER_INFO& pointer) const {
    const Unit* row = pointer.target->Data<const Unit*>();
    if (!row) return;
    const auto hero = std::make_shared<QFUnitInstance>();
    hero->SetRSC_ID(row->unit_rsc_id);
    hero->lv = 1;
    hero->max_lv = GeneralData::GetGeneralData().unit_basic_max_lv;
    hero->quality_now = hero->quality_init();
    UnitInfoPopupState::OpenPopupAwakenOpen(hero, PopupState::PopupPosition::RIGHT);
}

}  // namespace gh
