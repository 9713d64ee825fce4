#include "ui/BackKey.h"

#include <optional>

#include "app/Game.h"
#include "app/SceneLoadState.h"
#include "battle/loop/Battle.h"
#include "battle/result/BattleResult.h"
#include "battle/setup/BattleInfo.h"
#include "battle/setup/GameUIBattle.h"
#include "data/schema/DungeonRows.h"
#include "features/chat/GameUIChat.h"
#include "features/chat/QFChatUI.h"
#include "features/social/QFSocial.h"
#include "features/tutorials/GameUITutorial.h"
#include "features/tutorials/TutorialManager.h"
#include "lobby/GameUIVillage.h"
#include "net/NetworkErrorAlertPopupState.h"
#include "ui/GameUI.h"
#include "ui/widgets/Beside.h"

namespace gh::BackKey {
namespace {

using ResultStep = BattleResult::RESULT_ANI_STATE;

bool IsInTutorial() {
    return TutorialManager::IsTutorialPlaying() || GameUI::IsTutorialLock();
}

// Closing these without their tap would leave the tutorial without its next step. Outside of one they are mere notices.
bool LeadsTutorial(SUB_GAME_STATE popup) {
    return IsInTutorial() && (popup == Game::EXPLAIN_POPUP || popup == Game::DUNGEON_GUIDE_POPUP);
}

// None where the result screen is left by its buttons alone.
std::optional<ResultStep> LastResultStep(Dungeon::DUNGEON_CATEGORY category) {
    using enum Dungeon::DUNGEON_CATEGORY;
    switch (category) {
        case NORMAL: return ResultStep::END;
        case EQUIPMENT:
        case JEWEL:
        case PET:
        case GOD_EQUIPMENT:
        case ADVANCE:
        case EVENT: return ResultStep::EQUIPJEWEL_END;
        case WORLD_BOSS: return ResultStep::WORLD_BOSS_END;
        case WORLD_RAID: return ResultStep::WORLD_RAID_END;
        default: return std::nullopt;
    }
}

void PressInBattle() {
    const Battle* battle = Battle::Instance();
    if (!battle) return;
    if (battle->state != Battle::BATTLE_STATE::RESULT) return GameUI::BattlePauseButton();

    const Dungeon* dungeon = BattleInfo::CurrentDungeon;
    if (!dungeon || IsInTutorial()) return;
    if (battle->result.ani_state == LastResultStep(dungeon->DungeonCategory())) GameUI::BattleEndButton();
}

void PressInVillage() {
    if (!QFSocial::isHome) {
        GameUI::ComebackHomeButton();
    } else if (!IsInTutorial()) {
        Game::PushSubGameState(Game::QUIT_POPUP_STATE);
    }
}

}  // namespace

void Press() {
    // A screen must not close under its own request, nor under a lesson that waits for it.
    if (GameUI::IsLockedInput() || GameUI::IsTutorialLock()) return;

    if (Beside::CloseTopmost()) return;

    const SUB_GAME_STATE top = Game::TopSubGameState();
    if (Game::GameState == Game::TITLE_STATE && top == NetworkErrorAlertPopupState::kId) {
        Game::Popup<NetworkErrorAlertPopupState>().OnTitleBackKeyProcess();
    } else if (QFChatUI::IsWindowOpen()) {
        GameUI::ChattingButton();
    } else if (PopupState* popup = Game::SubGameStateOBJECT()) {
        if (!LeadsTutorial(top)) popup->OnPressBackKey();
    } else if (SceneLoadState::IsLoading()) {
        return;  // The next state is current already, but still behind the loading screen.
    } else if (Game::GameState == Game::BATTLE_STATE) {
        PressInBattle();
    } else if (Game::GameState == Game::PLAY_STATE) {
        PressInVillage();
    }
}

}  // namespace gh::BackKey
