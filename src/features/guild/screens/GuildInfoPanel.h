#pragma once

#include <cstdint>
#include <memory>

#include "features/guild/screens/GuildPeoplePanel.h"

namespace gh {

class GuildMemberCard;
struct GuildMember;

// The tab with the guild's members.
class GuildInfoPanel : public GuildPeoplePanel {
public:
    void init(PopupState& owner) override;
    void UpdateGuildInfoAmbrelImg(int64_t platformUid) const;  // The platform has told where a member's photo is.

protected:
    GuildRefreshTimeInfo* Record() const override;
    std::span<const Order> Orders() const override;
    void ShowPeople(GuildState::GUILD_MEMBER_SORT_TYPE order) override;
    void SetUI() override;

private:
    using Member = std::shared_ptr<GuildMember>;

    void Decorate(GuildMemberCard& card, const Member& member) const;
    void AskAboutMembers() const;
    void OnSetting(const Member& member) const;
    void OnBattle(const Member& member) const;
};

}  // namespace gh
