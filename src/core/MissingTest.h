#pragma once

#include "engine/base/Ref.h"
#include "engine/scene/Component.h"

namespace gh {

class SpriteText;

// Components without behaviour, for developers to try templates with.
class MissingTest : public Component {};
class MissingTest2 : public Component {};

class MissingTest3 : public Component {
public:
    void Fields(FieldList& field) override;

    Ref<SpriteText> text;
};

}  // namespace gh
