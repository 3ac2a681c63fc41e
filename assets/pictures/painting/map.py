#!/usr/bin/python3
"""Paints assets/pictures/map: builds and runs map.cpp and finishes the pictures as city.py does.

  map.py                      all of them, some minutes
  map.py NAME…                only those whose names begin with one of these: map_castle, march, land
  map.py --draft FOLDER …     small previews, in seconds

Needs what city.py needs. `taskset -c 0-2 map.py` uses only these CPUs.
"""
import pathlib, subprocess, sys, tempfile
import numpy as np
from PIL import Image
from city import SHADOW, cut_out, develop, puff, read, save_sprite
from paint import HERE, brush, build

SCALE = 320 / 384 # pixels per map unit


def animation_sheet(folder, name, brushed):
    """The sprite sheet of an animation: four steps side by side; for armies, one row per direction."""
    count = len(list(folder.glob(name + "@*")))
    cells = [cut_out(read(folder / f"{name}@{i}"), brushed) for i in range(count)]
    boxes = [cell.getbbox() for cell in cells]
    box = [f(b[i] for b in boxes) for i, f in enumerate((min, min, max, max))]
    width, height = box[2] - box[0], box[3] - box[1]
    sheet = Image.new("RGBA", (4 * width, count // 4 * height))
    for i, cell in enumerate(cells):
        sheet.paste(cell.crop(box), (i % 4 * width, i // 4 * height))
    return sheet, box


def shield(path):
    """A dome of light around a tile, brighter towards its edge."""
    y, x = np.mgrid[0:300, 0:320]
    x, y = (x - 159.5) / 158, (y - 174) / np.where(y < 174, 172, 108)
    away = np.hypot(x, y)
    shine = .16 + .62 * np.clip(away, 0, 1) ** 7 + .5 * np.exp(-((x + .42) ** 2 + (y + .5) ** 2) * 16)
    alpha = np.clip(shine, 0, .85) * np.clip((1 - away) * 26, 0, 1)
    colour = np.array([.45, .8, 1]) + (1 - np.array([.45, .8, 1])) * np.clip(shine - .3, 0, 1)[..., None]
    save_whole(Image.fromarray((np.clip(np.dstack([colour, alpha]), 0, 1) * 255 + .5).astype(np.uint8)), path)
    return f"{path.stem} -160 -190 {SCALE / .8}"


def cloud(path):
    """The shadow of a cloud on the land."""
    noise = np.random.default_rng(4)
    y, x = np.mgrid[0:100, 0:200]
    lumps = sum(np.exp(-(((x - a) / w) ** 2 + ((y - b) / w * 1.6) ** 2))
                for a, b, w in zip(noise.uniform(45, 155, 14), noise.uniform(32, 68, 14), noise.uniform(18, 34, 14)))
    alpha = .3 * np.clip(lumps - .25, 0, 1) ** .8
    save_whole(Image.fromarray((np.dstack([np.full((100, 200, 3), SHADOW), alpha]) * 255 + .5).astype(np.uint8)), path)
    return f"{path.stem} -100 -50 {SCALE / 5}"


def smoke(path):
    puff(path, 48, 1, (.22, .2, .2))
    return f"{path.stem} -24 -24 {SCALE}"


def dust(path):
    """A billow of dust, lit from the upper left."""
    size, noise = 64, np.random.default_rng(7)
    y, x = (np.mgrid[0:size, 0:size] + .5) / size * 2 - 1
    far, turn = noise.uniform(.1, .58, 16), np.arange(16) * 2.4
    lumps = sum(np.exp(-((x - a) ** 2 + (y - b) ** 2) / r ** 2)
                for a, b, r in zip(far * np.cos(turn), far * np.sin(turn), noise.uniform(.16, .3, 16)))
    down, aside = np.gradient(np.sqrt(lumps), 2 / size)
    light = np.clip(.58 + .13 * (aside * .6 + down * .8) - .12 * y, 0, 1)[..., None]
    colour = np.array([.45, .36, .26]) * (1 - light) + np.array([1, .93, .77]) * light
    alpha = np.clip(lumps * 1.1 - .08, 0, .92) * np.clip(4 - 4 * np.hypot(x, y), 0, 1)
    save_whole(Image.fromarray((np.dstack([colour, alpha]) * 255 + .5).astype(np.uint8)), path)
    return f"{path.stem} {-size // 2} {-size // 2} {SCALE}"


def blow(path):
    """The flash of a blow: sparks fly from a white heart."""
    size, rays, noise = 96, 17, np.random.default_rng(3)
    y, x = (np.mgrid[0:size, 0:size] + .5) / size * 2 - 1
    away = np.hypot(x, y)
    light = 1.5 * np.exp(-(away / .2) ** 2) + .45 * np.exp(-(away / .42) ** 2)
    for ray in range(rays):
        turn, far = (ray + noise.uniform(-.3, .3)) * np.pi * 2 / rays, noise.uniform(.45, .97)
        along, aside = x * np.cos(turn) + y * np.sin(turn), y * np.cos(turn) - x * np.sin(turn)
        t = np.clip(along / far, 0, 1)
        light += (along > 0) * np.exp(-(aside / (.012 + .035 * t * (1 - t))) ** 2) * np.clip(6 - 6 * t, 0, 1) * (.4 + .7 * t)
    light *= np.clip(8 - 8 * away, 0, 1)
    colour = np.dstack([np.ones_like(light), np.clip(.5 + .6 * light, 0, 1), np.clip(1.1 * light - .45, .05, 1)])
    save_whole(Image.fromarray((np.dstack([colour, np.clip(light, 0, 1)]) * 255 + .5).astype(np.uint8)), path)
    return f"{path.stem} {-size // 2} {-size // 2} {SCALE}"


def fireworks(path):
    """Bursts of four colours side by side, each with an inner and an outer ring of sparks."""
    size, cells = 112, []
    y, x = (np.mgrid[0:size, 0:size] + .5) / size * 2 - 1
    for colour in ((1, .72, .2), (1, .3, .2), (.35, .7, 1), (.5, 1, .45)):
        light = .18 * np.exp(-(x * x + y * y) * 9)
        for spark in range(28):
            turn, far = spark * np.pi / 14, (.9, .58)[spark % 2]
            along, aside = x * np.cos(turn) + y * np.sin(turn), y * np.cos(turn) - x * np.sin(turn)
            light += 1.3 * np.exp(-((along - far) ** 2 + aside ** 2) * 380) # the spark, and its trail
            light += .8 * np.clip(along / far, 0, 1) ** 3 * np.exp(-(aside / .03) ** 2) * (along < far)
        white = np.clip(light - .7, 0, 1)[..., None]
        cells.append(np.dstack([np.array(colour) * (1 - white) + white, np.clip(light, 0, 1)]))
    save_whole(Image.fromarray((np.hstack(cells) * 255 + .5).astype(np.uint8)), path)
    return f"{path.stem} {-size // 2} {-size // 2} {SCALE}"


def save_whole(image, path):
    image.quantize(256, method=Image.Quantize.LIBIMAGEQUANT, dither=Image.Dither.FLOYDSTEINBERG).save(path, optimize=True)


def main(words):
    draft = pathlib.Path(words.pop(1)) if words[:1] == ["--draft"] else None
    names = words[1:] if draft else words
    target = draft or HERE.parent / "map"
    target.mkdir(parents=True, exist_ok=True)
    scale, samples = (SCALE * .6, 10) if draft else (SCALE, 28)
    with tempfile.TemporaryDirectory() as folder:
        folder = pathlib.Path(folder)
        build("map.cpp", folder / "map")
        subprocess.run(["nice", folder / "map", folder, str(scale), str(samples), *names], check=True)
        table = target / "places.txt"
        sprites = {line.split()[0]: line for line in table.read_text().splitlines() if line[0] != "#"} if table.exists() else {}
        for line in (folder / "frames").read_text().splitlines():
            name, x, y, per_unit = line.split()
            x, y = float(x), float(y)
            if name.endswith("@0"):
                name = name[:-2]
                sheet, box = animation_sheet(folder, name, not draft)
                save_whole(sheet, target / (name + ".png"))
                sprites[name] = f"{name} {box[0] - x:.0f} {box[1] - y:.0f} {per_unit}"
            elif "@" not in name:
                place = save_sprite(cut_out(read(folder / name), not draft), target / (name + ".png"), x, y)
                sprites[name] = " ".join([*place.split()[:3], per_unit]) # without the size, which is in the file
        for name, paint in (("map_shield", shield), ("map_cloud", cloud), ("map_smoke", smoke), ("map_dust", dust),
                            ("map_blow", blow), ("map_fireworks", fireworks)):
            sprites[name] = paint(target / (name + ".png"))
        for name in "land", "lava":
            if not (folder / name).exists():
                continue
            land = develop(read(folder / name)[..., :3])
            if not draft:
                around = np.pad(land, [(4, 4), (4, 4), (0, 0)], mode="wrap")
                land = brush(around, 2)[4:-4, 4:-4]
            Image.fromarray((np.clip(land, 0, 1) * 255 + .5).astype(np.uint8)).save(target / (name + ".jpg"), quality=82, optimize=True)
        table.write_text("\n".join(["# The left and top edge of each picture from the middle of its tile, in its own pixels, and how many of those a unit "
                                     "of the map takes; written by painting/map.py.", *(sprites[name] for name in sorted(sprites))]) + "\n")


if __name__ == "__main__":
    main(sys.argv[1:])
