#include "lobby/CostEnergy.h"

#include <cmath>

#include "battle/loop/Battle.h"
#include "core/UtilScene.h"
#include "engine/animation/Animation.h"
#include "engine/controls/Control.h"
#include "engine/scene/ComponentKind.h"
#include "player/QFGoodsTypeInstance.h"
#include "ui/GameUI.h"
#include "ui/ScreenPart.h"

namespace gh {
namespace {

const TemplateComponent<CostEnergy> registered("CostEnergy");

constexpr std::pair<CostEnergy::ENERGY_TYPE, std::string_view> kCostIcons[] = {
    {CostEnergy::ENERGY_TYPE::ENERGY, "Icon/Energy"},
    {CostEnergy::ENERGY_TYPE::BATTLE_POINT, "Icon/BattlePoint"},
    {CostEnergy::ENERGY_TYPE::FARMING_POINT, "Icon/Icon_Fpoint"},
    {CostEnergy::ENERGY_TYPE::MYTHOLOGY_EFARMING_POINT, "Icon/Icon_EquipSpecial"},
    {CostEnergy::ENERGY_TYPE::UNIT_ADVANCE_FARMING_POINT, "Icon/Icon_UnitAdvanceFPoint"},
};

}  // namespace

void CostEnergy::PlayAnimation(GameObject& parent, ENERGY_TYPE type, int32_t cost, std::function<void()> callback) {
    Object().SetParentKeepLocal(&parent);
    Object().localPosition = {0, 0, -5};
    Util::SetLayer_ChildrenObjects(Object(), parent.layer);
    const ObjectPart part(Object());
    for (const auto& [kind, icon] : kCostIcons) part.SetActive(icon, kind == type);
    part.SetText("CostText",
                 QFGoodsTypeInstance::GetGoodsAmountDisplay(QFGoodsTypeInstance::AMOUNT_DISPLAY_TYPE::MUL_AMOUNT,
                                                            std::abs(static_cast<double>(cost))));
    const Ref<Animation> clips = Get<Animation>("");
    clips->Play("CostEnergyAni");
    const auto finish = [clips, callback = std::move(callback)] {
        if (callback) callback();
        if (clips) clips->Object().Destroy();
    };
    GameUI::ConditionDelayedAction(finish, [clips] { return !clips || !clips->IsPlaying(); });
}

void GameUI::ShowCostEnergyEffect(Control& button, CostEnergy::ENERGY_TYPE type, int32_t cost,
                                  std::function<void()> action) {
    const GameObject& effect = Util::CreateObjectFromPrefab("Prefabs/CostEnergy");
    effect.Get<Animation>("").SetIgnoreTimeScale(Battle::Instance() && Battle::Instance()->isBattlePause);
    effect.Get<CostEnergy>("").PlayAnimation(button.Object(), type, cost, std::move(action));
}

}  // namespace gh
