/*
 * Announces the waves and the boss: the banner before a wave, the heading with wave and boss
 * level, the warnings and the boss's speech bubble. Bind picks the banner and the bubble by the
 * kind of battle and has to run before the methods that play them. Warnings and bubble are hidden
 * by moving them to Hud::hideVector and stopping them, not by deactivating them. Whether a banner
 * or a speech is over is read from its animation, while WarnThreeTimes moves the battle on itself,
 * into ENEMY_APPEARANCE.
 */
#include "battle/loop/BattleBanners.h"

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/loop/Battle.h"
#include "battle/loop/BattleDisplay.h"
#include "battle/loop/BattleKind.h"
#include "battle/loop/HudObjects.h"
#include "battle/presentation/hud/BattleHUD.h"
#include "battle/result/BattleResult.h"
#include "battle/setup/BattleEnemy.h"
#include "battle/setup/BattleInfo.h"
#include "core/UtilUI.h"
#include "data/GeneralData.h"
#include "data/schema/GhRSC.h"
#include "data/schema/RaidRows.h"
#include "engine/animation/AnimationClip.h"
#include "engine/controls/SpriteText.h"
#include "features/worldraid/WorldRaidManager.h"
#include "ui/LocalizedText.h"
#include "ui/QFSound.h"
#include "ui/TextTable.h"
#include "ui/widgets/AniEvent.h"

