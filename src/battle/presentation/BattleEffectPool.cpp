/*
 * Makes, lends and takes back the effects of skills and buffs, on one shelf for each category. A
 * shelf holds the idle copies by effect id and a list of those on loan. CreateEF fills it from a
 * template or a blank, GiveEF moves a copy from idle to a slot's anchor, and ReturnEF finishes
 * each loan and puts it back. FindEffectPools has to come first, since new and returned copies are
 * laid under the scene objects that it finds. The BEH members are separate from the loans: they
 * are the handlers that the waiting tests look at.
 */
#include "battle/presentation/BattleEffectPool.h"

#include <algorithm>

#include "app/ContentsManager.h"
#include "app/Game.h"
#include "battle/presentation/BattleEffectSound.h"
#include "battle/presentation/BattleShootingHandler.h"
#include "battle/presentation/Bolt.h"
#include "battle/presentation/EFInfo.h"
#include "battle/squads/BattleSquadSlot.h"
#include "core/UtilScene.h"
#include "data/schema/SkillRows.h"
#include "engine/audio/AudioClip.h"
#include "engine/scene/Template.h"

namespace gh {
namespace {

// The name is used in messages only. The folder names the asset folder and the scene pool, and is
// also what the sound table's effect type is compared with, so changing it touches all three.
struct CategoryRow {
    EffectCategory category;
    std::string_view name, folder;
    std::optional<SquadSide> turnedOn;  // Effects are drawn as the heroes cause them.
};

// RowOf uses the value of the category as the index, so the rows must stand in the order of the
// enum. A new category also needs another shelf in shelves_.
constexpr CategoryRow kEffectCategories[] = {
    {EffectCategory::A, "A", "A", SquadSide::ENEMY},          {EffectCategory::B, "B", "B", std::nullopt},
    {EffectCategory::M, "M", "M", SquadSide::HERO},           {EffectCategory::T, "T", "T", SquadSide::HERO},
    {EffectCategory::BUFF, "BUFF", "Buff", SquadSide::ENEMY},
};

const CategoryRow& RowOf(EffectCategory category) {
    return kEffectCategories[static_cast<size_t>(category)];
}

std::string BundleOf(EffectCategory category) {
    return "Prefabs/BattleEF/" + std::string(RowOf(category).folder) + "/";
}

// In place of a missing template: an effect that shows nothing, and has bolts enough for any volley.
GameObject& MakeBlank(EffectCategory category, const std::string& name) {
    constexpr int kBoltsOfABlank = 18;
    // Id 0 gets its blank without a report; any other id that comes here lacks its template.
    if (name != "0") ReportMissingOnce("No effect " + BundleOf(category) + name);
    GameObject& blank = GameObject::Create(name);
    while (category == EffectCategory::B && blank.ChildCount() < kBoltsOfABlank) GameObject::Create("Bolt", &blank);
    return blank;
}

}  // namespace

std::string_view BattleEffectPool::ef_category_str(EF_CATEGORY category) {
    return RowOf(category).folder;
}

void BattleEffectPool::FindEffectPools(const GameObject& root) {
    for (const CategoryRow& row : kEffectCategories)
        ShelfOf(row.category).pool = {root.Find("SE_Pool/" + std::string(row.folder)), {}};
}

// --- Making

void BattleEffectPool::AddCopies(EF_CATEGORY category, int32_t effectId, int count) {
    for (int made = 0; made < count; ++made) ShelfOf(category).idle[effectId].push_back(CreateEF(category, effectId));
}

// Counts only the idle copies, not those on loan. With 4 idle and 6 wanted it makes 2; with 8 idle
// the difference is -2 and AddCopies makes none.
void BattleEffectPool::TopUp(EF_CATEGORY category, int32_t effectId, int count) {
    const auto& idle = ShelfOf(category).idle;
    const auto waiting = idle.find(effectId);
    AddCopies(category, effectId, count - (waiting == idle.end() ? 0 : static_cast<int>(waiting->second.size())));
}

GameObject& BattleEffectPool::CreateEF(EF_CATEGORY category, int32_t effectId) {
    GameObject* loaded = LoadEF(category, effectId);
    GameObject& effect = loaded ? *loaded : MakeBlank(category, std::to_string(effectId));
    // LoadEF has already set up what it returns. Doing it again would give the effect a second
    // handler and double its sounds.
    if (!loaded) SetUpEF(category, effectId, effect);
    Util::SetLayer_ChildrenObjects(effect, NameToLayer("BATTLE_WORLD"));
    ShelfOf(category).pool.Put(effect);
    return effect;
}

// The copy is set up but stands on no shelf, so ReturnEF will not collect it; the caller has to
// look after it.
GameObject* BattleEffectPool::LoadEF(EF_CATEGORY category, int32_t effectId) {
    const std::string name = std::to_string(effectId);
    const auto original = ContentsManager::LoadExcepted<Template>(
        BundleOf(category), AssetBundleManager::GetBundleObjectName(name, AssetBundleManager::PREFAB), true);
    if (!original) return nullptr;
    GameObject& effect = original->Instantiate();
    effect.name = name;
    SetUpEF(category, effectId, effect);
    return &effect;
}

void BattleEffectPool::SetUpEF(EF_CATEGORY category, int32_t effectId, GameObject& effect) {
    if (category == EF_CATEGORY::B) {
        // The bolts get their component before the handler is added, because the handler's Awake
        // gathers the Bolt components that it finds.
        for (GameObject* bolt : effect.Children()) bolt->AddComponent<Bolt>();
        effect.AddComponent<BattleShootingHandler>();
    } else {
        effect.AddComponent<BattleEffectHandler>();
    }
    AddEffectSound(category, effectId, effect);
}

void BattleEffectPool::AddEffectSound(EF_CATEGORY category, int32_t effectId, GameObject& effect) {
    const auto& table = Game::RSC().skill_effect_sound;
    // Buff effects get no sounds from this table.
    const auto* rows = table && category != EF_CATEGORY::BUFF ? table->tDic.Find(effectId) : nullptr;
    if (!rows) return;

    for (const SkillEffectSound& row : *rows) {
        if (!row.clip_rsc_name || row.skill_effect_rsc_id != effectId || row.effect_type != ef_category_str(category))
            continue;
        // Each bolt carries its own copy of the sound, since it plays when that bolt is fired.
        // Other effects carry it on their root, where BattleEffectHandler::Play looks for it.
        for (GameObject* source : category == EF_CATEGORY::B ? effect.Children() : std::vector{&effect}) {
            auto& sound = source->AddComponent<BattleEffectSound>();
            sound.effect_soundclip = GetSound(*row.clip_rsc_name);
            sound.effect_soundvolume = row.volume;
            sound.effect_soundpitch = row.pitch;
            sound.effect_soundstartTime = row.start_time;
            sound.Init();
        }
    }
}

std::shared_ptr<AudioClip> BattleEffectPool::GetSound(const std::string& name) {
    // The reference points into the map, so loading fills the entry itself. A clip that failed to
    // load stays null there and is tried again at the next request.
    std::shared_ptr<AudioClip>& clip = sound_pool_Dic[name];
    if (!clip) {
        clip = ContentsManager::LoadExcepted<AudioClip>(
            "Audios/Skill_SE/", AssetBundleManager::GetBundleObjectName(name, AssetBundleManager::WAV));
    }
    return clip;
}

// --- Lending

GameObject* BattleEffectPool::GiveEF(BattleSquadSlot& slot, EF_CATEGORY category, int32_t effectId) {
    const CategoryRow& row = RowOf(category);
    Shelf& shelf = ShelfOf(category);
    // This asks whether the id has ever had an entry, not whether a copy is free. When all copies
    // of a known id are on loan, no more are made and the caller gets null.
    if (!shelf.idle.contains(effectId)) {
        // The loading has not foreseen it. The action cannot go on without it, so it is made now.
        if (effectId != 0) ReportMissingOnce(std::string(row.name) + " EF not have - " + std::to_string(effectId));
        AddCopies(category, effectId, BattleSquadSlot::MAX_SLOT_COUNT);
    }
    auto& idle = shelf.idle[effectId];
    // Both checks come before the copy is taken, so a refused request leaves the shelf as it was.
    if (idle.empty() || !slot.EF_INFO()) return nullptr;

    GameObject& effect = *idle.back();
    idle.pop_back();
    shelf.active.push_back({effectId, effect});

    // An empty turnedOn equals no side, so B is never turned. A is turned on an enemy's slot, M
    // and T on a hero's.
    const bool isTurned = row.turnedOn == slot.squad_type;
    effect.SetParentKeepLocal(slot.EF_INFO()->AnchorOf(category));
    effect.localPosition = {};
    effect.localRotation = Quaternion::Euler({0, isTurned ? 180.f : 0.f, 0});
    if (category == EF_CATEGORY::A || category == EF_CATEGORY::M)
        effect.GetComponent<BattleEffectHandler>()->SetBackGroundParticle(effect.localRotation, isTurned, &slot);
    return &effect;
}

void BattleEffectPool::ReturnEF(EF_CATEGORY category) {
    Shelf& shelf = ShelfOf(category);
    // Bolts in flight have left their effect. They are called back under it first, so that they
    // move to the pool together with it.
    if (category == EF_CATEGORY::B) ClearFiredBoltEF();
    for (const auto& [effectId, effect] : shelf.active) {
        // An effect that was destroyed while on loan is dropped here and does not become idle
        // again.
        if (!effect) continue;
        effect->GetComponent<BattleEffectHandler>()->EffectFinish();
        shelf.pool.Put(*effect);
        shelf.idle[effectId].push_back(effect);
    }
    shelf.active.clear();
}

void BattleEffectPool::ReturnAllEF() {
    for (const CategoryRow& row : kEffectCategories) ReturnEF(row.category);
}

void BattleEffectPool::ClearFiredBoltEF() const {
    for (const Loan& loan : ActiveBolts()) {
        if (loan.effect) loan.effect->GetComponent<BattleShootingHandler>()->ClearBullet();
    }
}

// --- What the action waits for

bool BattleEffectPool::AnyHandler(EF_CATEGORY category, bool (BattleEffectHandler::*test)() const) const {
    // Empty references count as neither waiting nor playing, so a handler that is gone cannot hold
    // up the action.
    const auto holds = [test](const BattleEffectHandler* handler) { return handler && (handler->*test)(); };
    switch (category) {
        case EF_CATEGORY::A: return holds(BEH_A);
        case EF_CATEGORY::B: return std::ranges::any_of(BEH_B, holds);
        case EF_CATEGORY::M: return std::ranges::any_of(BEH_M, holds);
        case EF_CATEGORY::T: return std::ranges::any_of(BEH_T, holds);
        case EF_CATEGORY::BUFF: break;
    }
    return false;
}

bool BattleEffectPool::IsDuration_BE(EF_CATEGORY category) const {
    return AnyHandler(category, &BattleEffectHandler::IsHandlerDuration);
}

bool BattleEffectPool::IsPlaying_BE(EF_CATEGORY category) const {
    return AnyHandler(category, &BattleEffectHandler::IsPlaying);
}

// Looks at the bolts on loan and not at BEH_B, so ClearBEH does not change the answer.
bool BattleEffectPool::IsExistArrivedBullet() const {
    return std::ranges::any_of(ActiveBolts(), [](const Loan& loan) {
        return loan.effect && loan.effect->GetComponent<BattleShootingHandler>()->IsExistArrivedBullet();
    });
}

// Only forgets the handlers; the effects stay on loan until ReturnEF.
void BattleEffectPool::ClearBEH() {
    BEH_A = nullptr;
    BEH_B.clear();
    BEH_M.clear();
    BEH_T.clear();
}

}  // namespace gh
