# Sourced by play and test: installs what is missing, then offers Build.
set -euo pipefail
cd "$(dirname "${BASH_SOURCE[0]}")/.."

Fail() {
  printf '%s\n' "$@" >&2
  exit 1
}

# HasRoom FOLDER MEGABYTES: whether so much can be written there. It may be protected or somebody else's, its disk full.
HasRoom() { [[ -w $1 ]] && (($(df --output=avail --block-size=1M "$1" | tail -1) >= $2)); }

# Prints what a start as root has left there: it keeps the player from writing, in a folder of his own.
FindLeftByRoot() {
  local place=$1 depth=() found
  # What isn't there yet has to be made in the folder around it.
  until [[ -e $place ]]; do place=$(dirname "$place") depth=(-maxdepth 0); done
  found=$(find "$place" "${depth[@]}" -user root ! -user "$EUID" ! -writable -print -quit 2>/dev/null) || true
  [[ ! -O $(dirname "$found") ]] || echo "$found"
}

# DemandOwn FOLDER...: fails after a start as root. The command gives back all that such a start leaves.
DemandOwn() {
  local folder foreign="" left=()
  for folder; do foreign=${foreign:-$(FindLeftByRoot "$folder")}; done
  [[ $foreign ]] || return 0
  for folder in "$PWD" ~/.cache ~/.npm ~/.local/share/vantelo; do [[ ! -e $folder ]] || left+=("$(realpath "$folder")"); done
  Fail "$foreign belongs to root. This command gives it back to you:" "sudo chown -R $(id -un) ${left[*]@Q}"
}

MissingDebianPackages() {
  local installed
  installed=$(dpkg-query --show --showformat '${db:Status-Status} ${Package}\n' | sed -n 's/^installed //p')
  sed '/^#/d; /^$/d' setup/packages.txt | grep --line-regexp --fixed-strings --invert-match "$installed" || true
  # Debian's npm would clash with one that came another way.
  command -v npm >/dev/null || echo npm
}

InstallDebianPackages() {
  command -v dpkg-query >/dev/null || Fail "Vantelo is built on Debian 12; elsewhere, install what setup/packages.txt lists."
  local missing asRoot=()
  mapfile -t missing < <(MissingDebianPackages)
  ((${#missing[@]})) || return 0
  echo "Installing missing Debian packages: ${missing[*]}"
  local byHand="Vantelo needs these Debian packages. As root, while online: apt-get install ${missing[*]}"
  if ((EUID)); then
    command -v sudo >/dev/null || Fail "$byHand"
    asRoot=(sudo)
  fi
  "${asRoot[@]}" apt-get update --quiet --quiet || true
  "${asRoot[@]}" env DEBIAN_FRONTEND=noninteractive \
    apt-get install --yes --quiet --quiet --no-install-recommends --no-remove "${missing[@]}" </dev/null || Fail "$byHand"
}

# The copy of the lock file tells which icons and fonts are there, also in a folder carried over from another computer.
InstallIconsAndFonts() {
  cmp --silent package-lock.json node_modules/installed-lock.json && return
  DemandOwn "$PWD/node_modules" ~/.npm/_cacache
  # npm begins by throwing away what is there.
  [[ -d node_modules ]] && ! HasRoom . 20 && return
  echo "Installing icons and fonts"
  npm ci --ignore-scripts --loglevel=error ||
    Fail "Vantelo's icons and fonts are missing. They come from the npm packages that package.json names:" \
      "go online and run this again, or copy the folder node_modules from a computer where Vantelo runs."
  cp package-lock.json node_modules/installed-lock.json
}

Configure() {
  local log
  log=$(cmake --preset "$@" 2>&1) && return
  HasRoom "$folder" 100 || return
  # A build folder that came from elsewhere, with the project or without it, is begun anew.
  log=$(cmake --fresh --preset "$@" 2>&1) || Fail "$log"
}

# Build PRESET TARGET [CMAKE OPTIONS]: leaves the program in $folder. Fails where nothing new can be written; any other
# fault ends the script.
Build() {
  local preset=$1 target=$2
  shift 2
  folder=build
  [[ $preset == release ]] || folder=build-$preset
  DemandOwn "$PWD/$folder" ~/.cache/ccache
  mkdir -p "$folder" 2>/dev/null || true
  # On a full disk, CMake would leave half files, after which everything is built anew.
  HasRoom "$folder" 10 && Configure "$preset" "$@" && cmake --build "$folder" --target "$target" && return
  # No step of the build needs more.
  HasRoom "$folder" 100 && exit 1
  echo "Nothing new can be built in $PWD: it is protected, or its disk is full." >&2
  return 1
}

InstallDebianPackages
InstallIconsAndFonts
