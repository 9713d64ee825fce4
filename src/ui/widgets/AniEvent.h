#pragma once

#include <cstdint>
#include <functional>
#include <list>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/Component.h"

namespace gh {

class Graphic;

// Receives the events of its object's clips; Methods lists them all. When it starts it shows every sprite and text
// under its object.
//
//     Success   clip LevelUp 0.8 OnCompleted@0.8 AniEvent
//
//     success.Get<AniEvent>("").SetRoutine([this] { Close(); });
//     success.Get<Animation>("").Play("LevelUp");
class AniEvent : public Component {
public:
    using Callback = std::function<void()>;  // May be empty.

    static constexpr std::string_view BUFFICON_POOL_OBJ_NAME = "BuffIconPool";

    // What SetRoutine has set, and the ends that are still to come.
    Callback CompletedCallback, RoutineCompletedCallback;
    int RepeatCount = 0;

    // --- The ends of clips. Each setter replaces what it set before; a callback may set the next ones.
    // The callback runs at each of the next `count` ends (at least one), and the routine callback after the last.
    void SetRoutine(Callback callback, int count = 1, Callback routineCallback = {});
    void OnCompleted();
    void SetRoutineMulti(std::vector<Callback> callbacks);  // One for each event, in their order.
    void OnMultiCompleted();
    void SetToastAnimationCallback(Callback callback);
    void GuideToastAnimationOffCallback();

    // Whether code has added an event of this name before. From now on it has.
    bool AnimationEventAdded(std::string_view eventName) { return !animationEventNames.emplace(eventName).second; }

    // --- Colour changes. Sprites and texts are drawn with the colours that they have in that frame, so a change only
    // has to show them and to know how long it lasts.
    void StartColorChange();   // Until its clip has stopped. Shows what was under the object at the first call.
    void FinishColorChange();  // Also disables the component.
    void FinishColorChangeAndHide();
    void StartOutLineColorChange() { isOutLineAni_ = true; }
    void FinishOutLineColorChange() { isOutLineAni_ = false; }
    bool pumpIsRunning() const { return pump_.IsRunning(); }
    bool isOutLineAni() const { return isOutLineAni_; }
    void SetInvisibleSprites();

    void Prologue_Naration_7__OFF();  // Also when the player skips the prologue.

    void Start() override { StartColorChange(); }
    void Methods(MethodList& method) override;

private:
    Routine AniEventPump();
    void ScreenEvents(MethodList& method);
    void PrologueEvents(MethodList& method);
    void BattleEvents(MethodList& method);
    void OnPrologueSound(int number);
    void ShowNarration(char line, bool shown);

    uint32_t routinesSet_ = 0;  // Tells whether a callback has set another.
    std::list<Callback> multiCompletedCallback;
    Callback toastAnimationOffCallback;
    std::set<std::string> animationEventNames;

    std::vector<Ref<Graphic>> alphaBlendChilds_;
    bool hasGathered_ = false;
    RoutineHandle pump_;
    bool isOutLineAni_ = false;
    Ref<GameObject> m_narrationObj;
};

}  // namespace gh
