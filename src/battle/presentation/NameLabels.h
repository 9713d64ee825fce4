#pragma once

#include <string>
#include <vector>

#include "engine/base/Math.h"
#include "engine/base/Ref.h"
#include "engine/words/Aside.h"
#include "engine/words/Told.h"

namespace gh {

class SpriteText;

// On the layer of the labels that stand over the village's heroes and pets. A label that would lie on a building's
// name, or on that of somebody further in front, shows no words. Who reads the screen is told of all at once, as they
// stroll about.
class NameLabels : public Aside, public Told {
public:
    std::string InWords() const override;

    void Start() override;
    void LateUpdate() override;

private:
    std::vector<Ref<SpriteText>> signs_;  // Of the buildings.
    std::vector<GameObject*> labels_;     // For the time of a call, as is the other.
    std::vector<Rect> taken_;
};

}  // namespace gh
