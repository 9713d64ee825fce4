#include "features/heroes/screens/UnitInfoDetailPopupState.h"

#include <utility>

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/hero/UnitSys.h"
#include "battle/targeting/SkillIcon.h"
#include "features/heroes/UnitIcon.h"
#include "features/heroes/screens/sheet/GrowthTexts.h"
#include "features/runes/ArtifactInfo.h"
#include "features/social/QFSocial.h"

namespace gh {
namespace {

const PopupClass<UnitInfoDetailPopupState> registered("Popup_HeroDetailInfo");

constexpr SkillRows::Layout kDetailSkills{"Hero_Skill/02Skill/SkillIcons", "Hero_Skill/03Skill/SkillIcons", 132};
constexpr StatSheet::OddPath kDetailOddPaths[] = {
    {"02SpecialInfo/06DebuffResistance", "02SpecialInfo/06DebuffResistanc"},
    {"02SpecialInfo/06DebuffResistance_Num", "02SpecialInfo/06DebuffResistanc_Num"},
};

}  // namespace

void UnitInfoDetailPopupState::OnOpen(std::shared_ptr<QFUnitInstance> hero, const ArtifactInfo* artifacts) {
    if (!hero) return;
    Game::Push<UnitInfoDetailPopupState>(
        {std::move(hero), artifacts ? std::make_shared<ArtifactInfo>(*artifacts) : nullptr});
}

void UnitInfoDetailPopupState::SetUIText() {
    SetTextById("Hero_Stat/01Text/Text", QFSocial::isHome ? "ReviewUnitInfoPopupState_IncludeArtifact"
                                                          : "ReviewUnitInfoPopupState_ExcludeArtifact");
}

void UnitInfoDetailPopupState::Start() {
    BindClick("Hero_Stat/02Button", &UnitInfoDetailPopupState::OnClose);
    cardWatch_.Note(given.unit.get());
    ShowHero();
    ShowSkills();
    stats_ = StatSheet(Get("Hero_Stat/01Text/00Stat"), kDetailOddPaths);
    UpdateStat();
}

void UnitInfoDetailPopupState::ShowHero() {
    const ObjectPart info(Get("Hero_Skill/01HeroInfo"));
    info.SetText("Name_Text", given.unit->GetName());
    info.SetText("Class_Text", UnitSys::CLASS_NAME(given.unit->Row()));
    info.SetText("Level_Num_Text", GrowthTexts::Level(*given.unit));
    info.SetText("Transcend_Num_Text", GrowthTexts::Transcendence(*given.unit));
    UnitIcon& icon = info.Get<UnitIcon>("Hero_Icon");
    icon.SetUseObjectPool(false);
    icon.SetUnit(given.unit);
}

void UnitInfoDetailPopupState::ShowSkills() {
    skillBox_ = SkillBox(Get("SkillInfoBox"));
    skills_.Bind(*RootObj(), kDetailSkills, [this](const SkillRows::Slot& slot, const POINTER_INFO& pointer) {
        skillBox_.OnIconInput(*slot.icon, pointer, *given.unit);
    });
    skills_.Show(*given.unit);
}

void UnitInfoDetailPopupState::UpdateStat() {
    if (given.unit) stats_.ShowTotals(*given.unit, given.artifactInfo.get());
}

void UnitInfoDetailPopupState::GameLoop() {
    if (!cardWatch_.HasChanged(given.unit.get())) return;
    cardWatch_.CatchUp(given.unit.get());
    UpdateStat();
}

}  // namespace gh
