/*
 * Brings the game up on the engine's fixture and gives tests a hand and eyes for it. StartGame
 * installs the phone, loads the key and the common scene, and puts a copy of the sample tables in
 * place; both the constructor and Restart go through it. Taps look controls up as the player would
 * find them, and the reading helpers ask the text view, the popups and the records of played clips
 * and sounds. Gaps in the content are taken and checked at the end of each run.
 */
#include "support/GameTest.h"

#include <map>

#include "app/ContentsManager.h"
#include "app/SceneLoadState.h"
#include "data/RSCSetters.h"
#include "data/schema/GhRSC.h"
#include "engine/animation/Animation.h"
#include "engine/assets/Scenes.h"
#include "engine/audio/AudioSource.h"
#include "engine/base/Error.h"
#include "engine/base/Missing.h"
#include "engine/base/PerRun.h"
#include "engine/controls/Control.h"
#include "engine/controls/SpriteText.h"
#include "engine/input/Finger.h"
#include "engine/io/ScriptedPhone.h"
#include "engine/text/Format.h"
#include "engine/text/Strings.h"
#include "engine/words/TextView.h"
#include "lobby/InterruptActionManager.h"
#include "lobby/PlayState.h"
#include "net/QFSecManager.h"
#include "platform/ActiveUserManager.h"
#include "platform/ModuleBuilder.h"
#include "platform/plugins/VlmVane2PluginAndroid.h"
#include "standin/SampleData.h"
#include "standin/StandInPhone.h"
#include "ui/GameUI.h"
#include "ui/PopupState.h"
#include "ui/widgets/UIDynamicLabel.h"

