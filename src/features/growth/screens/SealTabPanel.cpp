#include "features/growth/screens/SealTabPanel.h"

#include <algorithm>

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "data/schema/GrowthRows.h"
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
constexpr GrowthSubTabPanel::Kind kKind{.help = HelpPopupState::MenuIndex::Hero_Seal,
                                        .tip = "HeroPubUIPopupState_Tip_HeroSeal",
                                        .growButton = kForCrystals};

}  // namespace sealtab
}  // namespace

SealTabPanel::SealTabPanel() : GrowthSubTabPanel(sealtab::kKind) {}

void SealTabPanel::init(AbstractTabPanel& owner) {
    GrowthSubTabPanel::init(owner);
    BindClick(sealtab::kForCrystals, [this] { OnSeal(sealtab::CRYSTAL); });
    BindClick(sealtab::kForDiamonds, [this] { OnSeal(sealtab::DIAMOND); });
}

// --- Who may be sealed

// Only one who leaves a strong twin behind, which a hero who is about to be sealed is not.
bool SealTabPanel::IsCandidate(const QFUnitInstance& hero, const QFUnitInstance* target, bool tellsWhy) const {
    if (&hero == target || !hero.canSeal(tellsWhy)) return false;
    const GeneralProtocol& general = *Game::RSC().general;
    const int32_t stars = general.unit_seal_condition_unit_quality, level = general.unit_seal_condition_unit_level;
    const auto isStrongTwin = [&](const auto& entry) {
        const QFUnitInstance& other = *entry.Value;
        return other.rsc_id == hero.rsc_id && &other != &hero && &other != target && other.quality_now >= stars &&
               other.lv >= level;
    };
    if (hero.quality_now >= stars &&
        std::ranges::any_of(*UnitManager::GetUnitDic(UserStat::MyStat().Userid), isStrongTwin))
        return true;
    if (tellsWhy)
        GameUI::ToastPopupMessege(LocalizedText::Get("Common_CannotUnit_NotMainUnit_SEAL_TARGET", stars, level));
    return false;
}

// --- What it shows

std::string SealTabPanel::Tip() const {
    const GeneralProtocol& general = *Game::RSC().general;
    return LocalizedText::Get(kind.tip, general.unit_seal_condition_unit_level,
                              general.unit_seal_condition_unit_quality);
}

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
