/*
 * Draws the mark of a claimed reward and plays the effect that brings it. Show sets the mark and
 * the glow at once, while Stamp plans two later steps, a burst and then the check mark.
 */
#include "features/events/screens/AttendanceStamp.h"

#include "engine/scene/GameObject.h"
#include "net/QFServerManager.h"
#include "ui/GameUI.h"

namespace gh {
namespace {

const TemplateComponent<AttendanceStamp> registered("AttendanceStamp");

constexpr std::string_view kCheck = "Completed", kGlow = "particle_center_loop", kBurst = "particle_center_once";

}  // namespace

// Both variants must have the glow and the burst under the same names.
GameObject& AttendanceStamp::Effect() const {
    return Get(QFServerManager::IsChinaServerAndLanguage() ? "EF01_vorad" : "EF01");
}

void AttendanceStamp::Show(bool isRewarded, bool isLatest) {
    SetActive(kCheck, isRewarded);
    Effect().Get(kGlow).SetActive(isLatest);
}

// The player may look at another board meanwhile, or close them all.
void AttendanceStamp::Stamp(float delay) {
    // Each step first asks whether the stamp still exists, and does nothing if it is gone.
    const auto later = [mark = Ref<AttendanceStamp>(this)](void (AttendanceStamp::*step)()) {
        return [mark, step] {
            if (mark) (*mark.*step)();
        };
    };
    GameUI::DelayedAction(later(&AttendanceStamp::Burst), delay);
    // With a delay of 0.7, the burst starts at 0.7 seconds and gives way to the check mark at 1.5.
    GameUI::DelayedAction(later(&AttendanceStamp::Settle), delay + kSeconds);
}

void AttendanceStamp::Burst() {
    Effect().Get(kBurst).SetActive(true);
}

void AttendanceStamp::Settle() {
    Effect().Get(kBurst).SetActive(false);
    SetActive(kCheck, true);
}

}  // namespace gh
