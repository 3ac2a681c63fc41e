#!/usr/bin/python3
"""Draws the frames of the user interface into assets/pictures/frames.

  frames.py [name …]      all of them, or only those whose names begin with one of these

Needs rsvg-convert (Debian: librsvg2-bin), pngquant and Pillow (python3-pil). Lengths are in logical pixels, drawn at a
scale of 3. The metadata of each picture contains its measures: the edges that do not stretch, and the shadow that
extends beyond the item.
"""
import io, pathlib, subprocess, sys
from PIL import Image, PngImagePlugin

SCALE = 3
OUT = pathlib.Path(__file__).parent / "frames"
frames = {}


def frame(name, width, height, edges, shadow, body):
    """Edges and shadow are left, top, right, bottom; without edges all of it stretches. The body is width by height."""
    frames[name] = (width, height, edges, shadow, body)


def gradient(id, *stops, x2=0, y2=1):
    return f'<linearGradient id="{id}" x1="0" y1="0" x2="{x2}" y2="{y2}">' + "".join(
        f'<stop offset="{at}" stop-color="{colour}" stop-opacity="{opacity}"/>' for at, colour, opacity in
        [(s + (1,))[:3] for s in stops]) + "</linearGradient>"


def box(x, y, w, h, r, **style):
    return f'<rect x="{x}" y="{y}" width="{w}" height="{h}" rx="{r}" ' + " ".join(
        f'{k.replace("_", "-")}="{v}"' for k, v in style.items()) + "/>"


DEFS = "".join(f'<filter id="blur{n}" x="-50%" y="-50%" width="200%" height="200%"><feGaussianBlur stdDeviation="{d}"/>'
               "</filter>" for n, d in ((1, .7), (2, 1.6), (3, 3))) + "".join(
    # Wood grain along the plank, so that the picture can stretch in that direction.
    f'<filter id="grain{way}" x="0" y="0" width="100%" height="100%"><feTurbulence type="fractalNoise" baseFrequency="{f}" '
    'numOctaves="4" seed="7"/><feColorMatrix values="0 0 0 0 .1  0 0 0 0 .04  0 0 0 0 .01  2.6 1 0 0 -1.45"/>'
    '<feComposite in2="SourceGraphic" operator="in"/></filter>' for way, f in (("x", ".006 .19"), ("y", ".19 .006"))
) + gradient("brass", (0, "#fff0b0"), (.3, "#e9b850"), (.65, "#b57a24"), (1, "#8a5516")) + gradient(
    "paper", (0, "#fdf2d9"), (1, "#f1ddb6"))


def plank(x, y, w, h, r, way, top="#8a5a32", bottom="#5f3a1c"):
    id = f"plank{x}{y}{way}".replace(".", "_")
    return (gradient(id, (0, top), (1, bottom), x2=int(way == "y"), y2=int(way == "x"))
            + box(x, y, w, h, r, fill=f"url(#{id})") + box(x, y, w, h, r, fill="#000", filter=f"url(#grain{way})"))


def rivet(x, y, r):
    return (f'<circle cx="{x}" cy="{y + .5}" r="{r}" fill="#3d2208"/><circle cx="{x}" cy="{y}" r="{r}" fill="url(#brass)"/>'
            f'<circle cx="{x - r * .3}" cy="{y - r * .35}" r="{r * .35}" fill="#fff6cf"/>')


def button(size, r, light, top, middle, bottom, lip, edge):
    s = size
    return (gradient("face", (0, top), (.5, middle), (1, bottom)) + gradient("gloss", (0, "#fff", .55), (1, "#fff", .08))
            + gradient("rim", (0, light), (.35, light, .25), (1, light, .1))
            + box(1, 3, s - 2, s - 2, r, fill="#1c0d04", opacity=.45, filter="url(#blur2)")
            + box(0, 0, s, s, r, fill=edge)
            + box(1.5, 1.5, s - 3, s - 3, r - 1.5, fill=lip)
            + box(1.5, 1.5, s - 3, s - 6.5, r - 1.5, fill="url(#face)")
            + box(2.3, 2.3, s - 4.6, s - 8.1, r - 2.3, fill="none", stroke="url(#rim)", stroke_width=1.6)
            + (f'<ellipse cx="{s / 2}" cy="{s * .25}" rx="{s * .31}" ry="{s * .17}" fill="url(#gloss)"/>' if r == s / 2 else
               box(s * .1, 4, s * .8, s * .3, s * .15, fill="url(#gloss)")))


