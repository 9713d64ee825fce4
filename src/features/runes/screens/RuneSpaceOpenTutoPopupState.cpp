#include "features/runes/screens/RuneSpaceOpenTutoPopupState.h"

#include <algorithm>
#include <memory>

#include "app/Game.h"
#include "battle/hero/HeroOfKind.h"
#include "battle/hero/QFUnitInstance.h"
#include "features/heroes/UnitIcon.h"
#include "features/heroes/screens/sheet/GrowthTexts.h"
#include "player/UserData.h"
#include "player/UserDataManager.h"

namespace gh {
namespace {
namespace runeguide {

const PopupClass<RuneSpaceOpenTutoPopupState> registered("Popup_RuneSpace_Tuto");

constexpr int32_t kHero = 141437, kGrade = 6, kLevel = 30;
constexpr int32_t kSlots[] = {172478, 162470, 163429, 172247, 152221, 152448, 162201, 162231, 142046, 142382,
                              143452, 152153, 162322, 163246, 132371, 132414, 132415, 132416, 133421, 141372};
constexpr int32_t kChosen[] = {163429, 152448, 162201, 142382, 162322, 163246, 132414, 132416};
constexpr float kSlotSize = 84, kChosenSize = 100;

std::shared_ptr<QFUnitInstance> Example(int32_t rscId) {
    const auto hero = HeroOfKind(rscId, kLevel);
    hero->max_lv = kLevel;
    return hero;
}

}  // namespace runeguide
}  // namespace

void RuneSpaceOpenTutoPopupState::OnOpen() {
    UserDataManager::CurrentUserData()->isRuneSpaceOpenTuto.Set(true);
    Game::PushSubGameState(kId);
}

void RuneSpaceOpenTutoPopupState::Start() {
    const auto hero = runeguide::Example(runeguide::kHero);
    hero->quality_now = runeguide::kGrade;
    Get<UnitIcon>("Popup/01HeroInfo/Hero_Icon").SetUnit(hero);
    SetText("Popup/01HeroInfo/Name_Text", hero->GetName());
    SetText("Popup/01HeroInfo/Level_Num_Text", GrowthTexts::Level(*hero));
    SetText("Popup/02Text/Text_num", Format("{0}/{1}", 0, std::size(runeguide::kSlots)));

    for (size_t place = 0; place < std::size(runeguide::kSlots); ++place) {
        auto& icon = Get<UnitIcon>(Format("Popup/03UnitIcon/{0}/UnitIcon", place));
        icon.SetPlainUnit(runeguide::Example(runeguide::kSlots[place]));
        icon.SetSize(runeguide::kSlotSize, runeguide::kSlotSize);
        icon.MarkUnitQuality(false);
        icon.MarkSelect3(std::ranges::count(runeguide::kChosen, runeguide::kSlots[place]) > 0);
    }
    for (size_t place = 0; place < std::size(runeguide::kChosen); ++place) {
        auto& icon = Get<UnitIcon>(Format("Popup/04UnitList/{0}/UnitIcon", place));
        icon.SetUnit(runeguide::Example(runeguide::kChosen[place]));
        icon.SetSize(runeguide::kChosenSize, runeguide::kChosenSize);
        icon.MarkHologramCommon(true);
    }
}

}  // namespace gh
