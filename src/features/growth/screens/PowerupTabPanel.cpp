#include "features/growth/screens/PowerupTabPanel.h"

#include <algorithm>
#include <utility>

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "data/GeneralData.h"
#include "data/IdsOf.h"
#include "engine/controls/Toggle.h"
#include "features/growth/PowerUpReterun.h"
#include "features/growth/requests/QFReqUnitPowerup.h"
#include "features/growth/screens/PowerUpUIPopupState.h"
#include "features/growth/screens/PowerupAutomaticPopupState.h"
#include "features/growth/screens/UnitDestroyPopupState.h"
#include "features/guild/GuildMissionManager.h"
#include "features/heroes/UnitScrollList.h"
#include "features/heroes/screens/HeroPubUIPopupState.h"
#include "features/parties/PartyDB.h"
#include "features/parties/PartySaving.h"
#include "net/QFNetwork.h"
#include "net/QFServerManager.h"
#include "player/PlayerInfo.h"
#include "player/UserDataManager.h"
#include "ui/GameUI.h"
#include "ui/QFSound.h"
#include "ui/widgets/CurrencyText.h"

namespace gh {
namespace {
namespace poweruptab {

constexpr std::string_view kSlots[] = {"02Info/Material_Frame01", "02Info/Material_Frame02", "02Info/Material_Frame03",
                                       "02Info/Material_Frame04", "02Info/Material_Frame05", "02Info/Material_Frame06"};

constexpr GrowthSubTabPanel::Kind kKind{.help = HelpPopupState::MenuIndex::Hero_PowerUp,
                                        .tip = "HeroPubUIPopupState_Tip_HeroPowerUp",
                                        .growButton = "03Powerup/Powerup_Button",
                                        .materialSlots = kSlots,
                                        .asTarget = &QFUnitInstance::canPowerUp,
                                        .withMaterial = &QFUnitInstance::canPowerUpWith,
                                        .keepsTarget = true};

constexpr std::string_view kSettings = "03Powerup/Setting_Button";
constexpr float kCostSize = 23;

// Those missions ask for several successes or failures in a row with the same hero.
void BreakMissionRows() {
    GuildMissionManager::ClearMissionInfoInstance(QFGuild::MISSION_TYPE::HERO_POWER_UP_FAIL);
    GuildMissionManager::ClearMissionInfoInstance(QFGuild::MISSION_TYPE::HERO_POWER_UP_SUCCESS);
}

// Those who were not needed.
void Return(const PowerUpReterun& outcome, const PartySet& before, const VillageUnitManager& villageBefore) {
    PartySet& parties = PartyDB::Instance().partySet;
    VillageUnitManager& village = PlayerInfo::villageUnit;
    for (const auto& [hero, state] : outcome.combine_materialList) {
        if (state != PowerUpReterun::MaterialUnitInfo::PowerUpState::None) continue;
        parties.Readmit(hero->id, before);
        if (villageBefore.IsInVillageUnit(hero->id)) village.AddUnit(hero->id, /*isFromScreen=*/false);
    }
    if (!parties.GetChangedPartyListCompareToPreviousList().empty()) SaveChangedParties();
    village.SendUnitSetting({}, /*isForced=*/false);
}

}  // namespace poweruptab
}  // namespace

PowerupTabPanel::PowerupTabPanel() : GrowthSubTabPanel(poweruptab::kKind) {}

// --- Its life

void PowerupTabPanel::init(AbstractTabPanel& owner) {
    GrowthSubTabPanel::init(owner);
    BindTap("03Powerup/PowerupAuto_Button", [this] { OnAutoSelectButton(); });
    BindClick(poweruptab::kSettings, [this] { OnAutoSettingButton(); });
}

void PowerupTabPanel::hide() {
    StopAutoPowerup(false);
    GrowthSubTabPanel::hide();
}

void PowerupTabPanel::destroy() {
    poweruptab::BreakMissionRows();
    GrowthSubTabPanel::destroy();
}

void PowerupTabPanel::ToInitState() {
    StopAutoPowerup(false);
    if (TargetUnit() && UnitList() && IsFilterOn()) {
        UnitList()->scrollList().SetScrollPosition2(ScrollPosittion);
        UnitList()->PrevScrollPosition = ScrollPosittion;
    }
    IsCustomMaterialSelect = false;
    GrowthSubTabPanel::ToInitState();
}

// --- Choosing

void PowerupTabPanel::TakeTarget(const Hero& hero) {
    if (IsFilterOn()) {
        Hall().growthScroll.bTrySixQulityUnitForMaterial = Hall().growthScroll.bPowerUpStart = false;
        ScrollPosittion = UnitList()->scrollList().ScrollPosition2();
    }
    GrowthSubTabPanel::TakeTarget(hero);
}

// One of the highest grade is asked for twice.
void PowerupTabPanel::TakeMaterial(const Hero& hero) {
    constexpr int32_t kHighestGrade = 6;
    const auto add = [tab = Ref(this), hero] {
        if (!tab) return;
        tab->IsCustomMaterialSelect = true;
        tab->AddMaterial(hero);
    };
    if (UsedUp().size() == Materials().size()) return add();

    const auto warn = [add, hero, cost = Cost()] {
        UnitDestroyPopupState::AskIfNeeded(
            {.items = {hero}, .tType = HeroLoss::DestroyType::Unit_Powerup, .nValue = cost, .onCallBack = add});
    };
    if (hero->quality_now != kHighestGrade) return warn();
    Hall().growthScroll.bTrySixQulityUnitForMaterial = true;
    GameUI::OpenMessageTwoButtonPopupWithTextID("Common_Notice", "PowerUpPopupState_Warning_HeroPowerUp", "Common_No",
                                                "Common_Yes", GameUI::Final(warn));
}

std::vector<GrowthSubTabPanel::Hero> PowerupTabPanel::UsedUp() const {
    if (!IsAutoPowerup) return GrowthSubTabPanel::UsedUp();
    std::vector<Hero> heroes(m_auto_materialUnit.begin(), m_auto_materialUnit.end());
    std::erase(heroes, nullptr);
    return heroes;
}

// --- What it shows

int32_t PowerupTabPanel::Cost() const {
    const Hero& hero = TargetUnit();
    return hero ? GeneralData::GetUnitPowerupCost(hero->quality_now, hero->powerup_lv) : 0;
}

// Each attempt could succeed, and the next one then costs more.
int32_t PowerupTabPanel::GetPowerupMaxCost() const {
    const Hero& hero = TargetUnit();
    int32_t cost = Cost();
    if (!hero) return cost;
    const int32_t last = GeneralData::GetGeneralData().powerup_master_lv - 1;
    for (int32_t success = 1; success < std::ssize(UsedUp()); ++success)
        cost += GeneralData::GetUnitPowerupCost(hero->quality_now, std::min(hero->powerup_lv + success, last));
    return cost;
}

UnitPowerupSettingInfo::TargetSetting* PowerupTabPanel::Rules() const {
    return TargetUnit() ? UserDataManager::UnitPowerupSetting().GetTarget(TargetUnit()->quality_now) : nullptr;
}

void PowerupTabPanel::ShowInfo() {
    const bool isChoosingMaterial =
        CurrentStatus() == Status::ChoiceMaterial || CurrentStatus() == Status::After_ChooseMaterial;
    SetActive("02Info", isChoosingMaterial);
    SetActive("Text_Empty", !isChoosingMaterial);
    SetActive("01Target/Powerup_Text", isChoosingMaterial && !QFServerManager::IsChinaServerAndLanguage());
    CloseFor("03Powerup/PowerupAuto_Button",
             isChoosingMaterial ? "" : LocalizedText::Get("GrowthSubTabPanel_ChooseTarget"));
    Get<Toggle>(poweruptab::kSettings).ShowOn(isChoosingMaterial && Rules() && Rules()->IsExistData());
    ShowCost();
    if (isChoosingMaterial) ShowMaterialSlots();
}

void PowerupTabPanel::ShowCost() const {
    const Hero& hero = TargetUnit();
    auto& cost = Get<CurrencyText>("03Powerup/Powerup_Button/CurrencyText");
    if (hero && hero->canPowerUp(false))
        cost.SetCostRange(QFGoodsType::Type::GOLD, Cost(), GetPowerupMaxCost(), poweruptab::kCostSize);
    else
        cost.SetCost(QFGoodsType::Type::GOLD, 0, poweruptab::kCostSize);
    SetText("01Target/Powerup_Text/01Text_plus", hero ? Format("+{0}%", hero->powerup_bonus_rate / 10) : "");
}

// Until the player picks somebody by hand, each slot tells whether its rule would find one.
void PowerupTabPanel::ShowMaterialSlots() const {
    const auto* rules = IsCustomMaterialSelect ? nullptr : Rules();
    const bool hasRules = rules && rules->IsExistData();
    const auto found =
        hasRules ? PowerupMaterialSearch(*TargetUnit()).FillSlots(*rules) : PowerupMaterialSearch::Slots();
    const std::string_view freeSlot = FreeSlotKey();
    for (size_t slot = 0; slot < found.size(); ++slot) {
        const ObjectPart frame(Get(poweruptab::kSlots[slot]));
        const Hero& material = Materials()[slot];
        const int32_t quality = hasRules ? rules->slotSettingList[slot].quality : 0;
        frame.SetText("Text_num", material ? Format("{0}%", GeneralData::GetUnitPowerupRate(TargetUnit()->quality_now,
                                                                                            material->quality_now))
                                           : "");
        frame.SetText("HeroGrade", std::string(quality, '1'));
        frame.SetTextById("Text", !hasRules      ? freeSlot
                                  : quality == 0 ? "Common_NoneSetting"
                                  : found[slot]  ? "PowerupTabPanel_ExistUnit"
                                                 : "PowerupTabPanel_NotExistUnit");
    }
}

// --- Powering up

void PowerupTabPanel::AskToGrow() {
    const auto tab = Ref(this);
    PowerUpQuestion question{.mingoldCost = Cost(), .maxgoldCost = GetPowerupMaxCost()};
    question.onExcutePowerup = [tab](PowerUpPopupState::Answer answer) {
        if (tab) tab->OnAnswer(answer);
    };
    if (IsAutoPowerup) {
        question.materials = m_auto_materialUnit;
        question.automatic = {*Rules(), lastSlotNumber, AutoPowerupSuccessBreak != SuccessBreak::NotChosen};
        question.onCancel = [tab] {
            if (tab) tab->StopAutoPowerup(false);
        };
    } else {
        std::ranges::copy(Materials(), question.materials.begin());
    }
    Game::Push<PowerUpPopupState>(std::move(question));
}

// An automatic run always tries up to the next success, after which its chances are looked at anew.
void PowerupTabPanel::OnAnswer(PowerUpPopupState::Answer answer) {
    using enum PowerUpPopupState::Answer;
    if (IsAutoPowerup && answer != Repeat)
        AutoPowerupSuccessBreak = answer == One ? SuccessBreak::Yes : SuccessBreak::No;
    isOneSuccessEnough_ = IsAutoPowerup || answer == One;
    if (m_prevtargetUnit && m_prevtargetUnit != TargetUnit()) poweruptab::BreakMissionRows();
    partiesBefore_ = PartyDB::Instance().partySet;
    villageBefore_ = PlayerInfo::villageUnit;
    Execute();
}

QFNetResultPtr PowerupTabPanel::SendRequest() {
    return QFNetwork::RequestPacket<QFReqUnitPowerup>(TargetUnit()->id, isOneSuccessEnough_, IdsOf(UsedUp()));
}

void PowerupTabPanel::ShowResult(const std::any& result) {
    const auto& outcome = std::any_cast<const PowerUpReterun&>(result);
    m_prevtargetUnit = outcome.targetUnit;
    poweruptab::Return(outcome, partiesBefore_, villageBefore_);
    const auto tab = Ref(this);
    Game::Push<PowerUpUIPopupState>({.powerupReturn = outcome,
                                     .onInfo =
                                         [tab] {
                                             if (tab && tab->IsAutoPowerup) tab->GoOnAutomatically();
                                         },
                                     .onAutomatic =
                                         [tab] {
                                             if (tab) tab->OnAutoSelectButton();
                                         }});
}

void PowerupTabPanel::GoOn() {
    RemoveMaterials();
    m_auto_materialUnit = {};
    Hall().growthScroll = {.bPowerUpStart = IsFilterOn()};
    if (!TargetUnit()->canPowerUp(false)) return ToInitState();
    SetStatus(Status::ChoiceMaterial);
    update();
}

// --- The automatic run

void PowerupTabPanel::OnAutoSettingButton() {
    PowerupAutomaticPopupState::Open(
        {.quality = TargetUnit() ? TargetUnit()->quality_now : 0, .onReloaded = [tab = Ref(this)] {
             if (tab && tab->Object().ActiveInHierarchy()) tab->update();
         }});
}

void PowerupTabPanel::OnAutoSelectButton() {
    const Hero& hero = TargetUnit();
    QFSound::PlaySE(kClick);
    RemoveMaterials();
    IsCustomMaterialSelect = false;
    if (hero) SetStatus(Status::ChoiceMaterial);
    update();
    if (!hero || !hero->canPowerUp(true)) return StopAutoPowerup(false);
    if (!Rules()->IsExistData()) {
        GameUI::ToastPopupMessegeWithTextID("PowerupTabPanel_CannotAutoSelectMaterialsByNonConfigure");
        return StopAutoPowerup(false);
    }
    AskAutomatically(PowerupMaterialSearch(*hero).FillSlots(*Rules()), 0);
}

void PowerupTabPanel::AskAutomatically(const PowerupMaterialSearch::Slots& materials, int32_t lastSlot) {
    const auto isEnough = [&] {
        const auto found = std::ssize(materials) - std::ranges::count(materials, nullptr);
        return found > 0 && (found >= Rules()->UsedSlotCount() || Rules()->continue_not_enough_material);
    };
    if (!isEnough()) {
        GameUI::ToastPopupMessegeWithTextID("PowerupTabPanel_CannotPowerupByNoneMaterial");
        return StopAutoPowerup(false);
    }
    IsAutoPowerup = true;
    m_auto_materialUnit = materials;
    lastSlotNumber = lastSlot;
    if (!Grow()) StopAutoPowerup(false);
}

// The result has been shown.
void PowerupTabPanel::GoOnAutomatically() {
    using enum PowerUpReterun::RESULT_TYPE;
    auto& display = Game::Popup<PowerUpUIPopupState>();
    const PowerUpReterun::RESULT_TYPE end = display.given.powerupReturn.result;
    const bool hasSucceeded = display.given.powerupReturn.SuccessCount() > 0;
    if (end != Success) return StopAutoPowerup(/*showButton=*/end != MaxLevel);
    if (!TargetUnit() || !TargetUnit()->canPowerUp(false)) return StopAutoPowerup(false);
    if (hasSucceeded && AutoPowerupSuccessBreak == SuccessBreak::Yes) return StopAutoPowerup(true);

    display.Close();
    if (hasSucceeded || !Rules()->continue_by_last_quality) return OnAutoSelectButton();
    const int32_t slot = PowerupMaterialSearch::LastUsableSlot(*TargetUnit(), *Rules());
    AskAutomatically(slot > 0 ? PowerupMaterialSearch(*TargetUnit()).FillAll(*Rules()->GetSlot(slot))
                              : PowerupMaterialSearch::Slots(),
                     slot);
}

void PowerupTabPanel::StopAutoPowerup(bool showButton) {
    if (auto& display = Game::Popup<PowerUpUIPopupState>(); IsAutoPowerup && display.IsOpen())
        display.SetAutoPowerupButtonUI(showButton);
    IsAutoPowerup = false;
    AutoPowerupSuccessBreak = SuccessBreak::NotChosen;
    m_auto_materialUnit = {};
}

}  // namespace gh
