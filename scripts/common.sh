# Shared by ./check, ./play and the scripts beside this file. Source it from the project's root.

# Clang, because g++ 12 frees the captures of a lambda twice when it stands in a co_await expression.
clang_version=19

build_packages=(clang-$clang_version cmake ninja-build mold ccache pkg-config ca-certificates tzdata
    libcurl4-openssl-dev libssl-dev zlib1g-dev libhowardhinnant-date-dev libsdl2-dev libfreetype-dev fonts-dejavu-core
    fonts-noto-color-emoji libpng-dev)
# The servers name zones like "US/Pacific", which have a package of their own since Debian 13.
grep -qsE '^(12|bookworm)' /etc/debian_version || build_packages+=(tzdata-legacy)
check_packages=(clang-format-$clang_version libclang-rt-$clang_version-dev llvm-$clang_version libgtest-dev libgmock-dev)
bench_packages=(libbenchmark-dev libprotobuf-dev protobuf-compiler rapidjson-dev nlohmann-json3-dev)

fail() {
    echo "$*" >&2
    exit 1
}

# Runs a command and shows what it printed only when it fails.
quietly() {
    local output
    output=$("$@" 2>&1) && return
    echo "$output" >&2
    return 1
}

# Installs those of the named Debian packages that are missing. Touches the network only when one is.
install_packages() {
    if ! command -v dpkg-query >/dev/null || ! command -v apt-get >/dev/null; then
        command -v "clang++-$clang_version" >/dev/null && command -v ninja >/dev/null && return
        fail "This system is not Debian; please install its counterparts of: $*"
    fi
    local package missing=() as_root=()
    for package in "$@"; do
        [[ $(dpkg-query -W -f='${db:Status-Status}' "$package" 2>/dev/null) == installed ]] || missing+=("$package")
    done
    ((${#missing[@]})) || return 0
    if ((EUID != 0)); then
        command -v sudo >/dev/null || fail "Please install as root: apt-get install ${missing[*]}"
        as_root=(sudo)
    fi
    echo "Installing ${missing[*]}"
    quietly "${as_root[@]}" apt-get update || true
    quietly "${as_root[@]}" env DEBIAN_FRONTEND=noninteractive apt-get install -y --no-install-recommends "${missing[@]}" ||
        fail "Could not install: ${missing[*]}"
}

# build FLAVOUR [TARGET...] builds in build/FLAVOUR: check (sanitizers, tests), play (optimised) or bench.
build() {
    local flavour=$1 folder=build/$1
    shift
    [[ -f $folder/build.ninja ]] ||
        quietly cmake -S . -B "$folder" -G Ninja -DFLAVOUR="$flavour" -DCMAKE_CXX_COMPILER="clang++-$clang_version" ||
        fail "The build could not be set up."
    # With huge pages for its heap the compiler is about a fifth faster.
    local command=(env GLIBC_TUNABLES=glibc.malloc.hugetlb=1 ninja -C "$folder" -j "${JOBS:-$(nproc)}" -k 8 "$@")
    if [[ -t 1 ]]; then "${command[@]}"; else quietly "${command[@]}" --quiet; fi || fail "The build failed."
}

# run_tests [ARGUMENT...] deals the tests out to one process for each job, and tells the failures and the count.
run_tests() {
    local shards=${JOBS:-$(nproc)} logs shard pids=() failed=0
    logs=$(mktemp -d)
    for ((shard = 0; shard < shards; ++shard)); do
        GTEST_TOTAL_SHARDS=$shards GTEST_SHARD_INDEX=$shard timeout 1800 build/check/all_tests --gtest_brief=1 "$@" \
            >"$logs/$shard" 2>&1 &
        pids+=($!)
    done
    for shard in "${!pids[@]}"; do
        wait "${pids[shard]}" || failed=1
        grep -vE '^(\[==========\]|\[  PASSED  \]|$)' "$logs/$shard" || true
    done
    local passed
    passed=$(awk '/^\[  PASSED  \]/ { sum += $4 } END { print sum + 0 }' "$logs"/*)
    rm -r "$logs"
    ((!failed)) || fail "Tests failed; $passed passed."
    ((passed)) || fail "There is no such test."
    echo "$passed tests passed."
}

sources() {
    find src tests bench -name '*.h' -o -name '*.cpp'
}
