#pragma once

#include <cstdint>
#include <memory>
#include "engine/base/Pending.h"

#include "battle/hero/CostumeDB.h"
#include "core/QFDictionary.h"

namespace gh {

// The costumes of the player and of other players, and the heroes' default costumes.
class CostumeManager {
public:
    void Init();  // Clears, and gives every hero who has costumes a default one.
    void Clear();

    void SetJsonToData(JSONRef json, int64_t userId);  // Takes its "costume_list", if it has one.
    // Opens the player's costumes whose achievement has been reached.
    void CheckCostumeCondition() { Pending("CostumeManager::CheckCostumeCondition"); }
    CostumeDB* GetCostumeDBByUserId(int64_t userId) { return m_costumeDBInfo.Find(userId); }

    std::shared_ptr<QFCostumeInstance> GetDefaultCostumeInstanceByUnitRscId(int32_t unitRscId) const {
        return m_defaultCostumeInfo[unitRscId];
    }
    // Whoever owns it. The id 0 gives the hero's default costume.
    std::shared_ptr<QFCostumeInstance> GetCostumeInstanceById(int32_t unitRscId, int64_t costumeId) const;
    // A new one that nobody owns, to be shown; none for an id below 1.
    static std::shared_ptr<QFCostumeInstance> GetCostumeInstanceByRscId(int32_t costumeRscId);

private:
    void AddDefaultCostume(int32_t unitRscId);

    QFDictionary<int32_t, std::shared_ptr<QFCostumeInstance>> m_defaultCostumeInfo;  // By the hero's static id.
    QFDictionary<int64_t, CostumeDB> m_costumeDBInfo;                                // By user id.
};

}  // namespace gh
