#include "features/arena/screens/RankRandomRewardPopupState.h"

#include <algorithm>

#include "app/Game.h"
#include "core/SaturatingAdd.h"
#include "data/schema/GhRSC.h"
#include "data/schema/HeroRows.h"
#include "features/arena/ArenaRankIcon.h"
#include "features/chat/QFChatUI.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "lobby/VillageNotificationMarkCenter.h"
#include "player/PlayerInfo.h"
#include "player/UserStat.h"
#include "ui/GameUI.h"
#include "ui/QFSound.h"
#include "ui/widgets/PrizeBox.h"
#include "ui/widgets/TouchBox.h"

namespace gh {
namespace {
namespace rankbonus {

using Goods = std::vector<QFGoodsTypeInstance>;
using enum QFGoodsType::Type;

const PopupClass<RankRandomRewardPopupState> registered("Popup_ArenaRankRewardOpen");

const QFGoodsTypeInstance* FirstOf(const Goods& goods, QFGoodsType::Type type) {
    const auto first = std::ranges::find(goods, type, &QFGoodsTypeInstance::GoodsType);
    return first == goods.end() ? nullptr : &*first;
}

int32_t AmountOf(const Goods& goods, QFGoodsType::Type type) {
    int32_t amount = 0;
    for (const QFGoodsTypeInstance& one : goods) {
        if (one.GoodsType == type) amount = SaturatingAdd(amount, one.GoodsQty);
    }
    return amount;
}

// The server lists tickets one by one.
Goods WithTicketsTogether(const Goods& bonus) {
    constexpr QFGoodsType::Type kTickets[] = {PET_TICKET, COSTUME_TICKET, UNIT_TICKET, EQUIPMENT_TICKET, JEWEL_TICKET};
    Goods goods;
    for (const QFGoodsTypeInstance& one : bonus) {
        const auto first = std::ranges::find(goods, one.GoodsType, &QFGoodsTypeInstance::GoodsType);
        const bool isAnother = first != goods.end() && first->GoodsRSCID == one.GoodsRSCID &&
                               std::ranges::count(kTickets, one.GoodsType) > 0;
        if (isAnother)
            first->GoodsQty = SaturatingAdd(first->GoodsQty, 1);
        else
            goods.push_back(one);
    }
    return goods;
}

// The price of the ticket is known once the summon house has been entered.
bool MakesTicket(const QFGoodsTypeInstance& fragments) {
    const UnitTicketFragment* row = Game::RSC().unit_ticket_fragment->dic.Find(fragments.GoodsRSCID);
    return row && row->quantity > 0 &&
           UserStat::MyStat().GetFragment(fragments.GoodsType, fragments.GoodsRSCID) >= row->quantity;
}

void MarkSummonHouse() {
    VillageNotificationMarkCenter::Instance().SetMarkByType(
        VillageNotificationMarkCenter::NotificationType::SummonHouse, 1);
}

void Open(RankBonus bonus) {
    bonus.goods = WithTicketsTogether(bonus.goods);
    const auto cores = [&](QFGoodsType::Type type) { return AmountOf(bonus.goods, type); };
    QFEquipmentInstance::CheckNewCoreNoti(cores(CORE_QUAD), cores(CORE_PENTA), cores(CORE_HEXA), cores(CORE_MYTH),
                                          /*isUserStatAdd=*/true);
    if (Game::newCoreEquipCreate) MarkSummonHouse();
    Game::Push<RankRandomRewardPopupState>(std::move(bonus));
}

void AnnounceInChat() {
    if (QFChatUI* chat = QFChatUI::Instance())
        chat->SendNormalNotify2(ChatType::NormalNotify_V2, "QFChatUI_CongratulateGetScrollByArena",
                                PlayerInfo::username, QFChatUI::GotType::Arena);
}

// The better the grade, the finer the box.
int BoxOf(RankerInfo::ArenaGrade grade) {
    using enum RankerInfo::ArenaGrade;
    constexpr RankerInfo::ArenaGrade kWorst[] = {Challenger, Diamond4, Platinum3, Gold3, Silver3};
    if (grade == None) return std::ssize(kWorst) + 1;
    return 1 + static_cast<int>(std::ranges::lower_bound(kWorst, grade) - kWorst);
}

}  // namespace rankbonus
}  // namespace

void RankRandomRewardPopupState::OpenPopupPVP(RankerInfo::ArenaGrade grade,
                                              const std::vector<QFGoodsTypeInstance>& bonus) {
    const auto* fragments = rankbonus::FirstOf(bonus, QFGoodsType::Type::UNIT_TICKET_FRAGMENT);
    if (fragments && rankbonus::MakesTicket(*fragments)) rankbonus::MarkSummonHouse();
    rankbonus::Open({grade, bonus, RankBonus::PopupType::Arena});
}

void RankRandomRewardPopupState::OpenPopupWorldBoss(RankerInfo::ArenaGrade group,
                                                    const std::vector<QFGoodsTypeInstance>& bonus) {
    rankbonus::Open({group, bonus, RankBonus::PopupType::Worldboss});
}

void RankRandomRewardPopupState::Start() {
    constexpr float kUntilAnnounced = 3.7f;  // The box has come by then, and the player has had time to open it.
    const bool isArena = given.popupType == RankBonus::PopupType::Arena;
    SetTextById("TitleFrame/TEXT_Title",
                isArena ? "ArenaRankRewardPopupState_RankingReward" : "BossRaidRewardPreviewPopupState_BossraidReward");
    if (isArena && given.grade != RankerInfo::ArenaGrade::None)
        ArenaRankIcon::CreateArenaRankIcon(Find("RankIcon"), given.grade, 1, /*raidWinner=*/0);
    const auto* ticket = rankbonus::FirstOf(given.goods, QFGoodsType::Type::UNIT_TICKET);
    if (isArena && ticket && ticket->GoodsRSCID == lengendUnitTicketId)
        GameUI::DelayedAction(rankbonus::AnnounceInChat, kUntilAnnounced);
    QFSound::PlaySE("General_PopUp_Good");
    StartRoutine(Present());
}

// The arena shows two things at most, and the world boss one.
Routine RankRandomRewardPopupState::Present() {
    const size_t places = given.popupType == RankBonus::PopupType::Arena ? 2 : 1;
    std::vector<QFGoodsTypeInstance> goods = given.goods;
    if (goods.size() > places) goods.resize(places);
    co_await Get<PrizeBox>("RewardFrame").Present(rankbonus::BoxOf(given.grade), std::move(goods));
    co_await Get<TouchBox>("RewardFrame").Touched();
    Close();
}

}  // namespace gh
