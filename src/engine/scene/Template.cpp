/*
 * Reads a template's object trees from text and places copies of them in a scene.
 */
#include "engine/scene/Template.h"

#include "engine/device/Screen.h"
#include "engine/scene/TemplateReader.h"
#include "engine/scene/TreeCopy.h"
#include "engine/scene/World.h"

namespace gh {

std::shared_ptr<Template> Template::Parse(std::string_view text, std::string_view fileName, const Resolver& resolve) {
    auto parsed = std::make_shared<Template>();
    TemplateReader reader(fileName, resolve);
    parsed->roots_ = reader.Read(text);
    // Only a tree that was laid out for the display remembers the room it had; any other stays up
    // to date whatever the display becomes.
    if (reader.FitsDisplay()) parsed->displayRoom_ = Screen::Room();
    parsed->name = parsed->Root().name;
    return parsed;
}

bool Template::IsUpToDate() const {
    return !displayRoom_ || *displayRoom_ == Screen::Room();
}

std::vector<GameObject*> Template::InstantiateAsScene(SceneId scene) const {
    World& world = World::Get();
    std::vector<GameObject*> instances;
    for (const auto& root : roots_) {
        instances.push_back(&world.top->Adopt(TreeCopy::Of(*root)));
        instances.back()->scene_ = scene;
    }
    // Settling waits until every root is adopted and has its scene, so nothing wakes among half of
    // them.
    world.Settle(*world.top);
    return instances;
}

}  // namespace gh
