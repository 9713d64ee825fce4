#include "features/reviews/screens/UnitMyReviewContainer.h"

#include <utility>

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "engine/controls/TextField.h"
#include "engine/controls/Toggle.h"
#include "engine/controls/UIManager.h"
#include "features/heroes/UnitManager.h"
#include "features/reviews/requests/UnitReviewRequests.h"
#include "net/QFNetwork.h"
#include "player/UserStat.h"
#include "ui/GameUI.h"
#include "ui/PostableText.h"

namespace gh {
namespace {

using ModifyType = QFReqBoardUnitReviewEdit::REVIEW_MODIFY_TYPE;

constexpr std::string_view kEmpty = "Empty", kWritten = "Written", kReview = "Written/Review",
                           kWriteField = "Empty/Button_Write", kNewReveal = "Empty/CheckMark2",
                           kModifyField = "Written/TextFieldModify", kReveal = "Written/CheckMark2";

std::string Postable(const TextField& field) {
    return PostableText(field.Text(), Game::RSC().general->limit_byte_review,
                        "UnitReviewPopupState_CannotAbove150Character");
}

}  // namespace

void UnitMyReviewContainer::Show(int32_t unitRscId, const Review& mine) {
    // What is half written stays while the board is drawn anew, and so does whether the hero is to be shown.
    if (std::exchange(unit_rsc_id, unitRscId) != unitRscId) {
        Get<TextField>(kWriteField).SetText("");
        Get<Toggle>(kNewReveal).ShowOn(HasHero());
    }
    userData = mine;
    SetActive(kEmpty, !mine);
    SetActive(kWritten, mine != nullptr);
    mine ? ShowWritten() : ShowEmpty();
}

bool UnitMyReviewContainer::HasHero() const {
    return UnitManager::IsExistByRSC(unit_rsc_id, UserStat::MyStat().Userid);
}

// --- Nothing is written yet

void UnitMyReviewContainer::ShowEmpty() {
    auto& field = Get<TextField>(kWriteField);
    field.keyboard = KeyboardKind::NamePhonePad;
    field.onCommit.Set(this, &UnitMyReviewContainer::OnCommitWrite);
    BindClick("Empty/Btn_Post", [&field] { field.Submit(); });

    auto& reveal = Get<Toggle>(kNewReveal);
    reveal.onChange.Set(this, [this, &reveal] {
        if (!reveal.IsOn() || HasHero()) return;
        GameUI::ToastPopupMessegeWithTextID("QFNetwork_NotBoardUnitInfo");
        reveal.ShowOn(false);
    });
}

void UnitMyReviewContainer::OnCommitWrite() {
    auto& field = Get<TextField>(kWriteField);
    const std::string text = Postable(field);
    field.SetText("");
    if (!text.empty())
        QFNetwork::RequestPacket<QFReqBoardUnitReviewWrite>(unit_rsc_id, text, Get<Toggle>(kNewReveal).IsOn());
}

// --- It is written

void UnitMyReviewContainer::ShowWritten() {
    Get(kReview).GetOrAddComponent<UnitReviewItemContainer>().Show(userData);
    ShowField(false);
    auto& field = Get<TextField>(kModifyField);
    field.keyboard = KeyboardKind::NamePhonePad;
    field.onCommit.Set(this, &UnitMyReviewContainer::OnCommitModify);
    auto& reveal = Get<Toggle>(kReveal);
    reveal.ShowOn(userData->reveal_unit_info);
    reveal.onChange.Set(this, &UnitMyReviewContainer::OnTabChangeUnitReveal);
    BindClick("Written/Btn_Write", &UnitMyReviewContainer::OnModify);
    BindClick("Written/Btn_Delete", &UnitMyReviewContainer::OnDelete);
}

void UnitMyReviewContainer::ShowField(bool isChanging) {
    isChanging_ = isChanging;
    SetActive(kModifyField, isChanging);
    SetActive(kReview, !isChanging);
    SetTextById("Written/Btn_Write/Text", isChanging ? "Common_Write" : "Common_Modification");
}

// While the field is open, it takes over what stands there, as the keyboard does.
void UnitMyReviewContainer::OnModify() {
    if (isChanging_) return OnCommitModify();
    GameUI::OpenMessageTwoButtonPopupWithTextID("Common_Notice", "UnitMyReviewContainer_CommentChangeNotice",
                                                "Common_No", "Common_Yes", [panel = Ref(*this)] {
                                                    if (!panel || !panel->userData) return;
                                                    panel->ShowField(true);
                                                    auto& field = panel->Get<TextField>(kModifyField);
                                                    field.SetText(panel->userData->comment);
                                                    UIManager::Instance().SetFocus(&field);
                                                });
}

void UnitMyReviewContainer::OnCommitModify() {
    const std::string text = Postable(Get<TextField>(kModifyField));
    ShowField(false);
    if (!text.empty() && text != userData->comment)
        QFNetwork::RequestPacket<QFReqBoardUnitReviewEdit>(unit_rsc_id, text, userData->reveal_unit_info,
                                                           ModifyType::ALL);
}

void UnitMyReviewContainer::OnDelete() const {
    GameUI::OpenMessageTwoButtonPopupWithTextID(
        "Common_Notice", "UnitReviewPopupState_ConfirmDeleteYourReview", "Common_Cancel", "Common_Confirm",
        GameUI::Final([kind = unit_rsc_id] { QFNetwork::RequestPacket<QFReqBoardUnitReviewDelete>(kind); }));
}

// The switch shows what holds, and moves once the server has agreed.
void UnitMyReviewContainer::OnTabChangeUnitReveal() const {
    const bool wanted = !userData->reveal_unit_info;
    Get<Toggle>(kReveal).ShowOn(userData->reveal_unit_info);
    if (wanted && !HasHero()) return GameUI::ToastPopupMessegeWithTextID("QFNetwork_NotBoardUnitInfo");
    GameUI::OpenMessageTwoButtonPopupWithTextID("Common_Notice",
                                                wanted ? "UnitMyReviewContainer_RevealUnitInfoChangeNotice"
                                                       : "UnitMyReviewContainer_RevealUnitInfoChangeNoticeHide",
                                                "Common_Cancel", "Common_ChangeValue", [review = userData, wanted] {
                                                    QFNetwork::RequestPacket<QFReqBoardUnitReviewEdit>(
                                                        review->unit_rsc_id, review->comment, wanted,
                                                        ModifyType::REVEAL_UNIT);
                                                });
}

}  // namespace gh
