#include "lobby/GameUIResourceBar.h"

#include "app/AtLogout.h"
#include "app/Game.h"
#include "engine/controls/SpriteBatch.h"
#include "lobby/VillageRules.h"
#include "player/UserStat.h"
#include "ui/GameUI.h"
#include "ui/ScreenPart.h"

namespace gh {
namespace {

using Goods = QFGoodsType::Type;

const AtLogout registered([] { GameUI::SetVisibleInfoUI(false, false, false); });

// Without a root before the common scene is there.
ObjectPart Counter(std::string_view group) {
    const GameObject* common = GameUI::uiCommonUI();
    return ObjectPart(common ? common->Get(VillageRules::kGoodsBar).Find(group) : nullptr);
}

void Show(std::string_view group, bool visible) {
    Counter(group).SetActive("", visible);
}

void Write(std::string_view group, std::string_view label, int32_t amount, std::optional<int32_t> limit = {}) {
    if (Game::GameState == Game::TITLE_STATE) return;
    Counter(group).SetText(label, limit ? Format("{0}/{1}", amount, *limit) : Format("{0:N0}", amount));
}

// The player's one-second timer fills the countdown in.
void WriteGrowing(std::string_view group, std::string_view label, int32_t amount, int32_t limit) {
    if (Game::GameState == Game::TITLE_STATE) return;
    Write(group, label, amount, limit);
    Counter(group).SetActive("Time", amount < limit);
    Counter(group).SetText("Time/Time_Text", "");
}

}  // namespace

void GameUI::SetVisibleInfoUI(bool visible, bool bgFrameShow, bool bgFrameTitleShow) {
    const ObjectPart bar(uiCommonUI()->Get("InfoUIGroup"));
    bar.SetActive("", visible);
    bar.SetActive("05Frame", bgFrameShow);
    bar.SetActive("UItitle", bgFrameTitleShow);
    auto& batch = bar.Get<SpriteBatch>("SM_CommonUI_sub");
    batch.rendererEnabled = visible;
    batch.SetEnabled(visible);
}

// clang-format off
void GameUI::SetVisibleEnergyUI(bool visible) { Show("EnergyGroup", visible); }
void GameUI::SetVisibleBPUI(bool visible) { Show("BPGroup", visible); }
void GameUI::SetVisibleFPUI(bool visible) { Show("FPGroup", visible); }
void GameUI::SetVisibleHonorPointUI(bool visible) { Show("HonorGroup", visible); }
void GameUI::SetVisibleGuildPointUI(bool visible) { Show("GuildPointGroup", visible); }
void GameUI::SetVisibleBlessPowerStoneUI(bool visible) { Show("B_PowerUpStoneGroup", visible); }
void GameUI::SetVisiblePetPUI(bool visible) { Show("PetPointGroup", visible); }
void GameUI::SetVisibleHatchingStoneUI(bool visible) { Show("HatchingStoneGroup", visible); }
void GameUI::SetVisibleFarmingPUI(bool visible) { Show("FpointGroup", visible); }
void GameUI::SetVisibleGodEquipFarmingPUI(bool visible) { Show("EquipSpecialDungeon", visible); }
void GameUI::SetVisibleAutoPlayPUI(bool visible) { Show("RepeatGroup", visible); }
void GameUI::SetVisibleAdvancesFarmingP(bool visible) { Show("AdvenceGroup", visible); }
void GameUI::SetVisibleCostumePointUI(bool visible) { Show("CostumeCardGroup", visible); }
void GameUI::SetVisibleCardCore(bool visible) { Show("CardCore", visible); }
void GameUI::SetVisibleCardRepairKit(bool visible) { Show("CardRepairKit", visible); }

void GameUI::SetEnergyUI(const UserStat& stat) {
    WriteGrowing("EnergyGroup", "Text_Energy", stat.Energy(), stat.EnergyDefaultLimit());
}
void GameUI::SetBPUI(const UserStat& stat) { WriteGrowing("BPGroup", "Text_BP", stat.BP(), stat.BPDefaultLimit); }
void GameUI::SetGoldUI(const UserStat& stat) { Write("GoldGroup", "Text", stat.Gold()); }
void GameUI::SetCrystalUI(const UserStat& stat) { Write("GemstoneGroup", "Text", stat.Crystal()); }
void GameUI::SetDiamondUI(const UserStat& stat) { Write("DiamondGroup", "Text", stat.Diamond()); }
void GameUI::SetFPUI(const UserStat& stat) { Write("FPGroup", "Text", stat.FriendshipPoint()); }
void GameUI::SetHonorPointUI(const UserStat& stat) { Write("HonorGroup", "Text", stat.HonorPoint()); }
void GameUI::SetGuildPointUI(const UserStat& stat) { Write("GuildPointGroup", "Text", stat.GuildPoint()); }
void GameUI::SetPowerupStoneUI(const UserStat& stat) { Write("PowerUpStoneGroup", "Text", stat.EquipPowerupStone()); }
void GameUI::SetB_PowerupStoneUI(const UserStat& stat) {
    Write("B_PowerUpStoneGroup", "Text", stat.BlessedEquipPowerupStone());
}
void GameUI::SetPetPointUI(const UserStat& stat) { Write("PetPointGroup", "Text", stat.PetP()); }
void GameUI::SetHatchingStoneUI(const UserStat& stat) { Write("HatchingStoneGroup", "Text", stat.HatchingStone()); }
void GameUI::SetFarmingPUI(const UserStat& stat) {
    Write("FpointGroup", "Text_key", stat.FarmingP(), stat.FarmingPDefaultLimit());
}
void GameUI::SetGodEquipFarmingPUI(const UserStat& stat) {
    Write("EquipSpecialDungeon", "Text", stat.MythorogyEfarmingP(), stat.MythologyEfarmingPLimit());
}
void GameUI::SetAutoPlayPUI(const UserStat& stat) { Write("RepeatGroup", "Text", stat.AutoPlayP()); }
void GameUI::SetAdvancesFarmingP(const UserStat& stat) {
    Write("AdvenceGroup", "Text_key", stat.UnitAdvanceFarmingP());
}
void GameUI::SetCostumePointUI(const UserStat& stat) { Write("CostumeCardGroup", "Text", stat.CostumePoint()); }
void GameUI::SetCardCore(const UserStat& stat) { Write("CardCore", "Text_key", stat.CardCore()); }
void GameUI::SetCardRepairKit(const UserStat& stat) { Write("CardRepairKit", "Text_key", stat.CardRepair()); }
// clang-format on

void GameUI::SetVisiblePowerupStoneUI(bool visible) {
    Show("PowerUpStoneGroup", visible);
    Show("B_PowerUpStoneGroup", visible);
}

void GameUI::SetVisibleTranscendStoneUI(bool visible) {
    Show("TranscendStoneGroup", visible);
    Show("BTranscendStoneGroup", visible);
    SetTranscendStoneUI(UserStat::MyStat());
}

void GameUI::SetVisibleEquipMaxPowerupUI(bool visible) {
    Show("EquipMaxPowerupGroup", visible);
    SetEquipMaxPowerup(UserStat::MyStat());
}

void GameUI::SetVisibleCardInstant(bool visible) {
    Show("CardInstant", visible);
    Show("CardInstant_normal", visible);
    SetCardInstant(UserStat::MyStat());
}

void GameUI::SetTranscendStoneUI(const UserStat& stat) {
    Write("TranscendStoneGroup", "Text",
          stat.GetStateResourceCount(Goods::POWERUP_STONE_BREAKOUT, UserStat::TRANSCEND_STONE));
    Write("BTranscendStoneGroup", "Text",
          stat.GetStateResourceCount(Goods::POWERUP_STONE_BREAKOUT, UserStat::BLESSED_TRANSCEND_STONE));
}

void GameUI::SetEquipMaxPowerup(const UserStat& stat) {
    Write("EquipMaxPowerupGroup", "Text",
          stat.GetStateResourceCount(Goods::EQUIPMENT_POWERUP_TICKET, UserStat::EQUIPMENT_MAX_POWERUP));
}

void GameUI::SetCardInstant(const UserStat& stat) {
    Write("CardInstant", "Text_key", stat.GetStateResourceCount(Goods::CARD_INSTANT, UserStat::CARD_INSTANT_LEGEND));
    Write("CardInstant_normal", "Text_key",
          stat.GetStateResourceCount(Goods::CARD_INSTANT, UserStat::CARD_INSTANT_NORMAL));
}

void GameUI::SetInVisibleCardUI() {
    SetVisibleCardCore(false);
    SetVisibleCardInstant(false);
    SetVisibleCardRepairKit(false);
}

}  // namespace gh
