#pragma once

#include <cstdint>
#include <string>
#include <string_view>

// Texts and whole numbers by key that outlast a restart. Every change is written to the data folder at once;
// a run without a data folder keeps them in memory. The session key is among them, so the file is enciphered with a
// key made on this device, and only the user can read either.
namespace gh::StoredPreferences {

// A key that is absent, or holds the other kind, answers the fallback.
std::string GetString(std::string_view key, std::string_view fallback = {});
int32_t GetInt(std::string_view key, int32_t fallback = 0);
bool HasKey(std::string_view key);

// A change that cannot be written is logged, holds for this run and goes out with the next change or Save.
void SetString(std::string_view key, std::string_view value);
void SetInt(std::string_view key, int32_t value);
void DeleteKey(std::string_view key);
// Answers whether the file is up to date.
bool Save();
// Saves, and answers whether the next run will find this value, whatever has become of the other changes.
bool IsKept(std::string_view key);
// Answers true, once, when this run found the file damaged and began without its values.
bool TakeLoss();

}  // namespace gh::StoredPreferences
