/*
 * Checks that compressed texts and JSON trees survive the round trip, and which broken input gives
 * an empty result instead of an error.
 */
#include "core/UtilCompression.h"

#include <gmock/gmock.h>

#include "engine/base/Error.h"

namespace gh::Util {
namespace {

TEST(UtilCompression, TextsAndTreesComeBack) {
    for (const std::string& text : std::vector<std::string>{"", "안녕 😀", std::string(10000, 'x')}) {
        EXPECT_EQ(DeCompression(Compression(text)), text);
    }
    const auto tree = JSONObject::Object({{"msg", "hello :]"}});
    EXPECT_EQ(DeCompressionByJson(JSONObject(CompressionByJson(tree)))->Print(), tree.Print());
}

TEST(UtilCompression, BrokenDataIsEmptyButBrokenBase64IsAnError) {
    // AAAA is valid Base64 but decodes to three zero bytes, which are no gzip data; DeCompression
    // turns that into an empty text, where Unzip throws.
    EXPECT_EQ(DeCompression("") + DeCompression("AAAA"), "");
    EXPECT_THROW(DeCompression("not base64!"), FormatError);
    EXPECT_THROW(Unzip(AsBytes("no gzip")), FormatError);
    EXPECT_FALSE(DeCompressionByJson({}));
    for (const JSONObject& node : {JSONObject(""), JSONObject("AAAA"), JSONObject()}) {
        EXPECT_FALSE(DeCompressionByJson(node));
    }
}

}  // namespace
}  // namespace gh::Util
