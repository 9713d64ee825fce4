#pragma once

#include <cstdint>
#include <memory>

#include "data/schema/QFGoodsType.h"
#include "engine/base/Pending.h"
#include "engine/base/PerRun.h"
#include "ui/UnbuiltPopupState.h"

namespace gh {

class QFUnitInstance;
struct Shop;

// The last ticket or the last fragments that have brought a hero, for the button that uses one more.
struct OneMoreSummon {
    QFGoodsType::Type goodsType = QFGoodsType::Type::NONE;  // UNIT_TICKET or UNIT_TICKET_FRAGMENT.
    int32_t ticketId = 0;                                   // The kind of ticket.
    int32_t ticketFragmentID = 0;                           // That of the fragments; 0 after a ticket.
    int32_t ticketCount = 0;                                // So many the player had. A used ticket still counts.
    int32_t itemID = 0;                                     // The offer of the summon market, for fragments.
};

// Reveals a new hero, and then opens the display of all about it.
class ClassUpUIPopupState : public UnbuiltPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::CLASS_UP_UI_POPUP_STATE;

    // How the player has come by the hero.
    enum class GachaType { FriendPoint = 1, Shop, RandomMix, Mix, Ticket, Anniversary, TicketSeries, AdvancedHero };

    // The player's summon points with those of this hero, and these alone.
    static void PlayGachaSuccess(const std::shared_ptr<QFUnitInstance>& hero, GachaType gachaType,
                                 int32_t unitMazePoint = 0, int32_t addUnitMazePoint = 0, const Shop* good = nullptr,
                                 bool bEvolutionMonsterIsMaterial = false) {
        Pending("ClassUpUIPopupState::PlayGachaSuccess", hero, gachaType, unitMazePoint, addUnitMazePoint, good,
                bEvolutionMonsterIsMaterial);
    }

    static inline OneMoreSummon oneMore;
    static void setTicketInfo(int32_t ticketRscId);
    static void setTicketFragmentinfo(int32_t fragmentRscId, int32_t offerId);
};

inline const PopupClass<ClassUpUIPopupState> kClassUpUIPopupClass;

}  // namespace gh