for name, colours in {
    "gold": ("#fff6c9", "#ffdf70", "#f9bd3b", "#ea9a1f", "#a95c10", "#4a2607"),
    "green": ("#e0f9ac", "#84c63c", "#52a024", "#3c8418", "#24580e", "#122b07"),
    "red": ("#ffcdbb", "#e8694d", "#c83c27", "#a52719", "#6c130c", "#350a06"),
    "blue": ("#d0efff", "#6ab6e0", "#3c8bbf", "#286b9c", "#18466d", "#0b2338"),
    "purple": ("#f4dcff", "#c78ae6", "#a05fc9", "#7d3fa8", "#4f2272", "#230d36"),
    "plain": ("#f7e3bd", "#b98c5a", "#99693b", "#7c4f29", "#4e2e15", "#271304"),
    "off": ("#efe9df", "#b8afa2", "#a0978a", "#8a8175", "#625a50", "#36302a"),
}.items():
    frame("button-" + name, 44, 44, (14, 18, 14, 14), (4, 2, 4, 6), button(44, 11, *colours))
    frame("round-" + name, 48, 48, (0, 0, 0, 0), (4, 2, 4, 6), button(48, 24, *colours))

# The window: planks of dark wood held by brass corners, around a sheet of paper.
S = 72
corner = ('<path d="M0 9 A9 9 0 0 1 9 0 H24 L20 5.5 V8.5 H12 A3.5 3.5 0 0 0 8.5 12 V20 H5.5 L0 24 Z" fill="#3d2208" '
          'transform="translate(0 .8)"/>'
          '<path d="M0 9 A9 9 0 0 1 9 0 H24 L20 5.5 V8.5 H12 A3.5 3.5 0 0 0 8.5 12 V20 H5.5 L0 24 Z" fill="url(#brass)" '
          'stroke="#5d3608" stroke-width=".7"/>' + rivet(6.2, 6.2, 2))
frame("window", S, S, (28, 28, 28, 28), (6, 3, 6, 10),
      box(1, 4, S - 2, S - 1, 11, fill="#120803", opacity=.6, filter="url(#blur3)")
      + box(0, 0, S, S, 10, fill="#271304")
      + f'<clipPath id="round"><rect x="1" y="1" width="{S - 2}" height="{S - 2}" rx="9"/></clipPath><g clip-path="url(#round)">'
      + plank(1, 1, 10, S - 2, 0, "y", "#96633a", "#5f3a1c") + plank(S - 11, 1, 10, S - 2, 0, "y", "#7d5230", "#4a2c14")
      + plank(1, 1, S - 2, 10, 0, "x", "#a8724a", "#6b4322") + plank(1, S - 11, S - 2, 10, 0, "x", "#7a4f2c", "#452810")
      + f'<path d="M1 10 A9 9 0 0 1 10 1.6 H{S - 10} A9 9 0 0 1 {S - 1} 10" fill="none" stroke="#e0b184" stroke-opacity=".6"/></g>'
      + box(8.6, 8.6, S - 17.2, S - 17.2, 5.4, fill="#2b1505")
      + box(9.4, 9.4, S - 18.8, S - 18.8, 4.8, fill="url(#brass)")
      + box(10.8, 10.8, S - 21.6, S - 21.6, 3.8, fill="#6b4420")
      + box(11.4, 11.4, S - 22.8, S - 22.8, 3.4, fill="url(#paper)")
      + f'<clipPath id="sheet"><rect x="11.4" y="11.4" width="{S - 22.8}" height="{S - 22.8}" rx="3.4"/></clipPath>'
      + '<g clip-path="url(#sheet)">' + box(9.4, 9.4, S - 18.8, S - 18.8, 5, fill="none", stroke="#7a4a1c", stroke_width=5,
                                            opacity=.42, filter="url(#blur2)") + "</g>"
      + corner + "".join(f'<g transform="{t}">{corner}</g>' for t in (
          f"translate({S} 0) scale(-1 1)", f"translate(0 {S}) scale(1 -1)", f"translate({S} {S}) scale(-1 -1)")))

