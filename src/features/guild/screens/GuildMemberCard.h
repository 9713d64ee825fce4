#pragma once

#include <memory>

#include "features/guild/GuildMember.h"
#include "features/social/screens/PlayerCard.h"

namespace gh {

// A member of a guild, with the rank in place of the guild's name:
//     Members   .records
//       Row     .player-card         Records<GuildMemberCard>("Members").Show(guild.member_Info);
class GuildMemberCard : public PlayerCard {
public:
    void Show(const std::shared_ptr<GuildMember>& member) {
        const bool isLeader = member->join_state == GuildState::GUILD_JOIN_STATE::LEADER;
        PlayerCard::Show(member);
        SetActive("GuildMark", false);
        SetText("Text_Guild", (isLeader ? "👑 " : "") + GuildState::GetJoinStateName(member->join_state));
    }
};

}  // namespace gh
