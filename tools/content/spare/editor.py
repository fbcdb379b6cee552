"""What an editor of levels stands on: the assets by the game's paths, the scenes' files, time stamps for spare copies,
and keyboard short cuts. There is no such editor."""
import json
from dataclasses import dataclass
from datetime import datetime
from pathlib import Path

from files import write

# Scenes are put together by code. The mini game has a name, but no scene.
PathConstants = {"MainScene": "src/opening/launch_view.cpp", "LevelScene": "src/map/map_scene.cpp",
                 "Gameplay": "src/level/gameplay_scene.cpp", "supportScene": "src/opening/launch_view.cpp",
                 "GameplayPinMiniGame": None}


class EditorFault(Exception):
    pass


def GetCurrentDateString(now=None):
    return f"{now or datetime.now():%d-%m-%Y}"


def GetCurrentTimeString(now=None):
    return f"{now or datetime.now():%H_%M_%S}"


@dataclass
class Assets:
    """A path is the game's: from the assets' folder, without an ending. What is written is saved at once."""
    own: Path
    made: Path  # by the build; the game looks there first

    def GetAssetPath(self, path):
        path = path.removesuffix("/")
        for place in (self.made / path, self.own / path):
            files = sorted(file for file in place.parent.glob("*.*") if file.stem == place.name)
            if files or place.is_dir():
                return files[0] if files else place
        raise EditorFault(f"there is no asset {path}")

    def LoadAssetAtPath(self, path):
        try:
            return json.loads(self.GetAssetPath(path).read_text(encoding="utf-8"))
        except (OSError, ValueError):
            raise EditorFault(f"{path} is no JSON asset")

    def CreateAsset(self, asset, path):
        file = self.own / f"{path}.json"
        if file.exists():
            raise EditorFault(f"{file} is there already")
        write(file, json.dumps(asset, ensure_ascii=False, indent=4) + "\n")
        return file

    def CopySerialized(self, source, destination=None):
        spare = f"{source}_{GetCurrentDateString()}_{GetCurrentTimeString()}"
        return self.CreateAsset(self.LoadAssetAtPath(source), destination or spare)


@dataclass
class Keys:
    """The keyboard in one frame, by the keys' names: "3", "[3]" on the keypad, "left ctrl"."""
    down: frozenset = frozenset()  # went down in this frame
    held: frozenset = frozenset()

    def _digit(self, *patterns):
        return next((digit for digit in range(10) for it in patterns if it.format(digit) in self.down), -1)

    def _either(self, key, isJustPressed):
        return bool({f"left {key}", f"right {key}"} & (self.down if isJustPressed else self.down | self.held))

    def GetPressedNumber(self):
        return self._digit("{}", "[{}]")

    def GetNumPadPressedNumber(self):
        return self._digit("[{}]")

    def GetKeyPadPressedNumber(self):
        return self._digit("{}")

    def IsAnyControlKeyIsBeingPressed(self, isJustPressed):
        return self._either("ctrl", isJustPressed)

    def IsAnyShiftKeyIsBeingPressed(self, isJustPressed):
        return self._either("shift", isJustPressed)

    def IsAnyAltKeyIsBeingPressed(self):
        return self._either("alt", False)

    def IsEnterButtonPressed(self):
        return bool({"return", "enter"} & self.down)

    def IsZButtonPressed(self):
        return "z" in self.down

    def IsNextButtonPressed(self):
        return "right" in self.down

    def IsPrevButtonPressed(self):
        return "left" in self.down

    def IsTabButtonPressed(self):
        return "tab" in self.down


def GetListenerNumber(event):
    """An event is the list of those who listen."""
    return len(event)


def GetVector(cell):
    return float(cell[0]), float(cell[1]), 1.0


def GetInvertedVector(cell):
    return GetVector(cell[::-1])


def Call(target, methodName, arguments=()):
    """Calls a private method, one whose name begins with "_"; None where there is none."""
    method = getattr(target, f"_{methodName}", None)
    return method(*arguments) if callable(method) else None


def Swap(items, i, j):
    items[i], items[j] = items[j], items[i]