# The ribbon that carries a window's title: red cloth with a gold hem, its ends folded back.
W, H = 104, 46
frame("ribbon", W, H, (44, 18, 44, 18), (2, 2, 2, 6),
      gradient("cloth", (0, "#d2473a"), (.45, "#b32a24"), (1, "#8a1a18")) + gradient("back", (0, "#7d1814"), (1, "#5a0e0c"))
      + f'<path d="M3 12 H34 V{H} H3 L13 29 Z M{W - 3} 12 H{W - 34} V{H} H{W - 3} L{W - 13} 29 Z" fill="#120803" opacity=".5" '
        'transform="translate(0 2)" filter="url(#blur2)"/>'
      + "".join(f'<g transform="{t}"><path d="M3 11 H34 V{H - 1} H3 L12 28 Z" fill="url(#back)" stroke="#2f0705"/>'
                f'<path d="M6.5 13.4 H34 M6.5 {H - 3.4} H34" stroke="#d79a3c" stroke-width="1.3"/>'
                f'<path d="M20 {H - 8} H34 V{H - 1} Z" fill="#2f0705"/></g>' for t in ("", f"translate({W} 0) scale(-1 1)"))
      + f'<rect x="20" y="3" width="{W - 40}" height="{H - 8}" rx="2" fill="#120803" opacity=".5" filter="url(#blur2)"/>'
      + f'<rect x="19.5" y=".5" width="{W - 39}" height="{H - 8}" rx="2" fill="url(#cloth)" stroke="#3a0806"/>'
      + f'<path d="M20 3.6 H{W - 20} M20 {H - 10.6} H{W - 20}" stroke="#3a0806" stroke-width="2.6" opacity=".5"/>'
      + f'<path d="M20 3.4 H{W - 20} M20 {H - 11} H{W - 20}" stroke="#f2c45c" stroke-width="1.6"/>'
      + f'<rect x="20.5" y="1" width="{W - 41}" height="1.2" fill="#fff" opacity=".3"/>')

# Smaller sheets: a stand-alone panel, a card on a window, a sunken area in a window.
frame("panel", 48, 48, (16, 16, 16, 16), (5, 2, 5, 8),
      box(1, 3, 46, 46, 12, fill="#120803", opacity=.55, filter="url(#blur3)")
      + box(0, 0, 48, 48, 11, fill="#2b1505") + box(1, 1, 46, 46, 10, fill="#7a4d29") + box(1, 1, 46, 20, 10, fill="#96633a", opacity=.7)
      + box(3.4, 3.4, 41.2, 41.2, 7.8, fill="#2b1505") + box(4, 4, 40, 40, 7.2, fill="url(#brass)")
      + box(5.2, 5.2, 37.6, 37.6, 6.2, fill="#6b4420") + box(5.8, 5.8, 36.4, 36.4, 5.6, fill="url(#paper)"))
frame("card", 32, 32, (11, 11, 11, 11), (2, 1, 2, 3),
      box(.5, 1.5, 31, 31, 7, fill="#5a3310", opacity=.45, filter="url(#blur1)") + box(0, 0, 32, 32, 7, fill="#b48d58")
      + box(1, 1, 30, 30, 6, fill="#fffaf0") + gradient("card", (0, "#fff8e9"), (1, "#f8e8c8")) + box(1, 2, 30, 29, 6, fill="url(#card)"))
