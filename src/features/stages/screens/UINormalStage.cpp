/*
 * Shows one stage as a row in a list and starts the way into its battle. Show ties the row to a
 * stage and draws its name, marks, boss and stars. A tap on an open stage goes to Select, which
 * checks the energy and then the room for drops, stores the stage for the battle and opens the
 * choice of party. A failed check ends in an offer or a question, with nothing stored.
 */
#include "features/stages/screens/UINormalStage.h"

#include "battle/setup/BattleInfo.h"
#include "data/schema/DungeonRows.h"
#include "engine/controls/Control.h"
#include "features/equipment/EquipmentManager.h"
#include "features/events/EventInstance.h"
#include "features/heroes/UnitIcon.h"
#include "features/heroes/UnitManager.h"
#include "features/items/SlotExpandType.h"
#include "features/jewels/JewelManager.h"
#include "features/parties/screens/PartySelectUIPopupState.h"
#include "features/shop/GameUIShop.h"
#include "features/stages/StarCount.h"
#include "features/stages/screens/UIStageList.h"
#include "lobby/FollowUps.h"
#include "net/QFServerManager.h"
#include "player/QFGoodsTypeInstance.h"
#include "player/UserStat.h"
#include "ui/GameUI.h"
#include "ui/QFSound.h"

namespace gh {
namespace {

// A battle's drops need room.
struct DropInventory {
    // A plain function pointer, so that the table below can be constexpr. The slots and the
    // question are what the player is offered when it returns true.
    bool (*isFull)();
    SlotExpandType slots;
    std::string_view question;
};

constexpr DropInventory kDropInventories[] = {
    {UnitManager::IsSlotFull, SlotExpandType::UnitSlot, "Common_InvenIsFullGotoPartyTab"},
    {EquipmentManager::IsSlotFull, SlotExpandType::EquipmentSlot, "Common_EquipementIsFull"},
    {JewelManager::IsSlotFull, SlotExpandType::JewelSlot, "Common_JewelIsFull"},
};

// By its scale, so that a hidden part is still collected with its row.
void ShowByScale(GameObject* part, bool isShown) {
    // A missing part is skipped, so a layout need not have every mark.
    if (part) part->localScale = isShown ? Vector3::One() : Vector3{};
}

}  // namespace

void UINormalStage::Show(Stage* row) {
    // Only the pointer is kept, so the stage must outlive its use by this row. Later taps read its
    // present state and cost through it.
    stage = row;
    SetText("Text_DungeonName", row->field_name);
    ShowByScale(Find("Black"), !row->Opened);
    ShowMark("Clear", row->ClearStage);
    // A cleared stage shows just the clear mark, even if it still counts as new.
    ShowMark("New", row->NewStage && !row->ClearStage);

    boss_icon = Find<UnitIcon>("ImgFrame");
    // Emptied before the new boss is set, so a row that is used again does not keep the boss of
    // its former stage.
    if (boss_icon) boss_icon->Clear();
    SetDungeonBossUnitIcon(row->boss);

    BindTap("DungeonList", &UINormalStage::OnStageButton);
    Get<Control>("DungeonList").SetControlIsEnabled(true);
    ShowStars();
}

void UINormalStage::ShowMark(std::string_view name, bool isShown) const {
    const bool inWords = QFServerManager::IsChinaServerAndLanguage();
    const std::string words = Format("Text_{0}_vorad", name);
    if (inWords) SetTextById(words, Format("Common_{0}_ForVorad", name));
    // Either the words or the icon is shown. Both are set on each call, so a reused row loses the
    // mark that no longer fits.
    ShowByScale(Find(words), isShown && inWords);
    ShowByScale(Find(Format("Icon_{0}", name)), isShown && !inWords);
}

void UINormalStage::ShowStars() const {
    // Runs until a star object is missing, so the layout sets the number of stars. With ClearStar
    // at 2, the first two are lit and the third is not.
    for (int number = 1; GameObject* star = Object().FindOptional(Format("Star/Icon_Star0{0}", number)); ++number)
        star->SetActive(stage->ClearStar >= number);
}

void UINormalStage::OnStageButton() {
    QFSound::PlaySE(kChoose);
    stage->Opened ? Select() : GameUI::ToastPopupMessegeWithTextID("Common_LockStage");
}

std::string UINormalStage::InWords() const {
    // A row that was not yet shown has no stage and gives an empty text.
    if (!stage) return {};
    const std::string boss = boss_icon ? boss_icon->InWords() : "";
    const std::string cost = QFGoodsTypeInstance::GetCountedName(QFGoodsType::Type::ACTION_POINT, Cost());
    return Format("{0}, {1} of {2} stars, {3}{4}{5}", stage->field_name, stage->ClearStar, StarCount::stageMaxStar,
                  cost, boss.empty() ? "" : ", against ", boss);
}

int32_t UINormalStage::Cost() const {
    // The spoken text and the energy check both take the cost from here, so a running event
    // changes them together.
    return EventInstance::ApplyEvent(EventInstance::EventType::ACTION_POINT_NORMAL, stage->cost);
}

void UINormalStage::Select() {
    // Energy equal to the cost is enough: with 5 of each, the player goes on.
    if (UserStat::MyStat().Energy() < Cost())
        return GameUI::OfferShop("Common_GuideNeedEnergy", GameUI::OpenShop_EnergyTap_Button);
    for (const DropInventory& inventory : kDropInventories) {
        // The first full inventory in the order of the table ends the selection, so the player is
        // asked about one at a time.
        if (inventory.isFull()) return FollowUps::OfferHeroHall(inventory.slots, inventory.question);
    }
    // Stored only after the checks have passed, and before the choice of party opens.
    BattleInfo::SetStageInfo(stage);
    GotoSelectFriend();
    UIStageList::RemoveTutorialGuideArrow();
}

void UINormalStage::GotoSelectFriend() {
    PartySelectUIPopupState::OpenPopup(stage->field_name, DUNGEON_CATEGORY::NORMAL,
                                       BattleInfo::AutoRepeatPlayState::None, false);
}

}  // namespace gh
