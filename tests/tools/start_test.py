"""When the game can't start, the terminal says so where no window can, and whoever started it hears that it failed."""
import os
import subprocess
import tempfile
import unittest
from pathlib import Path

GAME = Path(os.environ["BUILD"]) / "brisolo"


def start(folder):
    environment = {name: value for name, value in os.environ.items() if name not in ("DISPLAY", "WAYLAND_DISPLAY", "SDL_VIDEODRIVER")}
    environment |= {"BRISOLO_SAVE": str(folder), "BRISOLO_CLOUD": ":memory:", "SDL_AUDIODRIVER": "dummy"}
    return subprocess.run([GAME], env=environment, capture_output=True, text=True, timeout=60)


class Start(unittest.TestCase):
    def test_without_a_display(self):
        with tempfile.TemporaryDirectory() as folder:
            game = start(folder)
            self.assertEqual(game.returncode, 1)
            self.assertIn("Brisolo can't start: no window", game.stderr)

    def test_without_a_folder(self):
        with tempfile.NamedTemporaryFile() as file:
            game = start(f"{file.name}/save")
            self.assertEqual(game.returncode, 1)
            self.assertIn(f"{file.name}/save", game.stderr)


if __name__ == "__main__":
    unittest.main()