namespace gh {
namespace {

struct Phones {
    std::shared_ptr<StandInPhone> standIn = StandInPhone::Install(StandInPhone::Player::Agreeing);
    ScriptedPhone* script = nullptr;
};

}  // namespace

GameTest::GameTest() {
    StartGame();
}

GameTest::~GameTest() {
    EXPECT_THAT(Missing::Take(), testing::IsEmpty()) << "the content has gaps";
}

void GameTest::StartGame() {
    ThePhone();
    QFSecManager::LoadKey();
    Scenes::Load("SceneCommon", SceneMode::Lasting);
    Step();
    // A copy, so that rows a test adds or changes stay out of the shared sample data.
    Game::ghRSC = SampleData::Get().CopyOfTables();
    TakeOverStaticData();
    Game::Instance()->StartRoutine(ContentsManager::SetupBundleCache());
    ActiveUserManager::ActiveUserInitialized = true;
}

void GameTest::Restart() {
    // Taken before the run ends, so these gaps count for it; the destructor then sees only what
    // came later.
    EXPECT_THAT(Missing::Take(), testing::IsEmpty()) << "the content has gaps";
    EngineTest::Restart();
    StartGame();
}

void GameTest::Enter(GAME_STATE state) {
    if (state == Game::PLAY_STATE) {
        Game::isFirstStarting = false;                 // Without the opening flight,
        InterruptActionManager::IsFirstLogin = false;  // and without a package that greets the player.
    }
    SceneLoadState::StartLoadScene(state, false);
    // Waits up to RunUntil's default of 10 seconds. A failed ASSERT leaves only this method, so
    // the test's own body goes on after it.
    ASSERT_TRUE(RunUntil([] { return !SceneLoadState::IsLoading(); }));
    // Null, and thus false, for any other state. The village needs a second wait, since the end of
    // its load is not yet the start of play.
    const bool isRealVillage = dynamic_cast<PlayState*>(Game::CurrentGSO());
    if (isRealVillage) ASSERT_TRUE(RunUntil(PlayState::IsPlaying));
}

StandInPhone& GameTest::ThePhone() {
    return *PerRun<Phones>().standIn;
}

ScriptedPhone& GameTest::PhoneScript() {
    auto& phones = PerRun<Phones>();
    if (!phones.script) phones.script = &ScriptedPhone::Install(phones.standIn);
    return *phones.script;
}

void GameTest::ConnectAccountPlatform() {
    ModuleBuilder::instance()->buildModule(ModuleBuilder::VANE, false);
    VlmVane::plugin().InitializeEx();
}

void GameTest::Tap(std::string_view captionOrPath) {
    const Control* control = TextView::FindControl(captionOrPath);
    // Thrown rather than expected, because the steps after a missed tap would make no sense. The
    // message carries the whole screen.
    if (!control) throw UnreachableError("no finger reaches " + std::string(captionOrPath) + " on\n" + ScreenText());
    Finger::Tap(control->Object());
}

bool GameTest::CanTap(std::string_view captionOrPath) {
    // The same lookup as in Tap, so true means that Tap would find its control at this moment.
    return TextView::FindControl(captionOrPath) != nullptr;
}

// Looks for a label whose text is exactly the name and climbs from it to the child of "Rows". A
// label "Maple" at Rows/Item3/Info/Name, asked for "Button_Visit", gives
// "Rows/Item3/Button_Visit", which Tap can use as the end of a path.
std::string GameTest::OnRowOf(std::string_view name, std::string_view control) {
    const auto* popup = Game::GetSubGSO(TopPopup());
    if (!popup) throw ArgumentError("no popup is open");
    const GameObject* found = nullptr;
    const auto look = [&](const GameObject& label, std::string_view text) {
        const GameObject* row = text == name ? &label : nullptr;
        while (row && row->Parent() && row->Parent()->name != "Rows") row = row->Parent();
        // The first match wins. A label outside of "Rows" has climbed to the root, which has no
        // parent, and is passed over.
        if (!found && row && row->Parent()) found = row;
    };
    popup->RootObj()->ForEachInChildren<UIDynamicLabel>(
        [&](const UIDynamicLabel& text) { look(text.Object(), text.currentTxt); });
    popup->RootObj()->ForEachInChildren<SpriteText>(
        [&](const SpriteText& text) { look(text.Object(), text.PlainText()); });
    if (found) return "Rows/" + found->name + "/" + std::string(control);
    throw ArgumentError(std::string(name) + " is on no row of\n" + ScreenText());
}

void GameTest::PressBackKey() {
    Finger::Back();
}

std::vector<std::string> GameTest::ScreenTexts() {
    return TextView::Texts();
}

std::string GameTest::ScreenText() {
    return TextView::Describe();
}

std::string GameTest::ToastText() {
    const GameObject& toast = GameUI::uiCommonUI()->Get("Toast");
    // A SpriteText comes first; the dynamic label is asked only when there is none.
    if (const auto* label = toast.GetComponentInChildren<SpriteText>()) return label->PlainText();
    if (const auto* label = toast.GetComponentInChildren<UIDynamicLabel>()) return label->currentTxt;
    return "";
}

std::string GameTest::PopupText(std::string_view path) {
    const PopupState* top = Game::SubGameStateOBJECT();
    if (!top) throw NullReferenceError("no popup is open");
    return top->Get<SpriteText>(path).PlainText();
}

std::vector<std::string> GameTest::TakeSounds() {
    std::vector<std::string> names;
    for (const PlayedSound& sound : AudioSource::TakePlayed()) names.push_back(sound.name);
    return names;
}

// Takes the sounds through TakeSounds, so a later call of that no longer tells them. Clips and
// sounds of the same name are counted together.
std::string GameTest::TakeShow() {
    // Sorted by name, so the text does not depend on the order of play: Hit, B_attack, Hit gives
    // "B_attack, Hit x2".
    std::map<std::string, int> begun;
    for (const std::string& clip : Animation::TakePlayed()) ++begun[clip];
    for (const std::string& sound : TakeSounds()) ++begun[sound];
    std::vector<std::string> told;
    for (const auto& [name, count] : begun) told.push_back(count > 1 ? Format("{0} x{1}", name, count) : name);
    return Strings::Join(told, ", ");
}

}  // namespace gh
