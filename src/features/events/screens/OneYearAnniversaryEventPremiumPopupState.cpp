#include "features/events/screens/OneYearAnniversaryEventPremiumPopupState.h"

#include <algorithm>
#include <array>

#include "app/Game.h"
#include "app/TexturesManager.h"
#include "battle/hero/QFUnitInstance.h"
#include "core/SaturatingAdd.h"
#include "data/schema/EventRows.h"
#include "data/schema/GhRSC.h"
#include "data/schema/HeroRows.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/equipment/screens/EquipmentInfoPopupState.h"
#include "features/events/AttendanceDB.h"
#include "features/events/AttendanceRecords.h"
#include "features/events/requests/AttendanceRequests.h"
#include "features/events/screens/CombineAttendancePopupState.h"
#include "features/heroes/UnitIcon.h"
#include "features/heroes/UnitManager.h"
#include "features/heroes/screens/UnitInfoPopupState.h"
#include "features/items/FixedObjectControl.h"
#include "features/items/ItemIcon.h"
#include "features/summons/screens/ClassUpUIPopupState.h"
#include "lobby/VillageNotificationMarkCenter.h"
#include "ui/rows/RecordList.h"
#include "ui/widgets/GainedGoods.h"
#include "ui/widgets/GoodsPicture.h"

