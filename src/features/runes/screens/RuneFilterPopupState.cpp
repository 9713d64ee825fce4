#include "features/runes/screens/RuneFilterPopupState.h"

#include <algorithm>

#include "app/Game.h"
#include "data/schema/GhRSC.h"
#include "engine/controls/RadioButton.h"
#include "features/heroes/screens/ShownSubTab.h"
#include "features/runes/QFRuneInstance.h"
#include "features/runes/RuneManager.h"
#include "features/runes/screens/RuneTabPanel.h"
#include "player/UserStat.h"
#include "ui/GameUI.h"
#include "ui/rows/RecordList.h"

namespace gh {
namespace {
namespace runefilterpopup {

const PopupClass<RuneFilterPopupState> registered("Popup_RuneOptionFilter");

using enum RuneOption::CATEGORY;

struct Column {
    std::string_view path;
    RuneOption::CATEGORY category;
};
constexpr Column kColumns[] = {{"Popup/Category_1", ATK}, {"Popup/Category_2", DEF}, {"Popup/Category_3", DEBUFF}};

struct TypeTab {
    std::string_view path;
    RuneFilter::FilterType type;
};
constexpr TypeTab kTypes[] = {{"Popup/Tab_Blessing", RuneFilter::FilterType::Blessing},
                              {"Popup/Tab_Curse", RuneFilter::FilterType::Curse}};

RuneFilter::FilterType TypeOf(const RuneOption& option) {
    constexpr int32_t kFirstCurse = 70000;
    return option.option_id < kFirstCurse ? RuneFilter::FilterType::Blessing : RuneFilter::FilterType::Curse;
}

// Each kind once, in the order of the kinds.
std::vector<RuneFilterInfo> OptionsOf(RuneOption::CATEGORY category, RuneFilter::FilterType type) {
    std::vector<RuneFilterInfo> options;
    for (const auto& [id, option] : Game::RSC().rune_option->dic) {
        const RuneFilterInfo info{category, static_cast<RuneFilterEnum>(option.option_detail)};
        const bool isWanted = option.option_category == static_cast<int32_t>(category) && TypeOf(option) == type &&
                              info.id > RuneFilterEnum::NONE && info.id < RuneFilterEnum::MAX;
        if (isWanted && std::ranges::count(options, info) == 0) options.push_back(info);
    }
    std::ranges::sort(options, {}, &RuneFilterInfo::id);
    return options;
}

}  // namespace runefilterpopup
}  // namespace

void RuneFilterPopupState::OptionRow::Show(RuneFilterInfo option) {
    SetText("Text", RuneFilter::NameOf(option.id));
}

// Without the other type's options, which it could not show.
void RuneFilterPopupState::OpenPopup(FilterType type) {
    const bool isApplied = type == RuneTabPanel::tFilterType;
    Game::Push<RuneFilterPopupState>({type, isApplied ? RuneTabPanel::tFilterList : std::vector<RuneFilterInfo>()});
}

void RuneFilterPopupState::Start() {
    BindClick("Popup/Close_Button", &RuneFilterPopupState::OnClose);
    BindClick("Popup/Button_Apply", &RuneFilterPopupState::OnApply);
    for (const auto& [path, type] : runefilterpopup::kTypes) {
        Get<RadioButton>(path).SetValue(type == given.tType);
        BindClick(path, [this, type] { OnChange(type); });
    }
    for (const auto& [path, category] : runefilterpopup::kColumns) {
        auto& options = Records<OptionRow>(path);
        options.OnTap("", [this](RuneFilterInfo option) { OnSelect(option); });
        options.Decorate([this](OptionRow& row, RuneFilterInfo option) {
            row.SetActive("List_yellow", std::ranges::count(given.tFilterList, option) > 0);
        });
    }
    UpdateList();
}

void RuneFilterPopupState::UpdateList() {
    for (const auto& [path, category] : runefilterpopup::kColumns)
        Records<OptionRow>(path).Show(runefilterpopup::OptionsOf(category, given.tType));
}

void RuneFilterPopupState::OnChange(FilterType type) {
    if (type == given.tType) return;
    given = {type};
    UpdateList();
}

void RuneFilterPopupState::OnSelect(RuneFilterInfo option) {
    if (std::erase(given.tFilterList, option) == 0) given.tFilterList.push_back(option);
    UpdateList();
}

// What nothing matches is kept all the same, so that the player can amend it.
void RuneFilterPopupState::OnApply() {
    RuneTabPanel::tFilterList = given.tFilterList;
    RuneTabPanel::tFilterType = given.tType;
    if (auto* tab = ShownSubTab<RuneTabPanel>()) {
        if (!given.tFilterList.empty() && !HasMatch())
            return GameUI::ToastPopupMessegeWithTextID("RuneFilterPopupState_DoesntExistMatchedRune");
        given.tFilterList.empty() ? tab->ExitFilterMode(/*immediately=*/false) : tab->SetFilterMode();
        tab->DeselectItemList();
        tab->SetFilterUI();
        tab->update();
        tab->SetItemScrollListPosition(0);
    }
    Close();
}

void RuneFilterPopupState::OnClose() {
    if (auto* tab = ShownSubTab<RuneTabPanel>()) {
        tab->SetFilterUI();
        tab->UpdateItemList();
    }
    Close();
}

bool RuneFilterPopupState::HasMatch() const {
    const auto* runes = RuneManager::GetRuneDic(UserStat::MyStat().Userid);
    return runes && std::ranges::any_of(runes->Values(), [this](const auto& rune) {
               return !rune->IsMounted() && RuneFilter::CountMatches(given.tFilterList, given.tType, *rune) > 0;
           });
}

}  // namespace gh
