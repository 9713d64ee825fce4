#pragma once

#include "features/chat/screens/IChatSubPopup.h"

namespace gh {

// How many chat notices float over other screens at once, whether they stay there, and the way to the block list.
class ChattingSetttingPopupState : public IChatSubPopup {
public:
    void OnOpen();

private:
    void ChangeLines(int32_t step);
    void ShowLines();
    void OnChangeDisplay();
};

}  // namespace gh
