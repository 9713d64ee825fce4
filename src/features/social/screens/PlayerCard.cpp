/*
 * Fills a card from a shared user and opens the hero's details on a tap. Show stores the user
 * first, because the guild, the hero and the tap handler read it from there. If the hero is not
 * known yet, Update keeps trying until it is. For another player's hero the details wait for a
 * server answer; the player's own open at once.
 */
#include "features/social/screens/PlayerCard.h"

#include "battle/hero/QFUnitInstance.h"
#include "core/UtilTimeText.h"
#include "features/arena/ArenaRankIcon.h"
#include "features/guild/GuildEmblem.h"
#include "features/heroes/UnitIcon.h"
#include "features/heroes/screens/UnitInfoPopupState.h"
#include "features/social/User.h"
#include "features/social/requests/QFReqFriendUnitInfo.h"
#include "net/QFNetwork.h"
#include "player/UserStat.h"

namespace gh {
namespace {

const TemplateComponent<PlayerCard> registeredCard("PlayerCard");

std::string WhereaboutsOf(const User& user) {
    // A player in a chat channel is shown by its number; the time since the last login is told
    // only when that number is 0.
    if (user.chat_group_num != 0) return LocalizedText::Get("QFChatUI_Channel") + Format(" {0}", user.chat_group_num);
    const int64_t away = QFNetwork::EstimatedCurrentServerTime() - user.LastLogin();
    return LocalizedText::Get("FriendListItemContainer_LastConnect") + " " +
           LocalizedText::Get("Common_Before", Util::TimeStampToTimeStringTruncate(away));
}

}  // namespace

void PlayerCard::Show(const std::shared_ptr<User>& user) {
    user_ = user;
    SetText("Text_Name", user->username);
    SetTextById("Text_UserLevel", "Common_LevelForVorad", user->UserLevel());
    SetText("Time_Text", WhereaboutsOf(*user));
    ShowHero();
    ArenaRankIcon::CreateArenaRankIcon(Find("RankIcon"), user->rankerInfo.grade, 1, user->rankerInfo.raid_winner);
    ShowGuild();
    BindTap("UnitIcon", &PlayerCard::OnUnitInfo);
}

void PlayerCard::ShowGuild() const {
    GuildInfo& guild = user_->guildInfo;
    const bool isMember = guild.guild_id != 0;
    SetText("Text_Guild", isMember ? guild.guild_name : LocalizedText::Get("UserInfoChatPopup_NotGuildMember"));
    SetActive("GuildMark", isMember);
    if (isMember) GuildEmblem::CreateGuildEmblem(Find("GuildMark"), guild.GuildMark(), guild.league);
}

void PlayerCard::ShowHero() {
    const auto hero = user_->GetUnit();
    // Update reads the user only while this is set, and Clear resets both together, so an empty
    // card never reaches a null user.
    waitsForHero_ = !hero;
    Get<UnitIcon>("UnitIcon").SetUnit(hero);
}

// The hero may come after the player.
void PlayerCard::Update() {
    // A nonzero unit_id is not enough by itself: if GetUnit still returns null, ShowHero sets the
    // flag again and the next Update retries.
    if (waitsForHero_ && user_->representer.unit_id != 0) ShowHero();
}

// The player may stand among the members of a guild. That hero is known, and no friend whom the server could look up.
void PlayerCard::OnUnitInfo() {
    const auto hero = user_ ? user_->GetUnit() : nullptr;
    if (!hero) return;
    if (user_->userid == UserStat::MyStat().Userid)
        return UnitInfoPopupState::OpenPopup(hero, PopupState::PopupPosition::CENTER);
    QFNetwork::RequestPacket<QFReqFriendUnitInfo>(user_->userid, hero->id)
        ->SetCallback(*this, [user = user_](QFNetResult& result) {
            // The hero is fetched again because the answer may have changed it. The captured user
            // is used, not user_, since the card may show somebody else by now.
            if (result.isSucces) UnitInfoPopupState::OpenPopup(user->GetUnit(), PopupState::PopupPosition::CENTER);
        });
}

}  // namespace gh
