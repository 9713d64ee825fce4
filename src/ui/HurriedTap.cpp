#include "ui/HurriedTap.h"

#include "app/PopupStack.h"
#include "engine/input/Input.h"

namespace gh {

bool IsHurriedTap() {
    constexpr double kTimeToSee = 1;
    return Input::IsRepeatedTouch() && PopupStack::Instance().SecondsSinceTopCame() < kTimeToSee;
}

}  // namespace gh
