#include "features/costumes/CostumeManager.h"

#include <algorithm>

#include "app/Game.h"
#include "battle/hero/UnitSys.h"
#include "data/schema/CostumeRows.h"
#include "data/schema/HeroRows.h"
#include "data/schema/SkillRows.h"
#include "engine/text/JSONObject.h"
#include "features/achievements/AchievementInstance.h"
#include "features/costumes/QFCostumeInstance.h"
#include "player/GoodsRows.h"
#include "player/UserStat.h"

namespace gh {

namespace {

bool IsAchieved(int32_t achievementRscId) {
    return std::ranges::any_of(Game::achievementInstanceDic(), [achievementRscId](const auto& achievement) {
        return achievement.Value->rsc_id == achievementRscId && achievement.Value->Rewardable();
    });
}

const int32_t* EffectOfCostume(int32_t skillRscId, int32_t costumeRscId) {
    const auto* effects = costumeRscId > 0 ? FindGoodsRow(&GhRSC::costume_skill_effect, costumeRscId) : nullptr;
    return effects ? effects->Find(skillRscId) : nullptr;
}

}  // namespace

void CostumeManager::Init() {
    Clear();
    std::vector<int32_t> heroes;  // Collected first, since the defaults add rows to the table.
    for (const auto& [key, row] : Game::RSC().costume_info->dic) heroes.push_back(row.unit_rsc_id);
    for (const int32_t hero : heroes) AddDefaultCostume(hero);
}

void CostumeManager::AddDefaultCostume(int32_t unitRscId) {
    const Unit* unit = UnitSys::GetRSC(unitRscId);
    if (!unit || m_defaultCostumeInfo.ContainsKey(unitRscId)) return;
    Game::RSC().costume_info->Add({.costume_rsc_id = unitRscId,
                                   .unit_rsc_id = unitRscId,
                                   .img_id = unit->img_id,
                                   .costume_name = unit->field_name});

    const auto costume = std::make_shared<QFCostumeInstance>();
    costume->rsc_id = unitRscId;
    costume->SetOpenState(QFCostumeInstance::COSTUME_OPEN_STATE::OPEN);
    m_defaultCostumeInfo.Add(unitRscId, costume);
}

void CostumeManager::Clear() {
    RestoreSkillEffects();
    m_defaultCostumeInfo.Clear();
    m_costumeDBInfo.Clear();
}

// --- Each user's store

void CostumeManager::SetJsonToData(JSONRef json, int64_t userId) {
    if (json.HasField("costume_list")) EnsureStore(userId).SetJsonToData(json);
}

void CostumeManager::SetJsonToBossUnitCostume(JSONRef json, int64_t userId) {
    if (json.HasField("boss_unit_costume")) EnsureStore(userId).SetJsonToBossUnitCostume(json);
}

void CostumeManager::SetJsonToCostumeInfo(JSONRef costume, int64_t userId) {
    if (costume) EnsureStore(userId).SetJsonToCostumeInfo(costume);
}

CostumeDB& CostumeManager::EnsureStore(int64_t userId) {
    if (!m_costumeDBInfo.ContainsKey(userId)) m_costumeDBInfo.Add(userId, {}).Init();
    return *GetCostumeDBByUserId(userId);
}

// --- Whoever owns them

std::shared_ptr<QFCostumeInstance> CostumeManager::GetCostumeInstanceById(int32_t unitRscId, int64_t costumeId) const {
    if (costumeId == 0) return GetDefaultCostumeInstanceByUnitRscId(unitRscId);
    for (const auto& store : m_costumeDBInfo) {
        if (auto costume = store.Value.GetCostumeInstanceById(unitRscId, costumeId)) return costume;
    }
    return nullptr;
}

std::shared_ptr<QFCostumeInstance> CostumeManager::GetCostumeInstanceByRscId(int32_t costumeRscId) {
    if (costumeRscId < 1) return nullptr;
    auto costume = std::make_shared<QFCostumeInstance>();
    costume->rsc_id = costumeRscId;
    return costume;
}

const CostumeInfo* CostumeManager::GetCostumeInfoByRscId(int32_t costumeRscId) {
    return FindGoodsRow(&GhRSC::costume_info, costumeRscId);
}

// --- The player's

const CostumeDB* CostumeManager::MyStore() const {
    return m_costumeDBInfo.Find(UserStat::MyStat().Userid);
}

Costumes CostumeManager::MyCostumes() const {
    const CostumeDB* store = MyStore();
    return store ? store->GetCostumeInstances() : Costumes();
}

Costumes CostumeManager::GetHaveCostumeListByUnitRscId(int32_t unitRscId) const {
    const CostumeDB* store = MyStore();
    return store ? store->HaveCostumeInstanceByUnitRscId(unitRscId) : Costumes();
}

std::shared_ptr<QFCostumeInstance> CostumeManager::GetMyCostumeInstanceByRscId(int32_t unitRscId,
                                                                               int32_t costumeRscId) const {
    const CostumeDB* store = MyStore();
    return store ? store->GetCostumeInstanceByRscId(unitRscId, costumeRscId) : nullptr;
}

void CostumeManager::CheckCostumeCondition() {
    for (const auto& costume : MyCostumes()) {
        if (!costume->IsOpenCondition() || IsAchieved(costume->OpenConditionId()))
            costume->SetOpenState(QFCostumeInstance::COSTUME_OPEN_STATE::OPEN);
    }
}

bool CostumeManager::IsNewCostumeMarkByUnitRscId(int32_t unitRscId) const {
    return IsHaveCostumeBynUnitRscId(unitRscId) &&
           std::ranges::any_of(GetHaveCostumeListByUnitRscId(unitRscId), &QFCostumeInstance::IsNewCostumeMark);
}

bool CostumeManager::IsEventCostumeByUnitRscId(int32_t unitRscId) const {
    return IsHaveCostumeBynUnitRscId(unitRscId) &&
           std::ranges::any_of(GetHaveCostumeListByUnitRscId(unitRscId), &QFCostumeInstance::IsEventCostume);
}

bool CostumeManager::IsTabNewMarkByCostumeList() const {
    return std::ranges::any_of(MyCostumes(), &QFCostumeInstance::IsNewCostumeMark);
}

bool CostumeManager::IsEventCostume() const {
    return std::ranges::any_of(MyCostumes(), &QFCostumeInstance::IsEventCostume);
}

// --- Skill effects

int32_t CostumeManager::GetUnitSkillEffectIdBySkillAndCostumeRscId(int32_t skillRscId, int32_t costumeRscId) {
    auto& defaults = Game::costumeManager().defaultSkillEffect;
    const ActiveSkill* skill = FindGoodsRow(&GhRSC::active_skill, skillRscId);
    if (const int32_t* effect = EffectOfCostume(skillRscId, costumeRscId)) {
        if (skill) defaults.try_emplace(skillRscId, skill->effect_rsc_id);
        return *effect;
    }
    if (defaults.contains(skillRscId)) return defaults.at(skillRscId);
    return skill ? skill->effect_rsc_id : skillRscId;
}

// Otherwise the effect of the last costume would pass for the skill's own.
void CostumeManager::RestoreSkillEffects() {
    for (const auto& [skillRscId, effect] : std::exchange(defaultSkillEffect, {})) {
        if (ActiveSkill* skill = Game::ghRSC ? Game::RSC().active_skill->dic.Find(skillRscId) : nullptr)
            skill->effect_rsc_id = effect;
    }
}

}  // namespace gh
