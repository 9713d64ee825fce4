#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <vector>

#include "player/screens/OptionValue.h"
#include "ui/PopupState.h"

namespace gh {

class Control;
class Option_ToggleListItemNormal;

// A grid of choices of which one is on. It only reports what the player does: the opener's callbacks close it.
class OptionListPopupState : public PopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::OPTION_LIST_POPUP_STATE;

    using OnSelect = std::function<void(const OptionValue&)>;
    using OnGetListText = std::function<std::string(const OptionValue&)>;

    // Every callback may be empty.
    struct Choices {
        std::string titleTextKey, subTitleTextKey;
        std::vector<OptionValue> data;
        int32_t widthCnt = 1;  // Columns.
        OptionValue selectData;
        OnSelect onSelect;
        std::function<void()> onOKBtn, onCancelBtn;
        OnGetListText getListText, getSubListText;
        int32_t itemWidth = 0, itemHeight = 0;  // Of a whole row.
    };

    static void OnOpen(Choices choices);
    void OnClose() { Close(); }

    void UpdateText() const;      // Titles and buttons, after a change of the text table. The choices keep their texts.
    void UpdateItemText() const;  // Shows those again, as after a change of the font.

    void Start() override;
    void End() override;
    void OnPressBackKey() override;

private:
    void CreateScroll();
    void CreateItem(GameObject& container, int32_t index);
    int32_t RowCount() const;
    Vector3 PlaceOf(int32_t index) const;

    void UpdateItem(const OptionValue& value);
    void OnSelectItem(Control& toggle);
    void OnOK();
    void OnCancle();

    Choices choices_;
    std::vector<Ref<Option_ToggleListItemNormal>> listItemNormal;
};

}  // namespace gh
