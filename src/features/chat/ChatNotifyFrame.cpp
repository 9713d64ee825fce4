#include "features/chat/ChatNotifyFrame.h"

#include <algorithm>

#include "app/AtLogout.h"
#include "app/ContentsManager.h"
#include "engine/animation/Tween.h"
#include "engine/controls/Sprite.h"
#include "engine/scene/Template.h"
#include "features/chat/QFChatUI.h"
#include "player/UserCommonData.h"
#include "player/UserDataManager.h"
#include "ui/GameUI.h"
#include "ui/ScreenNotice.h"

namespace gh {
namespace {

const TemplateComponent<ChatNotifyFrame> registered("ChatNotifyFrame");
const AtLogout forgetNotices([] {
    if (const Ref<ChatNotifyFrame> frame = ChatNotifyFrame::Instance()) frame->Clear();
});

constexpr float refreshTime = 1.5f, messageDelayTime = 10;  // Of the lines that leave one after another.

constexpr Vector3 kShut{1, 0, 1}, kOpen{1, 1, 1};
constexpr float kFold = 0.12f, kGrow = 0.2f, kShrink = 0.3f, kSlide = 0.3f;

}  // namespace

Ref<ChatNotifyFrame> ChatNotifyFrame::Instance() {
    const Ref<GameObject> root = GameUI::uiCommonUI();
    return root ? root->Find<ChatNotifyFrame>("NoticePopupFrame") : nullptr;
}

size_t ChatNotifyFrame::MostLines() {
    return static_cast<size_t>(std::clamp(UserDataManager::CommonData().chatLine(), 1, UserCommonData::_chatLineMax));
}

// --- The lines

void ChatNotifyFrame::NotifyMessage(const NotifyInfo& news) {
    Show(news, /*isNew=*/true);
}

void ChatNotifyFrame::Show(const NotifyInfo& news, bool isNew) {
    if (!QFChatUI::IsChatPopupUI()) return AddMessagePool(news);
    const auto model = ContentsManager::Load<Template>("Prefabs/NoticePopup");
    if (!model) return;

    for (const auto& shown : notifies_) shown->StopEmoticonAni();

    GameObject& line = model->Instantiate(&Object());
    line.SetActive(false);
    notifies_.emplace_back(line.Get<ChatNotifyPopup>(""))->Init(news);
    RemoveExcess();
    RestartTimers();
    UpdateNotifyPosition(isNew);
}

// They leave one by one, the oldest first.
void ChatNotifyFrame::RestartTimers() {
    const bool isStaying = UserDataManager::CommonData().chatDisplay();
    for (size_t line = 0; line < notifies_.size(); ++line) {
        const float ahead = refreshTime * static_cast<float>(notifies_.size() - line) - 1;
        notifies_[line]->SetRemoveNotify(isStaying ? std::nullopt : std::optional(messageDelayTime - ahead));
    }
}

void ChatNotifyFrame::Update() {
    if (notifies_.empty()) return;
    if (!Get<ScreenNotice>("").IsSeen()) return RestartTimers();
    const auto gone = std::erase_if(notifies_, [](const Ref<ChatNotifyPopup>& line) {
        if (!line->IsDue()) return false;
        line->Object().Destroy();
        return true;
    });
    if (gone > 0) UpdateNotifyPosition(/*isAdd=*/false);
}

void ChatNotifyFrame::AddMessagePool(const NotifyInfo& news) {
    if (_queNotify.size() > MostLines()) _queNotify.pop_front();
    _queNotify.emplace_back(news.message, news.data);
}

void ChatNotifyFrame::RemoveAllNotify() {
    for (const auto& line : notifies_) {
        AddMessagePool(line->Info());
        line->Object().Destroy();
    }
    notifies_.clear();
    Tween::StopAll(Object());
    Object().localScale = kShut;
}

void ChatNotifyFrame::UpdateMessagePool() {
    for (const NotifyInfo& news : std::exchange(_queNotify, {})) {
        if (news.IsNotify()) Show(news, /*isNew=*/false);
    }
}

void ChatNotifyFrame::Clear() {
    RemoveAllNotify();
    _queNotify.clear();
}

void ChatNotifyFrame::RefreshChatLine() {
    while (_queNotify.size() > MostLines()) _queNotify.pop_front();
    RemoveExcess();
    UpdateNotifyPosition(/*isAdd=*/false);
}

void ChatNotifyFrame::SetDisplayChatLine() {
    RestartTimers();
}

// A long one takes the room of several.
void ChatNotifyFrame::RemoveExcess() {
    const float most = ChatNotifyPopup::popupFrameHeight * static_cast<float>(MostLines());
    while (notifies_.size() > 1 && HeightOf(notifies_.size()) > most) {
        notifies_.front()->Object().Destroy();
        notifies_.erase(notifies_.begin());
    }
}

// --- The frame

float ChatNotifyFrame::HeightOf(size_t lines) const {
    float height = 0;
    for (size_t line = 0; line < lines; ++line) height += notifies_[line]->Height();
    return height;
}

void ChatNotifyFrame::UpdateNotifyPosition(bool isAdd) {
    Tween::StopAll(Object());
    if (notifies_.empty()) return Tween::ScaleTo(Object(), kShut, {.duration = kFold, .ignoreTimeScale = true});
    if (Object().localScale.y < 1) Object().localScale = kOpen;

    auto& frame = Get<Sprite>("");
    const float height = HeightOf(notifies_.size());
    if (notifies_.size() == 1 && isAdd) frame.height = height;
    if (frame.height == height) return CompltedPopupFrame(isAdd);
    TweenOptions change{.duration = isAdd ? kGrow : kShrink, .ignoreTimeScale = true};
    if (isAdd) change.onComplete = [this] { CompltedPopupFrame(/*isAdd=*/true); };
    Tween::Value(Object(), frame.height, height, [&frame](float now) { frame.height = now; }, change);
    if (!isAdd) CompltedPopupFrame(/*isAdd=*/false);
}

void ChatNotifyFrame::CompltedPopupFrame(bool isAdd) {
    for (size_t line = 0; line < notifies_.size(); ++line) {
        GameObject& object = notifies_[line]->Object();
        const bool isNew = isAdd && line + 1 == notifies_.size();
        const Vector3 place{0, -(HeightOf(line) + HeightOf(line + 1)) / 2, 0};
        object.SetActive(true);
        if (isNew) {
            object.localPosition = place;
            notifies_[line]->OnOpenAni();
        } else {
            Tween::MoveTo(object, place, {.duration = kSlide, .ignoreTimeScale = true});
        }
    }
}

}  // namespace gh
