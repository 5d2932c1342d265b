#!/usr/bin/env python3
"""Makes the static font files of assets/fonts and the glyph table src/ui/icons/glyphs.ts.

Needs fonttools, brotli and the unpacked npm package @fortawesome/fontawesome-free (version 6). Run
it again when the app uses a new glyph:

    make-fonts.py FONT_AWESOME_FOLDER

The fonts for texts are made only if their package is given, too (@fontsource-variable/google-sans-flex).
They also need woff2_decompress, of Debian's package woff2:

    make-fonts.py FONT_AWESOME_FOLDER GOOGLE_SANS_FLEX_FOLDER
"""

import json
import shutil
import subprocess
import sys
import tempfile
from pathlib import Path

from fontTools.merge import Merger
from fontTools.subset import Options, Subsetter
from fontTools.ttLib import TTFont
from fontTools.varLib.instancer import instantiateVariableFont

ROOT = Path(__file__).resolve().parent.parent
OUT = ROOT / "assets" / "fonts"

FACES = {"400Regular": 400, "500Medium": 500, "600SemiBold": 600, "700Bold": 700}
ROUNDNESS = 60
# The package cuts the font by script; later files fill what earlier ones lack.
PARTS = ["latin", "latin-ext", "symbols", "math"]
# Letters of the Latin languages, punctuation, arrows and the signs that texts and readouts use.
RANGES = [(0x20, 0x24F), (0x2B0, 0x2DF), (0x1E00, 0x1EFF), (0x2000, 0x206F), (0x20A0, 0x20BF),
          (0x2100, 0x214F), (0x2190, 0x21FF), (0x2200, 0x22FF)]

GLYPHS = """
anchor apple apple-whole arrow-down arrow-down-a-z arrow-down-long arrow-left-long
arrow-right-from-bracket arrow-right-long arrow-trend-down arrow-trend-up arrow-up arrow-up-long
arrows-rotate arrows-turn-to-dots at bag-shopping ban basketball battery-empty battery-full
battery-half battery-quarter battery-three-quarters beer-mug-empty bell bell-slash bicycle binoculars
bolt bookmark bowl-food box box-archive box-open bread-slice briefcase-medical broom bucket bug
building bullhorn bullseye burger bus calendar-day calendar-days camera camera-rotate campground car
car-side caravan caret-down caret-up charging-station check check-double chess-rook chevron-down
chevron-left chevron-right chevron-up children church circle circle-check circle-dot
circle-half-stroke circle-info circle-nodes circle-pause circle-question circle-stop circle-xmark city
clipboard clock clock-rotate-left cloud cloud-arrow-down cloud-arrow-up cloud-bolt cloud-meatball
cloud-moon cloud-moon-rain cloud-rain cloud-showers-heavy cloud-sun cloud-sun-rain clover code comment
compass copy crosshairs cubes-stacked database dev diamond-turn-right discord droplet dumbbell
earth-africa earth-americas earth-asia earth-europe earth-oceania ellipsis envelope expand eye feather-pointed
ferry file file-contract file-import file-lines filter fire fish-fins flag flag-checkered flask
folder-open gamepad gas-pump gauge gauge-high gear ghost glass-water globe golf-ball-tee google
graduation-cap hand-pointer heart heart-crack heart-pulse helicopter hospital hotel hourglass-half
house hurricane ice-cream image infinity info kaaba key landmark language layer-group life-ring link list
list-check list-ol location-arrow location-crosshairs location-dot location-pin lock lock-open magnet
magnifying-glass magnifying-glass-minus magnifying-glass-plus map map-location-dot map-pin
martini-glass-citrus medal message minus mobile-screen moon motorcycle mountain mountain-sun mug-hot
n newspaper note-sticky palette paw pen percent person person-biking person-hiking person-running
person-skiing person-swimming person-walking phone pizza-slice plane plus poo power-off puzzle-piece
qrcode ranking-star restroom right-from-bracket right-left right-to-bracket ring road rotate-left
rotate-right route ruler ruler-combined ruler-horizontal sailboat satellite satellite-dish school
screwdriver-wrench share share-nodes shield shield-halved shoe-prints shuffle signal signs-post
skull-crossbones sliders smog snowflake square square-check square-parking star stethoscope stop
stopwatch store sun table-cells tag temperature-half tent thumbtack tornado tower-observation train
trash trash-can tree triangle-exclamation trophy truck truck-pickup umbrella-beach
up-right-from-square user users utensils van-shuttle vector-square video video-slash walkie-talkie
warehouse water wave-square wifi wind wine-bottle wine-glass xmark
""".split()


