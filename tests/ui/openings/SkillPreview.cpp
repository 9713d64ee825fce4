#include "../SampleOpening.h"
#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/preview/SkillPreviewPopupState.h"

namespace gh {
namespace {

const SampleOpening skillPreview(Game::SKILL_PREVIEW_POPUP_STATE, [] {
    QFUnitInstance hero;
    hero.SetRSC_ID(19004);
    Game::Popup<SkillPreviewPopupState>().OpenSkillPreview(hero, 1, false);
});

}  // namespace
}  // namespace gh
