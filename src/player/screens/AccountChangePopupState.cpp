#include "player/screens/AccountChangePopupState.h"

#include <utility>

#include "app/Game.h"
#include "app/startup/TitleState.h"
#include "engine/controls/Button.h"
#include "engine/text/Format.h"
#include "engine/words/Says.h"
#include "net/QFNetwork.h"
#include "platform/QFReqVanePRZRegist.h"
#include "player/PlayerInfo.h"
#include "ui/GameUI.h"
#include "ui/TitleText.h"

namespace gh {
namespace {

const PopupClass<AccountChangePopupState> registered("Popup_AccountChange");

constexpr auto kCurrentPanel = "Popup867x428/02Button_Left/Frame";
constexpr auto kPrevPanel = "Popup867x428/03Button_Right/Frame";
constexpr auto kSelectButton = "Popup867x428/04Button/Button_Input";

struct SummaryLine {
    const char* path;
    std::string_view labelKey;
    int32_t AccountInfo::* number;
};

constexpr SummaryLine kSummaryLines[] = {
    {"/01", "AccountChangePopupState_Level", &AccountInfo::level},
    {"/02", "AccountChangePopupState_Gold", &AccountInfo::gold},
    {"/03", "AccountChangePopupState_Crystal", &AccountInfo::crystal},
    {"/04", "AccountChangePopupState_HeroCount", &AccountInfo::heroCount},
};

void Ask(std::string_view key, GameUI::Action confirm) {
    GameUI::OpenMessageTwoButtonPopup(TitleText::Get("txt_notice"), TitleText::Get(key), TitleText::Get("txt_cancel"),
                                      TitleText::Get("txt_confirm"), std::move(confirm));
}

}  // namespace

void AccountChangePopupState::OpenPopup(AccountInfo current, AccountInfo prev, bool bRewarded) {
    Game::Push<AccountChangePopupState>({current, prev, bRewarded});
}

void AccountChangePopupState::SetUIText() {
    SetText("Popup867x428/01Title/Text_Title", TitleText::Get("AccountChangePopupState_AccountChange"));
    SetText("Popup867x428/01Title/Text_Time", TitleText::Get("AccountChangePopupState_AlreadyData"));
    ShowGame(kCurrentPanel, "AccountChangePopupState_CurrentGameData", given.m_currentInfo);
    ShowGame(kPrevPanel, "AccountChangePopupState_PrevGameData", given.m_prevInfo);
    SetText("Popup867x428/04Button/Text_Time", TitleText::Get("AccountChangePopupState_GuideDataSelectedForPRZ"));
    SetText("Popup867x428/04Button/Button_Input/ButtonText_YES", TitleText::Get("txt_select"));
    SetText("Popup867x428/04Button/Button_Cancel/ButtonText_Cancel", TitleText::Get("txt_cancel"));
}

void AccountChangePopupState::Start() {
    selectedIndex = Choice::None;
    BindTap(kCurrentPanel, [this] { OnSelectDataButton(Choice::Current); });
    BindTap(kPrevPanel, [this] { OnSelectDataButton(Choice::Prev); });
    BindTap(kSelectButton, &AccountChangePopupState::OnPRZButton);
    BindTap("Popup867x428/04Button/Button_Cancel", &AccountChangePopupState::OnCancelButton);
    Get<Button>(kSelectButton).SetControlIsEnabled(false);
}

void AccountChangePopupState::ShowGame(const std::string& panel, std::string_view captionKey,
                                       const AccountInfo& game) const {
    SetText(panel + "/TextFrame/ButtonText", TitleText::Get(captionKey));
    for (const SummaryLine& line : kSummaryLines) {
        const std::string label = TitleText::Get(line.labelKey), number = FormatValue(game.*line.number, "N0");
        SetText(panel + line.path + "/Text_Label", label);
        SetText(panel + line.path + "/Text_Number", number);
        Says::On(Get(panel + line.path), Format("{0} {1}", label, number));
    }
}

void AccountChangePopupState::MarkPanel(const std::string& panel, bool chosen) const {
    SetActive(panel + "/Select", chosen);
    SetActive(panel + "/Frame_Black", !chosen);
}

void AccountChangePopupState::OnSelectDataButton(Choice choice) {
    selectedIndex = choice;
    MarkPanel(kCurrentPanel, choice == Choice::Current);
    MarkPanel(kPrevPanel, choice == Choice::Prev);
    Get<Button>(kSelectButton).SetControlIsEnabled(true);
}

void AccountChangePopupState::OnPRZButton() {
    if (selectedIndex == Choice::None) {
        GameUI::ToastPopupMessege(TitleText::Get("txt_GuideSelctedGameData"));
    } else if (given.isRewarded && selectedIndex == Choice::Prev) {
        Ask("AccountChangePopupState_AlreadtRecevedPRZReward", [this] { ConfirmChoice(); });
    } else {
        ConfirmChoice();
    }
}

void AccountChangePopupState::OnCancelButton() {
    Close();
    if (TitleState::isAmbrelLogin && Game::GameState == Game::TITLE_STATE) TitleState::CancelAmbrelLogin();
}

void AccountChangePopupState::ConfirmChoice() {
    Ask("AccountChangePopupState_ConfirmAccountChange", [this] { PRZAction(); });
}

void AccountChangePopupState::PRZAction() {
    const int64_t kept = selectedIndex == Choice::Current ? PlayerInfo::guest_uid : PlayerInfo::candidate_uid;
    QFNetwork::RequestPacket<QFReqVanePRZRegist>(kept);
    Close(false);
}

}  // namespace gh
