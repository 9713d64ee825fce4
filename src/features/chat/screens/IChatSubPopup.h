#pragma once

#include "features/chat/ChatSubject.h"
#include "ui/ScreenPart.h"

namespace gh {

// A popup of the chat window. It is none of the game's popup stack: it lies hidden beside the window in
// Prefabs/Messenger, at its own depth, and is open while its object is active. The chat button and the back key close
// the foremost one.
class IChatSubPopup : public ScreenComponent<> {
public:
    // A line about this was touched. Answers whether the popup shows such things; then it has opened.
    virtual bool OpenFor(const ChatSubject& /*subject*/) { return false; }
    // As its own close button does.
    virtual void OnClose() { Object().SetActive(false); }

    bool IsOpen() const { return Object().ActiveSelf(); }
    float GetDepth() const { return Object().localPosition.z; }  // The smaller, the farther in front.
};

}  // namespace gh
