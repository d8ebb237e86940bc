"""Writes the game's design data, gamedata/charts/*.csv, from the formulas in areas/.

Run from anywhere: python3 tools/gamedata/generate.py
Every module in areas/ has `build(game)` and is found by itself. It makes its charts with
game.chart(key, columns) and its texts with texts.text(...). The same sources give the same bytes.
"""

import csv
import importlib
import pkgutil
import sys
from pathlib import Path

here = Path(__file__).resolve().parent
sys.path.insert(0, str(here))

import players
import texts
import things
import tunables
from tables import LocalTable, Table

CHARTS = here.parent.parent / "gamedata" / "charts"
LOCAL_TABLES = here.parent.parent / "assets" / "Chart"
CARDS = here.parent.parent / "gamedata" / "probability"
WORLD = here.parent.parent / "gamedata" / "world"
README = here.parent.parent / "gamedata" / "README.md"
PICTURES = here.parent.parent / "assets" / "pictures"


class Game:
    """All charts made so far, by key, and the tables that ship with the program, by name."""

    def __init__(self):
        self.charts = {}
        self.local_tables = {}
        self.cards = {}

    def chart(self, key, columns, defaults=None):
        if key in self.charts:
            raise ValueError(f"{key} is made by two areas")
        self.charts[key] = Table(key, columns, defaults)
        return self.charts[key]

    def local_table(self, name, columns):
        if name in self.local_tables:
            raise ValueError(f"{name} is made by two areas")
        self.local_tables[name] = LocalTable(name, columns)
        return self.local_tables[name]

    def card(self, name, percents):
        """A probability card: what a draw can give, as pairs of item id and percent."""
        if name in self.cards:
            raise ValueError(f"card {name} is made twice")
        if abs(sum(percent for _, percent in percents) - 100) > 1e-6:
            raise ValueError(f"card {name} does not sum to 100")
        self.cards[name] = Table(name, "Data_Id percent")
        for item, percent in percents:
            self.cards[name].add(Data_Id=item, percent=percent)


def build():
    game = Game()
    for module in sorted(module.name for module in pkgutil.iter_modules([str(here / "areas")])):
        importlib.import_module(f"areas.{module}").build(game)
    tunables.chart(game)
    game.charts["StringChart"] = texts.chart()
    return game


def write(tables, folder):
    folder.mkdir(parents=True, exist_ok=True)
    for old in folder.glob("*.csv"):
        if old.stem not in tables:
            old.unlink()
    for name, table in tables.items():
        table.write(folder / f"{name}.csv")


def write_list(charts):
    """The table in the README: charts.csv says what each chart decides, its rows are counted here."""
    with open(here / "charts.csv", newline="", encoding="utf-8") as file:
        decides = dict(list(csv.reader(file))[1:])
    if missing := charts.keys() - decides.keys():
        sys.exit(f"tools/gamedata/charts.csv: say what {', '.join(sorted(missing))} decides")
    text = README.read_text(encoding="utf-8")
    lines = [f"| [{key}](charts/{key}.csv) | {what} | {len(charts[key].rows)} |\n" for key, what in decides.items()]
    README.write_text(text[: text.index("| [")] + "".join(lines), encoding="utf-8")


def tell_of_moves(strings):
    """Players' saves know their things by number, and many numbers are the place in a list."""
    if not strings.exists():
        return
    # A merge or a spreadsheet may have left anything there.
    with open(strings, newline="", encoding="utf-8-sig", errors="replace") as file:
        for row in csv.DictReader(file):
            kind, _, number = (row.get("String_Id") or "").partition("_Name_")
            now, was = things.names_of.get(kind, {}), row.get("Eng")
            if was in now.values() and now.get(number) != was:
                print(f"{kind} {number} was {was}: whoever had it has {now.get(number, 'nothing')} now. Each has to keep its number.")


def main():
    game = build()
    tell_of_moves(CHARTS / "StringChart.csv")
    write_list(game.charts)
    write(game.charts, CHARTS)
    write(game.local_tables, LOCAL_TABLES)
    write(game.cards, CARDS)
    write(players.tables(game), WORLD)
    things.write_pictures(PICTURES)
    size = sum(file.stat().st_size for file in CHARTS.glob("*.csv"))
    print(f"{len(game.charts)} charts, {sum(len(table.rows) for table in game.charts.values())} rows, {size / 1e6:.1f} MB")


if __name__ == "__main__":
    main()