frame("hollow", 32, 32, (10, 10, 10, 10), (0, 0, 0, 0),
      box(0, 0, 32, 32, 7, fill="#a97f4c") + box(.8, .8, 30.4, 31, 6.4, fill="#d9bd8c") + box(.8, 2.4, 30.4, 28.8, 6.2, fill="#e6cfa3"))
frame("wood", 64, 48, (20, 16, 20, 16), (4, 3, 4, 6),
      box(1, 3, 62, 46, 10, fill="#120803", opacity=.55, filter="url(#blur3)") + box(0, 0, 64, 48, 9, fill="#271304")
      + plank(1, 1, 62, 46, 8, "x", "#7a4f2e", "#4a2b14") + box(2, 2, 60, 44, 7, fill="none", stroke="#c08a54", stroke_opacity=.35)
      + box(3.6, 3.6, 56.8, 40.8, 5.6, fill="none", stroke="#1f0e03", stroke_width=1.6, opacity=.7)
      + box(4, 4, 56, 40, 5.2, fill="none", stroke="url(#brass)", stroke_width=1))
# A picture frame, which covers the picture's corners.
frame("picture", 40, 40, (12, 12, 12, 12), (2, 1, 2, 4),
      box(2.5, 3, 35, 36, 5, fill="none", stroke="#120803", stroke_width=5, opacity=.5, filter="url(#blur1)")
      + box(2.5, 2.5, 35, 35, 5.5, fill="none", stroke="#2b1505", stroke_width=5) + box(2.2, 2.2, 35.6, 35.6, 5.6, fill="none", stroke="#8a5a34", stroke_width=2.4)
      + box(4, 4, 32, 32, 4, fill="none", stroke="url(#brass)", stroke_width=1.2)
      + box(5.6, 5.9, 28.8, 28.5, 3, fill="none", stroke="#1d0f06", stroke_width=2, opacity=.4, filter="url(#blur1)"))
# A dark plate that keeps text readable on any picture.
frame("plate", 28, 28, (13, 13, 13, 13), (0, 0, 0, 0),
      box(0, 0, 28, 28, 13, fill="#1d0f06", opacity=.78) + box(.6, .6, 26.8, 26.8, 12.4, fill="none", stroke="#d3a256", stroke_width=1.2, opacity=.75))
frame("count", 20, 20, (9, 9, 9, 9), (0, 0, 0, 0), # the amount on an item
      box(0, 0, 20, 20, 8, fill="#1d0f06", opacity=.84) + box(.5, .5, 19, 19, 7.5, fill="none", stroke="#fff3d8", stroke_width=.8, opacity=.35))
frame("badge", 20, 20, (9, 9, 9, 9), (1, 1, 1, 2),
      box(0, 1, 20, 20, 10, fill="#120803", opacity=.5, filter="url(#blur1)") + box(0, 0, 20, 20, 10, fill="#fff3d8")
      + gradient("dot", (0, "#f0594a"), (1, "#b3201a")) + box(1.6, 1.6, 16.8, 16.8, 8.4, fill="url(#dot)"))
frame("hint", 14, 14, (0, 0, 0, 0), (1, 1, 1, 2),
      box(0, 1, 14, 14, 7, fill="#120803", opacity=.5, filter="url(#blur1)") + box(0, 0, 14, 14, 7, fill="#5b3410")
      + gradient("gold", (0, "#ffe28a"), (1, "#e39a1c")) + box(1.4, 1.4, 11.2, 11.2, 5.6, fill="url(#gold)"))
