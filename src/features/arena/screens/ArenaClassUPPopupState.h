#pragma once

#include "engine/base/Pending.h"
#include "features/arena/RankerInfo.h"

namespace gh {

// Celebrates a better grade.
class ArenaClassUPPopupState {
public:
    static void OpenPopup(RankerInfo::ArenaGrade grade) { Pending("ArenaClassUPPopupState::OpenPopup", grade); }
};

}  // namespace gh
