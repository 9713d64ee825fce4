/*
 * Shows one wave of enemies at a time and lets tabs and arrows turn between them. Show fills the
 * views and starts at the first wave; BindTabs may follow it and relies on its count. Taps reach
 * Choose, arrows by way of Step, and MarkCurrent then brings views, tabs and arrows in line with
 * current_.
 */
#include "features/parties/screens/EnemyWaves.h"

#include "engine/animation/Animation.h"
#include "engine/controls/Button.h"
#include "engine/controls/RadioButton.h"
#include "features/parties/SimplePartyUI.h"
#include "ui/QFSound.h"

namespace gh {

namespace {
const TemplateComponent<EnemyWaves> registered("EnemyWaves");
}

// Waves count from 0 and children from 1, so wave 0 is PartyDeck_BATTLE_1. The loops here stop at
// the first null, so the children must be numbered without a gap.
SimplePartyUI* EnemyWaves::ViewOf(int wave) const {
    return Object().FindOptional<SimplePartyUI>(Format("PartyDeck_BATTLE_{0}", wave + 1));
}

void EnemyWaves::Show(std::vector<Wave> waves) {
    count_ = static_cast<int>(waves.size());
    current_ = 0;
    isLocked_ = false;
    // Walks the views, not the waves: with two waves and three views the third is given an empty
    // party, which clears what it showed before.
    for (int wave = 0; SimplePartyUI* view = ViewOf(wave); ++wave) {
        const float side = view->Get<Button>("02PartySlot/1/HeroIcon").Size().x;
        view->heroIconSize = {side, side};
        view->Init(/*hideReady=*/true, /*inverse=*/true);
        view->SetSimplePartyList(wave < count_ ? std::move(waves[wave]) : Wave());
        view->SetUI();
    }
    for (const auto& [arrow, step] : {std::pair("Button_Left", -1), std::pair("Button_Right", 1)}) {
        if (Object().FindOptional(arrow)) BindTap(arrow, [this, step] { Step(step); });
    }
    MarkCurrent();
}

void EnemyWaves::BindTabs(std::string_view folder) {
    tabs_ = folder;
    for (int wave = 0;; ++wave) {
        const std::string tab = Format("{0}/Tab_BATTLE_{1}", tabs_, wave + 1);
        if (!Object().FindOptional(tab)) break;
        // Tabs beyond the number of waves are hidden, so Show must have set count_ before.
        SetActive(tab, wave < count_);
        BindTap(tab, [this, wave] { Choose(wave); });
    }
    MarkCurrent();
}

void EnemyWaves::Step(int by) {
    // Steps past either end are dropped; the waves do not wrap around.
    if (current_ + by >= 0 && current_ + by < count_) Choose(current_ + by);
}

void EnemyWaves::Choose(int wave) {
    // mayTurn is asked last, only when the wave would really change, because asking may have
    // effects of its own.
    if (isLocked_ || wave == current_ || (mayTurn && !mayTurn())) return;
    QFSound::PlaySE(kChoose);
    current_ = wave;
    MarkCurrent();
}

void EnemyWaves::MarkCurrent() const {
    for (int wave = 0; const SimplePartyUI* view = ViewOf(wave); ++wave) view->Object().SetActive(wave == current_);
    if (!tabs_.empty()) Get<RadioButton>(Format("{0}/Tab_BATTLE_{1}", tabs_, current_ + 1)).SetValue(true);
    // Each arrow is paired with the wave where it ends: of three waves, 0 for the left and 2 for
    // the right. A single wave is both ends at once, so both arrows are disabled.
    for (const auto& [arrow, end] : {std::pair("Button_Left", 0), std::pair("Button_Right", count_ - 1)}) {
        if (!Object().FindOptional(arrow)) continue;
        const bool isAtEnd = current_ == end;
        SetActive(Format("{0}/Arrow_Black", arrow), isAtEnd);
        Get<Control>(arrow).SetControlIsEnabled(!isAtEnd);
        auto& hint = Get<Animation>(arrow);
        hint.Stop();
        if (!isAtEnd) hint.Play();
    }
}

void EnemyWaves::SetUILock(bool locked) {
    isLocked_ = locked;
    for (int wave = 0; SimplePartyUI* view = ViewOf(wave); ++wave) view->SetUILock(locked);
    for (int wave = 0; !tabs_.empty() && wave < count_; ++wave)
        Get<RadioButton>(Format("{0}/Tab_BATTLE_{1}", tabs_, wave + 1)).SetControlIsEnabled(!locked);
}

void EnemyWaves::End() {
    for (int wave = 0; SimplePartyUI* view = ViewOf(wave); ++wave) view->Destory();
    // An empty folder name means no tabs, so MarkCurrent and SetUILock leave them alone until
    // BindTabs is called again.
    tabs_.clear();
    mayTurn = {};
    count_ = 0;
}

}  // namespace gh
