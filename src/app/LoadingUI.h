#pragma once

#include "app/GameStateId.h"

namespace gh {

// The screen that covers a scene load: a tip, a bar and its percentage.
class LoadingUI {
public:
    static void ShowLoading(GAME_STATE next);
    static void SetProgrss(float value, float fileValue = 0);  // From 0 to 1.
    static void HideLoading();
    static bool IsShown();
};

}  // namespace gh
