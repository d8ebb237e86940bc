"""What every kind of thing in the game has in common: grades, names in four languages, pictures."""

from texts import text

GRADES = range(1, 7)  # D, C, B, A, S, SS
LETTERS = {1: "D", 2: "C", 3: "B", 4: "A", 5: "S", 6: "SS"}

pictures = {}
names_of = {}  # kind -> number -> English name


def named(kind, number, names):
    """Registers a thing's name, given as (Korean, English, Japanese, Chinese), and returns the key."""
    names_of.setdefault(kind, {})[str(number)] = names[1]
    return text(f"{kind}_Name_{number}", *names)


def described(kind, number, lines):
    return text(f"{kind}_Desc_{number}", *lines)


def joined(first, second, korean=" ", english="{0} {1}"):
    """One name out of two words: the material and the thing, the maker and the work."""
    return (f"{first[0]}{korean}{second[0]}", english.format(first[1], second[1]), first[2] + second[2],
            first[3] + second[3])


def picture(name, look, palette):
    """Registers a picture, a look of assets/pictures on a tile in the colours of the palette, and returns its name."""
    if name in pictures and pictures[name] != (look, palette):
        raise ValueError(f"picture {name} is drawn in two ways")
    pictures[name] = (look, palette)
    return name


def graded(name, look, grade):
    return picture(name, look, f"grade{int(grade)}")


def write_pictures(folder):
    """One line a picture, for the lists the program draws from."""
    for file, atlas, wanted in (("items.xml", "IconAtlas", False), ("offers.xml", "UIAtlas", True)):
        lines = ['<?xml version="1.0" encoding="UTF-8"?>',
                 "<!-- Written by tools/gamedata: change the areas there. -->", f'<pictures atlas="{atlas}">']
        lines += [f'  <picture name="{name}" look="plaque" thing="{look}" colours="{colours}"/>'
                  for name, (look, colours) in pictures.items() if name.startswith("Mission_") == wanted]
        (folder / file).write_text("\n".join([*lines, "</pictures>", ""]), encoding="utf-8")
