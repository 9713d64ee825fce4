#pragma once

#include "engine/controls/Button.h"

namespace gh {

class UIInfinityScrollList;

// A button in a row of a UIInfinityScrollList. A drag that begins on it scrolls the list and is no tap.
class UIInfinityListItem : public Button {
public:
    void SetList(UIInfinityScrollList* owner);

    void OnInput(const POINTER_INFO& pointer) override;

private:
    Ref<UIInfinityScrollList> list;
};

}  // namespace gh
