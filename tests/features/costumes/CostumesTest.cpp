#include <gmock/gmock.h>

#include "battle/hero/QFUnitInstance.h"
#include "data/RowTexts.h"
#include "data/schema/CostumeRows.h"
#include "data/schema/GhRSC.h"
#include "features/costumes/CostumeManager.h"
#include "features/costumes/QFCostumeInstance.h"
#include "features/costumes/requests/QFReqCostumeWear.h"
#include "features/heroes/UnitManager.h"
#include "features/packages/PackageInstance.h"
#include "net/QFNetErrorCode.h"
#include "player/UserData.h"
#include "player/UserDataManager.h"
#include "player/UserStat.h"
#include "support/PlayerTest.h"

namespace gh {
namespace {

class CostumesTest : public SeasonedTest {
protected:
    static constexpr int32_t kRunning = 1, kOver = 2, kComing = 3;  // Shop packages.
    static constexpr int32_t kPrice = 701;

    static void SellPackage(int32_t id, int64_t from, int64_t until) {
        const auto package = std::make_shared<PackageInstance>();
        package->startTime = QFNetwork::EstimatedCurrentServerTime() + from;
        package->endTime = QFNetwork::EstimatedCurrentServerTime() + until;
        UserStat::MyStat().packageDic.Add(id, package);
    }

