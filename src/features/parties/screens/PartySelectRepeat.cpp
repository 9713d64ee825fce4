#include "battle/loop/Battle.h"
#include "data/schema/DungeonRows.h"
#include "features/dungeons/screens/MythologyFarmingPointLimitPopupState.h"
#include "features/parties/PartyDB.h"
#include "features/parties/screens/PartySelectMode.h"
#include "features/parties/screens/PartySelectUIPopupState.h"
#include "features/parties/screens/RepeatButtons.h"
#include "features/tutorials/TutorialManager.h"
#include "features/worldboss/BossRaidInfo.h"
#include "player/UserStat.h"
#include "ui/GameUI.h"

namespace gh {

namespace {

bool LacksStarsToRepeat() {
    return PartySelectMode::Current().category == DUNGEON_CATEGORY::NORMAL && Battle::CurrentStage().ClearStar != 3;
}

// Tells the player what is missing. Farming points are asked for after the repeat point, rarer points before it.
bool CanPayForRun(const PartySelectMode& mode) {
    const BattlePrice& price = *mode.price;
    const bool lacksPoints = price.setHeld && !price.IsAffordable(Battle::CurrentStage().cost);
    const bool lacksRepeatPoint = UserStat::MyStat().AutoPlayP() < 1;
    if (lacksPoints && !(lacksRepeatPoint && price.type == CostEnergy::ENERGY_TYPE::FARMING_POINT))
        price.tellShortage();
    else if (lacksRepeatPoint)
        PartySelectMode::OfferRepeatPoints();
    return !lacksPoints && !lacksRepeatPoint;
}

}  // namespace

bool PartySelectUIPopupState::IsbViewableAutoRepeatPlay() {
    const Stage* stage = BattleInfo::CurrentStage;
    const PartySelectMode* mode = stage ? PartySelectMode::Find(stage->DungeonCategory()) : nullptr;
    return mode && mode->offersRepeat;
}

bool PartySelectUIPopupState::IsbUseableAutoPlay() {
    return TutorialManager::IsTutorialCleared(TutorialType::AutoBattle) && IsbViewableAutoRepeatPlay() &&
           !LacksStarsToRepeat() && UserStat::MyStat().AutoPlayP() > 0;
}

// What keeps the player from repeating the battle with this party, whatever he has to pay with.
std::string PartySelectUIPopupState::WhyNoRepeat() {
    if (!TutorialManager::IsTutorialCleared(TutorialType::AutoBattle))
        return LocalizedText::Get("GameUI_NeedPassTutorial");
    if (LacksStarsToRepeat()) return LocalizedText::Get("PartySelectUIPopupState_NotUseAutoPlay");
    if (Is(DUNGEON_CATEGORY::WORLD_BOSS) && !BossRaidInfo::HasBeaten(BossRaidInfo::WeekID()))
        return LocalizedText::Get("PartySelectUIPopupState_WorldBossAutoPlayNotUse");
    return PartyDB::Instance().partySet.CurParty().IsExistFriendUnit()
               ? LocalizedText::Get("PartySelectUIPopupState_NotUseFriend")
               : "";
}

void PartySelectUIPopupState::OnAutoPlayButton() {
    if (!CanPayForRun(PartySelectMode::Current())) return;
    playsAtPointLimit_ = false;
    BattleInfo::Instance().SetAutoRepeatPlay(Repeat::Reserve);
    AutoPlayStart();
}

void PartySelectUIPopupState::AutoPlayStart() {
    if (BattleInfo::Instance().AutoRepeatPlay() == Repeat::None) return;
    if (playsAtPointLimit_ || !IsAtMythologyPointLimit()) return StartIfOpen();
    SetUIEnable(false);
    const auto goOn = [this] {
        playsAtPointLimit_ = true;
        StartIfOpen();
    };
    GameUI::DelayedAction(
        [this, goOn] { MythologyFarmingPointLimitPopupState::OnOpen(goOn, [this] { SetUIEnable(true); }); }, 0.1f);
}

void PartySelectUIPopupState::ShowRepeatedStart() const {
    if (IsbViewableAutoRepeatPlay() && BattleInfo::Instance().AutoRepeatPlay() != Repeat::None)
        RepeatButtons(Get("PartySelectUI")).ShowStart();
}

void PartySelectUIPopupState::SetUIAutoPlay() {
    RepeatButtons(Get("PartySelectUI")).ShowPoints();
}

void PartySelectUIPopupState::StopAutoPlay() {
    if (IsbViewableAutoRepeatPlay()) RepeatButtons(Get("PartySelectUI")).ShowRunning(false);
}

}  // namespace gh
