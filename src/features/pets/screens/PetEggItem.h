#pragma once

#include <cstdint>
#include <memory>

#include "ui/ScreenPart.h"

namespace gh {

class QFPetTicketInstance;

// A kind of egg that the player has.
class PetEggItem : public ScreenComponent<> {
public:
    void Show(const std::shared_ptr<QFPetTicketInstance>& ticket);
    void OnEgg() const;
    int32_t PetTicketRSCID() const { return m_petTicketRscId; }

private:
    int32_t m_petTicketRscId = 0;
};

}  // namespace gh
