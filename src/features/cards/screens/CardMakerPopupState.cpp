#include "features/cards/screens/CardMakerPopupState.h"

#include <vector>

#include "app/Game.h"
#include "core/UtilTimeText.h"
#include "engine/animation/Animation.h"
#include "engine/base/Random.h"
#include "engine/controls/Sprite.h"
#include "features/cards/CardMakeDB.h"
#include "features/cards/requests/QFReqCardMakerState.h"
#include "features/cards/screens/CardMakeDetailPopupState.h"
#include "features/guides/screens/HelpPopupState.h"
#include "features/tutorials/AbstractTutorialProcess.h"
#include "features/tutorials/TutorialManager.h"
#include "lobby/GameUIResourceBar.h"
#include "lobby/VillageNotificationMarkCenter.h"
#include "lobby/VillageRules.h"
#include "net/QFNetwork.h"
#include "ui/GameUI.h"
#include "ui/rows/RecordList.h"
#include "ui/widgets/ZORIconCreater.h"

namespace gh {
namespace {
namespace cardmaker {

const PopupClass<CardMakerPopupState> registered("Card/Popup_CardMaker");

using enum QFCardMakeInfo::CARD_MAKE_STATE;

constexpr std::string_view kSlots = "CardMakeList/GoodsList/02GoodsList";

// A slot, by its index.
struct CardMakeListItem : ScreenComponent<> {
    void Show(int32_t makerIndex) {
        const QFCardMakeInfo* slot = Game::cardMakeDB().GetCardMakeInfo(makerIndex);
        if (!slot) return;
        const auto& icon = Get<Sprite>("Icon");
        ZORIconCreater::SetZORIcon(ZORIconCreater::CARD, &icon.Object(), slot->CardMakeImgId(), icon.width,
                                   icon.height);
        SetTextById("Text_Title", Format("CardMakeNameFixed_{0}", makerIndex));
        ShowRest(makerIndex);
    }
    void ShowRest(int32_t makerIndex) const {
        const QFCardMakeInfo* slot = Game::cardMakeDB().GetCardMakeInfo(makerIndex);
        if (!slot) return;
        SetText("Wait/Text_Time", Util::TimeStampToFullyTimeString(slot->RemainTime()));
        const bool rests = slot->CardMakeState() == WAIT;
        SetActive("Wait", rests);
        SetActive("Ready", !rests);
        CloseFor("", rests ? LocalizedText::Get("CardMakeListItem_WaitMakeWarning") : "");
    }
};

void AskForSlots(std::function<void()> then) {
    QFNetwork::RequestPacket<QFReqCardMakerState>()->delSuccessCallback = [then =
                                                                               std::move(then)](QFNetResult& result) {
        if (result.isSucces) then();
    };
}

}  // namespace cardmaker
}  // namespace

CardMakerPopupState::CardMakerPopupState() {
    bars = {.energy = false,
            .points = {GameUI::SetVisibleCardInstant},
            .frame = true,
            .titleKey = "CardMakerPopupState_TitleText"};
}

void CardMakerPopupState::OnOpen() {
    if (!Game::cardMakeDB().cardMakeInfos.empty() && !VillageRules::IsCardReady()) return Game::PushSubGameState(kId);
    cardmaker::AskForSlots([] { Game::PushSubGameState(kId); });
}

void CardMakerPopupState::Start() {
    Records<cardmaker::CardMakeListItem>(cardmaker::kSlots).OnTap("", OnSlot);
    HelpPopupState::SetHelpBtn(popupRootObject, "CardMakeList/GoodsList/01Frame/00Title/HelpButton",
                               HelpPopupState::MenuIndex::Card_Make);
    VillageNotificationMarkCenter::Instance().SetMarkByType(VillageNotificationMarkCenter::NotificationType::Card, 0);
    GameUI::DelayedFrameAction(ContinueLesson);  // Over the slots.
}

// Also for whoever has come here alone: what leads to the card maker is behind the player.
void CardMakerPopupState::ContinueLesson() {
    constexpr int32_t kFirstStepHere = 3;
    if (!TutorialManager::IsExistQuest(TutorialType::Card)) return;
    TutorialManager::SetQuest(TutorialType::Card);
    TutorialManager::CurrentQuest()->Step = kFirstStepHere;
    TutorialManager::CurrentQuest()->Process(-1);
}

GameObject* CardMakerPopupState::GetFirstItem() const {
    return Get<RecordView>(cardmaker::kSlots).RowAt(0);
}

// The maker greets whoever comes, and comes back.
void CardMakerPopupState::OnTop() {
    constexpr int kGreetings = 5;
    SetTextById("BubblePlacement/BubbleTalk/Text",
                Format("CardMakerPopupState_Speak_{0}", Random::Int(1, kGreetings + 1)));
    Get<Animation>("BubblePlacement").Play("BubbleTalk");
    ShowSlots();
}

// A rest that is over shows within a second.
void CardMakerPopupState::GameLoop() {
    Records<cardmaker::CardMakeListItem>(cardmaker::kSlots).ForEachRow([](const auto& row, int32_t makerIndex) {
        row.ShowRest(makerIndex);
    });
}

void CardMakerPopupState::ShowSlots() const {
    std::vector<int32_t> slots;
    for (const QFCardMakeInfo& slot : Game::cardMakeDB().cardMakeInfos) slots.push_back(slot.MakeIndex);
    Records<cardmaker::CardMakeListItem>(cardmaker::kSlots).Show(std::move(slots));
}

// What a slot asks for after its rest is fetched first.
void CardMakerPopupState::OnSlot(int32_t makerIndex) {
    const QFCardMakeInfo* slot = Game::cardMakeDB().GetCardMakeInfo(makerIndex);
    if (!slot || slot->CardMakeState() == cardmaker::WAIT) return;
    const auto open = [makerIndex] { CardMakeDetailPopupState::OnOpen(makerIndex); };
    slot->CardMakeState() == cardmaker::READY ? open() : cardmaker::AskForSlots(open);
}

}  // namespace gh
