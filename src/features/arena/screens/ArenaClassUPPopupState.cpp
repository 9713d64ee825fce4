#include "features/arena/screens/ArenaClassUPPopupState.h"

#include "app/Game.h"
#include "features/arena/ArenaRankIcon.h"
#include "features/arena/screens/ArenaUIPopupState.h"

namespace gh {
namespace {

const PopupClass<ArenaClassUPPopupState> registered("Popup_ArenaClassUP");

}  // namespace

void ArenaClassUPPopupState::OpenPopup(RankerInfo::ArenaGrade grade) {
    Game::Push<ArenaClassUPPopupState>(grade);
}

void ArenaClassUPPopupState::Start() {
    constexpr float kIconScale = 1.5f;
    SetText("Popup867x378/Text_Info", ArenaUIPopupState::GetStringForGrade(given));
    if (given != RankerInfo::ArenaGrade::None)
        ArenaRankIcon::CreateArenaRankIcon(Find("Popup867x378/ClassIcon"), given, kIconScale, /*raidWinner=*/0);
    Present("Popup867x378", "Popup_ArenaClassUP");
}

}  // namespace gh
