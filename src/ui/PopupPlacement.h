#pragma once

#include "engine/base/Math.h"

namespace gh {

class GameObject;
class PopupState;

// Where popups and their one dark backdrop stand. `index` is a place in the popup stack, 0 the lowest. A popup's own
// objects must stay within 100 units of its root's depth.
namespace PopupPlacement {

void Place(PopupState& popup, int index, Vector3 templatePosition);
void PlaceResourceBar(int fullScreenIndex);  // In front of that popup, behind the next; -1 for none.
void PlaceBackdrop(int index);
void ShowBackdrop(bool shown);

// Puts all controls under the object on a layer, and the pictures that have none yet on that of the popups.
void SetControlLayer(GameObject& object, int layer);
// Gives what arrives in an open popup the layers of the rest of that popup. Elsewhere it does nothing.
void JoinPopupLayers(GameObject& object);

}  // namespace PopupPlacement
}  // namespace gh
