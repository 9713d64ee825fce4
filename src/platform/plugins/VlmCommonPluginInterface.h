#pragma once

#include "engine/io/Android.h"

namespace gh {

// Base of the wrappers of the publisher's modules.
class VlmCommonPluginInterface {
protected:
    // A module's Java object is made for the current activity.
    static AndroidObject NewModule(const char* className) { return Android::New(className, Android::Activity()); }
};

}  // namespace gh
