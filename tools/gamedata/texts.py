"""The lines of StringChart, registered by whoever needs them, in four languages."""

from tables import Table

_lines = {}


def text(key, ko, en, ja, zh):
    """Registers one text and returns its key, so that a row can be written as Name=text(...)."""
    if key in _lines:
        raise ValueError(f"text {key} is written twice")
    for language in (ko, en, ja, zh):
        if not language:
            raise ValueError(f"text {key} lacks a language")
    _lines[key] = (ko, en, ja, zh)
    return key


def known(key):
    return key in _lines


def chart():
    table = Table("StringChart", "String_Id Kr Eng JP CN")
    for key, (ko, en, ja, zh) in _lines.items():
        table.add(String_Id=key, Kr=ko, Eng=en, JP=ja, CN=zh)
    return table
