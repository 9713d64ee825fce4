#include "features/growth/screens/AdvancesSoulExchangePopup.h"

#include "app/Game.h"
#include "features/growth/AdvancesSoulInfo.h"
#include "features/growth/screens/AdvancesSoulExchangeNoticePopupState.h"
#include "features/growth/screens/AdvancesSoulRow.h"
#include "features/guides/screens/HelpPopupState.h"
#include "features/items/screens/StoreHousePopupState.h"
#include "player/UserStat.h"
#include "ui/GameUI.h"
#include "ui/rows/RecordList.h"
#include "ui/widgets/GoodsLine.h"

namespace gh {
namespace {
namespace soulpanel {

const TemplateComponent<AdvancesSoulExchangePopup> registered("AdvancesSoulExchangePopup");

constexpr std::string_view kSouls = "01Material/Souls";

}  // namespace soulpanel
}  // namespace

bool AdvancesSoulExchangePopup::CanPay(int32_t soulRscId) {
    return UserStat::MyStat().advances_soul_info->GetAdvancesSoulAmount(soulRscId) >=
           AdvancesSoulInfo::GetAdvancesSoulExchangeCost(soulRscId);
}

void AdvancesSoulExchangePopup::OnOpen() {
    currentAdvacnesSoulRscId = 0;
    HelpPopupState::SetHelpBtn(&Object(), "07HelpButton", HelpPopupState::MenuIndex::Advances_Soul, "00Title_Name");
    BindClick("Close_Button", [] { Game::Popup<StoreHousePopupState>().ClosePopup(); });
    BindClick("03Button_Ok", [this] { OnExchange(); });
    auto& souls = Records<AdvancesSoulRow>(soulpanel::kSouls);
    souls.OnTap("", [this](int32_t soul) { OnInput(soul); });
    souls.Show(AdvancesSoulRow::AllKinds());
    SetUI();
}

void AdvancesSoulExchangePopup::SetUI() {
    if (!CanPay(currentAdvacnesSoulRscId)) currentAdvacnesSoulRscId = 0;
    const int32_t soul = currentAdvacnesSoulRscId;
    auto& souls = Records<AdvancesSoulRow>(soulpanel::kSouls);
    souls.Refresh();
    souls.Select(soul > 0 ? std::optional(soul) : std::nullopt);
    SetActive("02Material/1", soul > 0);
    SetActive("02Material/Text_Matarial", soul == 0);
    if (soul > 0)
        Get<GoodsLine>("02Material/1")
            .Show(QFGoodsType::Type::ADVANCES_SOUL, AdvancesSoulInfo::GetAdvancesSoulExchangeCost(soul), soul);
    CloseFor("03Button_Ok", soul > 0 ? "" : LocalizedText::Get("AdvancesSoulExchangePopup_NeedToSelectedAdvancesSoul"));
}

// The chosen one is given up again.
void AdvancesSoulExchangePopup::OnInput(int32_t soulRscId) {
    if (!CanPay(soulRscId))
        return GameUI::ToastPopupMessege(LocalizedText::Get("AdvancesSoulExchangePopup_NotEnoughtAdvancesSoul",
                                                            AdvancesSoulInfo::GetAdvancesSoulExchangeCost(soulRscId)));
    currentAdvacnesSoulRscId = soulRscId == currentAdvacnesSoulRscId ? 0 : soulRscId;
    SetUI();
}

void AdvancesSoulExchangePopup::OnExchange() {
    if (currentAdvacnesSoulRscId > 0) Game::Push<AdvancesSoulExchangeNoticePopupState>({currentAdvacnesSoulRscId});
}

}  // namespace gh
