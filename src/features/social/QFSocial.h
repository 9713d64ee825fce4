#pragma once

#include <cstdint>

#include "engine/base/Pending.h"
#include "engine/base/PerRun.h"
#include "features/parties/PartySet.h"

namespace gh {

class User;

// The player's friends and the visits to their villages.
class QFSocial {
public:
    static inline bool isHome = true;                    // False while the player is in another player's village.
    static inline bool visit_friendly_match_on = false;  // The visited player accepts friendly matches.

    static PartySet& instancePartySet() { return Instance().visitedParties_; }
    static QFSocial& Instance() { return PerRun<QFSocial>(); }

    void Init() { Pending("QFSocial::Init"); }

    // The friends, in the order of their list.
    int32_t count() const {
        Pending("QFSocial::count");
        return 0;
    }
    User* getByIndex(int32_t idx) const {
        Pending("QFSocial::getByIndex", idx);
        return nullptr;
    }

private:
    PartySet visitedParties_;
};

inline const ResetAtRunEnd kQFSocialReset(QFSocial::isHome, QFSocial::visit_friendly_match_on);

}  // namespace gh
