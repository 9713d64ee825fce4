#pragma once

#include "ui/ScreenPart.h"

namespace gh {

// The storehouse's hero fragments. A tap tells of the hero whom they make. It stands on its list:
//
//     02FragmentList   .records FragmentUIItemList
//       Row            use=Prefabs/StoreHouse/02FragmentListItemContainer
class FragmentUIItemList : public ScreenComponent<> {
public:
    void SetItemList();  // It does not follow later changes.
    void UnsetItemList();
};

}  // namespace gh
