#include "app/PopupStack.h"

#include <algorithm>
#include <ranges>
#include <utility>

#include "app/Game.h"
#include "engine/animation/Animation.h"
#include "engine/base/Log.h"
#include "engine/base/PerRun.h"
#include "engine/controls/UIManager.h"
#include "ui/AbstractTabPanel.h"
#include "ui/GameUI.h"
#include "ui/PopupPlacement.h"
#include "ui/PopupState.h"
#include "ui/widgets/AniEvent.h"

namespace gh {
namespace {

// An error in one popup's hook must not leave the stack half changed and the player without a screen to touch.
void RunHook(PopupState& popup, void (PopupState::*hook)()) {
    Guarded(popup.PrefabName(), [&] { (popup.*hook)(); });
}

// What covered the popup has stopped its clips, and a screen that waits for the end of one would wait for ever.
void EndCutClips(const Ref<GameObject>& root) {
    if (!root || !root->ActiveInHierarchy()) return;
    std::vector<Ref<AniEvent>> receivers;
    for (AniEvent* receiver : root->GetComponentsInChildren<AniEvent>()) receivers.emplace_back(receiver);
    for (const Ref<AniEvent>& receiver : receivers) {
        const auto* clips = receiver ? receiver->GetComponent<Animation>() : nullptr;
        if (clips && !clips->IsPlaying()) receiver->OnCompleted();
    }
}

void SetCovered(PopupState& popup, bool covered) {
    if (GameObject* root = popup.RootObj()) root->SetActive(!covered);
    if (!covered) GameUI::DelayedFrameAction([root = popup.popupRootObject] { EndCutClips(root); });
    RunHook(popup, covered ? &PopupState::Suspend : &PopupState::Resume);
}

}  // namespace

PopupStack& PopupStack::Instance() {
    return PerRun<PopupStack>();
}

void PopupStack::Push(PopupState& popup) {
    EndAside(popup);  // There is one object for each popup, and it is needed here.
    if (Contains(popup) || std::ranges::count(arriving_, &popup) > 0) return;
    popup.LoadRoot();  // First, so that a missing template changes nothing.
    Log::Info("Popup opened: " + popup.PrefabName());

    MakeWayFor(popup);
    entries_.push_back({&popup});
    RunHook(popup, &PopupState::SetUIText);
    if (Contains(popup)) {
        RunHook(popup, &PopupState::ShowRoot);
        RunHook(popup, &PopupState::Start);
    }
    if (announcedTop_ == &popup) announcedTop_ = nullptr;  // OnTop follows Start, whatever Start opened and closed.
    Settle();
    RaiseWhatStaysOnTop();
}

void PopupStack::Pop(PopupState& popup, bool immediately) {
    if (!Contains(popup)) return EndAside(popup);  // Its time may be over before the player comes back to it.
    Remove(popup, immediately);
    Settle();
}

void PopupStack::Clear(bool immediately) {
    while (PopupState* top = Top()) Remove(*top, immediately);
    Settle();
}

void PopupStack::Place(PopupState& popup, int indexFromTop) const {
    const int index = indexFromTop < 0 ? IndexOf(popup) : Count() - 1 - indexFromTop;
    if (index < 0 || !popup.RootObj()) return;
    popup.RootObj()->SetActive(true);
    PopupPlacement::Place(popup, index, popup.templatePosition_);
    PopupPlacement::PlaceBackdrop(index);
    PopupPlacement::ShowBackdrop(popup.bNotifyPopup);
}

void PopupStack::PutAllAside() {
    DemoteTop();
    const std::vector<Entry> leaving = std::exchange(entries_, {});
    for (const Entry& entry : leaving) aside_.push_back(entry.popup);
    for (auto entry = leaving.rbegin(); entry != leaving.rend(); ++entry) {
        if (!entry->covered) SetCovered(*entry->popup, true);
    }
    Settle();
}

void PopupStack::BringAllBack() {
    if (aside_.empty()) return;
    DemoteTop();
    for (PopupState* popup : std::exchange(aside_, {})) entries_.push_back({popup, true});
    Settle();
    RaiseWhatStaysOnTop();
}

bool PopupStack::IsAside(const PopupState& popup) const {
    return std::ranges::find(aside_, &popup) != aside_.end();
}

// The questions that lie on it are about it, and end first.
void PopupStack::EndAside(PopupState& popup) {
    const auto found = std::ranges::find(aside_, &popup);
    if (found == aside_.end()) return;
    const auto next = std::ranges::find_if(found + 1, aside_.end(), &PopupState::IsFullScreen);
    const std::vector<PopupState*> ending(found, next);
    aside_.erase(found, next);
    for (PopupState* each : std::views::reverse(ending)) EndAndRelease(*each, true);
}

void PopupStack::EndAllAside() {
    while (!aside_.empty()) EndAside(*aside_.back());
}

int PopupStack::IndexOf(const PopupState& popup) const {
    const auto entry = std::ranges::find(entries_, &popup, &Entry::popup);
    return entry == entries_.end() ? -1 : static_cast<int>(entry - entries_.begin());
}

// What the hooks of the others open meanwhile comes to lie under the newcomer, and what they close uncovers nothing.
void PopupStack::MakeWayFor(PopupState& newcomer) {
    arriving_.push_back(&newcomer);
    if (arriving_.size() == 1) DemoteTop();
    UpdateCovers();
    arriving_.pop_back();
}

void PopupStack::DemoteTop() {
    announcedTop_ = nullptr;
    if (PopupState* top = Top()) {
        top->SetControlUILayer_Modeless();
        RunHook(*top, &PopupState::OnNoTop);
    }
}

void PopupStack::RaiseWhatStaysOnTop() {
    const auto isOrdinary = [](const Entry& entry) { return !entry.popup->StaysOnTop(); };
    if (!arriving_.empty() || std::ranges::is_partitioned(entries_, isOrdinary)) return;
    DemoteTop();
    std::ranges::stable_partition(entries_, isOrdinary);
    Settle();
}

void PopupStack::Remove(PopupState& popup, bool immediately) {
    entries_.erase(entries_.begin() + IndexOf(popup));
    if (announcedTop_ == &popup) announcedTop_ = nullptr;
    Log::Info("Popup closed: " + popup.PrefabName());
    EndAndRelease(popup, immediately);
}

void PopupStack::EndAndRelease(PopupState& popup, bool immediately) {
    const Ref<GameObject> root = popup.popupRootObject;
    popup.StopObserving();
    popup.StopRoutines();
    RunHook(popup, &PopupState::UnLoadTexture);
    if (root) AbstractTabPanel::EndAllOf(*root);
    RunHook(popup, &PopupState::End);
    if (popup.RootObj() == root.get()) {
        popup.ReleaseRoot(immediately);
        popup.ForgetOpening();
    } else if (root) {
        root->Destroy();  // End has opened the popup anew, with another root.
    }
}

void PopupStack::Settle() {
    UpdateCovers();
    ArrangeDepths();
    if (!arriving_.empty()) return;
    if (std::exchange(hasShownBars_, !entries_.empty()) || hasShownBars_) ShowBars();
    AnnounceTop();
}

void PopupStack::ShowBars() const {
    for (auto entry = entries_.rbegin(); entry != entries_.rend(); ++entry) {
        if (entry->popup->bars) return entry->popup->bars->Show();
    }
    ScreenBars::ShowThoseOfGameState();
}

void PopupStack::UpdateCovers() {
    while (UpdateOneCover()) {
    }
}

// Corrects the topmost popup, or else the game state, that is covered and should not be, or the reverse. Answers
// whether there was one.
bool PopupStack::UpdateOneCover() {
    bool underFullScreen = std::ranges::any_of(arriving_, &PopupState::IsFullScreen);
    for (auto entry = entries_.rbegin(); entry != entries_.rend(); ++entry) {
        if (entry->covered != underFullScreen) {
            entry->covered = underFullScreen;
            SetCovered(*entry->popup, underFullScreen);
            return true;
        }
        underFullScreen |= entry->popup->IsFullScreen();
    }

    GameStateObject* state = Game::CurrentGSO();
    const bool wasCovered = coveredState_ == state;
    coveredState_ = underFullScreen ? state : nullptr;
    if (!state || wasCovered == underFullScreen) return false;
    Guarded("the game state", [&] { underFullScreen ? state->Suspend() : state->Resume(); });
    return true;
}

void PopupStack::ArrangeDepths() const {
    int underBar = -1;
    for (int index = 0; index < Count(); ++index) {
        PopupState& popup = *entries_[index].popup;
        PopupPlacement::Place(popup, index, popup.templatePosition_);
        if (popup.FillsDisplay()) underBar = index;
    }
    PopupPlacement::PlaceResourceBar(underBar);
    if (entries_.empty()) {
        PopupPlacement::ShowBackdrop(false);
    } else {
        PopupPlacement::PlaceBackdrop(Count() - 1);
    }
}

void PopupStack::AnnounceTop() {
    PopupState* top = Top();
    if (std::exchange(announcedTop_, top) == top || !top) return;
    UIManager::Instance().NoteChange();
    top->SetControlUILayer_ModelessUI();
    Place(*top, -1);
    RunHook(*top, &PopupState::OnTop);
}

}  // namespace gh
