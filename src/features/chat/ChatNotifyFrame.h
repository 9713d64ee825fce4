#pragma once

#include <deque>
#include <vector>

#include "features/chat/ChatNotifyPopup.h"
#include "features/chat/ChatSubject.h"

namespace gh {

// The frame in which the newest lines of the chat float over the village and the battle, the oldest on top. How many
// there are, and whether they leave by themselves, is up to the player. Where a screen wants none, they wait, and are
// shown after it if they are still news.
class ChatNotifyFrame : public ScreenComponent<> {
public:
    static Ref<ChatNotifyFrame> Instance();  // In the common scene; none before that is there.

    void NotifyMessage(const NotifyInfo& news);
    void RemoveAllNotify();
    void UpdateMessagePool();
    void Clear();  // Forgets all of them.

    // --- After a change of the player's settings
    void RefreshChatLine();
    void SetDisplayChatLine();

    void Update() override;

private:
    static size_t MostLines();
    void Show(const NotifyInfo& news, bool isNew);
    void AddMessagePool(const NotifyInfo& news);
    void RestartTimers();
    void RemoveExcess();  // The oldest.

    // --- The frame's height and the lines' places follow them. `isAdd`: the last one is new.
    float HeightOf(size_t lines) const;  // Of so many, from the oldest on.
    void UpdateNotifyPosition(bool isAdd);
    void CompltedPopupFrame(bool isAdd);

    std::vector<Ref<ChatNotifyPopup>> notifies_;
    std::deque<NotifyInfo> _queNotify;
};

}  // namespace gh