namespace gh {

namespace {

constexpr std::string_view kBossHeading = "BattleUIGroup_T_L/BattleUI_L";

bool HasOwnBoss() {
    return Battle::Kind().IsScored() || Battle::Category() == DUNGEON_CATEGORY::RUNE;
}

std::string BossWaveText(int32_t wave) {
    return Format("{0} {1}", LocalizedText::Get("Battle_WorldBossWaveText"), wave);
}

// Goes from the wave index to the stage's wave id, from that to the mission id in the server's
// state, and on to the mission's row. An index past waveList is looked up as mission 0, and a
// missing row gives an empty text.
std::string RaidMissionText(int32_t waveIndex) {
    const std::vector<int32_t>& waveIds = Battle::CurrentStage().waveList;
    const auto& missions = Game::worldRaidManager().worldRaidDungeonInfo.MissionStateServer;
    const int32_t id = waveIndex < std::ssize(waveIds) ? missions[waveIds[waveIndex]] : 0;
    const auto* mission = Game::RSC().world_raid_mission_info->tDic.Find(id);
    return mission ? mission->field_name : "";
}

}  // namespace

void BattleBanners::Bind() {
    const BattleDisplay& display = battle.display;
    if (battle.Kind().IsAgainstPlayer())
        presentation_ = display.FindInKindHUD("BattleStart");
    else if (battle.Category() == DUNGEON_CATEGORY::WORLD_RAID)
        presentation_ = display.FindInKindHUD("02BattleStart");
    else
        presentation_ = display.FindInCommonHUD("new_wave_ani");
    if (HasOwnBoss()) bubble_ = display.FindInKindHUD("01BossTalk/BossTalk");
}

// --- The wave's banner

void BattleBanners::BattlePresentation() {
    using enum DUNGEON_CATEGORY;
    const Stage& stage = battle.CurrentStage();
    const std::string count = Format("{0}/{1}", battle.WaveIndex() + 1, stage.wave_cnt);
    switch (battle.Category()) {
        case PVP:
        case VIRTUAL_PVP: return Present("PVP_BattleStart");
        case GUILD:
        case VIRTUAL_GUILD: return PresentGuildWave();
        case WORLD_RAID: return PresentRaidWave();
        case WORLD_BOSS: return PresentOnCommonBanner(true, stage.field_name, BossWaveText(battle.wave_num));
        // CurrentDungeon needs no test in this case or the next: without a dungeon the category
        // would be NONE.
        case RUNE: return PresentOnCommonBanner(false, BattleInfo::CurrentDungeon->field_name, stage.field_name);
        case TOWER_OF_TREASURE:
            // A tower stage named X shows X alone when it has one wave, and X 2/3 in the second of
            // three.
            return PresentOnCommonBanner(false, BattleInfo::CurrentDungeon->field_name,
                                         stage.wave_cnt > 1 ? stage.field_name + " " + count : stage.field_name);
        default: return PresentOnCommonBanner(battle.IsLastWave(), stage.field_name, count);
    }
}

void BattleBanners::Present(std::string_view clip, std::string_view sound) {
    Hud::Play(presentation_, clip);
    QFSound::PlaySE(sound);
}

void BattleBanners::PresentOnCommonBanner(bool isBoss, std::string_view title, std::string_view wave) {
    Util::SetUITextByText(presentation_, "Text_stage", title);
    Util::SetUITextByText(presentation_, "Text_stage_num", wave);
    if (isBoss)
        Present("new_wave_boss");
    else
        Present("new_wave", "Battle_PopUp_StageMessage");
}

void BattleBanners::PresentGuildWave() {
    constexpr std::string_view kTitles[] = {"Common_DEFENCE_3VS3", "Common_DEFENCE_4VS4", "Common_DEFENCE_5VS5",
                                            "Common_DEFENCE_DISPATCH"};
    // The titles go by wave: index 0 is the 3VS3 defence, index 3 the dispatch. From index 4 on
    // the text is left as it stands.
    if (battle.WaveIndex() < std::ssize(kTitles))
        Util::SetUITextById(presentation_, "00Title/Text_Title", kTitles[battle.WaveIndex()]);

    if (GameObject* reward = Hud::Find(presentation_, "Reward")) {
        Util::SetUITextById(reward, "Text_Arena", "Common_FirstObserveBonus");
        Util::SetUITextByText(reward, "Text_Num", Format("+{0}", battle.result.reward.guild_point));
        reward->ForEachInChildren<SpriteText>([](SpriteText& text) { text.rendererEnabled = true; });
        Hud::SetActive(reward, "Gpoint_icon", true);
        Hud::Center(reward);
        // In a friendly battle or with a reward of 0 the object has been filled in all the same,
        // but stays hidden.
        reward->SetActive(!battle.Kind().IsFriendly() && battle.result.reward.guild_point > 0);
    }
    Present("Guild_BattleStart");
}

void BattleBanners::PresentRaidWave() {
    Util::SetUITextByText(presentation_, "Text_BossRaid", battle.CurrentStage().field_name);
    Util::SetUITextByText(presentation_, "Text_Wave", BossWaveText(battle.wave_num));
    Util::SetUITextByText(presentation_, "Text_Mission", RaidMissionText(battle.WaveIndex()));
    Present("WorldRaid_BattleStart");
}

bool BattleBanners::IsPlayingBattlePresentationAni() const {
    // Secret and special dungeons do not wait for the banner: the answer is false there even while
    // it still plays.
    const bool waits = battle.Category() != DUNGEON_CATEGORY::SECRET && battle.Category() != DUNGEON_CATEGORY::SPECIAL;
    return waits && Hud::IsPlaying(presentation_);
}

// --- The heading of a boss battle

void BattleBanners::SetWaveLevelText() {
    if (!battle.Kind().IsScored()) return;
    const Stage& stage = battle.CurrentStage();
    const int32_t wave = battle.WaveIndex() + 1;
    const bool isRaid = battle.Category() == DUNGEON_CATEGORY::WORLD_RAID;
    // The second of five waves reads as the stage's name with 2/5 in a world raid, and as the boss
    // wave text with 2 in other scored battles.
    Util::SetUITextByText(battle.display.FindInKindHUD(kBossHeading), "Text_WaveLevel",
                          isRaid ? Format("{0} {1}/{2}", stage.field_name, wave, stage.wave_cnt) : BossWaveText(wave));
}

// waveCount counts from 1, and the boss's name is set even when it is out of range. The level
// comes from the first world boss in the wave's list; without one BossLevel keeps its former
// value. ShowBossLevel reads that field, so it belongs after this call.
void BattleBanners::SetBossInfoText(int32_t waveCount) {
    BattleInfo::Instance().EnemyName = GeneralData::GetGeneralData().worldbossInfo.BossName;
    if (waveCount < 1 || waveCount > Game::BattleEnemyMax) return;
    const BattleEnemy& wave = Game::BEnemy()[waveCount - 1];
    for (const BattleEnemyUnitInfo* place : wave.battleEnemyUnitInfoList) {
        const auto unit = wave.GetUnit(place->unitid);
        if (!unit || !unit->Row().IsWorldBoss()) continue;
        battle.BossLevel = unit->lv;
        return;
    }
}

void BattleBanners::ShowBossLevel() {
    Util::SetUITextByText(battle.display.FindInKindHUD(kBossHeading), "Text_BossLevel",
                          Hud::LevelText("Lv", battle.BossLevel));
}

// --- Warnings

void BattleBanners::HideBossWarning(bool bHide) {
    GameObject* warning = battle.display.FindInCommonHUD("BossWarning");
    Hud::Move(warning, bHide ? Hud::hideVector : Vector3{0, 0, -50});
    if (!bHide) {
        Hud::Play(warning);
        return;
    }
    Hud::Stop(warning);
    if (auto* events = warning ? warning->GetComponent<AniEvent>() : nullptr) events->FinishColorChange();
}

void BattleBanners::WarnThreeTimes() {
    const auto goOn = [owner = Ref(battle)] {
        if (!owner) return;
        owner->banners.HideBossWarning(true);
        owner->hud.HideBattlePresentation(BattleHUDKind::Normal, true);
        owner->SetState(BATTLE_STATE::ENEMY_APPEARANCE);
    };
    // Started before the test below, because IsPlaying tells whether there is an animation to wait
    // for.
    HideBossWarning(false);
    const GameObject* warning = battle.display.FindInCommonHUD("BossWarning");
    auto* events = Hud::IsPlaying(warning) ? warning->Find<AniEvent>("") : nullptr;
    // Without a playing animation or an AniEvent nothing would call goOn later, and the step to
    // ENEMY_APPEARANCE would not come from here.
    if (!events) return goOn();
    events->SetRoutine([warning] { Hud::Play(warning); }, 3, goOn);
}

// For kinds without a boss of their own, warning is null and goes to the Hud helpers as such. The
// clip loops, so it runs until a call with bHide true.
void BattleBanners::HideBossWarningOfKind(bool bHide) {
    GameObject* warning = HasOwnBoss() ? battle.display.FindInKindHUD("00BossWarning") : nullptr;
    Hud::Move(warning, bHide ? Hud::hideVector : Vector3{0, 0, -100});
    if (bHide)
        Hud::Stop(warning);
    else
        Hud::Play(warning, "BossWarningOn", WrapMode::Loop);
}

// --- The boss's words

void BattleBanners::HideBossTalk(bool bHide, std::optional<std::string_view> text) {
    // Without text the former words stay. The parent is moved, while the clip plays on the bubble
    // itself. As the clip runs once, IsBossTalking turns false without a call to hide, though the
    // bubble keeps its place until then.
    if (!bubble_) return;
    if (text) Util::SetUITextByText(bubble_, "Text_Talk", *text);
    bubble_->Parent()->localPosition = bHide ? Hud::hideVector : Vector3{0, 200, -50};
    if (bHide)
        Hud::Stop(bubble_);
    else
        Hud::Play(bubble_, "BossTalkAni", WrapMode::Once);
}

void BattleBanners::SayBossLine() {
    HideBossTalk(false, Game::m_bossNameTable().Get(battle.CurrentStage().stage_id));
}

bool BattleBanners::IsBossTalking() const {
    return Hud::IsPlaying(bubble_);
}

}  // namespace gh
