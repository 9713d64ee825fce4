#pragma once

#include <functional>
#include <memory>

#include "features/equipment/FittingHeroes.h"
#include "ui/ScreenPart.h"

namespace gh {

class HeroManageTabPanel;
struct UnitIconInfo;

// The heroes whom a piece suits, beside that piece's mini popup. A tap on one of the player's own selects it in the
// hall.
//
//     FitUnits   off .fitting-heroes
class FitUnitsPopup : public ScreenComponent<> {
public:
    using Piece = std::shared_ptr<QFEquipmentInstance>;
    using Hero = FittingHeroes::Hero;

    void ShowPopup(HeroManageTabPanel& owner, const Piece& piece, std::function<void()> onClosed);
    // In any other screen, with a `.small-gear-sheet` that tells what the chosen one wears now.
    void ShowBeside(const Piece& piece, GameObject& wornSheet);
    void HidePopup();  // Keeps the switches for the next time.
    void ClearCloseCb() { m_closeCallback = {}; }
    void OnCloseButton();
    void ReleasePoolObject() const;

private:
    void ShowFor(const Piece& piece, std::function<void(const Hero&)> onHero, std::function<void()> onClosed = {});
    void Bind();
    void ShowSwitches() const;
    void SetFitHeroList(bool isFirst);
    void OnClassButton(FittingHeroes::Class heroClass);
    void MarkHero(UnitIconInfo& entry);
    void OnHero(UnitIconInfo& entry);
    void ShowWorn(const Hero& hero) const;  // By none, nothing.

    Piece m_item;
    Hero chosen_;  // Among the player's own.
    std::function<void(const Hero&)> onHero_;
    std::function<void()> m_closeCallback;
    Ref<GameObject> wornSheet_;
    FittingHeroes fitting_;
};

}  // namespace gh
