#pragma once

#include "engine/assets/Asset.h"

namespace gh {

// A sound, of which the client knows the name and the length.
class AudioClip : public Asset {
public:
    float length = 0;  // Seconds.
};

}  // namespace gh
