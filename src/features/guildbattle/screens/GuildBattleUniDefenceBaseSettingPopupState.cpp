#include "features/guildbattle/screens/GuildBattleUniDefenceBaseSettingPopupState.h"

#include <algorithm>

#include "features/guild/GuildDataManager.h"
#include "features/guildbattle/requests/GuildBattleRequests.h"
#include "features/guildbattle/screens/GuildBattleFighter.h"
#include "features/guildbattle/screens/GuildBattleGuard.h"
#include "features/guildbattle/screens/GuildBattleSimplePartyUI.h"
#include "features/guildbattle/screens/SettingTip.h"
#include "features/social/AmbrelUserDB.h"
#include "features/social/PlayerPhoto.h"
#include "net/QFNetwork.h"
#include "ui/GameUI.h"
#include "ui/rows/RecordList.h"

namespace gh {
namespace {
namespace defenders {

const PopupClass<GuildBattleUniDefenceBaseSettingPopupState> registered("Guild/Popup_GBRegistration1", kFullScreen);

constexpr std::string_view kMembers = "03Left/02MemberList";

GuildBattleMyData& Guild() {
    return GuildDataManager::guildBattleMyInfo();
}

}  // namespace defenders

struct GBMemberListItemContainner : ScreenComponent<> {
    void Show(const GuildBattleJoinMemberData& member) const {
        GuildBattleFighter{member.platform_id, member.nickname, member.level, member.past_group, member.raid_winner}
            .Show(*this);
    }
};

}  // namespace

GuildBattleSimplePartyUI& GuildBattleUniDefenceBaseSettingPopupState::Party() const {
    return Get<GuildBattleSimplePartyUI>("02Right_Party");
}

void GuildBattleUniDefenceBaseSettingPopupState::Start() {
    bars = {.frame = true};
    Party().Init(/*hideReady=*/true, /*inverse=*/false);
    auto& members = Records<GBMemberListItemContainner>(defenders::kMembers);
    members.OnTap("", [this](const GuildBattleJoinMemberData& member) { OnSelectUnit(member); });
    members.OnTap("Toggle_ListItem", [this](const GuildBattleJoinMemberData& member) { OnToggleMember(member); });
    members.Decorate([this](GBMemberListItemContainner& row, const GuildBattleJoinMemberData& member) {
        row.SetActive("Select", member.user_id == currentSelectUnit);
        row.SetActive("Toggle_ListItem/On", IsChosen(member));
    });
    BindClick("Close_Button", &GuildBattleUniDefenceBaseSettingPopupState::OnClose);
    BindClick("Button", &GuildBattleUniDefenceBaseSettingPopupState::OnSave);

    GuildBattleJoinMemberListData& list = defenders::Guild().guild_battle_join_member_list;
    list.Init();
    list.SendPacketByUnLock();
    Observe(AmbrelUserDB::Instance());
    SetUI();
}

void GuildBattleUniDefenceBaseSettingPopupState::End() {
    if (RootObj()) Party().Destroy();
    baseSettingUserIdList.clear();
    beforeBaseSettingUserIdList.clear();
    currentSelectUnit = 0;
}

void GuildBattleUniDefenceBaseSettingPopupState::SetUI() {
    const GuildBattleJoinMemberListData& list = defenders::Guild().guild_battle_join_member_list;
    const auto& mates = list.joinMemberDataList;
    SetActive("03Left/Loading", !list.IsDataCompleted());
    SetActive(defenders::kMembers, list.IsDataCompleted());

    baseSettingUserIdList.clear();
    for (const int64_t id : defenders::Guild().guild_battle_guild.next_defence_members) {
        if (std::ranges::count(mates, id, &GuildBattleJoinMemberData::user_id) > 0) baseSettingUserIdList.push_back(id);
    }
    beforeBaseSettingUserIdList = baseSettingUserIdList;
    RefreshText();
    if (!list.IsDataCompleted()) return;
    currentSelectUnit = 0;
    Records<GBMemberListItemContainner>(defenders::kMembers).Show(mates);
    SetActive("02Right_Party/01Title", !mates.empty());
    if (mates.empty()) return Party().Init(/*hideReady=*/false, /*inverse=*/false);
    OnSelectUnit(mates.front());

    std::vector<int64_t> photos;
    for (const GuildBattleJoinMemberData& mate : mates) photos.push_back(mate.platform_id);
    PlayerPhoto::AskFor(std::move(photos));
}

void GuildBattleUniDefenceBaseSettingPopupState::UpdateAmbrelUserDB() {
    Records<GBMemberListItemContainner>(defenders::kMembers).Refresh();
}

void GuildBattleUniDefenceBaseSettingPopupState::RefreshText() const {
    SettingTip::Show(*this, "01Top/01Title/Title/Text_MemberReady", "GuildWarDefenceBaseSettingPopupState_SettingTip",
                     static_cast<int32_t>(baseSettingUserIdList.size()), GuildBattleBaseListData::BaseMaxCount());
}

// --- Choosing

bool GuildBattleUniDefenceBaseSettingPopupState::IsChosen(const GuildBattleJoinMemberData& member) const {
    return std::ranges::count(baseSettingUserIdList, member.user_id) > 0;
}

bool GuildBattleUniDefenceBaseSettingPopupState::IsChangedUserSetting() const {
    return !std::ranges::is_permutation(baseSettingUserIdList, beforeBaseSettingUserIdList);
}

void GuildBattleUniDefenceBaseSettingPopupState::OnSelectUnit(const GuildBattleJoinMemberData& member) {
    if (member.user_id == currentSelectUnit) return;
    currentSelectUnit = member.user_id;
    SetText("02Right_Party/01Title/Text_LV", GuildBattleFighter::LevelText(member.level));
    SetText("02Right_Party/01Title/Name", member.nickname);
    Party().SetData(&member.deck_info);
    Party().SetDefenceType(GuildBattleSimplePartyUI::Type::DEFENCE_3VS3);
    Records<GBMemberListItemContainner>(defenders::kMembers).Refresh();
}

void GuildBattleUniDefenceBaseSettingPopupState::OnToggleMember(const GuildBattleJoinMemberData& member) {
    constexpr int32_t kMost = GuildBattleBaseListData::BaseMaxCount();
    if (!IsChosen(member) && std::ssize(baseSettingUserIdList) >= kMost)
        return GameUI::ToastPopupMessege(
            LocalizedText::Get("GuildBattleDefenceBaseSettingPopupState_MaxBaseSetting", kMost));
    if (std::erase(baseSettingUserIdList, member.user_id) == 0) baseSettingUserIdList.push_back(member.user_id);
    Records<GBMemberListItemContainner>(defenders::kMembers).Refresh();
    RefreshText();
}

// --- Saving and closing

void GuildBattleUniDefenceBaseSettingPopupState::OnSave() {
    if (!IsChangedUserSetting())
        return GameUI::ToastPopupMessegeWithTextID("GuildBattleUniDefenceBaseSettingPopupState_NotSave");
    const auto request = QFNetwork::RequestPacket<QFReqGuildBattleDefenceMemberSelect>(baseSettingUserIdList);
    request->delSuccessCallback = [this](QFNetResult& result) {
        constexpr int32_t kBases = GuildBattleBaseListData::BaseMaxCount();
        if (!result.isSucces || !IsOpen()) return;
        SetUI();
        if (std::ssize(defenders::Guild().guild_battle_guild.next_defence_members) >= kBases)
            return GameUI::ToastPopupMessegeWithTextID("GuildBattleUniDefenceBaseSettingPopupState_SaveCompleted");
        const bool isGuildTooSmall =
            std::ssize(defenders::Guild().guild_battle_join_member_list.joinMemberDataList) < kBases;
        GameUI::OpenMessagePopupWithTextID(
            "Common_Notice", isGuildTooSmall ? "GuildBattleUniDefenceBaseSettingPopupState_NeedToBaseSetting"
                                             : "GuildBattleUniDefenceBaseSettingPopupState_AutoBaseSetting");
    };
}

void GuildBattleUniDefenceBaseSettingPopupState::OnClose() {
    if (!GuildBattleGuard::MayGoOn(*this)) return;
    if (!IsChangedUserSetting()) return Close(/*immediately=*/false);
    GameUI::OpenMessageTwoButtonPopupWithTextID("Common_Notice",
                                                "GuildBattleUniDefenceBaseSettingPopupState_ChangedBaseSetting",
                                                "Common_Cancel", "Common_Confirm", [this] { Close(false); });
}

}  // namespace gh
