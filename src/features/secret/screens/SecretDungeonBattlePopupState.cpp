#include "features/secret/screens/SecretDungeonBattlePopupState.h"

#include <algorithm>
#include <array>

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/presentation/QFBattleDamage.h"
#include "battle/squads/BattleSquadSlot.h"
#include "core/SaturatingCast.h"
#include "core/UtilEffect.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "engine/animation/Animation.h"
#include "engine/animation/ParticleSystem.h"
#include "engine/animation/SkeletonAnimation.h"
#include "engine/text/Strings.h"
#include "features/heroes/UnitIcon.h"
#include "features/heroes/UnitManager.h"
#include "features/secret/EventSecretDungeonInfo.h"
#include "features/secret/SecretBlows.h"
#include "features/secret/SecretBoss.h"
#include "features/secret/SecretDB.h"
#include "features/secret/screens/SecretBossGauge.h"
#include "player/UserStat.h"
#include "ui/QFSound.h"

namespace gh {

namespace {

const PopupClass<SecretDungeonBattlePopupState> registered("SecretDungeon/BattleUI/SecretDungeon_BattleUI",
                                                           kFullScreen);

constexpr float kBattleSpeed = 1.7f, kSlow = 0.3f;

constexpr std::array<std::string_view, 5> kBlowSounds{"Attack_common_fireball", "Attack_common_iceball",
                                                      "Attack_common_arrow", "Attack_common_electricball",
                                                      "Attack_common_darkball"};

// From 1 for fire to 5 for darkness.
int32_t ElementOf(const QFUnitInstance& hero) {
    return std::clamp(hero.Row().attribute, 1, 5);
}

void PlayOnce(SkeletonAnimation& figure, std::string_view animation) {
    figure.SetAnimation(0, animation, /*loop=*/false);
    figure.AddAnimation(0, "idle", /*loop=*/true);
}

bool IsBusy(SkeletonAnimation& figure) {
    const TrackEntry* playing = figure.Current(0);
    return playing && !playing->loop && !playing->IsComplete();
}

}  // namespace

SecretDungeonBattlePopupState::SecretDungeonBattlePopupState() = default;
SecretDungeonBattlePopupState::~SecretDungeonBattlePopupState() = default;

void SecretDungeonBattlePopupState::Open(std::shared_ptr<SecretDungeonInfo> info, int64_t prev_hp,
                                         std::vector<QFGoodsTypeInstance> event_reward) {
    Game::Push<SecretDungeonBattlePopupState>({std::move(info), prev_hp, std::move(event_reward)});
}

SecretBossGauge& SecretDungeonBattlePopupState::Gauge() const {
    return Get("HPGauge").GetOrAddComponent<SecretBossGauge>();
}

SkeletonAnimation& SecretDungeonBattlePopupState::Boss() const {
    return Get<SkeletonAnimation>("EnemyCamp/slot");
}

// --- Opening

void SecretDungeonBattlePopupState::Start() {
    bars = {.goods = false, .energy = false};
    lastFighter_ = nullptr;
    slowTimeScale_ = 1;

    const SecretDungeonInfo& dungeon = *given.dungeonInfo;
    currentHP_ = dungeon.boss_hp > 0 ? dungeon.boss_hp + dungeon.myInfo->LastDamage() : given.prev_hp;
    const int64_t barCount = std::max(Game::RSC().general->secret_dungeon_boss_hp_divider, 1);
    Gauge().SetUp(std::max<int64_t>(dungeon.boss_max_hp / barCount, 1));
    Gauge().Show(currentHP_);

    bossSlot_ = std::make_unique<BattleSquadSlot>(SquadSide::ENEMY, SquadUse::FOR_PREVIEW);
    bossSlot_->SetSecretBossUnit(SaturatingCast(static_cast<double>(currentHP_)));
    Get<QFBattleDamage>("Damage_Font").SetSlot(bossSlot_.get());
    BuildFighters();
    BuildResult();
    QFSound::PlayBGM("15.BGM_GLIMMERHOLD_SECRETDUNGEON");
    StartRoutine(Play());
}

void SecretDungeonBattlePopupState::BuildFighters() {
    fighters_.clear();
    for (const GameObject* place : Get("HeroCamp").Children()) SetActive(Format("HeroCamp/{0}", place->name), false);
    const auto& party = given.dungeonInfo->myInfo->DungeonParty();
    if (!party) return;
    for (int32_t position = 1; const PartySlot& member : party->partySlotList) {
        const std::string path = Format("HeroCamp/{0}/slot", position++);
        Hero hero = UnitManager::GetUnit(member.unit_id, UserStat::MyStat().Userid);
        if (!hero) hero = SecretDB::Instance().GetUnitByID(member.unit_id);
        if (hero) fighters_.push_back({hero, Get<SkeletonAnimation>(path)});
    }
    std::ranges::stable_sort(fighters_, std::greater(),
                             [](const Fighter& fighter) { return fighter.unit->ability.fEnvAbility.ATB_SPEED(); });
    for (const Fighter& fighter : fighters_) {
        fighter.slot->AddListener(*fighter.slot,
                                  [this, &fighter](const AnimationEvent& event) { HandleEvent(fighter, event.name); });
    }
}

std::string SecretDungeonBattlePopupState::DeedInWords() const {
    const SecretDungeonInfo& dungeon = *given.dungeonInfo;
    std::vector<std::string> heroes;
    for (const Fighter& fighter : fighters_) heroes.push_back(fighter.unit->Row().field_name);
    return Format("Your {0} attack {1}: -{2:N0}{3}", Strings::Join(heroes, ", "),
                  SecretBoss::Hero(dungeon.boss_rsc_id)->Row().field_name, dungeon.myInfo->LastDamage(),
                  dungeon.IsCleared() ? " (falls)" : "");
}

// --- The show

Routine SecretDungeonBattlePopupState::Play() {
    co_await NextFrame();
    SummonBoss();
    co_await Until([this] { return !IsBusy(Boss()); });
    SummonHeroes();
    co_await Until([this] {
        return std::ranges::none_of(fighters_, [](const Fighter& fighter) { return IsBusy(*fighter.slot); });
    });
    Get("BattleStart").SetActive(true);
    Get<Animation>("BattleStart").Play("SecretDungeon_BattleStart");
    co_await Until([this] { return !Get<Animation>("BattleStart").IsPlaying(); });
    SetActive("BattleStart", false);

    if (currentHP_ > 0 && !fighters_.empty()) {
        Game::SetTimeScale(kBattleSpeed);
        const std::vector<int64_t> blows =
            SecretBlows::Split(given.dungeonInfo->myInfo->LastDamage(), static_cast<int32_t>(fighters_.size()));
        for (size_t i = 0; i < blows.size(); ++i) {
            const bool isLast = i + 1 == blows.size();
            Fighter& fighter = fighters_[i % fighters_.size()];
            co_await Until([&fighter] { return !IsBusy(*fighter.slot); });  // Else the former blow would never land.
            Strike(fighter, blows[i], isLast);
            co_await Seconds(isLast ? 2 * pause_ : pause_);
        }
        co_await Until([this] { return IsSettled(); });
    }

    const std::string_view panel = Event() ? "EventBattleResult" : "BattleResult";
    SetActive(panel, true);
    Get<Animation>(panel).Play();
    co_await Until([this, panel] { return !Get<Animation>(panel).IsPlaying(); });
    Game::SetTimeScale(1);
}

void SecretDungeonBattlePopupState::SummonBoss() {
    SetActive("EnemyCamp/slot", true);
    Get<UnitIcon>("EnemyCamp/slot/Body/Icon").SetUnit(SecretBoss::Hero(given.dungeonInfo->boss_rsc_id));
    PlayOnce(Boss(), "B_summon");
}

void SecretDungeonBattlePopupState::SummonHeroes() {
    for (const Fighter& fighter : fighters_) {
        fighter.slot->Object().Parent()->SetActive(true);
        auto& icon = fighter.slot->Object().Get<UnitIcon>("Body/Icon");
        icon.SetPlainUnit(fighter.unit);
        icon.MarkUnitQuality(false);
        icon.MarkUnitQualityBless(false);
        icon.MarkAdvance(false);
        icon.MarkHologramCommon(false);
        PlayOnce(*fighter.slot, "B_summon");
    }
}

void SecretDungeonBattlePopupState::Strike(Fighter& fighter, int64_t blow, bool isLast) {
    fighter.blow = blow;
    if (isLast) lastFighter_ = &fighter;
    if (pause_ == 0) pause_ = fighter.slot->Data().FindAnimation("B_summon")->length / fighters_.size() + 0.1f;
    const int32_t element = ElementOf(*fighter.unit);
    PlayOnce(*fighter.slot, Format("B_attack{0}", element));
    QFSound::PlaySE(kBlowSounds[element - 1]);
}

void SecretDungeonBattlePopupState::HandleEvent(const Fighter& fighter, std::string_view event) {
    if (event == "Boss_Damaged") return HitBoss(fighter);
    if (lastFighter_ != &fighter) return;
    if (event == "Last_Slow_Start") SetSlowTimeScale(kSlow);
    if (event == "Last_Slow_End") SetSlowTimeScale(1);
}

void SecretDungeonBattlePopupState::HitBoss(const Fighter& fighter) {
    QFSound::PlaySE("Secret_boss_hit");
    PlayOnce(Boss(), "B_damage");
    const GameObject& effect = Get(Format("EnemyCamp/Effects/{0}", ElementOf(*fighter.unit)));
    Util::StopBattleEF(&effect);
    Util::PlayBattleEF(&effect);

    const BattleDamageInfo number{.degree = SaturatingCast(static_cast<double>(fighter.blow)), .is_active_skill = true};
    auto& numbers = Get<QFBattleDamage>("Damage_Font");
    numbers.AddDamage(/*isSkill=*/true, {&number, 1}, nullptr);
    numbers.SetEnable(true);

    currentHP_ = std::max<int64_t>(currentHP_ - fighter.blow, 0);
    Gauge().Drain(currentHP_, slowTimeScale_);
    SetSlowTimeScale(slowTimeScale_);
}

void SecretDungeonBattlePopupState::SetSlowTimeScale(float scale) {
    slowTimeScale_ = scale;
    for (SkeletonAnimation* figure : {&Boss(), lastFighter_ ? lastFighter_->slot.get() : nullptr}) {
        if (figure) figure->SetTimeScale(scale);
    }
    for (ParticleSystem* effect : Get("EnemyCamp/Effects").GetComponentsInChildren<ParticleSystem>())
        effect->simulationSpeed = scale;
}

// The last blow is over, for all who take part in it.
bool SecretDungeonBattlePopupState::IsSettled() const {
    return !IsBusy(Boss()) && !Gauge().IsMoving() &&
           std::ranges::none_of(fighters_, [](const Fighter& fighter) { return IsBusy(*fighter.slot); });
}

// Whoever leaves early would take the speed of the fight along.
void SecretDungeonBattlePopupState::End() {
    Game::SetTimeScale(1);
    QFSound::StopBGM();
    for (const Fighter& fighter : fighters_) {
        if (fighter.slot) fighter.slot->RemoveListener(*fighter.slot);
    }
    fighters_.clear();
    bossSlot_ = nullptr;
}

}  // namespace gh
