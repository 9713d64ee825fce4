# Shared by ./check, ./play and the scripts beside this file. Source it from the project's root.

# These make tests fail: a player's settings, and libraries that leak with LOCPATH or a display without a session bus.
unset DISPLAY LOCPATH "${!GLIMMERHOLD_@}"

# Clang, because g++ 12 frees the captures of a lambda twice when it stands in a co_await expression.
clang_version=19

play_packages=(clang-$clang_version cmake ninja-build mold ccache pkg-config ca-certificates tzdata
    libcurl4-openssl-dev libssl-dev zlib1g-dev libhowardhinnant-date-dev libsdl2-dev libdecor-0-plugin-1-cairo
    libfreetype-dev fonts-dejavu-core fonts-noto-color-emoji libpng-dev)
# The servers name zones like "US/Pacific", which have a package of their own since Debian 13.
grep -qsE '^(12|bookworm)' /etc/debian_version || play_packages+=(tzdata-legacy)
check_packages=(clang-format-$clang_version libclang-rt-$clang_version-dev llvm-$clang_version libgtest-dev libgmock-dev
    libbenchmark-dev libprotobuf-dev protobuf-compiler rapidjson-dev nlohmann-json3-dev)

fail() {
    echo "$*" >&2
    exit 1
}

# Runs a command. A person at a terminal watches it; elsewhere, what it printed is shown only when it fails.
follow() {
    local output
    if [[ -t 1 ]]; then
        "$@"
        return
    fi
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
    local installed missing as_root=()
    installed=$(dpkg-query -W -f='${db:Status-Status} ${Package}\n' "$@" 2>/dev/null | sed -n 's/^installed //p') || true
    missing=($(printf '%s\n' "$@" | grep -vxF "$installed")) || true
    # Whoever lacks nothing but the title bar of some desktops can play.
    [[ ! ${missing[*]} =~ ^(libdecor-0-plugin-1-cairo)?$ ]] || return 0
    if ((EUID != 0)); then
        command -v sudo >/dev/null || fail "Please install as root: apt-get install ${missing[*]}"
        as_root=(sudo)
    fi
    echo "Installing ${missing[*]}"
    follow "${as_root[@]}" apt-get update || true
    follow "${as_root[@]}" env DEBIAN_FRONTEND=noninteractive apt-get install -y --no-install-recommends "${missing[@]}" ||
        fail "Could not install: ${missing[*]}"
}

# build FLAVOUR [TARGET...] builds in build/FLAVOUR: check (sanitizers, tests) or play (optimised). Who only plays needs no
# package of the tests. A package that comes later brings its targets with it, so the build is then set up anew.
build() (
    flavour=$1 folder=build/$1 packages=("${play_packages[@]}") quiet=(--quiet)
    shift
    [[ $flavour$* =~ ^play(glimmerhold|developer)$ ]] || packages+=("${check_packages[@]}")
    install_packages "${packages[@]}"
    # What root builds is for whom the folder belongs to.
    ((EUID)) || trap 'chown -fR --reference=. build || true' EXIT
    # In a folder that was moved or copied, the build would go on with the sources of the first one.
    [[ $(sed -n 's/^CMAKE_HOME_DIRECTORY:INTERNAL=//p' "$folder/CMakeCache.txt" 2>&1) -ef . ]] || rm -rf "$folder"
    # Without a place for its cache, ccache would stop the compiler.
    { cache=$(ccache -k cache_dir) && mkdir -p "$cache" && [[ -w $cache ]]; } 2>/dev/null || export CCACHE_DISABLE=1
    [[ $folder/build.ninja -nt /var/lib/dpkg/status ]] ||
        cmake -S . -B "$folder" -G Ninja -DFLAVOUR="$flavour" -DCMAKE_CXX_COMPILER="clang++-$clang_version" >/dev/null ||
        fail "The build could not be set up."
    [[ ! -t 1 ]] || quiet=()
    # With huge pages for its heap the compiler is about a fifth faster.
    follow env GLIBC_TUNABLES=glibc.malloc.hugetlb=1 ninja -C "$folder" -j "${JOBS:-$(nproc)}" -k 8 "${quiet[@]}" "$@" ||
        fail "The build failed."
)

# run_tests [ARGUMENT...] runs the chosen tests, in one process for each job.
run_tests() {
    TEST_PROCESSES=${JOBS:-$(nproc)} build/check/all_tests "$@"
}

sources() {
    find src tests bench -name '*.h' -o -name '*.cpp'
}

# Those of the last thirty commits and of the work since; none in a copy without a history that git can read.
changed_sources() {
    [[ -z $(git rev-parse --show-prefix 2>&1) ]] || return 0
    git diff --name-only --diff-filter=d "$(git rev-list -30 HEAD | tail -n 1)" -- '*.h' '*.cpp'
    git ls-files --others --exclude-standard -- '*.h' '*.cpp'
}
