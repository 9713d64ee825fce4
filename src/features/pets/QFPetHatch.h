#pragma once

#include <cstdint>
#include <string>

#include "engine/text/JSONRecord.h"

namespace gh {

struct TicketPet;

// One of the player's hatching slots.
class QFPetHatch {
public:
    enum class HATCH_STATE : int32_t { STATE_LOCK, STATE_EMPTY, STATE_HATCHING, STATE_FINISHED };

    int32_t hatching_index = 0;  // From 1.
    HATCH_STATE hatch_state = HATCH_STATE::STATE_LOCK;
    int32_t pet_ticket_rsc_id = 0;  // The egg; 0 for none.
    int64_t date_begin_time = 0, date_end_time = 0;

    const TicketPet* PetTicket() const;
    int32_t RemainTime() const;  // Seconds.
    int32_t ProgressedTime() const;
    std::string RemainTimeText() const;

    // What finishing it at once takes. In crystals it is 0 unless an egg hatches.
    int32_t GetEggForcedFinishCostByCrystal() const;
    static int32_t GetEggForcedFinishCostByHatchingStone();

    // Finishes it when its time is over, and lights the marks. The server is not told.
    void Update();

    void Fields(auto&& f) {  // As a reply names them.
        f("hatching_index", hatching_index), f("hatching_state", hatch_state);
        f("pet_ticket_rsc_id", pet_ticket_rsc_id);
        f("date_begin_time", AsDate(date_begin_time)), f("date_end_time", AsDate(date_end_time));
    }
};

}  // namespace gh
