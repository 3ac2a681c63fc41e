#!/usr/bin/python3
"""Paints assets/pictures/light, the light around what the player has achieved, and the wheel of fortune at full speed.
Needs Debian's python3-numpy and python3-pil."""
import numpy as np
from PIL import Image
from paint import HERE


def page(size):
    """The distance of each pixel from the middle, where the edge is at 1, and its direction."""
    y, x = (np.mgrid[0:size, 0:size] + .5) / size * 2 - 1
    return x, y, np.hypot(x, y), np.arctan2(y, x)


def save(name, light, colour):
    picture = np.dstack([*np.broadcast_arrays(*colour, light)])
    folder = HERE.parent / "light"
    folder.mkdir(exist_ok=True)
    Image.fromarray((np.clip(picture, 0, 1) * 255 + .5).astype(np.uint8)).save(folder / (name + ".png"), optimize=True)


def rays():
    """Wide and narrow rays in turn, which fade towards the edge."""
    count = 16
    x, y, away, turn = page(384)
    light = np.zeros_like(away)
    for ray in range(count):
        off = np.abs((turn - ray * np.pi * 2 / count + np.pi) % (np.pi * 2) - np.pi)
        wide, far = ((.17, 1), (.1, .82))[ray % 2]
        light += np.clip(1 - (off / wide) ** 2, 0, 1) ** .8 * np.clip(1 - away / far, 0, 1) ** 1.15
    light = np.clip(light + .9 * np.exp(-(away / .36) ** 2), 0, 1) * np.clip(6 - 6 * away, 0, 1)
    save("rays", light, (1, .72 + .24 * light, .26 + .46 * light))


def spark():
    """A glowing grain of gold, with the four rays of a star."""
    x, y, away, turn = page(64)
    star = np.clip(.006 / (np.abs(x * y) * 2.5 + .006), 0, 1) * np.clip(1 - away, 0, 1) ** 1.2
    heart = np.exp(-(away / .16) ** 2)
    light = np.clip(1.3 * heart + .42 * np.exp(-(away / .42) ** 2) + star, 0, 1) * np.clip(5 - 5 * away, 0, 1)
    white = np.clip(.9 * heart + .5 * star, 0, 1)
    save("spark", light, (1, .68 + .32 * white, .1 + .85 * white ** 1.5))


def dusk():
    """Darkens what lies behind the light, so that it shines in the sun, too."""
    x, y, away, turn = page(128)
    save("dusk", .8 * np.clip(1 - away, 0, 1) ** .7 * np.clip(4 - 4 * away, 0, 1), (.1, .05, .02))


def whirl():
    """The wheel of fortune at full speed: the colours of its fields, drawn out into streaks around the middle. All
    directions are equally bright, since a flicker can cause a seizure."""
    x, y, away, turn = page(256)
    fields = Image.open(HERE.parent / "goods/wheel-fields.png").convert("RGBA").resize(away.shape)
    angles = np.arange(-90, 90, 2)
    weights = np.cos(np.radians(angles)) ** 2
    turned = [np.asarray(fields.rotate(angle, Image.Resampling.BICUBIC), float) for angle in angles]
    blend = np.average(turned, 0, weights)
    colour, edge = blend[..., :3], blend[..., 3:]
    colour += .7 * (colour - colour.mean(2, keepdims=True)) # the mixture of all colours is nearly gray
    light = colour @ (.3, .59, .11)
    rings = np.arange(64) / 64
    even = [light[np.abs(away - ring) < 1 / 64].mean() for ring in rings]
    streaks = np.random.default_rng(3).normal(1, .06, rings.size)
    inside = np.clip(20 * (.93 - away), 0, 1)
    colour *= (1 - inside + inside * np.interp(away, rings, even * streaks) / np.maximum(light, 1))[..., None]
    picture = np.clip(np.dstack([colour, edge]) + .5, 0, 255).astype(np.uint8)
    Image.fromarray(picture).save(HERE.parent / "goods/wheel-whirl.png", optimize=True)


if __name__ == "__main__":
    rays()
    spark()
    dusk()
    whirl()
