"""All that can be owned, and how sheets name it: "spins 20, gems 5" is a gift of two items."""
import sys
from enum import IntEnum

from sheet import add, design, series
from texts import text

Kind = IntEnum("Kind", "Asset Energy Dragon Egg Tamer Profile Contents AssetMax Rune SelectDragon Treasure", start=0)

# Where the numbers of each sort begin. The game counts on those of energies, outfits, portraits, frames and runes.
ENERGIES, LIMITS, DRAGONS, COMMONS, EGGS, OUTFITS = 20000, 25000, 30000, 39000, 40000, 50000
PORTRAITS, FRAMES, FEATURES, TREASURES, PICKS, RUNES = 60100, 62000, 70000, 80000, 85000, 90000

ASSETS = {asset.key: asset for asset in design("assets")}
NO_LIMIT = 9 * 10**18

numbers = {}  # by key
rows = {}  # by number: the cells of its row in Item


def item(key, number, kind, name, about, icon, asset=""):
    if key in numbers or number in rows:
        sys.exit(f"{key} or its number {number} is an item already")
    numbers[key] = number
    rows[number] = dict(Id=number, Type=kind.value, Name=name, Desc=about, IconImg=icon, AssetId=asset)
    add("Item", **rows[number])
    return number


def worded(id, name, about):
    """The two texts of an item."""
    return text("items", f"Str_{id}_Name", name), text("items", f"Str_{id}_Desc", about)


def asset_id(key):
    return "Asset_" + ASSETS[key].id


def gifts(cell):
    """The item number and the amount of each."""
    pairs = [part.split() for part in cell.split(",") if part]
    for key, _ in pairs:
        if key not in numbers:
            sys.exit(f'"{cell}": there is no item {key}')
    return [(numbers[key], int(amount)) for key, amount in pairs]


def gift(item_column, amount_column, cell):
    return gift_series(item_column, amount_column, cell, 1)


def gift_series(item_column, amount_column, cell, count, first=0):
    """Cells for numbered pairs of columns; those left over are 0."""
    pairs = gifts(cell)
    ids = series(item_column, [number for number, _ in pairs], count, first, empty=0)
    amounts = series(amount_column, [amount for _, amount in pairs], count, first, empty=0)
    return dict(cell for pair in zip(ids.items(), amounts.items()) for cell in pair)


PRIZES = {prize.name: prize for prize in design("prizes")}


def track(name, steps):
    """A gift for each step."""
    run = PRIZES[name].run.split(", ")
    return [run[step % len(run)] for step in range(steps - 1)] + [PRIZES[name].last]


def derive_asset(asset):
    id, icon = asset_id(asset.key), f"icon/{asset.icon}"
    name, about = worded(id, asset.name, asset.about)
    is_energy = asset.number >= ENERGIES
    item(asset.key, asset.number, Kind.Energy if is_energy else Kind.Asset, name, about, icon, id)
    shared = dict(AssetId=id, AssetNum=asset.number, Tag=asset.key, IconName=icon, BgSpriteName="ui/frame_none",
                  StrId_Name=name, StrId_Desc=about, StrId_UnitFormat="Str_Table_Number",
                  StrId_NotEnoughMsg=text("items", f"Str_{id}_NotEnough", f"Not enough: {asset.name}"),
                  BgColorCode="fff4dc", ListView=int(asset.key not in ("gems", "paid_gems", "levels")),
                  ItemId=asset.number, InitialCount=asset.start or 0, MaxCount=asset.most or NO_LIMIT)
    if is_energy:
        add("AssetEnergy", **shared, ChargingCount=1, MaxCountByTime=asset.start, ChargeTime=asset.every or 0)
    else:
        parts = [asset_id("gems"), asset_id("paid_gems")] if asset.key == "any_gems" else ["", ""]
        add("AssetMoney", **shared, ColonyAssetId=parts[0], ColonyAssetId2=parts[1])


def derive():
    for asset in ASSETS.values():
        derive_asset(asset)
    item("spin_limit", LIMITS, Kind.AssetMax, *worded("SpinLimit", "Room for Spins", "More spins come back with time."),
         "icon/jar_spins", asset_id("spins"))
    item("shield_limit", LIMITS + 1, Kind.AssetMax, *worded("ShieldLimit", "Shield Rack", "Holds one more shield."),
         "icon/rack_shield", asset_id("shield"))
