#pragma once

#include "ui/ScreenPart.h"

namespace gh {

// Base of the three tabs of the pet screen.
class PetTabPanel : public ScreenComponent<> {
public:
    virtual void Init() = 0;  // Once, when the screen opens.
    virtual void Open() {
        Object().SetActive(true);
        UpdateUI();
    }
    void Hide() const { Object().SetActive(false); }
    virtual void Clear() {}  // When the screen closes.

    virtual void OnTop() {}
    virtual void OnNoTop() {}
    virtual void UpdateUI() = 0;
    virtual void GameLoop() {}  // Once a second, while it is shown.
};

}  // namespace gh
