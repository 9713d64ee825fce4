#include "features/worldraid/screens/WorldRaidGroupPartyInfoPopupState.h"

#include <algorithm>

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "engine/controls/Toggle.h"
#include "features/heroes/screens/UnitTotalInfoPopupState.h"
#include "features/parties/SimplePartyUI.h"
#include "features/social/AmbrelUserDB.h"
#include "features/social/PlayerPhoto.h"
#include "features/social/UserDB.h"
#include "features/worldraid/WorldRaidManager.h"
#include "features/worldraid/requests/RaidGroupRequests.h"
#include "features/worldraid/screens/MissionStars.h"
#include "player/UserStat.h"
#include "ui/GameUI.h"
#include "ui/rows/RecordList.h"

namespace gh {
namespace {

const PopupClass<WorldRaidGroupPartyInfoPopupState> registered("WorldRaid/Popup_WorldRaidGroupPartyInfo");

constexpr std::string_view kHistory = "02MemberHistory/03HistoryScroll", kParty = "01GroupPartyInfo/Party",
                           kSharing = "05SelectViewParty/03Contents",
                           kSwitch = "05SelectViewParty/03Contents/CheckMark";

struct WorldRaidMemberHistoryListItem : ScreenComponent<> {
    void Show(const WorldRaidGroupMemberTryInfo* battle) {
        const int32_t waves = Game::worldRaidManager().worldRaidDungeonInfo.EnemyInfo.Count();
        SetTextById("01RankText", "WorldRaidMemberHistoryListItem_TryCount", battle->index);
        if (battle->isTry)
            SetTextById("02RankScore", "WorldRaidMemberHistoryListItem_ScoreAndWave", battle->score,
                        std::min(battle->wave + 1, waves));
        else
            SetTextById("02RankScore", "WorldRaidMemberHistoryListItem_NoHistory");
        Get<MissionStars>("03Progress").Show([=](int32_t wave) { return battle->mission_state[wave] > 0; });
    }
};

}  // namespace

void WorldRaidGroupPartyInfoPopupState::OnOpen(int64_t userId, int32_t serverId) {
    QFReqOpenRaidMemberLogUnitInfo::AskAbout(userId, serverId)->delSuccessCallback = [=](QFNetResult& result) {
        const auto member = Game::worldRaidManager().worldRaidGroupDB.GetGroupMemberInfo(userId, serverId);
        if (result.isSucces && member) Game::Push<WorldRaidGroupPartyInfoPopupState>(member);
    };
}

bool WorldRaidGroupPartyInfoPopupState::IsMine() const {
    return given->userid == UserStat::MyStat().Userid && given->server_id == UserDB::MyServerId();
}

void WorldRaidGroupPartyInfoPopupState::Start() {
    BindClick("03Close_Button", &WorldRaidGroupPartyInfoPopupState::OnClose);
    BindClick("05SelectViewParty/03Contents/Button_OK", &WorldRaidGroupPartyInfoPopupState::OnApply);
    Observe(AmbrelUserDB::Instance());
    ShowMember();
    ShowSharing();

    std::vector<const WorldRaidGroupMemberTryInfo*> battles;
    for (const auto& battle : given->TryInfos()) battles.push_back(&battle);
    auto& history = Records<WorldRaidMemberHistoryListItem>(kHistory);
    history.OnTap("", [this](const auto* battle) { OnSelect(*battle); });
    history.Show(battles);
    if (!battles.empty()) OnSelect(*battles.front());
}

void WorldRaidGroupPartyInfoPopupState::End() {
    Get<SimplePartyUI>(kParty).Destory();
    given->ClearTryInfo();
}

// --- The member

void WorldRaidGroupPartyInfoPopupState::ShowMember() const {
    const ObjectPart member(Get("02MemberHistory/01MemberInfo"));
    member.SetText("01MemberPorfile/UserName", given->username);
    member.SetTextById("01MemberPorfile/BestScore", "WorldRaidGroupPartyInfoPopupState_BestScore", given->score);
    const auto best = given->GetBestMissionState();
    member.Get<MissionStars>("02Progress").Show([&](int32_t wave) { return best[wave] > 0; });
    UpdateThumbnail();
}

void WorldRaidGroupPartyInfoPopupState::UpdateThumbnail() const {
    PlayerPhoto::Show(Find("02MemberHistory/01MemberInfo/01MemberPorfile"), given->GetSocialInfo());
}

// --- The battles

void WorldRaidGroupPartyInfoPopupState::OnSelect(const WorldRaidGroupMemberTryInfo& battle) const {
    Records<WorldRaidMemberHistoryListItem>(kHistory).Select(&battle);
    SetActive(kParty, battle.isTry);
    SetActive("01GroupPartyInfo/Empty", !battle.isTry);
    auto& party = Get<SimplePartyUI>(kParty);
    const bool isShared = given->open_state_log;
    party.SetSimplePartyList(isShared || IsMine() ? battle.PartySlots : std::vector<SimplePartySlot>(),
                             isShared ? battle.PetSlot : SimplePetSlot());
    party.SetUI();
}

void WorldRaidGroupPartyInfoPopupState::OnUnitInfo(const std::shared_ptr<QFUnitInstance>& hero) const {
    const auto& battle = Records<WorldRaidMemberHistoryListItem>(kHistory).Selected();
    if (hero && hero->id > 0 && battle) UnitTotalInfoPopupState::OnOpen(hero, &(*battle)->artifact);
}

// --- Whether the group sees the parties

void WorldRaidGroupPartyInfoPopupState::ShowSharing() const {
    const ObjectPart sharing(Get(kSharing));
    for (const std::string_view part : {"Text", "CheckMark", "Button_OK"}) sharing.SetActive(part, IsMine());
    sharing.SetActive("Text_Empty", !IsMine());
    sharing.SetTextById("Text_Empty", given->open_state_log ? "WorldRaidGroupPartyInfoPopupState_GroupMemberView"
                                                            : "WorldRaidGroupPartyInfoPopupState_GroupMemberNoView");
    Get<Toggle>(kSwitch).ShowOn(given->open_state_log);
}

bool WorldRaidGroupPartyInfoPopupState::IsChanged() const {
    return IsMine() && Get<Toggle>(kSwitch).IsOn() != given->open_state_log;
}

// The group may have been told anew meanwhile, with another record of the player.
void WorldRaidGroupPartyInfoPopupState::OnApply() {
    if (!IsChanged()) return;
    const bool isShared = Get<Toggle>(kSwitch).IsOn();
    QFReqCommonRaidMemberInfoUpdate::Ask(isShared)->delSuccessCallback = [=, this](QFNetResult& result) {
        if (!result.isSucces || !IsOpen()) return;
        given->open_state_log = isShared;
        ShowSharing();
    };
}

void WorldRaidGroupPartyInfoPopupState::OnClose() {
    if (!IsChanged()) return Close();
    GameUI::OpenMessageTwoButtonPopupWithTextID("Common_Notice", "WorldRaidGroupPartyInfoPopupState_ViewChangeNoti",
                                                "Common_Cancel", "Common_Confirm", [this] { Close(); });
}

}  // namespace gh
