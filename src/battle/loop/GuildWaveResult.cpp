/*
 * Shows and hides the panel with the result of one guild wave. Showing fills the panel with its
 * title, points, stars, flags and the base's life, then starts its clip. After a win, the end of
 * that clip lights the new star and a moment later draws the lowered life. That life is worked out
 * from the base's record and the stage's scores, and m_prevBaseLife carries it over to the third
 * wave. Hiding parks both panels, so it needs no judgement.
 */
#include "battle/loop/GuildWaveResult.h"

#include <algorithm>

#include "battle/loop/Battle.h"
#include "battle/loop/BattleDisplay.h"
#include "battle/loop/HudObjects.h"
#include "battle/result/BattleResult.h"
#include "battle/setup/BattleInfo.h"
#include "core/UtilUI.h"
#include "data/schema/GuildBattleRows.h"
#include "engine/animation/ParticleSystem.h"
#include "engine/controls/ProgressBar.h"
#include "engine/words/Says.h"
#include "features/guild/GuildDataManager.h"
#include "features/guildbattle/GuildBattleBaseData.h"
#include "features/guildbattle/GuildUtil.h"

namespace gh {

namespace {

constexpr int32_t kGuildWaves = 3, kLifePerBar = 10;

const GuildBattleBaseData* AttackedBase() {
    const auto position = static_cast<int32_t>(BattleInfo::Instance().CurrentDefGuildPosition);
    const GuildBattleBaseData* base =
        GuildDataManager::guildBattleInfo().guild_enemy_info.attackStageList.GetBaseData(position);
    // A base without stage info counts as no base, so callers may use stageInfo unchecked.
    return base && base->stageInfo ? base : nullptr;
}

GameObject* StarOf(const GameObject& panel, int32_t wave) {
    return panel.Find(Format("Star/star_{0}", wave));
}

void LightStar(GameObject* star, bool lit, bool sparkles) {
    Hud::SetActive(star, lit);
    // Inactive children are searched too, or sparks once switched off could not be found again. A
    // system on the star itself is left alone, since switching that object would override lit.
    auto* sparks = star ? star->GetComponentInChildren<ParticleSystem>(Inactive::Included) : nullptr;
    if (sparks && &sparks->Object() != star) sparks->Object().SetActive(sparkles);
}

// The panel's clip reveals the group.
void PrepareGuildPoints(const GameObject& panel, int32_t points) {
    GameObject* reward = panel.Find("Reward");
    Hud::SetActive(reward, "Gpoint_icon", points >= 1);
    Hud::SetActive(reward, "Text_Num", points >= 1);
    if (points < 1) return;
    Util::SetUITextByText(reward, "Text_Num", Format("+{0}", points));
    // Centring goes by the objects that are shown, so the group is switched on for it and off
    // again afterwards.
    Hud::SetActive(reward, true);
    Hud::Center(reward);
    Hud::SetActive(reward, false);
}

void ShowFlags(const GameObject& panel, const GuildBattleBaseData& base) {
    const int32_t flags = base.stageInfo->flag_count;
    Util::SetUITextByText(&panel, "Flag/FlagText", GuildUtil::FlagText(flags, /*isTaken=*/false));
    Says::On(panel.Get("Flag/FlagText"), Format(flags == 1 ? "1 flag" : "{0} flags", flags));
}

}  // namespace

void GuildWaveResult::HideBattleResultAniForGuildBattle(bool bHide, BATTLE_RESULT_STATE judgement) {
    battle.display.ContinualButtonControlIsEnabled(bHide);
    if (bHide) {
        for (GameObject* panel : {Panel(BATTLE_RESULT_STATE::WIN), Panel(BATTLE_RESULT_STATE::LOSE)}) {
            Hud::Move(panel, Hud::hideVector);
            Hud::Stop(panel);
        }
        return;
    }

    GameObject* panel = Panel(judgement);
    if (!panel) return;
    const bool won = judgement == BATTLE_RESULT_STATE::WIN;
    panel->localPosition = {};
    Util::SetUITextById(panel, "Title", won ? "Battle_RoundWon" : "Battle_RoundLost", battle.wave_num);
    // Points are shown after a loss or the third wave. A won first or second wave passes 0, which
    // hides the icon and the number.
    PrepareGuildPoints(*panel, !won || battle.wave_num == kGuildWaves ? battle.result.reward.guild_point : 0);
    // Only the stars of earlier waves are lit here. Winning wave 2 lights star 1 now, and star 2
    // when the clip has ended.
    for (int32_t wave = 1; wave <= kGuildWaves; ++wave) LightStar(StarOf(*panel, wave), wave < battle.wave_num, !won);

    if (const GuildBattleBaseData* base = AttackedBase()) {
        ShowFlags(*panel, *base);
        if (won)
            TakeLife(*panel, *base);
        else
            SetTripleProgressBarForGuildBattleBaseLife(*panel, base->GetLife());
    }
    Hud::Play(panel, Hud::Regional(won ? "Guild_BattleInterResult_Win" : "Guild_BattleInterResult_Lose"));
}

// The base's record knows nothing of the first two waves until the finish reply has taken all three off.
void GuildWaveResult::TakeLife(GameObject& panel, const GuildBattleBaseData& base) {
    const auto& stage = *base.stageInfo;
    const int32_t wave = battle.wave_num;
    const int32_t score = wave == 1 ? stage.wave1_score : wave == 2 ? stage.wave2_score : stage.wave3_score;
    const int32_t taken = wave == 1 ? score : wave == 2 ? stage.wave1_score + score : 0;
    const int32_t after = base.GetLife() - taken;
    // With a recorded life of 30 and scores of 5, 5 and 10, wave 1 goes from 30 to 25, and wave 2
    // takes off both scores and goes from 25 to 20. At wave 3 the record itself says 10, so
    // nothing is taken off and the bar starts from the remembered 20. The max covers a remembered
    // life below the record, such as the initial 0.
    const int32_t before = wave < kGuildWaves ? after + score : std::max(after, m_prevBaseLife);

    // The loss shown is no more than what was left: a base with 3 life and a score of 5 shows -3.
    // With none left the text is hidden.
    Util::SetUITextByText(&panel, "DefensePoint/Text_Point", Format("-{0}", std::min(score, before)));
    Hud::SetActive(&panel, "DefensePoint/Text_Point", before > 0);
    SetTripleProgressBarForGuildBattleBaseLife(panel, before);

    // Registered before the caller plays the clip, so its end is not missed. This object may be
    // gone by then, hence the test of self.
    Hud::WhenCompleted(&panel, [self = Ref(*this), &panel, wave, after] {
        if (!self) return;
        LightStar(StarOf(panel, wave), true, true);
        Hud::Play(StarOf(panel, wave), "GBBattleResultStar_On");
        self->battle.After(0.2f, [self, &panel, after] {
            SetTripleProgressBarForGuildBattleBaseLife(panel, after);
            self->m_prevBaseLife = after;
        });
    });
}

void GuildWaveResult::SetTripleProgressBarForGuildBattleBaseLife(const GameObject& panel, int32_t current) {
    Util::SetUITextByText(&panel, "ProgressBar/Text", std::to_string(std::max(current, 0)));
    // The - 1 keeps a full ten on its own bar: 20 shows the second bar full, 21 the third at a
    // tenth. A life of 0 shows the first bar empty, and more than 30 leaves the third one full.
    const int32_t shown = std::clamp((current - 1) / kLifePerBar, 0, 2);
    for (int32_t index = 0; index < 3; ++index) {
        auto* bar = panel.Find<ProgressBar>(Format("ProgressBar/Bar_{0}", index + 1));
        if (!bar) continue;
        bar->Object().SetActive(index == shown);
        bar->value = Clamp01(static_cast<float>(current - index * kLifePerBar) / kLifePerBar);
    }
}

bool GuildWaveResult::IsPlaying(BATTLE_RESULT_STATE judgement) const {
    return Hud::IsPlaying(Panel(judgement));
}

GameObject* GuildWaveResult::Panel(BATTLE_RESULT_STATE judgement) const {
    return battle.display.FindInKindHUD(judgement == BATTLE_RESULT_STATE::WIN ? "BattleInterResult_Win"
                                                                              : "BattleInterResult_Lose");
}

}  // namespace gh
