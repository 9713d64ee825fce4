/*
 * Checks PNG files in both directions: an image survives writing and reading, and small embedded
 * files cover forms that other writers use. Decode turns each accepted form into four bytes per
 * pixel, red, green, blue and alpha, and gives an empty result for what it refuses.
 */
#include "engine/codes/Png.h"

#include <gtest/gtest.h>

#include "engine/codes/Base64.h"

namespace gh {
namespace {

// Spreads each level over three colours and makes it opaque: 10 becomes 10, 10, 10, 255.
Bytes Grey(const Bytes& levels) {
    Bytes pixels;
    for (const uint8_t level : levels) pixels.insert(pixels.end(), {level, level, level, 255});
    return pixels;
}

TEST(PngTest, ReadsWhatItWroteAndNoPieceOfIt) {
    // The colours of the nearly transparent first pixel must come back exactly, so they may not be
    // scaled by alpha on the way.
    const Image image{2, 1, {1, 2, 3, 4, 250, 251, 252, 253}};
    const Bytes file = Png::Encode(image);
    EXPECT_EQ(Png::Decode(file), image);
    for (size_t size = 0; size < file.size(); ++size) EXPECT_FALSE(Png::Decode(ByteView(file).first(size))) << size;
}

TEST(PngTest, ReadsOtherFormsAndRefusesHostileOnes) {
    const struct {
        const char *form, *base64;
        // Cases that leave this out expect a refusal, as it then stays empty.
        std::optional<Image> image;
    } cases[] = {
        {"grey, one row for each filter",
         "iVBORw0KGgoAAAANSUhEUgAAAAIAAAAECAAAAACBhLHlAAAAFElEQVR4nGPk4mJiZGJmZWFhZAQAAVwALeT5xbIAAAAASUVORK5C"
         "YII=",
         Image{2, 4, Grey({10, 20, 11, 22, 10, 20, 11, 21})}},
        {"a palette of two bits with transparency",
         "iVBORw0KGgoAAAANSUhEUgAAAAIAAAABAgMAAACJTJcZAAAABlBMVEUBAgMEBQaVU29IAAAAAXRSTlMH3oJNxQAAAApJREFUeJxj"
         "cAAAAEIAQSk39O8AAAAASUVORK5CYII=",
         Image{2, 1, {4, 5, 6, 255, 1, 2, 3, 7}}},
        {"16 bits with a transparent colour",
         "iVBORw0KGgoAAAANSUhEUgAAAAEAAAABEAIAAADA54+dAAAABnRSTlP//wAAgICWPXC6AAAAD0lEQVR4nGP4/5+BoaEBAAx8Av/W"
         "bFR2AAAAAElFTkSuQmCC",
         Image{1, 1, {255, 0, 128, 0}}},
        {"interlaced",
         "iVBORw0KGgoAAAANSUhEUgAAAAMAAAACCAAAAAHPGAlQAAAAEklEQVR4nGNgZGBmYGJgYWUDAABOABYxIdAsAAAAAElFTkSuQmCC",
         Image{3, 2, Grey({1, 2, 3, 4, 5, 6})}},
        {"too large", "iVBORw0KGgoAAAANSUhEUgAA6mAAAOpgCAYAAACA0nVCAAAACUlEQVR4nGMAAAABAAFe/335AAAAAElFTkSuQmCC"},
        {"too few rows",
         "iVBORw0KGgoAAAANSUhEUgAAAAEAAAACCAAAAAC86un7AAAACklEQVR4nGNgBAAAAwACS/Xd6gAAAABJRU5ErkJggg=="},
        {"an unknown filter",
         "iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAAAAAA6fptVAAAACklEQVR4nONkBAAAFQALjfYbRQAAAABJRU5ErkJggg=="},
        {"an index beyond the palette, which is black",
         "iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAMAAAAoyzS7AAAAA1BMVEUAAACnej3aAAAACklEQVR4nGNgBQAABwAGgM1iigAAAABJ"
         "RU5ErkJggg==",
         Image{1, 1, Grey({0})}},
    };
    // An unreadable base64 text throws at value(), so a typing error in a case cannot pass for a
    // refused image.
    for (const auto& [form, base64, image] : cases)
        EXPECT_EQ(Png::Decode(Base64::TryDecode(base64).value()), image) << form;
}

}  // namespace
}  // namespace gh
