#include "battle/loop/BattleJudge.h"

#include "app/Game.h"
#include "battle/loop/Battle.h"
#include "battle/loop/BattleDisplay.h"
#include "battle/loop/BattleKind.h"
#include "battle/loop/BattleSpeed.h"
#include "battle/loop/DefeatGuide.h"
#include "battle/loop/GuildWaveResult.h"
#include "battle/loop/HudObjects.h"
#include "battle/presentation/hud/BattleHUD.h"
#include "battle/result/BattleResult.h"
#include "battle/setup/BattleInfo.h"
#include "core/UtilTimeText.h"
#include "core/UtilUI.h"
#include "engine/animation/ParticleSystem.h"
#include "engine/controls/Sprite.h"
#include "engine/input/Input.h"
#include "features/chat/QFChatUI.h"
#include "features/stages/DungeonRecord.h"
#include "features/tutorials/TutorialManager.h"
#include "player/QFGoodsTypeInstance.h"
#include "ui/QFSound.h"

namespace gh {

namespace {

// The panel of one judgement: it opens with a clip, and then loops another.
struct JudgePanel {
    Ref<GameObject> BattleHUD::* object;
    std::string_view word, clip;
};
constexpr JudgePanel kWinPanel{&BattleHUD::WINObject, "Victory", "result_win"};
constexpr JudgePanel kLosePanel{&BattleHUD::LOSEObject, "Lose", "result_lose"};
constexpr JudgePanel kDrawPanel{&BattleHUD::DRAWObject, "Draw", "result_Draw"};
constexpr JudgePanel kJudgePanels[] = {kWinPanel, kLosePanel, kDrawPanel};

void PaintAll(const GameObject* object, Color color) {
    if (!object) return;
    object->ForEachInChildren<Graphic>([&](Graphic& graphic) { graphic.color = graphic.color.WithAlpha(color.a); },
                                       Inactive::Included);
}

void PlayWithBurst(const GameObject& panel, const std::string& clip, std::string_view burst) {
    Hud::Play(&panel, Hud::Regional(clip));
    if (auto* particles = panel.Find<ParticleSystem>(Hud::Regional(burst))) particles->Play();
}

void OpenJudgePanel(GameObject* object, const JudgePanel& panel, std::function<void()> afterOpening = {}) {
    if (!object) return;
    PaintAll(object->Find(panel.word), Hud::color_show);
    PaintAll(object->Find("00BG"), Hud::color_alpha);
    object->localPosition = {};
    Hud::WhenCompleted(object, [object, clip = panel.clip, afterOpening = std::move(afterOpening)] {
        PlayWithBurst(*object, std::string(clip) + "_loop", "particle_center_loop");
        if (!BattleSpeed::isAutoRepeatPlayStateInDungeon()) PaintAll(object->Find("Text_TapHint"), Hud::color_show);
        if (afterOpening) afterOpening();
    });
    PlayWithBurst(*object, std::string(panel.clip), "particle_center_once");
}

void WriteCrystalLine(GameObject* line, std::string_view key, int32_t crystals, float y) {
    Util::SetUITextById(line, "Text_Clear", key);
    Util::SetUITextByText(
        line, "Text_Amount",
        QFGoodsTypeInstance::GetGoodsAmountDisplay(QFGoodsTypeInstance::AMOUNT_DISPLAY_TYPE::MUL_AMOUNT, crystals));
    Hud::SetActive(line, crystals > 0);
    Hud::Move(line, {0, y, 0});
}

int64_t BestTimeOnThisFloor() {
    return Battle::Kind().ClearTimes()->GetByFloor(BattleInfo::Instance().CurrentFloor());
}

void PlayJudgeMusic(BATTLE_RESULT_STATE judgement) {
    if (judgement == BATTLE_RESULT_STATE::WIN) QFSound::PlayBGM("7.MASTER_GLIMMERHOLD_Win", false);
    if (judgement == BATTLE_RESULT_STATE::LOSE) QFSound::PlayBGM("8.MASTER_GLIMMERHOLD_Lose", false);
}

}  // namespace

BATTLE_RESULT_STATE BattleJudge::Verdict() const {
    const auto winner = static_cast<BATTLE_RESULT_STATE>(battle.result.winner);
    return winner == BATTLE_RESULT_STATE::WIN || winner == BATTLE_RESULT_STATE::LOSE ? winner
                                                                                     : BATTLE_RESULT_STATE::DRAW;
}

// --- The panels

void BattleJudge::HideBattleResultAni(bool bHide, BATTLE_RESULT_STATE judgement) {
    if (bHide) {
        HideAll();
    } else if (judgement == BATTLE_RESULT_STATE::WIN) {
        ShowWin();
    } else if (judgement == BATTLE_RESULT_STATE::LOSE) {
        if (battle.defeatGuide.IsShowContentsGuideInLoseState()) battle.defeatGuide.Show();
        OpenJudgePanel(battle.hud.LOSEObject, kLosePanel);
    } else {
        OpenJudgePanel(battle.hud.DRAWObject, kDrawPanel);
    }
    battle.display.ContinualButtonControlIsEnabled(bHide);
}

void BattleJudge::HideAll() {
    Hud::Move(battle.hud.ContentsGuideObject, Hud::hideVector);
    Hud::SetActive(battle.hud.ContentsGuideObject, false);
    for (const JudgePanel& panel : kJudgePanels) {
        GameObject* object = battle.hud.*panel.object;
        Hud::Move(object, Hud::hideVector);
        Hud::Stop(object);
        Hud::StopParticles(object);
        PaintAll(object, Hud::color_hide);
    }
}

// What the win has brought pops up under the word, once that stands.
void BattleJudge::ShowWin() {
    GameObject* panel = battle.hud.WINObject;
    if (!panel) return;
    Hud::SetActive(panel, "Gemstone", false);
    Hud::SetActive(panel, "ClearTime", false);

    Ref<GameObject> extra;
    if (battle.CurrentStage().DungeonCategory() == DUNGEON_CATEGORY::NORMAL) extra = PrepareCrystals(*panel);
    if (battle.Kind().IsTimed()) extra = PrepareClearTime(*panel);
    if (extra) {
        extra->SetActive(true);
        extra->localScale = {};
    }
    OpenJudgePanel(panel, kWinPanel, [extra] {
        if (!extra) return;
        PaintAll(extra, Hud::color_show);
        extra->localScale = Vector3::One();
        Hud::Play(extra, "ItemReward");
    });
}

GameObject* BattleJudge::PrepareCrystals(GameObject& panel) const {
    GameObject* crystals = panel.Find("Gemstone");
    const BattleResultReward& reward = battle.result.reward;
    const bool both = reward.first_win_crystal > 0 && reward.perfect_win_crystal > 0;
    WriteCrystalLine(Hud::Find(crystals, "First"), "Battle_FirstClear", reward.first_win_crystal, both ? 22 : 0);
    WriteCrystalLine(Hud::Find(crystals, "Perfect"), "Battle_PerfectClear", reward.perfect_win_crystal, both ? -39 : 0);
    return crystals;
}

GameObject* BattleJudge::PrepareClearTime(GameObject& panel) {
    clearTime_ = panel.Find("ClearTime");
    Util::SetUITextByText(clearTime_, "Text_ClearTime", Util::TimeStampToFullyTimeString(BestTimeOnThisFloor()));
    return clearTime_;
}

bool BattleJudge::IsOpening() const {
    return std::ranges::any_of(kJudgePanels, [this](const JudgePanel& panel) {
        return Hud::IsPlaying(battle.hud.*panel.object, Hud::Regional(panel.clip));
    });
}

// --- The states

void BattleJudge::Announce() {
    if (TutorialManager::IsTutorialPlaying()) QFChatUI::CloseWindow();
    if (battle.Category() == DUNGEON_CATEGORY::TOWER_OF_TREASURE) {
        battle.display.HideBattlePresentation_ByBattleType(true);
        battle.result.SetTowerResultUserInfoUI();
    }
    if (battle.Kind().IsGuild()) return AnnounceGuildResult();

    PlayJudgeMusic(Verdict());
    HideBattleResultAni(false, Verdict());
    BattleDisplay::EndSkillGuide();
}

void BattleJudge::AnnounceGuildResult() {
    const auto judgement = Verdict() == BATTLE_RESULT_STATE::WIN ? BATTLE_RESULT_STATE::WIN : BATTLE_RESULT_STATE::LOSE;
    PlayJudgeMusic(judgement);
    battle.guildResult.HideBattleResultAniForGuildBattle(false, judgement);
}

void BattleJudge::AwaitPlayer() {
    if (battle.Kind().IsScored()) return;  // Their replies lead straight to the result.
    if (battle.Kind().IsGuild()) return AwaitGuildPlayer();

    if (BattleSpeed::isAutoRepeatPlayStateInDungeon()) {
        if (!IsOpening() && !Hud::IsPlaying(clearTime_, "ItemReward")) battle.GoToResultState();
    } else if (Input::PrimaryWentUp()) {
        isPressed = !Game::DidAnyHitUI();
    } else if ((isPressed || Input::BackKeyWentDown()) && !IsOpening()) {
        isPressed = false;
        battle.GoToResultState();
    }
}

void BattleJudge::AwaitGuildPlayer() {
    if (!Input::PrimaryWentUp() && !Input::BackKeyWentDown()) return;
    if (battle.guildResult.IsPlaying(Verdict() == BATTLE_RESULT_STATE::LOSE ? BATTLE_RESULT_STATE::LOSE
                                                                            : BATTLE_RESULT_STATE::WIN))
        return;
    if (battle.result.reward.guild_flag < 1) return battle.BattleEnd();
    battle.guildResult.HideBattleResultAniForGuildBattle(true);
    Game::PushSubGameState(Game::GUILD_BATTLE_RESULT_FLAG_POPUP_STATE);
}

void BattleJudge::ShowResult() {
    if (!battle.Kind().IsScored()) {
        battle.speed.SetGameSpeed(BattleSpeed::kNormal);
        if (!StaysForTowerRepeat()) HideBattleResultAni(true);
        if (battle.Kind().IsGuild()) battle.guildResult.HideBattleResultAniForGuildBattle(true);
    }
    if (battle.Category() != DUNGEON_CATEGORY::WORLD_RAID) battle.display.HideBattleResultUI_ByBattleType(false);
    battle.result.StartBattleResult();
}

// A repeated floor without a reward has no result screen, so the win stays up until the next floor loads.
bool BattleJudge::StaysForTowerRepeat() const {
    return battle.Category() == DUNGEON_CATEGORY::TOWER_OF_TREASURE && BattleSpeed::isAutoRepeatPlayStateInDungeon() &&
           battle.result.reward.RewardItems().empty() && Verdict() == BATTLE_RESULT_STATE::WIN;
}

}  // namespace gh
