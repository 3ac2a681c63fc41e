#!/usr/bin/python3
"""Paints assets/pictures/city: builds and runs city.cpp, which renders the light of the land and of each building, then
applies the brush effect of the splash painting.

  city.py                     all of them, some minutes
  city.py NAME…               only those whose names begin with one of these: farm, castle_3, land
  city.py --draft FOLDER …    small previews, in seconds
  city.py --marks             only places.txt: positions and animated details

Needs g++ and Debian's python3-numpy and python3-pil. `taskset -c 0-3 city.py` uses only these CPUs.
"""
import pathlib, subprocess, sys, tempfile
import numpy as np
from PIL import Image
from paint import HERE, blur, brush, build

SHADOW = np.array([.07, .08, .2]) # shadows are blue, not black
PIECE = 600 # size of the tiles of the land; the game draws only the visible ones


def read(path):
    with open(path, "rb") as file:
        width, height = map(int, file.readline().split())
        return np.frombuffer(file.read(), np.float32).reshape(height, width, 5)


def develop(light):
    """Converts light to screen colours, for a clear afternoon."""
    light = light * .62
    bright = (light * [.25, .65, .1]).sum(2, keepdims=True)
    light = .93 * light + .07 * bright
    # Compresses half by brightness, to keep the hues, and half by channel, so that sunlit red tiles don't glare.
    image = .5 * light * (1 + bright / 2.4 ** 2) / (1 + bright) + .5 * light * (1 + light / 2.4 ** 2) / (1 + light)
    image = np.clip(np.where(image > .8, .8 + .2 * np.tanh((image - .8) / .4), image), 0, 1) ** (1 / 2.2)
    image += .26 * (image - .5) * (1 - np.abs(2 * image - 1))
    mean = image.mean(2, keepdims=True)
    image = mean + (image - mean) * 1.08
    image += np.clip(1 - mean * 1.7, 0, 1) ** 2 * [-.012, .002, .034] # cool shadows, warm lights
    image += np.clip(mean - .35, 0, 1) * [.03, .006, -.03]
    return np.clip(image, 0, 1).astype(np.float32)


def cut_out(picture, brushed):
    """A building on transparent ground, with its shadow."""
    cover, shade = picture[..., 3:4], picture[..., 4:5]
    near = blur(picture[..., :4], 3) + 1e-5 # extends the colours beyond the edge, which would otherwise turn dark
    light = np.where(cover > .02, picture[..., :3] / np.maximum(cover, .02), near[..., :3] / near[..., 3:4])
    image = develop(light)
    if brushed:
        image = brush(image, 2)
        shade = blur(shade, 1.2) * (1 - cover) / np.maximum(blur(1 - cover, 1.2), .05)
    dim = 1 - np.clip(1 - shade / np.maximum(1 - cover, .05), .05, 1) ** (1 / 2.2)
    width = dim.shape[1]
    dim *= (1 - cover) * np.clip((width - np.arange(width)) / (.16 * width), 0, 1)[:, None] # long shadows fade out
    alpha = cover + dim
    colour = (cover * image + dim * SHADOW) / np.maximum(alpha, 1e-4)
    alpha[alpha < .03] = 0
    return Image.fromarray((np.clip(np.dstack([colour, alpha]), 0, 1) * 255 + .5).astype(np.uint8))


def save_sprite(image, path, x, y):
    box = image.getbbox()
    image = image.crop(box)
    small = image.quantize(256, method=Image.Quantize.LIBIMAGEQUANT, dither=Image.Dither.FLOYDSTEINBERG)
    # The dithering makes pixels of bright walls transparent: choose the nearest colour for those instead.
    true, colours = np.asarray(image, np.int32), np.array(small.getpalette("RGBA"), np.int32).reshape(-1, 4)
    chosen = np.array(small)
    wrong = np.abs(colours[chosen][..., 3] - true[..., 3]) > 24
    chosen[wrong] = ((true[wrong][:, None] - colours) ** 2 * [1, 1, 1, 6]).sum(2).argmin(1)
    small.putdata(chosen.ravel().tolist())
    small.save(path, optimize=True)
    return f"{path.stem} {box[0] - x:.0f} {box[1] - y:.0f} {image.width} {image.height}"


