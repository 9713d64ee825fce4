#include "features/heroes/screens/sheet/HeroModel.h"

#include <utility>

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/presentation/UnitActor.h"
#include "battle/presentation/ZORCharAnimation.h"

namespace gh {

UnitActor& HeroModel::Show(int32_t imgId, ActorSetting setting, GameObject& stage, float y) {
    Clear();
    m_actor = QFUnitInstance::CreateUnitActor_For_GUI_Costume(imgId, setting, /*hideAuras=*/true, /*hideBless=*/true);
    m_actor->GetCA()->SetAniState(CHAR_ANI_STATE::CHAR_ANI_IDLE);
    m_actor->Object().SetParentKeepLocal(&stage);
    m_actor->Object().localPosition = {0, y, -10};
    return *m_actor;
}

UnitActor* HeroModel::Actor() const {
    return m_actor;
}

void HeroModel::Clear() {
    Game::ClearUnitActor(std::exchange(m_actor, nullptr), /*freeAssets=*/true);
}

}  // namespace gh
