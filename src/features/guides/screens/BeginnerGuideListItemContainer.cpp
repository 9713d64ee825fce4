#include "features/guides/screens/BeginnerGuideListItemContainer.h"

#include <algorithm>
#include <iterator>
#include <string>
#include <utility>

#include "features/guides/BeginnerGuideInstance.h"
#include "features/guides/GuideQuestInstance.h"
#include "features/tutorials/TutorialManager.h"
#include "ui/widgets/GoodsPicture.h"

namespace gh {
namespace {

using ButtonState = BeginnerGuideListItemContainer::ButtonState;

// In the order of the states.
constexpr std::string_view kCaptions[] = {"guide_quest_LockedButton", "guide_quest_ShortcutButton",
                                          "guide_quest_CollectButton", "guide_quest_CompleteButton"};

using Quest = GuideQuest::QUEST_TYPE;
using Help = HelpMenu;

constexpr std::pair<Quest, Help> kHelpPages[] = {
    {Quest::EQUIPMENT_POWERUP, Help::Equip_PowerUp},
    {Quest::UNIT_POWERUP, Help::Hero_PowerUp},
    {Quest::OPEN_UNIT_SKILL_WITH_JEWEL, Help::Skill_Trait},
    {Quest::TREASURE_TOWER_10FLOOR_CLEAR, Help::TreasureTower_Info},
    {Quest::SET_PARTY_FOR_ARENA_DEFENCE, Help::Arena_DefSetting},
    {Quest::PVP_COMPLETE, Help::Arena_Info},
    {Quest::GOT_LEVEL2_JEWEL_AT_JEWEL_DUNGEON, Help::JewelDungeon_Info},
    {Quest::GOT_LEVEL4_JEWEL_AT_JEWEL_POWERUP, Help::Jewel_PowerUp},
    {Quest::REWARD_FOR_UNIT_MASTER, Help::Hero_Master},
    {Quest::UNIT_EVOLUTION, Help::Hero_Evolve},
    {Quest::EVOLUTION_FOR_6STAR_UNIT, Help::Hero_Evolve},
    {Quest::GOT_LEVEL2_EQUIPMENT_AT_EQUIP_DUNGEON, Help::AcientDungeon_Info},
    {Quest::BOSSRAID_COMPLETE, Help::BossRaid_Info},
    {Quest::JOIN_GUILD, Help::Guild_Info},
    {Quest::UNIT_SKILL_POWERUP, Help::Skill_Awaken},
    {Quest::UNIT_TRANSCEND, Help::Hero_Trance},
};

// The server may have opened a quest whose dungeon is still closed to the player.
bool IsFeatureClosed(const IGuideInstance& quest) {
    const auto* beginner = dynamic_cast<const BeginnerGuideInstance*>(&quest);
    if (!beginner) return false;
    switch (beginner->RSC()->Category()) {
        case BeginnerQuest::CATEGORY::JewelDungeon:
            return !TutorialManager::IsStartLevelReached(TutorialType::JewelDungeon);
        case BeginnerQuest::CATEGORY::EquipmentDungeon:
            return !TutorialManager::IsStartLevelReached(TutorialType::EquipmentDungeon);
        default: return false;
    }
}

}  // namespace

ButtonState BeginnerGuideListItemContainer::StateOf(const IGuideInstance& quest) {
    if (quest.locked == IGuideInstance::kLocked || IsFeatureClosed(quest)) return ButtonState::Locked;
    if (quest.rewarded == 1) return ButtonState::Complete;
    return quest.Rewardable() ? ButtonState::Rewardable : ButtonState::Playing;
}

std::optional<Help> BeginnerGuideListItemContainer::HelpPageOf(const IGuideInstance& quest) {
    const auto* guide = dynamic_cast<const GuideQuestInstance*>(&quest);
    if (!guide) return {};
    const auto* page = std::ranges::find(kHelpPages, guide->RSC()->QuestType(), &std::pair<Quest, Help>::first);
    return page == std::end(kHelpPages) ? std::nullopt : std::optional(page->second);
}

void BeginnerGuideListItemContainer::Show(const std::shared_ptr<IGuideInstance>& quest) {
    SetText("05Number/Text_Num", std::to_string(quest->number));
    SetText("01QuestTitle/Text_title", Format("{0}\n({1}/{2})", quest->Name(), quest->do_cnt, quest->Count()));

    const auto rewards = quest->Rewards();
    for (size_t place = 0; place < std::size(kRewards); ++place) {
        SetActive(kRewards[place], place < rewards.size());
        if (place >= rewards.size()) continue;
        const QFGoodsTypeInstance& reward = rewards[place];
        const ObjectPart slot(Get(kRewards[place]));
        GoodsPicture::On(*slot.RootObj()).ShowPlain(reward.GoodsType, reward.GoodsRSCID);
        slot.SetText("RewardQty", reward.GoodsQty > 1 ? Format("x{0}", reward.GoodsQty) : "");
    }

    const ButtonState state = StateOf(*quest);
    SetTextById("04Button/Button_On/Text", kCaptions[static_cast<size_t>(state)]);
    SetActive("04Button/Button_On/Locked_Icon", state == ButtonState::Locked);
    SetActive("04Button/Complete", state == ButtonState::Complete);
    SetActive("04Button/Dark", state == ButtonState::Locked || state == ButtonState::Complete);
    SetActive("04Button/Reward", state == ButtonState::Rewardable);
    SetActive("03HelpButton/HelpButton", !dynamic_cast<const GuideQuestInstance*>(quest.get()) || HelpPageOf(*quest));
}

}  // namespace gh
