#include "app/startup/TitleScreen.h"

#include "app/startup/TitleState.h"
#include "engine/controls/Button.h"
#include "engine/controls/ProgressBar.h"
#include "engine/controls/SpriteText.h"
#include "engine/scene/FieldList.h"
#include "engine/scene/SceneSingleton.h"
#include "platform/NativeBridgeInterface.h"
#include "ui/TitleText.h"

namespace gh {
namespace {

const TemplateComponent<TitleScreen> registered("TitleScreen");

}  // namespace

Ref<TitleScreen> TitleScreen::Instance() {
    return SceneSingleton<TitleScreen>();
}

void TitleScreen::ShowStatus(std::string_view titleTextKey) {
    Show(Look::Status, TitleText::Get(titleTextKey));
}

void TitleScreen::ShowProgress(std::string_view text, float share) {
    Show(Look::Progress, text, share);
}

void TitleScreen::ShowLoginButtons() {
    Show(Look::LoginButtons);
}

void TitleScreen::Show(Look look, std::string_view text, float share) {
    const Ref<TitleScreen> screen = Instance();
    if (!screen) return;
    screen->status_->SetText(text);
    screen->bar_->value = share;
    screen->bar_->Object().SetActive(look == Look::Progress);
    screen->touch_->Object().SetActive(look == Look::LoginButtons);
    screen->platformLogin_->Object().SetActive(look == Look::LoginButtons);
}

void TitleScreen::Start() {
    version_->SetText(TitleText::Get("TitleState_Version", NativeBridgeInterface::getInstance().getAppVersion()));
    touch_->Get<SpriteText>("Text").SetText(TitleText::Get("TitleState_TouchToStart"));
    platformLogin_->Get<SpriteText>("Text").SetText(TitleText::Get("TitleState_AmbrelLogin"));
    touch_->OnTap([] { TitleState::GameLoginStart(); });
    platformLogin_->OnTap([] { TitleState::OnAmbrelLogin(); });
}

void TitleScreen::Fields(FieldList& field) {
    field("status", status_);
    field("version", version_);
    field("progress", bar_);
    field("start", touch_);
    field("platformLogin", platformLogin_);
}

}  // namespace gh
