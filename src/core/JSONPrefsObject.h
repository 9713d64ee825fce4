#pragma once

#include <concepts>
#include <cstdint>
#include <filesystem>
#include <string>
#include <string_view>

#include "engine/text/JSONObject.h"

namespace gh {

// A JSON object that is bound to a file. Without a path, saving and loading do nothing.
class JSONPrefsObject : public JSONObject {
public:
    explicit JSONPrefsObject(std::filesystem::path filePath = {}, bool loadFirst = false);

    // The member's value. An absent member is first added with the default, so that the next save writes it.
    JSONObject& GetPrefField(std::string_view name, JSONObject fallback);
    std::string GetPrefField(std::string_view name, std::convertible_to<std::string_view> auto&& fallback) {
        return GetPrefField(name, JSONObject(std::string_view(fallback))).Str();
    }
    int32_t GetPrefField(std::string_view name, int32_t fallback);
    bool GetPrefField(std::string_view name, std::same_as<bool> auto fallback) {
        return GetPrefField(name, JSONObject(fallback)).Bool();
    }

    // Loading merges the file into this object. A file that is missing or cannot be understood changes nothing;
    // saving over the latter keeps a copy of it (FileUtil::KeepUnreadable).
    void load();
    void save() const;
    // The same with the cipher of the local files; key and vector are hexadecimal.
    void loadSecurity(std::string_view key, std::string_view iv);
    void saveSecurity(std::string_view key, std::string_view iv) const;

    std::filesystem::path filePath;
};

}  // namespace gh
