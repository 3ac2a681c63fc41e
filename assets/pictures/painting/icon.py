#!/usr/bin/python3
"""Paints the icons of the three sibling games, and the pictures for the shortcuts in the menu of a phone's icon.

  icon.py                 all of them, in a minute
  icon.py --draft FILE    a preview of the icons, in seconds

assets/phone is for the phone build. Of these pictures, the program contains only the small icons for its window:
assets/pictures/games.

Needs what city.py needs.
"""
import pathlib, subprocess, sys, tempfile
import numpy as np
from PIL import Image, ImageDraw
from city import build, read
from figures import finish, ground, medal, picture_of
from goods import develop, fit
from paint import HERE

PHONE = HERE.parent.parent / "phone"
SIZE = 768 # of an icon and the margin around it: Android shows the middle two thirds, cut into a shape of its own
# The light behind the king, the colour at the edge, and the side whose clothes he wears.
GAMES = {"zephyrant": ((.23, .56, 1), (.03, .1, .42), "north"),
         "ombrelay": ((1, .45, .22), (.42, .03, .07), "south"),
         "pellavine": ((.25, .8, .55), (.01, .2, .2), "north")}
# Named as in src/account/services/QuickActions.cpp, but in lower case, as Android demands.
SHORTCUTS = {"gotoboosters": "badge-up", "gotoquests": "scroll", "gotomap": "map", "gotochat": "badge-chat"}


def rays(light, edge):
    """The background of an icon."""
    y, x = (np.mgrid[0:SIZE, 0:SIZE] + .5) / SIZE - .5
    far = np.hypot(x, y)[..., None]
    dark = np.clip(far / .44, 0, 1) ** 1.2
    ray = np.clip(np.sin(np.arctan2(x, y) * 12)[..., None] * far * 60, -1, 1)
    return picture_of(np.clip((np.array(light) * (1 - dark) + np.array(edge) * dark) * (1 + .1 * ray), 0, 1)).convert("RGBA")


def rounded(icon):
    """The icon for a window, with the head as large as possible."""
    icon = icon.crop((36, 56, 476, 496))
    cover = Image.new("L", icon.size)
    ImageDraw.Draw(cover).rounded_rectangle((0, 0, icon.width - 1, icon.height - 1), icon.width // 5, 255)
    icon.putalpha(cover)
    return icon.resize((64, 64), Image.Resampling.LANCZOS)


def save(picture, path):
    path.parent.mkdir(parents=True, exist_ok=True)
    picture.quantize(256, method=Image.Quantize.LIBIMAGEQUANT).save(path, optimize=True)


def main(words):
    draft = words[1] if words[:1] == ["--draft"] else None
    with tempfile.TemporaryDirectory() as folder:
        build("icon.cpp", folder + "/icon")
        subprocess.run(["nice", folder + "/icon", folder, *((str(SIZE), "1") if draft else (str(2 * SIZE), "2"))], check=True)
        lights = {side: read(pathlib.Path(folder, "king_" + side)) for side in ("north", "south")}
        if not draft:
            build("badges.cpp", folder + "/badges")
            subprocess.run(["nice", folder + "/badges", folder, "512", "36", "badge-up", "badge-chat"], check=True)
            badges = {name: develop(pathlib.Path(folder, name)) for name in ("badge-up", "badge-chat")}
    kings = {side: finish(light, SIZE, len(light) / 250) for side, light in lights.items()}
    sheet = Image.new("RGB", (512 * len(GAMES), 512))
    for i, (game, (light, edge, side)) in enumerate(GAMES.items()):
        layers = {"background": rays(light, edge), "foreground": kings[side]}
        icon = Image.alpha_composite(*layers.values()).crop((128, 128, 640, 640))
        sheet.paste(icon, (512 * i, 0))
        if draft:
            continue
        for name, layer in layers.items():
            save(layer.resize((432, 432), Image.Resampling.LANCZOS), PHONE / game / (name + ".png"))
        icon.save(PHONE / game / "icon.png", optimize=True) # without a palette, which the shops refuse
        save(rounded(icon), HERE.parent / "games" / (game + ".png"))
    if draft:
        return sheet.save(draft)
    for name, thing in SHORTCUTS.items():
        picture = badges.get(thing) or Image.open(HERE.parent / "goods" / (thing + ".png")).convert("RGBA")
        disc = picture_of(ground(512, (.2, .42, .8))).convert("RGBA")
        disc.alpha_composite(fit(picture, 360), (76, 76))
        medal(disc, (.86, .6, .2)).save(PHONE / (name + ".png"), optimize=True)


if __name__ == "__main__":
    main(sys.argv[1:])
