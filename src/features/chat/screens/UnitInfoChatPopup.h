#pragma once

#include "features/chat/screens/ThingChatPopup.h"
#include "features/heroes/screens/sheet/HeroAccount.h"

namespace gh {

class QFUnitInstance;

// A hero of whom a line tells, and the way to what players think of that kind of hero.
class UnitInfoChatPopup : public ThingChatPopup<QFUnitInstance> {
public:
    void OnClose() override;

private:
    void InitPopup() override;
    void OnReview();

    HeroAccount account_;
};

// The grades that players have given a kind of hero.
class UnitGradeChatPopup : public InfoChatPopup {
public:
    void OnOpen(int32_t rscId);
};

}  // namespace gh
