#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "engine/animation/Animation.h"
#include "engine/input/Input.h"
#include "ui/PopupState.h"

namespace gh {

// Base of the popups that celebrate something: they play a clip, and a moment later a touch anywhere closes them. The
// line /Text_Close .touch-hint of the template says so then.
//
//     SetText("Popup/Text_Title", given.title);
//     Present("Popup", "Popup_ArenaBonus");
template <class Record>
class PresentationPopup : public PopupWith<Record> {
public:
    void InputListener() override {
        if (Input::PrimaryWentUp()) Leave();
    }
    void OnPressBackKey() override { Leave(); }

protected:
    // Then goes on with the other clip, if there is one.
    void Present(std::string_view path, std::string clip, std::string loop = {}) {
        canClosePopup = false;
        this->StartRoutine(Play(std::string(path), std::move(clip), std::move(loop)));
    }
    virtual std::function<void()> TakeNext() { return {}; }  // What follows once it has closed.

private:
    void Leave() {
        if (canClosePopup) this->CloseAndRun(TakeNext());
    }

    Routine Play(std::string path, std::string clip, std::string loop) {
        constexpr float kPause = 1.5f;
        auto& player = this->template Get<Animation>(path);
        player.Play(clip);
        co_await Seconds(player.State(clip)->Length());
        if (!loop.empty()) player.Play(loop);
        co_await Seconds(kPause);
        canClosePopup = true;
        this->SetActive("Text_Close", true);
    }

    bool canClosePopup = false;
};

}  // namespace gh
