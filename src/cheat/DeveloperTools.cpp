/*
 * Hangs the developers' log, menu button and battle cheats onto a running game through one frame
 * hook. Nothing happens until the game has started; the first frame after that builds the screen
 * parts once, and every frame from then on applies the cheats if a battle is running and then
 * feeds the log's gesture.
 */
#include "cheat/DeveloperTools.h"

#include "app/ContentsManager.h"
#include "app/Game.h"
#include "battle/loop/Battle.h"
#include "cheat/BattleCheats.h"
#include "cheat/DebugLogList.h"
#include "cheat/QFDebug.h"
#include "cheat/screens/CheatPopupState.h"
#include "core/UtilScene.h"
#include "engine/controls/Button.h"
#include "engine/scene/Frame.h"
#include "engine/scene/Template.h"
#include "ui/GameUI.h"

namespace gh::DeveloperTools {
namespace {

GameObject& Put(std::string_view name, GameObject& parent) {
    GameObject& object = ContentsManager::Load<Template>(Format("Prefabs/Cheat/{0}", name))->Instantiate(&parent);
    object.name = name;
    return object;
}

// The common scene has an empty group for them.
void PutIntoCommonUI() {
    GameObject& group = GameUI::uiCommonUI()->Get("Debug");
    Put("Log", group);
    const ObjectPart menu(Put("Menu", group));
    menu.BindClick("Button", [] { Game::PushSubGameState(CheatPopupState::MenuOfScreen()); });
    // No place is free on every screen, so it stays wherever it is dragged to.
    auto& button = menu.Get<Button>("Button");
    button.draggable = true;
    button.onDragDrop.Set(&button, [](DragInfo& drag) { drag.handled = drag.event == DragEvent::Dropped; });
    // Runs after both prefabs are in, since it can reach just the children that the group has by
    // now.
    Util::SetLayer_ChildrenObjects(group, group.layer);
    Game::SetDebugLogOn(true);
    Log::AddListener(QFDebug::Log);
}

void ChangeBattle(Ref<GameObject>& trace) {
    Battle* battle = Battle::Instance();
    if (!battle || !battle->Root()) return;
    // The hook keeps trace between frames, so the console is put in again only when the reference
    // is empty.
    if (!trace) trace = Put("DebugConsol", *battle->Root());
    BattleCheats::Instance().Apply(*battle);
}

}  // namespace

void Install() {
    AddFrameHook(FramePhase::Controls, [isThere = false, trace = Ref<GameObject>()]() mutable {
        if (!Game::IsStarted()) return;
        if (!std::exchange(isThere, true)) PutIntoCommonUI();
        if (Game::GameState == Game::BATTLE_STATE) ChangeBattle(trace);
        DebugLogList::Instance().PatternProcess();
    });
}

}  // namespace gh::DeveloperTools
