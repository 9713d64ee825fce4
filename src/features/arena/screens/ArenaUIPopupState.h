#pragma once

#include <array>
#include <cstdint>
#include <functional>
#include <string>

#include "features/arena/RankerInfo.h"
#include "ui/PopupState.h"

namespace gh {

class AbstractTabPanel;

// The arena: the opponents, the rankings, the player's defence and the attacks on it, and below them the player's
// standing.
class ArenaUIPopupState : public PopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::ARENA_UI_POPUP_STATE;

    enum class TAB_PANEL_TYPE : int32_t {
        NONE,
        VERSUS_LIST_PANEL,
        RANKING_PANEL,
        DEFENCE_PARTY_PANEL,
        DEFENCE_LOG_PANEL
    };

    static bool isForceChangedDefenceParty;  // By a rule event, of which the player is still to be told.

    static int32_t GetGradeIconImgID(RankerInfo::ArenaGrade grade);  // The number of the grade's picture.
    static std::string GetStringForGrade(RankerInfo::ArenaGrade grade);

    static AbstractTabPanel* OpenTab();  // None while the arena is closed.
    AbstractTabPanel* CurrentTabPanel() const;
    void UpdateTab(TAB_PANEL_TYPE tab);
    void SaveDefenceThen(std::function<void()> action, bool mayAsk = true);  // Whether one with free places is meant.
    void UpdateMyInfo();  // The ranking of the last league shows what the player reached there.

    void Start() override;
    void OnTop() override;
    void GameLoop() override;
    void OnPressBackKey() override { OnCloseButton(); }
    void End() override;
    void UpdateRankDB_State() override;
    void UpdateRankDB_State_Noti() override { UpdateMyInfo(); }

private:
    void BuildTabs();
    void OnTabButton(TAB_PANEL_TYPE tab);
    void OnCloseButton();
    void MarkTab() const;

    void PrepareDefence();
    void RequestArenaInfo();
    void UpdateTimer() const;

    // --- Rule events (ArenaRuleNotices.cpp)
    void ShowRuleButton() const;
    void OpenLimitRulePopup() const;
    Routine TellRule();
    Routine TellForcedChange();
    bool IsFreeToTalk() const;

    TAB_PANEL_TYPE selectedTabIndex = TAB_PANEL_TYPE::NONE;
    std::array<Ref<AbstractTabPanel>, 4> tabPanelList;
    int32_t ticks_ = 0;
};

}  // namespace gh
