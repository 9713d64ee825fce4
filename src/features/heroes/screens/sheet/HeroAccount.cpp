#include "features/heroes/screens/sheet/HeroAccount.h"

#include "battle/hero/QFUnitInstance.h"
#include "battle/hero/UnitSys.h"
#include "core/UtilScene.h"
#include "features/heroes/UnitIcon.h"

namespace gh {
namespace {

constexpr SkillRows::Layout kAccountSkills{"Popup/02Text/04SkillIcon", "Popup/02Text/05AwakenIcon", 132};

}  // namespace

void HeroAccount::ShowHero(const ScreenPart& screen, const Hero& hero) {
    UnitIcon& icon = screen.Get<UnitIcon>("Popup/01Icon/UnitFrame");
    icon.SetPlainUnit(hero);
    icon.SetSize(135, 135);
    icon.SetLayer(screen.RootObj()->layer);
    screen.SetText("Popup/00Title_Name", hero->GetName());
    screen.SetText("Popup/02Text/04Type", UnitSys::CLASS_NAME(hero->Row()));
}

void HeroAccount::ShowSkills(const ScreenPart& screen, const Hero& hero, bool isAllOpen) {
    GameObject& box = screen.Get("Popup/SkillInfoBox");
    skillBox_ = SkillBox(box);
    skills_.Bind(*screen.RootObj(), kAccountSkills,
                 [this, hero, &box](const SkillRows::Slot& slot, const POINTER_INFO& pointer) {
                     skillBox_.OnIconInput(*slot.icon, pointer, *hero);
                     Util::SetLayer_ChildrenObjects(box, box.layer);
                 });
    skills_.Show(*hero, isAllOpen);
}

}  // namespace gh
