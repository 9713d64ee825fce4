#include "features/heroes/screens/sheet/HeroModel.h"

#include <algorithm>
#include <utility>

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/presentation/UnitActor.h"
#include "battle/presentation/ZORCharAnimation.h"
#include "engine/animation/SkeletonAnimation.h"
#include "ui/icons/IPoolingObject.h"

namespace gh {
namespace {

// Lets the figure go with its screen.
class Figure : public Component, public IPoolingObject {
public:
    void ReleaseObject() override { Game::ClearUnitActor(Object().GetComponent<UnitActor>(), /*freeAssets=*/true); }
};

}  // namespace

UnitActor& HeroModel::Show(int32_t imgId, ActorSetting setting, GameObject& stage, float y, bool isBlessed) {
    Clear();
    m_actor = QFUnitInstance::CreateUnitActor_For_GUI_Costume(imgId, setting, /*hideAuras=*/true, !isBlessed);
    m_actor->GetCA()->SetAniState(CHAR_ANI_STATE::CHAR_ANI_IDLE);
    m_actor->Object().SetParentKeepLocal(&stage);
    m_actor->Object().localPosition = {0, y, -10};
    m_actor->Object().GetOrAddComponent<Figure>();
    return *m_actor;
}

float HeroModel::HeightOf(const QFUnitInstance& hero) {
    constexpr int32_t kUsualGrade = 3;
    constexpr float kStep = 10;
    return kStep * static_cast<float>(std::max(kUsualGrade - hero.Row().quality, 0));
}

UnitActor* HeroModel::Actor() const {
    return m_actor;
}

void HeroModel::Play(std::initializer_list<CHAR_ANI_STATE> moves) const {
    SkeletonAnimation* figure = m_actor ? m_actor->GetSA() : nullptr;
    if (!figure) return;
    for (const CHAR_ANI_STATE& move : moves) {
        const std::string_view name = ZORCharAnimation::GetAnimationName(move);
        const bool isLast = &move == moves.end() - 1;
        &move == moves.begin() ? figure->SetAnimation(0, name, isLast) : figure->AddAnimation(0, name, isLast);
    }
}

void HeroModel::PlayNext() {
    using enum CHAR_ANI_STATE;
    constexpr CHAR_ANI_STATE m_animIndexList[] = {CHAR_ANI_IDLE, CHAR_ANI_WALK, CHAR_ANI_B_ATTACK, CHAR_ANI_CHEER,
                                                  CHAR_ANI_B_STUN};
    m_heroInfoAnimIndex = (m_heroInfoAnimIndex + 1) % std::ssize(m_animIndexList);
    Play({m_animIndexList[m_heroInfoAnimIndex]});
}

void HeroModel::Clear() {
    m_heroInfoAnimIndex = -1;
    Game::ClearUnitActor(std::exchange(m_actor, nullptr), /*freeAssets=*/true);
}

}  // namespace gh
