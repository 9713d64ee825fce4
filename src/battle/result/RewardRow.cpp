#include "battle/result/RewardRow.h"

#include <algorithm>

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/loop/Battle.h"
#include "battle/loop/HudObjects.h"
#include "battle/result/BattleResult.h"
#include "battle/result/RewardObjects.h"
#include "battle/squads/Battlefield.h"
#include "core/UtilScene.h"
#include "core/UtilUI.h"
#include "engine/controls/Button.h"
#include "features/chat/QFChatUI.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/heroes/UnitIcon.h"
#include "features/heroes/UnitManager.h"
#include "features/items/ItemIcon.h"
#include "features/items/screens/ThingDetails.h"
#include "features/jewels/QFJewelInstance.h"
#include "features/runes/QFRuneInstance.h"
#include "features/runes/RuneManager.h"
#include "player/UserStat.h"

namespace gh {

struct RewardRow::Layout {
    std::string_view group;
    GameObject& (*create)(const Reward& reward, size_t index);
    float size, gap;
    float room;  // The width of the panel; a longer row shrinks to it.
};

// --- Building

void RewardRow::SetRewardItemsForNomal(const BattleResultReward& reward) {
    using namespace RewardItemConstants;
    Lay(reward, {"ItemGroup", CreateRewardItemForNormal, reward_item_x_w_h, reward_item_x_term, 620});
    for (const Shown& shown : rewardItemList) {
        Util::HideAllChildren_Of_SpriteAndText(*shown.object, true);
        const auto piece = shown.reward.FindEquipment();
        if (!piece || !piece->IsNotifyChat()) continue;
        if (QFChatUI* chat = QFChatUI::Instance()) chat->SendNotify(piece, QFChatUI::GotType::DungeonReward);
    }
    panel_.SetActive("ItemGroup/Text_ItemNone", false);
}

void RewardRow::SetRewardItemsForBox(const BattleResultReward& reward, float y) {
    using namespace RewardItemConstants;
    Hud::Move(panel_.Find("01Reward/Item"), {0, y, 0});
    Lay(reward, {"01Reward/Item", CreateRewardItemForEquipJewel, reward_item_euqip_jewel_x_w_h,
                 reward_item_euqip_jewel_term, 860});
    for (const Shown& shown : rewardItemList) shown.object->localScale = Vector3::One();
}

void RewardRow::Lay(const BattleResultReward& reward, const Layout& layout) {
    UnsetRewardItemSprites();
    GameObject* group = panel_.Find(layout.group);
    GameObject* anchor = Hud::Find(group, "anchor");
    if (!anchor) return;

    float x = 0;
    for (size_t index = 0; const Reward& entry : reward.RewardItems()) {
        const size_t place = index++;
        if (entry.count == 0) continue;
        GameObject& object = layout.create(entry, place);
        rewardItemList.push_back({entry, object});
        Hud::Attach(&object, anchor, {x + layout.size / 2, 0, -1});
        AddDetailButton(object, entry, layout.size);
        x += layout.size + layout.gap;
    }

    const float width = std::max(x - layout.gap, 0.0f);
    const float scale = width > layout.room ? layout.room / width : 1;
    anchor->localPosition = {-width / 2, 0, 0};
    group->localScale = {scale, scale, 1};
}

void RewardRow::AddDetailButton(GameObject& object, const Reward& reward, float size) {
    GameObject* icon = object.FindOptional("Item/sprite");
    if (!icon) return;
    GameObject& cover = Util::CreateObjectFromPrefab("Prefabs/ItemSummaryBtn");
    cover.layer = Game::battleUILayer;
    Hud::Attach(&cover, icon, {0, 0, 0.1f});

    auto& button = cover.Get<Button>("");
    button.SetSize(size, size);
    button.data = reward;
    button.OnTap(this, &RewardRow::OnRewardItemPressed);
}

void RewardRow::UnsetRewardItemSprites() {
    for (const Shown& shown : std::exchange(rewardItemList, {})) {
        if (!shown.object) continue;
        shown.object->SetParent(nullptr);
        if (auto* icon = shown.object->FindOptional<ItemIcon>("Item/sprite")) icon->ReleaseObject();
        if (auto* icon = shown.object->FindOptional<UnitIcon>("Item/sprite")) icon->ReleaseObject();
        shown.object->Destroy();
    }
}

// --- Popping in

void RewardRow::PopIn() {
    if (rewardItemList.empty()) return panel_.SetActive("ItemGroup/Text_ItemNone", true);
    for (float turn = 0; const Shown& shown : rewardItemList) {
        if (shown.object) Util::HideAllChildren_Of_SpriteAndText(*shown.object, false);
        Battlefield::Running().After(turn++ * 0.2f, [this] { NextRewardItemPlay(); });
    }
}

float RewardRow::PopInTime() const {
    return static_cast<float>(rewardItemList.size()) * 0.25f;
}

void RewardRow::NextRewardItemPlay() const {
    const auto next = std::ranges::find_if(rewardItemList, [](const Shown& shown) {
        return shown.object && shown.object->localScale.x < 1 && !Hud::IsPlaying(shown.object);
    });
    if (next != rewardItemList.end()) Hud::Play(next->object);
}

// --- Details

void RewardRow::OnRewardItemPressed(const POINTER_INFO& pointer) {
    const Reward* reward = pointer.target ? pointer.target->FindData<Reward>() : nullptr;
    if (!reward) return;
    item = *reward;

    const int64_t player = UserStat::MyStat().Userid;
    std::shared_ptr<QFElementSO> thing = item->FindEquipment();
    if (!thing) thing = item->FindJewel();
    if (item->type == BattleLoot::DROP_TYPE::UNIT) thing = UnitManager::GetUnit(item->id, player);
    if (item->type == BattleLoot::DROP_TYPE::RUNE) thing = RuneManager::GetRune(item->id, player);
    OpenThingDetails(thing, [row = Ref(*this)] {
        if (row) row->OnClose();
    });
}

// A piece that was sold or extracted in its popup stays in the row, greyed out and without its glow.
void RewardRow::OnClose() const {
    if (!item) return;
    const auto sold = std::ranges::find(rewardItemList, *item, &Shown::reward);
    if (sold == rewardItemList.end() || !sold->object) return;
    auto* icon = sold->object->FindOptional<ItemIcon>("Item/sprite");
    if (!icon) return;
    icon->SetBlind(true);
    Util::SetLayer_ChildrenObjects(icon->Object(), Game::battleUILayer);
    Hud::SetActive(panel_.FindOptional("02EF"), false);
}

}  // namespace gh
