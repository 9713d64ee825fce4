/*
 * Draws one place of a collection and answers a tap on it. Both Show methods first call Hide, then
 * pick one of four faces by the kind of goods or wish. A setter looks up its data before it calls
 * ShowKind, so an id that isn't found leaves the place hidden. What was shown stays in hero_, pet_
 * and wish_, from which OnInfo decides whether to open a popup about it or to offer completion for
 * points.
 */
#include "features/collection/screens/CollectIcon.h"

#include <algorithm>
#include <string>

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "data/schema/PetRows.h"
#include "features/collection/requests/SummonMissionRequests.h"
#include "features/heroes/UnitIcon.h"
#include "features/heroes/UnitManager.h"
#include "features/heroes/screens/UnitInfoPopupState.h"
#include "features/pets/PetIcon.h"
#include "features/pets/QFPetInstance.h"
#include "features/pets/screens/PetInfoPopupstate.h"
#include "features/shop/GameUIShop.h"
#include "net/QFNetwork.h"
#include "player/GoodsRows.h"
#include "player/UserStat.h"
#include "ui/GameUI.h"

namespace gh {
namespace {

const TemplateComponent<CollectIcon> registeredPlace("CollectIcon");

// In the order of its kinds.
constexpr std::string_view kFaces[] = {"HeroIcon", "PetIcon", "HeroFrame", "Mission"};
constexpr int32_t kElements = 5, kMostStars = 6;

// Of the heroes whom a mission asks for.
int32_t WantedStars(const CollectionInfoInstance& mission) {
    // The first wish speaks for the whole mission; with no wishes there are no stars.
    const auto& wishes = *mission.GetCollectInfoList();
    return wishes.empty() ? 0 : wishes.front().quality;
}

}  // namespace

void CollectIcon::Hide() {
    // The fields are cleared along with the picture, since OnInfo reads them and would otherwise
    // answer for the previous content.
    SetActive("", false);
    hero_ = nullptr;
    pet_ = 0;
    wish_.reset();
}

void CollectIcon::Show(const CollectionData& goods) {
    Hide();
    const bool isOwned = goods.state == 1;
    switch (static_cast<QFGoodsType::Type>(goods.goods_type)) {
        case QFGoodsType::Type::UNIT: return SetUnitIcon(goods.rsc_id, goods.bless > 0, isOwned);
        case QFGoodsType::Type::PET: return SetPetIcon(goods.rsc_id, isOwned);
        default: return;
    }
}

void CollectIcon::Show(const Wish& wish) {
    using enum CollectionInfoInstance::CollectionType;
    Hide();
    // Kept as a copy, because the tap comes long after the caller's reference may have gone.
    wish_ = wish;
    const bool isBlessed = wish.bless == CollectionInfoInstance::BlessType::BLESS;
    const bool isMet = wish.IsAchieveSummonMission();
    switch (wish.collectionType) {
        case UNIT_RSC_ID_NORMAL:
        case UNIT_RSC_ID_SECRET: return SetUnitIcon(wish.rsc_id, isBlessed, isMet);
        case ATTRIBUTE:
            // An id above 0 means that a certain hero fills this place, so he is drawn, with the
            // grade of the wish in case he is a legend. Otherwise only the element is shown.
            return wish.collect_rsc_id > 0 ? SetUnitIcon(wish.collect_rsc_id, isBlessed, isMet, wish.quality)
                                           : SetAttributeIcon(wish);
        case TOTAL_REWARD: return SetSummonMissionIcon(wish.missionID);
        default: return;
    }
}

void CollectIcon::ShowKind(Kind kind) {
    SetActive("", true);
    // The place in kFaces must equal the number of the Kind: Pet is 1, so only "PetIcon" is
    // switched on.
    for (int face = 0; const std::string_view path : kFaces) SetActive(path, face++ == static_cast<int>(kind));
    // Off for every kind; SetSummonMissionIcon sets it again afterwards, so it has to call
    // ShowKind first.
    SetActive("Check", false);
    BindClick("", &CollectIcon::OnInfo);
}

// --- Its faces

// Legends are summoned with different grades; all others have that of their kind.
void CollectIcon::SetUnitIcon(int32_t rscId, bool isBlessed, bool isOwned, int32_t legendQuality) {
    const Unit* row = FindGoodsRow(&GhRSC::unit, rscId);
    if (!row) return;
    const bool isLegend =
        row->Purpose() == Unit::PurposeType::HERO_LEGEND || row->Purpose() == Unit::PurposeType::HERO_GOD;
    hero_ = UnitManager::FromCatalogue(*row);
    // A legend takes legendQuality only if it is above 0. Goods and wishes for a certain hero
    // leave it at 0 and get the grade in the catalogue.
    hero_->quality_now = isLegend && legendQuality > 0 ? legendQuality : row->quality;
    hero_->SetBless_Cnt(isBlessed ? 1 : 0);

    ShowKind(Kind::Hero);
    auto& icon = Get<UnitIcon>("HeroIcon");
    icon.SetPlainUnit(hero_);
    icon.MarkUnitQuality(true);
    icon.SetBlind(!isOwned);
}

void CollectIcon::SetPetIcon(int32_t rscId, bool isOwned) {
    if (!FindGoodsRow(&GhRSC::pet_info, rscId)) return;
    pet_ = rscId;
    ShowKind(Kind::Pet);
    auto& icon = Get<PetIcon>("PetIcon");
    icon.SetPet(QFPetInstance::OfKind(rscId, 1));
    icon.MarkPetLv(false);
    icon.SetBlind(!isOwned);
}

// Once the player has paid for it, nobody has come, but it shines.
void CollectIcon::SetAttributeIcon(const Wish& wish) {
    ShowKind(Kind::Element);
    const ObjectPart frame(Get("HeroFrame"));
    // The children of the frame are named "1" to "5" after the attributes, so attribute 3 leaves
    // only "3" active.
    for (int32_t element = 1; element <= kElements; ++element)
        frame.SetActive(std::to_string(element), element == wish.attribute);
    const bool isBlessed = wish.bless == CollectionInfoInstance::BlessType::BLESS;
    frame.SetActive("Text_bless", isBlessed);
    frame.SetActive("Text_Normal", !isBlessed);
    frame.SetActive("Dark", !wish.isInstant);
}

void CollectIcon::SetSummonMissionIcon(int32_t mission) {
    const auto missions =
        Game::collectionManager().GetCollectionInfoByCollectionCategory(CollectionManager::Category::SUMMON);
    const auto found = std::ranges::find(missions, mission, [](const auto& entry) { return entry->GetMissionID(); });
    if (found == missions.end()) return;
    // The cast is unchecked: it relies on the SUMMON category holding nothing but summon missions.
    const auto& entry = static_cast<const CollectionSummonMissionInfoInstance&>(**found);
    ShowKind(Kind::Mission);
    // Each '1' stands for one star, so a quality of 4 gives "1111". The clamp also keeps a
    // negative number from becoming a huge string length.
    SetText("Mission/UnitStar", std::string(std::clamp(WantedStars(entry), 0, kMostStars), '1'));
    SetTextById("Mission/Text_Mission", Format("CollectItem_CollectID_{0}", mission));
    SetText("Mission/Text_Progress", Format("({0}/{1})", entry.GetMissionCountDone(), entry.GetMissionCountGoal()));
    SetActive("Check", entry.IsSummonMissionRewarded());
}

// --- A tap

void CollectIcon::OnInfo() const {
    const bool isMission = wish_ && wish_->collectionType == CollectionInfoInstance::CollectionType::TOTAL_REWARD;
    // An open wish comes before the hero, so a tap on a dark hero of a mission offers to complete
    // it rather than telling about him. Missions as a whole are not for sale here and pass on.
    if (wish_ && !isMission && !wish_->IsAchieveSummonMission()) return OfferCompletion(*wish_);
    // With neither a hero nor a pet, as on the face of a mission, the tap does nothing.
    if (hero_) UnitInfoPopupState::OpenPopup(hero_, PopupState::PopupPosition::CENTER);
    if (pet_ > 0) PetInfoPopupstate::OnOpen(pet_);
}

void CollectIcon::OfferCompletion(const Wish& wish) {
    const int32_t cost = wish.GetCompletionCost(), points = UserStat::MyStat().Gacha_Unit_Advance();
    const auto ask = [](std::string_view titleKey, const std::string& question, GameUI::Action confirm) {
        GameUI::OpenMessageTwoButtonPopup(LocalizedText::Get(titleKey), question, LocalizedText::Get("Common_Cancel"),
                                          LocalizedText::Get("Common_Confirm"), std::move(confirm));
    };
    // With a cost of 30 and 20 points, the warning names the 10 that are lacking and the 20 at
    // hand, and confirming leads to the shop. Exactly 30 points are enough to go on to the
    // purchase.
    if (points < cost)
        return ask("Common_Warning", LocalizedText::Get("CollectionItem_SummonCompleteWarning", cost - points, points),
                   GameUI::OpenShop_AdvancesFarmingTap_Button);
    ask("CollectionItem_SummonCompleteTitle", LocalizedText::Get("CollectionItem_SummonCompleteSummary", cost, points),
        [mission = wish.collectMissionId, place = wish.index] {
            QFNetwork::RequestPacket<QFReqEventSummonMissionInstantCollect>(mission, place);
        });
}

}  // namespace gh
