/*
 * Keeps the sprites of a batch together with each sprite's pointer back to it. Add and Remove
 * change both sides, so a sprite is in one batch at most. Add appends without regard to layers;
 * order comes from calling Sort.
 */
#include "engine/controls/SpriteBatch.h"

#include <algorithm>

#include "engine/controls/Sprite.h"
#include "engine/scene/FieldList.h"

namespace gh {
namespace {

const TemplateComponent<SpriteBatch> registered("batch");

}  // namespace

void SpriteBatch::Add(Sprite& sprite) {
    // Also when it is already in this batch: it then moves to the end instead of standing there
    // twice.
    Release(sprite);
    sprite.batch_ = this;
    sprites_.emplace_back(sprite);
}

void SpriteBatch::Remove(Sprite& sprite) {
    if (std::erase(sprites_, &sprite) > 0) sprite.batch_ = nullptr;
}

void SpriteBatch::Release(Sprite& sprite) {
    if (sprite.batch_) sprite.batch_->Remove(sprite);
}

// By insertion, which keeps the sprites of one layer in the order of adding.
void SpriteBatch::Sort() {
    // Sprites that are gone must go first, since layerOf reads through each reference.
    std::erase(sprites_, nullptr);
    const auto layerOf = [](const Ref<Sprite>& sprite) { return sprite->drawLayer; };
    for (auto next = sprites_.begin(); next != sprites_.end(); ++next) {
        // Layers 0, 2, 1 become 0, 1, 2: the 1 is rotated in before the 2.
        std::rotate(std::ranges::upper_bound(sprites_.begin(), next, layerOf(*next), {}, layerOf), next, next + 1);
    }
}

std::vector<Sprite*> SpriteBatch::Sprites() const {
    std::vector<Sprite*> alive(sprites_.begin(), sprites_.end());
    std::erase(alive, nullptr);
    return alive;
}

void SpriteBatch::Awake() {
    for (const GameObject* source : sources_) {
        if (source) source->ForEachInChildren<Sprite>([&](Sprite& sprite) { Add(sprite); }, Inactive::Included);
    }
}

void SpriteBatch::Fields(FieldList& field) {
    Renderer::Fields(field);
    field("of", sources_);
}

}  // namespace gh
