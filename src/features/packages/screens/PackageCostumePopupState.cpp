#include "features/packages/screens/PackageCostumePopupState.h"

#include <algorithm>

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/presentation/UnitActor.h"
#include "data/schema/CostumeRows.h"
#include "data/schema/HeroRows.h"
#include "data/schema/ShopRows.h"
#include "engine/controls/Button.h"
#include "engine/text/Format.h"
#include "features/costumes/CostumeManager.h"
#include "features/costumes/QFCostumeInstance.h"
#include "features/costumes/screens/CostumeFigure.h"
#include "features/heroes/UnitIcon.h"
#include "features/heroes/UnitManager.h"
#include "features/packages/PackageInstance.h"
#include "features/shop/Offers.h"
#include "player/UserStat.h"
#include "ui/AlignCenterObjects.h"
#include "ui/GameUI.h"
#include "ui/LanguageCode.h"
#include "ui/widgets/UIRadioButtonEx.h"
#include "ui/widgets/UIRadioButtonGroup.h"
#include "ui/widgets/ZORIconCreater.h"

namespace gh {
namespace {

const PopupClass<PackageCostumePopupState> costumePopup("Popup_PackageGoods_29Costume");

constexpr std::string_view kTabs = "03TabButtonGroup";
constexpr int32_t kLastTab = 3;
constexpr float kTabIcon = 64, kPortrait = 100, kSmallPortrait = 56;

bool IsSet(const Shop& offer) {
    return offer.sub_popup_id > 0;
}

// The costume that a tab is about; none on that of the set.
const CostumeInfo* CostumeOf(const Shop& offer) {
    const auto costumes = PackageInstance::CostumesOf(offer);
    return IsSet(offer) || costumes.empty() ? nullptr : CostumeManager::GetCostumeInfoByRscId(costumes.back());
}

std::unique_ptr<QFUnitInstance> HeroFor(const CostumeInfo& costume) {
    auto hero = std::make_unique<QFUnitInstance>();
    hero->SetRSC_ID(costume.unit_rsc_id);
    return hero;
}

void ShowFace(GameObject& target, int32_t image, float size) {
    ZORIconCreater::SetForcedZORArrayIcon(UnitIcon::HERO_ICONS_ARRAY_BY_ZOR, &target, image, size, size);
}

bool OwnsAnyOf(const Shop& offer) {
    return std::ranges::any_of(PackageInstance::CostumesOf(offer), PackageInstance::OwnsCostume);
}

bool LacksHeroFor(const Shop& offer) {
    return std::ranges::any_of(PackageInstance::CostumesOf(offer), [](int32_t costume) {
        const CostumeInfo* row = CostumeManager::GetCostumeInfoByRscId(costume);
        return row && !UnitManager::IsExistByRSC(row->unit_rsc_id, UserStat::MyStat().Userid);
    });
}

}  // namespace

void PackageCostumePopupState::Start() {
    PackageInfoTimePopupState::Start();
    if (!PopupState::IsOpen()) return;
    int32_t place = 0;
    for (const Shop* offer : Offers()) {
        if (offer) MakeTab(place, *offer);
        ++place;
    }
    if (!places_.contains(m_selectedCurrencyId) && !places_.empty()) {
        const auto first = std::ranges::min_element(places_, {}, &std::pair<const int32_t, int32_t>::second);
        m_selectedCurrencyId = first->first;
    }
    Get<UIRadioButtonGroup>(kTabs).OnDefault(places_[m_selectedCurrencyId]);
    SetUI();
}

void PackageCostumePopupState::End() {
    m_selectedCurrencyId = 0;
    places_.clear();
}

// --- The tabs

// The block of the last one is made for the set.
std::vector<const Shop*> PackageCostumePopupState::Offers() const {
    auto offers = PackageInfoTimePopupState::Offers();
    const auto set = std::ranges::find_if(offers, [](const Shop* offer) { return offer && IsSet(*offer); });
    if (set == offers.end()) return offers;
    const Shop* all = *set;
    offers.erase(set);
    offers.resize(kLastTab);
    offers.push_back(all);
    return offers;
}

void PackageCostumePopupState::MakeTab(int32_t place, const Shop& offer) {
    auto& group = Get<UIRadioButtonGroup>(kTabs);
    const CostumeInfo* costume = CostumeOf(offer);
    UIRadioButtonEx* tab = group.GetRadioBtnByIndex(place);
    if (!tab) return;
    places_[offer.id] = place;
    tab->RadioBtn()->OnTap([this, id = offer.id] { OnTab(id); });
    const ObjectPart part(tab->Object());
    const std::string name =
        costume ? HeroFor(*costume)->Row().field_name : LocalizedText::Get("PackageCostumePopupState_AllPurchase");
    for (const std::string_view look : {"Select", "DeSelect"}) {
        part.SetActive(Format("{0}/Icon", look), costume);
        part.SetActive(Format("{0}/CostumePrice", look), !costume);
        if (costume) ShowFace(part.Get(Format("{0}/Icon", look)), HeroFor(*costume)->ImgId(), kTabIcon);
        part.SetText(Format("{0}/CostumeName", look), name);
        part.SetText(Format("{0}/CostumePrice", look), costume ? "" : LanguageCode::GetCurrencyValueByShopItem(offer));
    }
}

void PackageCostumePopupState::OnTab(int32_t shopId) {
    m_selectedCurrencyId = shopId;
    SetUI();
}

void PackageCostumePopupState::SetUI() {
    const auto path = [](int32_t place) { return Format("02PackageItem/PackageGoodsItemContainer_{0}", place); };
    const int32_t chosen = places_[m_selectedCurrencyId];
    for (int32_t place = 0; place <= kLastTab; ++place) SetActive(path(place), place == chosen);
    const Shop* offer = FindOffer(m_selectedCurrencyId);
    const CostumeInfo* costume = offer ? CostumeOf(*offer) : nullptr;
    GameObject* stage = RootObj()->FindOptional(path(chosen) + "/01ItemList/Icon_Frame_0/Costume/00Model");
    if (!costume || !stage) return model_.Clear();
    CostumeFigure::Show(model_, *HeroFor(*costume), *CostumeManager::GetCostumeInstanceByRscId(costume->costume_rsc_id),
                        ActorSetting::COSTUME_UI_PACKAGE, *stage);
}

// --- The offers

void PackageCostumePopupState::SetShopInfo(const ObjectPart& block, const Shop& offer, int32_t) {
    if (const CostumeInfo* costume = CostumeOf(offer)) {
        block.SetText("00Title/Text", costume->costume_name);
    } else {
        block.SetTextById("00Title/Text", "PackageCostumePopupState_AllCostumePackage",
                          PackageInstance::CostumesOf(offer).size());
        block.SetTextById("05Text/Text", "PackageCostumePopupState_AllCostumeTip");
    }
    const bool isBought = BoughtCount(offer) > 0;
    block.SetTextById("04Button/Text_SoldOut", isBought ? "Common_SoldOut" : "PackageCostumePopupState_NotPurchase");
    ShowSoldOut(block, isBought || OwnsAnyOf(offer));
}

void PackageCostumePopupState::SetItemInfo(const ObjectPart& frame, const ShopItem& goods, int32_t place) {
    if (goods.product_type != static_cast<int32_t>(QFGoodsType::Type::COSTUME_APPOINT))
        return PackageInfoTimePopupState::SetItemInfo(frame, goods, place);
    if (GameObject* costume = frame.RootObj()->FindOptional("Costume"))
        return SetCostumeInfo(ObjectPart(*costume), goods.product_rsc_id);
    const CostumeInfo* row = CostumeManager::GetCostumeInfoByRscId(goods.product_rsc_id);
    if (!row) return;
    ShowFace(frame.Get("Icon/Picture"), row->img_id, kSmallPortrait);
    frame.SetText("Text", row->costume_name);
}

void PackageCostumePopupState::SetCostumeInfo(const ObjectPart& costume, int32_t costumeRscId) const {
    const auto instance = CostumeManager::GetCostumeInstanceByRscId(costumeRscId);
    if (!instance || !instance->RSC()) return;
    ShowFace(costume.Get("Frame/Icon"), instance->ImgId(), kPortrait);
    costume.BindClick("SkillPreview",
                      [instance] { CostumeFigure::PreviewSkill(*HeroFor(*instance->RSC()), *instance); });
    costume.SetText("Stat/Text", StatUtil::GetOptionText(instance->AddStat1()));
    costume.SetText("Stat/Text_num", StatUtil::GetOptionValueText(instance->AddStat1(), instance->AddStatValue1()));
    costume.Get<AlignCenterObjects>("Stat").UpdatePosition(AlignCenterObjects::HideType::All);
}

// --- Buying

void PackageCostumePopupState::OnBuy(const Shop& offer) {
    if (BoughtCount(offer) > 0) return PackageInfoTimePopupState::OnBuy(offer);
    if (OwnsAnyOf(offer))
        return GameUI::ToastPopupMessegeWithTextID(IsSet(offer) ? "PackageCostumePopupState_NotBuyHaveCostume"
                                                                : "CostumeTapPanel_AlreadyCostume");
    if (!LacksHeroFor(offer)) return PackageInfoTimePopupState::OnBuy(offer);
    GameUI::OpenMessageTwoButtonPopupWithTextID("Common_NotHaveUnitBuyCostumeTitle", "Common_NotHaveUnitBuyCostume",
                                                "Common_Cancel", "Common_NotHaveUnitBuyCostumeBtn",
                                                [this, &offer] { PackageInfoTimePopupState::OnBuy(offer); });
}

}  // namespace gh
