/*
 * Builds the frame for a clear reward from a template and fills in its parts. The constructor
 * makes the object that the instance methods work on, and callers then add the icon, the amount
 * and the check. Place and Resize need no frame and also serve icons that are shown elsewhere.
 */
#include "features/stages/screens/RewardIconFrame.h"

#include "app/ContentsManager.h"
#include "data/schema/DungeonRows.h"
#include "engine/base/Error.h"
#include "engine/scene/Template.h"
#include "features/heroes/UnitIcon.h"
#include "features/items/ItemIcon.h"
#include "player/QFGoodsTypeInstance.h"

namespace gh {

RewardIconFrame::RewardIconFrame(GameObject& parent, size_t itemCount) {
    const auto prefab = ContentsManager::Load<Template>("Prefabs/DungeonRewardIconFrame");
    // Throwing here means that a constructed frame has its object, so the other methods need not
    // test for it.
    if (!prefab) throw NullReferenceError("there is no template for the frames of clear rewards");
    frame_ = &prefab->Instantiate(&parent);
    frame_->name = "DungeonRewardIconFrame";
    // A single item needs no count; three items show "x3".
    SetActive("Text_num", itemCount > 1);
    SetText("Text_num", Format("x{0}", itemCount));
    ShowCheck(false);
}

GameObject* RewardIconFrame::AddIcon(const DungeonClearRewardItem& item) const {
    GameObject* icon =
        QFGoodsTypeInstance::CreateGoodsIconSprite(static_cast<QFGoodsType::Type>(item.reward_type),
                                                   QFGoodsTypeInstance::ITEM_UISIZE_TYPE_MIDDLE, item.reward_rsc_id);
    // Null is passed on for goods without an icon, so callers must test the result before they use
    // it.
    if (icon) Place(*icon, *frame_);
    return icon;
}

void RewardIconFrame::ShowAmount(const DungeonClearRewardItem& item, bool isShown) const {
    using Goods = QFGoodsTypeInstance;
    SetText("Text", Goods::GetGoodsAmountDisplay(Goods::AMOUNT_DISPLAY_TYPE::MUL_AMOUNT, item.reward_amount));
    SetActive("Text", isShown);
}

void RewardIconFrame::Place(GameObject& icon, GameObject& holder) {
    // Position and scale are set after the change of parent, so whatever the icon brought along is
    // overwritten and it takes its size from the holder.
    icon.SetParentKeepLocal(&holder);
    icon.localPosition = {0, 0, -1};
    icon.localScale = Vector3::One();
    icon.SetActive(true);
}

void RewardIconFrame::Resize(GameObject& icon, float size) {
    // An icon with neither component keeps its size.
    if (auto* hero = icon.GetComponent<UnitIcon>()) hero->SetSize(size, size);
    if (auto* item = icon.GetComponent<ItemIcon>()) item->SetSize(size, size);
}

}  // namespace gh