namespace gh {
namespace {

using Claim = QFReqSupportAnniversaryReward;
using enum QFGoodsType::Type;

const PopupClass<OneYearAnniversaryEventPremiumPopupState> premiumPopup("Popup_1yearAnniversaryEvent_premium");
const PopupClass<OneYearAnniversaryRewardGetPopupState> anniversaryRewardPopup("Popup_1yearAnniversaryRewardGet");

constexpr int32_t HeroUnitId = 2172402;
constexpr std::array RewardEquipIcon_RscIdArr = {44120, 44240, 44332};
constexpr std::string_view kBackground = "00BG/BG_Image", kTexture = "Textures/Popup_1yearAnniversaryEvent",
                           kHero = "02PackageItem/PackageGoodsItemContainer_0/",
                           kPieces = "02PackageItem/PackageGoodsItemContainer_1/01ItemList/Icon_Frame_",
                           kOtherGifts = "02PackageItem/PackageGoodsItemContainer_2/01ItemList/Icon_Frame_";

int32_t LastClaimedDay() {
    const auto* info = Game::attendanceDB().Find<SupportAnniversaryInfo>();
    return info ? info->RewardIndex() : 0;
}

bool IsFirstDayJustClaimed() {
    return Claim::isRewardable && LastClaimedDay() == 1;
}

}  // namespace

// --- What the first day brings

OneYearAnniversaryEventPremiumPopupState::OneYearAnniversaryEventPremiumPopupState() {
    bars = {.goods = false, .energy = false, .village = true};
}

void OneYearAnniversaryEventPremiumPopupState::LoadTexture() {
    TexturesManager::Show(*this, kBackground, kTexture, {0, 0, 1, 0.5f});
}

void OneYearAnniversaryEventPremiumPopupState::UnLoadTexture() {
    TexturesManager::Hide(*this, kBackground, kTexture);
}

void OneYearAnniversaryEventPremiumPopupState::Start() {
    bUnitSummon_Day1 = false;
    BindClick("00BG/CloseFrame/Button_Close", &OneYearAnniversaryEventPremiumPopupState::OnCloseButton);
    ShowHero();
    ShowPieces();
    ShowOtherGifts();
}

void OneYearAnniversaryEventPremiumPopupState::ShowHero() {
    const auto hero = FixedObjectControl::MakeUnit(HeroUnitId);
    if (!hero) return;
    const ObjectPart place(Get(kHero));
    place.Get<UnitIcon>("01ItemList/Icon_Frame_0/HeroIcon").SetUnit(hero);
    place.SetTextById("Text_HeroName", "OneYearAnniversaryEventPremiumPopupState_RewardLegendHero",
                      hero->Row().field_name);
    place.BindClick("01ItemList/Icon_Frame_0", [hero] { UnitInfoPopupState::OpenPopup(hero, PopupPosition::RIGHT); });
}

void OneYearAnniversaryEventPremiumPopupState::ShowPieces() {
    for (size_t index = 0; const int32_t kind : RewardEquipIcon_RscIdArr) {
        const auto piece = std::make_shared<QFEquipmentInstance>();
        piece->rsc_id = kind;
        Get<ItemIcon>(Format("{0}{1}/EquipIcon_0", kPieces, index++)).SetItem(piece);
    }
    constexpr int32_t kExplained = 1;
    for (const auto& [day, rewards] : Game::RSC().one_year_anniversary_event->dic) {
        for (const OneYearAnniversaryEvent& reward : rewards) {
            const bool hasPlace = reward.index >= 1 && reward.index <= std::ssize(RewardEquipIcon_RscIdArr);
            if (reward.type != kExplained || !hasPlace) continue;
            BindClick(Format("{0}{1}", kPieces, reward.index - 1),
                      [piece = FixedObjectControl::MakeEquipment(reward.reward_rsc_id)] {
                          if (piece) EquipmentInfoPopupState::OpenPopup(piece, PopupPosition::LEFT);
                      });
        }
    }
}

void OneYearAnniversaryEventPremiumPopupState::ShowOtherGifts() const {
    constexpr int32_t kOther = 3;
    const auto* gifts = Game::RSC().one_year_anniversary_event->dic.Find(1);
    for (const OneYearAnniversaryEvent& gift : gifts ? *gifts : std::vector<OneYearAnniversaryEvent>()) {
        const std::string place = Format("{0}{1}", kOtherGifts, gift.index - 1);
        if (gift.type != kOther || !RootObj()->FindOptional(place)) continue;
        SetTextById(place + "/Text",
                    Format("OneYearAnniversaryEventPremiumPopupState_package_RewardText_{0}", gift.index + 1),
                    gift.reward_amount);
        GoodsPicture::On(Get(place + "/Icon"))
            .Show(static_cast<QFGoodsType::Type>(gift.reward_type), gift.reward_rsc_id);
    }
}

void OneYearAnniversaryEventPremiumPopupState::OnCloseButton() {
    const bool leadsBack = bUnitSummon_Day1;
    Close(false);
    if (leadsBack) Tutorial_OpenStatePopup_1Day();
}

void OneYearAnniversaryEventPremiumPopupState::End() {
    Claim::isRewardable = false;
}

void OneYearAnniversaryEventPremiumPopupState::Tutorial_UnitSummon_1Day() const {
    if (bUnitSummon_Day1 || !IsFirstDayJustClaimed()) return;
    for (const QFGoodsTypeInstance& goods : Claim::goodsList) {
        const auto hero = goods.GoodsType == UNIT_APPOINT ? UnitManager::GetUnit(goods.GoodsID, kAnyOwner) : nullptr;
        if (!hero) continue;
        Claim::unitMazePoint = SaturatingAdd(Claim::unitMazePoint, hero->UnitMazePoint());
        ClassUpUIPopupState::PlayGachaSuccess(
            {hero, GachaType::Anniversary, Claim::unitMazePoint, hero->UnitMazePoint()});
    }
}

void OneYearAnniversaryEventPremiumPopupState::Tutorial_OpenGetRewardPopup_1Day() {
    Game::Push<OneYearAnniversaryRewardGetPopupState>();
}

void OneYearAnniversaryEventPremiumPopupState::Tutorial_OpenStatePopup_1Day() {
    CombineAttendancePopupState::OnOpen(ATTENDANCE_TYPE::SPECIAL_ATTENDANCE);
}

// --- What a claim has paid

namespace {

// On these days the first of the goods stands for all.
constexpr std::array kDaysOfOneThing = {9, 17, 21, 22, 27};

// New work for the storehouse.
bool IsForStoreHouse(const QFGoodsTypeInstance& goods) {
    constexpr int32_t kEnoughCores = 300;
    switch (goods.GoodsType) {
        case CORE_QUAD:
        case CORE_PENTA:
        case CORE_HEXA: return goods.GoodsQty >= kEnoughCores;
        case UNIT_TICKET:
        case EQUIPMENT_TICKET:
        case JEWEL_TICKET: return true;
        default: return false;
    }
}

}  // namespace

OneYearAnniversaryRewardGetPopupState::OneYearAnniversaryRewardGetPopupState() {
    bars = {.goods = false, .energy = false, .village = true};
}

// The hero of the first day has presented itself already.
void OneYearAnniversaryRewardGetPopupState::Start() {
    const int32_t day = LastClaimedDay();
    auto& goods = Claim::goodsList;
    const auto hero = std::ranges::find(goods, UNIT_APPOINT, &QFGoodsTypeInstance::GoodsType);
    if (IsFirstDayJustClaimed() && hero != goods.end()) goods.erase(hero);
    if (std::ranges::count(kDaysOfOneThing, day) > 0 && goods.size() > 1) goods.resize(1);
    SetTextById("InfoText/Text_Asset", Format("OneYearAnniversaryEvent_RewardTitle{0}", day),
                goods.empty() ? 0 : goods.front().GoodsQty);
    Records<GainedGoods>("Icon").Show(goods);
    if (std::ranges::any_of(goods, IsForStoreHouse))
        VillageNotificationMarkCenter::Instance().SetMarkByType(
            VillageNotificationMarkCenter::NotificationType::SummonHouse, 1);
}

void OneYearAnniversaryRewardGetPopupState::End() {
    Claim::goodsList.clear();
    Claim::isRewardable = false;
}

}  // namespace gh
