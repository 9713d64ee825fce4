#pragma once

#include "engine/layout/Fitted.h"

namespace gh {

class GameObject;

// How much room the components of an object ask for, and how they take the room that they get.
namespace LayoutShapes {

LayoutShape Of(const GameObject& object);
void Resize(GameObject& object, Vector2 size);

// The size around the object's origin that holds all that it and those below it show.
Vector2 SpanOfTree(const GameObject& object);

}  // namespace LayoutShapes
}  // namespace gh
