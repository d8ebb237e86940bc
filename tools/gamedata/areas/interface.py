"""The texts of screens and messages: interface/*.csv, one file for each part of the game.

"||" in a text is a line break. Texts that the title screen shows before any chart is there are in
assets/LocalString/LocalStringChart.csv and nowhere else.
"""

import csv
from pathlib import Path

from texts import text


def build(game):
    for file in sorted((Path(__file__).parent.parent / "interface").glob("*.csv")):
        with open(file, encoding="utf-8", newline="") as rows:
            for row in csv.DictReader(rows):
                text(row["Key"], *(row[language].replace("||", "\n") for language in ("Kr", "Eng", "JP", "CN")))
