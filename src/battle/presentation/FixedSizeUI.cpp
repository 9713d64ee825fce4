/*
 * Projects a world point through the field camera and places the label there for the interface's
 * camera.
 */
#include "battle/presentation/FixedSizeUI.h"

#include "app/Game.h"
#include "engine/view/Camera.h"

namespace gh {

void FixedSizeUI::UpdateUI(Vector3 target) {
    if (!targetObject || !Game::guiCam || !Game::fieldCam) return;
    const Vector3 onScreen = Game::fieldCam->WorldToScreenPoint(target + Vector3{addx, addy, addz});
    const Vector3 place = Game::guiCam->ScreenToWorldPoint(onScreen);
    // Keeps the target's depth, by which NameLabels sorts.
    Object().localPosition = {place.x, place.y, target.z};
}

}  // namespace gh