# A bubble above a building, pointing down at it.
NOTE = "M20 {0} C{1} {0} {2} 9 {2} 20 C{2} 28 {3} 33.5 25 36.5 L20 {4} L15 36.5 C{5} 33.5 {6} 28 {6} 20 C{6} 9 {7} {0} 20 {0} Z"
frame("bubble", 40, 46, (0, 0, 0, 0), (2, 1, 2, 3),
      f'<path d="{NOTE.format(1, 32, 39, 35, 46, 5, 1, 8)}" fill="#120803" opacity=".5" filter="url(#blur1)"/>'
      f'<path d="{NOTE.format(0, 32, 40, 36, 45, 4, 0, 8)}" fill="#4a2607"/>'
      f'<path d="{NOTE.format(1.4, 31, 38.6, 35, 43, 5, 1.4, 9)}" fill="url(#brass)"/>'
      f'<path d="{NOTE.format(3.4, 30, 36.6, 33, 40.6, 7, 3.4, 10)}" fill="url(#paper)"/>')
# Speech bubbles of the chat, pointing at the speaker: others on the left, the player on the right.
SPEECH = "M17 {0} H{1} A9 9 0 0 1 {2} 9 V{3} A9 9 0 0 1 {1} {4} H17 A9 9 0 0 1 {5} {3} V20 L{6} 13.5 L{5} 11 V9 A9 9 0 0 1 17 {0} Z"
LEAF = '<path d="M0 -.5 C-3.6 -2.6 -4.6 -6.9 -2.3 -7.3 C-.9 -7.5 0 -6.4 0 -5.6 C0 -6.4 .9 -7.5 2.3 -7.3 C4.6 -6.9 3.6 -2.6 0 -.5 Z" transform="rotate({})"/>'
CLOVER = ('<g transform="translate(42 2.5) rotate(12)">' + "".join(
    f'<g {style}>' + "".join(LEAF.format(turn) for turn in (0, 90, 180, 270)) + "</g>" for style in (
        'fill="#173c07" stroke="#173c07" stroke-width="1.8"', 'fill="#6fbf38" stroke="#2f7a12" stroke-width=".5"')) + "</g>")
for name, line, top, bottom in (("default", "#b48d58", "#fff8e9", "#f8e8c8"), ("default-me", "#8c9f4a", "#f6fadb", "#e0edb4"),
                                ("stpatrick", "#2f6a12", "#f3fbe2", "#dcf0c0"), ("stpatrick-me", "#2f6a12", "#f3fbe2", "#dcf0c0")):
    shape = (f'<path d="{SPEECH.format(1, 39, 48, 31, 40, 8, 1)}" fill="#5a3310" opacity=".4" filter="url(#blur1)"/>'
             f'<path d="{SPEECH.format(0, 39, 48, 31, 40, 8, 0)}" fill="{line}"/>' + gradient("speech", (0, top), (1, bottom)))
    if "patrick" in name:
        shape += (f'<path d="{SPEECH.format(1.2, 38.5, 46.8, 31, 38.8, 9.2, 2)}" fill="#7cc24a"/>'
                  f'<path d="{SPEECH.format(2.6, 38, 45.4, 31, 37.4, 10.6, 4)}" fill="url(#brass)"/>'
                  f'<path d="{SPEECH.format(3.5, 37.6, 44.5, 31, 36.5, 11.5, 5.5)}" fill="url(#speech)"/>' + CLOVER)
    else:
        shape += f'<path d="{SPEECH.format(1.2, 38.5, 46.8, 31, 38.8, 9.2, 2)}" fill="url(#speech)"/>'
    mine = name.endswith("-me")
    frame("chat-frame-" + name, 48, 40, (22, 22, 18, 14) if mine else (18, 22, 22, 14), (4, 8, 4, 3),
          f'<g transform="translate(48 0) scale(-1 1)">{shape}</g>' if mine else shape)
frame("divider", 40, 3, (18, 1, 18, 1), (0, 0, 0, 0),
      gradient("line", (0, "#8a5f34", 0), (.45, "#8a5f34", .8), (.55, "#8a5f34", .8), (1, "#8a5f34", 0), x2=1, y2=0)
      + gradient("edge", (0, "#fff", 0), (.45, "#fff", .7), (.55, "#fff", .7), (1, "#fff", 0), x2=1, y2=0)
      + '<rect width="40" height="1.5" fill="url(#line)"/><rect y="1.5" width="40" height="1" fill="url(#edge)"/>')

