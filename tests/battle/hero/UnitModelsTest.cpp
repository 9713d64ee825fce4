#include "app/Game.h"
#include "battle/presentation/UnitActor.h"
#include "battle/presentation/ZORCharAnimation.h"
#include "engine/base/Error.h"
#include "engine/controls/Sprite.h"
#include "features/costumes/CostumeManager.h"
#include "player/UserCommonData.h"
#include "player/UserDataManager.h"
#include "support/GameTest.h"
#include "support/HeroBuilder.h"

namespace gh {
namespace {

class UnitModelsTest : public GameTest {
protected:
    using Hero = QFUnitInstance;

    static std::shared_ptr<Hero> OfKind(int32_t rscId) {
        const auto hero = Build::Hero();
        hero->SetRSC_ID(rscId);
        return hero;
    }
};

TEST_F(UnitModelsTest, EachUseHasItsModelFacingAndSetting) {
    using enum ActorSetting;
    constexpr ActorFacing kRight = ActorFacing::F_LEFT_T_RIGHT, kLeft = ActorFacing::F_RIGHT_T_LEFT;
    const auto lookalike = OfKind(19004), dressed = OfKind(10001);  // The first has the image of 10004.
    dressed->costume = CostumeManager::GetCostumeInstanceByRscId(1);
    const int32_t worldBoss = Build::UnitRow({.img_id = 20101, .purpose = 5}).unit_rsc_id;
    const struct {
        UnitActor* actor;
        std::string_view name;
        ActorFacing facing;
        ActorSetting setting;
        bool knowsHero = false;
    } cases[] = {
        {Hero::CreateUnitActor_ForMap(*dressed, kLeft), "11001", kLeft, MAP, true},
        {Hero::CreateUnitActor_For_HeroInBattle(*lookalike), "10004", kRight, BATTLE_HERO, true},
        {Hero::CreateUnitActor_For_Zeded(*dressed), "zeded_model", kRight, BATTLE_HERO, true},
        {Hero::CreateUnitActor_For_SummonInBattle(20001), "20001", kLeft, BATTLE_ENEMY},
        {Hero::CreateUnitActor_For_EnemyInBattle(worldBoss), "20101", kRight, BATTLE_ENEMY},
        {Hero::CreateUnitActor_For_EnemyInBattleByImgId(20001, 20002), "20002", kLeft, BATTLE_ENEMY},
        {Hero::CreateUnitActor_Soul(PREVIEW_HERO), "0", kRight, PREVIEW_HERO},
        {Hero::CreateUnitActor_For_GUI(19004, UI, true, true), "10004", kLeft, UI},
        {Hero::CreateUnitActor_For_HeroSkillPreview(dressed->Row(), PREVIEW_ENEMY), "10001", kLeft, PREVIEW_ENEMY},
        {Hero::CreateUnitActor_For_HeroSkillPreivew_Costume(*dressed, PREVIEW_HERO), "11001", kRight, PREVIEW_HERO},
        {Hero::CreateUnitActor_For_HeroSkillPreivew_Costume(*lookalike, PREVIEW_HERO), "10004", kRight, PREVIEW_HERO},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(&c - cases);
        EXPECT_EQ(c.actor->Object().name, c.name);
        EXPECT_EQ(c.actor->GetCA()->flipType, c.facing);
        EXPECT_EQ(c.actor->type, c.setting);
        EXPECT_EQ(c.actor->base_unit != nullptr, c.knowsHero);
    }
    EXPECT_EQ(Hero::CreateUnitActor_For_HeroSkillPreview(dressed->Row(), MAP), nullptr);
    EXPECT_THROW(Hero::LoadUnit(7), NullReferenceError);
}

TEST_F(UnitModelsTest, TheBlessingsAuraTakesThePlaceOfTheTopGradesAndCanBeSwitchedOff) {
    const auto hero = OfKind(10001);
    const auto aurasShown = [&] {
        const GameObject& body = Hero::CreateUnitActor_For_HeroInBattle(*hero)->Object().Get("core/body");
        return std::ranges::count_if(body.Children(), [](const GameObject* aura) { return aura->ActiveSelf(); });
    };
    const auto plain = aurasShown();
    hero->quality_now = 6;
    EXPECT_EQ(aurasShown(), plain + 1);
    hero->SetBless_Cnt(1);
    EXPECT_EQ(aurasShown(), plain + 1);
    UserDataManager::CommonData().SetGameSetting(UserCommonData::GAME_SETTING::BLESS_EFFECT_STOP_HERO, true, false);
    EXPECT_EQ(aurasShown(), plain);

    EXPECT_FALSE(hero->CanAuraWeapon());
    EXPECT_TRUE(Build::Hero()->CanAuraWeapon()) << "it has nothing left to awaken";
}

TEST_F(UnitModelsTest, PicturesAreCutByTheImageOrAreNone) {
    EXPECT_EQ(Hero::CreateSimpleSprite(10090, 80, 80, 0)->name, "heroIcon");
    EXPECT_NE(Hero::CreateIcon(10090, 80, 80, 0), nullptr);
    EXPECT_EQ(Hero::CreateIcon(7, 80, 80, 0), nullptr);

    GameObject* blind = Hero::CreateHeroIconBlindSprite(80, 80, 0);
    Hero::HideIcon(blind, true);
    EXPECT_EQ(blind->GetComponent<Sprite>()->color, Color::FromBytes(255, 255, 255, 155));
    EXPECT_TRUE(blind->GetComponent<Sprite>()->hidden);
}

}  // namespace
}  // namespace gh
