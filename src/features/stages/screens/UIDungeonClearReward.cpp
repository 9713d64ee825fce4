/*
 * Fills and opens the bubble that previews the reward for clearing a dungeon or a tower stage.
 * Both forms of OnOpen find the reward in the static data and bring it into one item form for
 * Show, which closes the bubble, builds the frame anew and plays the opening clip. The item is
 * kept in m_TargetItem so that a tap can open its details. While the opening clip plays, further
 * calls to OnOpen are ignored.
 */
#include "features/stages/screens/UIDungeonClearReward.h"

#include <algorithm>

#include "battle/hero/QFUnitInstance.h"
#include "data/schema/TowerRows.h"
#include "engine/animation/Animation.h"
#include "engine/controls/Control.h"
#include "engine/controls/Sprite.h"
#include "engine/controls/SpriteText.h"
#include "engine/scene/ComponentKind.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/heroes/UnitIcon.h"
#include "features/items/FixedObjectControl.h"
#include "features/items/GoodsInfo.h"
#include "features/items/ItemIcon.h"
#include "features/jewels/QFJewelInstance.h"
#include "features/stages/screens/RewardIconFrame.h"
#include "player/GoodsRows.h"

namespace gh {
namespace {

using enum QFGoodsType::Type;

const TemplateComponent<UIDungeonClearReward> registered("UIDungeonClearReward");

constexpr std::string_view kBubble = "DungeonClearRewardPreview", kBubbleOpens = "DungeonClearRewardPreview_Open";
constexpr std::string_view kBubbleButton = "DungeonClearRewardPreview/PopupFrame/Frame";
constexpr float kFixedThingSize = 90;

// --- The icon

void ShowFixedItem(GameObject& icon, const std::shared_ptr<QFElementSO>& item) {
    // Both the component and the item may be missing, and the icon then stays as it was created.
    auto* itemIcon = icon.GetComponent<ItemIcon>();
    if (!itemIcon || !item) return;
    itemIcon->SetItem(item);
    itemIcon->SetSize(kFixedThingSize, kFixedThingSize);
}

void ShowFixedHero(GameObject& icon, const std::shared_ptr<QFUnitInstance>& hero) {
    auto* heroIcon = icon.GetComponent<UnitIcon>();
    if (!heroIcon || !hero) return;
    heroIcon->SetUnit(hero);
    heroIcon->SetSize(kFixedThingSize, kFixedThingSize);
}

// Types that name a certain hero, piece of equipment or jewel get an object made from the id, and
// a hero's fragments are shown as that hero. Tickets and boosters already have their picture and
// are only resized, to 100 instead of 90. Other types stay as created.
void Dress(GameObject& icon, QFGoodsType::Type type, int32_t id) {
    switch (type) {
        case UNIT_APPOINT:
        case UNIT_FRAGMENT:
        case UNIT_APPOINT_FIXED: return ShowFixedHero(icon, FixedObjectControl::MakeUnit(id));
        case EQUIPMENT_APPOINT:
        case EQUIPMENT_APPOINT_FIXED: return ShowFixedItem(icon, FixedObjectControl::MakeEquipment(id));
        case JEWEL_APPOINT:
        case JEWEL_APPOINT_FIXED: return ShowFixedItem(icon, FixedObjectControl::MakeJewel(id));
        case UNIT_TICKET:
        case EQUIPMENT_TICKET:
        case JEWEL_TICKET:
        case BOOSTER_EFARMING:
        case BOOSTER_JFARMING:
        case BOOSTER_EXPERIENCE:
        case BOOSTER_GOLD:
        case BOOSTER_EXP_UI:
        case BOOSTER_GOLD_UI: return RewardIconFrame::Resize(icon, RewardIconFrame::kIconSize);
        default: return;
    }
}

// A reward that was received is pale.
void Shade(const RewardIconFrame& frame, const GameObject& icon, bool isReceived) {
    // Full opacity is written too, and not just the pale value, so the look does not depend on
    // what the labels had before. The outline fades with its text.
    for (const std::string_view path : {"Text", "Text_num"}) {
        auto& label = frame.Get<SpriteText>(path);
        label.color.a = label.outlineColor.a = isReceived ? 0.7f : 1;
    }
    auto* picture = icon.GetComponent<Sprite>();
    // The picture may sit on the icon itself or on a child named Sprite.
    if (!picture) picture = icon.FindOptional<Sprite>("Sprite");
    if (picture) picture->color = {1, 1, 1, isReceived ? 0.5f : 1};
    icon.ForEachInChildren<SpriteText>([&](SpriteText& mark) { mark.color.a = isReceived ? 0.75f : 0.7f; });
}

const TowerReward* LastRewardOfStage(int32_t dungeonId, int32_t stageId) {
    const auto* rewards = FindGoodsRow(&GhRSC::tower_reward_info, dungeonId);
    if (!rewards) return nullptr;
    // Searched from the back, so the last row wins if a stage has several: with rows for stages 3,
    // 3 and 4, stage 3 gives the second row. The result points into the static data and is not the
    // caller's to free.
    const auto found = std::ranges::find(rewards->rbegin(), rewards->rend(), stageId, &TowerReward::stage_id);
    return found == rewards->rend() ? nullptr : &*found;
}

}  // namespace

void UIDungeonClearReward::Init() {
    // Destroyed at once and not later, so the old frame is gone before Show builds the next one
    // under the same holder.
    if (frame_) frame_->DestroyImmediate();
}

void UIDungeonClearReward::OnOpen(int32_t dungeonId, bool isReceived) {
    if (IsOpening()) return;
    const DungeonClearReward* reward = Game::RSC().dungeon_clear_reward->GetDungeonClearReward(dungeonId);
    if (!reward) return OnClose();
    // A reward with an empty list still opens the bubble, but with no frame and no tap.
    Show(reward->list.empty() ? nullptr : &reward->list.front(), reward->list.size(), isReceived);
}

void UIDungeonClearReward::OnOpen(int32_t dungeonId, int32_t stageId, bool isReceived) {
    if (IsOpening()) return;
    const TowerReward* reward = LastRewardOfStage(dungeonId, stageId);
    if (!reward) return OnClose();
    // Filled by position: type, amount, id. The tower's row has its own field names, and this
    // order must match that of the item's fields.
    const DungeonClearRewardItem item{reward->reward_type, reward->reward_qty, reward->reward_id};
    // A quantity of 0 opens an empty bubble. The item is local to this call, which is enough
    // because Show copies it. The count of 1 keeps the number of items hidden.
    Show(reward->reward_qty > 0 ? &item : nullptr, 1, isReceived);
}

// Show runs this before every opening as well, so whatever an opening sets up must be undone here.
void UIDungeonClearReward::OnClose() {
    Init();
    Get<Animation>(kBubble).Stop();
    Object().SetActive(false);
    Get<Control>(kBubbleButton).onInput.Clear();
    state = RewardState::Close;
    m_TargetItem.reset();
}

void UIDungeonClearReward::OnRewardButton() const {
    // Nothing happens on a tap while no item is stored.
    if (m_TargetItem)
        GoodsInfo::Open(static_cast<QFGoodsType::Type>(m_TargetItem->reward_type), m_TargetItem->reward_rsc_id);
}

bool UIDungeonClearReward::IsOpening() const {
    // The state is tested first, so a closed bubble does not ask for its animation.
    return IsOpen() && Get<Animation>(kBubble).IsPlaying(kBubbleOpens);
}

void UIDungeonClearReward::Show(const DungeonClearRewardItem* item, size_t itemCount, bool isReceived) {
    // Must come first: it clears the old frame, the tap and m_TargetItem, which are set again
    // below. For that reason, the item passed in must not point into m_TargetItem.
    OnClose();
    state = RewardState::Open;
    Object().SetActive(true);
    if (item) {
        SetReward(*item, itemCount, isReceived);
        m_TargetItem = *item;
        BindTap(kBubbleButton, [this] { OnRewardButton(); });
    }
    Get<Animation>(kBubble).Play(kBubbleOpens);
}

void UIDungeonClearReward::SetReward(const DungeonClearRewardItem& item, size_t itemCount, bool isReceived) {
    const RewardIconFrame frame(Get("DungeonClearRewardPreview/RewardIcon"), itemCount);
    // Remembered before the icon is tested, so a frame that stays without an icon is destroyed at
    // the next close too. The local frame is merely a handle to this object.
    frame_ = frame.RootObj();
    GameObject* icon = frame.AddIcon(item);
    if (!icon) return;

    const auto type = static_cast<QFGoodsType::Type>(item.reward_type);
    Dress(*icon, type, item.reward_rsc_id);
    // Only crystals, gold and action points show their amount; for other types the text is filled
    // but hidden.
    frame.ShowAmount(item, type == CRYSTAL || type == GOLD || type == ACTION_POINT);
    frame.ShowCheck(isReceived);
    Shade(frame, *icon, isReceived);
}

}  // namespace gh
