"""Rows of SystemChart: a tunable that some area wants to differ from the program's default."""

_values = {}


def tune(key, value):
    if key in _values:
        raise ValueError(f"tunable {key} is set twice")
    _values[key] = value


def chart(game):
    table = game.chart("SystemChart", "Data_Id System Value")
    for number, (key, value) in enumerate(_values.items(), 1):
        table.add(Data_Id=number, System=key, Value=value)
