/*
 * Takes a battle from bare resources to its first state. InitializeResource builds the HUD and
 * binds what lives inside it, Init resets wave and score and loads the map, CharLoad pools the
 * models, and BattleStart lays out the field, enters STAGE_START and uncovers the screen. These
 * steps share the Battle object, so their order matters: a HUD lookup needs the HUD built, and the
 * zeros that Init writes are replaced in BattleStart when world boss waves are skipped.
 */
#include <array>

#include "app/Game.h"
#include "app/LoadingUI.h"
#include "battle/loop/Battle.h"
#include "battle/loop/BattleATB.h"
#include "battle/loop/BattleBanners.h"
#include "battle/loop/BattleDisplay.h"
#include "battle/loop/BattleKind.h"
#include "battle/loop/BattleLineup.h"
#include "battle/loop/BattleLootFrames.h"
#include "battle/loop/BattleMap.h"
#include "battle/loop/BattleQueries.h"
#include "battle/loop/BattleScoreboard.h"
#include "battle/loop/BattleSpeed.h"
#include "battle/loop/BoardPicking.h"
#include "battle/loop/GuildWaveChange.h"
#include "battle/loop/HudObjects.h"
#include "battle/presentation/BattleBundle.h"
#include "battle/presentation/hud/BattleHUD.h"
#include "battle/presentation/hud/BattleSkillGuide.h"
#include "battle/setup/BattleInfo.h"
#include "battle/squads/BattleSquad.h"
#include "core/UtilUI.h"
#include "engine/animation/ScreenFade.h"
#include "engine/base/Time.h"
#include "features/pets/QFPetBattle.h"
#include "features/worldboss/BossRaidItem.h"
#include "ui/GameUI.h"
#include "ui/QFSound.h"

namespace gh {

namespace {

constexpr int32_t kLastDungeonWithSkillGuide = 10;
constexpr float skillGuideDelayTime = 5;

// A player who has beaten the first waves of a world boss before may skip them, and gets what they are worth.
void SkipBossWaves(Battle& battle) {
    battle.SetBossScore(battle.queries.SetBossraidStartScore());
    const int32_t first = BattleInfo::CurrentBossRaidItem ? BattleInfo::CurrentBossRaidItem->StartWave : 1;
    // StartWave counts from 1 and wave_num stands one below it: a start at wave 4 gives wave_num 3
    // and a visible label that says 4. Without a raid item first is 1, which gives 0 and hides the
    // label. The max keeps a StartWave of 0 from giving -1.
    battle.wave_num = std::max(first - 1, 0);
    const GameObject* score = battle.display.FindInKindHUD("03ScoreUIGroup");
    Util::SetUITextById(score, "SkippedWaves", "Battle_SkippedWaves", first);
    Hud::SetActive(score, "SkippedWaves", first > 1);
}

void StartBattleMusic() {
    QFSound::PlayBGM(Battle::IsTowerHell() ? "16.MASTER_GLIMMERHOLD_TowerHell" : Battle::Kind().music, 1, true, 1);
    QFSound::SetBGMPitch(1);
}

void SetUpSkillGuide(Battle& battle) {
    // The category is tested first, so CurrentDungeon is not dereferenced in other kinds of
    // battle.
    const bool guides = Battle::Category() == DUNGEON_CATEGORY::NORMAL &&
                        BattleInfo::CurrentDungeon->dungeon_id <= kLastDungeonWithSkillGuide;
    BattleSkillGuide::UseSkillGuideUI(guides);
    if (!guides) return;

    std::array<GameObject*, SkillPanel::ATB_SLOT_MAX> frames{};
    for (int column = 0; column < std::ssize(frames); ++column)
        frames[column] = battle.ATB.heroPanel.GetFrameTrans(column);
    BattleSkillGuide::SetATBInfo(frames, skillGuideDelayTime, battle.heroSquad, Battle::timeScale1X);
    BattleSkillGuide::SetSkillGuide();
    BattleSkillGuide::Hide(true);
    BattleSkillGuide::StopTime();
}

}  // namespace

void Battle::InitializeResource() {
    bundle.InitIconAssets();
    boards.SetEnableGroundColliders(false);
    hud.InitializeBattleHUDForCommon();
    display.SetBattleStart(false);

    if (IsTutorialBattle()) {
        for (const char* group : {"BattleUIGroup_T_R", "BattleUIGroup_B_R", "ConfigureButtons"})
            Hud::SetActive(display.FindInCommonHUD(group), false);
    }
    // Has to come before SetLootsTrans, which looks up its icon frames inside the HUD of this
    // kind.
    hud.InitializeBattleHUDFor(display.HUDKind());
    banners.Bind();
    loot.SetLootsTrans();
}

void Battle::Init() {
    BattleParty().InitSlots();
    wave_num = 0;
    SetBossScore(0);
    map.LoadMap();
}

void Battle::CharLoad() {
    bundle.AddSoulModelInPool();
    bundle.AddHeroModelInPool();
    bundle.AddEnemyModelInPool();
    petBattleInfo.LoadPet();
    guildWaves.charLoadingCoroutineLock = true;
}

void Battle::BattleStart() {
    BattleInfo::Instance().ParserCampData();
    bundle.SetVisibleMap(true);
    GameUI::SetCamera__CullingType(GameUI::CAMERA_CULLING_TYPE::BATTLE);
    GameUI::SetInputCamera__InUIManager(GameUI::CAMERA_INPUT_TYPE::BATTLE);

    // Replaces the wave and score that Init set to zero, and so runs before the scoreboard, the
    // wave text and the camps are prepared.
    if (Category() == DUNGEON_CATEGORY::WORLD_BOSS && !IsTutorialBattle()) SkipBossWaves(*this);
    scoreboard.Prepare();
    banners.SetWaveLevelText();
    lineup.LayOutCamps();

    speed.ChooseAutoPlay();
    queries.ListUnitsWithoutSkillAI();
    display.HideSpeedBtn(false);
    map.scroll_speed = Game::battle_scroll_speed;
    // Has to come before SeatHeroes below, whose heroes it would otherwise remove again.
    heroSquad.ClearSquad(true);
    enemySquad.ClearSquad(true);

    // The fade may outlast the battle, so the callback holds a Ref and tests it before it writes.
    // The duration grows with the time scale: at scale 2 the value passed is 4.
    ScreenFade::Start(Color::Black(), ScreenFade::Direction::In, 2 * Time::TimeScale(), 1, [battle = Ref(*this)] {
        if (battle) battle->fadeInFinished = true;
    });
    if (!Kind().IsGuild()) lineup.SeatHeroes(true);
    display.SetStageBoard();
    SetState(BATTLE_STATE::STAGE_START);

    StartBattleMusic();
    LoadingUI::HideLoading();
    SetUpSkillGuide(*this);
    speed.SetBattleAuto(AutoBattleStart);
    speed.RestorePlayerSpeed();
    speed.OfferAutoRepeat();
    // Both markers start hidden; BoosterUpdateTimer shows them once it finds their booster
    // running.
    Hud::SetActive(hud.goldBooster.object, false);
    Hud::SetActive(hud.expBooster.object, false);
}

}  // namespace gh
