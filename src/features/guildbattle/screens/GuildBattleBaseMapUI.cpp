/*
 * Holds the bases of the map, scrolls to them and opens the panel for the one that is tapped. Init
 * collects the scroll list and the bases, and the drawing and scrolling rely on it. SetUI then
 * redraws covers, bases and an open panel from the shared guild battle data, for the side that the
 * map names at that moment. How far the enemy's map is uncovered comes from the player's own data,
 * and OpenLockBaseAni lifts further covers one after another. A base is addressed by its battle
 * index, which starts at 1, and kNone means that none is chosen.
 */
#include "features/guildbattle/screens/GuildBattleBaseMapUI.h"

#include <algorithm>

#include "app/Game.h"
#include "data/schema/GuildBattleRows.h"
#include "engine/animation/Animation.h"
#include "engine/controls/ListItem.h"
#include "engine/controls/ScrollList.h"
#include "engine/controls/Sprite.h"
#include "engine/device/Screen.h"
#include "engine/view/Camera.h"
#include "features/guild/GuildDataManager.h"
#include "features/guildbattle/GuildBattleUserDataInfo.h"
#include "features/guildbattle/screens/GuildBattleBaseInfoPopupUI.h"
#include "features/guildbattle/screens/GuildBattleBaseUI.h"
#include "features/guildbattle/screens/GuildBattleMapUIPopupState.h"
#include "features/social/PlayerPhoto.h"
#include "player/UserData.h"
#include "player/UserDataManager.h"
#include "player/UserStat.h"
#include "ui/GameUI.h"
#include "ui/QFSound.h"

