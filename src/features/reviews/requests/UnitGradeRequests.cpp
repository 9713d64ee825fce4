#include "features/reviews/requests/UnitGradeRequests.h"

#include "app/Game.h"
#include "features/chat/QFChatUI.h"
#include "features/reviews/screens/UnitGradePopupState.h"
#include "features/reviews/screens/UnitGradeSheet.h"
#include "features/reviews/screens/UnitGradeSimplePopupState.h"
#include "features/reviews/screens/UnitGradeTopPopupState.h"
#include "features/reviews/screens/UnitReviewExtendPopupState.h"
#include "ui/GameUI.h"

namespace gh {
namespace {

constexpr auto kBoard = UnitReviewExtendPopupState::kId;

GameObject* Opened(SUB_GAME_STATE id) {
    return Game::IsStackedSubGameState(id) ? Game::GetSubGSO(id)->RootObj() : nullptr;
}

// The chat comes before the hero's board, and that before the short list.
GameObject* ScreenWithGrades() {
    if (QFChatUI::IsWindowOpen()) return QFChatUI::Instance()->Object().Parent();
    GameObject* board = Opened(kBoard);
    return board ? board : Opened(UnitGradeSimplePopupState::kId);
}

void ShowGrades(GameObject* screen, JSONRef reply) {
    auto* sheet = screen ? screen->GetComponentInChildren<UnitGradeSheet>(Inactive::Included) : nullptr;
    if (sheet) sheet->SetJsonToData(reply);
}

}  // namespace

void QFReqBoardUnitGradeUnit::ReceivePacket(JSONRef json, QFNetResult&) {
    ShowGrades(ScreenWithGrades(), json);
}

void QFReqBoardUnitGradeWrite::ReceivePacket(JSONRef json, QFNetResult&) {
    ShowGrades(Opened(kBoard), json);
    if (!Game::IsStackedSubGameState(UnitGradePopupState::kId)) return;
    Game::Popup<UnitGradePopupState>().Close(/*immediately=*/false);
    GameUI::ToastPopupMessegeWithTextID("QFReqBoardUnitGradeWrite_CompltedGrade");
}

void QFReqBoardUnitGradeBattleModeTop::ReceivePacket(JSONRef json, QFNetResult&) {
    if (Game::IsStackedSubGameState(UnitGradeTopPopupState::kId))
        Game::Popup<UnitGradeTopPopupState>().SetUnitGradeData(json);
}

}  // namespace gh
