# Sourced by ./play, ./test and .ci/run: installs what the system lacks, or says what to install.

need_system() {
    if ! command -v dotnet >/dev/null || ! dotnet --list-sdks | grep -q '^1[0-9]\.'; then
        echo "Veloria needs the .NET 10 SDK: https://dotnet.microsoft.com/download" >&2
        exit 1
    fi
    [ "$(uname -s)" = Linux ] || return 0
    local missing=()
    local libraries
    libraries="$(/sbin/ldconfig -p 2>/dev/null || ldconfig -p)"
    grep -q 'libGL\.so\.1' <<<"$libraries" || missing+=(libgl1)
    grep -q 'libGLX_mesa\.so' <<<"$libraries" || missing+=(libglx-mesa0)
    grep -q 'liblzf\.so' <<<"$libraries" || missing+=(liblzf1)
    for library in libX11:libx11-6 libXrandr:libxrandr2 libXinerama:libxinerama1 libXcursor:libxcursor1 libXi:libxi6; do
        grep -q "${library%%:*}\.so" <<<"$libraries" || missing+=("${library##*:}")
    done
    compgen -G '/usr/lib/*/dri/swrast_dri.so' >/dev/null || compgen -G '/usr/lib/*/libgallium*.so' >/dev/null || missing+=(libgl1-mesa-dri)
    command -v Xvfb >/dev/null || missing+=(xvfb)
    command -v xauth >/dev/null || missing+=(xauth)
    [ ${#missing[@]} -eq 0 ] && return 0
    if ! command -v apt-get >/dev/null; then
        echo "Please install these first (Debian's names): ${missing[*]}" >&2
        exit 1
    fi
    echo "Installing what the system lacks: ${missing[*]}"
    local sudo=()
    [ "$(id -u)" = 0 ] || sudo=(sudo)
    "${sudo[@]}" apt-get update -qq
    DEBIAN_FRONTEND=noninteractive "${sudo[@]}" apt-get install -y -qq "${missing[@]}" >/dev/null
}

# Runs a command on this machine's display, or on a virtual one where there is none.
with_display() {
    if [ -n "${DISPLAY:-}" ] || [ "$(uname -s)" != Linux ]; then
        "$@"
    else
        xvfb-run -a -s "-screen 0 1920x1080x24" "$@"
    fi
}
