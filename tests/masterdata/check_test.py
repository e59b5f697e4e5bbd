"""Breaks a copy of the tables in one place and expects the check to name the place."""
import json
import pathlib
import shutil
import sys
import tempfile
import unittest

sys.dont_write_bytecode = True
SOURCE = pathlib.Path(__file__).resolve().parents[2] / "content/master"
sys.path.insert(0, str(SOURCE))
import check
from tables import Tables


class CheckTest(unittest.TestCase):
    def setUp(self):
        self.folder = pathlib.Path(tempfile.mkdtemp())
        for file in SOURCE.glob("*.json"):
            shutil.copy(file, self.folder)

    def tearDown(self):
        shutil.rmtree(self.folder)

    def faults_with(self, table, id, **values):
        file = self.folder / f"{table}.json"
        rows = json.loads(file.read_text("utf-8"))
        next(row for row in rows if row["id"] == id).update(values)
        file.write_text(json.dumps(rows), "utf-8")
        return check.faults(Tables(self.folder))

    def test_the_content_holds(self):
        self.assertEqual(check.faults(Tables()), [])

    def test_names_what_is_broken(self):
        cases = [
            ("mst_trophies", {"mst_reward_id": 999}, "mst_trophies 1: mst_reward_id 999 names no row of mst_rewards"),
            ("mst_items", {"param1": "3"}, "mst_items 1: param1 cannot be '3'"),
            ("mst_items", {"colour": "red"}, "mst_items 1: its fields differ from id, item_name, "),
            ("mst_missions", {"end_at": "31.05.2021"}, "mst_missions 1: end_at cannot be '31.05.2021'"),
            ("mst_exchange_items", {"love": 0}, "mst_exchange_items 1 needs an item, a price"),
            ("mst_todays_word_details", {"image_file_name": "nothing"}, "the picture 2DTodayWords/nothing.png does not exist"),
            ("mst_room_objects", {"object_tag": "../key"}, "mst_room_objects 1: ../key.glb does not exist"),
            ("mst_oru_charademos", {"timeline_number": "99"}, "mst_oru_charademos 1 names segments that do not exist: [99]"),
        ]
        for table, values, expected in cases:
            with self.subTest(table=table, values=values):
                faults = self.faults_with(table, 1, **values)
                self.assertTrue(any(fault.startswith(expected) for fault in faults), faults[:5])
                shutil.copy(SOURCE / f"{table}.json", self.folder)


if __name__ == "__main__":
    unittest.main()
