"""What every kind of thing in the game has in common: grades, names in four languages, pictures."""

from texts import text

GRADES = range(1, 7)  # D, C, B, A, S, SS
LETTERS = {1: "D", 2: "C", 3: "B", 4: "A", 5: "S", 6: "SS"}

pictures = {}


def named(kind, number, names):
    """Registers a thing's name, given as (Korean, English, Japanese, Chinese), and returns the key."""
    return text(f"{kind}_Name_{number}", *names)


def described(kind, number, lines):
    return text(f"{kind}_Desc_{number}", *lines)


def joined(first, second, korean=" ", english="{0} {1}"):
    """One name out of two words: the material and the thing, the maker and the work."""
    return (f"{first[0]}{korean}{second[0]}", english.format(first[1], second[1]), first[2] + second[2],
            first[3] + second[3])


def picture(name, glyph, palette):
    """Registers a picture, drawn from an icon of the set in the colours of the palette, and returns its name."""
    if name in pictures and pictures[name] != (glyph, palette):
        raise ValueError(f"picture {name} is drawn in two ways")
    pictures[name] = (glyph, palette)
    return name


def graded(name, glyph, grade):
    return picture(name, glyph, f"grade{int(grade)}")


def write_pictures(folder):
    """One line a picture, for the lists the program draws from. Skills and tasks are signs, all else is a thing."""
    signs = ("Icon_Skill_", "Icon_AdBuff_", "Mission_")
    interface = ("Mission_", "Sudden_")
    for file, atlas, wanted in (("items.xml", "IconAtlas", False), ("offers.xml", "UIAtlas", True)):
        lines = ['<?xml version="1.0" encoding="UTF-8"?>',
                 "<!-- Written by tools/gamedata: change the areas there. -->", f'<pictures atlas="{atlas}">']
        for name, (glyph, colours) in pictures.items():
            if name.startswith(interface) == wanted:
                look = "tile" if name.startswith(signs) else "thing"
                lines.append(f'  <picture name="{name}" look="{look}" icon="{glyph}" colours="{colours}"/>')
        (folder / file).write_text("\n".join([*lines, "</pictures>", ""]), encoding="utf-8")
