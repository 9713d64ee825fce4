#include "features/exploration/screens/ExploreListItemContainer.h"

#include <array>

#include "battle/hero/ElementName.h"
#include "core/TimeDealer.h"
#include "engine/words/Says.h"
#include "features/exploration/Expeditions.h"
#include "features/exploration/ExploreDB.h"
#include "features/exploration/screens/ExploreRewards.h"
#include "features/heroes/UnitIcon.h"
#include "player/QFGoodsTypeInstance.h"
#include "ui/widgets/CurrencyText.h"
#include "ui/widgets/ZORIconCreater.h"

namespace gh {
namespace {

using enum Explore::State;

// Beside the picture. The first four lie under the area's name.
constexpr std::string_view kViews[] = {"Place/Normal", "Place/Exploring", "Place/Locked",
                                       "Place/Reward", "SelectHero",      "Reward_Get"};

std::string_view ViewOf(const Explore& area, bool selected) {
    switch (area.state) {
        case None: return {};
        case Locked: return "Place/Locked";
        case Ready:
        case Ready_Wait: return area.getRewardItem ? "Reward_Get" : selected ? "SelectHero" : "Place/Normal";
        case Exploring:
        case Exploring_Wait: return selected ? "SelectHero" : "Place/Exploring";
        case Reward:
        case Reward_Wait: return "Place/Reward";
    }
    return {};
}

std::string TimeText(std::string_view key, int32_t seconds) {
    return LocalizedText::Get(key, TimeDealer::GetHour(seconds), TimeDealer::GetMinuate(seconds),
                              TimeDealer::GetSecond(seconds));
}

}  // namespace

void ExploreListItemContainer::Show(Explore* const& area) {
    targetExplore = area;
    ZORIconCreater::SetZORIcon(ZORIconCreater::EXPLORE_IMAGE, Find("StageImage"), Format("{0:00}", area->explore_id),
                               100, 100);
    SetText("Place/Text_StageName", area->field_name);
    Says::On(Get("SelectHero/Text_Time"), area->field_name + ", {0}");
}

void ExploreListItemContainer::SetSelected(bool selected) {
    const Explore& area = *targetExplore;
    const std::string_view view = ViewOf(area, selected);
    for (const std::string_view other : kViews) SetActive(other, other == view);
    SetActive("Place", view.starts_with("Place"));
    SetActive("StageShade", area.state == Locked);

    const ExploreDeck* deck = ExploreDB::Instance().exploreSet.Find(area.explore_id);
    if (view == "Place/Locked")
        SetTextById("Place/Locked/Text_Locked", "ExploreListItemContainer_ExploreLocked", area.open_level);
    if (view == "Place/Normal")
        SetText("Place/Normal/Text_Time",
                TimeText("ExploreListItemContainer_ExploreTime", Expeditions::DefaultRemainTime(area)));
    if (view == "Place/Normal") SetText("Place/Normal/Text_Energy", std::to_string(area.action_point));
    if (view == "Place/Reward") {
        SetTextById("Place/Reward/Text_Time", area.state == Reward ? "ExploreListItemContainer_RewardExp"
                                                                   : "ExploreListItemContainer_RewardingExp");
    }
    if (view == "Reward_Get") {
        Get("Reward_Get/Gain").GetOrAddComponent<BroughtReward>().Show(*area.getRewardItem);
        SetText("Reward_Get/Text_Reward",
                QFGoodsTypeInstance::GetGoodsName(area.getRewardItem->RewardType(), area.getRewardItem->reward_rsc_id));
        Get<CurrencyText>("Reward_Get/Start_Btn/Cost").SetCost(QFGoodsType::Type::ACTION_POINT, area.action_point);
    }
    if (view == "SelectHero" && deck) ShowPlaces(*deck);
    if (view == "Place/Exploring" && deck) ShowThumbnails(*deck);
    UpdateTime();
}

void ExploreListItemContainer::UpdateTime() const {
    if (targetExplore->state == Exploring_Wait)
        SetTextById("Place/Exploring/Text_Time", "ExploreListItemContainer_Exploring_Wait");
    if (targetExplore->state != Exploring) return;
    const int32_t seconds = Expeditions::SecondsLeft(*targetExplore);
    SetText("Place/Exploring/Text_Time", TimeText("ExploreListItemContainer_RemainTime", seconds));
    SetText("SelectHero/Text_Time", TimeText("ExploreListItemContainer_Clock", seconds));
}

// The places with their heroes, or with what they ask for.
void ExploreListItemContainer::ShowPlaces(const ExploreDeck& deck) const {
    const bool isOut = targetExplore->state == Exploring || targetExplore->state == Exploring_Wait;
    for (int32_t position = 0; position < ExploreDeck::memberMax; ++position) {
        const ObjectPart place(Get(Format("SelectHero/Slot_{0}", position + 1)));
        const auto hero = deck.GetMember(position);
        const int32_t attribute = deck.NeedAttributeType(position), grade = deck.NeedQuality(position);
        place.SetActive("", position < deck.GetRequireMemberCount());
        place.SetActive("Icon", hero != nullptr);
        place.SetActive("Empty", !hero);
        if (hero) place.Get<UnitIcon>("Icon").SetUnit(hero);
        for (int32_t element = 1; element <= 5; ++element)
            place.SetActive(Format("Empty/Hero_Frame_0{0}", element), element == attribute);
        place.SetText("Empty/Star", std::string(grade, '1'));
        Says::On(place.Get("Empty"), Format(grade == 1 ? "asks for {0}, 1 star" : "asks for {0}, {1} stars",
                                            ElementName(attribute), grade));
    }
    SetText("SelectHero/Text_Time",
            TimeText("ExploreListItemContainer_Clock", Expeditions::DefaultRemainTime(*targetExplore)));
    SetActive("SelectHero/Cost", !isOut);
    SetText("SelectHero/Cost/Text_Energy", std::to_string(targetExplore->action_point));
    SetTextById("SelectHero/Start_Btn/Text",
                isOut ? "ExploreListItemContainer_Stop" : "ExploreListItemContainer_Start");
    CloseFor("SelectHero/Start_Btn",
             isOut || deck.IsValidAll() ? "" : LocalizedText::Get("ExploreListItemContainer_NotValidMember"));
}

void ExploreListItemContainer::ShowThumbnails(const ExploreDeck& deck) const {
    for (int32_t position = 0; position < ExploreDeck::memberMax; ++position) {
        const std::string icon = Format("Place/Exploring/Hero{0}", position + 1);
        const auto hero = deck.GetMember(position);
        SetActive(icon, hero != nullptr);
        if (hero) Get<UnitIcon>(icon).SetUnit(hero);
    }
}

}  // namespace gh
