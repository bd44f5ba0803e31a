#!/bin/bash
# play.sh BUILD FOLDER BYTES-PER-SECOND HOST [SWITCH...]
#
# What tools/try-hosted and the tests share: makes, in FOLDER, a copy of the app in BUILD whose playsets are all
# hosted, and plays it with a bundle host beside it. The status is the app's.
set -euo pipefail
top=$(cd "$(dirname "$0")/../.." && pwd)
build=$1 folder=$2 speed=$3 host=$4
shift 4

# The host runs until its input is closed.
coproc "$build/bundlehost" "$folder/app/content-hosted" "${host/offline/good}" "$speed"
input=${COPROC[1]}
trap 'exec {input}>&-; wait' EXIT
read -r url <&"${COPROC[0]}"
if [ "$host" = offline ]; then
  # Nobody listens there.
  url=http://127.0.0.1:1
fi

mkdir -p "$folder/app"
rm -rf "$folder/content"
cp -r "$top/content" "$folder/"
cp -ru "$top/build/content-results" "$folder/"
cp -u "$build/zimble" "$folder/app/"
sed -i -e '/^ *Hosted:/d' -e 's/^\( *\)Folder:.*/&\n\1Hosted: true/' "$folder/content/bundles.yaml"
sed -i -E "s#^(DefaultHost|HostProviderUrl):.*#\1: $url#" "$folder/content/Resources/HostedAssetBundlePrefs_Generated.yaml"
"$build/contentbuilder" "$folder"/{content,app/content,content-results} "$top"/tools/{contentbuilder,pictures,sounds}

no_proxy=127.0.0.1 "$folder/app/zimble" "$@"
