#include <set>

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "data/IdsOf.h"
#include "data/schema/CollectionRows.h"
#include "data/schema/GhRSC.h"
#include "data/schema/HeroRows.h"
#include "data/schema/QFGoodsType.h"
#include "data/schema/RuneRows.h"
#include "data/schema/TicketRows.h"
#include "engine/base/Time.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/growth/QFAdvancesSoulInstance.h"
#include "features/heroes/UnitManager.h"
#include "features/items/QFTicketManager.h"
#include "features/items/QFUnitTicketInstance.h"
#include "features/items/TicketSummonManager.h"
#include "features/items/requests/QFReqTicketChange.h"
#include "features/items/requests/QFReqTicketTargetUpdate.h"
#include "features/jewels/QFJewelInstance.h"
#include "features/runes/QFRuneInstance.h"
#include "features/summons/SummonLimit.h"
#include "features/summons/requests/QFReqChinaLimitState.h"
#include "net/QFServerManager.h"
#include "player/UserStat.h"
#include "standin/player/Refusal.h"
#include "support/PlayerTest.h"

namespace gh {
namespace {

using enum QFGoodsType::Type;
using StandIn::Code;
using testing::ElementsAre;
using testing::IsEmpty;

constexpr int32_t kWornScroll = 1, kGildedScroll = 2, kScrollOfChoice = 3;

class TicketsTest : public SeasonedTest {
protected:
    TicketSummonManager& Summons() { return Game::ticketSummonManager(); }

