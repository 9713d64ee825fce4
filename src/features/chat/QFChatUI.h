#pragma once

#include "engine/base/Pending.h"
#include "engine/scene/Component.h"

namespace gh {

// The chat window, and the chat notices that float over other screens.
class QFChatUI : public Component {
public:
    static QFChatUI* Instance() {
        Pending("QFChatUI::Instance");
        return nullptr;
    }
    static bool IsWindowOpen() {
        const QFChatUI* chat = Instance();
        return chat && chat->Object().ActiveSelf();
    }

    // Whether notices may float over the present screen.
    bool IsChatPopupUI() const {
        Pending("QFChatUI::IsChatPopupUI");
        return false;
    }
    void UpdateNotifyFrame() { Pending("QFChatUI::UpdateNotifyFrame"); }
    void UpdateMessagePool() { Pending("QFChatUI::UpdateMessagePool"); }
    void RemoveAllNotify() { Pending("QFChatUI::RemoveAllNotify"); }
};

}  // namespace gh
