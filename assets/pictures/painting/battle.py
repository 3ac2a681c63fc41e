#!/usr/bin/python3
"""Paints assets/pictures/battle, the opening that new players see: builds and runs armies.cpp for the soldiers and
battle.cpp for the land and the castle, then finishes the pictures as city.py does.

  battle.py                     all of them, some minutes
  battle.py NAME…               only these: infantry, ranged, cavalry, siege, field
  battle.py --draft FOLDER …    small previews, in seconds

Needs what city.py needs. `taskset -c 0-2 battle.py` uses only these CPUs.
"""
import math, pathlib, subprocess, sys, tempfile
import numpy as np
from PIL import Image
from city import cut_out, develop, puff, read
from map import save_whole
from paint import HERE, brush, build

ARMIES = "infantry", "ranged", "cavalry", "siege"
HALF = {"infantry": 1.5, "ranged": 1.5, "cavalry": 2.2, "siege": 2.4} # same values as in armies.cpp
TILT = .733
RESOLUTION = 1.6 # pixels of the land per logical pixel
UNIT = 26 # logical pixels per unit of armies.cpp


def army_sheet(folder, name, brushed):
    """The sprite sheet of one kind of soldier: a row per direction, with frames for marching, resting and fighting."""
    cells = [cut_out(read(folder / f"{name.split('_')[0]}@{i}_{name.split('_')[1]}"), brushed) for i in range(40)]
    boxes = [cell.getbbox() for cell in cells]
    box = [f(b[i] for b in boxes) for i, f in enumerate((min, min, max, max))]
    width, height = box[2] - box[0], box[3] - box[1]
    sheet = Image.new("RGBA", (8 * width, 5 * height))
    for i, cell in enumerate(cells):
        sheet.paste(cell.crop(box), (i % 8 * width, i // 8 * height))
    return sheet, box


def missile(path, width, length):
    """An arrow that points up."""
    y, x = np.mgrid[0:length, 0:width] + .5
    away = np.abs(x - width / 2)
    parts = (((y > 6) * np.clip(1.9 - away, 0, 1), (.36, .2, .09)), # shaft, head, feathers
             (np.clip((y < 9) * (y / 9 * 3.4 + .6 - away), 0, 1), (.86, .9, .95)),
             (np.clip((y > length - 13) * (3.4 - away - .3 * np.abs(y - length + 6)), 0, 1), (.96, .92, .84)))
    colour, alpha = np.zeros((length, width, 3)), np.zeros((length, width, 1))
    for cover, tone in parts:
        colour = colour * (1 - cover[..., None]) + np.array(tone) * cover[..., None]
        alpha = np.maximum(alpha, cover[..., None])
    save_whole(Image.fromarray((np.dstack([colour / np.maximum(alpha, .01), alpha]).clip(0, 1) * 255 + .5).astype(np.uint8)), path)


def flame(path, size, moment):
    """One frame of a fire, from white at its heart to red at its tips."""
    y, x = (np.mgrid[0:size, 0:size] + .5) / size
    x, up = x * 2 - 1, 1 - y
    turn = moment * np.pi / 2
    heat = np.zeros((size, size))
    for middle, wide, high, phase in ((0, .42, .96, 0), (-.34, .27, .6, 2), (.36, .25, .68, 4), (.12, .24, .82, 1)):
        high = high * (1 + .12 * np.sin(turn + phase * 2))
        t = np.clip(up / high, 0, 1)
        sway = middle * (1 - .35 * t) + .14 * t * np.sin(5 * t - turn + phase)
        body = wide * np.sqrt(np.clip(t * 5, 0, 1)) * (1 - t) ** .75
        heat = np.maximum(heat, np.clip((body - np.abs(x - sway)) / .2, 0, 1) * (1 - .55 * t))
    heat *= np.clip(up * 9, 0, 1)
    colour = np.dstack([np.full_like(heat, 1), .22 + .9 * heat ** .8, np.clip(1.6 * heat - .75, .04, 1)]).clip(0, 1)
    Image.fromarray((np.dstack([colour, np.clip(heat * 2.6, 0, 1)]) * 255 + .5).astype(np.uint8)).save(path, optimize=True)


def boulder(path, size):
    y, x = (np.mgrid[0:size, 0:size] + .5) / size * 2 - 1
    rough = .08 * np.sin(np.arctan2(y, x) * 5 + 1) + .05 * np.sin(np.arctan2(y, x) * 9)
    far = np.hypot(x, y) / (.88 + rough)
    light = np.clip(.34 + .5 * (-x * .6 - y * .8) + .45 * np.sqrt(np.clip(1 - far ** 2, 0, 1)) + .08 * np.sin(x * 9 + y * 4) * np.sin(y * 11), .12, 1)
    picture = np.dstack([np.array([.78, .74, .68]) * light[..., None], np.clip((1 - far) * size / 3, 0, 1)])
    save_whole(Image.fromarray((picture * 255 + .5).astype(np.uint8)), path)


def main(words):
    draft = pathlib.Path(words.pop(1)) if words[:1] == ["--draft"] else None
    names = words[1:] if draft else words
    target = draft or HERE.parent / "battle"
    target.mkdir(parents=True, exist_ok=True)
    table = target / "places.txt"
    places = {line.split()[0]: line for line in table.read_text().splitlines() if line[0] != "#"} if table.exists() else {}
    density = 1 if draft else 2 # pixels per logical pixel
    with tempfile.TemporaryDirectory() as folder:
        folder = pathlib.Path(folder)
        armies = [name for name in ARMIES if not names or name in names]
        if armies:
            build("armies.cpp", folder / "armies")
            subprocess.run(["nice", folder / "armies", folder, str(2 * UNIT * density), "2" if draft else "3", *armies], check=True)
        for kind in armies:
            for name in (kind + "_north", kind + "_south"):
                sheet, box = army_sheet(folder, name, not draft)
                save_whole(sheet, target / (name + ".png"))
                middle = UNIT * density * HALF[kind]
                foot = middle + .8 * math.cos(TILT) * UNIT * density # the feet are below the picture's middle
                places[name] = f"{name} {box[0] - middle:.0f} {box[1] - foot:.0f}"
        if armies:
            missile(target / "battle_arrow.png", 12, 40), boulder(target / "battle_stone.png", 40)
            for moment in range(4):
                flame(target / f"battle_flame_{moment + 1}.png", 80, moment)
            puff(target / "battle_smoke.png", 48, 1, (.3, .27, .26))
            table.write_text("\n".join(["# The left and top edge of each picture from the foot of who stands in it, in its own pixels, two to a unit of the "
                                         "page; written by painting/battle.py.", *(places[name] for name in sorted(places))]) + "\n")
        if not names or "field" in names:
            build("battle.cpp", folder / "battle")
            subprocess.run(["nice", folder / "battle", folder, ".5" if draft else str(RESOLUTION), "6" if draft else "36"], check=True)
            for name in ("field", "castle_1", "castle_2", "castle_3"):
                image = develop(read(folder / name)[..., :3])
                image = Image.fromarray(((image if draft else brush(image, 2)) * 255 + .5).astype("uint8"))
                half = image.height // 2 # a single texture would be too high for some phones
                for part, piece in ((name + "_1", (0, half)), (name + "_2", (half, image.height))) if name == "field" else ((name, (0, image.height)),):
                    image.crop((0, piece[0], image.width, piece[1])).save(target / (part + ".jpg"), quality=82, optimize=True)



if __name__ == "__main__":
    main(sys.argv[1:])
