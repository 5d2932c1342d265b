#!/usr/bin/env python3
"""Makes services/earth/data/waters.br, the lakes and rivers of the local map.

Needs h5py, brotli and the folder of Debian's package gmt-gshhg-low:

    make-waters.py /usr/share/gmt-gshhg
"""

import json
import sys
from collections import defaultdict
from pathlib import Path

import brotli
import h5py

OUT = Path(__file__).resolve().parent.parent / "services" / "earth" / "data" / "waters.br"
BIN_DEGREES = 5
# A point is a whole number of 500ths of a degree, about 200 m.
GRAIN = 500
SMALLEST_LAKE_KM2 = 4
LAKE, ISLAND = 2, 3
# From lasting main rivers to lesser ones; the rest of the list are wadis, glaciers and canals.
RIVER_LEVELS = {1, 2, 3, 4}


def segments(data, count_of):
    """Each line or part of a shore, with its number in the file."""
    columns = data["N_bins_in_360_longitude_range"][0]
    rows = data["N_bins_in_180_degree_latitude_range"][0]
    lng = data["Relative_longitude_from_SW_corner_of_bin"][:].astype("int64") % 65536
    lat = data["Relative_latitude_from_SW_corner_of_bin"][:].astype("int64") % 65536
    starts = data["Id_of_first_point_in_a_segment"][:]
    for number, (first, size) in enumerate(
        zip(data["Id_of_first_segment_in_a_bin"][:], data["N_segments_in_a_bin"][:])
    ):
        west = (number % columns) * BIN_DEGREES
        south = 90 - (number // columns + 1) * BIN_DEGREES
        for segment in range(first, first + size):
            span = range(starts[segment], starts[segment] + count_of(segment))
            yield segment, [
                (
                    round((west + lng[i] / 65535 * BIN_DEGREES) * GRAIN),
                    round((south + lat[i] / 65535 * BIN_DEGREES) * GRAIN),
                )
                for i in span
            ]
    assert rows * BIN_DEGREES == 180


def near(a, b):
    turn = 360 * GRAIN
    across = abs(a[0] - b[0]) % turn
    return min(across, turn - across) + abs(a[1] - b[1]) < 4


def join(parts):
    """Lays parts that were cut at the sides of bins end to end."""
    lines = []
    while parts:
        line = parts.pop()
        grown = True
        while grown and not near(line[0], line[-1]):
            grown = False
            for index, part in enumerate(parts):
                if near(line[-1], part[0]):
                    line = line + part[1:]
                elif near(part[-1], line[0]):
                    line = part + line[1:]
                else:
                    continue
                del parts[index]
                grown = True
                break
        lines.append(line)
    return lines


def packed(line):
    """West of Greenwich below zero; each point as its step from the last."""
    steps, last = [], (0, 0)
    for lng, lat in line:
        lng = lng - 360 * GRAIN if lng > 180 * GRAIN else lng
        if steps and (lng, lat) == last:
            continue
        steps += [lng - last[0], lat - last[1]]
        last = (lng, lat)
    return steps


def lakes(folder):
    data = h5py.File(folder / "binned_GSHHS_i.nc")
    info = data["Embedded_npts_levels_exit_entry_for_a_segment"][:]
    owner = data["Id_of_GSHHS_ID"][:]
    area = data["The_km_squared_area_of_polygons"][:]
    shores = defaultdict(list)
    for segment, line in segments(data, lambda segment: info[segment] >> 9):
        level = (info[segment] >> 6) & 7
        if level in (LAKE, ISLAND) and abs(area[owner[segment]]) >= SMALLEST_LAKE_KM2:
            shores[(level, owner[segment])].append(line)
    found = {LAKE: [], ISLAND: []}
    for (level, _), parts in shores.items():
        for ring in join(parts):
            # What doesn't close is a sliver that one bin cut off another's lake.
            if near(ring[0], ring[-1]) and len(ring) > 3:
                found[level].append(packed(ring[:-1]))
    return found


def rivers(folder):
    data = h5py.File(folder / "binned_river_i.nc")
    level = data["Hierarchial_level_of_a_segment"][:]
    count = data["N_points_for_a_segment"][:]
    found = [[] for _ in range(max(RIVER_LEVELS))]
    for segment, line in segments(data, lambda segment: count[segment]):
        if level[segment] in RIVER_LEVELS:
            found[level[segment] - 1].append(packed(line))
    return found


folder = Path(sys.argv[1])
shores = lakes(folder)
waters = {"lakes": shores[LAKE], "islands": shores[ISLAND], "rivers": rivers(folder)}
print({name: len(lines) for name, lines in waters.items()})
text = json.dumps(waters, separators=(",", ":")).encode()
OUT.write_bytes(brotli.compress(text, quality=11, lgwin=24))
print(OUT, len(text), OUT.stat().st_size)
