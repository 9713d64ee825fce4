#pragma once

#include <vector>

#include "features/runes/RuneFilter.h"
#include "ui/PopupState.h"

namespace gh {

struct RuneFilterChoice {
    RuneFilter::FilterType tType = RuneFilter::FilterType::Blessing;
    std::vector<RuneFilterInfo> tFilterList = {};  // In the order of the taps.
};

// Chooses which blessings, or which curses, the runes of the hall's tab may have. One of them is enough.
class RuneFilterPopupState : public PopupWith<RuneFilterChoice> {
public:
    static constexpr auto kId = SUB_GAME_STATE::RUNE_FILTER_POPUP_STATE;
    using FilterType = RuneFilter::FilterType;

    static void OpenPopup(FilterType type);

    void Start() override;

private:
    struct OptionRow : ScreenComponent<> {
        void Show(RuneFilterInfo option);
    };

    void UpdateList();
    void OnChange(FilterType type);
    void OnSelect(RuneFilterInfo option);
    void OnApply();
    void OnClose();
    bool HasMatch() const;
};

}  // namespace gh
