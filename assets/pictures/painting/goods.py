#!/usr/bin/python3
"""Paints items, rewards and equipment: assets/pictures/goods and assets/pictures/equipment.

  goods.py                      all of them, half an hour
  goods.py NAME…                only these
  goods.py --draft FOLDER …     small previews, in seconds, for use while sculpting
  goods.py --list               lists their names

Each object is sculpted by a short function in one of the SOURCES, with a row for each variant in the table below it.
Objects that only add a badge to another one are rows of BADGED below. To show a new picture, add a second line for its
sprite to assets/icons/sprites.txt.

Needs what city.py needs. `taskset -c 0-1 goods.py` uses only these CPUs.
"""
import multiprocessing, pathlib, subprocess, sys, tempfile
import numpy as np
from PIL import Image, ImageFilter, ImageOps
from city import build, read
from figures import finish
from paint import HERE, brush

SIZE = 256
SOURCES = "resources", "treasures", "chests", "tools", "equipment", "occasions", "signs", "badges"
# Pictures that are larger than SIZE, with their size in pixels.
LARGE = {"chain": 80, "crest": 440, "wheel-fields": 640, "wheel-rim": 640}
# Composed pictures: the object, and the badge in its corner, if any. Names with a slash, such as "city/castle_2", are
# existing pictures.
BADGED = {
    "hourglass-training": ("hourglass", "badge-train"),
    "hourglass-research": ("hourglass", "badge-research"),
    "hourglass-construction": ("hourglass", "badge-build"),
    "hourglass-healing": ("hourglass", "badge-heal"),
    "more-food": ("food", "badge-up"),
    "more-wood": ("wood", "badge-up"),
    "more-stone": ("stone", "badge-up"),
    "more-iron": ("iron", "badge-up"),
    "more-silver": ("silver", "badge-up"),
    "more-attack": ("swords", "badge-up"),
    "more-defence": ("shield", "badge-up"),
    "more-health": ("heart", "badge-up"),
    "less-attack": ("swords", "badge-down"),
    "less-defence": ("shield", "badge-down"),
    "less-health": ("heart", "badge-down"),
    "less-upkeep": ("ham", "badge-less"),
    "more-construction": ("hammer", "badge-up"),
    "more-research": ("book-research", "badge-up"),
    "more-training": ("knight-weapon", "badge-up"),
    "more-recruits": ("knight-helmet", "badge-up"),
    "more-gathering": ("sickle", "badge-up"),
    "more-troops": ("banner", "badge-up"),
    "more-load": ("backpack", "badge-up"),
    "more-speed": ("boots", "badge-up"),
    "more-hunting": ("skull", "badge-up"),
    "more-healing": ("medicine", "badge-up"),
    "more-experience": ("potion-experience", "badge-up"),
    "more-stamina": ("potion-stamina", "badge-up"),
    "more-donations": ("pouch", "badge-up"),
    "no-scouts": ("spyglass", "badge-no"),
    "time-silver": ("crown-silver", "hourglass"),
    "time-gold": ("crown-gold", "hourglass"),
    "time-royal": ("crown-royal", "hourglass"),
    "again-daily": ("scroll", "badge-again"),
    "again-alliance": ("banner", "badge-again"),
    "again-royal": ("crown-gold", "badge-again"),
    "armour-on": ("knight-armour", "badge-up"),
    "armour-off": ("knight-armour", "badge-back"),
    "march-off": ("banner", "badge-back"),
    "recall": ("horn", "badge-back"),
    "release": ("letter", "shackles"),
    "release-now": ("scroll-golden", "shackles"),
    "places": ("map", "badge-place"),
    "cart-speedups": ("cart", "hourglass"),
    "research-now": ("book-research", "hourglass-special"),
    "help": ("hammer", "banner"),
    "more-members": ("flags", "badge-up"),
    "hunt": ("skull", "swords"),
    "speed-hunting": ("boots", "skull"),
    "speed-gathering": ("boots", "sickle"),
    "speed-rally": ("boots", "banner"),
    "early-rally": ("banner", "hourglass"),
    "gather-food": ("food", "sickle"),
    "gather-wood": ("wood", "sickle"),
    "gather-stone": ("stone", "sickle"),
    "gather-iron": ("iron", "sickle"),
    "gather-silver": ("silver", "sickle"),
    "cry-attack": ("horn", "swords"),
    "cry-defence": ("horn", "shield"),
    "cry-hunting": ("horn", "skull"),
    "gather-gold": ("gold", "sickle"),
    "crane-build": ("crane", "hammer"),
    "more-resources": ("horn-of-plenty", "badge-up"),
    "more-storage": ("crate-medium", "badge-up"),
    "more-scouting": ("spyglass", "badge-up"),
    "more-marches": ("banner", "badge-more"),
    "more-equipment": ("knight-armour", "badge-more"),
    "safe-storage": ("crate-large", "padlock"),
    "slow-rally": ("banner", "badge-down"),
    "rally-attack": ("banner", "swords"),
    "rally-wonder": ("map/miniWonder_23", "banner"),
    "list-marches": ("tasks", "banner"),
    "list-equipment": ("tasks", "knight-helmet"),
    "time-supplies": ("backpack", "hourglass"),
    "speed-home": ("boots", "badge-back"),
    "speed-wonder": ("boots", "map/miniWonder_23"),
    "pin": ("badge-place",),
    "centre": ("map/map_resource_center_food",),
    "infantry-attack": ("troops/infantry_3", "swords"),
    "infantry-defence": ("troops/infantry_3", "shield"),
    "infantry-health": ("troops/infantry_3", "heart"),
    "infantry-weaker": ("troops/infantry_3", "badge-down"),
    "ranged-attack": ("troops/ranged_2", "swords"),
    "ranged-defence": ("troops/ranged_2", "shield"),
    "ranged-health": ("troops/ranged_2", "heart"),
    "ranged-weaker": ("troops/ranged_2", "badge-down"),
    "cavalry-attack": ("troops/cavalry_2", "swords"),
    "cavalry-defence": ("troops/cavalry_2", "shield"),
    "cavalry-health": ("troops/cavalry_2", "heart"),
    "cavalry-weaker": ("troops/cavalry_2", "badge-down"),
    "siege-attack": ("troops/siege_3", "swords"),
    "siege-defence": ("troops/siege_3", "shield"),
    "siege-health": ("troops/siege_3", "heart"),
    "siege-weaker": ("troops/siege_3", "badge-down"),
    "castle-small": ("city/castle_2", "badge-up"),
    "castle-large": ("city/castle_5", "badge-up"),
    "castle-dragon": ("city/castle_dragon",),
    "castle-golden": ("city/castle_golden",),
    "castle-halloween": ("city/castle_halloween",),
    "castle-royal": ("city/castle_royal",),
    "castle-spring": ("city/castle_spring",),
    "castle-winter": ("city/castle_winter",),
    "castle": ("city/castle_4",),
    "wonder-small": ("map/miniWonder_23",),
    "battle-town-hall": ("map/ava-TownHall",),
    "battle-stables": ("map/ava-Stables",),
    "battle-inn": ("map/ava-Saloon",),
    "battle-blockhouse": ("map/ava-BlockHouse",),
    "battle-treasury": ("map/ava-Bank-blue",),
    "battle-trading-post": ("map/ava-GeneralStore",),
    "battle-gatehouse": ("map/ava-TrainStation",),
    "fort": ("map/map_fort", "map"),
    "fort-large": ("map/map_fort_super", "map"),
}
# Objects that are only used in composed pictures.
PARTS = "ham", "sickle"
# Placeholders for empty slots, made from these objects.
EMPTY = {
    "empty-helmet": "knight-helmet",
    "empty-armour": "knight-armour",
    "empty-weapon": "knight-weapon",
    "empty-gauntlet": "knight-gauntlet",
    "empty-boots": "knight-boots",
    "empty-ring": "knight-ring",
    "empty-supply": "backpack",
}


