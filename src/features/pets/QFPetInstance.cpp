/*
 * Answers questions about one pet by joining its own level, experience and copies with the static
 * row that its rsc_id names. The row is looked up anew at each call, so a change of rsc_id takes
 * effect at once. Row() stands an empty row in for a missing one, which lets the plain getters
 * read fields without a test. Relation skills go from heroes to a count, from the count to a skill
 * level, and from the level to a skill id and its row. The last part loads the model and ties an
 * actor on it to this pet.
 */
#include "features/pets/QFPetInstance.h"

#include <vector>

#include "app/CachingListIndexableAssetBundle.h"
#include "app/ContentsManager.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/loop/Battle.h"
#include "battle/setup/BattleEnemy.h"
#include "battle/squads/BattleSquad.h"
#include "battle/squads/BattleSquadSlot.h"
#include "battle/targeting/AwakenedSkillSys.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/PetRows.h"
#include "engine/scene/Template.h"
#include "features/pets/QFPetManager.h"
#include "player/GoodsRows.h"

namespace gh {

namespace {

// Levels are tabled by rarity, so all kinds of one rarity share a table. Callers must be ready for
// null, which they also get for a pet without a row.
const std::vector<PetLevelUp>* LevelTableOf(const Pet* row) {
    return row ? FindGoodsRow(&GhRSC::pet_level_up, row->rarity) : nullptr;
}

// Units of the other side are found by id in the running battle; without a battle there is none.
std::shared_ptr<QFUnitInstance> EnemyIn(const BattleSquadSlot& slot) {
    const Battle* battle = Battle::Instance();
    return battle ? battle->CurrentBattleEnemy().GetUnit(slot.GetUnitId()) : nullptr;
}

}  // namespace

// --- Identity

std::shared_ptr<QFPetInstance> QFPetInstance::OfKind(int32_t rscId, int32_t level) {
    // The level is kept as given: with 0, LV_Uncypher() returns 0 while LV() returns 1.
    auto pet = std::make_shared<QFPetInstance>();
    pet->rsc_id = rscId;
    pet->SetLV(level);
    return pet;
}

const Pet* QFPetInstance::RSC() const {
    return FindGoodsRow(&GhRSC::pet_info, rsc_id);
}

const Pet& QFPetInstance::Row() const {
    // Static because getters such as Name() and RelationSkillIdList() hand out references and
    // spans into the row; with a local one they would dangle.
    static const Pet kNone;
    const Pet* row = RSC();
    return row ? *row : kNone;
}

int32_t QFPetInstance::ImgId() const {
    return Row().img_id;
}

const std::string& QFPetInstance::Name() const {
    return Row().pet_name;
}

const std::string& QFPetInstance::PetSkillDetail() const {
    return Row().pet_skill_detail;
}

QFPetEnum::PET_RARITY QFPetInstance::Rarity() const {
    return QFPetEnum::PET_RARITY{Row().rarity};
}

QFPetEnum::PET_PURPOSE QFPetInstance::Purpose() const {
    return QFPetEnum::PET_PURPOSE{Row().purpose};
}

bool QFPetInstance::IsNewPet() const {
    // Asked by kind, so two pets of one kind get the same answer. IsRepresent() asks by the id of
    // the single pet instead.
    return Game::petManager().MyPetFileData.IsNewPet(rsc_id);
}

bool QFPetInstance::IsRepresent() const {
    return Game::petManager().MyRepresentPet.IsRepresentUnit(id);
}

void QFPetInstance::Init() {
    id = 0;
    m_lv = 1;
    Exp = m_exceed_count = 0;
    secretDungeonCooltime = 0;
}

void QFPetInstance::Clear() {
    Init();
    rsc_id = 0;
}

// Level and copies pass through the getters that clamp them, so a source whose level was set to 0
// gives a copy at level 1. UncryptedBattlePowerValue isn't taken over, and a null source changes
// nothing.
void QFPetInstance::Copy(const QFPetInstance* other) {
    if (!other) return;
    id = other->id;
    rsc_id = other->rsc_id;
    m_lv = other->LV();
    Exp = other->Exp;
    m_exceed_count = other->ExceedCount();
    secretDungeonCooltime = other->secretDungeonCooltime;
}

// --- Level

int32_t QFPetInstance::MaxLV() const {
    // The number of steps serves as the highest level, which relies on the table having one step
    // for each level from 1 up: 30 steps mean level 30.
    const auto* levels = LevelTableOf(RSC());
    return levels ? static_cast<int32_t>(levels->size()) : 1;
}

int32_t QFPetInstance::MaxExp() const {
    const auto* levels = LevelTableOf(RSC());
    if (!levels) return 0;
    // Searched from the back, so the last step wins if a level is listed twice. A level that the
    // table lacks needs 0.
    const auto level = std::ranges::find(levels->rbegin(), levels->rend(), m_lv, &PetLevelUp::powerup_level);
    return level == levels->rend() ? 0 : level->pet_quantity;
}

bool QFPetInstance::IsMax() const {
    // Reaching the top level isn't enough; the quantity of its own step must be filled too.
    // Without a table the limits are 1 and 0, so a pet at level 1 passes even with no experience.
    return m_lv == MaxLV() && Exp >= MaxExp();
}

float QFPetInstance::ExpProgressValue() const {
    if (IsMax()) return 1;
    const int32_t needed = MaxExp();
    // The test for 0 keeps a level without a step from dividing by zero. With 30 of 120 the result
    // is 0.25.
    return needed == 0 ? 0 : static_cast<float>(Exp) / static_cast<float>(needed);
}

bool QFPetInstance::IsCombinePossible() const {
    return IsMax() && Row().rarity <= Game::RSC().general->pet_combination_limit_rarity;
}

// --- Options

QFPetEnum::PET_ATTRIBUTE QFPetInstance::TargetAttribute() const {
    return QFPetEnum::PET_ATTRIBUTE{Row().target_attribute};
}

QFPetEnum::PET_CLASS QFPetInstance::TargetClass() const {
    return QFPetEnum::PET_CLASS{Row().target_class_index};
}

QFPetEnum::PET_OPTION_TYPE QFPetInstance::TargetOptionType() const {
    return QFPetEnum::PET_OPTION_TYPE{Row().target_option_type};
}

int32_t QFPetInstance::TargetOptionValue() const {
    return Row().target_option_value;
}

QFPetEnum::PET_OPTION_TYPE QFPetInstance::PartyOptionType() const {
    return QFPetEnum::PET_OPTION_TYPE{Row().party_option_type};
}

int32_t QFPetInstance::PartyOptionPerLV() const {
    return Row().party_option_per_lv;
}

int32_t QFPetInstance::PartyOptionLV1() const {
    return Row().party_option_lv1;
}

int32_t QFPetInstance::PartyOptionValue() const {
    // Both parts are in tenths, so the division comes last and drops the fraction just once. With
    // 50 for the first, 15 per level and level 3, 50 + 45 = 95 gives 9. The product is formed in
    // 64 bits so that it can't overflow.
    return static_cast<int32_t>((PartyOptionLV1() + int64_t{LV()} * PartyOptionPerLV()) / 10);
}

float QFPetInstance::GetPetPartySkillValueByType(QFPetEnum::PET_OPTION_TYPE optionType) const {
    return optionType == PartyOptionType() ? static_cast<float>(PartyOptionValue()) : 0;
}

// --- Relation skills

std::span<const int32_t> QFPetInstance::RelationSkillIdList() const {
    return Row().relation_skill_lv;
}

std::span<const int32_t> QFPetInstance::RelationUnitRscIdList() const {
    return Row().relation_unit_rsc_id;
}

// Ids of 0 or less are unused places: {501, 502, 0, 0} gives 2. Since levels are later used as
// positions in the same list, the used ids have to stand at its front.
int32_t QFPetInstance::PetRelationSkillMax() const {
    const auto skills = RelationSkillIdList();
    if (skills.empty()) return 1;
    return static_cast<int32_t>(std::ranges::count_if(skills, [](int32_t skill) { return skill > 0; }));
}

// Counts the listed kinds that are present, not the heroes: two heroes of one kind raise the count
// by one. Null heroes are passed over, and kinds of 0 or less are unused places.
int32_t QFPetInstance::CountRelated(Heroes heroes) const {
    const auto isPresent = [heroes](int32_t kind) {
        return kind > 0 &&
               std::ranges::any_of(heroes, [kind](const auto& hero) { return hero && hero->rsc_id == kind; });
    };
    return static_cast<int32_t>(std::ranges::count_if(RelationUnitRscIdList(), isPresent));
}

int32_t QFPetInstance::GetRelationSkillLvByUnitList(Heroes heroes) const {
    // Three related heroes with only two skills give level 2; with none present the level is 0,
    // which stands for no skill.
    return std::min(CountRelated(heroes), PetRelationSkillMax());
}

int32_t QFPetInstance::GetRelationSkillLvByBattleSquad(const BattleSquad* squad) const {
    if (!squad) return 0;
    std::vector<std::shared_ptr<QFUnitInstance>> members;
    // The qualified call takes PartySlot's own GetUnit() whatever the derived slot declares.
    // Either source may yield null, which CountRelated() skips.
    for (const BattleSquadSlot* slot : squad->Occupied())
        members.push_back(squad->type == BattleSquad::TYPE::HERO ? slot->PartySlot::GetUnit() : EnemyIn(*slot));
    return GetRelationSkillLvByUnitList(members);
}

int32_t QFPetInstance::RelationSkillIdBySkillLv(int32_t lv) const {
    const auto skills = RelationSkillIdList();
    // Levels start at 1 and positions at 0: of {501, 502}, level 2 gives 502, while levels 0 and 3
    // give 0.
    return lv >= 1 && lv <= std::ssize(skills) ? skills[static_cast<size_t>(lv - 1)] : 0;
}

const AwakenedSkill* QFPetInstance::GetPetRelationSkillBySkillLevel(int32_t lv) const {
    return AwakenedSkillSys::GetRSC(RelationSkillIdBySkillLv(lv));
}

// --- Replies and the chat

void QFPetInstance::SetJsonData(JSONRef json) {
    ReadJSON(json, *this);
}

void QFPetInstance::GetChatData(CommonChat::PetData& record) const {
    // The whole record is replaced, so fields that aren't named here fall back to their defaults.
    record = {.pet_rsc_id = rsc_id, .pet_lv = LV(), .pet_exp = Exp};
}

void QFPetInstance::SetChatData(int32_t rscId, int32_t lv, int32_t exp) {
    rsc_id = rscId;
    m_lv = lv;
    Exp = exp;
}

JSONObject QFPetInstance::GetJsonChatData() const {
    // These keys must stay the same as those that SetJsonChatData() reads; a key that doesn't
    // match would silently leave the old value there.
    return JSONObject::Object({{"pet_rsc_id", rsc_id}, {"pet_lv", LV()}, {"pet_exp", Exp}});
}

void QFPetInstance::SetJsonChatData(JSONRef json) {
    if (json.IsNull()) return;
    SetChatData(json["pet_rsc_id"].Int32Or(rsc_id), json["pet_lv"].Int32Or(m_lv), json["pet_exp"].Int32Or(Exp));
}

// --- The model

GameObject& QFPetInstance::LoadPet(int32_t imgId) {
    // Noted before the load, so the number is in the cache even if one of the errors below is
    // raised.
    Game::petCache().Add(imgId);
    const std::string number = std::to_string(imgId);
    const auto model = ContentsManager::LoadExcepted<Template>(
        "Prefabs/PetGroup/" + number + "/",
        AssetBundleManager::GetBundleObjectName("model", AssetBundleManager::PREFAB), true);
    if (!model) throw NullReferenceError("Pet Object is null!\nimg_id : " + number);
    // Checked on the template, before Instantiate(), so a model without a core never leaves an
    // object behind.
    if (!model->Root().FindOptional("core")) throw NullReferenceError("Pet Core Obj is null!\nimg_id : " + number);
    return model->Instantiate();
}

QFPetActor* QFPetInstance::CommonCreatePetActor(GameObject* model, QFPetActor::FLIP_TYPE flip,
                                                QFPetActor::PET_SETTING_TYPE settingType) {
    if (!model) return nullptr;
    model->name = std::to_string(ImgId());
    QFPetActor& actor = model->AddComponent<QFPetActor>();
    // The actor is given shared ownership of the pet, so the pet must itself be held by a
    // shared_ptr, as OfKind() makes it; otherwise shared_from_this() throws.
    actor.MakeSetting(flip, settingType, std::static_pointer_cast<QFPetInstance>(shared_from_this()));
    return &actor;
}

QFPetActor* QFPetInstance::CreatePetActor(QFPetActor::FLIP_TYPE flip, QFPetActor::PET_SETTING_TYPE settingType) {
    // LoadPet() raises an error rather than returning nothing, so the null result of
    // CommonCreatePetActor() concerns only callers that bring their own model.
    return CommonCreatePetActor(&LoadPet(ImgId()), flip, settingType);
}

}  // namespace gh
