#pragma once

#include <cstdint>

#include "ui/AbstractTabPanel.h"

namespace gh {

class GuildPacketInfo;
class GuildPopupState;

// Base of the guild screen's tabs. A tab says which record it shows (Record) and draws it (SetUI); until the server has
// filled the record, it waits (SetUIWait). Finding and binding its controls belongs into init.
//
//     guild.GuildPacketData.RequestPacket();                                  // Marks the record, and then
//     panel.RequestPacket(GuildBasicPanel::GUILD_PANEL_PACKET_SEND_TYPE::NORMAL);  // fetches and draws it.
class GuildBasicPanel : public AbstractTabPanel {
public:
    enum class GUILD_PANEL_PACKET_SEND_TYPE : int32_t { NORMAL, REFRESH };

    void RequestPacket(GUILD_PANEL_PACKET_SEND_TYPE type);
    void Load(bool anew);  // Fetches the record, if it is not complete or anew.
    void SetPanelUI();     // Draws it.

    void open() override;
    void update() override {}  // Each second while it is the chosen tab.
    void hide() override;

protected:
    virtual GuildPacketInfo* Record() const { return nullptr; }  // None for a tab that needs nothing of the server.
    virtual void SetUI() {}
    virtual void SetUIWait() {}
    virtual void HideUI() {}
    virtual void SuccessResendNotice() {}  // The player's refresh has succeeded.
    GuildPopupState& Popup() const;

private:
    bool IsShown() const;  // A reply may come after the player has left.
};

}  // namespace gh
