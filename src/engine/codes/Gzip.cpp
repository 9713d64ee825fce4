#include "engine/codes/Gzip.h"

#include <zlib.h>

#include <memory>

#include "engine/base/Error.h"

namespace gh::Gzip {
namespace {

constexpr int kWindowWithGzipFrame = MAX_WBITS + 16;
constexpr int kMemoryLevel = 8;

using StreamEnd = std::unique_ptr<z_stream, int (*)(z_stream*)>;

z_stream StreamOver(ByteView input) {
    return {.next_in = input.data(), .avail_in = uInt(input.size())};
}

}  // namespace

Bytes Compress(ByteView bytes) {
    z_stream stream = StreamOver(bytes);
    if (deflateInit2(&stream, Z_BEST_SPEED, Z_DEFLATED, kWindowWithGzipFrame, kMemoryLevel, Z_DEFAULT_STRATEGY) !=
        Z_OK) {
        throw Error("cannot start to compress");
    }
    const StreamEnd end(&stream, deflateEnd);
    gz_header header{};  // No time and no name, and operating system 0 on every machine.
    deflateSetHeader(&stream, &header);

    Bytes packed(deflateBound(&stream, bytes.size()));
    stream.next_out = packed.data();
    stream.avail_out = uInt(packed.size());
    if (deflate(&stream, Z_FINISH) != Z_STREAM_END) throw Error("cannot compress");
    packed.resize(stream.total_out);
    return packed;
}

std::optional<Bytes> Decompress(ByteView packed, size_t limit) {
    z_stream stream = StreamOver(packed);
    if (inflateInit2(&stream, kWindowWithGzipFrame) != Z_OK) throw Error("cannot start to decompress");
    const StreamEnd end(&stream, inflateEnd);

    Bytes bytes;
    for (int status = Z_OK; status != Z_STREAM_END;) {
        uint8_t piece[16384];
        stream.next_out = piece;
        stream.avail_out = sizeof piece;
        status = inflate(&stream, Z_NO_FLUSH);
        if ((status != Z_OK && status != Z_STREAM_END) || stream.total_out > limit) return {};
        bytes.insert(bytes.end(), piece, stream.next_out);
    }
    return bytes;
}

}  // namespace gh::Gzip
