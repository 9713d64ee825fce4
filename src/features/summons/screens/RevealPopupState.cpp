#include "features/summons/screens/RevealPopupState.h"

#include "app/Game.h"
#include "data/schema/ShopRows.h"
#include "engine/animation/Animation.h"
#include "engine/input/Input.h"
#include "features/chat/QFChatUI.h"
#include "features/shop/ShopManager.h"
#include "features/summons/screens/ContinualGachaResultPopupState.h"
#include "ui/QFSound.h"
#include "ui/widgets/AniEvent.h"
#include "ui/widgets/CurrencyText.h"
#include "ui/widgets/GoodsLine.h"

namespace gh {

// --- The opening

void RevealPopupState::Start() {
    isOpening_ = true;
    const ObjectPart stage = Stage();
    const auto bind = [&](std::string_view button, void (RevealPopupState::*action)()) {
        if (button.empty()) return;
        stage.BindTap(button, [this, action] {
            if (!isOpening_) (this->*action)();
        });
        ShowButton(button, false);
    };
    bind(design_.okButton, &RevealPopupState::OnConfirmButton);
    bind(design_.oneMoreButton, &RevealPopupState::OnOneMoreButton);
    bind(design_.nextButton, &RevealPopupState::OnNextButton);
    bind(design_.skipButton, &RevealPopupState::OnSkipButton);
    ShowLine(design_.progress, false);
    ShowLine(design_.tickets, false);

    stage.Get<AniEvent>("").SetRoutine([this] { OnAnimationCompleted(); });
    Clips().Play(design_.openingClip);
}

void RevealPopupState::InputListener() {
    if (!isOpening_ || !Input::PrimaryWentUp()) return;
    Input::SwallowLift();
    OnAnimationCompleted();
}

// --- The gain

void RevealPopupState::OnAnimationCompleted() {
    if (!std::exchange(isOpening_, false)) return;
    ShowGain();
    if (IsByTicket() && !IsSeries()) ShowTicketsLeft();
    if (!design_.price.empty()) ShowPrice();
    const bool isLast = IsLast();
    ShowButton(design_.okButton, !IsSeries() || isLast);
    ShowButton(design_.oneMoreButton, !IsSeries() && OneMore());
    ShowButton(design_.nextButton, IsSeries() && !isLast);
    ShowButton(design_.skipButton, IsSeries() && !isLast);
    ShowLine(design_.progress, IsSeries() && !isLast);
    if (IsSeries()) Stage().SetText(design_.progress, given.sequence->Progress());

    Clips().Play(!IsSeries() ? ResultClip() : isLast ? design_.lastClip : design_.nextClip);
    QFSound::StopSEByName(design_.openingSound);
    QFSound::PlaySE(design_.resultSound);
    if (QFChatUI* chat = QFChatUI::Instance()) chat->TriggerNotify(QFChatUI::GotType::Ticket);
}

void RevealPopupState::ShowTicketsLeft() const {
    const auto& [type, held, rscId] = std::tie(given.ticket.GoodsType, given.ticket.GoodsQty, given.ticket.GoodsRSCID);
    const int32_t left = held - 1;
    Stage().SetActive(design_.tickets, true);
    Stage().Get<GoodsLine>(design_.tickets).Show(type, left, rscId);
    TellPrice(type, OneMoreCost(), rscId);
    Stage().CloseFor(design_.oneMoreButton,
                     left >= OneMoreCost() ? "" : LocalizedText::Get("RevealPopupState_NoTicketLeft"));
}

void RevealPopupState::ShowLimit(SummonLimit::Action action) const {
    SummonLimit::Show(Stage(), "Text_Limit_vorad", action, IsSeries() ? 0 : given.ticket.GoodsRSCID);
}

void RevealPopupState::ShowPrice() const {
    const Shop* good = IsByTicket() || IsSeries() ? nullptr : Game::shopManager().CurrentSelectedGoods();
    const bool isShown = good && good->Currency() == Shop::CurrencyType::Crystal;
    Stage().SetActive(design_.price, isShown);
    if (!isShown) return;
    Stage()
        .Get<CurrencyText>(std::string(design_.price) + "/Text_Money")
        .SetCost(QFGoodsType::Type::CRYSTAL, static_cast<int32_t>(good->currency_amount));
    TellPrice(QFGoodsType::Type::CRYSTAL, static_cast<int32_t>(good->currency_amount));
}

void RevealPopupState::TellPrice(QFGoodsType::Type goods, int32_t cost, int32_t rscId) const {
    const std::string group(design_.oneMoreButton.substr(0, design_.oneMoreButton.rfind('/')));
    CurrencyText::TellOn(Stage().Get(group + "/Text_OneMore"), goods, cost, rscId);
}

// --- The buttons

void RevealPopupState::CloseAndList() {
    GainSequence* series = IsSeries() ? given.sequence : nullptr;
    Close();
    if (series) OpenList(*series);
}

void RevealPopupState::OnOneMoreButton() {
    CloseAndRun(OneMore());
}

void RevealPopupState::OnNextButton() {
    if (Clips().IsPlaying(design_.nextClip)) return;
    CloseAndRun([sequence = given.sequence] { sequence->NextAction(); });
}

void RevealPopupState::OnSkipButton() {
    for (const auto& gain : given.sequence->Rest()) GainSequence::KeepForChat(gain);
    CloseAndList();
    if (QFChatUI* chat = QFChatUI::Instance()) chat->TriggerNotifyCoroutine(QFChatUI::GotType::Ticket);
}

void RevealPopupState::OnPressBackKey() {
    if (!isOpening_ && IsLast()) CloseAndList();
}

void RevealPopupState::OpenList(GainSequence& sequence) {
    ContinualGachaResultPopupState::OpenPopup(sequence.NewItemList());
}

// --- The parts

Animation& RevealPopupState::Clips() const {
    return Stage().Get<Animation>("");
}

void RevealPopupState::ShowButton(std::string_view button, bool isShown) const {
    ShowLine(button.substr(0, button.rfind('/')), isShown);
}

void RevealPopupState::ShowLine(std::string_view line, bool isShown) const {
    if (!line.empty()) Stage().SetActive(line, isShown);
}

}  // namespace gh
