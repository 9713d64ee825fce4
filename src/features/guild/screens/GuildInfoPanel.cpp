/*
 * Draws the members of the player's own guild and the buttons on their cards. The data are the one
 * record behind GuildDataManager::myGuildInfo(), and its GuildPacketData is what the base classes
 * load by. SetUI either fetches that record again or draws it; ShowPeople then fills the list in
 * the chosen order, and Decorate adds what depends on who is looking. Chat states and photos are
 * asked for after the drawing and reach the cards later.
 */
#include "features/guild/screens/GuildInfoPanel.h"

#include <functional>
#include <string>
#include <utility>
#include <vector>

#include "app/Game.h"
#include "engine/controls/SpriteText.h"
#include "features/chat/QFChatUI.h"
#include "features/guild/GuildDataManager.h"
#include "features/guild/GuildMember.h"
#include "features/guild/screens/GuildLeaderManagePopupState.h"
#include "features/guild/screens/GuildLeavePopupState.h"
#include "features/guild/screens/GuildMemberCard.h"
#include "features/guild/screens/GuildMemberManagePopupState.h"
#include "features/guild/screens/GuildPopupState.h"
#include "features/guildbattle/screens/GuildVirtualBattlePartySelectPopupState.h"
#include "features/social/PlayerPhoto.h"
#include "features/social/VillageVisit.h"
#include "player/UserStat.h"
#include "ui/rows/RecordList.h"

