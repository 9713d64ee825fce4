#include "app/PopupTable.h"

#include <map>
#include <ranges>
#include <string_view>
#include <utility>

#include "app/AtLogout.h"
#include "engine/base/Error.h"
#include "engine/base/PerRun.h"
#include "engine/text/Format.h"
#include "ui/PopupState.h"

namespace gh {
namespace {

const AtLogout registered([] { PopupTable::Instance().BeginAnew(); });

struct PopupRow {
    std::string_view templateName = "";
    bool isFullScreen = false;
    std::unique_ptr<PopupState> (*make)() = [] { return std::make_unique<PopupState>(); };
};

std::map<SUB_GAME_STATE, PopupRow>& Rows() {
    static std::map<SUB_GAME_STATE, PopupRow> rows;
    return rows;
}

PopupRow RowOf(SUB_GAME_STATE id) {
    const auto row = Rows().find(id);
    return row == Rows().end() ? PopupRow{} : row->second;
}

}  // namespace

void RegisterPopup(SUB_GAME_STATE id, std::string_view templateName, bool isFullScreen,
                   std::unique_ptr<PopupState> (*make)()) {
    const auto [row, isNew] = Rows().try_emplace(id, PopupRow{templateName, isFullScreen, make});
    if (!isNew)
        throw ArgumentError(Format("{0} and {1} are both popup {2}", row->second.templateName, templateName, id));
}

PopupTable::PopupTable() = default;
PopupTable::~PopupTable() = default;

PopupTable& PopupTable::Instance() {
    return PerRun<PopupTable>();
}

std::vector<SUB_GAME_STATE> PopupTable::IdsWithClass() {
    const auto ids = std::views::keys(Rows());
    return {ids.begin(), ids.end()};
}

// Objects are made when they are first asked for: a session opens few of the popups.
PopupState* PopupTable::Find(SUB_GAME_STATE id) {
    const std::unique_ptr<PopupState>& popup = popups_[id];
    if (!popup && (id < SUB_GAME_STATE::SUB_GAME_STATE_MAX || Rows().contains(id))) Put(id, RowOf(id).make());
    return popup.get();
}

void PopupTable::BeginAnew() {
    former_ = std::exchange(popups_, {});
}

void PopupTable::Put(SUB_GAME_STATE id, std::unique_ptr<PopupState> popup) {
    const PopupRow row = RowOf(id);
    popup->sub_game_state = id;
    popup->SetPrefabName(row.templateName);
    popup->SetScrType(row.isFullScreen);
    popups_[id] = std::move(popup);
}

}  // namespace gh
