/*
 * Gives items of many kinds to an icon and checks its pictures, texts and marks. SetItem draws an
 * item directly, while UpdateUI draws from an ItemIconInfo entry and leaves the icon alone if the
 * entry looks the same. Most tests use one icon for several items in turn, which shows whether
 * parts of the former item stay behind. The marks are looked up by name under the icon.
 */
#include <set>

#include "battle/hero/QFUnitInstance.h"
#include "data/schema/CardRows.h"
#include "data/schema/EquipmentRows.h"
#include "data/schema/GeneralRows.h"
#include "engine/controls/Sprite.h"
#include "features/cards/QFCardInstance.h"
#include "features/cards/QFCardInstantInstance.h"
#include "features/equipment/EquipmentManager.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/equipment/QFEquipmentPowerupTicketInstance.h"
#include "features/equipment/QFEquipmentTranscendStoneInstance.h"
#include "features/growth/QFAdvancesSoulBoxInstance.h"
#include "features/growth/QFAdvancesSoulInstance.h"
#include "features/heroes/UnitIcon.h"
#include "features/heroes/UnitManager.h"
#include "features/items/AssetIcon.h"
#include "features/items/FixedObjectControl.h"
#include "features/items/ItemIcon.h"
#include "features/items/ItemListItemContainer.h"
#include "features/items/QFAdvancesSoulTicketInstance.h"
#include "features/items/QFEquipmentTicketInstance.h"
#include "features/items/QFJewelTicketInstance.h"
#include "features/items/QFPetTicketInstance.h"
#include "features/items/QFRuneTicketInstance.h"
#include "features/items/QFUnitTicketInstance.h"
#include "features/jewels/JewelManager.h"
#include "features/jewels/QFJewelInstance.h"
#include "features/runes/QFRuneInstance.h"
#include "features/runes/RuneManager.h"
#include "support/IconTest.h"

