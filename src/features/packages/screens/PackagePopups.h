/*
 * Defines the package popups as thin layers over a few shared bases. PackagePopup binds a
 * SUB_GAME_STATE id to a base: by default the one that counts down, PackageInfoPopupState where no
 * countdown is wanted, or PackageLevelUpPopupState for the two level-up packages. Most of the
 * classes are empty, since the id alone tells them apart; the others override Start or the methods
 * that draw an offer or its goods. Whether a package closes at its end or asks for a new period is
 * settled by its type at run time, not by the class chosen here.
 */
#pragma once

#include "features/packages/screens/PackageInfoTimePopupState.h"

namespace gh {

// Binds one id to a base class, so that a popup type needs no constructor of its own. Base must be
// constructible from a SUB_GAME_STATE; PackageLevelUpPopupState meets this by inheriting the
// constructors of its base.
template <SUB_GAME_STATE id, class Base = PackageInfoTimePopupState>
struct PackagePopup : Base {
    static constexpr auto kId = id;

    PackagePopup() : Base(id) {}
};

// --- For a time

struct PackageLegendPopupState : PackagePopup<SUB_GAME_STATE::PACKAGE_LEGEND_POPUP_STATE> {};
struct PackageMysteryPetPopupState : PackagePopup<SUB_GAME_STATE::PACKAGE_MYSTERY_PET_POPUP_STATE> {};
struct PackageAncientPetPopupState : PackagePopup<SUB_GAME_STATE::PACKAGE_ANCIENT_PET_POPUP_STATE> {};
struct PackageBlackFridayCatPopupState : PackagePopup<SUB_GAME_STATE::PACKAGE_BLACKFRIDAY_CAT_POPUP_STATE> {};
struct PackageRetentionFifteenDaysCrystalPopupState
    : PackagePopup<SUB_GAME_STATE::PACKAGE_RETENTION_15DAY_CRYSTAL_POPUP_STATE> {
protected:
    // Lets the base draw first and then adds a bubble text where goods.index equals place + 3.
    void SetItemInfo(const ObjectPart& frame, const ShopItem& goods, int32_t place) override;
};
struct Package2YearAnniversaryPopupState : PackagePopup<SUB_GAME_STATE::PACKAGE_2YEAR_ANNYVERSARY_POPUP_STATE> {};
struct PackageGodPiecePopupState : PackagePopup<SUB_GAME_STATE::PACKAGE_GOD_PIECE_POPUP_STATE> {};
struct PackageMoneyWithSealPopupState : PackagePopup<SUB_GAME_STATE::PACKAGE_MONEY_WITH_SEAL_POPUP_STATE> {};
struct PackageBlessedHeroPopupState : PackagePopup<SUB_GAME_STATE::PACKAGE_BLESSED_HERO_POPUP_STATE> {};
struct PackageAngelDevilPopupState : PackagePopup<SUB_GAME_STATE::PACKAGE_ANGEL_DEVIL_POPUP_STATE> {};
struct PackageUpdateAnniversaryLimitedPopupState
    : PackagePopup<SUB_GAME_STATE::PACKAGE_UPDATE_ANNIVERSARY_LIMITED_POPUP_STATE> {};
struct PackageRuneStoneImprovePopupState : PackagePopup<SUB_GAME_STATE::PACKAGE_RUNESTONE_IMPROVE_POPUP_STATE> {};
struct PackageUpdateSpecialEquipmentPopupState
    : PackagePopup<SUB_GAME_STATE::PACKAGE_UPDATE_SPECIAL_EQUIPMENT_POPUP_STATE> {};
struct PackageStepUpPopupState : PackagePopup<SUB_GAME_STATE::PACKAGE_STEPUP_POPUP_STATE> {};
struct PackageAnniversary3rdPopupState : PackagePopup<SUB_GAME_STATE::PACKAGE_ANNIVERSARY_3RD_POPUP_STATE> {};
struct PackageAdvancesSoulsPopupState : PackagePopup<SUB_GAME_STATE::PACKAGE_ADVANCES_SOULS_POPUP_STATE> {};
struct PackageTinkerPandaPopupState : PackagePopup<SUB_GAME_STATE::PACKAGE_TINKER_PANDA_POPUP_STATE> {
    // Writes the level texts only after the base has started and left the popup open.
    void Start() override;
};
struct PackageSecretPandaPopupState : PackagePopup<SUB_GAME_STATE::PACKAGE_SECRET_PANDA_POPUP_STATE> {};
struct PackageCardPopupState : PackagePopup<SUB_GAME_STATE::PACKAGE_CARD_POPUP_STATE> {};
struct PackageSpecialLegendPopupState : PackagePopup<SUB_GAME_STATE::PACKAGE_SPECIAL_LEGEND_POPUP_STATE> {};
struct PackageCrazyEfficiencyPopupState : PackagePopup<SUB_GAME_STATE::PACKAGE_CRAZY_EFFICIENCY_POPUP_STATE> {};
struct PackageEquipmentPowerupPopupState : PackagePopup<SUB_GAME_STATE::PACKAGE_EQUIPMENT_POWERUP_POPUP_STATE> {};
struct PackageEquipmentTranscendPopupState : PackagePopup<SUB_GAME_STATE::PACKAGE_EQUIPMENT_TRANSCEND_POPUP_STATE> {};
struct PackageDiamondBonusPopupState : PackagePopup<SUB_GAME_STATE::PACKAGE_DIAMOND_BONUS_POPUP_STATE> {};

// --- A few times in each period

struct PackageSpecialGoldPopupState : PackagePopup<SUB_GAME_STATE::PACKAGE_SPECIAL_GOLD_POPUP_STATE> {};
struct PackageSpecialGrowthPopupState : PackagePopup<SUB_GAME_STATE::PACKAGE_SPECIAL_GROWTH_POPUP_STATE> {};
struct PackageSpecialHeroPopupState : PackagePopup<SUB_GAME_STATE::PACKAGE_SPECIAL_HERO_POPUP_STATE> {};
struct PackageSpecialJewelPopupState : PackagePopup<SUB_GAME_STATE::PACKAGE_SPECIAL_JEWEL_IMPROVE_POPUP_STATE> {};
struct PackageSpecialPetPopupState : PackagePopup<SUB_GAME_STATE::PACKAGE_SPECIAL_PET_POPUP_STATE> {};
struct PackageSpecialPowerupStonePopupState : PackagePopup<SUB_GAME_STATE::PACKAGE_SPECIAL_POWERUP_STONE_POPUP_STATE> {
};
struct PackageSummonLightDarkHeroPopupState : PackagePopup<SUB_GAME_STATE::PACKAGE_SPECIAL_LIGHTDARK_HERO_POPUP_STATE> {
};
// Overrides nothing: the base shows the purchases left for the id THRIFTY whatever the package's
// type.
struct PackageThriftyPopupState : PackagePopup<SUB_GAME_STATE::PACKAGE_THRIFTY_POPUP_STATE> {};

// --- At all times

struct PackageStarterOncePopupState
    : PackagePopup<SUB_GAME_STATE::PACKAGE_STARTER_ONCE_POPUP_STATE, PackageInfoPopupState> {};
struct PackageLegendOncePopupState
    : PackagePopup<SUB_GAME_STATE::PACKAGE_LEGEND_ONCE_POPUP_STATE, PackageInfoPopupState> {};
struct PackageGodOncePopupState : PackagePopup<SUB_GAME_STATE::PACKAGE_GOD_ONCE_POPUP_STATE, PackageInfoPopupState> {};
struct PackageMasterLevelCongraturationPopupState
    : PackagePopup<SUB_GAME_STATE::PACKAGE_MASTERLEVEL_CONGRATURATION_POPUP_STATE, PackageInfoPopupState> {};

// Its goods are those for the player's level, and can be bought once at each range of levels.
struct PackageMasterLevelSupportPopupState
    : PackagePopup<SUB_GAME_STATE::PACKAGE_MASTERLEVEL_SUPPORT_POPUP_STATE, PackageInfoPopupState> {
protected:
    // This and BoughtCount both read the CurrentItemInfo of the offer, so the list and the count
    // change together when another entry becomes current.
    Goods GetShopItemList(const Shop& offer) const override;
    int32_t BoughtCount(const Shop& offer) const override;
    // The limit of one is fixed here: a count of 0 leaves the offer open and 1 reaches it. The
    // count belongs to the current entry, so another entry is judged by its own.
    bool IsLimitReached(const Shop& offer) const override { return BoughtCount(offer) > 0; }
};

// Gives crystals every day, and tells how many in all.
struct PackageRetentionThirtyDaysCrystalPopupState
    : PackagePopup<SUB_GAME_STATE::PACKAGE_RETENTION_30DAY_CRYSTAL_POPUP_STATE, PackageInfoPopupState> {
protected:
    // Writes only the crystal and diamond totals; goods of other types enter neither, and the
    // inherited method isn't called.
    void SetShopInfo(const ObjectPart& block, const Shop& offer, int32_t place) override;
    void SetItemInfo(const ObjectPart& frame, const ShopItem& goods, int32_t place) override;
};

// Gives something at once and then at certain levels, also after it is sold out. The first closing tells where it can
// be found again.
class PackageLevelUpPopupState : public PackageInfoTimePopupState {
public:
    using PackageInfoTimePopupState::PackageInfoTimePopupState;

    // Fills the info text with the amount of the first goods once the base has started.
    void Start() override;

protected:
    void OnCloseButton() override;
    // Goes by the purchases left of the whole package and ignores the offer, so each block shows
    // the same sold-out state.
    void SetShopInfo(const ObjectPart& block, const Shop& offer, int32_t place) override;
    void SetItemInfo(const ObjectPart& frame, const ShopItem& goods, int32_t place) override;
};

// Differs from its twin by the state id alone; the text chosen in Start depends on the id of the
// package and not on this class.
struct PackageLevelUp1PopupState
    : PackagePopup<SUB_GAME_STATE::PACKAGE_LEVELUP1_POPUP_STATE, PackageLevelUpPopupState> {};
struct PackageLevelUp2PopupState
    : PackagePopup<SUB_GAME_STATE::PACKAGE_LEVELUP2_POPUP_STATE, PackageLevelUpPopupState> {};

}  // namespace gh
