/*
 * Opens three notices that play, close by themselves and then run the opener's callback. The
 * waiting, closing and callback come from PlayedNoticePopupState. The difficulty notice also shows
 * the level reached and clears the flag for a new level when it ends.
 */
#include "features/dungeons/screens/SkyCastleNotices.h"

#include "app/Game.h"
#include "features/dungeons/SkyCastleDB.h"

namespace gh {

namespace {

const PopupClass<SkyCastleIntroPopupState> skyIntro("SkyCastle/Popup_SkyCastleIntro");
const PopupClass<SkyCastleOpenDungeonPopupState> skyOpening("SkyCastle/Popup_SkyCastleOpen");
const PopupClass<SkyCastleDifficultyNoticePopupState> skyLevel("SkyCastle/Popup_SkyCastleDifficulty");

}  // namespace

void SkyCastleIntroPopupState::Open(std::function<void()> onClosed) {
    Game::Push<SkyCastleIntroPopupState>({std::move(onClosed)});
}

void SkyCastleOpenDungeonPopupState::OpenPopup(std::function<void()> onClosed) {
    Game::Push<SkyCastleOpenDungeonPopupState>({std::move(onClosed)});
}

void SkyCastleDifficultyNoticePopupState::Open(int32_t level, std::function<void()> onClosed) {
    Game::Push<SkyCastleDifficultyNoticePopupState>({std::move(onClosed), level});
}

void SkyCastleDifficultyNoticePopupState::Start() {
    // Starts the routine that waits and closes; without it the notice would stay open, as the back
    // key does nothing.
    PlayedNoticePopupState::Start();
    SetActive("Popup867x378/BT_Intermediate", given.level == 2);
    SetActive("Popup867x378/BT_Advanced", given.level == 3);
    // For a level other than 2 or 3 both pictures are hidden and the text stays as it is.
    if (given.level == 2 || given.level == 3)
        SetTextById("Popup867x378/Text_Frame/Text_Difficulty",
                    given.level == 2 ? "Common_Intermediate" : "Common_Advanced");
}

void SkyCastleDifficultyNoticePopupState::End() {
    // Cleared before the base runs the callback, so code called from there no longer finds a new
    // level.
    SkyCastleDB::Instance().data.IsNewArriveLevel = false;
    PlayedNoticePopupState::End();
}

}  // namespace gh
