#include <string>

#include "app/CachingListIndexableAssetBundle.h"
#include "app/ContentsManager.h"
#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/presentation/CharTransition.h"
#include "battle/presentation/HeroMetaInfo.h"
#include "battle/presentation/UnitActor.h"
#include "battle/presentation/UnitEffect.h"
#include "battle/presentation/ZORCharAnimation.h"
#include "battle/setup/BattleInfo.h"
#include "data/schema/DungeonRows.h"
#include "data/schema/GhRSC.h"
#include "engine/assets/TextAsset.h"
#include "engine/audio/AudioSource.h"
#include "engine/scene/Layers.h"
#include "engine/scene/Template.h"
#include "engine/view/BoxCollider.h"

namespace gh {

namespace {

constexpr int32_t kSoulImgId = 0;
constexpr int32_t kGuideImgId = 999998;
constexpr ActorFacing kAsHero = ActorFacing::F_LEFT_T_RIGHT, kAsEnemy = ActorFacing::F_RIGHT_T_LEFT;

struct Auras {
    bool body, weapon, bless;
};
constexpr Auras kShowpieceAuras = {.body = true, .weapon = true, .bless = false};

const Unit& ModelRowOf(int32_t rscId) {
    return Game::RSC().unit->dic.At(rscId);
}

ZORCharAnimation& AnimationOf(UnitActor& actor) {
    return *actor.Object().GetComponentInChildren<ZORCharAnimation>(Inactive::Included);
}

UnitActor& MakeActor(int32_t imgId, std::optional<ActorFacing> facing) {
    GameObject& model = QFUnitInstance::LoadUnit(imgId);
    model.name = std::to_string(imgId);
    UnitActor& actor = model.AddComponent<UnitActor>();
    if (facing) AnimationOf(actor).flipType = *facing;
    return actor;
}

void MakeTouchable(UnitActor& actor) {
    if (BoxCollider* collider = actor.GetCollider()) collider->SetEnabled(true);
}

void LinkActor(UnitActor& actor, QFUnitInstance& hero) {
    actor.base_unit = std::static_pointer_cast<QFUnitInstance>(hero.shared_from_this());
}

UnitActor* SetUpActor(UnitActor& actor, int32_t imgId, ActorSetting setting, int layer) {
    ZORCharAnimation& animation = AnimationOf(actor);
    animation.SetInfo(imgId, layer);
    animation.Init();
    actor.MakeSettingType(setting);
    return &actor;
}

// After the set-up, whose size the auras take.
UnitActor* FitAuras(UnitActor& actor, int layer, const auto& choose) {
    if (auto* effect = actor.Object().GetComponentInChildren<UnitEffect>()) {
        choose(*effect);
        effect->SetEffect(layer, AnimationOf(actor).flipType, actor.GetMagnification());
    }
    return &actor;
}

UnitActor* ShowAuras(UnitActor& actor, Auras auras, int layer) {
    return FitAuras(actor, layer,
                    [auras](UnitEffect& effect) { effect.SetAuraShow(auras.body, auras.weapon, auras.bless); });
}

UnitActor* ShowEarnedAuras(UnitActor& actor, int layer) {
    return FitAuras(actor, layer, [&actor](UnitEffect& effect) { effect.ShowAurasOf(*actor.base_unit); });
}

// A world boss is drawn facing the heroes already.
UnitActor* MakeEnemyActor(const Unit& row, int32_t imgId) {
    UnitActor& actor = MakeActor(imgId, row.IsWorldBoss() ? kAsHero : kAsEnemy);
    return SetUpActor(actor, imgId, ActorSetting::BATTLE_ENEMY, Game::battleMapLayer);
}

UnitActor* MakePreviewActor(int32_t imgId, ActorSetting setting) {
    if (setting != ActorSetting::PREVIEW_HERO && setting != ActorSetting::PREVIEW_ENEMY) return nullptr;
    UnitActor& actor = MakeActor(imgId, setting == ActorSetting::PREVIEW_HERO ? kAsHero : kAsEnemy);
    SetUpActor(actor, imgId, setting, Game::battleMapLayer);
    MakeTouchable(actor);
    return ShowAuras(actor, kShowpieceAuras, Game::battleMapLayer);
}

}  // namespace

bool QFUnitInstance::CanAuraWeapon() const {
    for (int32_t index = 0; index < RealAwakenedSkillCount(); ++index) {
        if (!IsAwakening(index)) return false;
    }
    return true;
}

GameObject& QFUnitInstance::LoadUnit(int32_t imgId) {
    Game::unitCache().Add(imgId);
    const std::string bundle = "Prefabs/HeroGroup/" + std::to_string(imgId) + "/";
    const auto prefab = ContentsManager::LoadExcepted<Template>(
        bundle, AssetBundleManager::GetBundleObjectName("model", AssetBundleManager::PREFAB), true);
    if (!prefab || !prefab->Root().FindOptional("core"))
        throw NullReferenceError("Hero Object is null!\nimg_id : " + std::to_string(imgId));

    GameObject& model = prefab->Instantiate();
    GameObject& core = model.Get("core");
    const std::string metaName = AssetBundleManager::GetBundleObjectName("meta", AssetBundleManager::TXT);
    if (const auto meta = ContentsManager::LoadExcepted<TextAsset>(bundle, metaName)) {
        const JSONObject json = JSONObject::Parse(meta->Text());
        core.GetOrAddComponent<UnitEffect>().Set(HeroMetaInfo(json), bundle);
    }
    core.GetOrAddComponent<ZORCharAnimation>();
    if (!core.GetComponent<CharTransition>()) core.AddComponent<CharTransition>().SetEnabled(false);
    return model;
}

UnitActor* QFUnitInstance::CreateUnitActor_of_UnitImgId(int32_t imgId, ActorFacing facing) {
    return &MakeActor(imgId, facing);
}

UnitActor* QFUnitInstance::CreateUnitActor_of_UnitRSC(int32_t rscId, ActorFacing facing) {
    return &MakeActor(ModelRowOf(rscId).img_id, facing);
}

UnitActor* QFUnitInstance::CreateUnitActorCostume(QFUnitInstance& hero, ActorFacing facing) {
    UnitActor& actor = MakeActor(hero.ImgId(), facing);
    LinkActor(actor, hero);
    MakeTouchable(actor);
    return &actor;
}

// --- In the village

UnitActor* QFUnitInstance::CreateUnitActor_ForMap(QFUnitInstance& hero, ActorFacing facing) {
    const int layer = NameToLayer("VILLAGE_WORLD");
    UnitActor& actor = MakeActor(hero.ImgId(), facing);
    LinkActor(actor, hero);
    actor.Object().GetOrAddComponent<AudioSource>();
    SetUpActor(actor, hero.ImgId(), ActorSetting::MAP, layer);
    return ShowEarnedAuras(actor, layer);
}

// --- In battle

UnitActor* QFUnitInstance::CreateUnitActor_For_HeroInBattle(QFUnitInstance& hero) {
    UnitActor& actor = *CreateUnitActorCostume(hero, kAsHero);
    SetUpActor(actor, hero.ImgId(), ActorSetting::BATTLE_HERO, Game::battleMapLayer);
    return ShowEarnedAuras(actor, Game::battleMapLayer);
}

UnitActor* QFUnitInstance::CreateUnitActor_For_Zeded(QFUnitInstance& hero) {
    UnitActor& actor = MakeActor(kGuideImgId, kAsHero);
    actor.Object().name = "zeded_model";
    LinkActor(actor, hero);
    SetUpActor(actor, kGuideImgId, ActorSetting::BATTLE_HERO, Game::battleMapLayer);
    MakeTouchable(actor);
    return ShowAuras(actor, kShowpieceAuras, Game::battleMapLayer);
}

UnitActor* QFUnitInstance::CreateUnitActor_For_EnemyInBattle(int32_t rscId) {
    const Unit& row = ModelRowOf(rscId);
    return MakeEnemyActor(row, row.img_id);
}

UnitActor* QFUnitInstance::CreateUnitActor_For_EnemyInBattleByImgId(int32_t rscId, int32_t imgId) {
    UnitActor* actor = MakeEnemyActor(ModelRowOf(rscId), imgId);
    const Dungeon* dungeon = BattleInfo::CurrentDungeon;
    if (dungeon && dungeon->DungeonCategory() == DUNGEON_CATEGORY::GOD_EQUIPMENT) actor->SetBcSizeBoss(rscId);
    return actor;
}

UnitActor* QFUnitInstance::CreateUnitActor_For_SummonInBattle(int32_t rscId) {
    return CreateUnitActor_For_EnemyInBattle(rscId);
}

UnitActor* QFUnitInstance::CreateUnitActor_Soul(ActorSetting setting) {
    using enum ActorSetting;
    std::optional<ActorFacing> facing;
    if (setting == BATTLE_HERO || setting == PREVIEW_HERO) facing = kAsHero;
    if (setting == BATTLE_ENEMY || setting == PREVIEW_ENEMY) facing = kAsEnemy;
    return SetUpActor(MakeActor(kSoulImgId, facing), kSoulImgId, setting, Game::battleMapLayer);
}

// --- On screens

UnitActor* QFUnitInstance::CreateUnitActor_For_GUI(int32_t rscId, ActorSetting setting, bool hideAuras,
                                                   bool hideBless) {
    return CreateUnitActor_For_GUI_Costume(ModelRowOf(rscId).img_id, setting, hideAuras, hideBless);
}

UnitActor* QFUnitInstance::CreateUnitActor_For_GUI_Costume(int32_t imgId, ActorSetting setting, bool hideAuras,
                                                           bool hideBless) {
    UnitActor& actor = MakeActor(imgId, ActorFacing::F_RIGHT_T_LEFT);
    SetUpActor(actor, imgId, setting, Game::modelessLayer);
    return ShowAuras(actor, {.body = !hideAuras, .weapon = !hideAuras, .bless = !hideBless}, Game::modelessUILayer);
}

UnitActor* QFUnitInstance::CreateUnitActor_For_HeroSkillPreview(const Unit& row, ActorSetting setting) {
    return MakePreviewActor(row.img_id, setting);
}

UnitActor* QFUnitInstance::CreateUnitActor_For_HeroSkillPreivew_Costume(const QFUnitInstance& hero,
                                                                        ActorSetting setting) {
    return MakePreviewActor(hero.ImgId(), setting);
}

}  // namespace gh
