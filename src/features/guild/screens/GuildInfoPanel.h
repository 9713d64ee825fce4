#pragma once

#include <cstdint>
#include <memory>

#include "features/guild/screens/GuildRefreshTimePanel.h"

namespace gh {

class GuildMemberCard;
struct GuildMember;

// The tab with the guild's members.
class GuildInfoPanel : public GuildRefreshTimePanel {
public:
    void init(PopupState& owner) override;
    void UpdateGuildInfoAmbrelImg(int64_t platformUid) const;  // The platform has told where a member's photo is.

protected:
    GuildRefreshTimeInfo* Record() const override;
    void SetUI() override;
    void SetUIWait() override;
    void OnRefreshInput() override;

private:
    using Member = std::shared_ptr<GuildMember>;

    void Decorate(GuildMemberCard& card, const Member& member) const;
    void AskAboutMembers() const;
    void OnGuildSort();
    void OnSetting(const Member& member) const;
    void OnBattle(const Member& member) const;

    size_t order_ = 0;  // Of the list.
};

}  // namespace gh
