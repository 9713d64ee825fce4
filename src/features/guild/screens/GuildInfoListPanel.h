#pragma once

#include "features/guild/GuildListInfo.h"
#include "features/guild/screens/GuildInfoPopupUI.h"
#include "features/guild/screens/GuildRefreshTimePanel.h"

namespace gh {

// A tab that lists guilds to join.
class GuildInfoListPanel : public GuildRefreshTimePanel {
public:
    void init(PopupState& owner) override;
    void open() override;

protected:
    GuildListInfo* Record() const override = 0;
    virtual GUILD_INFO_TYPE GetInfoType() const = 0;
    void SetUI() override;
    void SetUIWait() override;

private:
    void ShowList(bool isLoaded) const;
    void OnInputInfo(const GuildListInfo::Guild& guild) const;
};

// Those that have invited the player, below a field to look for any other by its name.
class GuildFindPanel : public GuildInfoListPanel {
public:
    void init(PopupState& owner) override;
    void open() override;

protected:
    GuildListInfo* Record() const override;
    GUILD_INFO_TYPE GetInfoType() const override { return GUILD_INFO_TYPE::GUILD_REQUEST; }
    void SuccessResendNotice() override;

private:
    void OnMsgCommit();
};

// Those that the server recommends.
class GuildRecommendPanel : public GuildInfoListPanel {
protected:
    GuildListInfo* Record() const override;
    GUILD_INFO_TYPE GetInfoType() const override { return GUILD_INFO_TYPE::GUILD_RECOMMEND; }
    void SuccessResendNotice() override;
};

}  // namespace gh
