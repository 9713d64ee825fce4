#include <gmock/gmock.h>

#include "data/IdsOf.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "features/equipment/EquipmentManager.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/equipment/TranscendMaterials.h"
#include "features/equipment/requests/QFReqEquipmentExtraction.h"
#include "features/equipment/requests/QFReqEquipmentTranscend.h"
#include "features/growth/GrowthSubTab.h"
#include "features/growth/requests/QFReqUnitAwaken.h"
#include "features/growth/requests/QFReqUnitBreakout.h"
#include "features/growth/requests/QFReqUnitEvolution.h"
#include "features/growth/requests/QFReqUnitPowerup.h"
#include "features/growth/requests/QFReqUnitSale.h"
#include "features/growth/requests/QFReqUnitSeal.h"
#include "features/growth/requests/QFReqUnitSkillPowerup.h"
#include "features/items/ItemScrollList.h"
#include "features/items/requests/QFReqGoodsSale.h"
#include "features/jewels/JewelManager.h"
#include "features/jewels/requests/QFReqJewelAlchemy.h"
#include "features/jewels/requests/QFReqJewelCombination.h"
#include "features/jewels/requests/QFReqJewelPowerup.h"
#include "features/jewels/screens/JewelManagePopupState.h"
#include "features/runes/requests/QFReqRunePowerup.h"
#include "features/runes/screens/RunePowerUpPopupState.h"
#include "features/summons/screens/ClassUpUIPopupState.h"
#include "net/ServerReturnCodes.h"
#include "player/UserStat.h"
#include "support/GrowthTest.h"

namespace gh {
namespace {

using namespace GrowthSubTab;
using Ids = std::vector<int64_t>;
using StandIn::OwnedHero;

struct State {
    std::string_view name;
    void (*change)(OwnedHero& hero);
};

// With the kinds below, whatever a hero can be.
constexpr State kStates[] = {
    {"new", [](OwnedHero&) {}},
    {"of 5 stars", [](OwnedHero& hero) { hero.quality = 5, hero.powerup = 5; }},
    {"of 6 stars", [](OwnedHero& hero) { hero.quality = 6; }},
    {"blessed", [](OwnedHero& hero) { hero.quality = 6, hero.bless = 1; }},
    {"transcended", [](OwnedHero& hero) { hero.quality = 6, hero.powerup = 5, hero.breakouts = 5; }},
    {"fully transcended",
     [](OwnedHero& hero) { hero.quality = 6, hero.breakouts = 5, hero.bless = hero.bless_active = 1; }},
    {"awakened", [](OwnedHero& hero) { hero.quality = 6, hero.breakouts = 5, hero.advanced = true; }},
    {"half enhanced", [](OwnedHero& hero) { hero.quality = 6, hero.breakouts = 5, hero.skill1_rate = 100; }},
};
constexpr int32_t kHeroes[] = {10001, 10002, 10009, 10010, 12001};
constexpr int32_t kMonsters[] = {18001, 18002, 18003, 18004, 18005, 18006};

// What a list offers for a deed, the server accepts.
class LitThingsTest : public GrowthTest {
protected:
    struct Deed {
        std::string_view name;
        std::function<Ids()> targets;
        std::function<bool(int64_t target, const Ids& materials)> isAccepted;
        std::function<Ids(int64_t target)> materials = {};  // None where the target is all that is chosen.
        int64_t count = 1;                                  // The materials that it takes.
    };

    LitThingsTest() {
        ChangePlayer([this](StandIn::Player& player) {
            for (const State& state : kStates) {
                for (const int32_t kind : kHeroes) Add(player, kind, state);
            }
            for (const int32_t kind : kMonsters) Add(player, kind, kStates[0]);
            StandIn::OwnedEquipment& sword = player.equipment.At(1009);
            sword.powerup = player.tables.general->equip_powerup_limit;
            StandIn::OwnedEquipment& twin = player.equipment.emplace_back(sword);
            twin.id = player.NewId(), twin.options = {{21, 12}};
            player.purse["gold"] = player.purse["diamond"] = player.purse["crystal_free"] = 1'000'000'000;
        });
        EnterVillage();
    }

