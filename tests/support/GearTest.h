/*
 * Lets a test act on the seasoned player's gear and check what the item store tells its observers.
 * Ask registers an observer of its own, sends one request and returns the notices as short texts
 * in the order they came. The lookups take plain ids and accept any owner, and GoldSpentOn
 * measures the cost of an action.
 */
#pragma once

#include <string>
#include <utility>
#include <vector>

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "data/RowTexts.h"
#include "data/ViewObserver.h"
#include "features/cards/CardManager.h"
#include "features/cards/QFCardInstance.h"
#include "features/equipment/EquipmentManager.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/heroes/UnitManager.h"
#include "features/items/ItemDB.h"
#include "features/jewels/JewelManager.h"
#include "features/jewels/QFJewelInstance.h"
#include "features/runes/QFRuneInstance.h"
#include "features/runes/RuneManager.h"
#include "player/UserStat.h"
#include "support/PlayerTest.h"

namespace gh {

// The seasoned player's gear by its ids, and what the screens that observe it are told.
class GearTest : public SeasonedTest {
protected:
    using Notices = std::vector<std::string>;

    GearTest() { FillRowTexts(Game::RSC(), "ENG"); }

    static auto HeroOf(int64_t id) { return UnitManager::GetUnit(id, kAnyOwner); }
    static auto PieceOf(int64_t id) { return EquipmentManager::GetEquipment(id, kAnyOwner); }
    static auto JewelOf(int64_t id) { return JewelManager::GetJewel(id, kAnyOwner); }
    static auto RuneOf(int64_t id) { return RuneManager::GetRune(id, kAnyOwner); }
    static auto CardOf(int64_t id) { return CardManager::GetCard(id, kAnyOwner); }

    // Sends a request that must succeed. Answers its notices: "on 1003", "off none", "changed 3001", "list", "slots
    // 19".
    template <class Request, class... Arguments>
    static Notices Ask(Arguments&&... arguments) {
        Screen screen;
        // Registered before the request goes out, so that notices raised while it is handled are
        // heard too.
        ItemDB::Instance().ResisterViewObserver(screen);
        const auto request = Send<Request>(std::forward<Arguments>(arguments)...);
        // Only an expectation: after a refusal the notices are still returned, and the code tells
        // why it failed.
        EXPECT_TRUE(request->isSucces) << "code " << request->retCode;
        return screen.heard;
    }

    // Reads the gold around the call, so act must have finished its spending when it returns. From
    // 5000 down to 4200 gives 800; a gain gives a negative number.
    static int32_t GoldSpentOn(auto act) {
        const int32_t before = UserStat::MyStat().Gold();
        act();
        return before - UserStat::MyStat().Gold();
    }

private:
    struct Screen : ViewObserver {
        // An item may be null in a notice, which then reads "off none", for instance.
        static std::string Id(const QFElementSO* item) { return item ? std::to_string(item->id) : "none"; }

        void UpdateItemDB() override { heard.emplace_back("list"); }
        void UpdateItemDB_MountItem(bool on, QFElementSO* item) override {
            heard.push_back((on ? "on " : "off ") + Id(item));
        }
        void UpdateItemDB_ChangeStatus(QFElementSO* item) override { heard.push_back("changed " + Id(item)); }
        void UpdateItemDB_SlotExpand(QFGoodsType::Type type) override {
            // Slot notices carry the number of the goods type, not its name, so expected texts
            // must use the number.
            heard.push_back("slots " + std::to_string(static_cast<int>(type)));
        }

        Notices heard;
    };
};

}  // namespace gh
