/*
 * Keeps the world map's dungeon buttons in one common record, in which at most one is selected.
 * Init enters a button there and ties it to its dungeon. A tap must pass the lock check; Select
 * then closes the former choice, starts the title's clips, moves the map, opens what the button
 * leads to and last records the button as selected and visited. Deselecting ends the selection but
 * keeps the visited mark, whose effect is played and stopped separately.
 */
#include "features/stages/screens/buttons/UIDungeon.h"

#include <algorithm>

#include "app/Game.h"
#include "engine/animation/Animation.h"
#include "engine/base/PerRun.h"
#include "engine/controls/Control.h"
#include "engine/controls/Sprite.h"
#include "engine/controls/SpriteText.h"
#include "features/stages/DungeonDB.h"
#include "features/stages/screens/UIStageList.h"
#include "features/stages/screens/WorldMapUIPopupState.h"
#include "ui/AlignCenterObjects.h"
#include "ui/GameUI.h"
#include "ui/QFSound.h"

namespace gh {
namespace {

constexpr std::string_view kTitleName = "Title/Title/Text_DungeonName";
constexpr std::string_view kTitleOn = "Dungeon001_TextAni_On", kTitleLoop = "Dungeon001_TextAni_Loop",
                           kTitleOff = "Dungeon001_TextAni_Off", kTitleLastVisit = "Dungeon001_TextAni_LastVisit";

constexpr Color unSetTextColor{160 / 255.f, 160 / 255.f, 160 / 255.f, 1}, unSetImageColor{1, 1, 1, 1};
constexpr Vector3 unSetVector{0.92f, 0.91f, 1};

// One record serves the buttons of all derived classes. Its references can turn empty when a
// button goes, so readers test each before use.
struct MapButtons {
    std::vector<Ref<UIDungeon>> uiDungeonList;
    Ref<UIDungeon> uiDungeonSelected, uiPrevSelectedDungeon;
    Ref<UIStageList> uiStageList;
};

MapButtons& Buttons() {
    return PerRun<MapButtons>();
}

void Register(UIDungeon& button) {
    auto& list = Buttons().uiDungeonList;
    std::erase_if(list, [](const Ref<UIDungeon>& each) { return !each; });
    // Init may run again on a button, as when a story button gets another dungeon, so a button
    // that is already listed is not added twice.
    if (std::ranges::count(list, &button, &Ref<UIDungeon>::get) == 0) list.emplace_back(&button);
}

}  // namespace

// --- All buttons

GameObject* UIDungeon::GetGameObject(DUNGEON_CATEGORY category, int32_t index) {
    const auto dungeons = DungeonDB::Instance().dungeonSet.DungeonsOf(category);
    // A negative index becomes a huge size_t, so one test covers both ends: with seven dungeons,
    // -1 and 7 both give null.
    if (static_cast<size_t>(index) >= dungeons.size()) return nullptr;
    for (const UIDungeon* button : Buttons().uiDungeonList) {
        if (button && button->dungeon_ == dungeons[index]) return &button->Object();
    }
    return nullptr;
}

// Returns a new list of the living buttons, so a caller such as DestroyAll can destroy them while
// it walks the list.
std::vector<UIDungeon*> UIDungeon::DungeonList() {
    std::vector<UIDungeon*> living;
    for (UIDungeon* button : Buttons().uiDungeonList) {
        if (button) living.push_back(button);
    }
    return living;
}

UIStageList* UIDungeon::StageList() {
    return Buttons().uiStageList;
}

void UIDungeon::DestroyAll() {
    for (UIDungeon* button : DungeonList()) {
        button->Clear();
        button->DestroyComponentImmediate();
    }
    // This also forgets the stage list, so the next Init searches the scenes for it again.
    Buttons() = {};
}

UIDungeon* UIDungeon::DungeonSelected() {
    return Buttons().uiDungeonSelected;
}

UIDungeon* UIDungeon::PrevSelectedDungeon() {
    return Buttons().uiPrevSelectedDungeon;
}

void UIDungeon::SetPrevSelectedDungeon(UIDungeon* button) {
    Buttons().uiPrevSelectedDungeon = button;
}

void UIDungeon::DungeonSelectedClear() {
    Buttons().uiDungeonSelected = Buttons().uiPrevSelectedDungeon = nullptr;
}

void UIDungeon::PlayPrevSelectedEffect() {
    const UIDungeon* visited = PrevSelectedDungeon();
    if (!visited) return;
    // The clip's name is built from the object's: an object called Foo needs a clip called
    // FooAni_Visit. Renaming one without the other breaks the effect.
    visited->Get<Animation>("").Play(visited->Object().name + "Ani_Visit");
    visited->title_->Play(kTitleLastVisit);
}

void UIDungeon::StopPrevSelectedEffect() {
    const UIDungeon* visited = PrevSelectedDungeon();
    if (!visited) return;
    visited->Get<Animation>("").Stop();
    visited->title_->Stop();
}

void UIDungeon::PlayDifficultyChangeAll() {
    for (const UIDungeon* button : DungeonList()) {
        if (button->IsStory()) button->title_->Play(kTitleOff);
    }
}

// True while at least one story title plays its closing clip. A story button that is deselected
// without bImmediately plays the same clip and so counts too.
bool UIDungeon::IsPlayingDifficultyChangeAll() {
    return std::ranges::any_of(Buttons().uiDungeonList, [](const UIDungeon* button) {
        return button && button->IsStory() && button->title_->IsPlaying(kTitleOff);
    });
}

// --- Binding

void UIDungeon::Init(gh::Dungeon& dungeon) {
    Register(*this);
    if (!StageList()) Buttons().uiStageList = GameObject::FindComponentInScenes<UIStageList>();
    // Must come before IsLocked, which a story button answers from its dungeon.
    dungeon_ = &dungeon;
    title_ = &Get<Animation>("Title");
    BindTap("Dungeon", &UIDungeon::OnDungeonButton);
    SetActive("Lock", IsLocked());
    SetText(kTitleName, dungeon.field_name);
    AlignTitle();
    // The clip is stopped first, so that it cannot overwrite the resting scale and colours that
    // follow. Even a selected button looks unselected after Init, until SetNameText is called.
    title_->Stop();
    UnSelectText();
}

std::string UIDungeon::InWords() const {
    const std::string name = Get<SpriteText>(kTitleName).PlainText(), more = IsLocked() ? WhyLocked() : Standing();
    return more.empty() ? name : name + ", " + more;
}

void UIDungeon::Clear() {
    Get<Control>("Dungeon").onInput.Clear();
}

// --- Selecting

void UIDungeon::OnDungeonButton() {
    if (CheckOpenable()) Select();
}

bool UIDungeon::CheckOpenable() const {
    if (!IsLocked()) return true;
    ExplainLock();
    return false;
}

void UIDungeon::ExplainLock() const {
    GameUI::ToastPopupMessege(WhyLocked());
}

// The former choice is closed first, because its CloseUI may move the map, and OpenEffect then
// moves it to this button. When OpenUI begins, DungeonSelected() does not yet return this button.
void UIDungeon::Select() {
    DeselectAll();
    OpenEffect();
    OpenUI();
    Buttons().uiDungeonSelected = Buttons().uiPrevSelectedDungeon = this;
    QFSound::PlaySE(kClick);
}

// Marks the button and moves the map to it as Select does, but opens nothing and plays no sound.
void UIDungeon::NotOpenSelect() {
    DeselectAll();
    OpenEffect();
    Buttons().uiDungeonSelected = Buttons().uiPrevSelectedDungeon = this;
}

void UIDungeon::Deselect(bool bImmediately) {
    CloseEffect(bImmediately);
    // Cleared before CloseUI, so that the hook already finds no button selected.
    Buttons().uiDungeonSelected = nullptr;
    CloseUI();
}

// Select stores one button as both selected and visited, so that button is deselected twice here
// and its CloseUI must bear a second call. The stop in between ends the title's clip, so the
// resting looks set by the second pass stay.
void UIDungeon::DeselectAll() {
    if (UIDungeon* selected = DungeonSelected()) selected->Deselect(true);
    StopPrevSelectedEffect();
    if (UIDungeon* visited = PrevSelectedDungeon()) visited->Deselect(true);
}

// --- The title's looks

void UIDungeon::OpenEffect() {
    SetNameText();
    Game::Popup<WorldMapUIPopupState>().MovePositionDungeon(this, false);
}

void UIDungeon::CloseEffect(bool bImmediately) {
    if (bImmediately)
        UnSelectText();
    else
        title_->Play(kTitleOff);
}

void UIDungeon::SetNameText() {
    title_->Play(kTitleOn);
    title_->PlayQueued(kTitleLoop);
}

void UIDungeon::UnSelectText() {
    GameObject& title = title_->Object();
    title.localScale = unSetVector;
    title.ForEachInChildren<Sprite>([](Sprite& sprite) { sprite.color = unSetImageColor; });
    title.ForEachInChildren<SpriteText>([](SpriteText& text) { text.color = unSetTextColor; });
}

void UIDungeon::AlignTitle() const {
    Get<AlignCenterObjects>("Title/Title").UpdatePosition(AlignCenterObjects::HideType::All);
}

// Hiding a button stops its clips.
void UIDungeon::OnEnable() {
    if (DungeonSelected() == this) StartRoutine(ContinueNameText());
}

Routine UIDungeon::ContinueNameText() {
    // The title's clip waits until its text is active. The lambda holds a Ref, so a text that is
    // destroyed meanwhile is not read. The opening clip is skipped, as the button was selected
    // before it was hidden.
    co_await Until([name = Ref(&Get<SpriteText>(kTitleName))] { return name && name->IsActiveAndEnabled(); });
    title_->Play(kTitleLoop);
}

}  // namespace gh
