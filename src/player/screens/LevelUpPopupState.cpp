#include "player/screens/LevelUpPopupState.h"

#include <algorithm>
#include <array>
#include <initializer_list>
#include <utility>
#include <vector>

#include "app/ContentsManager.h"
#include "app/Game.h"
#include "battle/loop/BattleSpeed.h"
#include "core/UtilText.h"
#include "core/UtilUI.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "data/schema/PlayerRows.h"
#include "engine/animation/Animation.h"
#include "engine/animation/ParticleSystem.h"
#include "engine/controls/SpriteText.h"
#include "engine/device/Application.h"
#include "engine/input/Input.h"
#include "engine/scene/Template.h"
#include "engine/text/Strings.h"
#include "engine/words/Says.h"
#include "features/guides/NoticeGuideManager.h"
#include "features/guides/screens/BeginnerGraduationPopupState.h"
#include "net/QFNetwork.h"
#include "net/QFServerManager.h"
#include "platform/AdTrackManager.h"
#include "player/UserStat.h"
#include "player/requests/QFReqWriteAppstoreReview.h"
#include "ui/GameUI.h"
#include "ui/QFSound.h"
#include "ui/widgets/ZORIconCreater.h"

namespace gh {
namespace {

const PopupClass<LevelUpPopupState> registered("Popup_LevelUp");

constexpr int32_t kReviewLevel = 5;
constexpr float kReviewDelay = 1;

constexpr size_t kLinesOfGroup = 4, kLinesOfPreview = 3;
constexpr float kTitleDelay = 0.5f, kDelayPerLine = 0.08f;
constexpr Vector2 iconSize{94, 94};

struct Clips {
    std::string_view opening, loop;
};

// By the number of lines, from one on.
constexpr std::array<Clips, kLinesOfGroup> kClips{{
    {"UserLevelUP_ON_reward1", "UserLevelUP_Loop_reward1"},
    {"UserLevelUP_ON_reward2", "UserLevelUP_Loop_reward2"},
    {"UserLevelUP_ON_reward3", "UserLevelUP_Loop_reward3"},
    {"UserLevelUP_ON_reward4", "UserLevelUP_Loop_reward4"},
}};

// The icons of the reward item, by img_id.
constexpr auto str_ContentsType = std::to_array<std::string_view>({
    "",
    "1_AP",
    "2_ExploreNew",
    "3_Secret",
    "4_Tower",
    "5_Arena",
    "6_Explore",
    "7_JewelDungeon",
    "8_EquipDungeon",
    "9_BossRaid",
    "10_Artifact",
    "11_Blackmarket",
    "12_Honor",
    "1_AP",
    "14_SkyCastle",
    "15_PetDungeon",
    "16_RuneDungeon",
    "17_AdvanceDungeon",
    "18_BlackMarketSlotOpenable",
    "19_CardMaker",
    "20_WorldRaid",
});

constexpr LevelContents kEnergyLine{.content_id = 13, .img_id = 13};

struct Feature {
    int32_t content_id;
    std::string_view textKey;
    std::string_view atlasIcon = {};  // Of the achievement atlas.
};

constexpr Feature kFeatures[] = {
    {1, "LevelUpPopupState_MaxStamina"},
    {2, "LevelUpPopupState_ExploreNewArea"},
    {3, "LevelUpPopupState_SecretDungeon", "7201"},
    {4, "LevelUpPopupState_TreasureTower", "8201"},
    {5, "LevelUpPopupState_Arena", "9101"},
    {6, "LevelUpPopupState_Explore"},
    {7, "LevelUpPopupState_JewelDungeon", "20011"},
    {8, "LevelUpPopupState_AcientDungeon", "20010"},
    {9, "LevelUpPopupState_BossRaid", "10101"},
    {10, "LevelUpPopupState_Artifact"},
    {11, "LevelUpPopupState_Blackmarket", "1401"},
    {12, "LevelUpPopupState_Pointshop"},
    {15, "LevelUpPopupState_PetDungeon", "40010"},
    {16, "LevelUpPopupState_RuneDungeon", "50101"},
    {17, "LevelUpPopupState_AdvanceDungeon", "114"},
    {18, "LevelUpPopupState_BlackmarketSlotOpenable", "1401"},
    {19, "LevelUpPopupState_Card", "116"},
    {20, "LevelUpPopupState_WorldRaid", "10301"},
};

int32_t Level() {
    return UserStat::MyStat().Level();
}

const UserLevelContents* RowOf(int32_t level) {
    return Game::RSC().user_level_contents->GetUserLevelContents(level);
}

const UserLevelContents* FirstRowAbove(int32_t level) {
    while (level < Game::RSC().general->user_max_lv) {
        if (const UserLevelContents* row = RowOf(++level)) return row;
    }
    return nullptr;
}

// The village has offers for these levels, and makes them when the player comes back.
void NoteMilestones(int32_t level) {
    const auto isAmong = [level](std::initializer_list<int32_t> levels) {
        return std::ranges::count(levels, level) > 0;
    };
    Game::isFirstReachLevel3_20 |= isAmong({3, 10, 15, 19});
    Game::isFirstReachLevel20_40 |= isAmong({20, 25, 30, 35, 39});
    Game::isFirstReachLevel40_80 |= isAmong({40, 50, 60, 70, 90});
    Game::isFirstReachLevel10 |= level == Game::RSC().general->two_year_anniversary_event_limit;
}

// The popup may be gone by then.
void UnfoldAfter(float seconds, GameObject& object) {
    object.localScale = {1, 0, 1};
    GameUI::DelayedAction(
        [folded = Ref<GameObject>(&object)] {
            if (!folded) return;
            folded->localScale = Vector3::One();
            if (auto* animation = folded->GetComponent<Animation>()) animation->Play();
        },
        seconds);
}

// None for an img_id without an icon.
GameObject* ShowIcon(GameObject& item, int32_t img_id) {
    if (img_id <= 0 || img_id >= std::ssize(str_ContentsType)) return nullptr;
    GameObject* icon = item.Find(str_ContentsType[img_id]);
    if (icon) icon->SetActive(true);
    return icon;
}

std::string InWords(const GameObject& group) {
    std::vector<std::string> lines;
    for (const SpriteText* text : group.GetComponentsInChildren<SpriteText>()) lines.push_back(text->PlainText());
    const std::string title = lines.front();
    lines.erase(lines.begin());
    return title + ": " + Strings::Join(lines, ", ");
}

void AskForReview() {
    GameUI::OpenMessageTwoButtonPopupWithTextID("Common_Notice", "Common_AppstoreReview", "Common_No", "Common_Yes",
                                                [] {
                                                    Application::OpenURL(QFNetwork::AppStoreReviewURL());
                                                    QFNetwork::RequestPacket<QFReqWriteAppstoreReview>();
                                                });
}

}  // namespace

void LevelUpPopupState::OpenPopup(std::function<void()> callback) {
    Game::Push<LevelUpPopupState>(std::move(callback));
    QFSound::PlaySE("PopUpLevelUp");
    NoteMilestones(Level());
    AdTrackManager::SendAdTrackEventLevelUp();
    NoticeGuideManager::EnqueueNoticeGuideAndSendPacketOnLevelupPackage();
}

void LevelUpPopupState::Start() {
    SetText("02Frame/01Text_UserLevel", std::to_string(Level()));
    if (BattleSpeed::IsRepeating()) SetTextById("Text_Touch", "LevelUpPopupState_RepeatEnds");
    PlayParticles();
    PlayOpening(ShowRewardGroups());
}

void LevelUpPopupState::InputListener() {
    if (Input::PrimaryWentUp() && !IsOpening()) Close();
}

void LevelUpPopupState::End() {
    RootObj()->SetActive(false);
    if (Level() == kReviewLevel) GameUI::DelayedAction(AskForReview, kReviewDelay);

    std::function<void()> callback = std::exchange(given, {});
    if (BeginnerGraduationPopupState::IsReward()) {
        BeginnerGraduationPopupState::OnOpen();
        Game::Popup<BeginnerGraduationPopupState>().SetCallbackAction(std::move(callback));
    } else if (callback) {
        callback();
    }
}

void LevelUpPopupState::PlayParticles() const {
    const bool regional = QFServerManager::IsChinaServerAndLanguage();
    for (const std::string plain : {"particle_center_once", "particle_center_loop"}) {
        const std::string vorad = plain + "_vorad";
        SetActive(regional ? plain : vorad, false);
        if (auto* burst = Find<ParticleSystem>(regional ? vorad : plain)) {
            burst->Stop();
            burst->Clear();
            burst->Play();
        }
    }
}

// The present level stands alone in the middle, or to the left of the next one that unlocks anything.
size_t LevelUpPopupState::ShowRewardGroups() const {
    const UserLevelContents* current = RowOf(Level());
    const UserLevelContents* next = FirstRowAbove(Level());
    SetActive("Reward/0", current && !next);
    SetActive("Reward/1", next != nullptr);
    SetActive("Reward/2", next != nullptr);

    if (current || next) SetUserLevelContentsUI(Get(next ? "Reward/1" : "Reward/0"), current);
    if (next) SetUserLevelContentsUI(Get("Reward/2"), next);
    return std::max(1 + (current ? current->contents.size() : 0), next ? next->contents.size() : 0);
}

void LevelUpPopupState::PlayOpening(size_t lines) const {
    auto* animation = RootObj()->GetComponent<Animation>();
    if (!animation || lines > kClips.size()) return;
    animation->Play(kClips[lines - 1].opening);
    animation->PlayQueued(kClips[lines - 1].loop);
}

bool LevelUpPopupState::IsOpening() const {
    const auto* animation = RootObj()->GetComponent<Animation>();
    return animation &&
           std::ranges::any_of(kClips, [&](const Clips& clips) { return animation->IsPlaying(clips.opening); });
}

void LevelUpPopupState::SetUserLevelContentsUI(GameObject& group, const UserLevelContents* row) {
    std::vector<LevelContents> rewards = row ? row->contents : std::vector<LevelContents>{};
    if (row && row->lv != Level()) {
        Util::SetUITextById(&group, "TITLE/TEXT_RewardTitle", "LevelUpPopupState_InfoText2", row->lv);
        rewards.resize(std::min(rewards.size(), kLinesOfPreview));
    } else {
        Util::SetUITextById(&group, "TITLE/TEXT_RewardTitle", "LevelUpPopupState_InfoText1");
        rewards.insert(rewards.begin(), kEnergyLine);
    }

    UnfoldAfter(kTitleDelay, group.Get("TITLE"));
    for (size_t number = 1; number <= kLinesOfGroup; ++number) {
        GameObject& line = group.Get("REWARD" + std::to_string(number));
        line.SetActive(number <= rewards.size());
        if (!line.ActiveSelf()) continue;
        AddReward(line, rewards[number - 1]);
        UnfoldAfter(kTitleDelay + kDelayPerLine * static_cast<float>(number), line);
    }
    Says::On(group, InWords(group));
}

void LevelUpPopupState::AddReward(GameObject& line, const LevelContents& contents) {
    const auto item = ContentsManager::Load<Template>("Prefabs/DungeonStageClear_RewardItem");
    const GameObject* icon = item ? ShowIcon(item->Instantiate(&line.Get("Frame")), contents.img_id) : nullptr;

    if (contents.content_id == kEnergyLine.content_id) {
        const int32_t limit = UserStat::MyStat().EnergyDefaultLimit();
        return Util::SetUITextByText(&line, "TEXT",
                                     Util::GetStringByBuilder(LocalizedText::Get("Common_Energy"), " + ", limit));
    }
    const Feature* feature = std::ranges::find(kFeatures, contents.content_id, &Feature::content_id);
    if (feature == std::end(kFeatures)) return;
    Util::SetUITextById(&line, "TEXT", feature->textKey);
    if (icon && !feature->atlasIcon.empty()) {
        ZORIconCreater::SetForcedZORIcon(ZORIconCreater::ACHIEVEMENT, icon->Find("Image"), feature->atlasIcon,
                                         iconSize.x, iconSize.y);
    }
}

}  // namespace gh
