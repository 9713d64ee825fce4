#pragma once

#include <cstdint>
#include <memory>

#include "data/schema/QFGoodsType.h"
#include "engine/base/Ref.h"
#include "ui/PopupState.h"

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

// How the player has come by a hero.
enum class GachaType { FriendPoint = 1, Shop, RandomMix, Mix, Ticket, Anniversary, TicketSeries, AdvancedHero };

struct HeroArrival {
    std::shared_ptr<QFUnitInstance> m_resultUnit;
    GachaType gachaType{};
    int32_t unitMazePoint = 0, addUnitMazePoint = 0;  // The player's summon points, and those of this hero.
    const Shop* good = nullptr;                       // The offer that was bought.
    bool bEvolutionMonsterIsMaterial = false;         // For a mixing.
};

// Reveals a new hero, the more splendidly the rarer it is, and then presents it. A tap cuts that short.
class ClassUpUIPopupState : public PopupWith<HeroArrival> {
public:
    static constexpr auto kId = SUB_GAME_STATE::CLASS_UP_UI_POPUP_STATE;

    ClassUpUIPopupState();

    static void PlayGachaSuccess(HeroArrival arrival);

    static inline OneMoreSummon oneMore;
    static void setTicketInfo(int32_t ticketRscId);
    static void setTicketFragmentinfo(int32_t fragmentRscId, int32_t offerId);

    void Start() override;
    void InputListener() override;
    void OnPressBackKey() override { Finish(); }
    void LoadTexture() override;
    void UnLoadTexture() override;

private:
    void ShowTitle() const;
    void PlayReveal();
    void Finish();  // Leads on to the hero's presentation.

    bool isPressed = false, isPlaying = false;
};

}  // namespace gh
