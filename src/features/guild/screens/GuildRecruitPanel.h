#pragma once

#include <memory>

#include "features/guild/screens/GuildRefreshTimePanel.h"

namespace gh {

struct GuildRecvUserInfo;

// The tab with the players who want to join the guild.
class GuildRecruitPanel : public GuildRefreshTimePanel {
public:
    void init(PopupState& owner) override;
    void open() override;

protected:
    GuildRefreshTimeInfo* Record() const override;
    void SetUI() override;
    void SetUIWait() override;
    void OnRefreshInput() override;

private:
    using Applicant = std::shared_ptr<GuildRecvUserInfo>;

    void ShowMode(bool isDeleting);
    void OnGuildSort();
    void OnAccept(const Applicant& applicant) const;
    void OnDelete(const Applicant& applicant) const;

    bool isDeleting_ = false;  // The cards offer to refuse the players in place of taking them.
    size_t order_ = 0;         // Of the list.
};

}  // namespace gh
