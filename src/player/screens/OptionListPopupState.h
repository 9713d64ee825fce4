#pragma once

#include <functional>
#include <string>
#include <vector>

#include "player/screens/OptionValue.h"
#include "ui/PopupState.h"

namespace gh {

// Every callback may be empty.
struct OptionChoices {
    std::string titleTextKey, subTitleTextKey;
    std::vector<OptionValue> data;
    OptionValue selectData;
    std::function<void(const OptionValue&)> onSelect;
    std::function<void()> onOKBtn, onCancelBtn;
    std::function<std::string(const OptionValue&)> getListText, getSubListText;
};

// A grid of choices of which one is on. It only reports what the player does: the opener's callbacks close it.
class OptionListPopupState : public PopupWith<OptionChoices> {
public:
    static constexpr auto kId = SUB_GAME_STATE::OPTION_LIST_POPUP_STATE;

    static void OnOpen(OptionChoices choices);
    void OnClose() { Close(); }

    void UpdateText() const;  // After a change of the text table. The choices keep their texts.

    void Start() override;
    void OnPressBackKey() override;

private:
    void ShowChoices() const;
    void OnSelectItem(const OptionValue& value) const;
    void OnOK();
    void OnCancle();
};

}  // namespace gh
