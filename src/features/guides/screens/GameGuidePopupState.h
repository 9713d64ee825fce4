#pragma once

#include "features/guides/GameGuideDB.h"
#include "ui/PopupState.h"

namespace gh {

class GameGuideUI;

// The game guide: a summary of each kind of dungeon, and its details. Who looks at the details of one for the first
// time is rewarded.
class GameGuidePopupState : public PopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::GAME_GUIDE_POPUP_STATE;

    static void OnOpen(DUNGEON_CATEGORY category);           // Nothing for a kind without a guide.
    static void OnNotiGameGuide(DUNGEON_CATEGORY category);  // Only once, and when the player has seen enough of it.
    // Shows the mark while the guide's reward waits, with the amount on its child "Text".
    static void OnNotiGameGuideReward(GameObject* mark, DUNGEON_CATEGORY category);

    void Start() override;
    void OnPressBackKey() override { Close(); }

private:
    GameGuideDB::GuidePage& Page() const;
    void Choose(GameGuideDB::GuidePage* page);
    void ShowSummary();
    Routine ShowDetails();
    void ShowSide(bool details);
    GameGuideUI& ViewOf(std::string_view holder, std::string_view side);
    void OnHelp() const;

    DUNGEON_CATEGORY currentDungeonCategory{};
    bool knowsTopUnits_ = false;  // The server is asked once for each opening.
};

}  // namespace gh
