#include "features/guild/screens/GuildMarkSettingPopupState.h"

#include <numeric>
#include <utility>
#include <vector>

#include "app/Game.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "ui/rows/RecordList.h"
#include "ui/widgets/ZORIconCreater.h"

namespace gh {
namespace {

const PopupClass<GuildMarkSettingPopupState> registered("Popup_GuildMarkSetting");

void ShowMark(GameObject* picture, int32_t mark, float size) {
    ZORIconCreater::SetZORIcon(ZORIconCreater::GUILD_MARK_ICON, picture, mark, size, size);
}

struct GuildMarkListItemContainer : ScreenComponent<> {
    void Show(int32_t mark) { ShowMark(Find("GuildMark"), mark, 96); }
};

}  // namespace

void GuildMarkSettingPopupState::OpenPopup(int32_t mark, std::function<void(int32_t mark)> onChosen) {
    Game::Push<GuildMarkSettingPopupState>({.mark = mark, .onChosen = std::move(onChosen)});
}

void GuildMarkSettingPopupState::Start() {
    const GeneralProtocol& general = *Game::RSC().general;
    std::vector<int32_t> marks(general.basic_mark_end_index - general.basic_mark_start_index + 1);
    std::iota(marks.begin(), marks.end(), general.basic_mark_start_index);
    auto& list = Records<GuildMarkListItemContainer>("Popup/02EmblemList");
    list.OnTap("", [this](int32_t mark) { UpdateGuildMark(mark); }, kChoose);
    list.Show(std::move(marks));
    UpdateGuildMark(given.mark);
    BindTap("Popup/Close_Button", [this] { Close(); }, kChoose);
    BindTap(
        "Popup/Button_Apply",
        [this] {
            CloseAndRun([choice = given] {
                if (choice.onChosen) choice.onChosen(choice.mark);
            });
        },
        kChoose);
}

void GuildMarkSettingPopupState::UpdateGuildMark(int32_t mark) {
    given.mark = mark;
    ShowMark(Find("Popup/Emblem/GuildMark"), mark, 150);
    Records<GuildMarkListItemContainer>("Popup/02EmblemList").Select(mark);
}

}  // namespace gh
