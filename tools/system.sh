# Sourced by ./play, ./test and .ci/run: installs what the system lacks, or says what to install.

has_sdk() { grep -q '^10\.' <<<"$(dotnet --list-sdks 2>/dev/null)"; }

# Fails where there is no apt or it doesn't have them.
install_packages() {
    command -v apt-get >/dev/null || return 1
    echo "Installing what the system lacks: $*"
    local sudo=()
    [ "$(id -u)" = 0 ] || sudo=(sudo)
    "${sudo[@]}" apt-get update -qq || true
    "${sudo[@]}" env DEBIAN_FRONTEND=noninteractive apt-get install -y -qq "$@" >/dev/null
}

# For "tests", also what only they need: a keyring of their own, which no player's desktop shall be given.
need_system() {
    has_sdk || install_packages dotnet-sdk-10.0 || true
    if ! has_sdk; then
        echo "Veloria needs the .NET 10 SDK: https://dotnet.microsoft.com/download" >&2
        exit 1
    fi
    [ "$(uname -s)" = Linux ] || return 0
    local missing=() library
    local libraries="$(PATH="$PATH:/sbin:/usr/sbin" ldconfig -p 2>/dev/null)"
    for library in libGL:libgl1 libGLX_mesa:libglx-mesa0 libX11:libx11-6 libXrandr:libxrandr2 libXinerama:libxinerama1 libXcursor:libxcursor1 libXi:libxi6 libXtst:libxtst6 liblzf:liblzf1; do
        [[ "$libraries" == *"${library%%:*}."* ]] || missing+=("${library##*:}")
    done
    # Mesa draws without a card through libgallium; before version 24.2 it did through a file in a folder of its own.
    [[ "$libraries" == *libgallium* ]] || compgen -G '/usr/lib*/dri/swrast_dri.so' >/dev/null || compgen -G '/usr/lib/*/dri/swrast_dri.so' >/dev/null || missing+=(libgl1-mesa-dri)
    command -v Xvfb >/dev/null || missing+=(xvfb)
    command -v xauth >/dev/null || missing+=(xauth)
    if [ "${1:-}" = tests ]; then
        command -v dbus-daemon >/dev/null || missing+=(dbus)
        command -v gnome-keyring-daemon >/dev/null || missing+=(gnome-keyring)
    fi
    [ ${#missing[@]} -gt 0 ] || return 0
    install_packages "${missing[@]}" && return 0
    # Whoever only plays may do without some of it.
    echo "Please install what the system lacks (Debian's names): ${missing[*]}" >&2
}

# Runs a command on this machine's display, or on a virtual one where there is none.
with_display() {
    if [ -n "${DISPLAY:-}" ] || [ "$(uname -s)" != Linux ]; then
        "$@"
    else
        xvfb-run -a -s "-screen 0 1920x1080x24" "$@"
    fi
}
