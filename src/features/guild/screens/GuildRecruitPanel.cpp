#include "features/guild/screens/GuildRecruitPanel.h"

#include <functional>
#include <iterator>
#include <string_view>

#include "app/Game.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "features/guild/GuildDataManager.h"
#include "features/guild/requests/GuildMembershipRequests.h"
#include "features/guild/screens/GuildPopupState.h"
#include "features/social/VillageVisit.h"
#include "features/social/screens/PlayerCard.h"
#include "net/QFNetwork.h"
#include "ui/GameUI.h"
#include "ui/rows/RecordList.h"

namespace gh {
namespace {

struct ApplicantCard : PlayerCard {
    void Show(const std::shared_ptr<GuildRecvUserInfo>& applicant) { PlayerCard::Show(applicant); }
};

GuildRecvInfo& Asked() {
    return GuildDataManager::recvGuildInfo();
}

bool IsGuildFull() {
    return std::ssize(GuildDataManager::myGuildInfo().MemberList) >= Game::RSC().general->guild_limit_user;
}

void Ask(std::string_view question, std::function<void()> confirm) {
    GameUI::OpenMessageTwoButtonPopupFromDynamic(LocalizedText::Get("Common_Notice"), question,
                                                 LocalizedText::Get("Common_Cancel"),
                                                 LocalizedText::Get("Common_Confirm"), std::move(confirm));
}

void Redraw() {
    if (GuildPopupState::IsUpdateUI(GuildPopupState::GUILD_TAB::GUILD_RECRUIT))
        Game::Popup<GuildPopupState>().UpdatePanelUI();
}

}  // namespace

GuildRefreshTimeInfo* GuildRecruitPanel::Record() const {
    return &Asked();
}

void GuildRecruitPanel::init(PopupState& owner) {
    GuildPeoplePanel::init(owner);
    BindClick("Delete_Btn", [this] { ShowMode(/*isDeleting=*/true); });
    BindClick("Button_Cancel", [this] { ShowMode(/*isDeleting=*/false); });
    auto& list = Records<ApplicantCard>(kPeople);
    list.Decorate([this](ApplicantCard& card, const Applicant&) {
        for (const auto* button : {"Button_Accept", "Button_Visit"}) card.SetActive(button, !isDeleting_);
        card.SetActive("Button_Delete", isDeleting_);
        card.CloseFor("Button_Accept", IsGuildFull() ? LocalizedText::Get("GuildRecruitInfoUI_GuildMemberFull") : "");
    });
    list.OnTap("Button_Accept", [this](const Applicant& applicant) { OnAccept(applicant); }, kChoose);
    list.OnTap("Button_Delete", [this](const Applicant& applicant) { OnDelete(applicant); });
    list.OnTap("Button_Visit", [](const Applicant& applicant) {
        if (!GuildPopupState::BingoRemainCheck()) VillageVisit::Go(applicant);
    });
}

void GuildRecruitPanel::open() {
    isDeleting_ = false;
    Asked().isNew = false;
    if (parentPopup) Popup().ShowNewMarks();
    GuildPeoplePanel::open();
}

// --- Drawing it

std::span<const GuildPeoplePanel::Order> GuildRecruitPanel::Orders() const {
    using enum GuildState::GUILD_MEMBER_SORT_TYPE;
    static constexpr Order kOrders[] = {{REQUEST_PRORITY, "GuildRecruitPanel_RequestOrder"},
                                        {LEVEL_PRORITY, "GuildPeoplePanel_LevelOrder"},
                                        {TIME_PRORITY, "Common_TimeOreder"}};
    return kOrders;
}

void GuildRecruitPanel::ShowPeople(GuildState::GUILD_MEMBER_SORT_TYPE order) {
    GuildRecvInfo& asked = Asked();
    asked.SetMemberOrder(order);
    const bool isEmpty = asked.RecvUserList.empty();
    isDeleting_ = isDeleting_ && !isEmpty;
    for (const auto* button : {"Button_Arrange", "Refresh_Btn", "Delete_Btn"}) SetActive(button, !isDeleting_);
    SetActive("Button_Cancel", isDeleting_);
    CloseFor("Delete_Btn", isEmpty ? LocalizedText::Get("GuildRecruitPanel_NoticeRecruitEmpty") : "");
    SetTextById("RecruitCnt", "GuildRecruitPanel_ReceivedRequest", asked.RecvUserList.size(),
                Game::RSC().general->guild_limit_request);
    Records<ApplicantCard>(kPeople).Show(asked.RecvUserList);
}

void GuildRecruitPanel::ShowMode(bool isDeleting) {
    if (!Record()->IsDataCompleted()) return GameUI::ToastPopupMessegeWithTextID("Common_RefreshNotUseLoading");
    isDeleting_ = isDeleting;
    SetPanelUI();
}

// --- Its buttons

// The answered player leaves the list at once, and comes back with the next refresh if the server has refused.
void GuildRecruitPanel::OnAccept(const Applicant& applicant) const {
    if (GuildPopupState::BingoRemainCheck()) return;
    const auto question = LocalizedText::Get("GuildRecruitInfoUI_UserJoinConfirm", applicant->username,
                                             Game::RSC().general->guild_limit_user);
    Ask(question, [applicant] {
        QFNetwork::RequestPacket<QFReqGuildRequestGuildAccept>(applicant->userid, applicant->platform_uid);
        Asked().RemoveRecvUserAccept(applicant->userid);
        Redraw();
    });
}

void GuildRecruitPanel::OnDelete(const Applicant& applicant) const {
    Ask(LocalizedText::Get("GuildRecruitInfoUI_DeleteConfirm", applicant->username), [applicant] {
        QFNetwork::RequestPacket<QFReqGuildRequestGuildDelete>(std::vector{applicant->userid});
        Asked().DeleteRecvUser(applicant->userid);
        Redraw();
    });
}

}  // namespace gh
