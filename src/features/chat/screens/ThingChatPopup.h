#pragma once

#include <memory>
#include <utility>

#include "features/chat/screens/IChatSubPopup.h"

namespace gh {

// A popup of the chat window that shows what a touched line tells of. Its template has the style `.chat-info`.
class InfoChatPopup : public IChatSubPopup {
protected:
    void Open();       // Whatever it showed before.
    void JoinLayer();  // For parts that are made later.
};

// One that shows things of a class.
template <class Thing>
class ThingChatPopup : public InfoChatPopup {
public:
    bool OpenFor(const ChatSubject& subject) final {
        const auto* thing = std::get_if<std::shared_ptr<QFElementSO>>(&subject);
        auto shown = thing ? std::dynamic_pointer_cast<Thing>(*thing) : nullptr;
        if (!shown) return false;
        OpenPopup(std::move(shown));
        return true;
    }
    void OpenPopup(std::shared_ptr<Thing> thing) {
        thing_ = std::move(thing);
        Open();
        InitPopup();
        JoinLayer();
    }
    void OnClose() override {
        InfoChatPopup::OnClose();
        thing_ = nullptr;
    }

protected:
    virtual void InitPopup() = 0;

    std::shared_ptr<Thing> thing_;  // None while it is closed.
};

}  // namespace gh
