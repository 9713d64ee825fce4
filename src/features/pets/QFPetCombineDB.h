#pragma once

#include <cstdint>
#include <map>

#include "features/pets/QFPetEnum.h"

namespace gh {

class JSONRef;

// The chances that a combination of pets gives one of the next rarity.
class QFPetCombineDB {
public:
    static constexpr int32_t ratePercent = 10000;  // The server's number for one percent.

    void SetJsonToData(JSONRef json);  // Each kind of rate that it has replaces the known ones.
    void Clear();

    int32_t GetCombineRateByRarity(QFPetEnum::PET_RARITY rarity) const;              // Percent.
    int32_t GetAccumulationCombineRateByRarity(QFPetEnum::PET_RARITY rarity) const;  // As the server sent it.

private:
    void ReadAccumulatedRates(JSONRef rates);
    void ReadCombineRates(JSONRef rates);

    std::map<QFPetEnum::PET_RARITY, int32_t> m_rarityAccumulationCombineRate, m_rarityCombineRate;
};

}  // namespace gh
