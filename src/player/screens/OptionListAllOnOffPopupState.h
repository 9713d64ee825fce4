#pragma once

#include <functional>
#include <string>
#include <vector>

#include "player/screens/Option_ToggleListItem.h"
#include "ui/PopupState.h"

namespace gh {

class Toggle;

// Every callback may be empty.
struct OptionSwitches {
    std::string titleTextKey;
    std::vector<OptionSwitch> data;
    std::function<void(const std::vector<OptionSwitch>& data)> onOKBtn;
    std::function<void()> onCancelBtn;
};

// A list of switches under one that turns them all. It stores nothing, and the opener's callbacks close it.
class OptionListAllOnOffPopupState : public PopupWith<OptionSwitches> {
public:
    static constexpr auto kId = SUB_GAME_STATE::OPTION_LIST_ALL_ONOFF_POPUP_STATE;

    static void OnOpen(OptionSwitches switches);
    void OnClose() { Close(); }

    void Start() override;

private:
    Toggle& Master() const;
    void ShowSwitches() const;

    void OnAllOnOff();
    void OnSelectItem(const OptionValue& value, bool on);
    void OnOK();
    void OnCancle();
};

}  // namespace gh
