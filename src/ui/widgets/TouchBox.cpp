#include "ui/widgets/TouchBox.h"

#include "app/Game.h"
#include "engine/animation/Animation.h"
#include "engine/input/Input.h"
#include "ui/PopupState.h"

namespace gh {
namespace {

const TemplateComponent<TouchBox> registered("TouchBox");

}  // namespace

Routine TouchBox::Opened(int box) {
    const std::string chosen = Format("Icon_Box{0}", box);
    for (GameObject* picture : Get("Box").Children()) picture->SetActive(picture->name == chosen);
    co_await Played("Box_Comes");
    Player().Play("Box_Waits");
    co_await Until([this] { return IsTouched(); });
    co_await Played("Box_Opens");
    Player().Play("Box_Shines");
}

Routine TouchBox::Touched() {
    co_await Until([this] { return !Player().IsPlaying(); });
    SetActive("Text_Close", true);
    co_await Until([this] { return IsTouched(); });
}

Animation& TouchBox::Player() const {
    return Get<Animation>("");
}

Routine TouchBox::Played(std::string_view clip) {
    Player().Play(clip);
    co_await Until([this] { return !Player().IsPlaying(); });
}

bool TouchBox::IsTouched() const {
    const PopupState* front = Game::SubGameStateOBJECT();
    return Input::PrimaryWentUp() && Object().ActiveInHierarchy() &&
           (!front || !front->RootObj() || Object().IsChildOf(*front->RootObj()));
}

}  // namespace gh
