/*
 * Gives the tabs of the guild popup their common way of loading. Load marks the tab's record as
 * requested, RequestPacket sends for it, and SetPanelUI shows the contents or the waiting view,
 * depending on whether the record is complete. Answers can come after the player has changed tabs,
 * so they draw only if IsShown().
 */
#include "features/guild/screens/GuildBasicPanel.h"

#include "app/Game.h"
#include "features/guild/GuildPacketInfo.h"
#include "features/guild/screens/GuildPopupState.h"

namespace gh {

void GuildBasicPanel::RequestPacket(GUILD_PANEL_PACKET_SEND_TYPE type) {
    if (GuildPacketInfo* record = Record(); record && record->IsRequested()) {
        // Has to be read before the next line resets it, as the failure callback depends on it.
        const bool wasKnown = record->IsDataCompleted();
        record->InitDataCompleted();
        const QFNetResultPtr request = record->SendPacket();
        request->SetCallback(*this, [this, record, wasKnown](QFNetResult& result) {
            if (result.isSucces || !wasKnown) return;
            // The qualified name calls the base version even if the record overrides it.
            record->GuildPacketInfo::ReceivePacket();  // What it held will do until there is an answer.
            if (IsShown()) SetPanelUI();
        });
        // The reference tells whether the panel still exists when the answer comes.
        request->onAnswer = [this, self = Ref(*this), type] {
            if (!self || !IsShown()) return;
            SetPanelUI();
            if (type == GUILD_PANEL_PACKET_SEND_TYPE::REFRESH) SuccessResendNotice();
        };
    }
    if (IsShown()) SetPanelUI();
}

void GuildBasicPanel::Load(bool anew) {
    GuildPacketInfo* record = Record();
    if (!record || (record->IsDataCompleted() && !anew)) return;
    record->RequestPacket();
    RequestPacket(GUILD_PANEL_PACKET_SEND_TYPE::NORMAL);
}

void GuildBasicPanel::SetPanelUI() {
    const GuildPacketInfo* record = Record();
    // A tab without a record has nothing to wait for and is drawn at once.
    !record || record->IsDataCompleted() ? SetUI() : SetUIWait();
}

void GuildBasicPanel::open() {
    AbstractTabPanel::open();
    SetPanelUI();
}

void GuildBasicPanel::hide() {
    AbstractTabPanel::hide();
    HideUI();
}

GuildPopupState& GuildBasicPanel::Popup() const {
    return static_cast<GuildPopupState&>(*parentPopup);
}

bool GuildBasicPanel::IsShown() const {
    return Game::IsStackedSubGameState(GuildPopupState::kId) && parentPopup && Popup().GetCurrentPanel() == this;
}

}  // namespace gh
