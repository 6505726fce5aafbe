"""content/studio/make.py, beside programs that only write the files which their list names."""
import os
import shutil
import subprocess
import sys
import tempfile
import unittest
from pathlib import Path

MAKE = Path(__file__).resolve().parents[2] / "content/studio/make.py"
PROGRAM = """
import pathlib, sys
print("ran")
pathlib.Path(sys.argv[-1]).mkdir(parents=True, exist_ok=True)
names = pathlib.Path(__file__).with_name("list.txt")
for name in names.read_text().split():
    if name == "fault":
        sys.exit(1)
    if name == "edited":
        names.write_text("late")
    pathlib.Path(sys.argv[-1], name).write_text(name)
"""


class Make(unittest.TestCase):
    def setUp(self):
        self.root = Path(self.enterContext(tempfile.TemporaryDirectory()))
        shutil.copy(MAKE, self.root)
        for program in ("arsenal/arm.py", "figures/draw.py", "sound/sound.py", "tables/derive.py",
                        "tales/tell.py", "wares/heap.py"):
            (self.root / program).parent.mkdir()
            (self.root / program).write_text(PROGRAM)
            (self.root / program).with_name("list.txt").write_text("first")
        for workshop in ("arsenal", "tales", "wares"):
            (self.root / workshop / "list.txt").write_text("")

    def start(self, tree):
        return subprocess.Popen([sys.executable, self.root / "make.py", self.root / tree], text=True,
                                env={**os.environ, "XDG_CACHE_HOME": str(self.root / "cache")},
                                stdout=subprocess.PIPE, stderr=subprocess.STDOUT)

    def make(self, figures):
        """The exit status, how many programs ran, and the figures that are there then."""
        (self.root / "figures/list.txt").write_text(figures)
        build = self.start("tree")
        runs = build.communicate()[0].count("ran\n")
        return build.returncode, runs, sorted(os.listdir(self.root / "tree/builtin"))

    def test_runs_a_program_only_for_inputs_that_it_has_not_seen(self):
        self.assertEqual(self.make("bat imp"), (0, 6, ["bat", "imp"]))
        self.assertEqual(self.make("bat crab"), (0, 1, ["bat", "crab"]))
        self.assertEqual(self.make("bat imp"), (0, 0, ["bat", "imp"]))
        (self.root / "tree/builtin/bat").unlink()
        self.assertEqual(self.make("bat imp"), (0, 0, ["bat", "imp"]))

    def test_draws_anew_when_the_cast_changes_but_not_for_other_sheets(self):
        self.make("bat")
        (self.root / "tables/design/cast").mkdir(parents=True)
        for sheet, runs in (("cast/foes.tsv", 4), ("products.tsv", 1)):
            (self.root / "tables/design" / sheet).write_text("new")
            self.assertEqual(self.make("bat"), (0, runs, ["bat"]))

    def test_keeps_nothing_of_a_failed_run(self):
        self.make("bat")
        self.assertEqual(self.make("imp fault"), (1, 1, ["bat"]))
        self.assertEqual(self.make("imp fault"), (1, 1, ["bat"]))
        self.assertEqual(self.make("crab"), (0, 1, ["crab"]))

    def test_keeps_nothing_of_inputs_that_change_meanwhile(self):
        self.assertEqual(self.make("edited")[::2], (0, ["late"]))
        self.assertEqual(self.make("edited")[::2], (0, ["late"]))

    def test_an_interrupted_build_harms_no_later_one(self):
        shelf = self.root / "cache/dragons/figures"
        (shelf / "old/half").mkdir(parents=True)
        for version in "abcdefgh":
            (shelf / version).mkdir()
            os.utime(shelf / version, (0, 0))
        self.assertEqual(self.make("bat")[0], 0)

        obstacle = self.root / "tree/builtin/imp"
        obstacle.mkdir()
        self.assertEqual(self.make("bat imp")[0], 1)
        obstacle.rmdir()
        self.assertEqual(self.make("crab")[::2], (0, ["crab"]))

    def test_builds_at_once_share_one_run(self):
        builds = [self.start(tree) for tree in ("a", "b") * 3]
        self.assertEqual(sum(build.communicate()[0].count("ran\n") for build in builds), 6)
        self.assertEqual({build.returncode for build in builds}, {0})
        self.assertEqual([(self.root / tree / "builtin/first").read_text() for tree in "ab"], ["first", "first"])


if __name__ == "__main__":
    unittest.main()
