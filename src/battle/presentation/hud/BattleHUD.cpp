#include "battle/presentation/hud/BattleHUD.h"

#include <span>

#include "app/Game.h"
#include "battle/loop/Battle.h"
#include "battle/loop/BattleDisplay.h"
#include "battle/loop/BattleKind.h"
#include "battle/loop/BattleSpeed.h"
#include "battle/loop/GuildWaveChange.h"
#include "battle/loop/HudObjects.h"
#include "battle/presentation/BattleBundle.h"
#include "battle/setup/BattleInfo.h"
#include "battle/setup/GameUIBattle.h"
#include "core/UtilScene.h"
#include "core/UtilUI.h"
#include "engine/animation/AnimationClip.h"
#include "engine/controls/Control.h"
#include "engine/controls/ScreenPlacement.h"
#include "engine/controls/Sprite.h"
#include "engine/controls/SpriteBatch.h"
#include "engine/controls/SpriteText.h"
#include "engine/text/Format.h"
#include "features/tutorials/TutorialManager.h"
#include "player/PlayerInfo.h"
#include "player/UserStat.h"
#include "ui/GameUI.h"

namespace gh {

namespace {

namespace layout {

using enum HorizontalEdge;
constexpr VerticalEdge Top = VerticalEdge::Top, Middle = VerticalEdge::Center, Bottom = VerticalEdge::Bottom;

constexpr std::pair<std::string_view, std::string_view> kButtons[] = {
    {"BattleUIGroup_T_R/Button_Pause", "BattlePauseButton"},
    {"BattleUIGroup_T_R/Button_chatting", "ChattingButton"},
    {"BattleUIGroup_B_R/BattleUIStartBT", "BattleFightStart"},
    {"ConfigureButtons/BattleUISpeedBT/x1", "BattleSpeedButton_1"},
    {"ConfigureButtons/BattleUISpeedBT/x2", "BattleSpeedButton_2"},
    {"ConfigureButtons/BattleUISpeedBT/x3", "BattleSpeedButton_3"},
    {"ConfigureButtons/BattleUIAutoBT/OFF", "BattleAutoButton_OFF"},
    {"ConfigureButtons/BattleUIAutoBT/SAUTO", "BattleAutoButton_SAUTO"},
    {"ConfigureButtons/BattleUIAutoBT/FAUTO", "BattleAutoButton_FAUTO"},
    {"ConfigureButtons/BattleUIRepeatBT/On", "BattleAutoRepeatButton_On"},
    {"ConfigureButtons/BattleUIRepeatBT/Off", "BattleAutoRepeatButton_Off"},
};

// A group of the upper HUD, by its path under "BattleHUD"; "*" stands for the kind's HUD.
struct Group {
    std::string_view path;
    HorizontalEdge horizontal;
    VerticalEdge vertical;
    bool stays = false;  // Where it is, when the others are hidden.
};
constexpr Group Staying(Group group) {
    group.stays = true;
    return group;
}

constexpr Group kPause{"Common/BattleUIGroup_T_R", Right, Top}, kStart{"Common/BattleUIGroup_B_R", Right, Bottom};
constexpr Group kBuffBox{"Common/BattleSkillIconUI/arenaBuffInfoBox", Center, Bottom};
constexpr Group kBoard{"*/StageBoard", Left, Top, true}, kTurns{"*/05Turn", Center, Top};
constexpr Group kBoss{"*/BattleUIGroup_T_L", Left, Top}, kTowerReward{"*/TowerBattleUIGroup_R", Right, Top};

constexpr Group kNormal[] = {
    kPause, kStart, kBoard, {"*/BattleUIGroup_T_C", Right, Top}, {"*/SecretDungeon_Notice", Left, Top, true}};
constexpr Group kTower[] = {kPause, kStart, kBoard, kTowerReward};
constexpr Group kArena[] = {
    kPause, Staying(kStart), kBuffBox, {"*/TeamBattleUI/VS", Center, Top}, {"*/TeamBattleUI/arenaBuff", Left, Top}};
constexpr Group kGuild[] = {kPause,
                            Staying(kStart),
                            kBuffBox,
                            kTurns,
                            {"*/GuildBattleUI/VS", Center, Top, true},
                            {"*/GuildBattleUI/arenaBuff", Left, Top}};
constexpr Group kScored[] = {kPause, Staying(kStart), kBoss, Staying(kTurns), {"*/03ScoreUIGroup", Right, Top, true}};
constexpr Group kFarming[] = {kPause, kStart, kBoard};
constexpr Group kRune[] = {kPause, kStart, kBoard, kTurns};
constexpr Group kPrologue[] = {kBoss};

struct Kind {
    BattleHUDKind kind;
    std::span<const Group> upper = {};
    std::string_view result = {}, resultClip = {};
    std::string_view banner = {};  // Without one, the common banner announces the waves.
};
constexpr Kind kKinds[] = {
    {BattleHUDKind::None},
    {BattleHUDKind::Normal, kNormal, "*/ResultUI"},
    {BattleHUDKind::Tower, kTower},
    {BattleHUDKind::PVP, kArena, "*/BattleResult", "PVP_BattleResult", "*/BattleStart"},
    {BattleHUDKind::WorldBoss, kScored, "*/04BattleResult", "BossRaid_Result"},
    {BattleHUDKind::EquipJewel, kFarming, "*/BattleResult", "EquipJewel_Result"},
    {BattleHUDKind::Guild, kGuild, {}, {}, "*/BattleStart"},
    {BattleHUDKind::Pet, kFarming, "*/BattleResult", "EquipJewel_Result"},
    {BattleHUDKind::Rune, kRune, "*/BattleResult", "Rune_Result"},
    {BattleHUDKind::WorldRaid, kScored, "*/04BattleResult", "WorldRaid_Result", "*/02BattleStart"},
    {BattleHUDKind::TutorialBoss, kPrologue},
};

const Kind& Of(BattleHUDKind kind) {
    return *std::ranges::find(kKinds, kind, &Kind::kind);
}

std::string_view ResultClipOf(const Kind& kind) {
    const UserStat& stat = UserStat::MyStat();
    if (kind.kind == BattleHUDKind::PVP && BattleInfo::Instance().CurrentPVPRevengeIDX != 0)
        return "PVP_BattleResultRevenge";
    if (Battle::Category() == DUNGEON_CATEGORY::EQUIPMENT &&
        stat.MythorogyEfarmingP() >= stat.MythologyEfarmingPLimit())
        return "EquipJewel_Result_MythFull";
    return kind.resultClip;
}

}  // namespace layout

BattleHUD::Booster FindBooster(const GameObject* buttons, std::string_view name) {
    GameObject* marker = Hud::Find(buttons, name);
    return {marker, Util::GetFindObject<SpriteText>(marker, "Text_Time"),
            Util::GetFindObject<SpriteText>(marker, "Text_Ratio")};
}

}  // namespace

GameObject* BattleHUD::Find(BattleHUDKind kind, std::string_view path) const {
    const GameObject* root = battle.bundle.battleHUDObject;
    return path.starts_with("*/") ? Hud::Find(Hud::Find(root, NameOf(kind)), path.substr(2)) : Hud::Find(root, path);
}

// --- Building

void BattleHUD::InitializeBattleHUDForCommon() {
    GameObject& common = battle.bundle.battleHUDObject->Get("Common");
    for (const auto& [path, method] : layout::kButtons) GameUI::SetMethodUIControls(common.Find<Control>(path), method);
    auto* autoPlay = common.Find<Control>("ConfigureButtons/BattleUIAutoBT/OFF");
    if (autoPlay && !TutorialManager::IsTutorialCleared(TutorialType::AutoBattle))
        autoPlay->refusal = GameUI::BattleAutoButton_OFF;  // Which tells why. The lesson opens it.

    startButton = common.Find("BattleUIGroup_B_R/BattleUIStartBT");
    startPrompt = common.Find("BattleSkillIconUI/Text_StartInfo");
    skillInfoBoxObject = common.Find("BattleSkillIconUI/SkillInfoBox");
    WINObject = common.Find("BattleJudge/WIN");
    LOSEObject = common.Find("BattleJudge/LOSE");
    DRAWObject = common.Find("BattleJudge/DRAW");
    ContentsGuideObject = common.Find("BattleJudge/ContentsGuide");
    pickedUnitInfoFrame = common.Find<Sprite>("SkillPresentation/Frame_SkillInfoBox");
    pickedPetInfoFrame = common.Find<Sprite>("SkillPresentation/Frame_PetSkillInfoBox");
    FindConfigureButtons(common.Find("ConfigureButtons"));
    battle.speed.SetAutoRepeatUI();

    Hud::SetActive(&common, "BattleUIGroup_T_R/Button_chatting", true);
    Hud::SetActive(&common, "SkillPresentation", false);  // Keeps its sprites out of the batches.
    if (SpriteBatch* batch = battle.bundle.battleHUDCommon) Util::RegisterInSpriteManager(*batch, common, 1000);
    if (SpriteBatch* batch = battle.bundle.skillButtonUIUpper) Util::RegisterInSpriteManager(*batch, common);
    Hud::SetActive(&common, "SkillPresentation", true);
}

void BattleHUD::FindConfigureButtons(GameObject* group) {
    configureButtons = group;
    Hud::SetActive(group, true);
    speedX1 = Hud::Find(group, "BattleUISpeedBT/x1");
    speedX2 = Hud::Find(group, "BattleUISpeedBT/x2");
    speedX3 = Hud::Find(group, "BattleUISpeedBT/x3");
    oFF = Hud::Find(group, "BattleUIAutoBT/OFF");
    sAUTO = Hud::Find(group, "BattleUIAutoBT/SAUTO");
    fAUTO = Hud::Find(group, "BattleUIAutoBT/FAUTO");
    autoRepeatObj = Hud::Find(group, "BattleUIRepeatBT");
    autoRepeatOnObj = Hud::Find(autoRepeatObj, "On");
    autoRepeatOffObj = Hud::Find(autoRepeatObj, "Off");
    txtAutoRepeatP = Util::GetFindObject<SpriteText>(autoRepeatObj, "Text");
    expBooster = FindBooster(group, "BattleUIExpBooster");
    goldBooster = FindBooster(group, "BattleUIGoldBooster");
    efarmingBooster = FindBooster(group, "BattleUIEquipmentBooster");
    jfarmingBooster = FindBooster(group, "BattleUIJewelBooster");
}

void BattleHUD::InitializeBattleHUDFor(BattleHUDKind kind) {
    if (kind == BattleHUDKind::None) return;
    GameObject& hud = Util::CreateObjectFromPrefab(Format("Prefabs/Battle/BattleHUD/{0}", NameOf(kind)));
    Hud::Attach(&hud, battle.bundle.battleHUDObject);

    if (kind == BattleHUDKind::Normal) {
        secretDungeonOpenObj = hud.Find("SecretDungeon_Notice/Popup");
        Hud::SetActive(secretDungeonOpenObj, false);
    } else if (kind == BattleHUDKind::WorldBoss || kind == BattleHUDKind::WorldRaid) {
        UserStat::MyStat().BossScore = 0;
        if (SpriteBatch* batch = battle.bundle.battleHUDCommon) Util::RegisterInSpriteManager(*batch, hud, 1000);
        Hud::SetActive(&hud, "05Turn/back", true);
    } else if (kind == BattleHUDKind::PVP) {
        Util::SetLayer_ChildrenObjects(hud, Game::battleUILayer);
    } else if (kind == BattleHUDKind::Rune) {
        Hud::SetActive(&hud, "05Turn/back", true);
    } else if (kind == BattleHUDKind::Guild) {
        Hud::SetActive(&hud, "05Turn/Turn/back", true);
        OfferGuildSkip(hud.Find<Control>("GuildBattleUI/VS/Skip"));
    }
}

void BattleHUD::OfferGuildSkip(Control* button) {
    if (!button) return;
    button->Object().SetActive(battle.Kind().IsFriendly());
    Util::SetUITextById(&button->Object(), "Text", "Battle_GuildVirtualSkip");
    button->onInput.Set(&battle.guildWaves, &GuildWaveChange::OnVirtualGuildBattleSkip);
}

// The objects go with the scene. Until then none of them takes a touch.
void BattleHUD::ClearBattleHUD() {
    if (const GameObject* root = battle.bundle.battleHUDObject) Util::SetEnableUIObjects(*root, false);
    secretDungeonOpenObj = nullptr;
}

// --- Showing and hiding

void BattleHUD::HideUpperHUD(BattleHUDKind kind, bool bHide) {
    if (!battle.bundle.battleHUDObject) return;
    for (const layout::Group& group : layout::Of(kind).upper) {
        if (bHide && group.stays) continue;
        const bool isSpent = group.path == layout::kTowerReward.path && IsTowerFloorSpent();
        Hud::HideGroup(Find(kind, group.path), bHide || isSpent, group.horizontal, group.vertical);
    }
    if (kind == BattleHUDKind::PVP) SetArenaBuffs(Find(kind, "*/TeamBattleUI/arenaBuff"), true);
    if (kind == BattleHUDKind::Guild) SetArenaBuffs(Find(kind, "*/GuildBattleUI/arenaBuff"), false);
}

void BattleHUD::HideBattlePresentation(BattleHUDKind kind, bool bHide) {
    const std::string_view own = layout::Of(kind).banner;
    GameObject* banner = Find(kind, own.empty() ? "Common/new_wave_ani" : own);
    Hud::Move(banner, bHide ? Hud::hideVector : Vector3{});
    if (!own.empty())
        Hud::Stop(banner);
    else if (auto* backdrop = Util::GetFindObject<Sprite>(banner, "00BG"))
        backdrop->color.a = Hud::color_alpha.a;
    if (kind != BattleHUDKind::WorldRaid) battle.display.ContinualButtonControlIsEnabled(bHide);
}

void BattleHUD::HideBattleResultUI(BattleHUDKind kind, bool bHide) {
    const layout::Kind& row = layout::Of(kind);
    if (row.result.empty() || (battle.Kind().IsScored() && PlayerInfo::isTutorial())) return;
    GameObject* panel = Find(kind, row.result);
    if (!panel) return;
    Hud::HideGroup(panel, bHide, kind == BattleHUDKind::Normal ? layout::Right : layout::Center, layout::Middle);
    resultUIPlacement = panel->GetComponent<ScreenPlacement>();
    if (!bHide && !row.resultClip.empty()) Hud::Play(panel, layout::ResultClipOf(row), WrapMode::Once);
}

}  // namespace gh
