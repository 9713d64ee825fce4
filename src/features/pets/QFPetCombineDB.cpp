/*
 * Keeps two tables of combination chances per pet rarity, filled from a server reply and read by
 * the getters. The accumulation rates are stored as they come, while the combination rates are cut
 * down to whole percents for the step to the next rarity. A part missing from the reply leaves its
 * table as it was.
 */
#include "features/pets/QFPetCombineDB.h"

#include <string>
#include <string_view>
#include <utility>

#include "app/Game.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "engine/text/JSONObject.h"

namespace gh {

namespace {

constexpr std::pair<std::string_view, QFPetEnum::PET_RARITY> kAccumulatedRateKeys[] = {
    {"royal_rate", QFPetEnum::PET_RARITY::HIGH},
    {"rare_rate", QFPetEnum::PET_RARITY::RARE},
    {"legend_rate", QFPetEnum::PET_RARITY::LEGEND},
    {"mythology_rate", QFPetEnum::PET_RARITY::GOD},
};

// A rarity without an entry reads as 0, the same as a chance of zero.
int32_t RateIn(const std::map<QFPetEnum::PET_RARITY, int32_t>& rates, QFPetEnum::PET_RARITY rarity) {
    const auto rate = rates.find(rarity);
    return rate == rates.end() ? 0 : rate->second;
}

}  // namespace

void QFPetCombineDB::SetJsonToData(JSONRef json) {
    if (json.IsNull()) return;
    if (const JSONRef rates = json["pet_accumulation_rate"]; !rates.IsNull()) ReadAccumulatedRates(rates);
    if (const JSONRef rates = json["pet_combination_rate"]; !rates.IsNull()) ReadCombineRates(rates);
}

void QFPetCombineDB::ReadAccumulatedRates(JSONRef rates) {
    for (const auto& [key, rarity] : kAccumulatedRateKeys) m_rarityAccumulationCombineRate[rarity] = rates[key].Int32();
}

// The server lists the chance of every outcome; only that of the next rarity is shown.
void QFPetCombineDB::ReadCombineRates(JSONRef rates) {
    // Starts afresh, so that a rarity missing from the new reply reads as 0 and not as its old
    // rate.
    m_rarityCombineRate.clear();
    // For rarity 2 this takes entry "3" of the outcomes under "2". The integer division drops
    // fractions: 255000 / 10000 gives 25 percent.
    for (int32_t rarity = 1; rarity <= Game::RSC().general->pet_combination_limit_rarity; ++rarity) {
        if (const JSONRef outcomes = rates[std::to_string(rarity)]; !outcomes.IsNull())
            m_rarityCombineRate[QFPetEnum::PET_RARITY{rarity}] =
                outcomes[std::to_string(rarity + 1)].Int32() / ratePercent;
    }
}

void QFPetCombineDB::Clear() {
    m_rarityAccumulationCombineRate.clear();
    m_rarityCombineRate.clear();
}

int32_t QFPetCombineDB::GetCombineRateByRarity(QFPetEnum::PET_RARITY rarity) const {
    return RateIn(m_rarityCombineRate, rarity);
}

int32_t QFPetCombineDB::GetAccumulationCombineRateByRarity(QFPetEnum::PET_RARITY rarity) const {
    return RateIn(m_rarityAccumulationCombineRate, rarity);
}

}  // namespace gh
