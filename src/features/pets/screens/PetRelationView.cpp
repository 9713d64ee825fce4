#include "features/pets/screens/PetRelationView.h"

#include "app/ContentsManager.h"
#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "engine/controls/ScrollList.h"
#include "engine/scene/Template.h"
#include "features/heroes/UnitIcon.h"
#include "features/heroes/UnitManager.h"
#include "features/heroes/screens/UnitInfoDetailPopupState.h"
#include "features/heroes/screens/UnitInfoPopupState.h"
#include "features/pets/QFPetInstance.h"
#include "features/social/RepresentInfo.h"

namespace gh::PetRelationView {

namespace {

std::string PathOf(const Icons& icons, int32_t index) {
    return Format(icons.path, icons.firstNumber + index);
}

}  // namespace

std::shared_ptr<QFUnitInstance> HeroOfKind(int32_t rscId) {
    const UnitIcon::Hero hero = RepresentInfo{.unit_rsc_id = rscId, .lv = 1}.MakeUnit();
    if (!hero->RSC()) return nullptr;
    hero->quality_now = hero->quality_init();
    return hero;
}

void ShowHeroes(const ScreenPart& popup, const Icons& icons, const QFPetInstance* pet,
                const std::function<bool(int32_t)>& isLit, void (*onTap)(int32_t)) {
    const auto kinds = pet ? pet->RelationUnitRscIdList() : std::span<const int32_t>();
    for (int32_t index = 0; index < QFPetInstance::petRelationUnitMaxCount; ++index) {
        const std::string path = PathOf(icons, index);
        const UnitIcon::Hero hero = index < std::ssize(kinds) ? HeroOfKind(kinds[index]) : nullptr;
        popup.SetActive(path, hero != nullptr);
        if (!hero) continue;
        auto& icon = popup.Get<UnitIcon>(path);
        icon.SetSprite(hero);
        icon.SetSize(icons.size, icons.size);
        icon.SetBlind(!isLit(hero->rsc_id));
        icon.SetLayer(Game::modelessUILayer);
        popup.BindTap(path, [onTap, kind = hero->rsc_id] { onTap(kind); });
    }
}

void ShowText(ScrollList& list, std::string_view rowTemplate, std::string_view text) {
    if (list.Count() == 0 && !list.AppendNew(ContentsManager::Load<Template>(rowTemplate).get())) return;
    ListItem& row = *list.Item(0);
    ObjectPart(row.Object()).SetText("01InfoText", text);
    row.Rescan();
    list.UpdateCamera();
}

void OpenAccountOfKind(int32_t rscId) {
    if (const UnitIcon::Hero hero = HeroOfKind(rscId))
        UnitInfoPopupState::OpenPopup(hero, PopupState::PopupPosition::CENTER);
}

void OpenHero(int32_t rscId) {
    const auto owned = UnitManager::GetUnitByRscToSort(rscId);
    owned ? UnitInfoDetailPopupState::OnOpen(owned, {}) : OpenAccountOfKind(rscId);
}

}  // namespace gh::PetRelationView
