#include "features/growth/screens/AdvancesSoulSelectPopup.h"

#include "app/Game.h"
#include "features/growth/screens/AdvancesSoulExchangeAddPopupState.h"
#include "features/growth/screens/AdvancesSoulRow.h"
#include "features/guides/screens/HelpPopupState.h"
#include "features/items/screens/StoreHousePopupState.h"
#include "player/UserStat.h"
#include "ui/rows/RecordList.h"
#include "ui/widgets/GoodsLine.h"

namespace gh {
namespace {

const TemplateComponent<AdvancesSoulSelectPopup> registered("AdvancesSoulSelectPopup");

}  // namespace

void AdvancesSoulSelectPopup::OnOpen() {
    using enum QFGoodsType::Type;
    constexpr int32_t kBox = UserStat::ADVANCES_SOUL_BOX;
    HelpPopupState::SetHelpBtn(&Object(), "07HelpButton", HelpPopupState::MenuIndex::Advances_Soul, "00Title_Name");
    BindClick("Close_Button", [] { Game::Popup<StoreHousePopupState>().ClosePopup(); });
    Get<GoodsLine>("01Material")
        .Show(ADVANCES_SOUL_BOX, UserStat::MyStat().GetStateResourceCount(ADVANCES_SOUL_BOX, kBox), kBox);
    auto& souls = Records<AdvancesSoulRow>("02Material/Souls");
    souls.OnTap("", [](int32_t soul) { Game::Push<AdvancesSoulExchangeAddPopupState>({soul}); });
    souls.Show(AdvancesSoulRow::AllKinds());
}

}  // namespace gh
