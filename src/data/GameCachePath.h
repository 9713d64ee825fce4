#pragma once

#include <string>
#include <string_view>

namespace gh {

// The client's files in the phone's internal storage.
class GameCachePath {
public:
    static constexpr std::string_view GameCachePath_CommonData_File = "/GhCD.dat";            // device preferences
    static constexpr std::string_view GameCachePath_UserData_File = "/GhUD.dat";              // account preferences
    static constexpr std::string_view GameCachePath_TextureInfoData_File = "/GhTexture.dat";  // downloaded images
    static constexpr std::string_view GameCachePath_RSCData_File = "/GhRSC.dat";              // static data
    static constexpr std::string_view GameCachePath_RSCVersionInfo_File = "/GhRSCVI.dat";
    static constexpr std::string_view GameCachePath_DungeonState_File = "/GhDS.dat";
    static constexpr std::string_view GameCachePath_BackwardCompatibility_File = "/GhBC.dat";  // request version bits
    static constexpr std::string_view GameCachePath_NewEquipment_File = "/GhNew.dat";          // new-item marks
    static constexpr std::string_view GameCachePath_PetFileInfo_File = "/GHPetFile.dat";

    static std::string GameCachePath_CommonData() { return InStorage(GameCachePath_CommonData_File); }
    static std::string GameCachePath_UserData() { return InStorage(GameCachePath_UserData_File); }
    static std::string GameCachePath_TextureInfoData() { return InStorage(GameCachePath_TextureInfoData_File); }
    static std::string GameCachePath_RSCData() { return InStorage(GameCachePath_RSCData_File); }
    static std::string GameCachePath_RSCVersionInfo() { return InStorage(GameCachePath_RSCVersionInfo_File); }
    static std::string GameDataPath_DungeonState() { return InStorage(GameCachePath_DungeonState_File); }
    static std::string GameDataPath_BackwardCompatibility() {
        return InStorage(GameCachePath_BackwardCompatibility_File);
    }
    static std::string GameDataPath_NewEquipmentData() { return InStorage(GameCachePath_NewEquipment_File); }
    static std::string GameDataPath_PetFileInfo() { return InStorage(GameCachePath_PetFileInfo_File); }

    // A player's own file in that folder. The words that tell whose it is are enciphered in its name.
    static std::string OfPlayer(std::string_view folder, std::string_view whose);

private:
    static std::string InStorage(std::string_view file);
};

}  // namespace gh
