"""What is for sale."""
from items import asset_id, gift_series, gifts, numbers, track
from sheet import add, design, series
from texts import text

PRODUCTS = design("products")
CATEGORIES = """none key gem gold dragon lunarcoinshop cherrycoinshop dragonpass relayA surprise festival_pack
    continue_key package ornamentshop PVPCoin eventpass0 eventpass1 timelimitpackage eventshop eventcoin newuser
    returnuser treasureshardshop""".split()
TERMS = {"day": "daily", "week": "weekly", "month": "monthly", "ever": "none"}


def price_of(product):
    if product.price == "free":
        return dict(market_pid="", price=0, price_type="Free", price_type_id=0)
    if isinstance(product.price, int):
        return dict(market_pid=f"embernest.{product.category}.{product.id}".lower(), price=product.price,
                    price_type="iap", price_type_id=0)
    asset, amount = product.price.split()
    return dict(market_pid="", price=amount, price_type=asset_id(asset), price_type_id=numbers[asset])


def picture_of(product):
    """`gem_3` is a heap of the studio's wares; all else is an icon, unless it names its folder."""
    if "/" in product.icon:
        return product.icon
    return f"ware/{product.icon}" if product.icon[-1].isdigit() else f"icon/{product.icon}"


def surplus_of(product, goods):
    """The badge on a heap of gems: how many of them the same money would not have bought one by one, at a cent each."""
    return goods[0][1] - (product.price + 1) if product.category == "gem" else 0


def add_product(place, product):
    count, term = (product.limit or "0 ever").split()
    goods = gifts(product.goods)
    row = dict(product_id=product.id, manage_name=product.name,
               StrId_Name=text("products", f"Str_Product{product.id}_Name", product.name),
               StrId_Desc=text("products", f"Str_Product{product.id}_Desc", product.about),
               bonus_mark="", bonus_count=surplus_of(product, goods), items_mail="",
               items=",".join(f"{number};{amount}" for number, amount in goods),
               **price_of(product), category=product.category, category_id=CATEGORIES.index(product.category), idx=0,
               date_min=0, date_max=0, max_buy_term=TERMS[term], max_buy_count=count, required_product_id=0,
               buy_bundle=False, bg_image="", res_icon=picture_of(product), res_ui="", res_ui_buy="",
               ui_priority=place, open_condition="", open_condition_value=0,
               **series("feature_{}", [], 4, first=1, empty="none"),
               **series("feature_value_{}", [], 4, first=1, empty=0))
    add("Product", **row | dict(cell.split("=") for cell in product.more.split()))


def derive():
    for place, product in enumerate(PRODUCTS, 1):
        add_product(place, product)
    trail = [product for product in PRODUCTS if product.category == "relayA"]
    for step, product in enumerate(trail, 1):
        add("RelayShop", Id=step, Group=1, Order=step, Point=10 if product.price == "free" else 30,
            ProductId=product.id)
    add("RelayShopGroup", Id=1, Title="Str_FeatureRelayShop_Name", Type=1, RepeatStep=3, MaxPoint=100,
        **gift_series("RewardId_{:02}", "RewardValue_{:02}", ", ".join(track("trail", 5)), 10, first=1))
