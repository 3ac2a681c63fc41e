"""Recolours the castles for their player's side: blue banners in the North, red roofs in the South. city.py and map.py
paint them with blue roofs and red banners, then call this to write castle_N.png, castle_N_south.png and their lines in
places.txt.
"""
import pathlib, re
import numpy as np
from PIL import Image

CITY = pathlib.Path(__file__).resolve().parent.parent / "city"
MAP = CITY.parent / "map"


def dyed(picture, mask, colour):
    """The picture with the new colour where the mask is 1."""
    rest = picture[..., 3:]
    mask = (np.clip(mask, 0, 1) * (rest[..., 0] > .98))[..., None] # the shadow keeps its colour
    return np.dstack([picture[..., :3] * (1 - mask) + np.clip(colour, 0, 1) * mask, rest])


def northern(picture):
    red, green, blue = np.moveaxis(picture[..., :3], 2, 0)
    most, least = picture[..., :3].max(2), picture[..., :3].min(2)
    mask = (red - np.maximum(green, blue)) / np.maximum(most, .05) * 2.2 - .75
    return dyed(picture, mask, np.dstack([blue * .9 + red * .1, green * 1.2 + (most - least) * .28, red * .95]))


def southern(picture):
    red, green, blue = np.moveaxis(picture[..., :3], 2, 0)
    mask = ((blue - red) / np.maximum(picture[..., :3].max(2), .05) * 3 - .35) * (blue >= green * .98)
    return dyed(picture, mask, np.dstack([blue * 1.08, red * .75 + green * .06, red * .62]))


def read(path):
    return np.asarray(Image.open(path).convert("RGBA"), np.float32) / 255


def save(picture, path):
    image = Image.fromarray((picture * 255 + .5).astype(np.uint8))
    image.quantize(256, method=Image.Quantize.LIBIMAGEQUANT, dither=Image.Dither.FLOYDSTEINBERG).save(path, optimize=True)


def dye(names):
    places = CITY / "places.txt"
    text = places.read_text()
    for name in names:
        text = re.sub(rf".* {name}_south .*\n", "", text)
        picture = read(CITY / f"{name}.png")
        save(southern(picture), CITY / f"{name}_south.png")
        save(northern(picture), CITY / f"{name}.png")
        text = re.sub(rf"((?:mark|sprite) {name})( .*\n)", r"\1\2\1_south\2", text)
    places.write_text(text)


def dye_map(table):
    """Adds the southern castles. The map's northern ones stay as painted: the houses around have red roofs, too."""
    for name in [name for name in table if re.fullmatch("map_castle_00[2-6]", name)]:
        save(southern(read(MAP / f"{name}.png")), MAP / f"{name}_south.png")
        table[f"{name}_south"] = table[name].replace(name, f"{name}_south")
