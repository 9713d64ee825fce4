/*
 * Takes the fighters of both sides from ids in a party to models on the field, and off it again.
 * Apply_CurParty_To_BattleParty settles the party, SeatHeroes fills the hero squad from it, and
 * BringInEnemies fills, dresses and summons the enemies. Dressing has to precede summoning, as the
 * entrance enlarges models that dressing has shrunk. The squads, pets, scheduler and model bundle
 * belong to the shared battle object; the lineup itself keeps the two camps and a pointer to the
 * party in use. After a continue, the rebirth methods put fresh models into the slots of the dead.
 */
#include "battle/loop/BattleLineup.h"

#include <algorithm>

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/loop/Battle.h"
#include "battle/loop/BattleATB.h"
#include "battle/loop/BattleBanners.h"
#include "battle/loop/BattleKind.h"
#include "battle/loop/BattleMotions.h"
#include "battle/loop/BattleQueries.h"
#include "battle/loop/HudObjects.h"
#include "battle/presentation/BattleBundle.h"
#include "battle/presentation/QFBattleDamage.h"
#include "battle/presentation/UnitActor.h"
#include "battle/presentation/UnitEffect.h"
#include "battle/presentation/ZORCharAnimation.h"
#include "battle/setup/BattleInfo.h"
#include "battle/squads/BattleSquad.h"
#include "battle/targeting/TargettingScope.h"
#include "core/UtilEffect.h"
#include "data/GeneralData.h"
#include "engine/words/Says.h"
#include "features/guild/GuildDataManager.h"
#include "features/heroes/UnitManager.h"
#include "features/parties/PartyDB.h"
#include "features/pets/QFPetBattle.h"
#include "features/social/QFSocial.h"
#include "player/UserStat.h"
#include "ui/GameUI.h"
#include "ui/QFSound.h"
#include "ui/widgets/AniEvent.h"

