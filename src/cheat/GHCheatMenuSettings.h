/*
 * Describes a settings record whose structs can list their own members. Each Fields method hands
 * the members, paired with their keys, to whatever visitor it is given, such as a JSON reader. A
 * new member needs its place in Fields as well, or no visitor will ever see it. The pages share
 * one template and differ only in the type of their entries, which are found again by comparing
 * their values.
 */
#pragma once

#include <algorithm>
#include <string>
#include <vector>

namespace gh {

// An entry of the menu settings.
struct GHC_LobbyMain {
    bool IsConsumable = false, IsOpen = false;
    std::string name = "New Items Name", id, IOSId, AndroidId, WP8Id, _price;

    // Compares every member, and Page::Remove goes by it: two entries with the same id but another
    // _price are different.
    bool operator==(const GHC_LobbyMain&) const = default;
    // The visitor is called as f(key, member) and gets the member itself, so it can fill it as
    // well as read it.
    void Fields(auto&& f) {
        f("IsConsumable", IsConsumable), f("IsOpen", IsOpen), f("name", name), f("id", id);
        f("IOSId", IOSId), f("AndroidId", AndroidId), f("WP8Id", WP8Id), f("_price", _price);
    }
};

struct GHC_Entry : GHC_LobbyMain {
    std::string value;

    // The inherited members count too, so two entries with the same value but another name are not
    // equal.
    bool operator==(const GHC_Entry&) const = default;
    // The base hands its members to the same visitor first, so value stands beside them on one
    // level, not around a nested object.
    void Fields(auto&& f) { GHC_LobbyMain::Fields(f), f("value", value); }
};

// What an editor keeps of the developers' menus, in the resource "Glimmerhold Cheat": the entries of each page, and
// which of the editor's own sections are unfolded. The game itself reads none of it.
struct GHCheatMenuSettings {
    template <class Entry>
    struct Page {
        std::vector<Entry> entries;

        // Goes to the end, and an entry equal to one that is already there is kept as a second
        // one.
        void Add(Entry entry) { entries.push_back(std::move(entry)); }
        void Remove(const Entry& entry) {  // The first like it.
            const auto found = std::ranges::find(entries, entry);
            // With A, B, A, removing A leaves B, A. An entry that is not there changes nothing.
            if (found != entries.end()) entries.erase(found);
        }
    };

    static GHCheatMenuSettings& Instance();  // A blank one without that resource.

    Page<GHC_LobbyMain> InLobbyMain;
    Page<GHC_Entry> InBlackMarket, InRelics, InHeroExplore, InBoss, InSummon, InStore, InHeroManage, InAchievements,
        InWorldMap, InSecretDungeon, InGame;

    // --- The sections
    bool IsInAppSettingsOpen = false, IsInAppSettingsPlatfromsOpen = true, IsInAppSettingsProductsOpen = true;
    // The initial values differ from section to section; they are what a blank record shows.
    bool IsCameraAndGallerySettingsOpen = true, IsCameraAndGalleryAndroidSettingsOpen = false;
    bool IsCameraAndGalleryIOSSettingsOpen = false, IsLPSettingsOpen = true, IsLP_Android_SettingsOpen = false;
    bool IsLP_IOS_SettingsOpen = false, ThirdPartyParams_SettingsOpen = false, IsaAdvertisementSettingsOpen = true;
    bool AdIOSSettings = false, AdAndroidSettings = false, AdWp8Settings = false, IsGameServiceOpen = true;
    bool IsLeaderBoardsOpen = false, IsMoreActionsOpen = true, IsMoreSettingsOpen = true, IsLobbyMainOpen = false;
    bool IsBlackMarketOpen = false, IsRelicsOpen = false, IsHeroExploreOpen = false, IsBossOpen = false;
    bool IsSummonOpen = false, IsStoreOpen = false, IsHeroManageOpen = false, IsAchievementsOpen = false;
    bool IsWorldMapOpen = false, IsSecretDungeonOpen = false, IsInGameOpen = false, IsLobbyMainCenterOpen = false;

    // A page is visited as its bare list of entries, so its key leads straight to the list,
    // without a level for the page in between. The keys repeat the spelling of the members to the
    // letter, as in IsInAppSettingsPlatfromsOpen; changing one would cut it off from data that was
    // stored under the old key.
    void Fields(auto&& f) {
        f("InLobbyMain", InLobbyMain.entries), f("InBlackMarket", InBlackMarket.entries);
        f("InRelics", InRelics.entries), f("InHeroExplore", InHeroExplore.entries), f("InBoss", InBoss.entries);
        f("InSummon", InSummon.entries), f("InStore", InStore.entries), f("InHeroManage", InHeroManage.entries);
        f("InAchievements", InAchievements.entries), f("InWorldMap", InWorldMap.entries);
        f("InSecretDungeon", InSecretDungeon.entries), f("InGame", InGame.entries);
        f("IsInAppSettingsOpen", IsInAppSettingsOpen);
        f("IsInAppSettingsPlatfromsOpen", IsInAppSettingsPlatfromsOpen);
        f("IsInAppSettingsProductsOpen", IsInAppSettingsProductsOpen);
        f("IsCameraAndGallerySettingsOpen", IsCameraAndGallerySettingsOpen);
        f("IsCameraAndGalleryAndroidSettingsOpen", IsCameraAndGalleryAndroidSettingsOpen);
        f("IsCameraAndGalleryIOSSettingsOpen", IsCameraAndGalleryIOSSettingsOpen);
        f("IsLPSettingsOpen", IsLPSettingsOpen), f("IsLP_Android_SettingsOpen", IsLP_Android_SettingsOpen);
        f("IsLP_IOS_SettingsOpen", IsLP_IOS_SettingsOpen);
        f("ThirdPartyParams_SettingsOpen", ThirdPartyParams_SettingsOpen);
        f("IsaAdvertisementSettingsOpen", IsaAdvertisementSettingsOpen), f("AdIOSSettings", AdIOSSettings);
        f("AdAndroidSettings", AdAndroidSettings), f("AdWp8Settings", AdWp8Settings);
        f("IsGameServiceOpen", IsGameServiceOpen), f("IsLeaderBoardsOpen", IsLeaderBoardsOpen);
        f("IsMoreActionsOpen", IsMoreActionsOpen), f("IsMoreSettingsOpen", IsMoreSettingsOpen);
        f("IsLobbyMainOpen", IsLobbyMainOpen), f("IsBlackMarketOpen", IsBlackMarketOpen);
        f("IsRelicsOpen", IsRelicsOpen), f("IsHeroExploreOpen", IsHeroExploreOpen), f("IsBossOpen", IsBossOpen);
        f("IsSummonOpen", IsSummonOpen), f("IsStoreOpen", IsStoreOpen), f("IsHeroManageOpen", IsHeroManageOpen);
        f("IsAchievementsOpen", IsAchievementsOpen), f("IsWorldMapOpen", IsWorldMapOpen);
        f("IsSecretDungeonOpen", IsSecretDungeonOpen), f("IsInGameOpen", IsInGameOpen);
        f("IsLobbyMainCenterOpen", IsLobbyMainCenterOpen);
    }
};

}  // namespace gh
