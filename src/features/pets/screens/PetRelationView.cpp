#include "features/pets/screens/PetRelationView.h"

#include "app/ContentsManager.h"
#include "app/Game.h"
#include "battle/hero/HeroOfKind.h"
#include "battle/hero/QFUnitInstance.h"
#include "engine/controls/ScrollList.h"
#include "engine/scene/Template.h"
#include "features/heroes/UnitIcon.h"
#include "features/heroes/UnitManager.h"
#include "features/heroes/screens/UnitInfoDetailPopupState.h"
#include "features/heroes/screens/UnitInfoPopupState.h"
#include "features/pets/QFPetInstance.h"

namespace gh::PetRelationView {

namespace {

std::string PathOf(const Icons& icons, int32_t index) {
    return Format(icons.path, icons.firstNumber + index);
}

}  // namespace

void ShowHeroes(const ScreenPart& popup, const Icons& icons, const QFPetInstance* pet,
                const std::function<bool(int32_t)>& isLit, void (*onTap)(int32_t)) {
    const auto kinds = pet ? pet->RelationUnitRscIdList() : std::span<const int32_t>();
    for (int32_t index = 0; index < QFPetInstance::petRelationUnitMaxCount; ++index) {
        const std::string path = PathOf(icons, index);
        const UnitIcon::Hero hero = index < std::ssize(kinds) ? HeroOfKind(kinds[index]) : nullptr;
        const bool isKnown = hero && hero->RSC();
        popup.SetActive(path, isKnown);
        if (!isKnown) continue;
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
    const UnitIcon::Hero hero = HeroOfKind(rscId);
    if (hero->RSC()) UnitInfoPopupState::OpenPopup(hero, PopupState::PopupPosition::CENTER);
}

void OpenHero(int32_t rscId) {
    const auto owned = UnitManager::GetUnitByRscToSort(rscId);
    owned ? UnitInfoDetailPopupState::OnOpen(owned, {}) : OpenAccountOfKind(rscId);
}

}  // namespace gh::PetRelationView
