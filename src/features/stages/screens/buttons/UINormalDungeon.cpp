/*
 * Fills a story button with the stars, the reward preview and the colours of its dungeon, and
 * links it to the map's stage list. Since one button serves several difficulties, Init can bind it
 * anew, and ShowDifficulty therefore sets the parts of all the looks and not just those of the
 * current one. Opening closes the map's rewards before the stage list comes up, and closing also
 * shuts the button's own preview. The stars are counted from the dungeon whenever they are needed.
 */
#include "features/stages/screens/buttons/UINormalDungeon.h"

#include "app/Game.h"
#include "engine/controls/Sprite.h"
#include "engine/controls/SpriteText.h"
#include "engine/scene/ComponentKind.h"
#include "engine/words/Headed.h"
#include "features/stages/StoryPlace.h"
#include "features/stages/screens/UIDungeonClearReward.h"
#include "features/stages/screens/WorldMapUIPopupState.h"
#include "ui/AlignCenterObjects.h"
#include "ui/LocalizedText.h"

namespace gh {
namespace {

const TemplateComponent<UINormalDungeon> registered("UINormalDungeon");

constexpr Color Rgb(float red, float green, float blue) {
    return {red / 255, green / 255, blue / 255, 1};
}

// The number and the icon are names of children in the title's icon group; an empty icon means
// that the difficulty has none.
struct TitleLook {
    DungeonDifficult difficulty;
    Color name, plate;
    std::string_view number, icon;
};

constexpr TitleLook kTitleLooks[] = {
    {DungeonDifficult::Normal, Rgb(0, 0, 0), Rgb(255, 255, 255), "Number_Normal", ""},
    {DungeonDifficult::Hard, Rgb(26, 46, 100), Rgb(195, 222, 255), "Number_Hard", "Icon_Hard"},
    {DungeonDifficult::Hell, Rgb(82, 39, 43), Rgb(255, 212, 212), "Number_Hell", "Icon_Hell"},
};

}  // namespace

UINormalDungeon* UINormalDungeon::At(StoryPlace place) {
    return Of<UINormalDungeon>(DUNGEON_CATEGORY::NORMAL, place.Index());
}

void UINormalDungeon::Init(gh::Dungeon& dungeon) {
    // Must come first: Dungeon() is null before it, and the steps below read the dungeon.
    UIDungeon::Init(dungeon);
    dungeonClearReward().Init();
    Get<Headed>("DungeonClearRewardPreview").heading = "For clearing " + dungeon.field_name;
    ShowStars();
    ShowDifficulty();
    // Aligned again, because the difficulty's icon may have appeared or gone since the base
    // aligned the title.
    AlignTitle();
}

UIDungeonClearReward& UINormalDungeon::dungeonClearReward() const {
    return Get<UIDungeonClearReward>("DungeonClearRewardPreview");
}

void UINormalDungeon::OpenClearReward() const {
    dungeonClearReward().OnOpen(Dungeon()->dungeon_id, Dungeon()->Rewarded);
}

std::string UINormalDungeon::WhyLocked() const {
    // The message names the dungeon that comes before this one in the story. Where there is none,
    // the name stays empty.
    const gh::Dungeon* previous = StoryPlace::Of(Dungeon()->dungeon_id).Previous().Row();
    return LocalizedText::Get("Common_GuideNeedStateClear", previous ? previous->field_name : "");
}

std::string UINormalDungeon::Standing() const {
    return Stars().Text() + " stars";
}

void UINormalDungeon::OpenUI() {
    auto& map = Game::Popup<WorldMapUIPopupState>();
    map.CloseRewards();
    map.OpenNormalDungeon(*this);
}

void UINormalDungeon::CloseUI() {
    // Selecting may have moved the map beyond its ends to make room beside the stage list; this
    // brings it back.
    Game::Popup<WorldMapUIPopupState>().MoveViewableBorder();
    dungeonClearReward().OnClose();
}

StarCount UINormalDungeon::Stars() const {
    StarCount stars;
    stars.Add(*Dungeon());
    return stars;
}

void UINormalDungeon::ShowStars() const {
    const StarCount stars = Stars();
    SetText("PerfectClearInfo/Text_TotalStar", stars.Text());
    // Exactly one of the two texts is shown, so the group is aligned after the switch.
    SetActive("PerfectClearInfo/Text_ClearAll", stars.IsComplete());
    SetActive("PerfectClearInfo/Text_TotalStar", !stars.IsComplete());
    Get<AlignCenterObjects>("PerfectClearInfo").UpdatePosition(AlignCenterObjects::HideType::All);
}

void UINormalDungeon::ShowDifficulty() const {
    const GameObject& icons = Get("Title/Title/Icon");
    for (const TitleLook& look : kTitleLooks) {
        // The look follows the map's currentDifficult and not the dungeon, so that field must be
        // set before Init. With None no row matches: the numbers shrink, the icons go off and the
        // colours stay as they were.
        const bool isShown = look.difficulty == Game::Popup<WorldMapUIPopupState>().currentDifficult;
        if (GameObject* number = icons.FindOptional(look.number))
            number->localScale = isShown ? Vector3::One() : Vector3{0.01f, 0.01f, 1};
        if (GameObject* icon = look.icon.empty() ? nullptr : icons.FindOptional(look.icon)) icon->SetActive(isShown);
        if (!isShown) continue;

        if (auto* plate = Object().FindOptional<Sprite>("Title/Title")) plate->color = look.plate;
        Get("Title/Title/Text_DungeonName").ForEachInChildren<SpriteText>([&](SpriteText& name) {
            name.color = look.name;
        });
    }
}

}  // namespace gh