namespace gh {
namespace {

class ItemIconTest : public IconTest {
protected:
    ItemIcon& icon = Place(".item").Get<ItemIcon>("");
    // This is the instance that the manager holds, so changing its fields changes the player's own
    // piece.
    const std::shared_ptr<QFEquipmentInstance> sword = EquipmentManager::GetEquipment(1010, kAnyOwner);
};

TEST_F(ItemIconTest, EquipmentShowsRarityLevelAndSockets) {
    const int32_t limit = Game::RSC().general->equip_powerup_limit;
    const struct {
        int32_t level, transcends;
        std::string text;
    } cases[] = {{0, 0, ""}, {7, 2, "+7"}, {limit, 0, "+" + std::to_string(limit)}, {limit, 2, "++2"}};
    for (const auto& [level, transcends, text] : cases) {
        sword->powerup_lv = level;
        sword->transcend_count = transcends;
        // It is the same instance each time, so SetItem must draw again even though the pointer
        // has not changed.
        icon.SetItem(sword);
        EXPECT_EQ(TextOn(icon, "Mark_Powerup", "PowerUpLv"), text);
    }
    // The string has six digits, as many as the sword has stars; the flag changes only which digit
    // is repeated.
    EXPECT_EQ(ItemIcon::QualityStr(sword.get(), true), "666666");
    EXPECT_EQ(ItemIcon::QualityStr(sword.get(), false), "333333");
    EXPECT_EQ(icon.EquipmentRairitySpriteObj().picture, "Back_5.png");

    icon.SetItem(EquipmentManager::GetEquipment(1001, kAnyOwner));
    const GameObject& sockets = *MarkOn(icon, "Mark_Socket");
    EXPECT_EQ(sockets.Get<Sprite>("EmptySocket1").picture, "100.png");
    // The first socket has its content shown, and no second socket appears.
    EXPECT_TRUE(sockets.Get("Socket1").ActiveSelf());
    EXPECT_FALSE(sockets.Get("EmptySocket2").ActiveSelf());
}

TEST_F(ItemIconTest, AHeroWithoutStarsHasNoStripForThemButTheNextOwnerOfItsMarkHas) {
    const auto hasStrip = [](const Component& owner) {
        return MarkOn(owner, "Mark_Quality")->Get<Sprite>("Strip").IsShown();
    };
    auto& heroIcon = Place(".hero").Get<UnitIcon>("");
    const auto hero = UnitManager::GetUnit(106, kAnyOwner);
    hero->quality_now = 0;
    heroIcon.SetUnit(hero);
    EXPECT_FALSE(hasStrip(heroIcon));
    // Releasing comes before the sword is drawn, so that its icon can take over the mark whose
    // strip was hidden. The strip has to be shown again for the new owner.
    heroIcon.ReleaseObject();
    icon.SetItem(sword);
    EXPECT_TRUE(hasStrip(icon));
}

TEST_F(ItemIconTest, EveryMarkHasItsTemplate) {
    // Running up to the count takes in mark types added later without a change here.
    for (int type = 0; type < static_cast<int>(ItemIcon::MarkType::Mark_CountMax); ++type)
        icon.SetMark(static_cast<ItemIcon::MarkType>(type));
    icon.RefreshSpec();
    icon.ReleaseObject();
    // The marks set above were children of the icon, and releasing must leave none of them behind.
    EXPECT_EQ(icon.Object().ChildCount(), 0);
}

TEST_F(ItemIconTest, TicketsTellWhatTheyPromiseAndTakeTheirGlowAlong) {
    const auto heroTicket = std::make_shared<QFUnitTicketInstance>();
    const auto jewelTicket = std::make_shared<QFJewelTicketInstance>();
    heroTicket->rsc_id = jewelTicket->rsc_id = 1;
    icon.SetItem(heroTicket);
    EXPECT_EQ(TextOn(icon, "Mark_ScrollQuality", "Two/LevelMark"), "1-3");
    // Marked as custom, the same ticket loses the stars that it showed a moment ago.
    icon.SetItem(heroTicket, /*isCustom=*/true);
    EXPECT_FALSE(MarkOn(icon, "Mark_ScrollQuality"));
    icon.SetItem(jewelTicket);
    EXPECT_EQ(TextOn(icon, "Mark_ScrollLv", "LevelMark"), "Lv.1-3");
    EXPECT_TRUE(icon.Get("Sprite/glow").ActiveSelf());

    // The glow belongs to the ticket and must go out when a jewel takes its place.
    icon.SetItem(JewelManager::GetJewel(2002, kAnyOwner));
    EXPECT_FALSE(icon.Get("Sprite/glow").ActiveSelf());
    icon.SetSize(66, 66);
    // At the smaller size the level mark moves but keeps its full scale.
    EXPECT_EQ(MarkOn(icon, "Mark_JewelLv")->localPosition.y, -20);
    EXPECT_EQ(MarkOn(icon, "Mark_JewelLv")->localScale.x, 1) << "it stays legible";
}

// Makes one item of each listed type, in the order given. They share rsc_id 1, so only the type
// can make their pictures differ.
template <class... Kinds>
std::vector<ItemIcon::Item> FirstOfEach() {
    const std::vector<ItemIcon::Item> items{std::make_shared<Kinds>()...};
    for (const auto& item : items) item->rsc_id = 1;
    return items;
}

TEST_F(ItemIconTest, EachKindOfTicketHasAPictureOfItsOwn) {
    std::set<std::string> pictures;
    for (const auto& item : FirstOfEach<QFUnitTicketInstance, QFEquipmentTicketInstance, QFJewelTicketInstance,
                                        QFPetTicketInstance, QFRuneTicketInstance, QFAdvancesSoulTicketInstance,
                                        QFAdvancesSoulInstance, QFAdvancesSoulBoxInstance, QFCardInstantInstance,
                                        QFEquipmentPowerupTicketInstance, QFEquipmentTranscendStoneInstance>()) {
        icon.SetItem(item);
        // The insertion fails if an earlier kind had the same picture. It would also fail if the
        // icon had simply kept the picture of the item before.
        EXPECT_TRUE(pictures.insert(icon.SpriteObj().picture).second) << icon.SpriteObj().picture;
    }
}

TEST_F(ItemIconTest, ARunesFrameTellsItsQualityAndGoesWithIt) {
    const auto rune = RuneManager::GetRune(3002, kAnyOwner);
    rune->quality = 4;
    icon.SetItem(rune);
    EXPECT_EQ(icon.RuneRairitySpriteObj().picture, "Back_5.png");
    EXPECT_EQ(TextOn(icon, "Mark_JewelLv", "JewelLvMark"), "Lv." + std::to_string(rune->powerup_lv));
    icon.SetItem(sword);
    // Equipment uses neither the rune's frame nor its blessing, so both must be switched off when
    // the sword replaces the rune.
    EXPECT_FALSE(icon.RuneRairityObj().ActiveSelf() || icon.RuneBlessObj().ActiveSelf());
}

TEST_F(ItemIconTest, ARowOfAPlainListHandsOutTheIconsThatItStillHas) {
    // Two children have an icon and Bare has none.
    GameObject& object = Make("Row ItemListItemContainer\n  {Gone,Kept}/Icon ItemIcon\n  Bare");
    auto& row = object.Get<ItemListItemContainer>("");
    for (GameObject* child : object.Children()) row.add(child);
    row.add(nullptr);
    // The row already holds this child when it is destroyed. Of the four things added, the
    // destroyed one, the bare one and the null are passed over, and only the icon of Kept is
    // visited.
    object.Get("Gone").DestroyImmediate();
    std::vector<ItemIcon*> visited;
    row.updatecon([&](ItemIcon& each) { visited.push_back(&each); });
    EXPECT_EQ(visited, std::vector{&object.Get<ItemIcon>("Kept/Icon")});
}

TEST_F(ItemIconTest, AnEntryIsDrawnAgainOnlyWhenItLooksDifferent) {
    ItemIconInfo entry;
    // At the level limit the transcend count becomes visible, which the ++3 below relies on.
    sword->powerup_lv = Game::RSC().general->equip_powerup_limit;
    entry.SetItem(sword);
    icon.UpdateUI(entry);
    // The lock is set by hand and is not in the entry, so it serves as a probe: it is still there
    // only if the second UpdateUI did not draw again.
    icon.MarkLock(true);
    icon.UpdateUI(entry);
    EXPECT_TRUE(MarkOn(icon, "Mark_Lock"));

    sword->transcend_count = 3;
    // The entry is given the changed sword once more before the update that has to show the new
    // count.
    entry.SetItem(sword);
    icon.UpdateUI(entry);
    EXPECT_EQ(TextOn(icon, "Mark_Powerup", "PowerUpLv"), "++3");
    // These fields are set on the entry itself, without SetItem, and UpdateUI must still see that
    // it looks different.
    entry.bEquipHero = true;
    entry.equipHeroImgId = 10002;
    icon.UpdateUI(entry);
    EXPECT_EQ(MarkOn(icon, "Mark_Hero")->Get<Sprite>("Frame/HeroIcon").picture, "10002.png");
}

TEST_F(ItemIconTest, ATicketsEntryMarksOnlyWhatItPromises) {
    const auto heroTicket = std::make_shared<QFUnitTicketInstance>();
    const auto jewelTicket = std::make_shared<QFJewelTicketInstance>();
    heroTicket->rsc_id = jewelTicket->rsc_id = 1;
    ItemIconInfo entry;
    entry.SetItem(heroTicket);
    icon.UpdateUI(entry);
    EXPECT_EQ(TextOn(icon, "Mark_ScrollQuality", "Two/LevelMark"), "1-3");
    // The entry is used again for another kind of ticket, so the star mark of the first has to
    // give way to the level mark.
    entry.SetItem(jewelTicket);
    icon.UpdateUI(entry);
    EXPECT_FALSE(MarkOn(icon, "Mark_ScrollQuality"));
    EXPECT_EQ(TextOn(icon, "Mark_ScrollLv", "LevelMark"), "Lv.1-3");
}

TEST_F(ItemIconTest, RewardsAreShownBeforeTheyAreOwned) {
    const auto piece = std::make_shared<QFEquipmentInstance>();
    FixedObjectControl::SetEquipment(*piece, {.equipment_rsc_id = 1302, .socket_count = 6});
    // Six sockets are asked for, but the piece ends up with four.
    EXPECT_EQ(piece->SocketCount(), 4);

    const auto card = std::make_shared<QFCardInstance>();
    // The second option is left out, and the gap adds no stat: options one and three make two
    // entries.
    FixedObjectControl::SetCard(*card, {.unit_rsc_id = 10001, .option1_type = 1, .option3_type = 4});
    EXPECT_EQ(card->StatList.size(), 2u);
    icon.SetItem(card);
    EXPECT_TRUE(MarkOn(icon, "Mark_CardUnit"));
    // The reward names a hero but no skill, so only the hero's mark appears.
    EXPECT_FALSE(MarkOn(icon, "Mark_CardSkill"));

    auto& gold = Place(".asset").Get<AssetIcon>("");
    gold.SetItem(QFGoodsType::Type::GOLD, 250);
    EXPECT_EQ(TextOn(gold, "Mark_AssetAmount", "LevelMark"), "X250");
    gold.SetItem(QFGoodsType::Type::GOLD, 0);
    // An amount of 0 switches the mark off but leaves it on the icon, which is why it can be
    // dereferenced here.
    EXPECT_FALSE(MarkOn(gold, "Mark_AssetAmount")->ActiveSelf());
}

}  // namespace
}  // namespace gh
