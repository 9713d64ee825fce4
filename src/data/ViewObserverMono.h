#pragma once

#include "data/ViewObserver.h"
#include "engine/scene/Component.h"

namespace gh {

// Base of the components that observe a cache.
class ViewObserverMono : public Component, public ViewObserver {};

}  // namespace gh
