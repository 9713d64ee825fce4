#pragma once

#include "features/jewels/JewelBatchInfoManager.h"
#include "ui/ScreenPart.h"

namespace gh {

// A list row: a kind of jewel that a batch of power-ups makes, how many of it, and what it gives.
//
//     ScrollList   .records
//       Row        use=Prefabs/ListItems/JewelUI_BatchListItemContainer
class JewelBatchInfoListItemContainer : public ScreenComponent<> {
public:
    void Show(const JewelBatchInfoManager::JewelCountInfo& line);
};

}  // namespace gh
