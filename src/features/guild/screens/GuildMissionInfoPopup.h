#pragma once

#include <cstdint>
#include <functional>

#include "ui/ScreenPart.h"

namespace gh {

// Beside the bingo board: what the chosen mission asks for, what it brings, and who has completed it.
class GuildMissionInfoPopup : public ScreenComponent<> {
public:
    void Init(std::function<void()> onClosed);
    void Open(int32_t index);
    void Close();                                                 // Without telling that.
    int32_t Index() const { return currnet_mission_unit_index; }  // -1 while it is closed.

private:
    void OnMemberInfo();
    void ShowMembers() const;
    void ShowList(bool shown) const;

    std::function<void()> OnCloseCallBack;
    int32_t currnet_mission_unit_index = -1;
};

}  // namespace gh
