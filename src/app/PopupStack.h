#pragma once

#include <vector>

namespace gh {

class GameStateObject;
class PopupState;

// The open popups, from the lowest to the top one. Only the top one takes touches, and a full-screen one hides what
// lies under it.
//
// Any hook of a popup may open and close popups in its turn. So every change only edits the list, and then UpdateCovers
// and AnnounceTop tell each popup what has become different for it.
class PopupStack {
public:
    static PopupStack& Instance();

    void Push(PopupState& popup);
    void Pop(PopupState& popup, bool immediately);
    void Clear(bool immediately);

    bool Contains(const PopupState& popup) const { return IndexOf(popup) >= 0; }
    PopupState* Top() const { return entries_.empty() ? nullptr : entries_.back().popup; }
    bool HasTopSettled() const { return announcedTop_ == Top(); }  // Not while its Start runs, before its OnTop.
    int Count() const { return static_cast<int>(entries_.size()); }
    // Shows the popup, and its backdrop, at the depth of a place in the stack; -1 is its own place.
    void Place(PopupState& popup, int indexFromTop) const;
    void ShowBars() const;  // Those of the topmost popup that has declared any, or else the game state's.

    // --- Popups that are put aside have not ended: they wait, hidden and suspended, to be brought back.

    void PutAllAside();
    void BringAllBack();
    bool IsAside(const PopupState& popup) const;
    void EndAside(PopupState& popup);
    void EndAllAside();

private:
    struct Entry {
        PopupState* popup;
        bool covered = false;  // Hidden and suspended.
    };

    int IndexOf(const PopupState& popup) const;
    void MakeWayFor(PopupState& newcomer);
    void DemoteTop();
    void RaiseWhatStaysOnTop();
    void Remove(PopupState& popup, bool immediately);
    static void EndAndRelease(PopupState& popup, bool immediately);

    void Settle();
    void UpdateCovers();
    bool UpdateOneCover();
    void ArrangeDepths() const;
    void AnnounceTop();

    std::vector<Entry> entries_;
    std::vector<PopupState*> aside_;     // From the lowest to the top one.
    std::vector<PopupState*> arriving_;  // Those for which the others are making way.
    PopupState* announcedTop_ = nullptr;
    GameStateObject* coveredState_ = nullptr;
    bool hasShownBars_ = false;  // For a popup.
};

}  // namespace gh
