"""What the programs hold, and what the operator's one asks before it deletes."""
import os
import subprocess
import tempfile
import unittest
from pathlib import Path

BUILD = Path(os.environ.get("BUILD", "build"))


class Programs(unittest.TestCase):
    def test_only_a_testers_game_holds_the_testers_tools(self):
        game = (BUILD / "brisolo").read_bytes()
        for trace in b"savetoLevelComplete", b"MethodConCurrentThread":
            self.assertEqual(trace in game, os.environ.get("TESTER_BUILD") == "1", trace)
        self.assertFalse(b"Delete All New Users" in game)

    def test_clearing_wants_its_words(self):
        cloud = Path(self.enterContext(tempfile.TemporaryDirectory())) / "cloud.db"

        def migrate(*steps, answer=""):
            return subprocess.run([BUILD / "brisolo-migrate", *steps], input=answer, text=True, capture_output=True,
                                  env={**os.environ, "BRISOLO_CLOUD": str(cloud)})

        self.assertEqual(migrate("all", "claer").returncode, 2)
        self.assertEqual(migrate("all").returncode, 1, "a mistyped file")
        self.assertFalse(cloud.exists())
        cloud.touch()
        for answer, cleared in ("", False), ("yes\n", False), ("delete 0 players\n", True):
            run = migrate("clear", answer=answer)
            self.assertEqual((run.returncode == 0, "Completed" in run.stdout), (cleared, cleared), run.stderr)


if __name__ == "__main__":
    unittest.main()
