/*
 * Holds the hatching slots, numbered from 1, and answers which of them are empty, finished or
 * locked. Init creates them all as locked, and replies from the server then fill them in by index.
 * It has to run before the first reply, since a slot that isn't in the list is ignored.
 */
#include "features/pets/QFPetHatchDB.h"

#include <algorithm>

#include "app/Game.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "data/schema/PlayerRows.h"
#include "features/pets/HatchPrices.h"

namespace gh {

using enum QFPetHatch::HATCH_STATE;

void QFPetHatchDB::Init() {
    // A negative limit counts as 0 and gives an empty list.
    m_hatchList.assign(static_cast<size_t>(std::max(Game::RSC().general->hatch_slot_limit_max, 0)), {});
    for (int32_t index = 0; QFPetHatch & slot : m_hatchList) slot.hatching_index = ++index;
}

void QFPetHatchDB::Update() {
    for (QFPetHatch& slot : m_hatchList) slot.Update();
}

void QFPetHatchDB::SetJsonToData(JSONRef json, std::string_view key) {
    const JSONRef list = json[key];
    if (list.IsNull()) return;
    for (const JSONRef slot : list) SetJsonToHatch(slot);
}

void QFPetHatchDB::SetJsonToHatch(JSONRef json) {
    if (json.IsNull()) return;
    const auto slot = std::ranges::find(m_hatchList, json["hatching_index"].Int32(), &QFPetHatch::hatching_index);
    // Reads into the existing slot; an unknown index adds none.
    if (slot != m_hatchList.end()) ReadJSON(json, *slot);
}

// The pointer leads into the list, so it must not be kept across another Init.
const QFPetHatch* QFPetHatchDB::GetHatchByIndex(int32_t index) const {
    const auto slot = std::ranges::find(m_hatchList, index, &QFPetHatch::hatching_index);
    return slot == m_hatchList.end() ? nullptr : &*slot;
}

const QFPetHatch* QFPetHatchDB::FirstIn(QFPetHatch::HATCH_STATE state) const {
    // Searches in index order, so the lowest slot in that state wins.
    const auto slot = std::ranges::find(m_hatchList, state, &QFPetHatch::hatch_state);
    return slot == m_hatchList.end() ? nullptr : &*slot;
}

const QFPetHatch* QFPetHatchDB::GetEmptyHatch() const {
    return FirstIn(STATE_EMPTY);
}

bool QFPetHatchDB::GetFinishedHatch() const {
    return FirstIn(STATE_FINISHED) != nullptr;
}

int32_t QFPetHatchDB::GetLockHatchIndex() const {
    const QFPetHatch* locked = FirstIn(STATE_LOCK);
    // 0 can't be mistaken for a slot, as the indexes start at 1.
    return locked ? locked->hatching_index : 0;
}

int32_t QFPetHatchDB::GetHatchOpenCost() const {
    if (m_hatchList.empty()) return 0;
    // The price depends on how many slots are open already: with 6 slots and 4 locked, 2 is passed
    // on.
    const auto locked = std::ranges::count(m_hatchList, STATE_LOCK, &QFPetHatch::hatch_state);
    return HatchPrices::OfSlot(*Game::RSC().general, Game::RSC().init_account->init_pet_slot,
                               std::ssize(m_hatchList) - locked);
}

}  // namespace gh
