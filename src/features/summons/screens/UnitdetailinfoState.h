#pragma once

#include <functional>

#include "features/heroes/screens/sheet/HeroDisplay.h"
#include "features/heroes/screens/sheet/HeroModel.h"
#include "features/summons/GainSequence.h"
#include "ui/PopupState.h"

namespace gh {

struct Shop;

// A hero to present, and what comes after that.
struct HeroPresentation {
    std::shared_ptr<QFUnitInstance> unit;
    bool showParticle = true;  // It has just come or grown: it shines and makes its entrance.
    StatGains changedValues = {};
    int32_t unitMazePoint = 0, addUnitMazePoint = 0;  // The player's summon points, and those that it has brought.
    float preventClosing = 0;                         // For so many seconds, only the buttons close it.
    bool isTranscend = false;                         // It ends its entrance with a cheer, and says nothing.
    bool isMixed = false;                             // Neither does it after a mixing.
    bool bMaterialIsEvolutionMonster = false;         // That mixing has reached the highest grade at once.
    std::function<void()> next = {};                  // Once it is closed.

    // --- For a summoned one

    GainSequence* sequence = nullptr;  // It is one of these.
    const Shop* good = nullptr;        // The offer that can be bought once more.
    bool isByTicket = false;           // What ClassUpUIPopupState::oneMore tells of can be used once more.
};

// Presents a hero whom the player has just gained or made stronger.
class UnitdetailinfoState : public PopupWith<HeroPresentation> {
public:
    static constexpr auto kId = SUB_GAME_STATE::UNIT_DETAIL_INFO_STATE;

    UnitdetailinfoState();

    // When it is open already, the new hero takes the place of the last one.
    static void OpenPopup(HeroPresentation hero);
    static void InitTextTable();  // What heroes say.

    void SetBlessUnitGuideWait();  // Offers the explanation of blessings a second later, and stays open until then.

    void Start() override;
    void InputListener() override;
    void OnPressBackKey() override { OnCloseButton(); }
    void End() override;
    void LoadTexture() override;
    void UnLoadTexture() override;

private:
    void ShowHero();
    void ShowParticle() const;
    void MakeEntrance() const;
    void ShowMixMax() const;
    void ShowTranscendence() const;
    void ShowSeries() const;
    void ShowOneMore() const;

    void OnNextHeroInfoAnimation();
    void ShowUnitScript();
    void OnCloseButton();
    void OnSkipButton();

    HeroDisplay display_;
    HeroModel model_;
    int unitScriptIndex = 0;
    bool m_wasPressed = false;
    bool bWaitBless = false;
    double closableFrom_ = 0;  // In real time.
};

}  // namespace gh
