#pragma once

#include <memory>

#include "features/guild/screens/GuildPeoplePanel.h"

namespace gh {

struct GuildRecvUserInfo;

// The tab with the players who want to join the guild.
class GuildRecruitPanel : public GuildPeoplePanel {
public:
    void init(PopupState& owner) override;
    void open() override;

protected:
    GuildRefreshTimeInfo* Record() const override;
    std::span<const Order> Orders() const override;
    void ShowPeople(GuildState::GUILD_MEMBER_SORT_TYPE order) override;

private:
    using Applicant = std::shared_ptr<GuildRecvUserInfo>;

    void ShowMode(bool isDeleting);
    void OnAccept(const Applicant& applicant) const;
    void OnDelete(const Applicant& applicant) const;

    bool isDeleting_ = false;  // The cards offer to refuse the players in place of taking them.
};

}  // namespace gh
