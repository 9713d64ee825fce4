#include "features/heroes/screens/UnitTotalInfoPopupState.h"

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "engine/controls/ScrollList.h"
#include "engine/controls/SpriteText.h"
#include "features/cards/QFCardInstance.h"
#include "features/cards/screens/CardStats.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/equipment/screens/EquipmentSheet.h"
#include "features/heroes/UnitIcon.h"
#include "features/heroes/screens/sheet/ShownHero.h"
#include "features/items/ItemIcon.h"
#include "features/runes/ArtifactInfo.h"
#include "features/runes/QFRuneInstance.h"
#include "features/runes/UnitRuneSpace.h"
#include "features/runes/screens/RuneTextListItemContainer.h"

namespace gh {
namespace {

const PopupClass<UnitTotalInfoPopupState> registered("WorldRaid/Popup_UnitTotalInfo");

constexpr std::string_view kDetails[] = {"SubPopup/01Equip", "SubPopup/02Rune", "SubPopup/03Card"};

}  // namespace

void UnitTotalInfoPopupState::OnOpen(const std::shared_ptr<QFUnitInstance>& hero, const ArtifactInfo* artifact) {
    if (!hero) return;
    Game::Push<UnitTotalInfoPopupState>({hero, artifact ? std::make_shared<ArtifactInfo>(*artifact) : nullptr});
}

void UnitTotalInfoPopupState::Start() {
    BindClick("SubPopup/01Equip/Close_Button", [this] { Tell(nullptr); });
    BindTap("SubPopup/02Rune/ButtonClose", [this] { Tell(nullptr); }, "Silence");
    BindClick("SubPopup/03Card/ButtonClose", [this] { Tell(nullptr); });
    SetStat();
    SetEquipment();
    SetCard();
    SetRune();
}

void UnitTotalInfoPopupState::SetStat() {
    ShownHero::ShowTotals(*this, given.hero, given.artifact.get());
    Get<UnitIcon>("Hero/01HeroInfo/Hero_Icon").MarkCard(false);
}

// --- What the hero wears

void UnitTotalInfoPopupState::ShowSlot(const std::string& path, const std::shared_ptr<QFElementSO>& item,
                                       std::string_view lockedKey) {
    ShownHero::ShowSlot(*this, path, item, lockedKey, [this, item] { Tell(item); });
}

void UnitTotalInfoPopupState::SetEquipment() {
    ShownHero::ShowEquipment(*this, "Equip/01EquipInfo/02Equipment", *given.hero,
                             [this](const auto& piece) { Tell(piece); });
}

void UnitTotalInfoPopupState::SetRune() {
    using Space = QFRuneSpace::RUNE_SPACE_INFO;
    const UnitRuneSpace& spaces = given.hero->RuneSpaces();
    for (int32_t index = 0; const Space info : {Space::DEFAULT, Space::UNIT_OPEN}) {
        const bool isLocked = spaces.GetRuneSpaceOpenState(info) == QFRuneSpace::RUNE_SPACE_OPEN_STATE::LOCK;
        const bool exists = spaces.GetRuneSpaceByInfo(info) != nullptr;
        const std::string slot = Format("Equip/02RuneInfo/02RuneStone/{0}", index + 1);
        ShowSlot(slot, given.hero->GetRuneInstanceByIndex(index),
                 !exists    ? "RuneTabPanel_CantUseRuneSpace"
                 : isLocked ? "RuneTabPanel_IsLockRuneSpace"
                            : "");
        if (!exists) SetActive(slot + "/Empty", false);
        SetActive(slot + "/NoSpace", !exists);
        ++index;
    }
}

void UnitTotalInfoPopupState::SetCard() {
    constexpr std::string_view kCard = "Equip/03Card/02Card";
    const auto& card = given.hero->equiped_card;
    ShowSlot(std::string(kCard) + "/CardFrame", card,
             given.hero->canEquipItem() ? "" : "ItemMiniPopup_HeroWearsNothing");
    SetActive("Equip/03Card/02Card/EquipCard", card != nullptr);
    if (!card) return;
    Get<ItemIcon>("Equip/03Card/02Card/CardFrame/Icon").MarkCardUnitBlind(false);
    SetText("Equip/03Card/02Card/EquipCard/Skill", card->SkillName());
    ShowCardStats(ObjectPart(Get("Equip/03Card/02Card/EquipCard")), *card);
}

// --- More about one thing

void UnitTotalInfoPopupState::Tell(const std::shared_ptr<QFElementSO>& item) {
    for (const std::string_view path : kDetails) SetActive(path, false);
    const auto piece = std::dynamic_pointer_cast<QFEquipmentInstance>(item);
    if (piece) {
        SetActive("SubPopup/01Equip", true);
        EquipmentSheet::On(Get("SubPopup/01Equip")).Show(piece, {.hero = given.hero, .hasGrowth = true});
    } else if (const auto* rune = dynamic_cast<const QFRuneInstance*>(item.get())) {
        TellRune(*rune);
    } else if (const auto card = std::dynamic_pointer_cast<QFCardInstance>(item)) {
        TellCard(card);
    }
}

void UnitTotalInfoPopupState::TellRune(const QFRuneInstance& rune) {
    SetActive("SubPopup/02Rune", true);
    const ObjectPart view(Get("SubPopup/02Rune"));
    view.Get<ItemIcon>("EquipFrame").SetItem(const_cast<QFRuneInstance&>(rune).shared_from_this());
    view.Get<SpriteText>("01Name").color = rune.GetNameColor();
    view.SetText("01Name", rune.GetName());
    const int32_t levels[] = {rune.PotentialLv(), rune.blessing_lv, rune.curse_lv};
    for (int32_t number = 1; const int32_t level : levels)
        view.SetText(Format("RuneEffectGroup/RuneEffect{0}/LevelMark", number++), std::to_string(level));
    RuneTextListItemContainer::ShowOptions(view.Get<ScrollList>("ScrollList"), rune);
}

void UnitTotalInfoPopupState::TellCard(const std::shared_ptr<QFCardInstance>& card) {
    SetActive("SubPopup/03Card", true);
    ShowCardSheet(ObjectPart(Get("SubPopup/03Card")), card);
    Get<ItemIcon>("SubPopup/03Card/CardIcon").MarkCardUnitBlind(false);
}

}  // namespace gh
