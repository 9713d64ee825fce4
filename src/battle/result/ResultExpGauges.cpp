#include "battle/result/ResultExpGauges.h"

#include <algorithm>

#include "battle/hero/QFUnitInstance.h"
#include "battle/result/BattleResultReward.h"
#include "battle/squads/BattleSquad.h"
#include "data/GeneralData.h"
#include "data/schema/GrowthRows.h"
#include "engine/base/Time.h"
#include "features/achievements/AchievementManager.h"
#include "ui/QFSound.h"

namespace gh {

namespace {

// None for a friend's hero or a summoned creature, which gain nothing.
QFUnitInstance* OwnHeroOf(const BattleSquadSlot& slot) {
    return slot.member_type == BattleSquadSlot::MEMBER_TYPE::FRIEND || slot.isSummoned ? nullptr : slot.Unit();
}

int32_t GainOf(const BattleSquadSlot& slot, int32_t exp) {
    return slot.IsLivingUnit() ? exp : exp / 2;
}

}  // namespace

// --- One bar

void ResultExpGauges::LevelUPInfo::SetLevel(const QFUnitInstance& hero, int32_t level) {
    const std::vector<int32_t>& starts = hero.EXP_Table()->total_experience;
    LV = level;
    FloorEXP = starts.at(level - 1);
    TopEXP = starts.at(std::min(level, hero.max_lv - 1));
}

void ResultExpGauges::LevelUPInfo::MeasureTick() {
    AddEXP_per_Tick = Time::DeltaTime() / FillEXPGaugeTotalTime * static_cast<float>(TotalExp);
}

float ResultExpGauges::LevelUPInfo::Share() const {
    if (TopEXP <= FloorEXP) return 1;
    return static_cast<float>(Exp - FloorEXP) / static_cast<float>(TopEXP - FloorEXP);
}

bool ResultExpGauges::LevelUPInfo::Tick(BattleSquadSlot& slot) {
    const QFUnitInstance& hero = *slot.Unit();
    const bool levelsUp = LV < PurposeLV && Exp > TopEXP;
    if (levelsUp) {
        SetLevel(hero, LV + 1);
        slot.rewardBar.Set_Level_Text(LV);
        slot.rewardBar.PlayLevelup();
        filling = LV < hero.max_lv;
    } else if (LV >= PurposeLV && Exp >= PurposeEXP) {
        Exp = PurposeEXP;
        filling = false;
    }

    if (slot.lv < hero.max_lv)
        slot.rewardBar.Set_Add_Exp(TotalExp);
    else
        slot.rewardBar.Set_Add_Max_Exp();
    slot.rewardBar.Set_EXP_Gauge(Share());
    Exp += AddEXP_per_Tick;
    MeasureTick();
    return levelsUp;
}

// --- All bars

void ResultExpGauges::Begin(const BattleResultReward& reward, BattleSquad& heroSquad) {
    heroSquad.HideBattleUIs(true);
    heroSquad.UnsetBattleUIs();
    heroSquad.SetRewardUIs();
    heroSquad.HideRewardUIs(false);
    isEndFillExp = false;
    if (reward.exp > 0) SetLevelUPInfo(reward.exp, heroSquad);
}

void ResultExpGauges::Fill(const BattleResultReward& reward, BattleSquad& heroSquad) {
    if (isEndFillExp) return;
    if (reward.exp > 0) {
        if (!IsFinishFillingEXP()) return FillExpGauge(heroSquad);
        AddRewardEXP(reward, heroSquad);
    }
    isEndFillExp = true;
}

void ResultExpGauges::SetLevelUPInfo(int32_t exp, BattleSquad& heroSquad) {
    levelUPInfo = {};
    int32_t mastered = 0;
    for (BattleSquadSlot* slot : heroSquad.Occupied()) {
        const QFUnitInstance* hero = OwnHeroOf(*slot);
        if (!hero || slot->OwnerSlot()) continue;

        const int32_t maxExp = hero->MAX_EXP();
        LevelUPInfo& bar = levelUPInfo.at(slot->GetSlotCampBoardIndex());
        bar.TotalExp = GainOf(*slot, exp);
        bar.SetLevel(*hero, hero->lv);
        bar.PurposeLV = hero->GuessLV_After_PlusEXP(bar.TotalExp);
        bar.Exp = hero->exp;
        bar.PurposeEXP = static_cast<int32_t>(std::min<double>(bar.Exp + bar.TotalExp, maxExp));
        bar.MeasureTick();
        bar.filling = hero->exp != maxExp;
        if (!bar.filling) {
            slot->rewardBar.Set_Add_Max_Exp();
            slot->rewardBar.Set_EXP_Gauge(1);
        }
        if (bar.PurposeLV > bar.LV && bar.PurposeLV == GeneralData::GetGeneralData().unit_basic_max_lv) ++mastered;
    }
    if (mastered > 0) AchievementManager::DoAchievement(Achievement::PURPOSE_TYPE::ACHIEVE_HERO_MASTER_LEVEL, mastered);
}

void ResultExpGauges::FillExpGauge(BattleSquad& heroSquad) {
    bool anyLevelUp = false;
    for (size_t place = 0; place < levelUPInfo.size(); ++place) {
        LevelUPInfo& bar = levelUPInfo[place];
        BattleSquadSlot& slot = *heroSquad.squad[place];
        bar.filling = bar.filling && slot.Unit();
        if (bar.filling) anyLevelUp |= bar.Tick(slot);
    }
    if (anyLevelUp) QFSound::PlaySE("Battle_Character_LevelUp");
}

bool ResultExpGauges::IsFinishFillingEXP() const {
    return std::ranges::none_of(levelUPInfo, &LevelUPInfo::filling);
}

// What the server has counted goes before what the bar has shown.
void ResultExpGauges::AddRewardEXP(const BattleResultReward& reward, BattleSquad& heroSquad) {
    for (const BattleSquadSlot* slot : heroSquad.Occupied()) {
        QFUnitInstance* hero = OwnHeroOf(*slot);
        if (!hero) continue;
        if (const SyncUnitExpInfo* counted = reward.FindSyncUnitExpInfo(slot->unit_id))
            hero->SetExp(counted->syncExp);
        else
            hero->AddExp(GainOf(*slot, reward.exp));
    }
}

}  // namespace gh
