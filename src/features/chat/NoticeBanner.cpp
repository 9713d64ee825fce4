#include "features/chat/NoticeBanner.h"

#include "engine/animation/Animation.h"
#include "engine/base/Time.h"
#include "features/chat/QFChatUI.h"

namespace gh {
namespace {

const TemplateComponent<NoticeBanner> registered("NoticeBanner");

}  // namespace

void NoticeBanner::Show(const std::vector<std::string>& texts, float realSeconds) {
    waiting_.insert(waiting_.end(), texts.begin(), texts.end());
    if (!IsShowing()) showing_ = StartRoutine(ShowAll(realSeconds));
}

Routine NoticeBanner::ShowAll(float realSeconds) {
    Animation& body = Get<Animation>("Body");
    while (!waiting_.empty()) {
        co_await Until(QFChatUI::IsChatPopupUI);
        SetText("Body/Text", waiting_.front());
        body.Object().SetActive(true);
        body.Play("On");
        const double end = Time::ExactRealtime() + realSeconds;
        co_await Until([end] { return Time::ExactRealtime() >= end || !QFChatUI::IsChatPopupUI(); });
        if (Time::ExactRealtime() < end) {  // It is shown again later.
            body.Object().SetActive(false);
            continue;
        }
        waiting_.pop_front();
        body.Play("Off");
        co_await Until([&body] { return !body.IsPlaying(); });
        body.Object().SetActive(false);
        co_await NextFrame();
    }
}

}  // namespace gh
