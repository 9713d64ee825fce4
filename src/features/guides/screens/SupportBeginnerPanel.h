#pragma once

#include <cstdint>

#include "app/AtLogout.h"
#include "engine/base/Pending.h"
#include "engine/base/PerRun.h"

namespace gh {

// The tab with the beginner's packs.
class SupportBeginnerPanel {
public:
    static inline int32_t pack_server_count = 0;  // How many packs the server knows of.
    static void UpdateStarterRewardMark() { Pending("SupportBeginnerPanel::UpdateStarterRewardMark"); }
};

inline const ResetAtRunEnd kSupportBeginnerPanelReset(SupportBeginnerPanel::pack_server_count);
inline const AtLogout kForgetBeginnerPacks(SupportBeginnerPanel::pack_server_count);

}  // namespace gh