    void ExpectAccepted(const Deed& deed) {
        int tries = 0;
        std::set<std::string> refused;
        const auto attempt = [&](int64_t target, const Ids& materials) {
            ++tries;
            if (!deed.isAccepted(target, materials))
                refused.insert(NameOf(target) + (materials.empty() ? "" : " with " + NameOf(materials.front())));
        };
        for (const int64_t target : deed.targets()) {
            if (!deed.materials) attempt(target, {});
            const Ids lit = deed.materials ? deed.materials(target) : Ids();
            for (auto next = lit.begin(); lit.end() - next >= deed.count; next += deed.count)
                attempt(target, {next, next + deed.count});
        }
        EXPECT_THAT(refused, testing::IsEmpty()) << deed.name;
        EXPECT_GT(tries, 0) << deed.name;
    }

    // What the server says to it. The deed is undone.
    template <class Request, class... Arguments>
    bool Accepts(const Arguments&... arguments) {
        StandIn::PlayerRecord before;
        server.WithPlayer([&](const StandIn::Player& player) { before = player; });
        auto data = JSONObject::Object();
        Request::MakePacket(data, arguments...);
        const bool isAccepted = Ask(RequestName<Request>(), data)["retcode"].Int32() == ServerReturnCodes::SUCCESS;
        server.WithPlayer([&](StandIn::Player& player) { player.StartOver(before); });
        return isAccepted;
    }
    template <class Request>
    auto WithOne() {
        return [this](int64_t target, const Ids& materials) { return Accepts<Request>(target, materials.front()); };
    }
    template <class Request>
    auto WithAll() {
        return [this](int64_t target, const Ids& materials) { return Accepts<Request>(target, materials); };
    }

    // --- What is lit

    template <class Things>
    static Ids Those(const Things& owned, auto isLit) {
        Ids ids;
        for (const auto& [id, thing] : owned) {
            if (isLit(*thing)) ids.push_back(id);
        }
        return ids;
    }
    static const auto& Heroes() { return *UnitManager::GetUnitDic(UserStat::MyStat().Userid); }
    static const auto& Pieces() { return *EquipmentManager::GetEquipmentDic(UserStat::MyStat().Userid); }
    static Ids ForGrowth(int32_t subTab, int64_t target, bool undoes = false) {
        constexpr int64_t kFirstAdded = 1'000'000;
        const Ids added = Those(Heroes(), [](const auto& hero) { return hero.id >= kFirstAdded; });
        Hall().bSkillPowerUpSwitchOn = !undoes;
        return Candidates(added, subTab, target);
    }
    static Ids Listed(std::string_view list, auto open) {
        open();
        Step(3);
        const Ids ids = IdsOf(Shown(list).Get<ItemScrollList>("").GetItemList()->things);
        Game::ClearSubGameState();
        Step(2);
        return ids;
    }

    Deed Growth(std::string_view name, int32_t subTab, decltype(Deed::isAccepted) isAccepted, bool undoes = false) {
        return {name, [=] { return ForGrowth(subTab, 0, undoes); }, std::move(isAccepted),
                [=](int64_t target) { return ForGrowth(subTab, target, undoes); }};
    }
    template <class Request>
    Deed JewelWork(std::string_view name, JewelManagePopupState::JEWEL_MANAGE_STATE page) {
        const auto list = [=](int64_t target) {
            const auto jewel = target == 0 ? nullptr : JewelManager::GetJewel(target, kAnyOwner);
            return Listed("01JewelInfoBox/ItemList", [&] { JewelManagePopupState::OnOpen(page, jewel); });
        };
        return {name, [=] { return list(0); }, WithAll<Request>(), list, 3};
    }

private:
    void Add(StandIn::Player& player, int32_t kind, const State& state) {
        OwnedHero& hero = player.heroes.At(player.Grant({StandIn::UNIT_APPOINT, 1, kind}));
        const int32_t least = hero.quality;
        state.change(hero);
        hero.quality = std::max(hero.quality, least);
        if (state.name != kStates[0].name) player.SetLevel(hero, player.MaxLevel(hero));
        names_[hero.id] = Format("{0} {1}", kind, state.name);
    }
    std::string NameOf(int64_t id) const { return names_.contains(id) ? names_.at(id) : std::to_string(id); }

