#pragma once

#include "engine/controls/POINTER_INFO.h"
#include "features/tutorials/TutorialType.h"
#include "lobby/VillageRules.h"
#include "lobby/icons/ISideIcon.h"

namespace gh {

// Takes up the tutorial of a feature that has just opened.
template <TutorialType tutorial>
class TutorialSideIcon : public ISideIcon {
    void OnTap() override {
        VillageRules::StartListedTutorial(tutorial);
        HideAllPanels();
    }
};

class BlackmarketTutorialSideIcon : public TutorialSideIcon<TutorialType::BlackMarket> {};
class PointmarketTutorialSideIcon : public TutorialSideIcon<TutorialType::PointMarket> {};
class ArtifactTutorialSideIcon : public TutorialSideIcon<TutorialType::Artifact> {};
class HardModeTutorialSideIcon : public TutorialSideIcon<TutorialType::HardMode> {};
class CardMakerTutorialSideIcon : public TutorialSideIcon<TutorialType::Card> {};

// Shows that a forced tutorial runs.
class ForcedTutorialSideIcon : public ISideIcon {
public:
    void OnButtonClicked(const POINTER_INFO& pointer) override {
        if (!pointer.IsTap()) return;
        VillageRules::PlayChoose();
        HideAllPanels();
    }
};

}  // namespace gh
