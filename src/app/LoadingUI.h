#pragma once

#include "app/GameStateId.h"
#include "engine/scene/Component.h"

namespace gh {

class ProgressBar;
class SpriteText;

// The screen that covers a scene load: a tip, a bar and its percentage. Popups stand in front of it, so that a loader's
// error dialog can be answered.
class LoadingUI : public Component {
public:
    static void ShowLoading(GAME_STATE next);
    static void SetProgrss(float value);  // From 0 to 1.
    static void HideLoading();

    void Fields(FieldList& field) override;

private:
    void SetShown(bool shown);

    Ref<GameObject> page_;
    Ref<SpriteText> tip_, percentage_;
    Ref<ProgressBar> bar_;
    int tipsShown_ = 0;
};

}  // namespace gh
