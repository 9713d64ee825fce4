#include "features/guild/screens/GuildRefreshTimePanel.h"

#include "features/guild/screens/GuildPopupState.h"
#include "ui/GameUI.h"

namespace gh {

void GuildRefreshTimePanel::init(PopupState& owner) {
    GuildBasicPanel::init(owner);
    BindTap(RefreshButton(), [this] { OnRefresh(); }, "Guild_Menu_Select");
}

void GuildRefreshTimePanel::OnRefresh() {
    GuildRefreshTimeInfo& record = *Record();
    if (!record.IsDataCompleted()) return GameUI::ToastPopupMessegeWithTextID("Common_RefreshNotUseLoading");
    if (!record.IsRefresh()) return GameUI::ToastPopupMessegeWithTextID("Common_RetryOneMoment");
    OnForcedRefresh();
}

void GuildRefreshTimePanel::OnForcedRefresh() {
    SetRefrshTimeUI();
    OnRefreshInput();
}

void GuildRefreshTimePanel::OnRefreshInput() {
    if (GuildPopupState::BingoRemainCheck()) return;
    Record()->RequestPacket();
    RequestPacket(GUILD_PANEL_PACKET_SEND_TYPE::REFRESH);
}

void GuildRefreshTimePanel::SetRefrshTimeUI() const {
    const std::string label = std::string(RefreshButton()) + "/Text";
    const int64_t left = Record()->GetRefreshTime();
    const int64_t minutes = left % 3600 / 60, seconds = left % 60;
    if (left <= 0)
        SetTextById(label, "Common_Refresh");
    else if (IsRefreshTextLong())
        SetTextById(label, "Common_RemainTimeForRefresh", minutes, seconds);
    else
        SetText(label, Format("{0}:{1:00}", minutes, seconds));
}

}  // namespace gh
