/*
 * Turns a named flow string into a list of clip indexes and plays them in a routine. Play looks
 * the flow up, stops the one before and starts PlayFlow, which adds the components, waits for each
 * clip and ends through Stop. currentFlowList doubles as the sign that something plays, so it has
 * to be filled before the routine starts and emptied when it ends. Stop is the one place that
 * undoes what AddComponents did.
 */
#include "ui/widgets/QFAnimationController.h"

#include <algorithm>
#include <utility>

#include "engine/animation/Animation.h"
#include "engine/animation/ParticleSystem.h"
#include "engine/assets/Resources.h"
#include "engine/base/Error.h"
#include "engine/scene/FieldList.h"
#include "engine/text/Parse.h"
#include "engine/text/Strings.h"
#include "ui/widgets/AniEvent.h"

namespace gh {
namespace {

const TemplateComponent<QFAnimationController> registered("QFAnimationController");

}  // namespace

void ReadValue(std::string_view text, AnimationFlowInfo& flow) {
    // Splits at the first colon: Open:0-1-L gives the name Open and the flow 0-1-L.
    const size_t colon = text.find(':');
    if (colon == std::string_view::npos) throw FormatError("a flow is written like Open:0-1-L");
    flow = {std::string(text.substr(0, colon)), std::string(text.substr(colon + 1))};
}

void QFAnimationController::Play(int flowIndex, Callback callback) {
    if (flowIndex >= 0 && flowIndex < std::ssize(flowList)) Play(flowList[flowIndex].name, std::move(callback));
}

void QFAnimationController::Play(std::string_view flowName, Callback callback) {
    if (animationClipList.empty() || flowName.empty()) return;
    // Parsed before anything is stopped, so that an unknown name leaves the present flow and its
    // callback alone.
    std::vector<int> flow = Parse_AnimationFlowString(GetFlowString(flowName));
    if (flow.empty()) return;
    // Has to come before the two assignments, because it clears the list and the callback.
    Stop(false);
    currentFlowList = std::move(flow);
    callbackAction = std::move(callback);
    // A flow without clips ends inside this call, and its callback may have started the next.
    if (const RoutineHandle routine = StartRoutine(PlayFlow()); routine.IsRunning()) currentCoroutine = routine;
}

void QFAnimationController::Stop(bool runCallback) {
    if (!IsPlaying()) return;
    currentFlowList.clear();
    currentAnimationClip = nullptr;
    std::exchange(currentCoroutine, nullptr).Stop();
    RemoveComponents();
    // The callback runs last and is taken out of its member first. It may therefore call Play, and
    // nothing here wipes the state of the new flow.
    if (const Callback callback = std::exchange(callbackAction, nullptr); runCallback && callback) callback();
}

std::string_view QFAnimationController::GetFlowString(std::string_view flowName) const {
    const auto flow = std::ranges::find(flowList, flowName, &AnimationFlowInfo::name);
    return flow == flowList.end() ? std::string_view() : flow->flowString;
}

// "2-L" becomes {2, -1}. Parts that are neither a number nor an L are dropped, and as "-"
// separates the parts, a negative index cannot be written.
std::vector<int> QFAnimationController::Parse_AnimationFlowString(std::string_view flowString) {
    std::vector<int> flow;
    for (const std::string& part : Strings::Split(flowString, '-')) {
        if (const auto index = TryParseNumber<int>(part)) flow.push_back(*index);
        if (part == "L" || part == "l") flow.push_back(kLoopMark);
    }
    return flow;
}

// None for a place that is not in the list, and for a loop mark that follows no clip.
std::shared_ptr<const AnimationClip> QFAnimationController::ClipAt(size_t position) const {
    // In {2, -1} place 1 is a mark and takes index 2 from place 0. A mark at place 0 keeps its own
    // -1, which the range check turns into none.
    const bool isLoop = currentFlowList[position] == kLoopMark && position > 0;
    const int index = currentFlowList[isLoop ? position - 1 : position];
    return index >= 0 && index < std::ssize(animationClipList) ? animationClipList[index] : nullptr;
}

Routine QFAnimationController::PlayFlow() {
    AddComponents();
    for (size_t i = 0; i < currentFlowList.size(); ++i) {
        const auto clip = ClipAt(i);
        if (!clip) continue;
        currentAnimationClip = clip;
        const bool loops = currentFlowList[i] == kLoopMark;
        // A flow such as 0-0-1 comes to the same clip twice, but it is added once.
        if (!currentAnimation->HasClip(clip->name)) currentAnimation->AddClip(clip);
        currentAnimation->SetWrapMode(loops ? WrapMode::Loop : WrapMode::Default);
        // The first place has no clip before it to fade from.
        if (useCrossFade && i > 0) {
            currentAnimation->CrossFade(clip->name);
        } else {
            currentAnimation->Play(clip->name);
        }
        // A looping clip does not end by itself, so waiting for it would hold up the places after
        // it. Only a loop at the last place is waited for, and that lasts until Stop.
        if (loops && i + 1 < currentFlowList.size()) continue;
        co_await Until([&] { return !currentAnimation->IsPlaying(clip->name); });
    }
    Stop(true);
}

void QFAnimationController::AddComponents() {
    currentAnimation = Object().AddComponent<Animation>();
    currentAnimation->SetIgnoreTimeScale(isTimeIndependentAnimation);
    if (isContainsAlphaBlend) Object().GetOrAddComponent<AniEvent>();
    if (!isTimeIndependentParticle) return;
    Object().ForEachInChildren<ParticleSystem>(
        [this](ParticleSystem& particles) {
            // Notes just the systems whose flag this call has changed, so that RemoveComponents
            // leaves alone those that ignored the time scale before.
            if (!std::exchange(particles.ignoreTimeScale, true)) realTimeParticles_.emplace_back(particles);
        },
        Inactive::Included);
}

void QFAnimationController::RemoveComponents() {
    // The particles may have been destroyed while the flow played, hence the test of each
    // reference.
    for (ParticleSystem* particles : std::exchange(realTimeParticles_, {})) {
        if (particles) particles->ignoreTimeScale = false;
    }
    if (auto* events = GetComponent<AniEvent>()) events->DestroyComponentImmediate();
    if (currentAnimation) currentAnimation->DestroyComponentImmediate();
}

void QFAnimationController::Start() {
    if (playOnStart) Play(0);
}

void QFAnimationController::Fields(FieldList& field) {
    field.Copied(animationClipList);
    field("flowList", flowList);
    field("isTimeIndependentAnimation", isTimeIndependentAnimation);
    field("isTimeIndependentParticle", isTimeIndependentParticle);
    field("isContainsAlphaBlend", isContainsAlphaBlend);
    field("useCrossFade", useCrossFade);
    field("playOnStart", playOnStart);
}

void QFAnimationController::ReadWords(std::span<const TemplateWord> words) {
    for (const TemplateWord& word : words) {
        if (word.key != "clips") word.Refuse();
        // The order written here gives the indexes that flows use: with
        // clips=Clips/Shake,Clips/Open, Shake is 0 and Open is 1.
        for (const std::string_view path : ListEntries(word.value)) {
            animationClipList.push_back(Resources::Load<AnimationClip>(path));
        }
    }
}

}  // namespace gh
