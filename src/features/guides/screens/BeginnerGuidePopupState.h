#pragma once

#include <memory>

#include "data/schema/QuestRows.h"
#include "ui/PopupState.h"

namespace gh {

class IGuideInstance;

// The quests that lead a new player through the game, in four tabs. Beside their list stand the rewards for many guide
// quests, or one of the other quests in detail.
class BeginnerGuidePopupState : public PopupWith<BeginnerQuest::CATEGORY> {
public:
    static constexpr auto kId = SUB_GAME_STATE::BEGINNER_GUIDE_POPUP_STATE;
    using Category = BeginnerQuest::CATEGORY;

    static void OpenPopup(Category tab);
    static void RefreshIfOpen();  // After the server has told how far the player has come.

    void Start() override;

private:
    using Record = std::shared_ptr<IGuideInstance>;

    void SetSubTab(Category tab);
    void Update();
    void UpdateTopTabNewIcon() const;
    void ShowCenterToastPopup() const;
    void UpdateList() const;
    void UpdateLeftShortCut() const;
    void OnLeftShortCut() const;
    void OnRewardButton(const Record& quest) const;
    void OnHelpButton(const Record& quest) const;

    Category currentTab = Category::GuideQuest;
};

}  // namespace gh
