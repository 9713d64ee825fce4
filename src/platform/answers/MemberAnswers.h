#pragma once

#include "platform/answers/AbstractVaneCallback.h"

namespace gh {

// Whether a member is signed in on this device. The start-up goes on from here.
class VaneRegistered : public AbstractVaneCallback {
    bool IsComplete() const override;
    void OnSuccess() override;
    void OnError() override;
};

// A member has logged in; the profile is asked for next.
class VaneAuth : public AbstractVaneCallback {
    bool IsComplete() const override;
    void OnSuccess() override;
    void OnError() override;
};

// The member's own profile: the last step before the game server's login, or the end of a dialog that changed it.
class VaneUserMe : public AbstractVaneCallback {
    bool IsComplete() const override;
    void OnSuccess() override;
};

// These two dialogs end by being closed, and tell nothing of what the player did in them.
class VaneEditProfilePicture : public AbstractVaneCallback {
    void OnError() override;
};

class VaneEditFB : public VaneEditProfilePicture {};

// The session ends, whatever the platform says.
class VaneLogout : public AbstractVaneCallback {
    void destroy() override;
};

}  // namespace gh
