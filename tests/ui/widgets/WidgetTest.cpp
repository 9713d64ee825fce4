/*
 * Gives widget tests a fixed 1440x960 screen and builds their objects from template text, with the
 * whole tree put on the modeless UI layer.
 */
#include "WidgetTest.h"

#include "core/UtilScene.h"
#include "engine/assets/Resources.h"
#include "engine/device/Screen.h"
#include "engine/scene/Template.h"

namespace gh {

WidgetTest::WidgetTest() {
    Screen::SetSize(1440, 960);
    Step();
}

GameObject& WidgetTest::Show(std::string_view templateText) {
    const auto parsed = Template::Parse(templateText, "test", Resources::Load<Template>);
    GameObject& widget = parsed->Instantiate();
    Util::SetLayer_ChildrenObjects(widget, Game::modelessUILayer);
    return widget;
}

}  // namespace gh
