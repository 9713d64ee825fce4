#pragma once

#include <functional>
#include <string>
#include <vector>

#include "features/parties/SimplePartySlot.h"
#include "ui/ScreenPart.h"

namespace gh {

class SimplePartyUI;

// The enemies of a battle, as its party screen shows them: one wave at a time, chosen by tabs and arrows. Its children
// "PartyDeck_BATTLE_1" and so on are the views of the waves.
//
//     Defence_Party   .enemy-waves EnemyWaves
class EnemyWaves : public ScreenComponent<> {
public:
    using Wave = std::vector<SimplePartySlot>;

    std::function<bool()> mayTurn;  // Asked before another wave is shown; a screen may close by it.

    void Show(std::vector<Wave> waves);      // From the first on.
    void BindTabs(std::string_view folder);  // Its children "Tab_BATTLE_1" and so on.
    void SetUILock(bool locked);
    void End();

    int Current() const { return current_; }
    SimplePartyUI* ViewOf(int wave) const;  // None without such a view.

private:
    void Choose(int wave);
    void Step(int by);
    void MarkCurrent() const;

    std::string tabs_;
    int count_ = 0, current_ = 0;
    bool isLocked_ = false;
};

}  // namespace gh
