#pragma once

#include "lobby/IconType.h"
#include "ui/ScreenPart.h"

namespace gh {

// Base of the icons at the sides of the village. Their handlers and timers end with them.
class ISideIcon : public ScreenComponent<> {
public:
    IconType type{};

    virtual void UpdateState();  // Overrides call it first: it binds the child "Button".
    virtual void OnButtonClicked(const POINTER_INFO& pointer);

    void Methods(MethodList& method) override;

protected:
    static bool IsFreeTap(const POINTER_INFO& pointer);  // A tap while no tutorial leads the player.
    static void HideAllPanels();

    virtual void OnTap() {}  // One that counts, after its sound.

    // --- For icons that count down: a step at once, and then every second
    virtual void UpdateByTimer() {}
    void StartTimer();
    void StopTimer();
};

}  // namespace gh
