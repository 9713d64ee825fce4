#pragma once

#include <iosfwd>
#include <string>
#include <string_view>

#include "core/JSONObjectPool.h"
#include "engine/codes/Bytes.h"

// Texts as gzip data, the form in which they travel through the chat server.
namespace gh::Util {

Bytes Zip(std::string_view str);
std::string Unzip(ByteView bytes);  // Broken data raises FormatError.

// As bytes. Broken data gives the empty text.
Bytes Compression2(std::string_view str);
std::string DeCompression2(ByteView compressedBytes);

// As Base64. Broken data gives the empty text, but broken Base64 raises FormatError.
std::string Compression(std::string_view str);
std::string DeCompression(std::string_view compressedStr);

// A tree as Base64, and the tree inside a string node that holds such a text; none when nothing is inside.
std::string CompressionByJson(const JSONObject& json);
JSONObjectPool::Node DeCompressionByJson(JSONRef json);

// Copies the rest of a stream.
void CopyTo(std::istream& src, std::ostream& dest);

}  // namespace gh::Util
