/*
 * Puts objects at the place and on the layer of the modeless popups, and reads the marks that hang
 * directly below an icon.
 */
#pragma once

#include <string>
#include <string_view>

#include "app/Game.h"
#include "core/UtilScene.h"
#include "engine/controls/SpriteText.h"
#include "support/PlayerTest.h"
#include "ui/GameUI.h"

namespace gh {

// The seasoned player, with icons and lists where a popup would have them.
class IconTest : public SeasonedTest {
protected:
    // An object of these template words.
    static GameObject& Place(std::string_view words) { return Place(Make("Shown " + std::string(words))); }
    static GameObject& Place(GameObject& object) {
        object.SetPosition(GameUI::uiModelessPopupUIs()->Position());
        Util::SetLayer_ChildrenObjects(object, Game::modelessUILayer);
        return object;
    }

    // Finds "New" also as "New(Clone)", the name of an instantiated copy. Only direct children
    // count, the first match wins, and null means that there is none.
    static GameObject* MarkOn(const Component& icon, std::string_view name) {
        for (GameObject* child : icon.Object().Children()) {
            if (child->name == name || child->name == std::string(name) + "(Clone)") return child;
        }
        return nullptr;
    }

    // A missing mark gives a text, so a comparison fails with "no mark" instead of following a
    // null pointer.
    static std::string TextOn(const Component& icon, std::string_view mark, std::string_view label) {
        return MarkOn(icon, mark) ? MarkOn(icon, mark)->Get<SpriteText>(label).Text() : "no mark";
    }
};

}  // namespace gh
