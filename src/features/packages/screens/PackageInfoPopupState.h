#pragma once

#include <cstdint>

#include "engine/base/Pending.h"
#include "ui/UnbuiltPopupState.h"

namespace gh {

// Base of the popups that offer one package.
class PackageInfoPopupState : public UnbuiltPopupState {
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

    // Whether the package has a popup of its own, and whether that is open.
    static bool HasPopup(int32_t package_id) {
        Pending("PackageInfoPopupState::HasPopup", package_id);
        return false;
    }
    static bool IsOpen(int32_t package_id) {
        Pending("PackageInfoPopupState::IsOpen", package_id);
        return false;
    }
    // Refreshes the popup of that package, if it is open.
    static void OnUpdatePopup(int32_t package_id) { Pending("PackageInfoPopupState::OnUpdatePopup", package_id); }
    static void OpenPopup(int32_t package_id) { Pending("PackageInfoPopupState::OpenPopup", package_id); }
};

}  // namespace gh
