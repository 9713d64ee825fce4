#include "net/PacketSecurity.h"

#include <algorithm>

#include "engine/codes/Base64.h"

namespace gh {

std::string PacketSecurity::Encrypt(std::string_view plainText, std::string_view key) {
    return Base64::Encode(Encrypt(AsBytes(plainText), GetRijndaelManaged(key)));
}

std::optional<std::string> PacketSecurity::Decrypt(std::string_view encryptedText, std::string_view key) {
    const auto encrypted = Base64::TryDecode(encryptedText);
    if (!encrypted) return std::nullopt;
    const auto plain = Decrypt(*encrypted, GetRijndaelManaged(key));
    if (!plain) return std::nullopt;
    return ToText(*plain);
}

AesCbc PacketSecurity::GetRijndaelManaged(std::string_view secretKey) {
    AesCbc::Block key{};
    std::ranges::copy(secretKey.substr(0, key.size()), key.begin());
    return AesCbc(key, vi);
}

}  // namespace gh
