#include "core/UtilCompression.h"

#include <algorithm>
#include <istream>
#include <iterator>
#include <ostream>

#include "engine/base/Error.h"
#include "engine/codes/Base64.h"
#include "engine/codes/Gzip.h"

namespace gh::Util {

Bytes Zip(std::string_view str) {
    return Gzip::Compress(AsBytes(str));
}

std::string Unzip(ByteView bytes) {
    const auto plain = Gzip::Decompress(bytes);
    if (!plain) throw FormatError("the bytes are no gzip data");
    return ToText(*plain);
}

Bytes Compression2(std::string_view str) {
    return Zip(str);
}

std::string DeCompression2(ByteView compressedBytes) {
    const auto plain = Gzip::Decompress(compressedBytes);
    return plain ? ToText(*plain) : "";
}

std::string Compression(std::string_view str) {
    return Base64::Encode(Zip(str));
}

std::string DeCompression(std::string_view compressedStr) {
    return DeCompression2(Base64::Decode(compressedStr));
}

std::string CompressionByJson(const JSONObject& json) {
    return Compression(json.Print());
}

JSONObjectPool::Node DeCompressionByJson(JSONRef json) {
    if (!json) return nullptr;
    const std::string text = DeCompression(json.Str());
    return text.empty() ? nullptr : JSONObjectPool::New(text);
}

void CopyTo(std::istream& src, std::ostream& dest) {
    const auto written = std::copy(std::istreambuf_iterator(src), {}, std::ostreambuf_iterator(dest));
    if (written.failed()) throw Error("a stream could not be written");
}

}  // namespace gh::Util
