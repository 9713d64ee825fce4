#pragma once

#include <algorithm>
#include <cstdint>
#include <memory>
#include <span>
#include <string>

#include "data/QFElementSO.h"
#include "engine/base/Math.h"
#include "engine/text/JSONRecord.h"
#include "features/chat/CommonChat.h"
#include "features/pets/QFPetActor.h"
#include "features/pets/QFPetEnum.h"

namespace gh {

class BattleSquad;
class QFUnitInstance;
struct AwakenedSkill;
struct Pet;

// A pet: the player's, another player's, or one that is only shown. Without a static row its numbers read 0 and its
// texts and lists are empty.
class QFPetInstance : public QFElementSO {
public:
    using Heroes = std::span<const std::shared_ptr<QFUnitInstance>>;

    static constexpr int32_t petRelationUnitMaxCount = 4;  // So many of its related heroes are shown.

    int32_t Exp = 0;                        // Towards the next level.
    int64_t secretDungeonCooltime = 0;      // When it ends.
    int32_t UncryptedBattlePowerValue = 0;  // Noted by the screen that sorts pets by it.

    // --- Identity

    static std::shared_ptr<QFPetInstance> OfKind(int32_t rscId, int32_t level);  // Nobody's.

    const Pet* RSC() const;
    int32_t ImgId() const;
    const std::string& Name() const;
    const std::string& PetSkillDetail() const;
    QFPetEnum::PET_RARITY Rarity() const;
    QFPetEnum::PET_PURPOSE Purpose() const;

    bool IsOwn() const { return id > 0; }
    bool IsNewPet() const;
    bool IsNewPetCount() const { return IsNewPet(); }
    bool IsRepresent() const;  // One of the player's leader pets.

    void Init();   // Nobody's, and at the first level; its kind stays.
    void Clear();  // The same, and of no kind.
    void Copy(const QFPetInstance* other);

    // --- Level

    int32_t LV() const { return std::max(m_lv, 1); }
    int32_t LV_Uncypher() const { return m_lv; }  // As it was set: below 1 for a pet that is shown without one.
    void SetLV(int32_t level) { m_lv = level; }
    int32_t MaxLV() const;
    int32_t MaxExp() const;  // Of the present level.
    bool IsMax() const;
    float ExpProgressValue() const;

    // The copies that a pet at its highest level has to spare for combinations.
    int32_t ExceedCount() const { return std::max(m_exceed_count, 0); }
    void SetExceedCount(int32_t count) { m_exceed_count = count; }
    bool IsCombinePossible() const;

    // --- The option for all of its owner's heroes of one attribute and class

    QFPetEnum::PET_ATTRIBUTE TargetAttribute() const;
    QFPetEnum::PET_CLASS TargetClass() const;
    QFPetEnum::PET_OPTION_TYPE TargetOptionType() const;
    int32_t TargetOptionValue() const;

    // --- The option for the party that it joins

    QFPetEnum::PET_OPTION_TYPE PartyOptionType() const;
    int32_t PartyOptionPerLV() const;  // In tenths, as is the next.
    int32_t PartyOptionLV1() const;
    int32_t PartyOptionValue() const;
    float GetPetPartySkillValueByType(QFPetEnum::PET_OPTION_TYPE optionType) const;

    // --- Relation skills: each related hero in its party raises the skill by one level

    std::span<const int32_t> RelationSkillIdList() const;
    std::span<const int32_t> RelationUnitRscIdList() const;
    int32_t PetRelationSkillMax() const;
    bool IsRelationUnit(Heroes heroes) const { return CountRelated(heroes) > 0; }
    int32_t GetRelationSkillLvByUnitList(Heroes heroes) const;
    int32_t GetRelationSkillLvByBattleSquad(const BattleSquad* squad) const;
    int32_t RelationSkillIdBySkillLv(int32_t lv) const;
    const AwakenedSkill* GetPetRelationSkillBySkillLevel(int32_t lv) const;

    // --- Texts (QFPetInstanceTexts.cpp)

    std::string ColorName() const;
    Color PetColor() const;  // Of its rarity.
    std::string LvText() const;
    std::string ExpText() const;
    std::string AttributeText() const;
    std::string ClassText() const;
    std::string AllSkillBuffTitleText() const;
    std::string AllSkillBuffText() const;
    std::string PartySkillBuffText() const;
    std::string PartySkillBuffHideText() const;  // With "??" for the value.
    std::string GetPartySkillBuffTitle(bool isLvActive) const;
    std::string GetPartySkillBuffText(bool isLvActive) const;
    static std::string GetSkillLvText(int32_t lv);
    std::string RelationSkillBuffTextBySkillLevel(int32_t lv) const;
    std::string RelationSkillAllText() const;
    std::string RelationSkillAllTextHighlight(int32_t lv) const;

    // --- Replies and the chat. What a JSON object does not name stays.

    void SetJsonData(JSONRef json);
    void GetChatData(CommonChat::PetData& record) const;
    void SetChatData(int32_t rscId, int32_t lv, int32_t exp);
    JSONObject GetJsonChatData() const;
    void SetJsonChatData(JSONRef json);
    void Fields(auto&& f) {  // As a reply names them.
        f("pet_id", id), f("pet_rsc_id", rsc_id), f("level", m_lv), f("experience", Exp);
        f("exceed_count", m_exceed_count), f("date_secret_cooltime", AsDate(secretDungeonCooltime));
    }

    // --- The model

    static GameObject& LoadPet(int32_t imgId);  // Raises a NullReferenceError when it is missing or has no core.
    QFPetActor* CommonCreatePetActor(GameObject* model, QFPetActor::FLIP_TYPE flip,
                                     QFPetActor::PET_SETTING_TYPE settingType);
    QFPetActor* CreatePetActor(QFPetActor::FLIP_TYPE flip, QFPetActor::PET_SETTING_TYPE settingType);

private:
    const Pet& Row() const;  // An empty one in place of none.
    int32_t CountRelated(Heroes heroes) const;

    int32_t m_lv = 1;
    int32_t m_exceed_count = 0;
};

}  // namespace gh