    static std::shared_ptr<QFCostumeInstance> Offer(CostumeInfo row) {
        row.costume_rsc_id = 90;
        row.unit_rsc_id = 10001;
        row.costume_condition_name = "From the shop";
        Game::RSC().costume_info->Add(row);
        return CostumeManager::GetCostumeInstanceByRscId(90);
    }
};

TEST_F(CostumesTest, AHerosListHasItsDefaultFirstAndOpensWhatNeedsNoAchievement) {
    using testing::Pointee;
    const auto is = [](int32_t rscId, bool isOwn) {
        return Pointee(AllOf(testing::Field(&QFCostumeInstance::rsc_id, rscId),
                             testing::Property(&QFCostumeInstance::IsOwn, isOwn)));
    };
    CostumeManager& manager = Game::costumeManager();
    Offer({.order_id = 1});
    manager.GetCostumeDBByUserId(UserStat::MyStat().Userid)->Init();
    const Costumes list = manager.GetHaveCostumeListByUnitRscId(10001);
    ASSERT_THAT(list, testing::ElementsAre(is(10001, true), is(1, true), is(90, false), is(2, false)));
    EXPECT_FALSE(manager.GetCostumeInstanceById(10002, 0)) << "a hero without costumes has no default";
    FillRowTexts(Game::RSC(), "ENG");
    EXPECT_EQ(list[0]->CostumeName(), "Tamsin Ashgrove") << "also after a change of language";

    manager.CheckCostumeCondition();
    EXPECT_EQ(list[2]->OpenState(), QFCostumeInstance::COSTUME_OPEN_STATE::OPEN);
    EXPECT_EQ(list[3]->OpenState(), QFCostumeInstance::COSTUME_OPEN_STATE::LOCK);
    EXPECT_EQ(list[3]->CostumePointAmount(), 200);

    EXPECT_TRUE(manager.IsNewCostumeMarkByUnitRscId(10001));
    UserDataManager::CurrentUserData()->AddCheckCostumeRscId(1);
    EXPECT_FALSE(manager.IsTabNewMarkByCostumeList());
}

TEST_F(CostumesTest, ThePurchaseStateFollowsTheSalesThatRunNow) {
    using enum QFCostumeInstance::COSTUME_STATE;
    SellPackage(kRunning, -10, 3600);
    SellPackage(kOver, -10, -5);
    SellPackage(kComing, 10, 3600);
    const std::pair<CostumeInfo, QFCostumeInstance::COSTUME_STATE> cases[] = {
        {{}, NOT_PURCHASED},
        {{.point_goods_id = kOver, .point_currency_id = kPrice, .cash_goods_id = kComing}, EVENT_END},
        {{.point_goods_id = kRunning}, ONLY_EVENT_COSTUME_POINT},
        {{.point_currency_id = kPrice}, ONLY_COSTUME_POINT},
        {{.cash_goods_id = kRunning, .shop_package_id = kOver}, ONLY_EVENT_CASH},
        {{.cash_currency_id = kPrice}, ONLY_CASH},
        {{.cash_currency_id = kPrice, .shop_package_id = kRunning}, ONLY_EVENT_PACKAGE},
        {{.point_goods_id = kRunning, .cash_goods_id = kRunning}, EVENT_COSTUME_POINT_AND_CASH},
        {{.point_goods_id = kRunning, .cash_currency_id = kPrice}, CASH_AND_EVENT_COSTUME_POINT},
        {{.point_goods_id = kRunning, .shop_package_id = kRunning}, EVENT_COSTUME_POINT_AND_PACKAGE},
        {{.point_currency_id = kPrice, .cash_goods_id = kRunning}, COSTUME_POINT_AND_EVENT_CASH},
        {{.point_currency_id = kPrice, .cash_currency_id = kPrice}, COSTUME_POINT_AND_CASH},
        {{.point_currency_id = kPrice, .shop_package_id = kRunning}, COSTUME_POINT_AND_EVENT_PACKAGE},
    };
    for (const auto& [row, state] : cases) EXPECT_EQ(Offer(row)->CostumeState(10001), state);

    EXPECT_EQ(Offer({.point_goods_id = kOver})->CostumeConditionSummaryByUnitId(101), "[#907E6FFF]From the shop");
    EXPECT_EQ(Offer({.point_goods_id = kRunning})->CostumeConditionSummaryByUnitId(101),
              "[#907E6FFF]On sale for [#f00000]01:00:00");
}

TEST_F(CostumesTest, ASkillGetsItsOwnEffectBackWhenItsCostumeIsNotWorn) {
    int32_t& effect = Game::RSC().active_skill->dic.At(101).effect_rsc_id;
    const int32_t own = effect;
    const auto playUnder = [&](int32_t costume) {
        return effect = CostumeManager::GetUnitSkillEffectIdBySkillAndCostumeRscId(101, costume);
    };
    for (const int32_t without : {0, 2, 10001}) {
        EXPECT_NE(playUnder(1), own);
        EXPECT_EQ(playUnder(without), own) << without;
    }
    playUnder(1);
    Game::costumeManager().Clear();
    EXPECT_EQ(playUnder(0), own);
}

TEST_F(CostumesTest, AWornCostumeChangesTheLookAndTheStatsUntilItIsTakenOff) {
    const auto hero = UnitManager::GetUnit(101, UserStat::MyStat().Userid);
    const int32_t attack = hero->ability.midEnvAbility.ATK();

    ASSERT_TRUE(Send<QFReqCostumeWear>(101, 6001)->isSucces);
    EXPECT_EQ(hero->ImgId(), 11001);
    EXPECT_EQ(hero->ability.midEnvAbility.ATK(), attack + hero->ability.baseAbility.ATK() * 5 / 100);

    ASSERT_TRUE(Send<QFReqCostumeWear>(101, 0)->isSucces);
    EXPECT_EQ(hero->ImgId(), 10001);
    EXPECT_EQ(hero->ability.midEnvAbility.ATK(), attack);

    Send<QFReqCostumeWear>(106, 6001);
    Offer({});
    EXPECT_EQ(Send<QFReqCostumeWear>(102, 6001)->retCode, QFNetErrorCode::FAILURE_COSTUME_INVALID_UNIT);
    ConfirmErrorDialog();
    RunRequests();
    EXPECT_EQ(Game::costumeManager().GetMyCostumeInstanceByRscId(10001, 90)->OpenState(),
              QFCostumeInstance::COSTUME_OPEN_STATE::OPEN)
        << "a refusal has the offers read and opened anew";
    ExpectSameAfterLogin();
}

}  // namespace
}  // namespace gh
