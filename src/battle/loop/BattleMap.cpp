/*
 * Loads a stage's background, scrolls it between waves and unloads it again. LoadMap instantiates
 * the model and MapSelect caches its renderers and layers, which the scrolling methods then move.
 * A walk begins with RequestScroll; after that MapScroll or CharacterScroll advances it by a
 * frame's step until Arrives reports the end, and the battle's next state is set. Guild battles
 * play a clip on the whole map instead and wait for it to finish.
 */
#include "battle/loop/BattleMap.h"

#include <cmath>

#include "app/CachingListIndexableAssetBundle.h"
#include "app/ContentsManager.h"
#include "app/Game.h"
#include "battle/loop/Battle.h"
#include "battle/loop/BattleLineup.h"
#include "battle/loop/BattleMotions.h"
#include "battle/loop/HudObjects.h"
#include "battle/presentation/ZORCharAnimation.h"
#include "data/schema/DungeonRows.h"
#include "engine/animation/AnimationClip.h"
#include "engine/base/Log.h"
#include "engine/controls/SpriteBatch.h"
#include "engine/scene/Template.h"
#include "engine/text/Format.h"
#include "engine/view/Texture.h"
#include "ui/GameUI.h"

namespace gh {

namespace {

// At the default speed of 160 units a second, this takes 340 / 160 = 2.125 seconds.
constexpr float scroll_destination = 340;
constexpr float tutorial_character_scroll_speed = 160, tutorial_character_scroll_destination = 600;
constexpr float kGuildClimb = 835;  // How far the distance has sunk at the third base.

// A skill's close-up tints them, which must not reach the next battle on this map.
void GiveOwnMaterials(const GameObject& map) {
    constexpr std::pair<std::string_view, std::string_view> kShaders[] = {
        {"SMs/MapSpriteManager", "Sprite/Vertex Colored"},
        {"SMs/MapSpriteManager_back", "Sprite/Vertex Colored"},
        {"SMs/MapSpriteManager_front", "Sprite/Vertex Colored"},
        {"SMs/GlowSpriteManager", "Particles/Additive"},
    };
    for (const auto& [path, shader] : kShaders) {
        // A map need not have all four batches; a path that is not found is skipped.
        if (auto* batch = map.FindOptional<Renderer>(path)) batch->OwnMaterial().shader = shader;
    }
}

}  // namespace

void BattleMap::LoadMap() {
    const int32_t background = battle.CurrentStage().background;
    // Entered before the load and taken out again if it fails. After a success the entry stays
    // until DestroyMapResource removes it by background_, which is therefore set on success alone.
    Game::mapCache().Add(background);
    const auto model = ContentsManager::LoadExcepted<Template>(
        Format("Prefabs/MapSet/{0}/", background),
        AssetBundleManager::GetBundleObjectName("model", AssetBundleManager::PREFAB));
    if (!model) {
        Game::mapCache().Remove(background);
        return Log::Warning(Format("The map {0} is missing; the battle goes on without one.", background));
    }

    GameObject& map = model->Instantiate(battle.Root()->Find("MapSet"));
    map.name = std::to_string(background);
    GiveOwnMaterials(map);
    MapSelect(map);
    background_ = background;
}

void BattleMap::MapSelect(GameObject& map) {
    mapTransform = map;
    map.localPosition = {};
    mapRenderer = map.FindOptional<Renderer>("SMs/MapSpriteManager");
    mapSpineRenderer = map.FindOptional<Renderer>("1/MapSpine");
    // The layers are children named "1" to "5". A map may lack some of them; their entries stay
    // null, and MapScroll passes over them.
    for (size_t index = 0; index < scrollBackgroundList.size(); ++index)
        scrollBackgroundList[index] = map.FindOptional(std::to_string(index + 1));
    ReturnMapScroll();
}

void BattleMap::DestroyMapResource() {
    // Without a map there is no cache entry to remove, as LoadMap has already done so.
    if (!mapTransform) return;
    Game::mapCache().Remove(background_);
    // Textures are reached through the batches, so they have to be unloaded before the map object
    // is destroyed.
    mapTransform->ForEachInChildren<SpriteBatch>([](SpriteBatch& batch) {
        if (const auto& texture = batch.CurrentMaterial().mainTexture) ContentsManager::UnloadAsset(texture);
    });
    mapTransform->DestroyImmediate();
    ContentsManager::UnloadUnusedAssets();
}

GameObject* BattleMap::GetMapTransform() const {
    return mapTransform;
}

Renderer* BattleMap::GetMapRenderer() const {
    return mapRenderer;
}

Renderer* BattleMap::GetMapSpineRenderer() const {
    return mapSpineRenderer;
}

// --- Walking

void BattleMap::RequestScroll() {
    // A request during a walk changes nothing, so the distance covered so far is kept. It restarts
    // at 0 when no walk is running.
    if (!std::exchange(scroll, true)) scroll_distance = 0;
}

void BattleMap::MapScroll() {
    if (!scroll) return;
    const float step = scroll_speed * Game::avgFrameTime;
    for (int index = 0; index < std::ssize(scrollBackgroundList); ++index) {
        // Farther layers move less, which gives depth: the factor falls from 1 for index 0 to 0.2
        // for index 4. When the nearest has gone 340 units, the farthest has gone 68.
        if (GameObject* layer = scrollBackgroundList[index]) layer->localPosition.x -= step * (5 - index) * 0.2f;
    }
    if (Arrives(step, scroll_destination)) battle.SetState(BATTLE_STATE::ENEMY_APPEARANCE);
}

void BattleMap::CharacterScroll() {
    if (!scroll) return;
    const float step = tutorial_character_scroll_speed * Game::avgFrameTime;
    // The camp moves 1.2 times the counted step, so it has walked about 720 units when the
    // distance reaches 600.
    battle.lineup.heroCampObject->localPosition.x += 1.2f * step;
    if (!Arrives(step, tutorial_character_scroll_destination)) return;
    battle.motions.SetHeroSquadMotion(CHAR_ANI_STATE::CHAR_ANI_IDLE);
    battle.SetState(BATTLE_STATE::WAVE_MOVE);
}

// Adds the step and clears scroll once the destination is reached, so the caller enters the next
// state a single time per walk. The last step may overshoot. Taking the absolute value lets a
// negative speed arrive too.
bool BattleMap::Arrives(float step, float destination) {
    scroll_distance += step;
    scroll = std::abs(scroll_distance) < destination;
    return !scroll;
}

void BattleMap::ReturnMapScroll() {
    for (GameObject* layer : scrollBackgroundList) Hud::Move(layer, {});
}

// --- Guild battles

void BattleMap::MapScrollForGuildBattle() {
    Hud::Stop(mapTransform);
    // Other waves start no clip.
    if (battle.wave_num == 2 || battle.wave_num == 3)
        Hud::Play(mapTransform, Format("Map31_Wave{0}", battle.wave_num), WrapMode::Once);
    GameUI::ConditionDelayedAction(
        [owner = Ref(battle)] {
            // By the time the clip ends the battle may be gone or in another state; the bonus must
            // not open then.
            if (owner && owner->state == BATTLE_STATE::WAVE_MOVE_FOR_GUILD_BATTLE)
                owner->SetState(BATTLE_STATE::REWARD_WAVE_OPEN_BONUS);
        },
        [map = mapTransform] { return !Hud::IsPlaying(map); });
}

void BattleMap::GuildBattleMapSetting() {
    const float height = battle.WaveIndex() <= 1 ? 0 : -kGuildClimb;
    // Layers 3 to 5 are set, and the two nearest are left alone. Wave indexes 0 and 1 put them at
    // height 0, later ones at -835.
    for (GameObject* layer : std::span(scrollBackgroundList).subspan(2)) Hud::Move(layer, {0, height, 0});
}

}  // namespace gh
