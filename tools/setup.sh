# For ./play and ./check: installs what is missing, and builds. BUILD, CMAKE_OPTIONS and MORE_PACKAGES may be
# set by the caller.
: "${BUILD:=build}" "${CMAKE_OPTIONS:=}" "${MORE_PACKAGES:=}"

# Compilers and tests take memory in large pages: on a virtual machine each small one costs so much that this saves a fifth of
# the processor's time.
export GLIBC_TUNABLES=glibc.malloc.hugetlb=1:glibc.malloc.top_pad=8388608
# For the same reason the sanitizers keep less of what was freed from being used again: 16 MB in place of 256.
export ASAN_OPTIONS=quarantine_size_mb=16

# Of the Noto fonts the game needs only those that assets/MultiLanguage/Languages.json names; Debian has no smaller packages.
packages=(clang-19 libclang-rt-19-dev g++ cmake ninja-build ccache mold clang-format-19 pkg-config python3 libsdl2-dev libsdl2-image-dev libpng-dev libfreetype-dev
    libharfbuzz-dev libfribidi-dev libfontconfig-dev libicu-dev libsqlite3-dev libcurl4-openssl-dev libssl-dev libpugixml-dev libzip-dev
    libvorbis-dev nlohmann-json3-dev libgtest-dev nginx-light openssl fontconfig fonts-cherrybomb fonts-dosis fonts-noto-core fonts-noto-cjk
    python3-shapely python3-numpy python3-pil libpq-dev postgresql xvfb xauth xdotool $MORE_PACKAGES)

missing=()
for package in "${packages[@]}"; do
    dpkg-query -W -f='${Status}' "$package" 2>/dev/null | grep -q 'ok installed' || missing+=("$package")
done
if [ ${#missing[@]} -gt 0 ]; then
    as_root=()
    if [ "$(id -u)" != 0 ]; then as_root=(sudo); fi
    echo "Installing${as_root:+ with sudo}: ${missing[*]}"
    "${as_root[@]}" apt-get update -qq
    "${as_root[@]}" env DEBIAN_FRONTEND=noninteractive apt-get install -y -qq "${missing[@]}" >/dev/null
fi

build() {
    # shellcheck disable=SC2086
    cmake -S . -B "$BUILD" -G Ninja $CMAKE_OPTIONS >"/tmp/brisolo-configure.$$" || { cat "/tmp/brisolo-configure.$$"; exit 1; }
    rm -f "/tmp/brisolo-configure.$$"
    local quietly=()
    if [ ! -t 1 ]; then quietly=(-- --quiet); fi
    cmake --build "$BUILD" "${quietly[@]}"
}

# A count of what passes, and all that there is to say of what fails.
run_tests() {
    if [ -t 1 ]; then
        ctest --test-dir "$BUILD" --output-on-failure --no-tests=error -j "$(nproc)" --progress "$@"
    else
        ctest --test-dir "$BUILD" --output-on-failure --no-tests=error -j "$(nproc)" "$@" |
            grep -vE '^ +Start +[0-9]+: |( Passed|\*\*\*Skipped) +[0-9.]+ sec *$'
    fi
}
