#include "features/growth/screens/PowerUpUIPopupState.h"

#include <utility>

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/presentation/UnitActor.h"
#include "battle/presentation/ZORCharAnimation.h"
#include "data/GeneralData.h"
#include "engine/animation/Animation.h"
#include "engine/animation/ParticleSystem.h"
#include "engine/input/Input.h"
#include "engine/text/Strings.h"
#include "engine/words/Says.h"
#include "features/heroes/UnitIcon.h"
#include "features/items/TakingOff.h"
#include "features/reviews/screens/UnitReviewExtendPopupState.h"
#include "features/summons/SummonBackdrop.h"
#include "player/UserCommonData.h"
#include "player/UserDataManager.h"
#include "ui/AlignCenterObjects.h"
#include "ui/GameUI.h"
#include "ui/QFSound.h"

namespace gh {
namespace {
namespace training {

using enum CHAR_ANI_STATE;
using State = PowerUpReterun::MaterialUnitInfo::PowerUpState;

const PopupClass<PowerUpUIPopupState> registered("Popup_TrainingDisplayUI", kFullScreen);

constexpr std::string_view kStage = "TrainingDispaly", kBackground = "TrainingDispaly/02BG/Background",
                           kAutomatic = "TrainingDispaly/08Automatic_Button",
                           kNextMove = "TrainingDispaly/03Chracter/ToggleAnim";
constexpr float kOutcomeSeconds = 0.5f;
constexpr int32_t reviewGuideQuality = 6, reviewGuidePowerUpLv = 5;

void Restart(const ScreenPart& screen, std::string_view effect) {
    auto& particles = screen.Get<ParticleSystem>(effect);
    particles.Stop();
    particles.Play();
}

// For those who have not seen them one by one.
std::string Attempts(const PowerUpReterun& outcome) {
    std::vector<std::string> attempts;
    for (const auto& [hero, state] : outcome.combine_materialList) {
        const std::string_view key = state == State::Success ? "Common_PowerUpSuccess" : "Common_PowerUpFail";
        if (state != State::None)
            attempts.push_back(Format("{0}: {1}", hero->Row().field_name, LocalizedText::Get(key)));
    }
    return Strings::Join(attempts, ", ");
}

}  // namespace training
}  // namespace

PowerUpUIPopupState::PowerUpUIPopupState() {
    bars = {.goods = false, .frame = true};
}

void PowerUpUIPopupState::LoadTexture() {
    SummonBackdrop::Load(*this, training::kBackground);
}

void PowerUpUIPopupState::UnLoadTexture() {
    SummonBackdrop::Unload(*this, training::kBackground);
}

ObjectPart PowerUpUIPopupState::Stage() const {
    return ObjectPart(Find(training::kStage));
}

void PowerUpUIPopupState::Start() {
    ui_step = PowerUpUIEnum::Action;
    isPressed = false;
    display_.Bind(Stage().Get("06HeroInfoUI"));
    BindTap(training::kAutomatic, [this] { CloseAndRun(given.onAutomatic); });
    BindTap(training::kNextMove, [this] { model_.PlayNext(); });
    SetAutoPowerupButtonUI(false);
    ShowMaterials();

    const QFUnitInstance& hero = *given.powerupReturn.targetUnit;
    model_.Show(hero.ImgId(), ActorSetting::UI_SIMPLE, Stage().Get("03Chracter"), 0, hero.Bless_Cnt() > 0);
    SetUnitNameUI(GetPowerupByStep(0, /*isBefore=*/true));
    QFSound::PlaySE("General_Character_Consolidation");
    StartRoutine(SetActions());
}

void PowerUpUIPopupState::End() {
    QFSound::StopSE();
    display_.Release();
}

void PowerUpUIPopupState::SetAutoPowerupButtonUI(bool isShown) const {
    SetActive(training::kAutomatic, isShown);
}

// --- One material after the other

ObjectPart PowerUpUIPopupState::MaterialAt(size_t step) const {
    return ObjectPart(Stage().Get(Format("04HeroIcon/{0}", step + 1)));
}

void PowerUpUIPopupState::ShowMaterials() const {
    constexpr size_t kPlaces = 6;
    const auto& materials = given.powerupReturn.combine_materialList;
    for (size_t step = 0; step < kPlaces; ++step) {
        const ObjectPart place = MaterialAt(step);
        place.SetActive("", step < materials.size());
        if (step < materials.size()) place.Get<UnitIcon>("Icon").SetUnit(materials[step].unit);
    }
}

// It waits while a dialog covers it.
Routine PowerUpUIPopupState::SetActions() {
    const auto& materials = given.powerupReturn.combine_materialList;
    for (size_t step = 0; step < materials.size() && materials[step].state != training::State::None; ++step) {
        SetActive("TrainingDispaly/05PowerUpResult", false);
        training::Restart(Stage(), "Particle_center_glow");
        training::Restart(MaterialAt(step), "particle_center_start");
        model_.Play({CHAR_ANI_STATE::CHAR_ANI_SELECT_UP, CHAR_ANI_STATE::CHAR_ANI_SELECT_LOOP});
        co_await NextFrame();
        StepFinish(step);
        co_await Seconds(training::kOutcomeSeconds);
        if (OfferReview(step)) co_await Until([this] { return IsTop(); });
    }
    SetUnitUI();
}

void PowerUpUIPopupState::StepFinish(size_t step) const {
    const PowerUpReterun& outcome = given.powerupReturn;
    const bool hasSucceeded = outcome.combine_materialList[step].state == training::State::Success;
    const bool isLast = std::cmp_equal(outcome.state_max, step + 1);
    const bool isHighest = isLast && outcome.targetUnit->powerup_lv >= GeneralData::GetGeneralData().powerup_master_lv;
    const ObjectPart material = MaterialAt(step);
    material.SetActive(hasSucceeded ? "Success" : "Fail", true);
    if (!hasSucceeded) {
        ShowBanner("02Result_Failure");
        model_.Play({CHAR_ANI_STATE::CHAR_ANI_B_STUN});
        QFSound::PlaySE("General_PopUp_Bad");
        return;
    }
    ShowBanner(isHighest ? "03Result_max" : "01Result_Success");
    model_.Play({CHAR_ANI_STATE::CHAR_ANI_CHEER});
    QFSound::PlaySE("General_PopUp_Good");
    training::Restart(material, "particle_center_once");
    training::Restart(Stage(), "Particle_ground_glow");
    SetUnitNameUI(GetPowerupByStep(step, /*isBefore=*/false));
    Stage().Get<Animation>("01Title/Text_Plus").Play("NumberPlusAni_on");
}

// Of the three, code shows one.
void PowerUpUIPopupState::ShowBanner(std::string_view outcome) const {
    const ObjectPart banner(Stage().Get("05PowerUpResult"));
    banner.SetActive("", true);
    for (const GameObject* each : banner.RootObj()->Children()) banner.SetActive(each->name, each->name == outcome);
    banner.Get<Animation>("").Play("PowerUpResult");
}

// The hero already stands where the whole power-up has led, so the successes that are still to be shown are taken off.
int32_t PowerUpUIPopupState::GetPowerupByStep(size_t step, bool isBefore) const {
    const auto& materials = given.powerupReturn.combine_materialList;
    int32_t powerup = given.powerupReturn.targetUnit->powerup_lv;
    for (size_t later = isBefore ? step : step + 1; later < materials.size(); ++later)
        powerup -= materials[later].state == training::State::Success ? 1 : 0;
    return powerup;
}

void PowerUpUIPopupState::SetUnitNameUI(int32_t powerup) const {
    Stage().SetText("01Title/Text_Name", given.powerupReturn.targetUnit->GetName());
    Stage().SetText("01Title/Text_Plus", powerup > 0 ? Format("+{0}", powerup) : "");
    Stage().Get<AlignCenterObjects>("01Title").UpdatePosition(AlignCenterObjects::HideType::All);
}

// Once for each kind of hero on this device, when one has nearly reached the top.
bool PowerUpUIPopupState::OfferReview(size_t step) const {
    const auto hero = given.powerupReturn.targetUnit;
    UserCommonData& device = UserDataManager::CommonData();
    if (hero->quality_now != training::reviewGuideQuality ||
        GetPowerupByStep(step, /*isBefore=*/false) < training::reviewGuidePowerUpLv ||
        !device.IsReviewUnitByRscId(hero->rsc_id))
        return false;
    device.AddReviewUnit(hero->rsc_id);
    GameUI::OpenMessageTwoButtonPopupWithTextID("Common_Notice", "PowerUpUIPopupState_ReviewUnitGuide", "Common_Cancel",
                                                "Common_UnitGradeText",
                                                [hero] { UnitReviewExtendPopupState::OnOpen(hero); });
    return true;
}

// --- What has become of the hero

void PowerUpUIPopupState::SetUnitUI() {
    ui_step = PowerUpUIEnum::Finish;
    // The last attempt may have failed, but not the others.
    const bool hasGrown = GetPowerupByStep(0, /*isBefore=*/true) < given.powerupReturn.targetUnit->powerup_lv;
    if (hasGrown && Get("TrainingDispaly/05PowerUpResult/02Result_Failure").ActiveSelf())
        ShowBanner("01Result_Success");
    Says::On(Get("TrainingDispaly/05PowerUpResult"), training::Attempts(given.powerupReturn));
    SetActive("TrainingDispaly/04HeroIcon", false);
    SetActive("TrainingDispaly/06HeroInfoUI", true);
    model_.Play({CHAR_ANI_STATE::CHAR_ANI_IDLE});
    display_.Show(given.powerupReturn.targetUnit, given.powerupReturn.changedValues);
}

// A finger that still rests on the display must not close what it has not seen yet.
void PowerUpUIPopupState::InputListener() {
    if (Input::PrimaryWentDown()) isPressed = !Game::DidAnyHitUI();
    const bool isTapped = Input::PrimaryWentUp() && std::exchange(isPressed, false) && !Game::DidAnyHitUI();
    if (ui_step == PowerUpUIEnum::Finish && !Input::PrimaryHeld())
        ShowInfo();
    else if (ui_step == PowerUpUIEnum::Info && isTapped)
        Close();
}

void PowerUpUIPopupState::ShowInfo() {
    ui_step = PowerUpUIEnum::Info;
    SetActive(training::kNextMove, true);
    const QFUnitInstance& hero = *given.powerupReturn.targetUnit;
    if (given.powerupReturn.result == PowerUpReterun::RESULT_TYPE::Gold)
        TakingOff::HasGold(GeneralData::GetUnitPowerupCost(hero.quality_now, hero.powerup_lv));
    if (const auto onInfo = given.onInfo) onInfo();
}

void PowerUpUIPopupState::OnPressBackKey() {
    if (ui_step == PowerUpUIEnum::Finish)
        ShowInfo();
    else if (ui_step == PowerUpUIEnum::Info)
        Close();
}

}  // namespace gh
