/*
 * Checks the small icons that stand for heroes and pets: the marks they carry, the texts on those
 * marks, their size and mirroring, and the return of marks to the object pool. A case changes an
 * instance, hands it to an icon or lets a frame pass, and then looks for the marks as child
 * objects of that icon. Marks are shared through the pool, so an icon has to give them back when
 * it is released.
 */
#include "battle/hero/QFUnitInstance.h"
#include "core/QFObjectPoolManager.h"
#include "engine/controls/Area.h"
#include "engine/controls/Mask.h"
#include "engine/controls/Sprite.h"
#include "engine/controls/SpriteBatch.h"
#include "features/cards/QFCardInstance.h"
#include "features/heroes/UnitIcon.h"
#include "features/heroes/UnitManager.h"
#include "features/pets/PetIcon.h"
#include "features/pets/QFPetInstance.h"
#include "net/QFNetwork.h"
#include "support/IconTest.h"

namespace gh {
namespace {

class UnitIconTest : public IconTest {
protected:
    using Mark = UnitIcon::MarkType;

    // The framework builds a new fixture for each test, so each one starts with a newly placed
    // icon.
    UnitIcon& icon = Place(".hero").Get<UnitIcon>("");
};

TEST_F(UnitIconTest, TellsStarsLevelAndPowerUp) {
    // A level or power-up of 0 leaves its text empty. Hero 107 with one breakout gets a colour
    // code before its level, and the length of the star text is the number of stars, so "22222"
    // means five.
    const struct {
        int64_t id;
        int32_t level, powerUp, breakouts;
        std::string_view levelText, powerUpText, stars;
    } cases[] = {
        {106, 0, 0, 0, "", "", "111"},
        {109, 28, 3, 0, "28", "+3", "22222"},
        {107, 20, 5, 1, "[#42FF16FF]20", "+5", "333333"},
    };
    for (const auto& [id, level, powerUp, breakouts, levelText, powerUpText, stars] : cases) {
        const auto hero = UnitManager::GetUnit(id, kAnyOwner);
        hero->lv = level;
        hero->powerup_lv = powerUp;
        hero->SetBreakout_Cnt(breakouts);
        // The size is changed first to show that setting a hero puts it back to the base size. A
        // caller who wants another size has to set it after the hero.
        icon.SetSize(100, 100);
        icon.SetUnit(hero);
        EXPECT_EQ(TextOn(icon, "Mark_Lv", "LevelMark"), levelText);
        EXPECT_EQ(TextOn(icon, "Mark_Powerup", "PowerUpLv"), powerUpText);
        EXPECT_EQ(TextOn(icon, "Mark_Quality", "Star"), stars);
        EXPECT_EQ(icon.iconSize, UnitIcon::kBaseSize);
    }
    const auto legend = UnitManager::GetUnit(109, kAnyOwner);
    // A blessing changes the kind of star and not the number: five stars stay five, and the digit
    // goes from 2 to 5.
    legend->SetBless_Cnt(1);
    EXPECT_EQ(UnitIcon::QualityStr(*legend, true), "55555");
}

TEST_F(UnitIconTest, EveryMarkIsShownOnceAndGoesBackToItsPool) {
    // The second round sets marks that are already there and must add none. The extra 1 in the
    // count is the child that the icon has without any marks.
    for (int round = 0; round < 2; ++round) {
        for (int type = 0; type < static_cast<int>(Mark::Mark_CountMax); ++type) icon.SetMark(static_cast<Mark>(type));
    }
    EXPECT_EQ(icon.Object().ChildCount(), 1 + static_cast<int>(Mark::Mark_CountMax));
    EXPECT_EQ(TextOn(icon, "Mark_Target", "TEXT"), "Target");

    const float beside = Place(".hero-list").Get<Mask>("").margin;  // A list cuts off what reaches further.
    // The allowed area is the base size widened by the list's margin on both sides, hence the
    // factor of two.
    const Rect card = Rect::Around({}, UnitIcon::kBaseSize + Vector2{2, 2} * beside);
    icon.Object().ForEachInChildren<Sprite>([&](const Sprite& part) {
        const Rect area = RectIn(&icon.Object(), part.Object(), Flat(part.LocalBounds()));
        // The union equals the card exactly when the part lies within it, so this is a test for
        // containment.
        EXPECT_EQ(card.Union(area), card) << part.Object().Path();
    });

    // All marks were set by the loop above, so these calls have to take marks away. A secret whose
    // time is the current server time is over already.
    icon.MarkUsing(true, false, true);
    EXPECT_FALSE(icon.IsUsing());
    icon.MarkSecretUsed(QFNetwork::EstimatedCurrentServerTime());
    EXPECT_FALSE(icon.IsSetMark(Mark::Mark_SecretUsed));

    icon.ReleaseObject();
    EXPECT_EQ(icon.Object().ChildCount(), 1);
    EXPECT_EQ(QFObjectPoolManager::Instance().GetObjectCount("Prefabs/Mark/Mark_Lock"), 1);
}

TEST_F(UnitIconTest, StaysMirroredUntilClearedAndWatchesItsCard) {
    const auto hero = UnitManager::GetUnit(112, kAnyOwner);
    icon.SetUnit(hero);
    icon.SetInverse(true);
    // Neither a new size nor a redraw may undo the mirroring. The scale of -0.5 joins both
    // effects: the minus sign mirrors the mark and 66 halves it.
    icon.SetSize(66, 66);
    icon.UpdateUnit();
    EXPECT_EQ(MarkOn(icon, "Mark_Advance")->localScale.x, -0.5f);
    EXPECT_LT(icon.Get<Sprite>("Sprite").width, 0);

    EXPECT_TRUE(MarkOn(icon, "Mark_Card")->Get("Icon_on").ActiveSelf());
    // A start and an end of 1 are both long past, so the card's work is over. One frame has to be
    // enough for the icon to notice, with no call to update it.
    hero->equiped_card->DateWorkStart = hero->equiped_card->DateWorkFinish = 1;
    Step();
    EXPECT_TRUE(MarkOn(icon, "Mark_Card")->Get("Icon_off").ActiveSelf());

    icon.Clear();
    EXPECT_GT(icon.Get<Sprite>("Sprite").width, 0);
}

TEST_F(UnitIconTest, ATemplateCanShowAFixedHero) {
    // The template gives a level but asks for the quality alone to be shown, so the stars appear
    // and the level mark does not. The second template names an unknown kind, which has to leave
    // the icon without a hero.
    const GameObject& known = Place("SetUnitIcon rsc_id=10001 quality=4 lv=9 isShowQuality size=100x100");
    const GameObject& unknown = Place("SetUnitIcon rsc_id=987654");
    Step();
    EXPECT_EQ(TextOn(known.Get<UnitIcon>(""), "Mark_Quality", "Star"), "1111");
    EXPECT_FALSE(MarkOn(known.Get<UnitIcon>(""), "Mark_Lv"));
    EXPECT_EQ(known.Get<UnitIcon>("").iconSize.x, 100);
    EXPECT_FALSE(unknown.Get<UnitIcon>("").GetUnit());
}

TEST_F(UnitIconTest, APetsIconFollowsItsEntry) {
    auto& petIcon = Place(".pet").Get<PetIcon>("");
    const auto pet = std::make_shared<QFPetInstance>();
    pet->rsc_id = 30001;
    PetIconInfo entry;
    // The same icon and entry are used for all three levels, so the text must follow the pet from
    // no level to 3 and then to 4.
    for (const int32_t level : {0, 3, 4}) {
        pet->SetLV(level);
        entry.SetPet(pet);
        petIcon.UpdateUI(entry);
        EXPECT_EQ(TextOn(petIcon, "Mark_Lv", "LevelMark"), level < 1 ? "" : std::to_string(level));
    }
    petIcon.SetPetInverse(pet);
    EXPECT_EQ(TextOn(petIcon, "Mark_InverseLv", "LevelMark"), "4");
    EXPECT_FALSE(MarkOn(petIcon, "Mark_Lv"));

    // A null batch has to take the sprite out of its batch again. The cast gives both list
    // elements the same type, without which the loop's list would not compile.
    for (SpriteBatch* batch : {&Place("batch").Get<SpriteBatch>(""), static_cast<SpriteBatch*>(nullptr)}) {
        petIcon.SetManagerIcon(batch);
        EXPECT_EQ(petIcon.Get<Sprite>("Sprite").Batch(), batch);
    }
}

}  // namespace
}  // namespace gh