    std::map<int64_t, std::string> names_;
};

TEST_F(LitThingsTest, HeroesGrowAndAreUsedUp) {
    const auto mix = [this](GachaType type) {
        return [=, this](int64_t target, const Ids& materials) {
            return Accepts<QFReqUnitEvolution>(type, Hero(target)->quality_now + 1, target, materials.front());
        };
    };
    const Deed deeds[] = {
        Growth("power up", kPowerUp,
               [this](int64_t target, const Ids& materials) {
                   return Accepts<QFReqUnitPowerup>(target, false, materials);
               }),
        Growth("mix", kMix, mix(GachaType::Mix)),
        Growth("mix at random", kMixRandom, mix(GachaType::RandomMix)),
        Growth("transcend", kTranscend, WithOne<QFReqUnitBreakout>()),
        Growth("awaken", kSkillPowerUp, WithOne<QFReqUnitAwaken>()),
        Growth("undo the awakening", kSkillPowerUp, WithOne<QFReqUnitAwakenCancel>(), /*undoes=*/true),
        Growth("enhance", kSkillEnhance, WithOne<QFReqUnitSkillPowerup>()),
        {"seal", [] { return ForGrowth(kSeal, 0); },
         [this](int64_t hero, const Ids&) { return Accepts<QFReqUnitSeal>(hero, QFGoodsType::Type::DIAMOND); }},
        {"sell", [] { return Those(Heroes(), [](const auto& hero) { return hero.canSell(false); }); },
         [this](int64_t hero, const Ids&) { return Accepts<QFReqUnitSale>(Ids{hero}); }},
    };
    for (const Deed& deed : deeds) ExpectAccepted(deed);
}

TEST_F(LitThingsTest, GearGrowsAndIsGivenUp) {
    using enum JewelManagePopupState::JEWEL_MANAGE_STATE;
    const auto runes = [](int64_t target) {
        return Listed("ItemList/01ItemList", [=] { RunePowerUpPopupState::OnOpen(target); });
    };
    const Deed deeds[] = {
        {"join pieces", [] { return Those(Pieces(), [](const auto& piece) { return piece.canTranscend(); }); },
         [this](int64_t target, const Ids& materials) {
             return Accepts<QFReqEquipmentTranscend>(target, materials.front(), 0);
         },
         [](int64_t target) { return IdsOf(TranscendMaterialsFor(**Pieces().Find(target))); }},
        {"sell", [] { return Those(Pieces(), [](const auto& piece) { return piece.CanBeGivenUp(); }); },
         [this](int64_t piece, const Ids&) { return Accepts<QFReqGoodsSale>(Ids{piece}, Ids(), Ids(), 0); }},
        {"extract",
         [] {
             return Those(Pieces(), [](const auto& piece) { return piece.CanBeGivenUp() && piece.CanBeExtracted(); });
         },
         [this](int64_t piece, const Ids&) {
             return Accepts<QFReqEquipmentExtraction>(Ids{piece}, QFReqEquipmentExtraction::Type{}, 0);
         }},
        JewelWork<QFReqJewelPowerup>("power up a jewel", JEWEL_MANAGE_STATE_POWERUP),
        JewelWork<QFReqJewelCombination>("combine jewels", JEWEL_MANAGE_STATE_COMBINE),
        JewelWork<QFReqJewelAlchemy>("alchemy", JEWEL_MANAGE_STATE_ALCHEMY),
        {"feed a rune", [=] { return runes(0); },
         [this](int64_t target, const Ids& materials) { return Accepts<QFReqRunePowerup>(target, materials, 0); },
         runes},
    };
    for (const Deed& deed : deeds) ExpectAccepted(deed);
}

}  // namespace
}  // namespace gh
