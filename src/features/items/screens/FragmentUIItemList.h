#pragma once

#include <cstddef>
#include <vector>

#include "ui/ScreenPart.h"

namespace gh {

class FragmentUIItem;
class StoreHouseItem;

// The storehouse's hero fragments, four to a row. A tap tells of the hero whom they make. It stands on its list:
//
//     02FragmentList   list 560x600 FragmentUIItemList
class FragmentUIItemList : public ScreenComponent<> {
public:
    void SetItemList();  // It does not follow later changes.
    void UnsetItemList();
    void Destroy() { UnsetItemList(); }

private:
    void AddItem(GameObject& cell, size_t index, const StoreHouseItem& item);
    void OnSelectFragment(const POINTER_INFO& pointer) const;

    std::vector<Ref<FragmentUIItem>> m_fragmentItemList;
};

}  // namespace gh
