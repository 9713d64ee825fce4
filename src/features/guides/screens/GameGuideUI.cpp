/*
 * Fills a guide's template by child path: what the previous Show switched on goes off again, then
 * the places that the new guide names are switched on and given their text, hero, skill or pet.
 * SwitchOn records each place in shown_, which is how the next Show knows what to hide. A row of
 * the details adds its stage picture and its most used heroes on top of that.
 */
#include "features/guides/screens/GameGuideUI.h"

#include <utility>

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/targeting/SkillIcon.h"
#include "data/schema/GhRSC.h"
#include "engine/controls/Button.h"
#include "engine/controls/Sprite.h"
#include "engine/text/Format.h"
#include "features/heroes/UnitIcon.h"
#include "features/heroes/screens/UnitInfoPopupState.h"

namespace gh {
namespace {

constexpr ZORIconCreater::ZOR_TYPE kPetIcons[] = {ZORIconCreater::PET};

void ShowPicture(ZORIconCreater::Types atlases, GameObject* place, int32_t id) {
    // A null place, as SwitchOn gives for a path that the template lacks, is skipped. The icon
    // takes the size of the sprite already there.
    const auto* sprite = place ? place->GetComponent<Sprite>() : nullptr;
    if (sprite) ZORIconCreater::SetForcedZORArrayIcon(atlases, place, id, sprite->width, sprite->height);
}

}  // namespace

void GameGuideUI::Show(const GameGuideDB::Guide& guide) {
    for (const Ref<GameObject>& place : std::exchange(shown_, {})) {
        if (place) place->SetActive(false);
    }
    for (const auto& [path, text] : guide.textKeys) {
        if (!text.empty() && SwitchOn(path)) SetText(path, text);
    }
    for (const auto& [path, unit] : guide.unitKeys) ShowUnit(path, unit);
    for (const auto& [path, id] : guide.skillKeys) ShowPicture(SkillIcon::SKILL_ICONS_ARRAY_BY_ZOR, SwitchOn(path), id);
    for (const auto& [path, id] : guide.petKeys) ShowPicture(kPetIcons, SwitchOn(path), id);
}

GameObject* GameGuideUI::SwitchOn(std::string_view path) {
    GameObject* place = Find(path);
    if (!place) return nullptr;
    place->SetActive(true);
    shown_.push_back(place);
    return place;
}

void GameGuideUI::ShowUnit(std::string_view path, GameGuideDB::GuideUnit unit) {
    // The table is asked first, so a hero it lacks leaves the button off instead of on and empty.
    if (!Game::RSC().unit->dic.Find(unit.rsc_id) || !SwitchOn(path)) return;
    const auto hero = GameGuideDB::GetGameGuideUnit(unit);
    const Vector2 size = Get<Button>(path).Size();
    auto& icon = Get<UnitIcon>(path);
    icon.SetSprite(hero);
    icon.SetSize(size.x, size.y);
    BindTap(path, [hero] { UnitInfoPopupState::OpenPopupAwakenOpen(hero, PopupState::PopupPosition::CENTER); });
}

void GameGuideRow::Show(const GameGuideDB::GuideListItem* row) {
    // Must come first: it hides everything in shown_, which would include the stage picture and
    // the heroes added below.
    GameGuideUI::Show(*row);
    if (row->stage >= 1) SwitchOn(Format("image/{0}", row->stage));
    if (row->topUnit.empty()) return;
    SwitchOn("top");
    // Places count from 1, so rank 0 fills top/unit_1.
    for (size_t rank = 0; rank < row->topUnit.size(); ++rank)
        ShowUnit(Format("top/unit_{0}", rank + 1), {row->topUnit[rank].rsc_id, /*isAdvanced=*/true});
}

}  // namespace gh
