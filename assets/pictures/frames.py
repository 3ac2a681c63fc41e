#!/usr/bin/env python3
"""Draws the frames that the interface is made of into assets/pictures/frames.

  frames.py [name …]      all of them, or only those whose names begin so

Needs rsvg-convert (Debian: librsvg2-bin) and Pillow (python3-pil). Lengths are in units of the game's page. Each
picture is drawn at three pixels a unit and brings its measures along: the edges that do not stretch and the shadow that
reaches beyond the item.
"""
import io, pathlib, subprocess, sys
from PIL import Image, PngImagePlugin

SCALE = 3
OUT = pathlib.Path(__file__).parent / "frames"
frames = {}


def frame(name, width, height, edges, shadow, body):
    """edges and shadow: left, top, right, bottom. The body is drawn in a box of width by height."""
    frames[name] = (width, height, edges, shadow, body)


def gradient(id, *stops, x2=0, y2=1):
    return f'<linearGradient id="{id}" x1="0" y1="0" x2="{x2}" y2="{y2}">' + "".join(
        f'<stop offset="{at}" stop-color="{colour}" stop-opacity="{opacity}"/>' for at, colour, opacity in
        [(s + (1,))[:3] for s in stops]) + "</linearGradient>"


def box(x, y, w, h, r, **style):
    return f'<rect x="{x}" y="{y}" width="{w}" height="{h}" rx="{r}" ' + " ".join(
        f'{k.replace("_", "-")}="{v}"' for k, v in style.items()) + "/>"


BLUR = "".join(f'<filter id="blur{n}" x="-50%" y="-50%" width="200%" height="200%"><feGaussianBlur stdDeviation="{d}"/>'
               "</filter>" for n, d in ((1, .7), (2, 1.6), (3, 3)))


def button(light, top, middle, bottom, lip, edge):
    w, h, r = 44, 44, 11
    return (gradient("face", (0, top), (.5, middle), (1, bottom)) + gradient("gloss", (0, "#fff", .55), (1, "#fff", .08))
            + gradient("rim", (0, light), (.35, light, .25), (1, light, .1))
            + box(1, 3, w - 2, h - 2, r, fill="#1c0d04", opacity=.45, filter="url(#blur2)")
            + box(0, 0, w, h, r, fill=edge)
            + box(1.5, 1.5, w - 3, h - 3, r - 1.5, fill=lip)
            + box(1.5, 1.5, w - 3, h - 6.5, r - 1.5, fill="url(#face)")
            + box(2.3, 2.3, w - 4.6, h - 8.1, r - 2.3, fill="none", stroke="url(#rim)", stroke_width=1.6)
            + box(4.5, 4, w - 9, 13, 6.5, fill="url(#gloss)"))


for name, colours in {
    "gold": ("#fff6c9", "#ffdf70", "#f9bd3b", "#ea9a1f", "#a95c10", "#4a2607"),
    "green": ("#e9ffbe", "#a7dd52", "#77bf33", "#539e22", "#2f6a12", "#16330a"),
    "red": ("#ffd3c2", "#f1785a", "#d94a32", "#b92f20", "#7a1710", "#3c0b07"),
    "blue": ("#d9f3ff", "#78c3ea", "#4a9bcd", "#2f78ab", "#1a4c76", "#0b2338"),
    "purple": ("#f4dcff", "#c78ae6", "#a05fc9", "#7d3fa8", "#4f2272", "#230d36"),
    "plain": ("#f7e3bd", "#b98c5a", "#99693b", "#7c4f29", "#4e2e15", "#271304"),
    "off": ("#efe9df", "#b8afa2", "#a0978a", "#8a8175", "#625a50", "#36302a"),
}.items():
    frame("button-" + name, 44, 44, (14, 18, 14, 14), (4, 2, 4, 6), button(*colours))

frame("panel", 48, 48, (16, 16, 16, 16), (4, 2, 4, 8),
      gradient("paper", (0, "#fdf1d6"), (1, "#f0dcb4"))
      + box(1, 3, 46, 46, 12, fill="#1c0d04", opacity=.5, filter="url(#blur3)")
      + box(0, 0, 48, 48, 12, fill="#3a1f0b") + box(1.2, 1.2, 45.6, 45.6, 10.8, fill="#c8973f")
      + box(2.6, 2.6, 42.8, 42.8, 9.4, fill="#4d2b12") + box(3.8, 3.8, 40.4, 40.4, 8.2, fill="url(#paper)"))

frame("bar", 24, 16, (8, 7, 8, 7), (0, 0, 0, 0),
      box(0, 0, 24, 16, 8, fill="#2a1507") + box(1.5, 1.5, 21, 13, 6.5, fill="#4a2c15")
      + box(1.5, 2.5, 21, 12, 6, fill="#5d3a1f"))
for name, (top, bottom) in {"gold": ("#ffe07a", "#e79a22"), "green": ("#b4e561", "#4f9c22"), "red": ("#f58a6a", "#b92f20"),
                            "blue": ("#8ad0f2", "#2f78ab"), "purple": ("#d39bee", "#7d3fa8")}.items():
    frame("fill-" + name, 20, 12, (6, 5, 6, 5), (0, 0, 0, 0),
          gradient("fill", (0, top), (1, bottom)) + box(0, 0, 20, 12, 6, fill="url(#fill)")
          + box(2, 1.5, 16, 3.5, 1.75, fill="#fff", opacity=.4))

for name, line in {"field": "#9a744a", "field-wrong": "#c0281c"}.items():
    frame(name, 32, 32, (10, 10, 10, 10), (0, 0, 0, 0),
          box(0, 0, 32, 32, 8, fill=line) + box(1.5, 1.5, 29, 29, 6.5, fill="#e9d3a8")
          + box(1.5, 3, 29, 27.5, 6.5, fill="#fff8e8"))


def draw(name):
    width, height, edges, shadow, body = frames[name]
    left, top, right, bottom = shadow
    size = f"{-left} {-top} {width + left + right} {height + top + bottom}"
    svg = (f'<svg xmlns="http://www.w3.org/2000/svg" viewBox="{size}" width="{width + left + right}" '
           f'height="{height + top + bottom}"><defs>{BLUR}</defs>{body}</svg>')
    png = subprocess.run(["rsvg-convert", "--zoom", str(SCALE)], input=svg.encode(), capture_output=True, check=True).stdout
    text = PngImagePlugin.PngInfo()
    text.add_text("scale", str(SCALE))
    text.add_text("edges", " ".join(str(e + s) for e, s in zip(edges, shadow)))
    text.add_text("shadow", " ".join(map(str, shadow)))
    Image.open(io.BytesIO(png)).save(OUT / f"{name}.png", pnginfo=text, optimize=True)


if __name__ == "__main__":
    OUT.mkdir(exist_ok=True)
    for name in frames:
        if len(sys.argv) == 1 or name.startswith(tuple(sys.argv[1:])):
            draw(name)
