#include "features/growth/screens/EvolutionUIPopupState.h"

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/presentation/UnitActor.h"
#include "battle/presentation/ZORCharAnimation.h"
#include "engine/animation/Animation.h"
#include "engine/input/Input.h"
#include "features/summons/SummonBackdrop.h"
#include "features/summons/screens/UnitdetailinfoState.h"
#include "ui/QFSound.h"

namespace gh {
namespace {
namespace transcended {

const PopupClass<EvolutionUIPopupState> registered("Popup_ClassUpDisplayUIGroup", kFullScreen);

constexpr std::string_view kDisplay = "ClassUpDisplay", kBackground = "ClassUpDisplay/02BG/Background",
                           kTitle = "ClassUpDisplay/01Title/Title_Evolution";

}  // namespace transcended
}  // namespace

EvolutionUIPopupState::EvolutionUIPopupState() {
    bars = {.goods = false, .frame = true};
}

void EvolutionUIPopupState::LoadTexture() {
    SummonBackdrop::Load(*this, transcended::kBackground);
}

void EvolutionUIPopupState::UnLoadTexture() {
    SummonBackdrop::Unload(*this, transcended::kBackground);
}

void EvolutionUIPopupState::Start() {
    isPressed = false;
    SetActive(transcended::kTitle, true);
    SetTextById(std::string(transcended::kTitle) + "/Text", "Common_HeroTranscend");
    Get<Animation>(transcended::kDisplay).Play(transcended::kDisplay);

    const QFUnitInstance& hero = *given.m_resultUnit;
    model_.Show(hero.ImgId(), ActorSetting::UI_SIMPLE, Get("ClassUpDisplay/03Chracter"), 0, hero.Bless_Cnt() > 0);
    model_.Play({CHAR_ANI_STATE::CHAR_ANI_SELECT_UP, CHAR_ANI_STATE::CHAR_ANI_SELECT_LOOP});
}

void EvolutionUIPopupState::End() {
    QFSound::StopSE();
}

void EvolutionUIPopupState::InputListener() {
    if (Input::PrimaryWentDown()) isPressed = true;
    if (isPressed ? Input::PrimaryWentUp() : !Get<Animation>(transcended::kDisplay).IsPlaying()) Finish();
}

void EvolutionUIPopupState::Finish() {
    CloseAndRun([hero = given] {
        UnitdetailinfoState::OpenPopup(
            {.unit = hero.m_resultUnit, .changedValues = hero.m_changedValues, .isTranscend = true});
    });
}

}  // namespace gh
