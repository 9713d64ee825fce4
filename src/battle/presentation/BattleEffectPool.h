#pragma once

#include <array>
#include <cstdint>
#include <memory>
#include <string>
#include <unordered_map>
#include <vector>

#include "battle/presentation/EffectCategory.h"
#include "battle/presentation/ScenePool.h"

namespace gh {

class AudioClip;
class BattleEffectHandler;
class BattleSquadSlot;

// The effects of skills and buffs. They are made while the battle loads, as many of each as one action can show, lent
// to the slots during an action and taken back at its end.
class BattleEffectPool {
public:
    using EF_CATEGORY = EffectCategory;

    static std::string_view ef_category_str(EF_CATEGORY category);
    void FindEffectPools(const GameObject& root);

    // --- Making

    void AddCopies(EF_CATEGORY category, int32_t effectId, int count);
    void TopUp(EF_CATEGORY category, int32_t effectId, int count);  // Until so many wait.
    GameObject* LoadEF(EF_CATEGORY category, int32_t effectId);     // For the caller; none when it has no template.

    // --- Lending

    GameObject* GiveEF(BattleSquadSlot& slot, EF_CATEGORY category, int32_t effectId);  // None when all are in use.
    void ReturnEF(EF_CATEGORY category);
    void ReturnAllEF();
    void ClearFiredBoltEF() const;

    // --- What the action waits for

    Ref<BattleEffectHandler> BEH_A;
    std::vector<Ref<BattleEffectHandler>> BEH_B, BEH_M, BEH_T;

    bool IsDuration_BE(EF_CATEGORY category) const;  // One still waits to begin.
    bool IsPlaying_BE(EF_CATEGORY category) const;
    bool IsExistArrivedBullet() const;
    void ClearBEH();

private:
    struct Loan {
        int32_t effectId;
        Ref<GameObject> effect;
    };

    struct Shelf {
        ScenePool pool;
        std::unordered_map<int32_t, std::vector<Ref<GameObject>>> idle;
        std::vector<Loan> active;
    };

    Shelf& ShelfOf(EF_CATEGORY category) { return shelves_[static_cast<size_t>(category)]; }
    const std::vector<Loan>& ActiveBolts() const { return shelves_[static_cast<size_t>(EF_CATEGORY::B)].active; }
    bool AnyHandler(EF_CATEGORY category, bool (BattleEffectHandler::*test)() const) const;
    GameObject& CreateEF(EF_CATEGORY category, int32_t effectId);
    void SetUpEF(EF_CATEGORY category, int32_t effectId, GameObject& effect);
    void AddEffectSound(EF_CATEGORY category, int32_t effectId, GameObject& effect);
    std::shared_ptr<AudioClip> GetSound(const std::string& name);

    std::array<Shelf, 5> shelves_;
    std::unordered_map<std::string, std::shared_ptr<AudioClip>> sound_pool_Dic;
};

}  // namespace gh
