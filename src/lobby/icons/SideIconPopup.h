#pragma once

#include <string>

#include "lobby/icons/ISideIcon.h"

namespace gh {

class Animation;

// Base of the side icons from which a panel, the child "Popup", slides out. One panel is open at a time.
class SideIconPopup : public ISideIcon {
public:
    void SetType(IconType newType);  // From now on the manager closes its panel with the others.
    void UpdateState() override;
    void OnButtonClicked(const POINTER_INFO& pointer) override;

    bool IsOpen() const { return _isOpen; }
    virtual void PopupOn(bool isOn);
    void OpenPopup() { PopupOn(true); }
    void HidePopup() { PopupOn(false); }
    void ForcedHide();  // Without its closing clip.
    void ColliderActive(bool isActive);
    void UpdateClipped();  // Closes it when the list has moved its button out of view.

    void OnEnable() override { ForcedHide(); }

protected:
    void OnTap() override { PopupOn(!_isOpen); }
    bool IsClipped() const;

private:
    Animation* Panel() const;

    bool _isOpen = false;
    std::string _onAni, _offAni;
};

}  // namespace gh
