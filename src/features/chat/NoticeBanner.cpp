#include "features/chat/NoticeBanner.h"

#include "engine/animation/Animation.h"
#include "engine/base/Time.h"
#include "engine/controls/Sprite.h"
#include "features/chat/QFChatUI.h"
#include "ui/ScreenNotice.h"
#include "ui/widgets/UIDynamicLabel.h"

namespace gh {
namespace {

const TemplateComponent<NoticeBanner> registered("NoticeBanner");

constexpr float kMargin = 6, kLine = 28;

}  // namespace

void NoticeBanner::Show(const std::vector<std::string>& texts, float realSeconds) {
    waiting_.insert(waiting_.end(), texts.begin(), texts.end());
    if (!IsShowing()) showing_ = StartRoutine(ShowAll(realSeconds));
}

Routine NoticeBanner::ShowAll(float realSeconds) {
    Animation& body = Get<Animation>("Body");
    const auto& notice = Get<ScreenNotice>("");
    for (; !waiting_.empty(); waiting_.pop_front()) {
        SetText("Body/Text", waiting_.front());
        auto& plate = Get<Sprite>("Body");
        plate.SetSize({plate.width,
                       kMargin + kLine * static_cast<float>(Get<UIDynamicLabel>("Body/Text").GetDisplayLineCount())});
        // Where it can't be seen it waits, and then goes on.
        float left = realSeconds;
        do {
            const bool isWelcome = QFChatUI::IsChatPopupUI(), wasShown = body.Object().ActiveSelf();
            body.Object().SetActive(isWelcome);
            if (isWelcome && !wasShown) body.Play("On");
            co_await NextFrame();
            if (isWelcome && notice.IsSeen()) left -= Time::UnscaledDeltaTime();
        } while (left > 0);
        body.Play("Off");
        co_await Until([&body] { return !body.IsPlaying(); });
        body.Object().SetActive(false);
        co_await NextFrame();
    }
}

}  // namespace gh
