#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include "features/chat/ChatSubject.h"

#include "ui/ScreenPart.h"

namespace gh {

// What a floating line tells, and what it is about.
struct NotifyInfo {
    NotifyInfo(std::string_view text, ChatSubject subject);

    std::string message;
    ChatSubject data;
    int64_t startTime = 0;  // In the server's time.

    bool IsNotify() const;  // It is recent enough to be shown after a wait.
};

// One of the lines that float over the village and the battle. A touch opens the chat.
class ChatNotifyPopup : public ScreenComponent<> {
public:
    static constexpr float popupFrameHeight = 28;  // Of one line.

    void Init(const NotifyInfo& news);
    const NotifyInfo& Info() const { return *info; }
    float Height() const;  // A long text is broken into lines.

    void OnOpenAni();
    void StopEmoticonAni();

    // In real seconds. Without a time it stays until others push it out.
    void SetRemoveNotify(std::optional<float> time);
    bool IsDue() const;

private:
    void OnMsgTouch();

    std::optional<NotifyInfo> info;
    std::optional<double> removeTime_;
};

}  // namespace gh
