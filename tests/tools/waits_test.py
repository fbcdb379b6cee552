"""tools/waits finds what a coroutine holds over a wait."""
import subprocess
import tempfile
import unittest
from pathlib import Path

ROOT = Path(__file__).resolve().parents[2]


def told_of(body):
    with tempfile.NamedTemporaryFile("w", suffix=".cpp") as file:
        file.write("Routine Panel::show(Node* card) {\n" + body + "\n}\n\nvoid Panel::hide(Node* card) { card->hide(); }\n")
        file.flush()
        told = subprocess.run([ROOT / "tools/waits", file.name], capture_output=True, text=True, check=False).stdout
    return [line.split("'")[1] for line in told.splitlines()]


class Waits(unittest.TestCase):
    def test_what_may_be_gone(self):
        for body in ("    Node& plate = *plates_[cell];\n    co_await seconds(1);\n    plate.destroy();",
                     "    auto& plate = node().need<Plate>();\n    co_await tween::move(\n        plate, 1);\n    plate.fill();",
                     "    Node& plate = *plates_[cell];\n    while (plate.active()) co_await nextFrame();",
                     "    Node& plate =\n        *plates_[cell];\n    for (;;) {\n        plate.turn();\n        co_await nextFrame();\n    }",
                     "    for (Node* plate : plates()) {\n        co_await nextFrame();\n        plate->destroy();\n    }"):
            self.assertEqual(told_of(body), ["plate"], body)
        self.assertEqual(told_of("    co_await seconds(1);\n    card->destroy();"), ["card"])

    def test_what_stays_or_is_done_with(self):
        for body in ("    const Ref plate = plates_[cell];\n    co_await seconds(1);\n    if (plate) plate->destroy();",
                     "    auto& level = GameController::instance;\n    co_await seconds(1);\n    level->end();",
                     "    Node& own = node();\n    co_await seconds(1);\n    own.destroy();",
                     "    Node& plate = *plates_[cell];\n    co_await tween::scale(\n        plate, 1);\n    ready_ = true;",
                     "    if (ready_) {\n        Node& plate = *plates_[cell];\n        plate.fill();\n    }\n    co_await seconds(1);\n"
                     "    Node& plate = *plates_[cell];\n    plate.fill();"):
            self.assertEqual(told_of(body), [], body)


if __name__ == "__main__":
    unittest.main()
