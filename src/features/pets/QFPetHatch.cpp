/*
 * Computes times and finishing costs of a hatching slot from its two dates and the estimated
 * server time. Nothing counts down: each question is answered from the clock anew, and only Update
 * changes the state, from hatching to finished.
 */
#include "features/pets/QFPetHatch.h"

#include <algorithm>
#include <limits>

#include "app/Game.h"
#include "core/UtilTimeText.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/TicketRows.h"
#include "features/pets/HatchPrices.h"
#include "features/pets/QFPetManager.h"
#include "net/QFNetwork.h"
#include "player/GoodsRows.h"

namespace gh {
namespace {

// Clamped at both ends: from 100 to 160 gives 60, from 100 to 40 gives 0, so an end that has
// passed never yields negative seconds.
int32_t SecondsBetween(int64_t from, int64_t to) {
    return static_cast<int32_t>(std::clamp<int64_t>(to - from, 0, std::numeric_limits<int32_t>::max()));
}

}  // namespace

const TicketPet* QFPetHatch::PetTicket() const {
    return FindGoodsRow(&GhRSC::ticket_pet, pet_ticket_rsc_id);
}

int32_t QFPetHatch::RemainTime() const {
    return SecondsBetween(QFNetwork::EstimatedCurrentServerTime(), date_end_time);
}

int32_t QFPetHatch::ProgressedTime() const {
    return SecondsBetween(date_begin_time, QFNetwork::EstimatedCurrentServerTime());
}

std::string QFPetHatch::RemainTimeText() const {
    return Util::TimeStampToFullyTimeStringDay(RemainTime());
}

int32_t QFPetHatch::GetEggForcedFinishCostByCrystal() const {
    return hatch_state == HATCH_STATE::STATE_HATCHING ? HatchPrices::ToFinish(*Game::RSC().general, RemainTime()) : 0;
}

int32_t QFPetHatch::GetEggForcedFinishCostByHatchingStone() {
    return Game::RSC().general->hatch_time_reduce_cost;
}

void QFPetHatch::Update() {
    // The state is checked first, so the count and the marks below are set once per egg and not at
    // every call.
    if (hatch_state != HATCH_STATE::STATE_HATCHING || RemainTime() >= 1) return;
    hatch_state = HATCH_STATE::STATE_FINISHED;
    Game::petManager().newPetHatchCount = 1;
    Game::petManager().SetMarkPet();
}

}  // namespace gh
