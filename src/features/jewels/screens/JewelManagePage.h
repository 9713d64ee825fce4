#pragma once

namespace gh {

// Base of the pages of JewelManagePopupState.
class JewelManagePage {
public:
    virtual ~JewelManagePage() = default;
};

}  // namespace gh