# Switches, tabs and sliders.
for name, (top, bottom) in {"on": ("#4f9c22", "#8fd044"), "off": ("#4a2c15", "#7a5430")}.items():
    frame("switch-" + name, 56, 30, (15, 14, 15, 14), (0, 0, 0, 1),
          gradient("groove", (0, top), (1, bottom)) + box(0, 1, 56, 30, 15, fill="#fff", opacity=.5)
          + box(0, 0, 56, 30, 15, fill="#2a1507") + box(1.6, 1.6, 52.8, 26.8, 13.4, fill="url(#groove)"))
frame("knob", 30, 30, (0, 0, 0, 0), (2, 1, 2, 4),
      box(1, 2, 28, 29, 14, fill="#120803", opacity=.55, filter="url(#blur1)") + box(0, 0, 30, 30, 15, fill="#4a2607")
      + box(1.4, 1.4, 27.2, 27.2, 13.6, fill="url(#brass)") + gradient("top", (0, "#ffeeb0"), (1, "#e0a23c")) + box(4, 4, 22, 22, 11, fill="url(#top)"))
for name, top, bottom, line in (("tab", "#a47a4c", "#7d5631", "#3a1f0b"), ("tab-on", "#fff3d6", "#fdf2d9", "#9a6a30")):
    frame(name, 36, 40, (13, 14, 13, 8), (0, 0, 0, 0),
          gradient("leaf", (0, top), (1, bottom)) + f'<path d="M0 40 V10 A10 10 0 0 1 10 0 H26 A10 10 0 0 1 36 10 V40 Z" fill="{line}"/>'
          + '<path d="M1.5 40 V10 A8.5 8.5 0 0 1 10 1.5 H26 A8.5 8.5 0 0 1 34.5 10 V40 Z" fill="url(#leaf)"/>'
          + '<path d="M2.5 12 A8 8 0 0 1 10 2.6 H26 A8 8 0 0 1 33.5 12" fill="none" stroke="#fff" stroke-opacity=".45"/>')

frame("bar", 24, 16, (8, 7, 8, 7), (0, 0, 0, 0),
      box(0, 0, 24, 16, 8, fill="#2a1507") + box(1.5, 1.5, 21, 13, 6.5, fill="#4a2c15")
      + box(1.5, 2.5, 21, 12, 6, fill="#5d3a1f"))
for name, (top, bottom) in {"gold": ("#f3bf45", "#b86e14"), "green": ("#8fce45", "#3f8a1b"), "red": ("#f07a5a", "#a92a1c"),
                            "blue": ("#6fbbe4", "#27699a"), "purple": ("#c586e4", "#723799")}.items():
    frame("fill-" + name, 20, 12, (6, 5, 6, 5), (0, 0, 0, 0),
          gradient("fill", (0, top), (1, bottom)) + box(0, 0, 20, 12, 6, fill="url(#fill)")
          + box(2, 1.5, 16, 3.5, 1.75, fill="#fff", opacity=.4))

# The header of a list section, and the tiles behind items, brighter for rarer ones.
frame("header", 48, 36, (18, 12, 18, 12), (2, 1, 2, 4),
      box(.5, 1.5, 47, 36, 7, fill="#120803", opacity=.5, filter="url(#blur1)") + box(0, 0, 48, 36, 7, fill="#271304")
      + plank(1, 1, 46, 34, 6, "x", "#8a5a34", "#55331a") + box(2, 2, 44, 14, 5, fill="#fff", opacity=.07)
      + '<path d="M8 32 H40" stroke="url(#brass)" stroke-width="1.2"/>')