    int32_t Use(const std::vector<int64_t>& ids) { return CodeOf(Send<QFReqTicketChange>(ids)); }
    int32_t Choose(int32_t hero) {
        return CodeOf(Send<QFReqTicketTargetUpdate>(UNIT_TICKET, kScrollOfChoice, std::vector{hero}));
    }
    static const TicketInfo& Choice() { return *QFTicketManager::GetUnitTicketInfo(kScrollOfChoice); }

private:
    static int32_t CodeOf(const QFNetResultPtr& request) {
        if (!request->isSucces) Tap("OK");
        RunRequests();
        return request->retCode;
    }
};

TEST_F(TicketsTest, EachKindBringsWhatItsRowPromises) {
    const int32_t points = UserStat::MyStat().Gacha_Unit_Advance();
    ASSERT_EQ(Use({7001, 7004}), Code::SUCCESS);
    ASSERT_EQ(Summons().MaxCount(), 2);
    int32_t brought = 0;
    for (const auto& gain : Summons().NewItemList()) {
        const auto hero = UnitManager::GetUnit(gain->id, kUserId);
        ASSERT_TRUE(hero);
        EXPECT_LE(hero->quality_now, 3);
        brought += hero->UnitMazePoint();
    }
    EXPECT_EQ(UserStat::MyStat().Gacha_Unit_Advance(), points + brought);
    EXPECT_EQ(QFTicketManager::GetUnitTicketbyCount(kWornScroll), 0);

    ASSERT_EQ(Use({7007}), Code::SUCCESS);
    const auto& piece = dynamic_cast<const QFEquipmentInstance&>(*Summons().NewItemList().front());
    EXPECT_GE(piece.RSC()->equipment_quality, 5);
    ASSERT_EQ(Use({7008}), Code::SUCCESS);
    EXPECT_LE(dynamic_cast<const QFJewelInstance&>(*Summons().NewItemList().front()).powerup_lv, 3);
    ASSERT_EQ(Use({7010}), Code::SUCCESS);
    EXPECT_LE(dynamic_cast<const QFRuneInstance&>(*Summons().NewItemList().front()).quality, 3);
    ASSERT_EQ(Use({7011}), Code::SUCCESS);
    EXPECT_GT(dynamic_cast<const QFAdvancesSoulInstance&>(*Summons().NewItemList().front()).amount, 0);
    ExpectSameAfterLogin();
}

TEST_F(TicketsTest, SomeHeroesOfGildedScrollsAreBlessed) {
    ChangePlayer([](StandIn::Player& player) {
        player.slots.heroes = 1000;
        player.Grant({StandIn::UNIT_TICKET, 150, kGildedScroll});
    });
    ASSERT_EQ(Use(IdsOf(QFTicketManager::GetUnitTicketsByRSCID(kGildedScroll))), Code::SUCCESS);
    const auto blessed = std::ranges::count_if(Summons().NewItemList(), [](const auto& gain) {
        const auto hero = UnitManager::GetUnit(gain->id, kUserId);
        return hero->Bless_Cnt() > 0 && hero->TotalBreakOutAcitveCount() == 0;  // A slot more, which is still free.
    });
    EXPECT_THAT(blessed, testing::AllOf(testing::Gt(0), testing::Lt(Summons().MaxCount() / 5)));
}

// For a second space for runes, or for a hero book.
TEST_F(TicketsTest, WhoeverIsWantedBlessedMayComeBlessed) {
    const GhRSC& tables = Game::RSC();
    std::set<int32_t> wanted;
    for (const auto& [hero, space] : tables.unit_rune_space_open->dic) {
        for (const auto& condition : space.list) wanted.insert(condition.material_unit_rsc_id);
    }
    for (const auto& [category, books] : tables.collection_info->dic) {
        for (const auto& book : books) {
            for (const auto& goods : book.goods_data) {
                if (goods.bless > 0) wanted.insert(goods.rsc_id);
            }
        }
    }
    for (const int32_t kind : wanted) {
        const auto mayBring = [stars = tables.unit->dic.At(kind).quality, &tables](const auto& offer) {
            const TicketUnit& scroll = tables.ticket_unit->dic.At(offer.value.rsc_id);
            return offer.value.bless_rate > 0 && scroll.quality_min <= stars && stars <= scroll.quality_max;
        };
        EXPECT_TRUE(std::ranges::any_of(tables.shop_ticket_unit_change->tDic, mayBring)) << kind;
    }
}

TEST_F(TicketsTest, ScrollsOfARankBringOnlyHeroesOfIt) {
    using enum Unit::PurposeType;
    for (const auto [scroll, rank] : {std::pair{4003, HERO_LEGEND}, {4027, HERO_GOD}}) {
        SCOPED_TRACE(scroll);
        ChangePlayer([=](StandIn::Player& player) {
            player.slots.heroes = 1000;
            player.Grant({StandIn::UNIT_TICKET, 20, scroll});
        });
        ASSERT_EQ(Use(IdsOf(QFTicketManager::GetUnitTicketsByRSCID(scroll))), Code::SUCCESS);
        for (const auto& gain : Summons().NewItemList())
            EXPECT_EQ(UnitManager::GetUnit(gain->id, kUserId)->RSC()->Purpose(), rank) << gain->rsc_id;
    }
}

TEST_F(TicketsTest, AScrollOfChoiceBringsTheChosenHeroOnce) {
    const int32_t crystals = UserStat::MyStat().Crystal();
    EXPECT_EQ(Choose(10001), Code::SUCCESS);
    EXPECT_EQ(Choose(10002), Code::SUCCESS);
    EXPECT_EQ(UserStat::MyStat().Crystal(), crystals);
    EXPECT_EQ(Choose(10003), Code::SUCCESS);  // Two choices are free.
    EXPECT_EQ(UserStat::MyStat().Crystal(), crystals - 50);
    EXPECT_THAT(Choice().ticket_select_rsc_id, ElementsAre(10003));

    ASSERT_EQ(Use({7006}), Code::SUCCESS);
    EXPECT_EQ(Summons().NewItemList().front()->rsc_id, 10003);
    EXPECT_TRUE(Choice().ticket_target_success);
    EXPECT_THAT(Choice().ticket_select_rsc_id, IsEmpty());
    EXPECT_THAT(Choice().summon_rsc_ids, ElementsAre(10003));
    ExpectSameAfterLogin();
    EXPECT_THAT(Choice().summon_rsc_ids, ElementsAre(10003));
}

TEST_F(TicketsTest, WhenAllHeroesOfChoiceHaveComeEachCanComeAgain) {
    const std::vector<int32_t> heroes = Game::RSC().ticket_unit_rsc_ids->tDic.At(kScrollOfChoice);
    ChangePlayer([&](StandIn::Player& player) {
        player.tickets.clear();
        player.Grant({StandIn::UNIT_TICKET, std::ssize(heroes) + 1, kScrollOfChoice});
    });
    for (const int32_t hero : {heroes[0], heroes[1], heroes[2], heroes[3], heroes[4], heroes[0]}) {
        ASSERT_EQ(Choose(hero), Code::SUCCESS);
        ASSERT_EQ(Use({IdsOf(QFTicketManager::GetUnitTicketsByRSCID(kScrollOfChoice)).front()}), Code::SUCCESS);
    }
    EXPECT_THAT(Choice().summon_rsc_ids, ElementsAre(heroes[0]));
}

TEST_F(TicketsTest, WhatCannotBeUsedOrChosenIsRefusedAndStays) {
    EXPECT_EQ(Use({7006}), Code::FAILURE_TICKET_TARGET_IS_NOT_UPDATE);
    EXPECT_EQ(Choose(10006), Code::FAILURE_NOT_EXIST_TICKET_TARGET);
    EXPECT_EQ(Use({7001, 7002}), StandIn::kBadRequest);
    EXPECT_EQ(Use({7001, 7001}), Code::FAILURE_NOT_EXIST_TICKET);
    ChangePlayer([](StandIn::Player& player) { player.slots.heroes = std::ssize(player.heroes); });
    EXPECT_EQ(Use({7001}), Code::FAILURE_UNIT_SLOT_ALREADY_FULL);
    EXPECT_TRUE(QFTicketManager::GetUnitTicket(7001));
    EXPECT_EQ(Use({7002}), Code::SUCCESS) << "a chest needs no room for heroes";
    ExpectSameAfterLogin();
}

TEST_F(TicketsTest, InOneRegionADayHasOnlySoManySummons) {
    constexpr auto kLimited = SummonLimit::Action::SUMMON_TICKET_UNIT;
    QFServerManager::SetServer(QFServerManager::GetChinaServer());
    std::vector<int64_t> ids = IdsOf(QFTicketManager::GetUnitTicketsByRSCID(kGildedScroll));
    const int32_t limit = SummonLimit::Left(kLimited, kGildedScroll);
    ASSERT_GT(std::ssize(ids), limit);
    ids.resize(limit);
    EXPECT_EQ(Use(ids), Code::SUCCESS);
    EXPECT_TRUE(SummonLimit::IsReached(kLimited, kGildedScroll));
    EXPECT_EQ(Use({7051}), Code::FAILURE_CHINA_SUMMON_TICKET_COUNT_IS_FULL);

    Time::SetWallClock(Time::WallClock() + 24 * 60 * 60);
    Send<QFReqChinaLimitState>();
    EXPECT_EQ(SummonLimit::Left(kLimited, kGildedScroll), limit);
}

}  // namespace
}  // namespace gh
