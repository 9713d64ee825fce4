#include "features/guides/screens/BeginnerGuideListItemContainer.h"

#include <algorithm>
#include <iterator>
#include <string>
#include <utility>

#include "features/guides/BeginnerGuideInstance.h"
#include "features/guides/GuideQuestInstance.h"
#include "features/tutorials/TutorialManager.h"
#include "ui/widgets/GoodsLine.h"

namespace gh {
namespace {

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

// The dungeon that a quest is about, which opens with its tutorial.
TutorialType OpenerOf(const IGuideInstance& quest) {
    const auto* beginner = dynamic_cast<const BeginnerGuideInstance*>(&quest);
    if (!beginner) return {};
    switch (beginner->RSC()->Category()) {
        case BeginnerQuest::CATEGORY::JewelDungeon: return TutorialType::JewelDungeon;
        case BeginnerQuest::CATEGORY::EquipmentDungeon: return TutorialType::EquipmentDungeon;
        default: return {};
    }
}

// The server may have opened a quest whose dungeon is still closed to the player.
std::string WhyLocked(const IGuideInstance& quest) {
    const TutorialType opener = OpenerOf(quest);
    if (opener != TutorialType{} && !TutorialManager::IsStartLevelReached(opener))
        return LocalizedText::Get("BeginnerGuidePanel_CannotStartMissionByUserLevel",
                                  TutorialManager::GetStartLevel(opener));
    return quest.locked == IGuideInstance::kLocked ? LocalizedText::Get("GuideQuestListItemContainer_LockedQuest") : "";
}

}  // namespace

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
        Get<GoodsLine>(kRewards[place]).Show(reward);
        SetActive(Format("{0}/Amount", kRewards[place]), reward.GoodsQty > 1);
    }

    const std::string whyLocked = WhyLocked(*quest);
    const bool isComplete = whyLocked.empty() && quest->rewarded == 1;
    SetActive("04Button/Complete", isComplete);
    SetActive("04Button/Button_On", !isComplete);
    SetTextById("04Button/Button_On/Text", !whyLocked.empty()    ? "guide_quest_LockedButton"
                                           : quest->Rewardable() ? "guide_quest_CollectButton"
                                                                 : "guide_quest_ShortcutButton");
    CloseFor("04Button/Button_On", whyLocked);
    SetActive("04Button/Reward", whyLocked.empty() && quest->IsClaimable());
    SetActive("03HelpButton/HelpButton", !dynamic_cast<const GuideQuestInstance*>(quest.get()) || HelpPageOf(*quest));
}

}  // namespace gh
