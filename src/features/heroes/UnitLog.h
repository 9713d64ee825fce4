#pragma once

#include <cstdint>
#include <memory>

#include "engine/scene/Routine.h"

namespace gh {

class QFNetResult;
class QFUnitInstance;

// Tells the server when gear awakens the skills of one of the player's heroes, or puts them back to sleep. A routine
// that waits for the server keeps its log alive.
class UnitLog : public std::enable_shared_from_this<UnitLog> {
public:
    void Init(const QFUnitInstance& unit);  // The hero's present state counts as reported.

    Routine UpdateLog();
    Routine DeleteLog();  // The hero is gone, and all that was awakened with it. Ends by removing the log.

private:
    struct Awakenings {
        bool bAwakendWeapon = false, bAwakendAmor = false, bAwakendAccessory = false;

        static Awakenings Of(const QFUnitInstance& unit);
        bool operator==(const Awakenings&) const = default;
    };

    std::shared_ptr<QFNetResult> Report(Awakenings now) const;

    int64_t unit_id = 0;
    int32_t rsc_id = 0, qty_init = 0;  // As they were when the hero was gained.
    Awakenings reported_;
};

}  // namespace gh
