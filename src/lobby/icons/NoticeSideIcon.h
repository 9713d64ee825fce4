#pragma once

#include <cstdint>

#include "lobby/icons/SideIconPopup.h"

namespace gh {

// Slides out the announcements, the help book and the players' pages.
class NoticeSideIcon : public SideIconPopup {
public:
    static bool IsbUseableCafe();
    static bool IsUseableForum();

    void SetValue(int32_t newNotices) { _value = newNotices; }
    void UpdateState() override;
    void PopupOn(bool isOn) override;

private:
    void OnTap() override;
    void UpdateNoticeNewIcon(bool isOn);
    void PlaceButton(std::string_view path, int place, Action action);
    bool ShowPlayersPage();  // Answers whether the player has one.

    int32_t _value = 0;
};

}  // namespace gh
