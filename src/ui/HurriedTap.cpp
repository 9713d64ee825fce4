#include "ui/HurriedTap.h"

#include "engine/controls/UIManager.h"
#include "engine/input/Input.h"

namespace gh {

bool IsHurriedTap() {
    constexpr double kTimeToSee = 1;
    return Input::IsRepeatedTouch() && UIManager::Instance().SecondsSinceChange() < kTimeToSee;
}

}  // namespace gh
