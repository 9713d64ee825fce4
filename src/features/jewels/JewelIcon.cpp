#include "features/jewels/JewelIcon.h"

#include "engine/scene/GameObject.h"
#include "features/jewels/QFJewelInstance.h"

namespace gh {

void JewelIcon::SetItem(const std::shared_ptr<QFElementSO>& item, bool) {
    if (!TakeItem<QFJewelInstance>(item)) return;
    MarkJewelLv(true);
    MarkJewelOption(Shown<QFJewelInstance>()->IsExistExtraOption());
    FinishItem();
}

void JewelIcon::RefreshSprite() {
    const auto* jewel = Shown<QFJewelInstance>();
    ShowPicture(ZORIconCreater::JEWEL, jewel ? std::optional(jewel->GetImgID()) : std::nullopt, 0.75f);
}

void JewelIcon::SetJewelSprite(GameObject& sprite, const QFJewelInstance* jewel, float width, float height) {
    sprite.SetActive(jewel != nullptr);
    if (jewel) ZORIconCreater::SetZORIcon(ZORIconCreater::JEWEL, &sprite, jewel->GetImgID(), width, height);
}

}  // namespace gh