for name, light, dark, rim in (("plain", "#b5925f", "#86623b", "#e6cda0"), ("green", "#7fb843", "#45781f", "#d3f09a"),
                               ("red", "#d9704f", "#96301f", "#ffcab5"), ("blue", "#5fa8d4", "#275f8e", "#c6ebff"),
                               ("purple", "#b078d2", "#673488", "#efd0ff"), ("gold", "#f0bb42", "#b86e16", "#fff2b4"),
                               ("off", "#a79f92", "#7d756a", "#dcd6cb")):
    frame("tile-" + name, 48, 48, (14, 14, 14, 14), (2, 1, 2, 4),
          box(.5, 2, 47, 48, 9, fill="#120803", opacity=.5, filter="url(#blur1)") + box(0, 0, 48, 48, 9, fill="#2b1505")
          + gradient("rim", (0, rim), (1, dark)) + box(1.2, 1.2, 45.6, 45.6, 7.8, fill="url(#rim)")
          + gradient("inner", (0, dark), (1, light)) + box(3.4, 3.4, 41.2, 41.2, 5.8, fill="url(#inner)")
          + box(3.9, 3.9, 40.2, 40.2, 5.4, fill="none", stroke="#000", stroke_opacity=.28))
frame("scroll", 6, 24, (0, 8, 0, 8), (0, 0, 0, 0),
      box(0, 0, 6, 24, 3, fill="#4a2607", opacity=.85) + box(1, 1, 4, 22, 2, fill="url(#brass)"))

for name, line in {"field": "#9a744a", "field-wrong": "#c0281c"}.items():
    frame(name, 32, 32, (10, 10, 10, 10), (0, 0, 0, 0),
          box(0, 0, 32, 32, 8, fill=line) + box(1.5, 1.5, 29, 29, 6.5, fill="#e9d3a8")
          + box(1.5, 3, 29, 27.5, 6.5, fill="#fff8e8"))


def draw(name):
    width, height, edges, shadow, body = frames[name]
    left, top, right, bottom = shadow
    size = f"{-left} {-top} {width + left + right} {height + top + bottom}"
    svg = (f'<svg xmlns="http://www.w3.org/2000/svg" viewBox="{size}" width="{width + left + right}" '
           f'height="{height + top + bottom}"><defs>{DEFS}</defs>{body}</svg>')
    png = subprocess.run(["rsvg-convert", "--zoom", str(SCALE)], input=svg.encode(), capture_output=True, check=True).stdout
    image = Image.open(io.BytesIO(png))
    for way in (0, 1):
        if edges[way]:
            image = shorten(image, way, *((edges[side] + shadow[side]) * SCALE for side in (way, way + 2)))
    if name not in ("window", "panel"): # on their paper a palette would cause visible banding
        # Pictures with a palette load three times as fast.
        png = io.BytesIO()
        image.save(png, "png")
        png = subprocess.run(["pngquant", "--quality", "85-100", "--speed", "1", "-"], input=png.getvalue(),
                             capture_output=True, check=True).stdout
        image = Image.open(io.BytesIO(png))
    text = PngImagePlugin.PngInfo()
    text.add_text("scale", str(SCALE))
    text.add_text("edges", " ".join(str(e and e + s) for e, s in zip(edges, shadow)))
    text.add_text("shadow", " ".join(map(str, shadow)))
    image.save(OUT / f"{name}.png", pnginfo=text, optimize=True)


def shorten(image, way, edge, far):
    """Cuts out repeated columns in the stretched middle, so that the picture loads faster."""
    turned = image.transpose(Image.Transpose.TRANSPOSE) if way else image
    width, height = turned.size
    column = lambda x: turned.crop((x, 0, x + 1, height)).tobytes()
    end = edge + SCALE
    while end < width - far and column(end) == column(edge):
        end += 1
    cut = max(0, end - edge - 2 * SCALE) // SCALE * SCALE
    short = Image.new("RGBA", (width - cut, height))
    short.paste(turned.crop((0, 0, edge, height)), (0, 0))
    short.paste(turned.crop((edge + cut, 0, width, height)), (edge, 0))
    return short.transpose(Image.Transpose.TRANSPOSE) if way else short


if __name__ == "__main__":
    OUT.mkdir(exist_ok=True)
    for name in frames:
        if len(sys.argv) == 1 or name.startswith(tuple(sys.argv[1:])):
            draw(name)
