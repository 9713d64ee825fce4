#pragma once

#include <cstdint>
#include <memory>
#include <string>

namespace gh {

// Base of everything that a player owns: heroes, gear, tickets, mail. Caches, squads and screens share one object, so
// it is made with std::make_shared.
class QFElementSO : public std::enable_shared_from_this<QFElementSO> {
public:
    virtual ~QFElementSO() = default;
    // Whatever a newer record says of it.
    bool IsSameAs(const QFElementSO& other) const { return id == other.id && rsc_id == other.rsc_id; }

    int64_t id = 0;      // Given by the server.
    int32_t rsc_id = 0;  // Its row in the static data.
    std::string displayName;
    int64_t user_id = 0;  // The owner.
};

}  // namespace gh