namespace gh {

namespace {

using SlotStatus = BattleSquadSlot::STATUS_TYPE;

// Five grown heroes, one of each element, which the player has for the prologue only.
Party LendTutorialHeroes() {
    const GeneralData& general = GeneralData::GetGeneralData();
    Party party;
    party.InitSlots();
    int64_t id = 0;
    for (const int32_t kind : {general.tutorial_unit_water, general.tutorial_unit_wood, general.tutorial_unit_light,
                               general.tutorial_unit_dark, general.tutorial_unit_fire}) {
        const auto hero = std::make_shared<QFUnitInstance>();
        hero->id = ++id;
        hero->SetBreakout_Cnt(5);
        hero->powerup_lv = 5;
        hero->lv = hero->max_lv = general.unit_max_lv;
        hero->SetRSC_ID(kind);
        hero->quality_now = hero->quality_init();
        // The party slot stores only an id, so the hero itself must be handed to UnitManager here;
        // the local pointer ends with this pass of the loop.
        UnitManager::AddUnit(hero, UserStat::MyStat().Userid, true);
        // Ids 1 to 5 go to slots 0, 2, 4, 6 and 8, leaving a gap between neighbours. The water
        // hero gets slot 0 and the fire hero slot 8.
        party.partySlotList[2 * (id - 1)].unit_id = id;
    }
    return party;
}

// Chooses the list by screen shape first, then the entry by kind. The table in BattleKind.cpp uses
// the indices 0 to 10, so each of the four lists needs an entry for all of them. A shape not named
// here gets the 3:2 list.
const BattleInfo::CampPos& CampLayout() {
    using enum GameUI::DISPLAY_ASPECT_RATIO_TYPE;
    const BattleInfo::CampInfo& layouts = BattleInfo::Instance().campInfo;
    const int kind = Battle::Kind().campLayout;
    switch (GameUI::displayType) {
        case _16X9: return layouts._16x9[kind];
        case _2X1: return layouts._2x1[kind];
        case _4X3: return layouts._4x3[kind];
        default: return layouts._3x2[kind];
    }
}

// The children are named from "1", the slots count from 0. Only their x changes, and it is shared
// by a whole row: the first BATTLE_SQUAD_ROW children take lines[0], the next ones lines[1]. There
// may be no more than three rows, as lines has three values.
GameObject& PlaceCamp(GameObject& camp, Vector3 place, std::array<float, 3> lines) {
    camp.localPosition = place;
    for (int index = 0; index < BattleSquad::BATTLE_SQUAD_TOTAL; ++index)
        camp.Get(std::to_string(index + 1)).localPosition.x = lines[index / BattleSquad::BATTLE_SQUAD_ROW];
    return camp;
}

// HP is written back as it stands, while the shield is filled to its maximum, so a fighter that
// enters hurt stays hurt. Both callers build the bar first.
void ShowFreshGauges(BattleSquadSlot& slot) {
    slot.SetHP_DIR(slot.HP());
    slot.ResetActionGauge();
    slot.SetSHIELD_DIR(slot.SHIELD_MAX());
}

// Its entrance makes it grow.
void ShrinkAway(const BattleSquadSlot& slot) {
    if (UnitActor* actor = slot.UA()) actor->Object().localScale = {};
}

// A slot without an actor, or an actor without a UnitEffect, simply gets no auras. The world boss
// is turned the opposite way from other units.
void ShowAuras(UnitActor* actor, const QFUnitInstance& unit) {
    UnitEffect* auras = actor ? actor->GetUT() : nullptr;
    if (!auras) return;
    auras->ShowAurasOf(unit);
    const auto facing = unit.Row().IsWorldBoss() ? ActorFacing::F_LEFT_T_RIGHT : ActorFacing::F_RIGHT_T_LEFT;
    auras->SetEffect(Game::battleMapLayer, facing, actor->GetMagnification());
}

void PlayAppearSound(const BattleSquadSlot& slot) {
    QFSound::PlaySE_AC_Given("Battle_Character_Appear", false, slot.Audio_src());
}

// Its soul makes way for a fresh model.
void StandUp(BattleSquadSlot& slot) {
    // The old model is hidden and given back before a new one is picked, so the slot never holds
    // two. HP is not touched here: the callers set it afterwards, each by its own rule.
    slot.actor.UA_visible(false);
    slot.actor.ReturnUA();
    slot.substitute.ClearSkillInterruptUnit();
    slot.actor.SetUA(slot.actor.Pick_UA());
    // Enemies get their bar and effects built anew along with the model; heroes keep the ones they
    // have.
    if (!slot.IsHeroSide()) {
        slot.bar.SetBattleUI();
        slot.effects.SetBattleEffect();
    }
    slot.SetSTATUS(SlotStatus::ALIVE);
    slot.actor.UA_visible(true);
    slot.effects.EF_visible();
    slot.actor.SetRisenSize();
}

}  // namespace

// --- The party

void BattleLineup::SetBattleParty(const Party& party) {
    battleParty->friend_userid = party.friend_userid;
    battleParty->friend_unitid = party.friend_unitid;
    battleParty->pet_id = party.pet_id;
    // Stops at the shorter list. With 5 slots given and 9 present, slots 5 to 8 keep their former
    // ids; surplus slots of the source are dropped. The writes go through battleParty, so they
    // land in a stored party if it points at one.
    const size_t slots = std::min(party.partySlotList.size(), battleParty->partySlotList.size());
    for (size_t index = 0; index < slots; ++index)
        battleParty->partySlotList[index].unit_id = party.partySlotList[index].unit_id;
}

Party* BattleLineup::StoredParty(int32_t waveIndex) {
    using enum DUNGEON_CATEGORY;
    using Type = PartySet::ServerParty::Type;
    const DUNGEON_CATEGORY category = Battle::Category();
    // The two friendly kinds come first because their decks live outside PartyDB and their rows in
    // the kind table name no party.
    if (category == VIRTUAL_PVP) return &QFSocial::Friendly_match_party();
    if (category == VIRTUAL_GUILD)
        return GuildDataManager::guildBattleInfo().guild_virtual_battle.GetVirtualBattleDeck(waveIndex);

    Type type = Battle::Kind().party;
    // Each guild wave has its own deck, counted on from GuildBattle_Attack1: wave index 0 gives
    // that one, 1 the next enumerator. The attack decks must therefore stay consecutive in the
    // enum.
    if (category == GUILD) type = static_cast<Type>(static_cast<int32_t>(type) + waveIndex);
    // The hell tower shares its category, and so its table row, with the other towers; the deck
    // from the row has to be replaced here.
    if (Battle::IsTowerHell()) type = Type::TreasureTower_Hell;
    return type == Type::None ? nullptr : &PartyDB::Instance().partySet.GetPartyByPartyType(type);
}

void BattleLineup::Apply_CurParty_To_BattleParty() {
    // The tutorial is settled before any stored party is looked up. Passing a temporary is fine,
    // since only ids are copied from it.
    if (battle.IsTutorialBattle()) return SetBattleParty(LendTutorialHeroes());
    Party* stored = StoredParty(battle.WaveIndex());
    if (battle.Category() == DUNGEON_CATEGORY::WORLD_RAID)
        battleParty = stored;
    else if (stored)
        SetBattleParty(*stored);
}

// --- Setting up

void BattleLineup::LayOutCamps() {
    const BattleInfo::CampPos& at = CampLayout();
    const GameObject& root = *battle.Root();

    heroCampObject = PlaceCamp(root.Get("HeroCamp"), at.hero_camp, {at.hero_unit.x, at.hero_unit.y, at.hero_unit.z});
    battle.petBattleInfo.SetCampPositionByType(SquadSide::HERO, at.hero_camp, at.hero_pet);
    Hud::Move(root.Find("BattleCollider"), at.hero_camp);

    // The enemy rows are passed in reverse, z to x, where the heroes go x to z. An enemy_unit of
    // (1, 2, 3) puts the first row at 3 and the last at 1.
    enermyCampObject =
        PlaceCamp(root.Get("EnemyCamp"), at.enemy_camp, {at.enemy_unit.z, at.enemy_unit.y, at.enemy_unit.x});
    battle.petBattleInfo.SetCampPositionByType(SquadSide::ENEMY, at.enemy_camp, at.enemy_pet);

    // The callbacks can outlive the battle, so they hold a Ref and say nothing once it is gone.
    Says::On(*heroCampObject, [owner = Ref(battle)] { return owner ? owner->heroSquad.InWords() : ""; });
    Says::On(*enermyCampObject, [owner = Ref(battle)] { return owner ? owner->enemySquad.InWords() : ""; });
}

// battleParty must be settled before this. The squad is filled before the scheduler's
// InitForSquads, which works on the squads, and the skill icons come last.
void BattleLineup::SeatHeroes(bool bStart) {
    battle.targetScope.Init(battle.heroSquad, battle.enemySquad);
    battle.ATB.Reset(bStart);
    battle.heroSquad.SetSquad_FromParty(*battleParty);
    // Kinds that summon their heroes get no models yet; SetHeroBattleSquad has to be called later,
    // before SummonSquad.
    if (!battle.Kind().summonsHeroes) SetHeroBattleSquad();
    battle.ATB.InitForSquads();
    battle.ATB.SetSkillButtonIcons();
}

void BattleLineup::SetHeroBattleSquad() {
    for (BattleSquadSlot* slot : battle.heroSquad.Occupied()) {
        slot->actor.SetUA(slot->actor.Pick_UA());
        slot->bar.SetBattleUI();
        slot->effects.SetBattleEffect();
        ShowFreshGauges(*slot);
        if (battle.Kind().summonsHeroes) ShrinkAway(*slot);
    }
    battle.petBattleInfo.SetPetByType(SquadSide::HERO);
}

void BattleLineup::SetEnemyBattleSquad() {
    for (BattleSquadSlot* slot : battle.enemySquad.Occupied()) DressEnemy(*slot);
    battle.ATB.enemyPanel.SetSkillButtonIcons();
    battle.petBattleInfo.SetPetByType(SquadSide::ENEMY);
}

void BattleLineup::DressEnemy(BattleSquadSlot& slot) {
    QFUnitInstance& unit = *slot.Unit();
    const Unit& row = unit.Row();
    slot.actor.SetUA(slot.actor.Pick_UA());
    if (row.IsWorldBoss())
        slot.bar.SetBattleUI_ForWorldBoss();
    else
        slot.bar.SetBattleUI();
    ShowFreshGauges(slot);
    slot.actor.SetSizeType();
    slot.effects.SetBattleEffect();

    // Decides who grows at the entrance. World, pet, rune and advance bosses stand at full size
    // from the start; the rest, world raid bosses included, are shrunk first.
    if (row.IsWorldBoss())
        battle.ATB.bossIcons.InitWorldBossSkillView(unit);
    else if (!row.IsPetBoss() && !row.IsRuneBoss() && !row.IsAdvanceBoss())
        ShrinkAway(slot);
    if (row.IsWorldRaidBoss()) slot.actor.CalculateSortingOrder();
    ShowAuras(slot.UA(), unit);
}

// Runs once the heroes are seated, because the pet buffs need both squads filled: each side is
// told its opponent before the effects are added.
void BattleLineup::BringInEnemies() {
    battle.enemySquad.SetSquad_FromBattleEnemy(battle.CurrentBattleEnemy());
    SetPetBuffOpponentSquad();
    SetPetBuffEffect();
    SetEnemyBattleSquad();
    SummonSquad(battle.enemySquad);
}

void BattleLineup::SetPetBuffOpponentSquad() {
    battle.heroSquad.SetPetBuffOpponentSquad(battle.enemySquad);
    battle.enemySquad.SetPetBuffOpponentSquad(battle.heroSquad);
}

void BattleLineup::SetPetBuffEffect() {
    battle.bundle.AddPetBuffEfect(true, battle.heroSquad);
    battle.bundle.AddPetBuffEfect(false, battle.enemySquad);
}

// --- Coming and going

void BattleLineup::SummonSquad(BattleSquad& squad) {
    for (BattleSquadSlot* slot : squad.Occupied()) {
        PlayAppearSound(*slot);
        // SummonSquad serves heroes and enemies alike, so the state is tested as well as the wave.
        // The boss is announced before its status changes, which puts its callback in place before
        // the entrance begins.
        if (battle.wave_num == 1 && battle.state == BATTLE_STATE::ENEMY_APPEARANCE) AnnounceBoss(*slot);
        slot->SetSTATUS(SlotStatus::SUMMONNING);
    }
    battle.petBattleInfo.SummonPetByType(squad.type);
}

void BattleLineup::AnnounceBoss(BattleSquadSlot& slot) {
    const Unit& row = slot.Unit()->Row();
    if (row.IsWorldBoss() && slot.CA()) {
        // The quake starts at once and ends when the boss's animation fires this event. Stopping
        // it needs no battle, so that happens even if the battle is gone; only the boss's line
        // depends on the Ref.
        slot.CA()->Object().GetOrAddComponent<AniEvent>().SetRoutine([owner = Ref(battle)] {
            BattleMotions::EarthQuakeStop();
            if (owner) owner->banners.SayBossLine();
        });
        BattleMotions::EarthQuakeStart();
    } else if (row.IsWorldRaidBossMain()) {
        // Not all maps need to have this object; without it there is just the quake.
        if (GameObject* omen = battle.Root()->FindOptional("MapSet/46/1/eventDisplay_effect")) {
            omen->SetActive(true);
            Util::PlayChildrenParticle(*omen);
        }
        BattleMotions::EarthQuakeStart();
    }
}

void BattleLineup::ReturnSquad(BattleSquad& squad) {
    for (BattleSquadSlot* slot : squad.Occupied()) {
        PlayAppearSound(*slot);
        slot->SetSTATUS(SlotStatus::RETURN);
    }
    battle.petBattleInfo.ReturnPetByType(squad.type);
}

void BattleLineup::ClearDiedEnemySlot() {
    for (BattleSquadSlot* slot : battle.enemySquad.Occupied()) {
        if (slot->IsDiedUnit()) slot->Init();
    }
}

// Buffs are reset while the units still sit in their slots. The model pools are destroyed last,
// after the squads and the target scope have been cleared.
void BattleLineup::ReleaseSquads() {
    battle.heroSquad.ResetSquadBattleBuff();
    battle.enemySquad.ResetSquadBattleBuff();
    battle.heroSquad.ClearSquad(false);
    battle.enemySquad.ClearSquad(false);
    battle.targetScope.Clear();
    battle.bundle.DestroyHeroUnitModelInPool();
    battle.bundle.DestroyEnemyUnitModelInPool();
    battle.bundle.DestroySummonUnitModelInPool();
    battle.petBattleInfo.DestroyPetModelInPool();
}

// --- After a continue

void BattleLineup::SetHeroRebirth() {
    for (BattleSquadSlot* slot : battle.heroSquad.Occupied()) {
        // Only the dead are restored, to full HP and shield and with their buffs started afresh.
        // Survivors keep their HP, gauge and buffs, and share only the cooldown reset at the end
        // of the loop.
        if (slot->IsDiedUnit()) {
            StandUp(*slot);
            slot->SetHP_DIR(slot->MAX_HP());
            slot->ResetActionGauge();
            slot->SetSHIELD_DIR(slot->SHIELD_MAX());
            slot->buffDish.InitBuffs();
            slot->awakenedSkillDish.InitAwakens(true, true);
            slot->InitBattleAwakendSkill();
            if (QFBattleDamage* numbers = slot->BattleDamage()) numbers->Clear();
            slot->buttons.ShowState();
        }
        slot->InitSkillCooltime();
    }
}

void BattleLineup::SetEnemyRebirth() {
    for (BattleSquadSlot* slot : battle.enemySquad.Occupied()) {
        // Whole-number division: a maximum of 1234 gives 123, and one below 10 gives 0.
        const int32_t tenth = slot->MAX_HP() / 10;
        if (slot->IsDiedUnit()) {
            StandUp(*slot);
            // At least 1, so that an enemy with a tiny maximum does not stand up with no HP.
            slot->SetHP_DIR(std::max(tenth, 1));
        } else {
            // The gain is capped at what is missing. With a maximum of 1000, 300 HP becomes 400,
            // but 950 becomes 1000 and not 1050.
            slot->SetHP_DIR(slot->HP() + std::min(tenth, slot->MAX_HP() - slot->HP()));
        }
        // StandUp may just have given the boss a new model, so the sorting order is worked out
        // again as in DressEnemy. From here on living enemies are treated like risen ones, with
        // gauge and shield renewed.
        if (slot->Unit()->Row().IsWorldRaidBoss()) slot->actor.CalculateSortingOrder();
        slot->ResetActionGauge();
        slot->SetSHIELD_DIR(slot->SHIELD_MAX());
    }
}

}  // namespace gh