def fit(picture, size=SIZE):
    """Crops the empty space, and scales the picture to fill the square."""
    picture = picture.crop(picture.getchannel("A").point(lambda a: 255 * (a > 40)).getbbox())
    scale = (size - 4) / max(picture.size)
    small = picture.convert("RGBa").resize([max(1, round(side * scale)) for side in picture.size], Image.Resampling.LANCZOS)
    square = Image.new("RGBA", (size, size))
    square.paste(small.convert("RGBA"), ((size - small.width) // 2, (size - small.height) // 2))
    return square


def badged(thing, badge):
    """Puts the badge at the lower left, since the game writes amounts at the lower right."""
    picture = Image.new("RGBA", (SIZE, SIZE))
    large, small = fit(thing, round(SIZE * .92)), fit(badge, round(SIZE * .47))
    picture.alpha_composite(large, (SIZE - large.width, 0))
    picture.alpha_composite(small, (0, SIZE - small.height))
    return picture


def edged(path):
    """A building of the city or the map, with a dark outline instead of its shadow."""
    picture = Image.open(path).convert("RGBA")
    square = Image.new("RGBA", (max(picture.size) + 12,) * 2)
    square.paste(picture, ((square.width - picture.width) // 2, (square.height - picture.height) // 2))
    cover = square.getchannel("A").point(lambda a: max(0, a - 190) * 4)
    width = square.width // 85 * 2 + 1
    dark = Image.new("RGBA", square.size, (54, 34, 22, 0))
    dark.putalpha(cover.filter(ImageFilter.MaxFilter(width)).filter(ImageFilter.GaussianBlur(width / 5)))
    square.putalpha(cover)
    dark.alpha_composite(square)
    return dark


def engraved(picture):
    """The picture as if carved into wood, for an empty slot."""
    alpha = picture.getchannel("A")
    shade = ImageOps.colorize(ImageOps.autocontrast(picture.convert("L")), (52, 32, 20), (172, 132, 92))
    shade.putalpha(alpha.point(lambda a: a * 6 // 10))
    return shade


def save(picture, path):
    """Saves with as many colours as fit into the maximum file size."""
    most = 30000 * (picture.width / SIZE) ** 2
    for colours in (256, 160, 96, 64):
        picture.quantize(colours, method=Image.Quantize.LIBIMAGEQUANT, dither=Image.Dither.FLOYDSTEINBERG).save(path, optimize=True)
        if path.stat().st_size < most:
            break


def develop(path):
    light = read(path).copy()
    light[..., :3] = brush(light[..., :3], 3) # the strokes remove the remaining noise of the renderer
    return finish(light, len(light), len(light) / 85)


def parts(name):
    return [EMPTY[name]] if name in EMPTY else BADGED.get(name, [name])


def main(words):
    draft = pathlib.Path(words[1]) if words[:1] == ["--draft"] else None
    names = words[2:] if draft else words
    with tempfile.TemporaryDirectory() as tools, tempfile.TemporaryDirectory() as folder:
        sculpted = {} # name: source
        quoted = {f'"{word}"' for name in names for part in parts(name) for word in (part, part.split("-")[0])}
        for source in SOURCES:
            if names and names != ["--list"] and not any(word in (HERE / (source + ".cpp")).read_text() for word in quoted):
                continue
            build(source + ".cpp", f"{tools}/{source}")
            listed = subprocess.run([f"{tools}/{source}"], check=True, capture_output=True, text=True).stdout.split()
            sculpted.update(dict.fromkeys(listed, source))
        everything = [name for name in sculpted if not name.startswith("badge-") and name not in PARTS] + [*BADGED, *EMPTY]
        if names == ["--list"]:
            print(*everything, sep="\n")
            return
        names = names or everything
        needed = sorted({part for name in names for part in parts(name)})
        for source in SOURCES:
            if own := [part for part in needed if sculpted.get(part) == source]:
                for part in own:
                    quality = ("256", "5") if draft else (str(2 * LARGE.get(part, SIZE)), "36")
                    subprocess.run(["nice", f"{tools}/{source}", folder, *quality, part], check=True)
        with multiprocessing.Pool(2) as pool:
            own = [part for part in needed if part in sculpted]
            pictures = dict(zip(own, pool.map(develop, [pathlib.Path(folder, part) for part in own])))
        pictures.update((part, edged(HERE.parent / (part + ".png"))) for part in needed if "/" in part)
        for name in names:
            made = [pictures[part] for part in parts(name)]
            picture = engraved(fit(*made)) if name in EMPTY else badged(*made) if len(made) > 1 else fit(*made, LARGE.get(name, SIZE))
            kind = "equipment" if name in EMPTY or sculpted.get(name) == "equipment" else "goods"
            save(picture, (draft or HERE.parent / kind) / (name + ".png"))


if __name__ == "__main__":
    main(sys.argv[1:])
