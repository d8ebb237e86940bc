"""Charts as the backend serves them: a header line, then rows whose cells are all texts."""

import csv
import math
from decimal import Decimal


def cell_text(value, separator=","):
    """The text of one cell: lists joined by the separator, numbers without exponent and without ".0"."""
    if isinstance(value, str):
        return value
    if isinstance(value, bool):
        return "1" if value else "0"
    if isinstance(value, int):
        return str(value)
    if isinstance(value, float):
        if not math.isfinite(value):
            raise ValueError(f"not a number for a chart: {value}")
        # 12 digits are more than any designer types and hide the noise of binary fractions.
        text = format(Decimal(format(value, ".12g")), "f")
        return text.rstrip("0").rstrip(".") if "." in text else text
    if isinstance(value, (list, tuple)):
        if not value:
            raise ValueError("an empty list reads as one item of id 0: leave the column out instead")
        return separator.join(cell_text(piece) for piece in value)
    raise TypeError(f"no cell text for {value!r}")


class Table:
    """One chart. Every row has every column; a cell that is not given takes the column's default, else it is empty."""

    separator = ","

    def __init__(self, name, columns, defaults=None):
        columns = columns.split() if isinstance(columns, str) else list(columns)
        if len(set(columns)) != len(columns):
            raise ValueError(f"{name}: a column is named twice")
        self.name = name
        self.columns = columns
        self.defaults = dict(defaults or {})
        self.rows = []

    def add(self, **cells):
        unknown = set(cells) - set(self.columns)
        if unknown:
            raise ValueError(f"{self.name} has no column {sorted(unknown)}")
        self.rows.append({column: self.cell(cells, column) for column in self.columns})

    def cell(self, cells, column):
        return cell_text(cells.get(column, self.defaults.get(column, "")), self.separator)

    def write(self, path):
        with open(path, "w", encoding="utf-8", newline="") as file:
            writer = csv.writer(file, lineterminator="\n")
            writer.writerow(self.columns)
            writer.writerows([row[column] for column in self.columns] for row in self.rows)


class LocalTable(Table):
    """A table that ships with the program: read by position, lists separated by "|", nothing quoted."""

    separator = "|"

    def cell(self, cells, column):
        text = super().cell(cells, column)
        if "," in text or "\n" in text:
            raise ValueError(f"{self.name}: a comma or line break would end the cell {text!r}")
        return text
