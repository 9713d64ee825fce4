#include "ui/ScreenPart.h"

#include <string>
#include <utility>

#include "engine/base/Error.h"
#include "engine/controls/Control.h"
#include "engine/controls/SpriteText.h"
#include "ui/GameUI.h"
#include "ui/QFSound.h"
#include "ui/widgets/UIDynamicLabel.h"

namespace gh {

GameObject& ScreenPart::Root() const {
    if (!RootObj()) throw NullReferenceError("the screen is not shown");
    return *RootObj();
}

void ScreenPart::SetActive(std::string_view path, bool active) const {
    if (GameObject* object = Find(path)) object->SetActive(active);
}

void ScreenPart::SetText(std::string_view path, std::string_view text) const {
    ShowText(path, {}, text);
}

void ScreenPart::ShowText(std::string_view path, std::string_view key, std::string_view text) const {
    if (auto* anyScript = RootObj() ? RootObj()->FindOptional<UIDynamicLabel>(path) : nullptr) {
        anyScript->SetText(text);
    } else if (auto* label = Find<SpriteText>(path)) {
        label->localizedTextKey = key;
        label->SetText(text);
    }
}

void ScreenPart::BindTap(std::string_view path, Action action, std::string_view sound) const {
    auto* control = Find<Control>(path);
    if (!control) return;
    control->onInput.Clear();
    if (sound.empty() || !action) return control->OnTap(std::move(action));
    control->OnTap([action = std::move(action), sound = std::string(sound)](const POINTER_INFO& pointer) {
        if (action) QFSound::PlaySE(sound);
        action(pointer);
    });
}

void ScreenPart::BindClick(std::string_view path, Action action) const {
    BindTap(path, std::move(action), kClick);
}

void ScreenPart::BindInput(std::string_view path, Action action) const {
    if (auto* control = Find<Control>(path)) control->onInput.Set(std::move(action));
}

void ScreenPart::CloseFor(std::string_view path, std::string_view reason) const {
    auto* control = Find<Control>(path);
    if (!control) return;
    if (reason.empty()) {
        control->refusal = nullptr;
        return;
    }
    control->refusal = [reason = std::string(reason)] { GameUI::ToastPopupMessege(reason); };
}

void ScreenPart::CoverFor(std::string_view path, std::string_view reason) const {
    SetActive(path, !reason.empty());
    CloseFor(path, reason);
}

}  // namespace gh
