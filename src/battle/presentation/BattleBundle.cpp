#include "battle/presentation/BattleBundle.h"

#include "app/ContentsManager.h"
#include "app/Game.h"
#include "battle/loop/Battle.h"
#include "battle/loop/BattleLineup.h"
#include "battle/loop/BattleMap.h"
#include "battle/loop/BattleQueries.h"
#include "battle/loop/GuildWaveChange.h"
#include "battle/presentation/EffectPreloader.h"
#include "battle/presentation/UnitActor.h"
#include "battle/setup/BattleInfo.h"
#include "battle/squads/BattleSquadSlot.h"
#include "battle/squads/Battlefield.h"
#include "data/schema/DungeonRows.h"
#include "engine/audio/AudioClip.h"
#include "engine/controls/SpriteBatch.h"
#include "engine/view/BoxCollider.h"
#include "features/parties/Party.h"
#include "ui/widgets/ZORIconCreater.h"

namespace gh {
namespace {

const ResetAtRunEnd resetBattleBundle(BattleBundle::commonBattleSound_clip_objs);

constexpr Color changeMapColor{0.1f, 0.1f, 0.1f, 1}, originalMapColor{0.5f, 0.5f, 0.5f, 1};

// Answers whether there is a map.
bool TintMap(Color color, std::string_view spineShader) {
    const Battle* battle = Battle::Instance();
    Renderer* sprites = battle ? battle->map.GetMapRenderer() : nullptr;
    Renderer* spine = battle ? battle->map.GetMapSpineRenderer() : nullptr;
    if (sprites) sprites->OwnMaterial().color = color;
    if (spine) {
        spine->OwnMaterial().shader = spineShader;
        spine->OwnMaterial().color = color;
    }
    return sprites || spine;
}

}  // namespace

// --- Loading

GameObject* BattleBundle::BattleRootObject() {
    if (!battleRootObject) battleRootObject = GameObject::FindInScenes("Battle");
    return battleRootObject;
}

void BattleBundle::Init() {
    GameObject& root = *Ref(BattleRootObject());
    BindPools(root);
    FindCounterPools(root);
    FindIconPools(root);
    skillButtonUIUpper = root.Find<SpriteBatch>("SMs/03SkillButtonUIUpper");
    battleTargetScopeIcon = root.Find<SpriteBatch>("SMs/04BattleTargetScopeIcon");
    battleHUDObject = root.Find("BattleHUD");
    heroSummonUnitPos = root.Find("HeroSummonUnitPos");
    enemySummonUnitPos = root.Find("EnemySummonUnitPos");
    HeroGroundCollider = root.Find<BoxCollider>("BattleCollider/HeroGroundCollider");
    EnemyGroundCollider = root.Find<BoxCollider>("BattleCollider/EnemyGroundCollider");
}

void BattleBundle::BindPools(GameObject& root) {
    Clear();
    battleRootObject = root;
    FindModelPools(root);
    FindSlotPools(root);
    FindEffectPools(root);
}

void BattleBundle::Clear() {
    ClearFiredBoltEF();
    *this = BattleBundle();
}

void BattleBundle::InitIconAssets() {
    buffIconMaterial = ZORIconCreater::GetZORMaterial(ZORIconCreater::BUFF_ICON);
    if (battleBuffIcon) battleBuffIcon->SetSharedMaterial(buffIconMaterial);
    if (battleTargetScopeIcon)
        battleTargetScopeIcon->SetSharedMaterial(ZORIconCreater::GetZORMaterial(ZORIconCreater::RANGE_ICON));
}

void BattleBundle::FreeIconAssets() {
    if (battleBuffIcon) battleBuffIcon->SetSharedMaterial(nullptr);
    if (battleTargetScopeIcon) battleTargetScopeIcon->SetSharedMaterial(nullptr);
}

void BattleBundle::InitEffectAndUIs() {
    Battle& battle = Battlefield::Running();
    battle.lineup.Apply_CurParty_To_BattleParty();
    LoadAnimationClipSkillIcon();
    LoadCommonBattleSound();

    const int heroes = battle.queries.HeroMaxBattleParticipatedUnitCount();
    const int enemies = battle.queries.EnemyMaxBattleParticipatedUnitCount();
    InitializeBSUIs("BSUI", heroes, enemies);
    InitializeEFs(heroes, enemies);

    const EffectPreloader preloader(*this, EffectPreloader::CheckHaveDebuffCpoyPattern());
    preloader.InitBattleEF_Hero();
    preloader.InitBattleEF_Enemy();
    InitializeCounters();
}

void BattleBundle::InitializeCounters() const {
    using enum DUNGEON_CATEGORY;
    const Battle& battle = Battlefield::Running();
    const DUNGEON_CATEGORY category = Battle::Category();
    if (Battle::IsTutorialBattle() || category == ADVANCE || category == WORLD_BOSS) {
        InitializeBCUIs(battle.queries.EnemyMaxBattleParticipatedUnitCount());
    } else if (category == NORMAL) {
        InitializeSRUIs(battle.BattleParty().MemberCount());
        InitializeBMUIs(battle.queries.BonusMobMaxCountEachWave());
    }
}

void BattleBundle::ReloadEffectAndUIs() {
    Battle& battle = Battlefield::Running();
    battle.lineup.Apply_CurParty_To_BattleParty();
    EffectPreloader(*this, EffectPreloader::CheckHaveDebuffCpoyPattern()).InitBattleEF_Hero();
    battle.guildWaves.charLoadingCoroutineLock = true;
}

void BattleBundle::AddPetBuffEfect(bool isHero, BattleSquad& squad) {
    EffectPreloader(*this, false).AddPetBuffEfect(isHero ? SquadSide::HERO : SquadSide::ENEMY, squad);
}

std::vector<QFUnitInstance*> BattleBundle::PartyHeroes() {
    Battle& battle = Battlefield::Running();
    std::vector<QFUnitInstance*> heroes;
    for (const PartySlot& slot : battle.BattleParty().partySlotList) {
        if (QFUnitInstance* hero = slot.IsExistUnit() ? battle.queries.GetBattleUnit(slot.unit_id) : nullptr)
            heroes.push_back(hero);
    }
    return heroes;
}

// Where summoned creatures leave souls too, there may be one on each place.
void BattleBundle::AddSoulModelInPool() {
    const bool isAdvance = Battle::Category() == DUNGEON_CATEGORY::ADVANCE;
    const auto count = [=](int32_t units) { return isAdvance ? BattleSquadSlot::MAX_SLOT_COUNT : units; };
    AddSouls(heroUnitModelPool, ActorSetting::BATTLE_HERO, count(static_cast<int32_t>(PartyHeroes().size())));
    AddSouls(enemyUnitModelPool, ActorSetting::BATTLE_ENEMY,
             count(Battlefield::Running().queries.EnemyMaxBattleParticipatedUnitCountNotSummon()));
}

void BattleBundle::AddHeroModelInPool() {
    for (QFUnitInstance* hero : PartyHeroes()) AddHero(*hero);
}

void BattleBundle::AddEnemyModelInPool() {
    for (const DungeonUnit& kind : BattleInfo::Instance().BattleDungeonUnitList) {
        for (int32_t copy = 0; copy < kind.max_qty; ++copy) AddEnemy(kind);
    }
}

void BattleBundle::LoadCommonBattleSound() {
    const auto load = [](std::string_view name) {
        return ContentsManager::LoadExcepted<AudioClip>(
            "Audios/SE/", AssetBundleManager::GetBundleObjectName(name, AssetBundleManager::WAV), true);
    };
    commonBattleSound_clip_objs = {load("Battle_Item_JewelFall"), load("Battle_Item_CoinFall"),
                                   load("Battle_Item_etc.Fall"),  load("Battle_PositionMark_Disappear"),
                                   load("BattleSkillBuff"),       load("BattleCharacterDamagedEffect")};
}

// --- The scene

const std::array<Vector3, 6>& BattleBundle::GetZeroCampVec() {
    static constexpr std::array<Vector3, 6> m_CampCenterPos = {
        {{-40, 1, 500}, {-40, 1, 270}, {-40, 1, 75}, {60, 1, 500}, {60, 1, 270}, {60, 1, 75}}};
    static constexpr std::array<Vector3, 6> m_CampCenterBossPos = {
        {{-100, -69, 500}, {-100, -69, 270}, {-100, -69, 75}, {0, -69, 500}, {0, -69, 270}, {0, -69, 75}}};
    static constexpr std::array<Vector3, 6> m_CampCenterPos_Preview = {
        {{-80, 1, 500}, {-80, 1, 305}, {-80, 1, 110}, {-80, 1, 500}, {-80, 1, 305}, {-80, 1, 110}}};

    if (Battlefield::CurrentUse() == SquadUse::FOR_PREVIEW) return m_CampCenterPos_Preview;
    return Battlefield::IsIn(DUNGEON_CATEGORY::WORLD_BOSS) ? m_CampCenterBossPos : m_CampCenterPos;
}

void BattleBundle::SetVisibleMap(bool isVisible) {
    const GameObject* maps = BattleRootObject() ? battleRootObject->Find("MapSet") : nullptr;
    if (!maps) return;
    maps->ForEachInChildren<Renderer>([isVisible](Renderer& part) {
        if (part.Kind() == RendererKind::SkinnedMesh) part.rendererEnabled = isVisible;
    });
}

void BattleBundle::ChangeMapSkillOn() {
    bChangeMapSkillOn |= TintMap(changeMapColor, "Sprite/Vertex Colored");
}

void BattleBundle::ChangeMapSkillOff() {
    if (bChangeMapSkillOn) bChangeMapSkillOn = !TintMap(originalMapColor, "Spine/Skeleton");
}

}  // namespace gh