def puff(path, size, power, colour):
    """A soft round cloud, or a spark of light if power > 1."""
    y, x = (np.mgrid[0:size, 0:size] + .5) / size * 2 - 1
    if power > 1:
        alpha = np.clip(.05 / (np.abs(x) * np.abs(y) * 9 + .05) * (1 - np.hypot(x, y)), 0, 1) ** .8
    else:
        lumps = sum(np.exp(-((x - a) ** 2 + (y - b) ** 2) * 9) for a, b in ((0, 0), (.3, .2), (-.3, .15), (.1, -.35), (-.2, -.25)))
        alpha = np.clip(lumps * .55, 0, .8) * np.clip(3 - 3 * np.hypot(x, y), 0, 1)
    picture = np.dstack([np.full((size, size, 3), colour), alpha])
    Image.fromarray((picture * 255 + .5).astype(np.uint8)).save(path, optimize=True)


def main(words):
    marks_only = words == ["--marks"]
    words = [] if marks_only else words
    draft = pathlib.Path(words.pop(1)) if words[:1] == ["--draft"] else None
    names = words[1:] if draft else words
    target = draft or HERE.parent / "city"
    target.mkdir(parents=True, exist_ok=True)
    with tempfile.TemporaryDirectory() as folder:
        folder = pathlib.Path(folder)
        build("city.cpp", folder / "city")
        subprocess.run(["nice", folder / "city", folder, "1" if draft else "2", "0" if marks_only else "8" if draft else "56", *names], check=True)
        (folder / "city").unlink()
        table = target / "places.txt"
        old = [line for line in table.read_text().splitlines() if line.startswith(("sprite ", "mark "))] if table.exists() else []
        anchors = {line.split()[1]: line for line in old if line.startswith("sprite ")}
        frames = {name: (float(x), float(y)) for name, x, y in map(str.split, (folder / "frames").read_text().splitlines())}
        for path in sorted(folder.iterdir()):
            if path.name in ("places", "frames"):
                continue
            picture = read(path)
            if path.name.startswith("land"):
                image = develop(picture[..., :3])
                image = Image.fromarray(((image if draft else brush(image, 2)) * 255 + .5).astype(np.uint8))
                if draft:
                    image.save(target / (path.name + ".jpg"), quality=90)
                    continue
                for y in range(0, image.height, PIECE):
                    for x in range(0, image.width, PIECE):
                        piece = image.crop((x, y, min(x + PIECE, image.width), min(y + PIECE, image.height)))
                        piece.save(target / f"{path.name}_{x // PIECE}_{y // PIECE}.jpg", quality=80, optimize=True)
            else:
                anchors[path.name] = "sprite " + save_sprite(cut_out(picture, not draft), target / (path.name + ".png"),
                                                                *frames[path.name])
        new = (folder / "places").read_text().splitlines()
        marks = [line for line in old if line.startswith("mark ") and line.split()[1] not in frames]
        marks += [line for line in new if line.startswith("mark ")]
        lines = ["# Where things are in the city's picture, in units of the page; written by painting/city.py.",
                 *(line for line in new if not line.startswith("mark ")),
                 "# What moves at a building, from the middle of its plot.",
                 *sorted(marks),
                 "# Sprites: their left and top edge from the middle of the plot and their size, in their own pixels (two to a unit).",
                 *(anchors[name] for name in sorted(anchors))]
        puff(target / "smoke.png", 48, 1, (.93, .91, .88))
        puff(target / "glint.png", 32, 2, (1, 1, .92))
        puff(target / "fire.png", 48, 1, (1, .66, .22))
        puff(target / "alarm.png", 48, 1, (1, .2, .1))
        table.write_text("\n".join(lines) + "\n")


if __name__ == "__main__":
    main(sys.argv[1:])
