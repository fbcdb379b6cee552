"""Packs each restaurant that doesn't ship with the game into a zip archive in the build's folder `downloads`, which is
what a content server serves, and lists them with size and hash in bundles.json, which does ship with the game."""
import hashlib
import json
import zipfile
from io import BytesIO

from files import replacing, write
from package import EVENT_RESTAURANT

SHIPPED = 5  # restaurants
LARGEST = 1_000_000  # bytes


def make_bundles(made):
    served = made.parent / "downloads"
    served.mkdir(exist_ok=True)
    manifest = {}
    for folder in sorted(made.glob("packages/*")):
        if folder.name.isdigit() and int(folder.name) <= SHIPPED:
            continue
        name = "buildevent" if folder.name == str(EVENT_RESTAURANT) else folder.name.lstrip("0")
        archive = served / f"truck{name}"
        files = sorted(file for file in folder.rglob("*") if file.is_file())
        newest = max(entry.stat().st_mtime_ns for entry in [folder, *folder.rglob("*")])
        if not archive.exists() or archive.stat().st_mtime_ns < newest:
            _pack(folder, files, archive)
        content = archive.read_bytes()
        if len(content) > LARGEST:
            raise SystemExit(f"{archive.name} has {len(content)} bytes: a download stays under {LARGEST}")
        manifest[archive.name] = {"size": len(content), "sha256": hashlib.sha256(content).hexdigest(),
                                  "package": folder.name}
    write(made / "bundles.json", json.dumps(manifest, indent=1))


def _pack(folder, files, archive):
    """Without dates, so that the same files give the same hash. Packed as a whole and beside its kin, an upgraded picture
    takes next to no room."""
    files = {file.relative_to(folder).as_posix(): file.read_bytes() for file in sorted(files, key=lambda file: (file.name, file))}
    with replacing(archive) as fresh:
        _zip(fresh, {"all.zip": _zip(BytesIO(), files, zipfile.ZIP_STORED).getvalue()}, zipfile.ZIP_DEFLATED)


def _zip(target, files, method):
    with zipfile.ZipFile(target, "w") as packed:
        for name, content in files.items():
            packed.writestr(zipfile.ZipInfo(name), content, method)
    return target
