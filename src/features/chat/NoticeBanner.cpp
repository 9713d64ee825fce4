#include "features/chat/NoticeBanner.h"

#include "engine/animation/Animation.h"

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
        SetText("Body/Text", waiting_.front());
        waiting_.pop_front();
        body.Object().SetActive(true);
        body.Play("On");
        co_await RealSeconds(realSeconds);
        body.Play("Off");
        co_await Until([&body] { return !body.IsPlaying(); });
        body.Object().SetActive(false);
        co_await NextFrame();
    }
}

}  // namespace gh
