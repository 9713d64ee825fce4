#pragma once

#include <cstdint>
#include <memory>
#include <string_view>
#include <vector>

#include "ui/PopupState.h"

namespace gh {

class Control;
class PackageInstance;
struct PackageDesign;
struct Shop;
struct ShopItem;

// Base of the popups that offer one package. What differs from package to package is a row of PackageDesign.cpp.
class PackageInfoPopupState : public PopupState {
public:
    // The ids of the packages that have a popup.
    enum PACKAGE_UI_TYPE : int32_t {
        LEGEND = 190,
        SPECIAL_GROWTH = 270,
        THRIFTY = 300,
        RETENTION_30DAY_CRYSTAL = 400,
        LEVELUP1 = 500,
        LEVELUP2 = 510,
        SPECIAL_POWERUP_STONE = 600,
        MYSTERY_PET = 1200,
        ANCIENT_PET = 1300,
        BLACKFRI_CAT = 1410,
        COSTUME_PACKAGE = 1500,
        COSTUME_EVENT = 1600,
        TWOYEAR_ANNIVERSARY = 1800,
        RETENTION_15DAY_CRYSTAL = 1900,
        GOD_PIECE = 2000,
        BLESSED_HERO = 2300,
        ANGEL_DEVIL = 2400,
        UPDATE_ANNIVERSARY_LIMITED = 2500,
        STARTER_ONCE = 2600,
        LEGEND_ONCE = 2610,
        GOD_ONCE = 2620,
        MONEY_WITH_SEAL = 2800,
        SPECIAL_JEWEL_IMPROVE = 2900,
        RUNESTONE_IMPROVE = 3000,
        UPDATE_SPECIAL_EQUIPMENT = 3100,
        SPECIAL_GOLD = 3200,
        SPECIAL_LIGHTDARK = 3300,
        SPECIAL_HERO = 3400,
        SPECIAL_PET = 3500,
        STEP_UP_PACKAGE = 3600,
        ANNIVERSARY_3RD = 3700,
        ADVANCES_SOULS = 3800,
        TINKER_PANDA = 3900,
        SECRET_PANDA = 4000,
        MASTERLEVEL_SUPPORT = 4100,
        MASTERLEVEL_CONGRATURATION = 4200,
        CARD_PACKAGE = 4300,
        SPECIAL_LEGEND = 4400,
        CRAZY_EFFICIENCY = 4500,
        EQUIPMENT_POWERUP = 4600,
        EQUIPMENT_TRANSCEND = 4700,
        DIAMOND_BONUS = 4800,
    };

    // --- By package

    static SUB_GAME_STATE GetPackagePopupState(int32_t package_id);  // -1 for one without a popup.
    static bool HasPopup(int32_t package_id);
    static bool IsOpen(int32_t package_id);
    static void OpenPopup(int32_t package_id);      // Unless there is nothing left to buy.
    static void OnUpdatePopup(int32_t package_id);  // Draws it anew, if it is open.

    using PopupState::IsOpen;

    explicit PackageInfoPopupState(SUB_GAME_STATE id);

    void Start() override;
    void OnPressBackKey() override { OnCloseButton(); }
    void LoadTexture() override;
    void UnLoadTexture() override;

protected:
    // None when the player has no such package.
    std::shared_ptr<PackageInstance> Instance() const;
    const PackageDesign& Design() const { return design_; }

    virtual void OnCloseButton() { Close(/*immediately=*/false); }
    virtual void UpdatePopup();  // Closes it once there is nothing left to buy.

    // --- Its offers, each on a block of the template

    using Goods = std::vector<ShopItem>;

    // In the order of the blocks; none for a block without one.
    virtual std::vector<const Shop*> Offers() const;
    virtual Goods GetShopItemList(const Shop& offer) const;  // What is the same counts as one.
    virtual int32_t BoughtCount(const Shop& offer) const;
    virtual bool IsLimitReached(const Shop& offer) const;
    virtual void SetShopInfo(const ObjectPart& block, const Shop& offer, int32_t place);
    // The index is that of the goods, which need not be their place in the block.
    virtual void SetItemInfo(const ObjectPart& frame, const ShopItem& goods, int32_t place);
    virtual void OnBuy(const Shop& offer);
    void ShowPicture(const ObjectPart& frame, std::string_view icon, const ShopItem& goods, int32_t place) const;
    // In words, for those who read the screen.
    void Tell(const ObjectPart& frame, const ShopItem& goods, int32_t place, std::string_view when = {}) const;
    static void ShowSoldOut(const ObjectPart& block, bool isSold, std::string_view cover = "05SoldOut");

private:
    void SetShopItem();
    void FillBlock(const ObjectPart& block, const Shop& offer, int32_t place);
    void SetNotification() const;
    void ShowToggle();
    void OnShowOnTodayButton(Control& control);
    bool IsBuyCondition(const Shop& offer) const;

    const PackageDesign& design_;
};

}  // namespace gh
