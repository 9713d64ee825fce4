#pragma once

#include <cstdint>
#include <string_view>
#include <vector>

#include "features/pets/QFPetHatch.h"

namespace gh {

// The player's hatching slots. The server owns their states; here they only run out.
class QFPetHatchDB {
public:
    void Init();  // All slots that there can be, locked.
    void Clear() { m_hatchList.clear(); }
    void Update();  // Once a second.

    // --- Replies. A slot that they do not name, or that does not exist, is left alone.

    void SetJsonToData(JSONRef json, std::string_view key);  // The list under that key.
    void SetJsonToHatch(JSONRef json);

    // --- Questions

    const std::vector<QFPetHatch>& GetHachArray() const { return m_hatchList; }  // By index.
    const QFPetHatch* GetHatchByIndex(int32_t index) const;
    const QFPetHatch* GetEmptyHatch() const;  // The first one.
    bool GetFinishedHatch() const;
    int32_t GetLockHatchIndex() const;  // Of the first locked one, or 0.
    int32_t GetHatchCount() const { return static_cast<int32_t>(m_hatchList.size()); }
    int32_t GetHatchOpenCost() const;  // Crystals.

private:
    const QFPetHatch* FirstIn(QFPetHatch::HATCH_STATE state) const;

    std::vector<QFPetHatch> m_hatchList;
};

}  // namespace gh
