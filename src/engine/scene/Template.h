#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string_view>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/scene/GameObject.h"

namespace gh {

// A tree of objects, read from a text, of which instances are made: a screen, a list row, a model, a scene. Its own
// objects are in no scene and never wake. content/ui/README.md tells the form of the text.
class Template : public Asset {
public:
    // Gives the template that `use=PATH` names, or none.
    using Resolver = std::function<std::shared_ptr<const Template>(std::string_view path)>;

    // A mistake raises a FormatError that begins with "fileName:line: ". The template is named after its first root.
    static std::shared_ptr<Template> Parse(std::string_view text, std::string_view fileName,
                                           const Resolver& resolve = {});

    const GameObject& Root() const { return *roots_.front(); }
    bool FitsDisplay() const { return displayRoom_.has_value(); }  // It was laid out for one shape of display,
    bool IsUpToDate() const override;                              // and this may have changed.

    // An instance of the first root, named "...(Clone)", at the local place that the template gives it.
    GameObject& Instantiate(GameObject* parent = nullptr) const { return Root().Instantiate(parent); }

    // Instances of all roots under their own names, which wake when all of them are there.
    std::vector<GameObject*> InstantiateAsScene(SceneId scene) const;

private:
    std::vector<std::unique_ptr<GameObject>> roots_;
    std::optional<Vector2> displayRoom_;  // None when it fits all displays.
};

}  // namespace gh
