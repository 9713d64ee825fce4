#pragma once

#include "platform/answers/AbstractVaneCallback.h"

namespace gh {

// A new guest account; the game server's login follows.
class VaneGuestCreate : public AbstractVaneCallback {
    bool IsComplete() const override;
    void OnSuccess() override;
    void OnError() override;
};

// Whether the platform still knows the stored guest. If not, a new one is made.
class VaneGuestAuth : public AbstractVaneCallback {
    bool IsComplete() const override;
    void OnSuccess() override;
    void OnError() override;
};

// The member account that a guest has chosen to join; the game server checks it next.
class VaneGuestAcquireUID : public AbstractVaneCallback {
    bool IsComplete() const override;
    void OnSuccess() override;
    void OnError() override;
};

// The guest has become that member, who logs in at the title.
class VaneGuestBind : public AbstractVaneCallback {
    bool IsComplete() const override;
    void OnSuccess() override;
    void OnError() override;
};

}  // namespace gh
