#include <benchmark/benchmark.h>

#include "engine/codes/AesCbc.h"
#include "engine/codes/Base64.h"
#include "engine/codes/Rijndael.h"

namespace gh {
namespace {

constexpr size_t kSize = 1 << 20;

void DecipherLocalFile(benchmark::State& state) {
    const Rijndael256 rijndael(SecureRandomBytes(32));
    const Bytes file = rijndael.Encrypt(SecureRandomBytes(kSize));
    for (auto _ : state) benchmark::DoNotOptimize(rijndael.Decrypt(file));
    state.SetBytesProcessed(state.iterations() * kSize);
}
BENCHMARK(DecipherLocalFile);

void DecipherReply(benchmark::State& state) {
    const AesCbc aes(AesCbc::Block{1});
    const std::string reply = Base64::Encode(aes.Encrypt(SecureRandomBytes(kSize)));
    for (auto _ : state) benchmark::DoNotOptimize(aes.Decrypt(Base64::Decode(reply)));
    state.SetBytesProcessed(state.iterations() * kSize);
}
BENCHMARK(DecipherReply);

}  // namespace
}  // namespace gh
