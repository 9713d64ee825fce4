#include <utility>

#include "app/Game.h"
#include "features/stages/StoryPlace.h"
#include "features/stages/screens/WorldMapUIPopupState.h"
#include "features/stages/screens/buttons/UIDungeon.h"
#include "net/QFServerManager.h"
#include "player/UserData.h"
#include "player/UserDataManager.h"

namespace gh {
namespace {

constexpr std::string_view kDifficultyLabels = "CommonUI/Button_Difficult/DifficultButton";
constexpr std::string_view kDifficultyChoices = "CommonUI/Button_Difficult/Button";

struct Difficulty {
    DungeonDifficult value;
    std::string_view name, choice, nameKey, chineseKey;
};

constexpr Difficulty kDifficulties[] = {
    {DungeonDifficult::Normal, "Normal", "01", "Common_NormalMode", "Common_NormalForVorad"},
    {DungeonDifficult::Hard, "Hard", "02", "Common_HardMode", "Common_HardForVorad"},
    {DungeonDifficult::Hell, "Hell", "03", "Common_HellMode", "Common_HellForVorad"},
};

// The last dungeon of the difficulty before it.
StoryPlace GateOf(DungeonDifficult difficulty) {
    return StoryPlace{difficulty, 1}.Previous();
}

// Empty when the player may go there.
std::string WhyLocked(DungeonDifficult difficulty) {
    if (WorldMapUIPopupState::IsAvailable(difficulty)) return {};
    const StoryPlace gate = GateOf(difficulty);
    return LocalizedText::Get("Common_LockModeByClearDungeonStage", gate.Row() ? gate.Row()->field_name : "",
                              LocalizedText::Get(WorldMapUIPopupState::NameKeyOf(gate.difficulty)));
}

DungeonDifficult OrNormal(DungeonDifficult difficulty) {
    return StoryPlace{difficulty, 1}.IsValid() ? difficulty : DungeonDifficult::Normal;
}

}  // namespace

bool WorldMapUIPopupState::IsAvailable(DungeonDifficult difficulty) {
    if (difficulty == DungeonDifficult::Normal) return true;
    const Dungeon* gate = GateOf(difficulty).Row();
    return gate && gate->ClearDungeon();
}

std::string_view WorldMapUIPopupState::NameKeyOf(DungeonDifficult difficulty) {
    return kDifficulties[static_cast<int>(OrNormal(difficulty))].nameKey;
}

void WorldMapUIPopupState::VerifyDifficult() {
    using enum gh::DungeonDifficult;
    const UserData* data = UserDataManager::CurrentUserData();
    const auto saved = data ? static_cast<DungeonDifficult>(data->currentNormalMode()) : None;
    if (IsHardModeQuest()) {
        currentDifficult = Normal;
    } else if (!std::exchange(isForceDiff, false)) {
        if (saved != None) currentDifficult = saved;
        if (currentDifficult == None && IsHardAvailable()) currentDifficult = IsHellAvailable() ? Hell : Hard;
    }
    currentDifficult = OrNormal(currentDifficult);
}

void WorldMapUIPopupState::SetUIText() {
    if (!QFServerManager::IsChinaServerAndLanguage()) return;
    for (const Difficulty& each : kDifficulties)
        SetTextById(Format("{0}/{1}/Text", kDifficultyChoices, each.choice), each.chineseKey);
}

void WorldMapUIPopupState::BindDifficultyButtons() {
    const ObjectPart labels(Find(kDifficultyLabels)), choices(Find(kDifficultyChoices));
    for (const Difficulty& each : kDifficulties) {
        labels.BindTap(each.name, [this] { OnDifficultButton(); });
        choices.BindTap(each.choice, [this, &each] { ChooseDifficulty(each.value); });
    }
    SetActive(kDifficultyChoices, false);
}

void WorldMapUIPopupState::SetDifficultyUI() {
    const ObjectPart labels(Find(kDifficultyLabels));
    labels.SetActive("Frame", true);
    for (const Difficulty& each : kDifficulties) {
        labels.SetActive(each.name, each.value == currentDifficult);
        if (each.value != currentDifficult) continue;
        const bool isChinese = QFServerManager::IsChinaServerAndLanguage();
        labels.SetText("Frame/Text_Normal", isChinese ? LocalizedText::Get(each.chineseKey) : std::string(each.name));
    }
}

void WorldMapUIPopupState::OnDifficultButton() {
    if (IsChangingDiff()) return;
    CloseRewards();
    GameObject& choices = Get(kDifficultyChoices);
    choices.SetActive(!choices.ActiveSelf());
    const ObjectPart menu(choices);
    for (const Difficulty& each : kDifficulties) {
        menu.SetActive(Format("{0}/Chosen", each.choice), each.value == currentDifficult);
        menu.CloseFor(each.choice, each.value > currentDifficult ? WhyLocked(each.value) : "");
    }
}

void WorldMapUIPopupState::ChooseDifficulty(DungeonDifficult difficulty) {
    if (IsChangingDiff() || !IsOpen()) return;
    SetActive(kDifficultyChoices, false);
    if (difficulty == currentDifficult) return;
    change_ = Game::Instance()->StartRoutine(changeUICoroutine(difficulty));
}

Routine WorldMapUIPopupState::changeUICoroutine(DungeonDifficult onDiff) {
    CloseDungeonListUI(true);
    currentDifficult = onDiff;
    UIDungeon::StopPrevSelectedEffect();
    if (UIDungeon* visited = UIDungeon::PrevSelectedDungeon()) visited->Deselect(true);
    SetDifficultyUI();
    UIDungeon::PlayDifficultyChangeAll();
    NormalUIInit();
    co_await Until([] { return !UIDungeon::IsPlayingDifficultyChangeAll(); });
}

}  // namespace gh
