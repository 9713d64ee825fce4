#pragma once

#include "features/packages/screens/PackageInfoPopupState.h"

namespace gh {

// Offers costumes, one at a time or all together.
class PackageCostumePopupState : public PackageInfoPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::PACKAGE_COSTUME_POPUP_STATE;

    void SetDefaultCostume(int32_t shopId) { Pending("PackageCostumePopupState::SetDefaultCostume", shopId); }
};

inline const PopupClass<PackageCostumePopupState> kPackageCostumePopupClass;

}  // namespace gh
