#pragma once

#include "features/arena/RankerInfo.h"
#include "ui/PresentationPopup.h"

namespace gh {

// Celebrates a better grade.
class ArenaClassUPPopupState : public PresentationPopup<RankerInfo::ArenaGrade> {
public:
    static constexpr auto kId = SUB_GAME_STATE::ARENA_CLASS_UP_POPUP_STATE;

    static void OpenPopup(RankerInfo::ArenaGrade grade);

    void Start() override;
};

}  // namespace gh
