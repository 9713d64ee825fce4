#include "features/growth/AdvancesSoulIcon.h"

#include "features/growth/QFAdvancesSoulInstance.h"

namespace gh {

void AdvancesSoulIcon::SetItem(const std::shared_ptr<QFElementSO>& item, bool) {
    if (TakeItem<QFAdvancesSoulInstance>(item)) FinishItem();
}

void AdvancesSoulIcon::RefreshSprite() {
    const auto* soul = Shown<QFAdvancesSoulInstance>();
    const AdvancesSoul* row = soul ? soul->RSC() : nullptr;
    ShowPicture(ZORIconCreater::SUMMON_SCROLL, row ? std::optional(row->img_id) : std::nullopt, 0.75f);
}

}  // namespace gh
