#pragma once

#include <set>
#include <string>
#include <string_view>

#include "engine/scene/Component.h"

namespace gh {

// Receives the events of its object's clips.
class AniEvent : public Component {
public:
    // Whether code has added an event of this name before. From now on it has.
    bool AnimationEventAdded(std::string_view eventName) { return !addedEvents_.emplace(eventName).second; }

    void Hide_AllChildrenSpritesAndTextSprites_AnimationEvent();

    void Methods(MethodList& method) override;

private:
    std::set<std::string> addedEvents_;
};

}  // namespace gh
