#include "features/growth/screens/AdvancesSoulRow.h"

#include <algorithm>

#include "data/schema/GrowthRows.h"
#include "features/growth/AdvancesSoulInfo.h"
#include "player/GoodsRows.h"
#include "player/UserStat.h"
#include "ui/widgets/GoodsPicture.h"

namespace gh {

void AdvancesSoulRow::Show(int32_t soulRscId) {
    constexpr float kIconSize = 84;
    GoodsPicture::On(Get("Icon")).Show(QFGoodsType::Type::ADVANCES_SOUL, soulRscId, kIconSize);
    SetText("Name", AdvancesSoulInfo::GetAdvancesSoulName(soulRscId));
    SetText("Amount", Format("x{0}", UserStat::MyStat().advances_soul_info->GetAdvancesSoulAmount(soulRscId)));
}

std::vector<int32_t> AdvancesSoulRow::AllKinds() {
    std::vector<int32_t> kinds = AdvancesSoulInfo::GetAdvancesSoulRscIds();
    std::ranges::sort(kinds, {}, [](int32_t id) { return FindGoodsRow(&GhRSC::advances_soul, id)->index; });
    return kinds;
}

}  // namespace gh
