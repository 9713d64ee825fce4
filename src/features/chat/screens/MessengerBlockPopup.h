#pragma once

#include "features/chat/screens/IChatSubPopup.h"

namespace gh {

// The players whose lines this account does not see, and the way to see them again.
class MessengerBlockPopup : public IChatSubPopup {
public:
    void OnOpen();

private:
    void Show();
    void Unblock(int64_t userId);
};

}  // namespace gh
