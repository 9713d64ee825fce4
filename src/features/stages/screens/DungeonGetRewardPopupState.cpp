/*
 * Shows the popup for a cleared dungeon: tiles with what was gained, and the clear rewards of the
 * story dungeons of the battle's difficulty. OpenPopup packs the callback, the gains and the name
 * into the data that the pushed state reads through given. Start fills the parts, hides the tiles,
 * the text and the button, and leaves it to the Reveal routine to bring them back one after
 * another. End hides the popup and then runs the callback.
 */
#include "features/stages/screens/DungeonGetRewardPopupState.h"

#include <utility>

#include "app/ContentsManager.h"
#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/setup/BattleInfo.h"
#include "data/schema/DungeonRows.h"
#include "data/schema/GhRSC.h"
#include "engine/animation/Animation.h"
#include "engine/animation/Tween.h"
#include "engine/scene/Template.h"
#include "engine/words/Says.h"
#include "features/heroes/UnitIcon.h"
#include "features/items/ItemIcon.h"
#include "features/stages/StoryPlace.h"
#include "features/stages/screens/RewardIconFrame.h"
#include "player/QFGoodsTypeInstance.h"
#include "ui/QFSound.h"

namespace gh {
namespace {

const PopupClass<DungeonGetRewardPopupState> registered("Popup_DungeonClearReward");

constexpr std::string_view kRewardOpens = "DungeonClearReward_Open 1";
constexpr std::string_view kTiles = "RewardFrame/Reward", kInfoText = "RewardFrame/TEXT_GetInfo";
constexpr std::string_view kConfirmButton = "RewardFrame/Button/Button_OK";

constexpr float itemWidth = 300;
constexpr float itemEffectDelay = 0.25f, itemEffectTime = 0.5f;
constexpr float infoEffectDelay = 0.1f, buttonEffectTime = 0.5f, buttonEffectDelay = 0.3f;

// The end of the growth is the scale that the object has at the call, so call it on an object of
// full size: in the middle of an earlier growth, it would take a partly grown scale as its goal.
// OutBack goes slightly past the goal and settles back.
void GrowIn(GameObject& object, float seconds, float delay) {
    Tween::Scale(object, {}, object.localScale, {.duration = seconds, .delay = delay, .easing = Easing::OutBack});
}

// Heroes, equipment and jewels, and their tickets.
bool IsShownWithoutAmount(QFGoodsType::Type type) {
    using Type = QFGoodsType::Type;
    // Both ranges include their ends and rest on the numeric order of the enum, so a type that is
    // added between the ends counts as a thing too.
    return (type >= Type::UNIT_APPOINT && type <= Type::JEWEL_TICKET) ||
           (type >= Type::UNIT_APPOINT_FIXED && type <= Type::JEWEL_APPOINT_FIXED);
}

DungeonDifficult DifficultyOfBattle() {
    // Without a current dungeon, id 0 is looked up. A battle outside the story has no valid place,
    // and the popup then falls back to the rewards of Normal.
    const StoryPlace place = StoryPlace::Of(BattleInfo::CurrentDungeon ? BattleInfo::CurrentDungeon->dungeon_id : 0);
    return place.IsValid() ? place.difficulty : DungeonDifficult::Normal;
}

}  // namespace

void DungeonGetRewardPopupState::OpenPopup(std::function<void()> onClosed, JSONRef reward,
                                           std::string_view dungeonName) {
    // The name is copied into a string, because the popup lives on after this call and the view
    // may not.
    DungeonRewardOpening opening{std::move(onClosed), {}, std::string(dungeonName)};
    opening.gains.Take(reward);
    Game::Push<DungeonGetRewardPopupState>(std::move(opening));
    QFSound::PlaySE("RewardPopup");
}

void DungeonGetRewardPopupState::Start() {
    BindTap(kConfirmButton, &DungeonGetRewardPopupState::OnConfrimButton);
    SetTextById("RewardFrame/TitleFrame/TEXT_Title", "DungeonGetRewardPopupState_DungeonClear", given.dungeonName);
    SetTextById(kInfoText, given.gains.isMailBoxReward ? "DungeonGetRewardPopupState_GetMailBox"
                                                       : "DungeonGetRewardPopupState_GetReward");

    AddCurrencyTiles();
    // AddThingsTile reads the front of the list, so the list must not be empty.
    if (!given.gains.addRewardSO.empty()) AddThingsTile();
    for (int number = 1; number <= StoryPlace::kLastNumber; ++number) ShowClearReward({DifficultyOfBattle(), number});
    // Hidden only after they are filled. Reveal activates them again, and until then the confirm
    // button cannot be tapped.
    for (const std::string_view path : {kTiles, kInfoText, kConfirmButton}) SetActive(path, false);

    // The routine ends with the popup's objects.
    auto& opening = Get<Animation>("RewardFrame");
    // If the clip does not play, its state is not asked for, and Reveal goes on after a wait of 0
    // seconds.
    const bool opens = opening.Play(kRewardOpens);
    opening.StartRoutine(Reveal(opens ? opening.State(kRewardOpens)->Length() : 0));
}

void DungeonGetRewardPopupState::End() {
    popupRootObject->SetActive(false);
    // The callback is moved out of the member before it runs, so a second End would find it empty
    // and not call it again.
    if (const auto callback = std::exchange(given.callbackAction, {})) callback();
}

void DungeonGetRewardPopupState::AddCurrencyTiles() const {
    for (const auto& [type, amount] : given.gains.addRewardQty) {
        AddTile(QFGoodsTypeInstance::CreateGoodsIconSprite(type, QFGoodsTypeInstance::ITEM_UISIZE_TYPE_LARGE),
                QFGoodsTypeInstance::GetCountedName(type, static_cast<double>(amount)));
    }
}

// The first thing stands for them all.
void DungeonGetRewardPopupState::AddThingsTile() const {
    const std::shared_ptr<QFElementSO>& first = given.gains.addRewardSO.front();
    const QFGoodsType::Type type = given.gains.TypeOfFirstThing();
    // For the type NONE the id stays 0, and the id of the thing is not used.
    const int32_t rscId = type == QFGoodsType::Type::NONE ? 0 : first->rsc_id;
    GameObject* icon =
        QFGoodsTypeInstance::CreateGoodsIconSprite(type, QFGoodsTypeInstance::ITEM_UISIZE_TYPE_MIDDLE, rscId);
    // The component on the icon decides how it is filled: a UnitIcon takes the thing as a hero, an
    // ItemIcon takes it as it is. The cast gives null for a thing that is no hero.
    if (auto* hero = icon ? icon->GetComponent<UnitIcon>() : nullptr)
        hero->SetUnit(std::dynamic_pointer_cast<QFUnitInstance>(first));
    if (auto* item = icon ? icon->GetComponent<ItemIcon>() : nullptr) item->SetItem(first);
    // The label counts the whole list under the name of the first thing: three things give one
    // tile with the first one's icon and the count 3.
    AddTile(icon,
            QFGoodsTypeInstance::GetCountedName(type, static_cast<double>(given.gains.addRewardSO.size()), rscId));
}

void DungeonGetRewardPopupState::AddTile(GameObject* icon, std::string_view label) const {
    const auto prefab = ContentsManager::Load<Template>("Prefabs/GotDungeonClearItem");
    if (!prefab) return;
    const ObjectPart tile(prefab->Instantiate(&Get(kTiles)));
    // Goods without an icon still get a tile with their label.
    if (icon) RewardIconFrame::Place(*icon, tile.Get("Frame"));
    tile.SetText("Text", label);
}

void DungeonGetRewardPopupState::ShowClearReward(StoryPlace place) const {
    const std::string dungeon = LocalizedText::Get("DungeonGetRewardPopupState_DungeonClearReward", place.number);
    SetText(Format("RewardFrame/Next_Stage_Reward/TEXT_{0}", place.number), dungeon);
    const DungeonClearReward* reward = Game::RSC().dungeon_clear_reward->GetDungeonClearReward(place.Id());
    // The dungeon's name is already set by now, so a dungeon without a row or a reward keeps its
    // name and merely lacks the frame.
    if (!place.Row() || !reward || reward->list.empty()) return;

    const DungeonClearRewardItem& item = reward->list.front();
    const auto type = static_cast<QFGoodsType::Type>(item.reward_type);
    const bool isThing = IsShownWithoutAmount(type);
    GameObject& holder = Get(Format("RewardFrame/Next_Stage_Reward/Frame{0}", place.number));
    Says::On(holder, Format("{0}: {1}{2}", dungeon,
                            QFGoodsTypeInstance::GetCountedName(type, item.reward_amount, item.reward_rsc_id),
                            place.Row()->Rewarded ? ", yours" : ""));
    const RewardIconFrame frame(holder, reward->list.size());
    if (GameObject* icon = frame.AddIcon(item); icon && isThing)
        RewardIconFrame::Resize(*icon, RewardIconFrame::kIconSize);
    // An amount of 1 is left out, and so is any amount of a hero, a piece of equipment, a jewel or
    // a ticket. 500 of a currency is shown.
    frame.ShowAmount(item, !isThing && item.reward_amount > 1);
    frame.ShowCheck(place.Row()->Rewarded);
}

Routine DungeonGetRewardPopupState::Reveal(float openingSeconds) const {
    co_await Seconds(openingSeconds);
    GameObject& tiles = Get(kTiles);
    tiles.SetActive(true);
    // Centres the row on x = 0. Three tiles have the middle 1 and stand at -300, 0 and 300; two
    // have the middle 0.5 and stand at -150 and 150.
    const float middle = static_cast<float>(tiles.ChildCount() - 1) / 2;
    for (float place = 0; GameObject * tile : tiles.Children()) {
        tile->localPosition.x = itemWidth * (place - middle);
        // The place is raised only after its old value has set the delay, so the tiles start at 0,
        // 0.25 and 0.5 seconds and overlap, as each grows for 0.5.
        GrowIn(*tile, itemEffectTime, itemEffectDelay * place++);
    }

    // This counts from the start of the tiles, not from their end: the text starts after 0.1
    // seconds and the button appears after 0.4, while later tiles may still be growing.
    co_await Seconds(infoEffectDelay);
    SetActive(kInfoText, true);
    GrowIn(Get(kInfoText), buttonEffectTime, 0);

    co_await Seconds(buttonEffectDelay);
    SetActive(kConfirmButton, true);
}

}  // namespace gh
