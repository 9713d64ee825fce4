#include "features/chat/ChatNotifyPopup.h"

#include <utility>

#include "engine/animation/Animation.h"
#include "engine/base/Time.h"
#include "engine/controls/Button.h"
#include "engine/scene/ComponentKind.h"
#include "engine/words/Says.h"
#include "features/chat/ChatText.h"
#include "features/chat/GameUIChat.h"
#include "features/chat/QFChatUI.h"
#include "net/QFNetwork.h"
#include "ui/widgets/UIDynamicLabel.h"

namespace gh {
namespace {

const TemplateComponent<ChatNotifyPopup> registered("ChatNotifyPopup");

constexpr int64_t kNewsSeconds = 10;
constexpr std::string_view kBox = "UI_NoticeBox540x32", kText = "UI_NoticeBox540x32/Text";

}  // namespace

NotifyInfo::NotifyInfo(std::string_view text, ChatSubject subject)
    : message(text), data(std::move(subject)), startTime(QFNetwork::EstimatedCurrentServerTime()) {}

bool NotifyInfo::IsNotify() const {
    return QFNetwork::EstimatedCurrentServerTime() - startTime < kNewsSeconds;
}

void ChatNotifyPopup::Init(const NotifyInfo& news) {
    info = news;
    auto& text = Get<UIDynamicLabel>(kText);
    text.SetEmoticonText(UIDynamicLabel::IsEmoticonMaxStr(news.message));
    Says::On(text.Object(), ChatText::InWords(text.SpokenText()));
    auto& box = Get<Button>(kBox);
    box.data = news.data;
    box.SetSize({box.width, Height()});
    BindTap(kBox, &ChatNotifyPopup::OnMsgTouch);
}

float ChatNotifyPopup::Height() const {
    return popupFrameHeight * static_cast<float>(Get<UIDynamicLabel>(kText).GetDisplayLineCount());
}

void ChatNotifyPopup::OnOpenAni() {
    Get<Animation>("").Play("NoticePopupAni");
}

void ChatNotifyPopup::StopEmoticonAni() {
    Get<UIDynamicLabel>(kText).StopAni();
}

void ChatNotifyPopup::SetRemoveNotify(std::optional<float> time) {
    removeTime_ = time ? std::optional(Time::ExactRealtime() + *time) : std::nullopt;
}

bool ChatNotifyPopup::IsDue() const {
    return removeTime_ && Time::ExactRealtime() >= *removeTime_;
}

void ChatNotifyPopup::OnMsgTouch() {
    if (!QFChatUI::IsWindowOpen()) GameUI::ChattingButton();
}

}  // namespace gh
