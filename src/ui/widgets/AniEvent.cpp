/*
 * Receives the named events of animation clips and turns them into calls. Methods offers each name
 * with its handler, and the prologue names only while none of the others has been found. The ends
 * of clips run callbacks that callers have set beforehand, kept in three independent places: a
 * counted routine, a queue and a single one for toasts. A colour change shows the gathered
 * graphics and starts a coroutine that lasts as long as the clip plays. The battle handlers reach
 * for the running battle and the field camera, and do nothing without them.
 */
#include "ui/widgets/AniEvent.h"

#include <iterator>
#include <utility>

#include "app/Game.h"
#include "battle/loop/Battle.h"
#include "battle/presentation/BonusMobCounter.h"
#include "battle/squads/BattleLogManager.h"
#include "core/UtilUI.h"
#include "engine/animation/Animation.h"
#include "engine/controls/Button.h"
#include "engine/scene/MethodList.h"
#include "engine/view/Camera.h"
#include "ui/GameUI.h"
#include "ui/QFSound.h"

namespace gh {
namespace {

const TemplateComponent<AniEvent> registered("AniEvent");

// The position counts, not the number in the name: event number n plays entry n - 1. The two agree
// up to 8, but 9 plays "p8.Impact_DragonEye_37Sec" and 12 plays the p10 sound, so a new entry in
// the middle would shift all that follow.
constexpr std::string_view kPrologueSounds[] = {
    "p1.Start_star_0sec",         "p2.Whoosh_star_4.5-5.0sec", "p3.Arrive_star_10.5Sec",
    "p4.PassBy_star_13Sec",       "p5.Appear_RuneBoard_16Sec", "p6.PutIn_Runex5_16~Sec",
    "p7.Appear_Monsterx4_26~Sec", "p8.Appear_Dragon_30Sec",    "p8.Impact_DragonEye_37Sec",
    "p9.Awake_Dragon_49Sec",      "p9.Beam_Volcano_39Sec",     "p10.Fly&Landing_Dragon_56Sec",
};

// The events that let the battle's action go on to its next step.
constexpr std::pair<std::string_view, void (ActionMovement::*)(bool)> kStepFlags[] = {
    {"OnEvent_Jump_start", &ActionMovement::SetJumpSatrt},
    {"OnEvent_Unit_Attack_SkillEffect_Row_start", &ActionMovement::SetASERowSatrt},
    {"OnEvent_Unit_Attack_SkillEffect_Col_start", &ActionMovement::SetASEColSatrt},
    {"OnEvent_Unit_Attack_SkillEffect_Front_start", &ActionMovement::SetASEFrontSatrt},
    {"OnEvent_Unit_Attack_SkillEffect_HeroCenter_start", &ActionMovement::SetASEHeroCenterSatrt},
    {"OnEvent_Unit_Attack_SkillEffect_Hero_start", &ActionMovement::SetASEHeroSatrt},
    {"OnEvent_Unit_Attack_SkillEffect_EnemyCenter_start", &ActionMovement::SetASEEnemyCenterSatrt},
};

void Run(const AniEvent::Callback& callback) {
    // Calling an empty std::function throws, and a Callback may be empty.
    if (callback) callback();
}

// White replaces whatever tint a clip has left on the graphic, also when it is being hidden.
void ShowInWhite(Graphic* graphic, bool shown) {
    if (!graphic) return;
    graphic->hidden = !shown;
    graphic->color = Color::White();
}

Animation* FieldCameraAnimation() {
    return Game::fieldCam ? Game::fieldCam->GetComponent<Animation>() : nullptr;
}

// Takes a fifth of full alpha away at 0, 0.05, 0.1, 0.15 and 0.2 seconds, so an opaque graphic
// goes 0.8, 0.6, 0.4, 0.2 and about 0. Each step subtracts from the alpha found at that moment.
void FadeOut(Ref<GameObject> item) {
    constexpr int kSteps = 5;
    constexpr float kStepSeconds = 0.05f;
    // The steps run after FadeOut has returned, so each holds its own Ref and checks that the item
    // still exists.
    const auto fade = [item] {
        if (!item) return;
        item->ForEachInChildren<Graphic>([](Graphic& graphic) { graphic.color.a -= 1.f / kSteps; }, Inactive::Included);
    };
    for (int step = 0; step < kSteps; ++step) GameUI::DelayedAction(fade, static_cast<float>(step) * kStepSeconds);
}

// The pool is looked up from the icon's grandparent. If there is no grandparent or no pool, the
// icon stays where it is.
void ReturnToBuffIconPool(GameObject& icon) {
    const GameObject* statusBar = icon.Parent() ? icon.Parent()->Parent() : nullptr;
    GameObject* pool = statusBar ? statusBar->Find(AniEvent::BUFFICON_POOL_OBJ_NAME) : nullptr;
    if (!pool) return;
    icon.SetParent(pool);
    icon.localPosition = {};
}

}  // namespace

// --- The ends of clips

void AniEvent::SetRoutine(Callback callback, int count, Callback routineCallback) {
    CompletedCallback = std::move(callback);
    RepeatCount = count;
    RoutineCompletedCallback = std::move(routineCallback);
    // A callback may set a routine equal to the old one; only this counter tells OnCompleted that
    // it is a new one.
    ++routinesSet_;
}

// With a count of 3, the first two ends leave 2 and 1 and return; the third leaves 0, clears the
// callback and runs the routine callback. A count of 0 or less still gives one run, since the
// count is lowered only after the callback.
void AniEvent::OnCompleted() {
    if (!CompletedCallback) return;
    const uint32_t routine = routinesSet_;
    Run(Callback(CompletedCallback));  // A copy, since it may replace itself.
    // If the callback has set another routine, RepeatCount already belongs to that one. Lowering
    // it here would use up an end that has not come yet.
    if (routine != routinesSet_ || --RepeatCount > 0) return;
    // Both callbacks are emptied before the last one runs, so that it can set a new routine
    // without losing it again.
    CompletedCallback = nullptr;
    Run(std::exchange(RoutineCompletedCallback, nullptr));
}

void AniEvent::SetRoutineMulti(std::vector<Callback> callbacks) {
    multiCompletedCallback.assign(std::make_move_iterator(callbacks.begin()), std::make_move_iterator(callbacks.end()));
}

void AniEvent::OnMultiCompleted() {
    if (multiCompletedCallback.empty()) return;
    // Taken out of the queue before it runs, because the callback may fill the queue anew.
    const Callback next = std::move(multiCompletedCallback.front());
    multiCompletedCallback.pop_front();
    Run(next);
}

void AniEvent::SetToastAnimationCallback(Callback callback) {
    toastAnimationOffCallback = std::move(callback);
}

void AniEvent::GuideToastAnimationOffCallback() {
    // Emptied first, so the callback runs once and may set the one for the next toast.
    Run(std::exchange(toastAnimationOffCallback, nullptr));
}

// --- Colour changes

void AniEvent::StartColorChange() {
    SetEnabled(true);
    // Gathering waits for the first call that finds the object active and is not repeated, so
    // graphics added later are not shown by the loop below.
    if (!hasGathered_ && Object().ActiveInHierarchy()) {
        Object().ForEachInChildren<Graphic>([this](Graphic& graphic) { alphaBlendChilds_.emplace_back(graphic); });
        hasGathered_ = true;
    }
    for (Graphic* graphic : alphaBlendChilds_) {
        // The list outlives what it refers to; graphics destroyed since the gathering are skipped.
        if (graphic) graphic->hidden = false;
    }
    // A second start replaces the running wait, so there is one at a time.
    pump_.Stop();
    pump_ = StartRoutine(AniEventPump());
}

// Has no effect of its own: that it is still running is what pumpIsRunning reports.
Routine AniEvent::AniEventPump() {
    // The clip is first looked at a frame later, so one that is started after this call in the
    // same frame is still waited for.
    co_await NextFrame();
    const Ref<Animation> animation = GetComponent<Animation>();
    // Ends at once without an Animation, or when it has been destroyed meanwhile. The reference
    // stays good across frames, since the local lives in the coroutine.
    co_await Until([&animation] { return !animation || !animation->IsPlaying(); });
}

void AniEvent::FinishColorChange() {
    pump_.Stop();
    isOutLineAni_ = false;
    SetEnabled(false);
}

void AniEvent::FinishColorChangeAndHide() {
    SetInvisibleSprites();
    FinishColorChange();
}

void AniEvent::SetInvisibleSprites() {
    Util::HideAllChildren_Of_SpriteAndText(Object(), true);
}

// --- The prologue

void AniEvent::OnPrologueSound(int number) {
    // Numbers count from 1; one outside the table plays nothing.
    if (number >= 1 && number <= std::ssize(kPrologueSounds)) QFSound::PlaySE(kPrologueSounds[number - 1]);
}

void AniEvent::ShowNarration(char line, bool shown) {
    if (!m_narrationObj) m_narrationObj = GameObject::FindInScenes("Narration");
    // The child's name is the single digit itself. A char has no terminating zero, hence the view
    // of length 1.
    if (GameObject* text = m_narrationObj ? m_narrationObj->Find({&line, 1}) : nullptr) text->SetActive(shown);
}

void AniEvent::Prologue_Naration_7__OFF() {
    ShowNarration('7', false);
    m_narrationObj = nullptr;
}

// --- The events

void AniEvent::Methods(MethodList& method) {
    method("OnCompleted", &AniEvent::OnCompleted);
    method("OnMultiCompleted", &AniEvent::OnMultiCompleted);
    method("GuideToastAnimationOffCallback", &AniEvent::GuideToastAnimationOffCallback);

    // Several event names lead to one method, because clips use different names for the same step.
    // The names must match those in the clips letter by letter.
    method("StartColorChange", &AniEvent::StartColorChange);
    method("ItemAniAlphaBlendStart_End_AnimationEvent", &AniEvent::StartColorChange);
    method("ItemAniAlphaBlendRecursuvelyStart_End_AnimationEvent", &AniEvent::StartColorChange);
    method("FinishColorChange", &AniEvent::FinishColorChange);
    method("OnlySpriteSetColor_Start_AnimationEvent", &AniEvent::FinishColorChange);
    method("ItemAniAlphaBlendFinish_End_AnimationEvent", &AniEvent::FinishColorChange);
    method("FinishColorChangeAndHide", &AniEvent::FinishColorChangeAndHide);
    method("StartOutLineColorChange", &AniEvent::StartOutLineColorChange);
    method("FinishOutLineColorChange", &AniEvent::FinishOutLineColorChange);
    method("Hide_Sprite_AnimationEvent", &AniEvent::SetInvisibleSprites);
    method("Hide_AllChildrenSpritesAndTextSprites_AnimationEvent", &AniEvent::SetInvisibleSprites);

    ScreenEvents(method);
    BattleEvents(method);
    // Skipped once a name has been found, which saves building the fourteen prologue names for it.
    if (!method.Found()) PrologueEvents(method);
}

void AniEvent::ScreenEvents(MethodList& method) {
    const auto deactivate = [this] { Object().SetActive(false); };
    method("CombatDamageNumberAni_End_AnimationEvent", deactivate);
    method("FinishedAnimationObjectSetInactive_End_AnimationEvent", deactivate);
    method("SideIconDisable", deactivate);
    method("SideIconEnable", [this] { Object().SetActive(true); });
    method("Hide_UI_Object_AnimationEvent", [this] {
        // Touches the graphics on the object itself, not those of its children.
        for (Graphic* own : Object().GetComponents<Graphic>()) ShowInWhite(own, false);
    });
    method("MenuBoardIn_End_AnimationEvent", [this] {
        ShowInWhite(Find<Button>("MenuopenButtonGroup/Menuopen Button"), false);
        ShowInWhite(Find<Button>("MenucloseButtonGroup/Menuclose Button"), true);
    });
    method("CardScaleUpAni_End_AnimationEvent", [this] {
        if (auto* animation = GetComponent<Animation>()) animation->Play("Card_magic_rotate");
    });
    method("SummonDisplayUI_ActivateHeroModel_AnimationEvent", [this] {
        if (GameObject* model = Object().FindOptional("07CharacterEF/HeroModel")) model->SetActive(true);
    });
    method("OnEvent_Enchant", [] { QFSound::PlaySE("General_Item_Consolidation"); });
    method("HiddenItemByOneSecond", [this] { FadeOut(Find("Item/sprite")); });
}

void AniEvent::BattleEvents(MethodList& method) {
    for (const auto& [event, raise] : kStepFlags) {
        // The handler keeps the pointer to the setter. It only raises the flag and does not lower
        // it again.
        method(event, [raise] {
            if (Battle* battle = Battle::Instance()) (battle->logManager.movement.*raise)(true);
        });
    }
    method("Finish_BuffIconOff", [this] { ReturnToBuffIconPool(Object()); });
    method("SetInvisible", [this] {
        const GameObject* parent = Object().Parent();
        if (auto* counter = parent ? parent->GetComponent<BonusMobCounter>() : nullptr) counter->SetVisible(false);
    });
    method("WorldBossEarthquakeAniCompleted", [] {
        if (Animation* camera = FieldCameraAnimation()) camera->Stop();
    });
    method("TutorialVizuzLandingQuake", [] {
        if (Animation* camera = FieldCameraAnimation()) camera->Play("CameraEarthquake_short");
    });
}

void AniEvent::PrologueEvents(MethodList& method) {
    method("OnPrologueSound", &AniEvent::OnPrologueSound);
    method("Prologue_Naration_7__OFF", &AniEvent::Prologue_Naration_7__OFF);
    for (char line = '1'; line <= '7'; ++line) {
        const std::string event = std::string("Prologue_Naration_") + line;
        // These handlers refer to local variables, so they may be called only while the call to
        // method lasts.
        method(event + "__ON", [&] { ShowNarration(line, true); });
        method(event + "__OFF", [&] { ShowNarration(line, false); });
    }
}

}  // namespace gh
