// GameUI's dialogs.

#include <utility>

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "features/items/Inventory.h"
#include "features/items/screens/NoticeInventoryFullPopupState.h"
#include "player/screens/NicknamePopupState.h"
#include "ui/GameUI.h"
#include "ui/MessagePopupState.h"
#include "ui/MessageTwoButtonPopupState.h"

namespace gh {

void GameUI::OpenMessagePopup(std::string_view title, std::string_view text, Action confirm) {
    // The popup takes its text as a function. The lambda owns a copy of the string because it may
    // be called after the caller's text is gone.
    MessagePopupState::OpenPopup({std::string(title), [text = std::string(text)] { return text; }, std::move(confirm)});
}

void GameUI::OpenMessagePopupWithTextID(std::string_view titleKey, std::string_view textKey, Action confirm) {
    // The keys are looked up once, when the dialog opens, and OpenMessagePopup gets finished
    // texts.
    OpenMessagePopup(LocalizedText::Get(titleKey), LocalizedText::Get(textKey), std::move(confirm));
}

GameUI::Answer GameUI::Final(Action action) {
    // The conversion sets only the action and leaves isFinal false, so the flag is raised
    // afterwards. An empty action stays empty and yields a final answer that does nothing.
    Answer answer = std::move(action);
    answer.isFinal = true;
    return answer;
}

void GameUI::OpenMessageTwoButtonPopup(std::string_view title, std::string_view text, std::string_view cancelLabel,
                                       std::string_view confirmLabel, Answer confirm, Action cancel) {
    // Titles, text and labels are copied into strings, so the caller's views need to last only for
    // this call. Confirm moves on as a whole Answer, which carries the isFinal mark along with the
    // action.
    MessageTwoButtonPopupState::OpenPopup({std::string(title), std::string(text), std::string(cancelLabel),
                                           std::string(confirmLabel), std::move(confirm), std::move(cancel)});
}

void GameUI::OpenMessageTwoButtonPopupWithTextID(std::string_view titleKey, std::string_view textKey,
                                                 std::string_view cancelKey, std::string_view confirmKey,
                                                 Answer confirm, Action cancel) {
    // Only the four texts change here, from keys to words. An answer made with Final keeps its
    // mark on the way through.
    OpenMessageTwoButtonPopup(LocalizedText::Get(titleKey), LocalizedText::Get(textKey), LocalizedText::Get(cancelKey),
                              LocalizedText::Get(confirmKey), std::move(confirm), std::move(cancel));
}

void GameUI::OpenMessageTwoButtonPopupFromDynamic(std::string_view title, std::string_view text,
                                                  std::string_view cancelLabel, std::string_view confirmLabel,
                                                  Answer confirm, Action cancel) {
    // Goes straight to the popup because OpenMessageTwoButtonPopup has no parameter for the font.
    // Otherwise both pass the same values in the same order, so a new field has to be added in
    // both.
    MessageTwoButtonPopupState::OpenPopup({std::string(title), std::string(text), std::string(cancelLabel),
                                           std::string(confirmLabel), std::move(confirm), std::move(cancel),
                                           /*inDynamicFont=*/true});
}

void GameUI::OpenInventoryFullMessagePopupWithTextID(SlotExpandType kind, std::string_view titleKey,
                                                     std::string_view textKey, std::string_view cancelKey,
                                                     std::string_view confirmKey, Action confirm, Action cancel) {
    // Decided once, when the dialog opens. An inventory that cannot grow gets the plain dialog
    // with two buttons, and kind plays no further part.
    if (!Inventory::Of(kind).CanGrow()) {
        // Confirm is a bare Action here and turns into an Answer with isFinal false, so this
        // dialog never marks its answer as final.
        return OpenMessageTwoButtonPopupWithTextID(titleKey, textKey, cancelKey, confirmKey, std::move(confirm),
                                                   std::move(cancel));
    }
    Game::Push<NoticeInventoryFullPopupState>({kind, LocalizedText::Get(titleKey), LocalizedText::Get(textKey),
                                               LocalizedText::Get(cancelKey), LocalizedText::Get(confirmKey),
                                               std::move(confirm), std::move(cancel)});
}

void GameUI::OpenNicknamePopup() {
    Game::Push<NicknamePopupState>().OpenPopup();
}

void GameUI::RemoveProcessPopup(QFUnitInstance* hero, const Action& action) {
    // No hero counts as one that may be sold, so the action then runs without a check. For a real
    // hero canSell decides, and is asked with disableUI set.
    const bool maySell = !hero || hero->canSell(/*disableUI=*/true);
    // The action runs before this returns or not at all. It is not kept for later, which is why a
    // reference is enough.
    if (maySell && action) action();
}

}  // namespace gh
