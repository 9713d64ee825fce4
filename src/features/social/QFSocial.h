#pragma once

#include "engine/base/Pending.h"
#include "engine/base/PerRun.h"

namespace gh {

// The player's friends and the visits to their villages.
class QFSocial {
public:
    static inline bool isHome = true;  // False while the player is in another player's village.

    static QFSocial& Instance() { return PerRun<QFSocial>(); }

    void Init() { Pending("QFSocial::Init"); }
};

inline const ResetAtRunEnd kQFSocialReset(QFSocial::isHome);

}  // namespace gh
