#pragma once

#include <string>

#include "engine/base/Pending.h"
#include "engine/base/PerRun.h"

namespace gh {

// The small pictures that chat messages name by codes in parentheses.
class Emoticon {
public:
    static inline std::string emoticonPattern;  // A regular expression for all codes; empty until Init.

    static void Init() { Pending("Emoticon::Init"); }
};

inline const ResetAtRunEnd kEmoticonReset(Emoticon::emoticonPattern);

}  // namespace gh