namespace gh {
namespace {
namespace bases {

using DetailState = QFGuild::GUILD_BATTLE_DETAIL_STATE;
using Area = GuildBattleBaseMapUI::Area;

// The first area has no cover. The order counts, as OpenLockBaseAni walks through this table and
// opens the nearer area before the farther one.
constexpr std::pair<Area, std::string_view> kCovers[] = {
    {Area::SECOND, "Map/Mover/ListItemContainer/Map_Unlock/UnlockArea2"},
    {Area::THIRD, "Map/Mover/ListItemContainer/Map_Unlock/UnlockArea3"},
};

GuildBattleDataManager& Battle() {
    return GuildDataManager::guildBattleInfo();
}

// The player's own data, which keeps the open area. Not the member Shown, which gives the list of
// bases for the current side. There must be a current user.
GuildBattleUserDataInfo& Shown() {
    return *UserDataManager::CurrentUserData()->guild_battle_user_data_info;
}

// Where the map stands when an area of the enemy's map is the last that is open.
constexpr int32_t FirstOf(Area area) {
    // The second and third area are shown from their first base: at four bases an area, 5 and 9.
    // The first area is shown from base 2.
    constexpr int32_t kFirst = 2, kSecond = 5, kThird = 9;
    return area == Area::FIRST ? kFirst : area == Area::SECOND ? kSecond : kThird;
}

}  // namespace bases
}  // namespace

void GuildBattleBaseMapUI::Init() {
    guildBattleMapScrollList = &map_.Get<ScrollList>("Map");
    // Init may meet a list that is already filled, so the container is appended only once. This
    // comes before the lookups below, which expect the container under Mover.
    if (guildBattleMapScrollList->Count() == 0) guildBattleMapScrollList->Append(map_.Get("Map/ListItemContainer"));
    currentSelectedBase = kNone;
    // Emptied first, or a second Init would list each base twice.
    baseList.clear();
    for (int32_t index = 1; index <= GuildBattleBaseListData::BaseMaxCount(); ++index) {
        auto& base =
            map_.Get<GuildBattleBaseUI>(Format("Map/Mover/ListItemContainer/GuildBase/BasePosition{0}", index));
        // The index is captured as a copy, so each base reports its own number and not the loop's
        // last.
        base.Init(index, [this, index] { OnBase(index); });
        baseList.emplace_back(&base);
    }
    Panel().Init(map_);
    FitToScreen();
}

void GuildBattleBaseMapUI::FitToScreen() const {
    // Does nothing until Init has found the list and while the map has no root.
    if (!guildBattleMapScrollList || !map_.RootObj()) return;
    // Dividing by the root's scale turns world units into the units of the map. With 0.01 world
    // units a pixel and a scale of 0.005, a pixel is 2 units, and a screen 1000 pixels wide makes
    // an area of 2000.
    const float unitsPerPixel = Game::guiCam->WorldUnitsPerPixel() / map_.RootObj()->localScale.x;
    guildBattleMapScrollList->SetViewableArea(Screen::Size() * unitsPerPixel);
    guildBattleMapScrollList->LayOut();
}

// --- Drawing

const GuildBattleBaseListData& GuildBattleBaseMapUI::Shown() const {
    return map_.GuildWarMap == GUILD_BATTLE_MAP_TYPE::ATTACK ? bases::Battle().guild_enemy_info.attackStageList
                                                             : bases::Battle().guild_my_info.defenceStageList;
}

void GuildBattleBaseMapUI::SetUI() {
    const GuildBattleEnemyInfoData& enemy = bases::Battle().guild_enemy_info;
    // An area that has just opened stays closed until that has been presented.
    if (map_.GuildWarMap == GUILD_BATTLE_MAP_TYPE::ATTACK && enemy.IsDataCompleted())
        bases::Shown().IsOpenMap(static_cast<int32_t>(enemy.attackStageList.GetOpenMap()));
    ShowCovers();
    // The ids of all bases are gathered first, so that the photos are asked for in one call.
    std::vector<int64_t> photos;
    for (const Ref<GuildBattleBaseUI>& base : baseList) {
        ShowBase(*base);
        base->AddPhotos(photos);
    }
    UpdateBaseInfo();
    PlayerPhoto::AskFor(std::move(photos));
}

void GuildBattleBaseMapUI::ShowCovers() const {
    const bool isAttack = map_.GuildWarMap == GUILD_BATTLE_MAP_TYPE::ATTACK;
    for (const auto& [area, path] : bases::kCovers) {
        // The guild's own map has no covers. On the enemy's, a cover stays while the open area
        // lies before its own: with the second area open, only the third is covered.
        const bool isClosed = isAttack && bases::Shown().GetOpenMap() < static_cast<int32_t>(area);
        map_.SetActive(path, isClosed);
        if (isClosed) map_.Get<Animation>(path).Play("Guild_WorldMap_lock");
    }
}

void GuildBattleBaseMapUI::ShowBase(GuildBattleBaseUI& base) const {
    base.SetUI(map_.GuildWarMap);
    // The base's SetUI doesn't touch the selection, so the mark is set from currentSelectedBase on
    // every redraw.
    base.SetSelected(base.BattleIndex() == currentSelectedBase);
}

void GuildBattleBaseMapUI::UpdateBaseListToBaseIndex(int32_t battleIndex) const {
    // A closed map or an index without a base is passed over, so callers needn't test for either.
    if (GuildBattleBaseUI* base = map_.IsOpen() ? BaseOf(battleIndex) : nullptr) ShowBase(*base);
}

void GuildBattleBaseMapUI::UpdateThumbnail() const {
    for (const Ref<GuildBattleBaseUI>& base : baseList) base->UpdateThumbnail();
    if (IsBasePartyActive()) Panel().UpdateThumbNail();
}

// Mates who have ended an attack, or are never heard of again.
void GuildBattleBaseMapUI::GameLoop() const {
    GuildBattleEnemyInfoData& enemy = bases::Battle().guild_enemy_info;
    const bool isKnown = enemy.IsKnown() && bases::Battle().IsAttackPossible();
    if (map_.GuildWarMap != GUILD_BATTLE_MAP_TYPE::ATTACK || !isKnown) return;
    for (GuildBattleBaseData& data : enemy.attackStageList.baseList) {
        // Goes on after a hit, since several bases may have news in the same pass. Only those are
        // redrawn, not the whole map.
        if (!data.IsNotiDataUpdate()) continue;
        UpdateBaseListToBaseIndex(data.battle_index);
        enemy.AutoRefreshTimeInit();
        enemy.RefreshTimeInit();
    }
}

// --- Scrolling

GuildBattleBaseUI* GuildBattleBaseMapUI::BaseOf(int32_t battleIndex) const {
    // Gives null for an unknown index, and so for kNone, which no base carries.
    const auto base = std::ranges::find_if(
        baseList, [battleIndex](const Ref<GuildBattleBaseUI>& one) { return one->BattleIndex() == battleIndex; });
    return base == baseList.end() ? nullptr : base->get();
}

int32_t GuildBattleBaseMapUI::FirstBase() const {
    if (map_.GuildWarMap == GUILD_BATTLE_MAP_TYPE::ATTACK)
        return bases::FirstOf(bases::Area{bases::Shown().GetOpenMap()});
    const auto& own = bases::Battle().guild_my_info.defenceStageList.baseList;
    // On the guild's own map this is the base the player defends, or base 2 if they defend none.
    const auto mine = std::ranges::find(own, UserStat::MyStat().Userid, &GuildBattleBaseData::defence_userId);
    return mine == own.end() ? bases::FirstOf(bases::Area::FIRST) : mine->battle_index;
}

void GuildBattleBaseMapUI::MoveToFirst(bool immediately) const {
    SetMapScroll(FirstBase(), immediately);
}

// To the middle of what the panel leaves free.
void GuildBattleBaseMapUI::SetMapScroll(int32_t battleIndex, bool immediately) const {
    const GuildBattleBaseUI* base = BaseOf(battleIndex);
    ScrollList& list = *guildBattleMapScrollList;
    // When the whole map fits the view there is nothing to scroll, and the division below would
    // have no valid divisor.
    if (!base || list.UnviewableLength() <= 0) return;
    const float panelWidth = Panel().Get<Sprite>("Frame").width;
    const float baseX = list.Object().WorldToLocal(base->Object().Position()).x;
    // Scroll positions are fractions of the length out of view. With 1000 units out of view, a
    // position of 0.3, the base at 100 and a panel 400 wide, the result is 0.3 + 300 / 1000 = 0.6.
    // The base then stands 200 left of the middle, half a panel's width.
    const float position = list.ScrollPosition() + (baseX + panelWidth / 2) / list.UnviewableLength();
    // Near either end the base can't reach that place, so the map stops at its edge.
    list.ScrollTo(std::clamp(position, 0.f, 1.f), immediately ? 0 : 1, Easing::OutBack);
}

// --- The chosen base

GuildBattleBaseInfoPopupUI& GuildBattleBaseMapUI::Panel() const {
    return map_.Get<GuildBattleBaseInfoPopupUI>("CommonUI/Popup_BaseInfo");
}

bool GuildBattleBaseMapUI::IsBasePartyActive() const {
    // The root is tested first because Panel searches the map's objects. CloseBaseInfo and
    // UpdateBaseInfo rely on this.
    return map_.RootObj() && Panel().Object().ActiveSelf();
}

void GuildBattleBaseMapUI::CloseBaseInfo() const {
    if (IsBasePartyActive()) Panel().OnClose();
}

void GuildBattleBaseMapUI::UpdateBaseInfo() const {
    if (IsBasePartyActive()) Panel().SetUI();
}

void GuildBattleBaseMapUI::SetCurrentBaseInit() {
    // Without a root the selection stays as it was; the next Init resets it.
    if (!map_.RootObj()) return;
    CloseBaseInfo();
    Select(kNone);
}

void GuildBattleBaseMapUI::Select(int32_t battleIndex) {
    currentSelectedBase = battleIndex;
    for (const Ref<GuildBattleBaseUI>& base : baseList) {
        // One pass both clears the old mark and sets the new one. With kNone no base matches, so
        // all marks go.
        if (base) base->SetSelected(base->BattleIndex() == battleIndex);
    }
}

void GuildBattleBaseMapUI::OnBase(int32_t battleIndex) {
    if (!map_.IsValidGuildBattle() || map_.IsDataLoading()) return;
    if (!bases::Battle().GuildOn(map_.GuildWarMap).IsKnown() || !Shown().GetBaseData(battleIndex))
        return map_.TellUnknown();
    // A closed base is ignored without sound, selection or message, which is why the sound is
    // played only after these tests.
    if (map_.GuildWarMap == GUILD_BATTLE_MAP_TYPE::ATTACK &&
        Shown().GetBaseState(battleIndex) == QFGuild::GUILD_BATTLE_BASE_STATE::LOCK)
        return;
    QFSound::PlaySE(ScreenPart::kChoose);
    Select(battleIndex);
    SetMapScroll(battleIndex, /*immediately=*/false);
    // Without a match the base is still selected and scrolled to, but a panel left open for
    // another base closes and the reason is told.
    const bases::DetailState state = bases::Battle().GuildBattleDetailState(map_.GuildWarMap);
    if (!QFGuild::IsNotMatched(state)) return Panel().Open(battleIndex);
    CloseBaseInfo();
    GameUI::ToastPopupMessegeWithTextID(QFGuild::WhyNotMatched(state));
}

// --- A further area

Routine GuildBattleBaseMapUI::OpenLockBaseAni(Area currentMap, Area nextMap) {
    for (const auto& [area, path] : bases::kCovers) {
        // Takes the areas after currentMap up to and including nextMap: from the first to the
        // third, both covers are lifted in turn. The table is static, so the references into it
        // stay valid while the routine waits.
        if (area <= currentMap || area > nextMap) continue;
        // Not waited for, so the map moves while the cover's clip plays.
        SetMapScroll(bases::FirstOf(area), /*immediately=*/false);
        auto& cover = map_.Get<Animation>(path);
        cover.Play("Guild_WorldMap_Unlock");
        // Hiding the cover any earlier would cut its clip short.
        co_await Until([&cover] { return !cover.IsPlaying(); });
        map_.SetActive(path, false);
        co_await OpenArea(area);
    }
    // Reached even when no cover had to be lifted, so the map goes on in every case.
    GuildBattleMapUIPopupState::GoOnWithCheck();
}

// Base by base.
Routine GuildBattleBaseMapUI::OpenArea(Area area) const {
    constexpr float kPause = 0.3f;
    for (const Ref<GuildBattleBaseUI>& base : baseList) {
        if (!base || base->AreaOf() != area) continue;
        // Redrawn before the clip, so that it plays on the base in its new state.
        ShowBase(*base);
        base->PlayOpening();
        // Spaces out the starts without waiting for a clip to end. The four bases of an area take
        // about 1.2 seconds.
        co_await Seconds(kPause);
    }
}

}  // namespace gh
