#include "lobby/icons/StorySideIcon.h"

#include "app/Game.h"
#include "data/schema/DungeonRows.h"
#include "engine/controls/POINTER_INFO.h"
#include "features/stages/DungeonDB.h"
#include "features/stages/screens/buttons/UIDungeon.h"
#include "features/tutorials/TutorialManager.h"
#include "ui/GameUI.h"
#include "ui/QFSound.h"

namespace gh {
namespace {

// The first whose closing scene the player has not seen, from 1; or 0.
int32_t NextStoryDungeon() {
    using enum TutorialType;
    int32_t number = 0;
    for (const TutorialType scene : {DungeonEvent1_2, DungeonEvent2_2, DungeonEvent3_2, DungeonEvent4_2,
                                     DungeonEvent5_2, DungeonEvent6_2, DungeonEvent7_2}) {
        ++number;
        if (!TutorialManager::IsTutorialCleared(scene)) return number;
    }
    return 0;
}

void SelectUnlessCleared(int32_t number) {
    const Dungeon* dungeon = DungeonDB::Instance().dungeonSet.GetDungeon(number);
    const GameObject* button = UIDungeon::GetGameObject(DUNGEON_CATEGORY::NORMAL, number - 1);
    if (dungeon && !dungeon->Cleared && button) button->Get<UIDungeon>("").Select();
}

}  // namespace

void StorySideIcon::UpdateState() {
    ISideIcon::UpdateState();
    SetStoryText();
}

void StorySideIcon::SetStoryText() {
    if (const int32_t next = NextStoryDungeon())
        SetTextById("Popup/Text", Format("StorySideIcon_TodoDungeon{0}Clear", next));
}

void StorySideIcon::OnButtonClicked(const POINTER_INFO& pointer) {
    if (!pointer.IsTap()) return;
    QFSound::PlaySE("Silence");
    if (TutorialManager::IsTutorialPlaying()) return;
    Game::PushSubGameState(Game::WORLD_MAP_UI_POPUP_STATE);
    const int32_t next = NextStoryDungeon();
    if (next == 0) return;
    GameUI::ConditionDelayedAction([next] { SelectUnlessCleared(next); },
                                   [] { return Game::TopSubGameState() == Game::WORLD_MAP_UI_POPUP_STATE; });
}

}  // namespace gh
