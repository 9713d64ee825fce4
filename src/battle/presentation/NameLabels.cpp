/*
 * Decides each frame which name labels show their words. Start gathers the buildings' signs once;
 * LateUpdate then fills a list of taken rectangles, first from those signs and then from the
 * labels, nearest first. All rectangles lie in the interface camera's space, so that both kinds
 * can be compared.
 */
#include "battle/presentation/NameLabels.h"

#include <algorithm>

#include "app/Game.h"
#include "engine/controls/Area.h"
#include "engine/controls/SpriteText.h"
#include "engine/text/Strings.h"
#include "engine/view/Camera.h"

namespace gh {
namespace {

// The place of something in the world, as the interface sees it.
Rect OverWorld(const Bounds& bounds) {
    const auto project = [](Vector3 corner) {
        return Game::guiCam->ScreenToWorldPoint(Game::fieldCam->WorldToScreenPoint(corner)).XY();
    };
    return Rect::Spanning(project(bounds.Min()), project(bounds.Max()));
}

}  // namespace

std::string NameLabels::InWords() const {
    std::vector<std::string> names;
    for (const GameObject* label : Object().Children())
        names.push_back(label->GetComponentInChildren<SpriteText>()->PlainText());
    return "Strolling about: " + Strings::Join(names, ", ");
}

void NameLabels::Start() {
    const GameObject* village = GameObject::FindInScenes("Village");
    if (village) village->ForEachInChildren<SpriteText>([&](SpriteText& sign) { signs_.emplace_back(sign); });
}

void NameLabels::LateUpdate() {
    if (!Game::guiCam || !Game::fieldCam) return;
    labels_.clear();
    taken_.clear();
    for (const Ref<SpriteText>& sign : signs_) {
        // Signs that are gone or not shown block nobody.
        if (sign && sign->IsShown()) taken_.push_back(OverWorld(sign->WorldBounds()));
    }
    for (int i = 0; i < Object().ChildCount(); ++i) labels_.push_back(&Object().Child(i));
    // The smallest z comes first and so wins its place.
    std::ranges::sort(labels_, {}, [](const GameObject* label) { return label->localPosition.z; });
    for (const GameObject* label : labels_) {
        // Texts of one label may overlap each other, so only rectangles taken before it are
        // compared.
        const auto others = static_cast<ptrdiff_t>(taken_.size());
        bool isFree = true;
        label->ForEachInChildren<SpriteText>([&](const SpriteText& text) {
            const Rect place = taken_.emplace_back(Flat(text.WorldBounds()));
            const auto liesOn = [&](const Rect& other) { return !place.Intersection(other).IsEmpty(); };
            isFree &= std::none_of(taken_.begin(), taken_.begin() + others, liesOn);
        });
        label->ForEachInChildren<SpriteText>([&](SpriteText& text) { text.hidden = !isFree; });
        // A hidden label gives its rectangles back, so it hides nobody behind it.
        if (!isFree) taken_.resize(others);
    }
}

}  // namespace gh
