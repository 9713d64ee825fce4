#include "ui/PopupPlacement.h"

#include "app/Game.h"
#include "app/PopupStack.h"
#include "engine/controls/Control.h"
#include "engine/device/Screen.h"
#include "engine/view/Camera.h"
#include "features/chat/GameUIChat.h"
#include "platform/SafetyArea.h"
#include "ui/GameUI.h"
#include "ui/PopupState.h"

namespace gh::PopupPlacement {
namespace {

constexpr float kLowestDepth = -500, kDepthStep = -300;
constexpr float kBackdropDistance = 150;  // Behind its popup.
constexpr int kNoLayer = 0;

float DepthOf(int index) {
    return kLowestDepth + kDepthStep * static_cast<float>(index);
}

GameObject& Backdrop() {
    return GameUI::uiModelessPopupUIs()->Get("BACK_BLACK");
}

// From the middle of the screen to the middle of what the notch leaves.
Vector2 NotchOffset() {
    const Rect free = SafetyArea::safeArea(SafetyArea::safeAreaInsets());
    return (free.Center() - Screen::Size() / 2) * Game::guiCam->WorldUnitsPerPixel();
}

}  // namespace

void Place(PopupState& popup, int index, Vector3 templatePosition) {
    GameObject* root = popup.RootObj();
    if (!root) return;
    // The world map fills the screen up to its edges.
    if (popup.sub_game_state != Game::WORLD_MAP_UI_POPUP_STATE && SafetyArea::IsNotchDesign()) {
        const Vector2 place = templatePosition.XY() + NotchOffset();
        root->localPosition = {place.x, place.y};
    }
    root->localPosition.z = DepthOf(index);
}

void PlaceResourceBar(int fullScreenIndex) {
    constexpr float kBarDistance = 100;
    GameUI::uiCommonUI()->Get("InfoUIGroup").localPosition.z = DepthOf(fullScreenIndex) - kBarDistance;
    GameUI::ChattingButtonTransformZ();
}

void PlaceBackdrop(int index) {
    Backdrop().localPosition.z = DepthOf(index) + kBackdropDistance;
}

void ShowBackdrop(bool shown) {
    Backdrop().SetActive(shown);
}

void SetControlLayer(GameObject& object, int layer) {
    if (object.GetComponent<Control>() || object.GetComponent<BoxCollider>()) {
        object.layer = layer;
    } else if (object.layer == kNoLayer) {
        object.layer = Game::modelessLayer;
    }
    for (int i = 0; i < object.ChildCount(); ++i) SetControlLayer(object.Child(i), layer);
}

void JoinPopupLayers(GameObject& object) {
    const GameObject* popups = GameUI::uiModelessPopupUIs();
    if (!popups || !object.IsChildOf(*popups)) return;
    const PopupStack& stack = PopupStack::Instance();
    const PopupState* top = stack.HasTopSettled() ? stack.Top() : nullptr;
    const bool isOnTop = top && top->RootObj() && object.IsChildOf(*top->RootObj());
    SetControlLayer(object, isOnTop ? Game::modelessUILayer : Game::modelessLayer);
}

}  // namespace gh::PopupPlacement
