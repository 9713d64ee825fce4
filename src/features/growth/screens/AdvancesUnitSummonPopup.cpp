#include "features/growth/screens/AdvancesUnitSummonPopup.h"

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "engine/animation/Animation.h"
#include "engine/words/Says.h"
#include "features/growth/AdvancesConditionDB.h"
#include "features/growth/AdvancesSoulInfo.h"
#include "features/growth/GrowthPreview.h"
#include "features/growth/UsedUpHeroes.h"
#include "features/growth/screens/AdvancesUnitNoticePopupState.h"
#include "features/growth/screens/UnitDestroyPopupState.h"
#include "features/guides/screens/HelpPopupState.h"
#include "features/heroes/UnitIcon.h"
#include "features/heroes/UnitScrollList.h"
#include "features/heroes/screens/UnitInfoPopupState.h"
#include "features/items/GearReplies.h"
#include "features/items/screens/StoreHousePopupState.h"
#include "player/GoodsRows.h"
#include "player/UserStat.h"
#include "ui/GameUI.h"
#include "ui/TextColors.h"
#include "ui/widgets/CurrencyText.h"
#include "ui/widgets/GoodsPicture.h"

namespace gh {
namespace {
namespace advancepanel {

using enum QFGoodsType::Type;

const TemplateComponent<AdvancesUnitSummonPopup> registered("AdvancesUnitSummonPopup");

constexpr std::string_view kSummon = "03Summon", kChoice = "08Advence_HeroSelect",
                           kHeroes = "08Advence_HeroSelect/04UnitList", kSteps = "03Summon/Steps";
constexpr int32_t kMaterials = 4, kMostSteps = 5;
constexpr float kIconSize = 104;

int32_t Owned(const AdvancesConditionInfo& condition) {
    return UserStat::MyStat().advances_soul_info->GetAdvancesSoulAmount(condition.condition_rsc_id);
}

bool IsSoul(const AdvancesConditionInfo& condition) {
    return static_cast<QFGoodsType::Type>(condition.condition_type) == ADVANCES_SOUL;
}

std::string MaterialPath(int32_t index) {
    return Format("03Summon/02Material/{0}", index + 1);
}

}  // namespace advancepanel
}  // namespace

// --- Its life

void AdvancesUnitSummonPopup::OnOpen(int32_t advancedHeroRscId) {
    if (std::exchange(rscId_, advancedHeroRscId) != advancedHeroRscId) selectedUnitId = 0;
    HelpPopupState::SetHelpBtn(&Object(), "07HelpButton", HelpPopupState::MenuIndex::Advances_Hero, "05Title_Name");
    BindClick("06Close_Button", [] { Game::Popup<StoreHousePopupState>().ClosePopup(); });
    BindClick("03Summon/05InfoBtn", [this] {
        UnitInfoPopupState::OpenPopup(GrowthPreview::OfAdvanced(rscId_), PopupState::PopupPosition::CENTER);
    });
    BindClick("03Summon/03Button_Ok", [this] { Game::Push<AdvancesUnitNoticePopupState>({rscId_, selectedUnitId}); });
    for (int32_t index = 0; index < advancepanel::kMaterials; ++index)
        BindClick(advancepanel::MaterialPath(index) + "/Icon", [this, index] { OnMaterial(index); });
    BindClick("08Advence_HeroSelect/Close_Button", [this] { HideSelectHero(); });
    BindClick("08Advence_HeroSelect/Btn_Ok", [this] { OnUnitSelect(); });
    HideSelectHero();
}

const AdvancesConditionInstance& AdvancesUnitSummonPopup::Progress() const {
    static const AdvancesConditionInstance none;
    const auto* progress = Game::advancesConditionDB().GetAdvancesConditionInstanceByRscId(rscId_);
    return progress ? *progress : none;
}

// --- What the next step takes

void AdvancesUnitSummonPopup::SetUI() {
    if (!GearReplies::OwnHero(selectedUnitId)) selectedUnitId = 0;
    const AdvancesCondition& next = Progress().GetAdvancesCondition();
    const auto hero = GrowthPreview::OfAdvanced(rscId_);
    SetText("05Title_Name", hero->GetName());
    SetText("05Title_Name/Text_Star", UnitIcon::QualityStr(*hero, /*isBlessEffectOff=*/false));
    auto& picture = Get<UnitIcon>("03Summon/Hero");
    picture.SetUnit(hero);
    picture.MarkUnitLv(false);
    SetActive("03Summon/04HeroSpeak", !next.field_name.empty());
    SetText("03Summon/04HeroSpeak/Text", next.field_name);
    Get<CurrencyText>("03Summon/03Button_Ok/CurrencyText").SetCost(QFGoodsType::Type::GOLD, next.gold_amount);
    const bool isDone = next.step == 0;
    SetTextById("03Summon/02Material/Text",
                isDone ? "AdvancesUnitSummonPopup_Complete" : "AdvancesUnitSummonPopup_Needs");
    SetActive("03Summon/03Button_Ok", !isDone);
    const std::string_view reason = WhyNoSummon();
    CloseFor("03Summon/03Button_Ok", reason.empty() ? "" : LocalizedText::Get(reason));
    ShowSteps();
    for (int32_t index = 0; index < advancepanel::kMaterials; ++index) {
        const bool isAsked = index < std::ssize(next.condition_list);
        SetActive(advancepanel::MaterialPath(index), isAsked);
        if (isAsked) ShowMaterial(index, next.condition_list[index]);
    }
}

void AdvancesUnitSummonPopup::ShowSteps() const {
    const AdvancesConditionInstance& progress = Progress();
    SetTextById("03Summon/Text_Step", "AdvancesUnitSummonPopup_Steps", progress.CurrentStep,
                progress.GetAdvanceStepMaxCount());
    for (int32_t step = 1; step <= advancepanel::kMostSteps; ++step) {
        const std::string lamp = Format("{0}/{1}", advancepanel::kSteps, step);
        SetActive(lamp, step <= progress.GetAdvanceStepMaxCount());
        SetActive(lamp + "/Blind", step > progress.CurrentStep);
    }
}

void AdvancesUnitSummonPopup::ShowMaterial(int32_t index, const AdvancesConditionInfo& condition) const {
    const ObjectPart material(Get(advancepanel::MaterialPath(index)));
    const bool isSoul = advancepanel::IsSoul(condition);
    const int32_t owned = isSoul ? advancepanel::Owned(condition) : selectedUnitId > 0 ? 1 : 0;
    material.SetText("Text", Format("{0}{1}[#FFF3DC]/{2}", owned < condition.condition_amount ? kTooLittle : "", owned,
                                    condition.condition_amount));
    material.SetActive("Icon/ItemIcon", isSoul);
    material.SetActive("Icon/Uniticon", !isSoul);
    const auto tell = [&](std::string_view name) {
        Says::On(material.Get("Icon"), Format("{0}, {1}/{2}", name, owned, condition.condition_amount));
    };
    if (isSoul) {
        GoodsPicture::On(material.Get("Icon/ItemIcon"))
            .Show(advancepanel::ADVANCES_SOUL, condition.condition_rsc_id, advancepanel::kIconSize);
        return tell(AdvancesSoulInfo::GetAdvancesSoulName(condition.condition_rsc_id));
    }
    auto& icon = material.Get<UnitIcon>("Icon/Uniticon");
    const auto chosen = GearReplies::OwnHero(selectedUnitId);
    icon.SetUnit(chosen ? chosen : GrowthPreview::Of(condition.condition_rsc_id, 0));
    if (!chosen) {
        icon.MarkUnitLv(false);
        icon.MarkUnitQuality(false);
    }
    icon.SetBlind(!chosen);
    tell(icon.InWords());
}

void AdvancesUnitSummonPopup::OnMaterial(int32_t index) {
    const auto& conditions = Progress().GetAdvancesCondition().condition_list;
    if (index >= std::ssize(conditions)) return;
    if (!advancepanel::IsSoul(conditions[index])) return OpenSelectHero();
    constexpr int32_t kCommon = 1;  // These are won in the dungeon; the others come by exchange as well.
    const AdvancesSoul* soul = FindGoodsRow(&GhRSC::advances_soul, conditions[index].condition_rsc_id);
    if (soul && soul->rarity == kCommon)
        return GameUI::ToastPopupMessegeWithTextID("AdvancesUnitSummonInfo_CommonAdvancesSoulInfo");
    Game::Popup<StoreHousePopupState>().ShowPopup(StoreHouseUIItemList::ITEM_LIST_TYPE::NOTICE_ADVANCES);
}

std::string_view AdvancesUnitSummonPopup::WhyNoSummon() const {
    if (selectedUnitId <= 0) return "AdvancesUnitSummonInfo_NeedToMaterialUnit";
    return Progress().HasSouls() ? "" : "AdvancesUnitSummonInfo_NeedToMaterialAdvancesSoul";
}

float AdvancesUnitSummonPopup::PlayStepUp() const {
    constexpr std::string_view kClip = "StepUp";
    auto& player = Get<Animation>(advancepanel::kSummon);
    player.Play(kClip);
    return player.State(kClip)->Length();
}

// --- The choice of who is used up

void AdvancesUnitSummonPopup::OpenSelectHero() {
    SetActive(advancepanel::kSummon, false);
    SetActive(advancepanel::kChoice, true);
    MarkHero(selectedUnitId);
    const auto heroes = UnitList::Of(Progress().ConditionUnits());
    SetActive("08Advence_HeroSelect/05EmptyText", heroes->things.empty());
    UnitScrollList::SortUnitList(*heroes);
    auto& list = Get<UnitScrollList>(advancepanel::kHeroes);
    list.Clear(false);
    list.SetIconInfoFilterDelegate({this, &AdvancesUnitSummonPopup::MarkEntry});
    list.SetIconInfoTapDelegate({this, [this](UnitIconInfo& entry) {
                                     if (entry.m_unit) MarkHero(entry.m_unit->id);
                                     Get<UnitScrollList>(advancepanel::kHeroes)
                                         .ResetIconInfoFilterDelegate({this, &AdvancesUnitSummonPopup::MarkEntry});
                                 }});
    list.SetUnitList(heroes);
}

void AdvancesUnitSummonPopup::MarkHero(int64_t unitId) {
    markedUnitId_ = unitId;
    CloseFor("08Advence_HeroSelect/Btn_Ok",
             unitId > 0 ? "" : LocalizedText::Get("AdvancesUnitSelectHeroPopup_SelectedUnitTip"));
}

void AdvancesUnitSummonPopup::MarkEntry(UnitIconInfo& entry) const {
    if (!entry.m_unit) return;
    entry.bMaterial = entry.m_unit->id == markedUnitId_;
    entry.SetEquip(entry.m_unit->IsEquipEquipment());
}

void AdvancesUnitSummonPopup::OnUnitSelect() {
    const auto hero = GearReplies::OwnHero(markedUnitId_);
    if (!hero) return;
    UnitDestroyPopupState::AskIfNeeded(
        {.items = {hero}, .tType = HeroLoss::DestroyType::Unit_AdvancesSelect, .onCallBack = [panel = Ref(this), hero] {
             if (!panel) return;
             panel->selectedUnitId = hero->id;
             UsedUpHeroes::TellOfParty(*hero);
             panel->HideSelectHero();
         }});
}

void AdvancesUnitSummonPopup::HideSelectHero() {
    SetActive(advancepanel::kChoice, false);
    SetActive(advancepanel::kSummon, true);
    SetUI();
}

}  // namespace gh
