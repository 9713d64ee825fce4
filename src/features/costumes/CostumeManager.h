#pragma once

#include <cstdint>
#include <map>
#include <memory>
#include <vector>

#include "core/QFDictionary.h"
#include "features/costumes/CostumeDB.h"

namespace gh {

struct CostumeInfo;

// The costumes of the player and of other players, and the heroes' default costumes.
class CostumeManager {
public:
    void Init();  // Clears, and gives every hero who has costumes a default one.
    void Clear();

    // --- Each user's store, which is made when a reply first names costumes of that user

    void SetJsonToData(JSONRef json, int64_t userId);             // Its "costume_list", if it has one.
    void SetJsonToBossUnitCostume(JSONRef json, int64_t userId);  // Its "boss_unit_costume", likewise.
    void SetJsonToCostumeInfo(JSONRef costume, int64_t userId);
    CostumeDB* GetCostumeDBByUserId(int64_t userId) { return m_costumeDBInfo.Find(userId); }

    // --- Whoever owns them

    std::shared_ptr<QFCostumeInstance> GetDefaultCostumeInstanceByUnitRscId(int32_t unitRscId) const {
        return m_defaultCostumeInfo[unitRscId];
    }
    std::vector<int32_t> GetHaveCostumeUnitRscIdList() const { return m_defaultCostumeInfo.Keys(); }
    bool IsHaveCostumeBynUnitRscId(int32_t unitRscId) const { return m_defaultCostumeInfo.ContainsKey(unitRscId); }
    // The id 0 gives the hero's default costume.
    std::shared_ptr<QFCostumeInstance> GetCostumeInstanceById(int32_t unitRscId, int64_t costumeId) const;
    // A new one that nobody owns, to be shown; none for an id below 1.
    static std::shared_ptr<QFCostumeInstance> GetCostumeInstanceByRscId(int32_t costumeRscId);
    static const CostumeInfo* GetCostumeInfoByRscId(int32_t costumeRscId);

    // --- The player's, owned or offered. There are none until the player's list has arrived.

    Costumes GetHaveCostumeListByUnitRscId(int32_t unitRscId) const;
    std::shared_ptr<QFCostumeInstance> GetMyCostumeInstanceByRscId(int32_t unitRscId, int32_t costumeRscId) const;
    void CheckCostumeCondition();  // Opens those whose achievement has been reached.
    bool IsNewCostumeMarkByUnitRscId(int32_t unitRscId) const;
    bool IsEventCostumeByUnitRscId(int32_t unitRscId) const;
    bool IsTabNewMarkByCostumeList() const;
    bool IsEventCostume() const;

    // --- Skill effects

    // The effect with which a skill plays under a costume (0 for none). The caller writes it into the skill's row, so
    // the row's own effect is remembered here, and Clear puts it back.
    static int32_t GetUnitSkillEffectIdBySkillAndCostumeRscId(int32_t skillRscId, int32_t costumeRscId);

private:
    void AddDefaultCostume(int32_t unitRscId);
    void RestoreSkillEffects();
    CostumeDB& EnsureStore(int64_t userId);
    const CostumeDB* MyStore() const;
    Costumes MyCostumes() const;

    QFDictionary<int32_t, std::shared_ptr<QFCostumeInstance>> m_defaultCostumeInfo;  // By the hero's static id.
    QFDictionary<int64_t, CostumeDB> m_costumeDBInfo;                                // By user id.
    std::map<int32_t, int32_t> defaultSkillEffect;                                   // By skill.
};

}  // namespace gh
