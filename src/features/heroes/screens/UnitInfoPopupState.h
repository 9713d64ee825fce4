#pragma once

#include <functional>
#include <memory>

#include "features/heroes/screens/sheet/CardWatch.h"
#include "features/heroes/screens/sheet/HeroAccount.h"
#include "ui/PopupState.h"

namespace gh {

struct UnitInfoOpening {
    std::shared_ptr<QFUnitInstance> m_unit;
    PopupState::PopupPosition m_pos = PopupState::PopupPosition::CENTER;
    bool bStatHide = false, bAwakenSkillOpen = false;
    std::function<void()> closeactionCB, okactionCB;
    std::string_view buyKey = "Common_Buy";
};

// A short account of any player's hero, or of one that is offered: three stats and the skills.
class UnitInfoPopupState : public PopupWith<UnitInfoOpening> {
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
    void GameLoop() override;
    void OnPressBackKey() override { Close(); }

protected:
    virtual void ShowSkills() { account_.ShowSkills(*this, given.m_unit, given.bAwakenSkillOpen); }

private:
    static void Open(Opening opening);
    void SetUpButtons();
    void UpdateStat();
    void OnClose();
    void OnOK();
    void OnReview();

    HeroAccount account_;
    CardWatch cardWatch_;
};

}  // namespace gh
