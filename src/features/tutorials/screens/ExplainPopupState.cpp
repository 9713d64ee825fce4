#include "features/tutorials/screens/ExplainPopupState.h"

#include <algorithm>
#include <array>
#include <utility>

#include "app/AssetBundleManager.h"
#include "app/ContentsManager.h"
#include "app/Game.h"
#include "core/UtilLineBreak.h"
#include "core/UtilScene.h"
#include "engine/animation/Animation.h"
#include "engine/assets/TextAsset.h"
#include "engine/base/Log.h"
#include "engine/controls/Area.h"
#include "engine/controls/ScreenPlacement.h"
#include "engine/controls/Sprite.h"
#include "engine/controls/SpriteText.h"
#include "engine/input/Input.h"
#include "engine/scene/Template.h"
#include "engine/text/Utf.h"
#include "engine/words/Says.h"
#include "features/tutorials/AbstractTutorialProcess.h"
#include "features/tutorials/GameUITutorial.h"
#include "features/tutorials/TutorialManager.h"
#include "features/tutorials/screens/DungeonGuidePopupState.h"
#include "features/tutorials/screens/ExplainEndings.h"
#include "ui/GameUI.h"
#include "ui/PopupPlacement.h"

namespace gh {
namespace {

const PopupClass<ExplainPopupState> registered("Popup_Explain");

constexpr float CharacterEnumeratorIntervalTime = 0.03f;
constexpr float kBarHeight = 80;
constexpr std::string_view kBox = "Guide", kWords = "Guide/Text01", kPictures = "Screenshots",
                           kPortraitPlace = "Guide/PortraitPlace";

constexpr std::pair<std::string_view, std::string_view> kNameKeys[] = {
    {"StoreHouse", "txt_summonhouse_npc_name"},
    {"BlackMarket", "txt_blackmarket_npc_name"},
    {"PointMarket", "txt_pointmarket_npc_name"},
    {"Boss", "txt_pnir"},
    {"Fenzy", "txt_fenzy"},
    {"Kanna", "txt_kanna"},
    {"Zeanne", "txt_zeanne"},
    {"Son", "txt_sonogong"},
    {"Rosemary", "txt_rosemary"},
    {"BlackKnight", "txt_blackknight"},
    {"Captain", "txt_Captain"},
    {"Director", "txt_Director"},
    {"Card", "txt_card_npc_name"},
};

// Past the character at that place, with a colour tag that stands before it.
size_t EndOfCharacter(std::string_view text, size_t start) {
    std::string_view rest = text.substr(start);
    while (rest.starts_with("[#") && rest.find(']') != std::string_view::npos) rest.remove_prefix(rest.find(']') + 1);
    if (!rest.empty()) Utf::Take(rest);
    return text.size() - rest.size();
}

}  // namespace

// --- What all pages say

void ExplainPopupState::ParserExplainData() {
    const auto file = ContentsManager::Load<TextAsset>("GameData/dialogue");
    if (!file) return;
    explainDialog = ExplainDialog::Parse(file->Text());
    ContentsManager::UnloadAsset(file);
}

void ExplainPopupState::ParserExplainText() {
    explainTextDataTable = TextTable::InLanguage("Texts/tutorial_str", LocalizedText::GetLanguageCode(), true);
}

std::string ExplainPopupState::CurText() const {
    return explainTextDataTable.Get(Script().text_id);
}

void ExplainPopupState::SetExplainState(EXPLAIN_STATE state) {
    if (IsOpen() && state == explain_state) return;
    if (explainDialog.scenes.empty()) {
        ParserExplainData();
        ParserExplainText();
    }
    explain_state = state;
    explainDialog.currentSceneIndex = static_cast<size_t>(state);
    explainDialog.CurScene().currentScriptIndex = 0;
    if (IsOpen()) ShowLine(true);
}

// --- One line

void ExplainPopupState::Start() {
    bNotifyPopup = false;  // What is told of can be seen.
    SetText("Guide/Text_Name", "");
    Says::On(Get(kBox), [this] { return InWords(); });
    PlaceBox();
    ShowLine(true);
    GameUI::ShowTutorialSkipButton(true);
}

float ExplainPopupState::HiddenArea() const {
    const Rect box = Flat(Get<Sprite>(kBox).WorldBounds());
    const Rect hidden = subject ? Flat(subject->Get<Sprite>("").WorldBounds()).Intersection(box) : Rect();
    return hidden.width * hidden.height + Game::Popup<DungeonGuidePopupState>().MarkedAreaIn(box);
}

// At the display's lower edge, unless it hides there what it speaks of. Then it goes below the bar at the top.
void ExplainPopupState::PlaceBox() const {
    auto& place = Get<ScreenPlacement>(kBox);
    const float inset = place.offset.y;
    const auto hiddenAt = [&](VerticalEdge edge, float offset) {
        place.vertical = edge;
        place.offset.y = offset;
        place.Place();
        return HiddenArea();
    };
    const float hidden = hiddenAt(VerticalEdge::Bottom, inset);
    if (hidden > 0 && hiddenAt(VerticalEdge::Top, -inset - kBarHeight) >= hidden) hiddenAt(VerticalEdge::Bottom, inset);
}

void ExplainPopupState::ShowLine(bool isNewSpeaker) {
    auto& label = Get<SpriteText>(kWords);
    label.SetText("");
    dialogueStr = Util::GetStringIncludeLineByWidthFeed(
        CurText(), label.maxWidth, [&label](std::string_view text) { return label.WidthOf(text); }, 0, true);
    typed_ = 0;
    CharacterEnumeratorLoadTime = 0;
    SetNpc(isNewSpeaker);
    SetScreenshot();
}

std::string ExplainPopupState::InWords() const {
    const std::string words = Get<SpriteText>(kWords).PlainText();
    return words.empty() ? "" : Get<SpriteText>("Guide/Text_Name").Text() + ": " + words;
}

void ExplainPopupState::SetNpc(bool isAnimation) {
    const auto* name = std::ranges::find(kNameKeys, Script().npc_id, [](const auto& row) { return row.first; });
    if (name != std::end(kNameKeys)) SetText("Guide/Text_Name", explainTextDataTable.Get(name->second));
    if (!isAnimation) return SetEmotion();
    hasCome_ = false;
    entrance_.Stop();
    if (GameObject* former = Get(kPortraitPlace).FindOptional("Portrait")) former->DestroyImmediate();
    entrance_ = StartRoutine(BringPortrait(Script().npc_id));
}

// Nobody speaks before they have come in.
Routine ExplainPopupState::BringPortrait(std::string speaker) {
    const std::string name = "Npc_" + speaker;
    const auto found = std::make_shared<std::shared_ptr<Asset>>();  // The loading outlasts a page that gives way.
    co_await AssetBundleManager::LoadObjectDirectAsync(
        "Prefabs/PortraitNPC/" + name + "/", AssetBundleManager::GetBundleObjectName(name, AssetBundleManager::PREFAB),
        typeid(Template), [found](std::shared_ptr<Asset> asset) { *found = std::move(asset); });
    hasCome_ = !*found;  // The words matter more than the picture.
    if (!*found) co_return;

    GameObject& person = dynamic_cast<Template&>(**found).Instantiate(&Get(kPortraitPlace));
    person.name = "Portrait";
    portrait_ = &person.Get<Animation>(speaker + "_Npc");
    portrait_->Play(speaker + "Npc");
    co_await Until([this] { return !portrait_ || !portrait_->IsPlaying(); });
    hasCome_ = true;
    SetEmotion();
}

void ExplainPopupState::SetEmotion() {
    if (portrait_) portrait_->Play(Script().npc_id + "Npc_Idle_" + Script().emotion_id);
}

void ExplainPopupState::SetScreenshot() {
    GameObject& holder = Get(kPictures);
    if (holder.ChildCount() > 0) holder.Child(0).DestroyImmediate();
    if (Script().screenshot_id == 0) return;
    GameObject& picture =
        Util::CreateObjectFromPrefab("Prefabs/GuideScreenShots/" + std::to_string(Script().screenshot_id));
    picture.SetParentKeepLocal(&holder);
}

// --- Typing

void ExplainPopupState::CharacterEnumerator() {
    typed_ = EndOfCharacter(dialogueStr, typed_);
    SetText(kWords, std::string_view(dialogueStr).substr(0, typed_));
}

void ExplainPopupState::HaltCharacterEnumeration() {
    typed_ = dialogueStr.size();
    SetText(kWords, dialogueStr);
}

void ExplainPopupState::InputListener() {
    if (!IsTop() || !hasCome_) return;
    if (Input::PrimaryWentUp()) return IsTyping() ? HaltCharacterEnumeration() : GoOn();
    if (!IsTyping()) return;
    CharacterEnumeratorLoadTime += Game::avgFrameTime;
    if (CharacterEnumeratorLoadTime <= CharacterEnumeratorIntervalTime) return;
    CharacterEnumeratorLoadTime = 0;
    CharacterEnumerator();
}

// --- The end of a page

void ExplainPopupState::GoOn() {
    if (!Script().IsExistNextScript()) {
        GameUI::LockInput();
        Close();
        Guarded("the end of a page", [this] { EndProcess(); });  // Or the input would stay locked.
        return GameUI::UnlockInput();
    }
    const std::string speaker = Script().npc_id;
    ++explainDialog.CurScene().currentScriptIndex;
    ShowLine(Script().npc_id != speaker);
}

// A page that no lesson has opened leads on by itself, and may have been what a quest was waiting for.
void ExplainPopupState::EndProcess() {
    const EXPLAIN_STATE page = explain_state;
    const auto goOn = [](AbstractTutorialProcess* lesson) {
        lesson->StepProcess();
        lesson->Process(-1);
    };
    if (AbstractTutorialProcess* story = TutorialManager::CurrentStoryProcess()) return goOn(story);
    if (AbstractTutorialProcess* lesson = TutorialManager::CurrentTutorialProcess()) return goOn(lesson);
    if (AbstractTutorialProcess* quest = TutorialManager::CurrentQuest()) goOn(quest);
    ExplainEndings::Follow(page);
}

void ExplainPopupState::End() {
    subject = nullptr;
    GameUI::ShowTutorialSkipButton(false);
}

// These screens lie on the village without hiding it, and it stays dark behind them.
void ExplainPopupState::OnTop() {
    using enum SUB_GAME_STATE;
    constexpr std::array keepers{BLACK_MARKET_POPUP_STATE, STORE_HOUSE_POPUP_STATE, POINT_MARKET_POPUP_STATE,
                                 CARD_MAKER_POPUP_STATE, CARD_MAKER_DETAIL_POPUP_STATE};
    if (Game::CountSubGameStateStack() == 2 && std::ranges::any_of(keepers, Game::IsStackedSubGameState)) {
        PopupPlacement::PlaceBackdrop(0);
        PopupPlacement::ShowBackdrop(true);
    }
}

}  // namespace gh
