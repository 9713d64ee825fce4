#pragma once

#include <functional>
#include <memory>

#include "features/runes/QFRuneSpace.h"
#include "ui/ScreenPart.h"

namespace gh {

class QFRuneInstance;
class QFUnitInstance;
class RuneTabPanel;

// One rune, and what can be done with it, beside the hero hall's tab for runes.
class RuneMiniPopup : public ScreenComponent<> {
public:
    using Rune = std::shared_ptr<QFRuneInstance>;

    // Showing it again draws it anew.
    void ShowPopup(RuneTabPanel& owner, const Rune& rune, std::function<void()> onClosed);
    void HidePopup();
    void CloseAction();  // Hides it, and tells whoever has shown it.

    void OnEquipButton();

    void Awake() override;

private:
    const std::shared_ptr<QFUnitInstance>& Hero() const;
    void UpdateButtons() const;
    std::string_view WhyNotSold() const;

    void TakeOff();
    void PutOn();
    const QFRuneSpace* SpaceToFill() const;
    void OnPowerUpButton() const;
    void OnSellButton() const;

    Ref<RuneTabPanel> parentTab;
    Rune m_rune;
    std::function<void()> m_closeCallback;
};

}  // namespace gh
