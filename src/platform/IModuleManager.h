#pragma once

#include "engine/scene/Component.h"

namespace gh {

// The game's side of one module of the phone. It is a component on the module builder's object, to which the phone
// sends its answers.
class IModuleManager : public Component {
public:
    virtual void startModule() = 0;
    virtual void destroyModule() {}  // The run ends. A module that is left running does nothing here.
};

}  // namespace gh
