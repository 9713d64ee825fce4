#pragma once

#include <functional>
#include <memory>

#include "features/heroes/screens/sheet/CardWatch.h"
#include "features/heroes/screens/sheet/SkillBox.h"
#include "features/heroes/screens/sheet/SkillRows.h"
#include "ui/PopupState.h"

namespace gh {

// A short account of any player's hero, or of one that is offered: three stats and the skills.
class UnitInfoPopupState : public PopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::UNIT_INFO_POPUP_STATE;
    using Hero = std::shared_ptr<QFUnitInstance>;
    using CloseAction = std::function<void()>;

    // The back key closes it without the callback.
    static void OpenPopup(Hero hero, PopupPosition position, bool hideStats = false, CloseAction onClose = {});
    // No awakened skill is blacked out.
    static void OpenPopupAwakenOpen(Hero hero, PopupPosition position, bool hideStats = false,
                                    CloseAction onClose = {});
    // With a button that buys the hero, and leaves the popup open.
    static void OpenPopup_Buy(Hero hero, PopupPosition position, bool hideStats, CloseAction onClose,
                              CloseAction onBuy);

    void Start() override;
    void OnTop() override;
    void GameLoop() override;
    void OnPressBackKey() override { Close(); }
    void End() override;

private:
    struct Opening {
        Hero m_unit;
        PopupPosition m_pos = PopupPosition::CENTER;
        bool bStatHide = false, bAwakenSkillOpen = false;
        CloseAction closeactionCB, okactionCB;
    };

    static void Open(Opening opening);
    void SetUpButtons();
    void ShowHero();
    void ShowSkills();
    void UpdateStat();
    void OnClose();
    void OnOK();
    void OnReview();

    Opening shown_;
    SkillRows skills_;
    SkillBox skillBox_;
    CardWatch cardWatch_;
};

}  // namespace gh
