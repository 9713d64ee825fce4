#include "features/growth/screens/SealTabPanel.h"

#include <algorithm>

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "data/schema/GrowthRows.h"
#include "features/growth/GrowthCandidates.h"
#include "features/growth/GrowthSubTab.h"
#include "features/growth/requests/QFReqUnitSeal.h"
#include "features/growth/screens/UnitDestroyPopupState.h"
#include "features/growth/screens/UnitSealPopupState.h"
#include "features/heroes/UnitManager.h"
#include "features/heroes/screens/sheet/GrowthTexts.h"
#include "features/shop/GameUIShop.h"
#include "net/QFNetwork.h"
#include "player/UserStat.h"
#include "ui/GameUI.h"
#include "ui/widgets/CurrencyText.h"
#include "ui/widgets/GoodsLine.h"

namespace gh {
namespace {
namespace sealtab {

using enum QFGoodsType::Type;

constexpr std::string_view kForCrystals = "03Seal/Seal_Button_L", kForDiamonds = "03Seal/Seal_Button_R";
constexpr GrowthSubTabPanel::Kind kKind{GrowthSubTab::kSeal, HelpPopupState::MenuIndex::Hero_Seal, kForCrystals, {}};

}  // namespace sealtab
}  // namespace

SealTabPanel::SealTabPanel() : GrowthSubTabPanel(sealtab::kKind) {}

void SealTabPanel::init(AbstractTabPanel& owner) {
    GrowthSubTabPanel::init(owner);
    BindClick(sealtab::kForCrystals, [this] { OnSeal(sealtab::CRYSTAL); });
    BindClick(sealtab::kForDiamonds, [this] { OnSeal(sealtab::DIAMOND); });
}

// --- Who may be sealed

void SealTabPanel::update() {
    const auto* heroes = UnitManager::GetUnitDic(UserStat::MyStat().Userid);
    dicMaterial =
        heroes ? GrowthCandidates(heroes->Values(), GrowthSubTab::kSeal, nullptr, false) : std::vector<Hero>();
    GrowthSubTabPanel::update();
}

bool SealTabPanel::Accepts(const QFUnitInstance& hero, bool tellsWhy) const {
    if (!hero.canSeal(tellsWhy)) return false;
    if (std::ranges::any_of(dicMaterial, [&](const Hero& spare) { return spare.get() == &hero; })) return true;
    const GeneralProtocol& general = *Game::RSC().general;
    if (tellsWhy)
        GameUI::ToastPopupMessege(LocalizedText::Get("Common_CannotUnit_NotMainUnit_SEAL_TARGET",
                                                     general.unit_seal_condition_unit_quality,
                                                     general.unit_seal_condition_unit_level));
    return false;
}

// --- What it shows

const UnitSealInfo* SealTabPanel::Row() const {
    return TargetUnit() ? Game::RSC().unit_seal_info->dic.Find(static_cast<int32_t>(TargetUnit()->Purpose())) : nullptr;
}

int32_t SealTabPanel::Steps() const {
    return TargetUnit()->TotalBreakOutAcitveCount() + 1;
}

int32_t SealTabPanel::SealCost(QFGoodsType::Type goods) const {
    const UnitSealInfo* row = Row();
    if (!row) return 0;
    return Steps() * (goods == sealtab::DIAMOND ? row->seal_cost_diamond : row->seal_cost_crystal);
}

void SealTabPanel::ShowInfo() {
    const UnitSealInfo* row = Row();
    const std::string reason = TargetUnit() ? "" : LocalizedText::Get("SealTabPanel_SelectedSealUnit");
    for (const auto& [button, goods] :
         {std::pair(sealtab::kForCrystals, sealtab::CRYSTAL), std::pair(sealtab::kForDiamonds, sealtab::DIAMOND)}) {
        Get<CurrencyText>(std::string(button) + "/CurrencyText").SetCost(goods, SealCost(goods));
        CloseFor(button, reason);
    }
    SetActive("Text_Empty", !row);
    SetActive("04Result", row != nullptr);
    if (!row) return;
    SetText("04Result/Steps/Text", GrowthTexts::Transcendence(*TargetUnit()));
    Get<GoodsLine>("04Result/Fragments")
        .Show(static_cast<QFGoodsType::Type>(row->seal_result_type), Steps() * row->seal_result_initial_quantity,
              row->seal_result_rsc_id);
}

// --- Sealing

void SealTabPanel::OnSeal(QFGoodsType::Type goods) {
    const UserStat& player = UserStat::MyStat();
    if (goods == sealtab::DIAMOND && player.Diamond() < SealCost(goods))
        return GameUI::ToastPopupMessegeWithTextID("Common_NeedMoreDiamond");
    if (goods == sealtab::CRYSTAL && player.Crystal() < SealCost(goods))
        return GameUI::OfferShop("Common_GuideNeedGemStone", GameUI::OpenShop_MagicStoneTap_Button);
    goodsType_ = goods;
    Grow();
}

void SealTabPanel::AskToGrow() {
    using enum HeroLoss::DestroyType;
    Game::Push<UnitDestroyPopupState>({.items = {TargetUnit()},
                                       .tType = goodsType_ == sealtab::DIAMOND ? Unit_Seal_Diamond : Unit_Seal_Crystal,
                                       .nValue = SealCost(goodsType_),
                                       .onCallBack =
                                           [tab = Ref(this)] {
                                               if (tab) tab->Execute();
                                           },
                                       .goodsType = goodsType_});
}

QFNetResultPtr SealTabPanel::SendRequest() {
    return QFNetwork::RequestPacket<QFReqUnitSeal>(TargetUnit()->id, goodsType_);
}

void SealTabPanel::ShowResult(const std::any& result) {
    Game::Push<UnitSealPopupState>(std::any_cast<const SealedHero&>(result));
}

}  // namespace gh