namespace gh {
namespace {
namespace members {

using JoinState = GuildState::GUILD_JOIN_STATE;

MyGuildInfo& Guild() {
    return GuildDataManager::myGuildInfo();
}

bool IsLeader(JoinState state) {
    return state == JoinState::LEADER;
}

// What counts is what was done in this period.
int32_t MissionsOf(const GuildMember& member) {
    // With a mission_update_time of 1000, a member whose last_join is 900 counts 0, whatever
    // number is stored. From 1000 on the stored number counts.
    return member.last_join < Guild().guildMissionData.mission_update_time ? 0 : member.MissionCompletedCount();
}

}  // namespace members
}  // namespace

GuildRefreshTimeInfo* GuildInfoPanel::Record() const {
    return &members::Guild().GuildPacketData;
}

void GuildInfoPanel::init(PopupState& owner) {
    GuildPeoplePanel::init(owner);
    BindTap("Button_GuildOption", [] { Game::Push<GuildLeavePopupState>({}); }, kChoose);
    auto& list = Records<GuildMemberCard>(kPeople);
    list.Decorate([this](GuildMemberCard& card, const Member& member) { Decorate(card, member); });
    // Wraps a card's action so that it runs only if BingoRemainCheck() answers false at the moment
    // of the tap.
    const auto inPeriod = [&list](std::string_view button, std::function<void(const Member&)> action) {
        // The action is moved into the handler, because the parameter ends with this call while
        // the handler stays with the list.
        list.OnTap(button, [action = std::move(action)](const Member& member) {
            if (!GuildPopupState::BingoRemainCheck()) action(member);
        });
    };
    inPeriod("Button_Visit", [](const Member& member) { VillageVisit::Go(member, QFSocial::FriendType::GuildMember); });
    inPeriod("Button_Setting", [this](const Member& member) { OnSetting(member); });
    inPeriod("Button_Battle", [this](const Member& member) { OnBattle(member); });
}

// --- Drawing it

std::span<const GuildPeoplePanel::Order> GuildInfoPanel::Orders() const {
    using enum GuildState::GUILD_MEMBER_SORT_TYPE;
    // Static, because the caller gets only a span of it, which must stay valid after the return.
    static constexpr Order kOrders[] = {{MISSIION_PRORITY, "Common_MissionOrder"},
                                        {LEVEL_PRORITY, "GuildPeoplePanel_LevelOrder"},
                                        {TIME_PRORITY, "Common_TimeOreder"}};
    return kOrders;
}

void GuildInfoPanel::SetUI() {
    MyGuildInfo& guild = members::Guild();
    // The members' part in the missions may be older than the missions.
    if (std::exchange(guild.isChangeMissonData, false)) return Load(/*anew=*/true);
    GuildPeoplePanel::SetUI();
    // The button leads to the popup for leaving, which the leader is not offered here.
    SetActive("Button_GuildOption", !members::IsLeader(guild.userInfo.join_state));
    AskAboutMembers();
}

void GuildInfoPanel::ShowPeople(GuildState::GUILD_MEMBER_SORT_TYPE order) {
    MyGuildInfo& guild = members::Guild();
    // The order belongs to the shared guild record and is set first, since its MemberList is
    // handed to the list right after.
    guild.SetMemberOrder(order);
    Records<GuildMemberCard>(kPeople).Show(guild.MemberList);
}

// The leader manages the others, and these may ask for the leader's place.
void GuildInfoPanel::Decorate(GuildMemberCard& card, const Member& member) const {
    const bool isSelf = member->userid == UserStat::MyStat().Userid;
    const bool leads = members::IsLeader(members::Guild().userInfo.join_state);
    // Adds to the text that the card already bears. The card must have set "Text_Guild" anew
    // before this runs, or the count would stand there twice.
    card.SetText("Text_Guild", card.Get<SpriteText>("Text_Guild").Text() + "  " +
                                   LocalizedText::Get("GuildMemberInfoItemContainer_MissionCompletedCount",
                                                      members::MissionsOf(*member)));
    card.SetActive("Button_Visit", !isSelf);
    // The leader gets the button on each card but the own one. Another member gets it on the
    // leader's card only: for an ordinary member's card both sides of the "or" are false.
    card.SetActive("Button_Setting", !isSelf && (leads || members::IsLeader(member->join_state)));
    card.SetTextById("Button_Setting/Text", leads ? "GuildMemberInfoItem_Manage" : "GuildMemberInfoItem_Replace");
    // Does not ask about isSelf, so the player's own card can have this button too.
    card.SetActive("Button_Battle", member->guild_battle_party_ok == 1);
    PlayerPhoto::Show(card.RootObj(), member->Avatar_Url(), member->platform_uid);
}

// Who is in the chat, and where the photos are.
void GuildInfoPanel::AskAboutMembers() const {
    std::vector<int64_t> all, withPhoto;
    for (const Member& member : members::Guild().MemberList) {
        all.push_back(member->platform_uid);
        // Asks only for members with social info whose photo address is still empty; an address
        // that is known was already used by Decorate.
        if (member->GetSocialInfo() && member->Avatar_Url().empty()) withPhoto.push_back(member->platform_uid);
    }
    // Without a chat there is nobody to ask for the states, but the photos are still requested
    // below.
    if (QFChatUI* chat = QFChatUI::Instance()) {
        // The answer may come after the panel is gone, hence the Ref and its test.
        chat->SendUserInfoList(all, [self = Ref(this)] {
            if (self) self->Records<GuildMemberCard>(kPeople).Refresh();
        });
    }
    PlayerPhoto::AskFor(std::move(withPhoto));
}

void GuildInfoPanel::UpdateGuildInfoAmbrelImg(int64_t platformUid) const {
    const auto& list = Records<GuildMemberCard>(kPeople);
    for (const Member& member : list.All()) {
        // RowOf is asked only for the member with this id, and it gives null if that member has no
        // row now. The list then has nothing to update.
        const GuildMemberCard* card = member->platform_uid == platformUid ? list.RowOf(member) : nullptr;
        // Changes the photo alone and leaves the rest of the card as it is.
        if (card) PlayerPhoto::Show(card->RootObj(), member->Avatar_Url(), platformUid);
    }
}

// --- Its buttons

void GuildInfoPanel::OnSetting(const Member& member) const {
    // The rank on the card is enough to choose the popup, because Decorate shows this button to
    // the leader on the others' cards and to the others on the leader's card. A new case there
    // needs a look here.
    if (members::IsLeader(member->join_state))
        Game::Push<GuildLeaderManagePopupState>();
    else
        Game::Push<GuildMemberManagePopupState>({.member = member});
}

void GuildInfoPanel::OnBattle(const Member& member) const {
    // The type travels in the shared battle record and is no argument of Open, so it must be set
    // before the popup opens.
    GuildDataManager::guildBattleInfo().guild_virtual_battle.virtualBattleType =
        GuildVirtualBattleData::GUILD_VIRTUAL_BATTLE_TYPE::GUILD_POPUP;
    GuildVirtualBattlePartySelectPopupState::Open(member->userid);
}

}  // namespace gh