def subset(font, codepoints):
    options = Options()
    options.layout_features = ["kern", "mark", "mkmk", "ccmp", "locl", "tnum"]
    options.name_IDs = ["*"]
    options.notdef_outline = True
    subsetter = Subsetter(options)
    subsetter.populate(unicodes=codepoints)
    subsetter.subset(font)


def save(font, name):
    """For phones as it is, for browsers packed: they load it over the network before anything shows."""
    font.recalcTimestamp = False
    font.flavor = None
    font.save(OUT / f"{name}.ttf")
    font.flavor = "woff2"
    font.save(OUT / f"{name}.woff2")


def make_text_faces(package):
    wanted = {code for first, last in RANGES for code in range(first, last + 1)}
    for face, weight in FACES.items():
        with tempfile.TemporaryDirectory() as folder:
            taken, parts = set(), []
            for part in PARTS:
                packed = package / "files" / f"google-sans-flex-{part}-rond-normal.woff2"
                shutil.copy(packed, f"{folder}/{part}.woff2")
                subprocess.run(["woff2_decompress", f"{folder}/{part}.woff2"], check=True)
                font = TTFont(f"{folder}/{part}.ttf", recalcTimestamp=False)
                font = instantiateVariableFont(font, {"wght": weight, "ROND": ROUNDNESS})
                codes = (set(font.getBestCmap()) & wanted) - taken
                if not codes:
                    continue
                taken |= codes
                subset(font, codes)
                parts.append(f"{folder}/{part}-static.ttf")
                font.save(parts[-1])
            merged = Merger().merge(parts)
            # The same files from the same sources, whenever they are made.
            merged["head"].created = merged["head"].modified = font["head"].modified
            save(merged, f"GoogleSansFlex_{face}_ROND{ROUNDNESS}")
    shutil.copy(package / "LICENSE", OUT / "GoogleSansFlex-LICENSE.txt")


def make_glyph_fonts(package):
    icons = json.loads((package / "metadata" / "icon-families.json").read_text())
    files = {"solid": "fa-solid-900", "regular": "fa-regular-400", "brands": "fa-brands-400"}
    found = {style: set() for style in files}
    table = {}
    for name in GLYPHS:
        icon = icons[name]
        table[name] = int(icon["unicode"], 16)
        for free in icon["familyStylesByLicense"]["free"]:
            found[free["style"]].add(table[name])
    for style, file in files.items():
        font = TTFont(package / "webfonts" / f"{file}.ttf")
        subset(font, found[style])
        save(font, f"FontAwesome6-{style}")
    shutil.copy(package / "LICENSE.txt", OUT / "FontAwesome6-LICENSE.txt")
    rows = "".join(f'  "{name}": 0x{code:04x},\n' for name, code in sorted(table.items()))
    regular = [name for name, code in sorted(table.items()) if code in found["regular"]]
    (ROOT / "src" / "ui" / "icons" / "glyphs.ts").write_text(
        "// Made by scripts/make-fonts.py from the glyph fonts.\n\n"
        "/** Code point of every glyph in the app's fonts. */\n"
        f"export const GLYPHS = {{\n{rows}}} as const;\n\n"
        "/** The glyphs that also have an outlined form. */\n"
        f"export const REGULAR_GLYPHS: ReadonlySet<string> = new Set({json.dumps(regular)});\n"
    )


make_glyph_fonts(Path(sys.argv[1]))
if len(sys.argv) > 2:
    make_text_faces(Path(sys.argv[2]))
