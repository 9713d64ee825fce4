#pragma once

#include <functional>
#include <string>
#include <vector>

#include "player/screens/OptionValue.h"
#include "ui/PopupState.h"

namespace gh {

class Control;
class Option_ToggleListItem;
class Toggle;

// Every callback may be empty.
struct OptionSwitches {
    std::string titleTextKey;
    std::vector<OptionValue> data;        // A row's text has the key "OptionInfoPopupState_" + its name.
    std::vector<OptionValue> selectData;  // Those that are on at first, of which onSelect hears too.
    bool allOnOff = false;
    std::function<void(const OptionValue& data, bool value)> onSelect;
    std::function<void()> onOKBtn, onCancelBtn;
};

// A list of switches under one that turns them all. It stores nothing, and the opener's callbacks close it.
class OptionListAllOnOffPopupState : public PopupWith<OptionSwitches> {
public:
    static constexpr auto kId = SUB_GAME_STATE::OPTION_LIST_ALL_ONOFF_POPUP_STATE;

    bool AllOnOff = false;  // The master switch.

    static void OnOpen(OptionSwitches switches);
    void OnClose() { Close(); }

    void Start() override;

private:
    Toggle& Master() const;
    void CreateScroll();
    void UpdateItem(const OptionValue& value);
    void AllUpdateItem(bool on);
    bool IsAllItemState() const;

    void OnAllOnOff();
    void OnSelectItem(Control& toggle);
    void OnOK();
    void OnCancle();

    std::vector<Ref<Option_ToggleListItem>> rows_;
};

}  // namespace gh
