#pragma once

#include "platform/answers/AbstractVaneCallback.h"

namespace gh {

// Other players' profile photos.
class VaneUsers : public AbstractVaneCallback {
    void OnSuccess() override;
    void destroy() override;
};

// An answer for which the friends screen has locked the input.
class AwaitedVaneCallback : public AbstractVaneCallback {
protected:
    void destroy() override;
};

// The player's friends on the platform, to be recommended as friends in the game.
class VaneFriends : public AwaitedVaneCallback {
    void OnSuccess() override;
};

// Whom the player has invited.
class VaneFBInvitation : public AwaitedVaneCallback {
    void OnSuccess() override;
    void OnError() override;
};

// Who invited the player last, and is due a reward.
class VaneFBReceivedInvite : public AwaitedVaneCallback {
    void OnSuccess() override;
};

// The id under which Facebook shows the player to this game.
class VaneFBUserMe : public AwaitedVaneCallback {
    void OnSuccess() override;
    void destroy() override;
};

}  // namespace gh
