/*
 * Puts a hero's figure on a stage in a given costume, and opens the skill preview for such a pair.
 * Neither changes the hero passed in, so costumes the player does not own can be shown as well.
 */
#include "features/costumes/screens/CostumeFigure.h"

#include <string>

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/presentation/UnitActor.h"
#include "battle/preview/SkillPreviewPopupState.h"
#include "core/UtilScene.h"
#include "features/costumes/CostumeManager.h"
#include "features/costumes/QFCostumeInstance.h"
#include "features/heroes/screens/sheet/HeroModel.h"

namespace gh {
namespace {

// The figures of the lowest grades are small.
float LiftOf(const QFUnitInstance& hero) {
    return hero.quality_init() == 1 ? 20 : hero.quality_init() == 2 ? 10 : 0;
}

}  // namespace

void CostumeFigure::Show(HeroModel& model, const QFUnitInstance& hero, const QFCostumeInstance& costume,
                         ActorSetting setting, GameObject& stage) {
    // The figure's name records which costume it shows. Drawing the same costume again thus keeps
    // the present actor; renaming the object elsewhere would make it be built anew.
    const std::string name = std::to_string(costume.rsc_id);
    if (model.Actor() && model.Actor()->Object().name == name) return;
    GameObject& figure = model.Show(costume.ImgId(), setting, stage, LiftOf(hero)).Object();
    figure.name = name;
    if (figure.FindOptional("spr_manager_spine")) Util::SetLayer_ChildrenObjects(figure, Game::modelessLayer);
}

void CostumeFigure::PreviewSkill(const QFUnitInstance& hero, const QFCostumeInstance& costume) {
    // A temporary hero of the same kind wears the costume, so the player's own hero keeps its own.
    QFUnitInstance dressed;
    dressed.SetRSC_ID(hero.rsc_id);
    dressed.costume = CostumeManager::GetCostumeInstanceByRscId(costume.rsc_id);
    Game::Popup<SkillPreviewPopupState>().OpenSkillPreview(dressed, 1, hero.IsAdvanced());
}

}  // namespace gh
