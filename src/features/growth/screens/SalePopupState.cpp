#include "features/growth/screens/SalePopupState.h"

#include "battle/hero/QFUnitInstance.h"
#include "features/growth/requests/QFReqUnitSale.h"
#include "features/growth/screens/UnitDestroyPopupState.h"
#include "features/heroes/UnitIcon.h"
#include "features/heroes/screens/HeroPubUIPopupState.h"
#include "features/items/GearReplies.h"
#include "net/QFNetwork.h"
#include "ui/widgets/CurrencyText.h"

namespace gh {
namespace {

const PopupClass<SalePopupState> registered("Popup_Sale");

}  // namespace

void SalePopupState::Start() {
    const QFUnitInstance& hero = *given.targetUnit;
    const std::string& name = hero.Row().field_name;
    const std::string question = LocalizedText::Get("SalePopupState_AskSellConfirm", name);
    SetText("Text_Name",
            hero.IsPartyMember() ? question + "\n" + LocalizedText::Get("Common_FightsInParty", name) : question);
    Get<CurrencyText>("Text_Money").SetGain(QFGoodsType::Type::GOLD, hero.sellPrice());
    Get<UnitIcon>("HeroFrame/SaleFrame_1").SetUnit(given.targetUnit);
    BindClick("BT02_Sale", &SalePopupState::OnSaleButton);
}

void SalePopupState::OnSaleButton() {
    if (!given.targetUnit->canSell(/*disableUI=*/true)) return Close();  // A lock may have closed only just now.
    const auto sell = [this] { CloseAndRun([sale = given] { ProcessSell(sale.targetUnit->id, sale.m_yesCB); }); };
    UnitDestroyPopupState::AskIfNeeded({.items = {given.targetUnit},
                                        .tType = HeroLoss::DestroyType::Unit_Sale,
                                        .nValue = given.targetUnit->sellPrice(),
                                        .onCallBack = sell});
}

void SalePopupState::ProcessSell(int64_t heroId, const std::function<void()>& onSold) {
    const std::shared_ptr<QFUnitInstance> heroes[] = {GearReplies::OwnHero(heroId)};
    const auto again = [heroId, onSold] { ProcessSell(heroId, onSold); };
    if (!heroes[0] || !HeroPubUIPopupState::DestroyUnitExcludeParty(heroes, again)) return;
    QFNetwork::RequestPacket<QFReqUnitSale>(std::vector{heroId})->delSuccessCallback = [onSold](QFNetResult& result) {
        if (result.isSucces && onSold) onSold();
    };
}

}  // namespace gh
