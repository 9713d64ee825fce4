#pragma once

namespace gh {

class GameObject;

// The buttons of the HUD, the goods bar and the buildings: what each calls, its label, and its lock.
namespace VillageControls {

void SetUp(GameObject& hud, GameObject& background);
void ShowBuildings(GameObject& background);  // Those of another player are scenery.
void Unbind(GameObject& hud);

}  // namespace VillageControls

}  // namespace gh
