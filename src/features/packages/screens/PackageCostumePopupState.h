#pragma once

#include <map>

#include "features/heroes/screens/sheet/HeroModel.h"
#include "features/packages/screens/PackageInfoTimePopupState.h"

namespace gh {

// Offers costumes, one on each tab, and on the last tab all together.
class PackageCostumePopupState : public PackageInfoTimePopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::PACKAGE_COSTUME_POPUP_STATE;

    PackageCostumePopupState() : PackageInfoTimePopupState(kId) {}

    void SetDefaultCostume(int32_t shopId) { m_selectedCurrencyId = shopId; }  // For the next opening.

    void Start() override;
    void End() override;

protected:
    void SetShopInfo(const ObjectPart& block, const Shop& offer, int32_t place) override;
    void SetItemInfo(const ObjectPart& frame, const ShopItem& goods, int32_t place) override;
    void OnBuy(const Shop& offer) override;
    std::vector<const Shop*> Offers() const override;

private:
    void MakeTab(int32_t place, const Shop& offer);
    void OnTab(int32_t shopId);
    void SetUI();
    void SetCostumeInfo(const ObjectPart& costume, int32_t costumeRscId) const;

    int32_t m_selectedCurrencyId = 0;    // The offer that is shown; 0 for the first.
    std::map<int32_t, int32_t> places_;  // The tab of each offer, which is also the number of its block.
    HeroModel model_;
};

}  // namespace gh
