#pragma once

namespace gh {

class GameObject;
class HeroModel;
class QFCostumeInstance;
class QFUnitInstance;
enum class ActorSetting;

// A hero in a costume that need not be the hero's own.
namespace CostumeFigure {

void Show(HeroModel& model, const QFUnitInstance& hero, const QFCostumeInstance& costume, ActorSetting setting,
          GameObject& stage);
void PreviewSkill(const QFUnitInstance& hero, const QFCostumeInstance& costume);

}  // namespace CostumeFigure

}  // namespace gh
