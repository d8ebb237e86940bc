"""Everything that can be bought: the shop's tabs, sudden offers, the shops of partners, guild and events, crafting.

Worth is counted in jewels: one for each unit of store money, and packages give more than jewels alone. Boxes of gear
count little there: ten jewels draw a piece.
"""

from areas.boxes import ARMOR_BOX, BOOK, CASE, CHEST, ESSENCES, FESTIVAL, KEYS, SKILL_BOX, SUPPLIES, WEAPON_BOX, WICKS
from areas.events import FESTIVAL_PASS
from areas.partners import partner_id
from areas.passes import families
from areas.skills import STRIKES
from goods import Goods
from things import GRADES, named

SPECIAL, PACKAGE, COSTUME, JEWELS, FOR_ADS, MILEAGE, SKILLS, PASS, SUDDEN = range(1, 10)
FESTIVAL_GOODS, FESTIVAL_PACKAGE, FESTIVAL_TRACK, PARTNERS, GUILD = range(10, 15)
BIRTHDAY = 18
CASH, GOODS, AD, FREE = 1, 2, 3, 4
UNLIMITED, DAILY, WEEKLY, MONTHLY, ONCE = range(5)

JEWEL, MILES = Goods.Jewel, Goods.Mileage

COLUMNS = """Data_Id TextCode_Name TextCode_Desc Icon Grade Resource Sort Shop_Type Open Price_Type Price_Type_Id
    Price_Value Purchase_Limit_Type Purchase_Limit_Value Reward_Item_Ids Reward_Item_Values Product_Name Version"""


def known_as(item):
    """The text key and the picture of the thing itself, for rows that sell just that."""
    families = ((1000, "Goods"), (21000, "Skill"), (31000, "Box"), (60000, "Partner"), (90000, "GoodsBox"))
    family = next(name for top, name in families if item <= top)
    return f"{family}_Name_{int(item)}", f"Icon_{family}_{int(item)}"


class Counter:
    """Writes the rows of one shop chart: the place in its tab and the product name follow from the order."""

    def __init__(self, table):
        self.table = table
        self.sorted = {}

    def sell(self, number, kind, names, price, limit, rewards, grade=4):
        """`price` is (kind, goods, amount), `limit` (period, purchases), `rewards` maps ids to amounts."""
        name = named("ShopItem", number, names)
        self.offer(number, kind, name, f"Icon_Shop_{number}",
                   price, limit, rewards, grade)

    def sell_one(self, number, kind, item, amount, price, limit, grade=4):
        """A row that sells one thing under its own name."""
        self.offer(number, kind, *known_as(item), price, limit, {item: amount}, grade)

    def offer(self, number, kind, name, icon, price, limit, rewards, grade):
        self.sorted[kind] = self.sorted.get(kind, 0) + 1
        how, goods, amount = price
        self.table.add(Data_Id=number, TextCode_Name=name, Icon=icon, Grade=grade, Sort=self.sorted[kind],
                       Shop_Type=kind, Open=1, Price_Type=how, Price_Type_Id=goods, Price_Value=amount,
                       Purchase_Limit_Type=limit[0], Purchase_Limit_Value=limit[1],
                       Reward_Item_Ids=list(rewards), Reward_Item_Values=list(rewards.values()),
                       Product_Name=f"lampwright.{number}")


def cash(amount):
    return CASH, 0, amount


def goods(kind, amount):
    return GOODS, kind, amount


ADVERTISEMENT, GIFT = (AD, 0, 0), (FREE, 0, 0)


def build(game):
    shop = Counter(game.chart("ShopItemChart", COLUMNS))
    special(shop)
    packages(shop)
    costumes(shop)
    jewels(shop)
    advertisements(shop)
    mileage(shop)
    skills(shop)
    for kind, _, _, price, icon, _ in families():
        shop.offer(kind, PASS, f"ShopItem_Name_{kind}", icon, cash(price), (ONCE, 1), {JEWEL: 1}, 5)
    sudden(game, shop)
    partner_shop(game, shop)
    guild(shop)
    birthday(shop)
    festival(Counter(game.chart("EventShopChart", COLUMNS)))
    crafts(game)


def special(shop):
    shop.sell(9001, SPECIAL, ("오늘의 불씨", "Today's Spark", "今日の火種", "今日火種"), GIFT, (DAILY, 1), {JEWEL: 100},
              2)
    shop.sell(9002, SPECIAL, ("광고 없는 등불", "Quiet Lamp", "静かな灯", "靜謐之燈"), cash(33000), (ONCE, 1),
              {Goods.AdSkip: 1, MILES: 330}, 6)
    shop.sell(9003, SPECIAL, ("새내기 등불지기", "New Lampwright", "新米灯守り", "新手掌燈人"), cash(1200), (ONCE, 1),
              {JEWEL: 3000, CHEST + 4: 1, Goods.PartnerSummon: 30, MILES: 12}, 3)
    shop.sell(9004, SPECIAL, ("길동무와 함께", "With Companions", "仲間と共に", "與夥伴同行"), cash(5900), (ONCE, 1),
              {Goods.PartnerSummon: 150, Goods.PartnerFood: 3000, MILES: 59}, 4)
    shop.sell(9005, SPECIAL, ("장인의 작업대", "Master's Bench", "名匠の作業台", "名匠工作臺"), cash(12000), (ONCE, 1),
              {WEAPON_BOX: 5, ARMOR_BOX: 5, Goods.WeaponArmorStone: 10000, MILES: 120}, 5)
    shop.sell(9006, SPECIAL, ("하늘을 켜는 이", "Who Lights the Sky", "空をともす者", "點亮天空之人"), cash(65000),
              (ONCE, 1), {CHEST + 6: 2, CASE + 6: 2, BOOK + 6: 1, JEWEL: 75000, MILES: 650}, 6)


def packages(shop):
    rows = [
        (DAILY, ("하루치 빵", "Daily Bread", "一日分のパン", "每日麵包"), GIFT, 1, {JEWEL: 50, Goods.WeaponArmorStone: 50}, 1),
        (DAILY, ("하루치 열쇠", "Keys for a Day", "一日分の鍵", "每日鑰匙"), goods(JEWEL, 300), 2, {KEYS: 1}, 2),
        (DAILY, ("하루치 보따리", "Bundle for a Day", "一日分の包み", "每日包袱"), cash(1200),
         3, {JEWEL: 1500, SUPPLIES: 1, MILES: 12}, 3),
        (WEEKLY, ("일주일치 빵", "Weekly Bread", "一週間分のパン", "每週麵包"), GIFT, 1, {JEWEL: 300, Goods.AwakeningDice: 100}, 1),
        (WEEKLY, ("일주일치 심지", "Wicks for a Week", "一週間分の灯心", "每週燈芯"), goods(JEWEL, 2000), 3, {WICKS: 3}, 3),
        (WEEKLY, ("일주일치 보따리", "Bundle for a Week", "一週間分の包み", "每週包袱"), cash(5900),
         2, {JEWEL: 8000, Goods.PartnerSummon: 50, SUPPLIES: 3, MILES: 59}, 4),
        (WEEKLY, ("주사위 주머니", "Bag of Dice", "ダイスの袋", "骰子袋"), cash(9900),
         2, {Goods.AwakeningDice: 10000, Goods.SuperAwakenDice: 1000, MILES: 99}, 4),
        (MONTHLY, ("달맞이 선물", "Moon Gift", "月見の贈り物", "賞月禮物"), GIFT, 1, {JEWEL: 1000, Goods.CostumeFrag: 20}, 2),
        (MONTHLY, ("달빛 보따리", "Moonlit Bundle", "月明かりの包み", "月光包袱"), cash(33000),
         2, {JEWEL: 50000, Goods.PartnerSummon: 300, CHEST + 5: 2, MILES: 330}, 5),
        (MONTHLY, ("정수 진열장", "Cabinet of Essences", "精髄の棚", "精華陳列櫃"), cash(19000),
         2, {ESSENCES: 20, Goods.Clover: 500, MILES: 190}, 5),
        (ONCE, ("첫걸음 선물", "First Step Gift", "初めの一歩", "第一步禮物"), GIFT, 1, {JEWEL: 500}, 1),
        (ONCE, ("무기 상인의 궤짝", "Arms Dealer's Crate", "武器商の櫃", "武器商的箱子"), cash(12000),
         1, {CHEST + 5: 3, Goods.WeaponArmorStone: 20000, MILES: 120}, 5),
        (ONCE, ("갑옷 상인의 궤짝", "Armourer's Crate", "防具商の櫃", "防具商的箱子"), cash(12000),
         1, {CASE + 5: 3, Goods.WeaponArmorStone: 20000, MILES: 120}, 5),
        (ONCE, ("현자의 서재", "Sage's Study", "賢者の書斎", "賢者書房"), cash(19000),
         1, {SKILL_BOX: 10, WICKS: 20, MILES: 190}, 5),
    ]
    for place, (period, names, price, times, rewards, grade) in enumerate(rows):
        shop.sell(9101 + place, PACKAGE, names, price, (period, times), rewards, grade)


def costumes(shop):
    shop.sell(9201, COSTUME, ("자투리 천", "Scraps of Cloth", "端切れ", "碎布"), GIFT, (DAILY, 1),
              {Goods.CostumeFrag: 2}, 1)
    shop.sell(9202, COSTUME, ("무늬 천 한 필", "Bolt of Patterned Cloth", "模様の布一反", "一匹花紋布"),
              goods(JEWEL, 3000), (WEEKLY, 3), {Goods.CostumeFrag: 30}, 3)
    shop.sell(9203, COSTUME, ("재단사의 꾸러미", "Tailor's Parcel", "仕立屋の小包", "裁縫包裹"), cash(12000),
              (MONTHLY, 3), {Goods.CostumeFrag: 500, MILES: 120}, 5)
    shop.sell(9204, COSTUME, ("궁정 재단사의 꾸러미", "Court Tailor's Parcel", "宮廷仕立屋の小包", "宮廷裁縫包裹"),
              cash(33000), (MONTHLY, 3), {Goods.GoldenCostumeFrag: 150, MILES: 330}, 6)


def jewels(shop):
    shop.sell(9301, JEWELS, ("길에서 주운 보석", "Found on the Road", "道で拾ったジュエル", "路上拾得的寶石"), GIFT, (DAILY, 1),
              {JEWEL: 50}, 1)
    sizes = [(1200, 1000, "한 줌", "Handful", "ひと握り", "一把"),
             (5900, 5500, "한 주머니", "Pouch", "ひと袋", "一袋"),
             (12000, 12000, "한 상자", "Box", "ひと箱", "一盒"),
             (33000, 36000, "한 궤짝", "Chest", "ひと櫃", "一箱"),
             (65000, 75000, "한 수레", "Cartload", "荷車一台", "一車"),
             (119000, 150000, "한 창고", "Storehouse", "蔵ひとつ", "一整倉")]
    for place, (price, amount, ko, en, ja, zh) in enumerate(sizes):
        shop.sell(9302 + place, JEWELS, (f"보석 {ko}", f"{en} of Jewels", f"ジュエル{ja}", f"{zh}寶石"), cash(price),
                  (UNLIMITED, 0), {JEWEL: amount, MILES: price // 100}, 1 + place)


def advertisements(shop):
    rows = [(JEWEL, 100, 3), (Goods.WeaponArmorStone, 200, 3), (Goods.AwakeningDice, 100, 3),
            (Goods.PartnerSummon, 5, 2), (KEYS, 1, 1), (Goods.Shoes, 2, 2), (Goods.CostumeFrag, 5, 1)]
    for place, (item, amount, times) in enumerate(rows):
        shop.sell_one(9401 + place, FOR_ADS, item, amount, ADVERTISEMENT, (DAILY, times), 3)


def mileage(shop):
    rows = [(Goods.PartnerSummon, 20, 100, (WEEKLY, 5)), (SKILL_BOX, 1, 300, (WEEKLY, 3)),
            (CHEST + 5, 1, 100, (MONTHLY, 3)), (CASE + 5, 1, 100, (MONTHLY, 3)),
            (Goods.GoldenCostumeFrag, 10, 300, (MONTHLY, 5)), (CHEST + 6, 1, 500, (MONTHLY, 1))]
    for place, (item, amount, price, limit) in enumerate(rows):
        shop.sell_one(9501 + place, MILEAGE, item, amount, goods(MILES, price), limit, 5)


def skills(shop):
    """Every skill for the ash of spare ones."""
    for place, strike in enumerate(STRIKES):
        grade = strike[2]
        shop.sell_one(9601 + place, SKILLS, 20001 + place, 1, goods(Goods.SkillDeposition, 10 * 3 ** (grade - 2)),
                      (WEEKLY, 10 if grade < 5 else 3), grade)


def sudden(game, shop):
    """Offers that open for an hour after something good has happened."""
    purchase, tower, quest, level = 1, 2, 3, 4
    table = game.chart("SuddenShopChart",
                       "Data_Id TextCode_Name TextCode_Desc Shop_Type Limit_Time Open_Type Icon Open_Data_Ids")
    offers = [
        (purchase, [9003, 9004], ("단골의 덤", "For a Regular", "お得意様へ", "老顧客贈禮"),
         5900, {JEWEL: 10000, CHEST + 4: 2, MILES: 59}),
        (purchase, [9302, 9303, 9304], ("빛나는 덤", "A Little Extra", "輝くおまけ", "閃亮贈品"),
         3900, {JEWEL: 6000, Goods.PartnerSummon: 30, MILES: 39}),
        (tower, [10, 20, 30], ("등대지기의 답례", "Keeper's Reward", "灯台守の礼", "守塔人的回禮"),
         5900, {Goods.AwakeningDice: 8000, JEWEL: 5000, MILES: 59}),
        (tower, [50, 80, 120], ("높은 곳의 선물", "Gift from Above", "高みの贈り物", "天降之禮"),
         12000, {Goods.SuperAwakenDice: 2000, CHEST + 5: 1, MILES: 120}),
        (quest, None, ("길잡이의 선물", "Guide's Gift", "道案内の贈り物", "嚮導之禮"),
         2500, {JEWEL: 4000, SUPPLIES: 2, MILES: 25}),
        (level, [100, 300, 500], ("쑥쑥 자라는 중", "Growing Fast", "すくすく成長中", "茁壯成長"),
         3900, {Goods.WeaponArmorStone: 8000, JEWEL: 4000, MILES: 39}),
        (level, [1000, 1500, 2000], ("큰 걸음", "Great Strides", "大きな一歩", "大步向前"),
         12000, {CHEST + 5: 1, CASE + 5: 1, JEWEL: 12000, MILES: 120}),
        (level, [3000, 4000, 5000, 6000, 7000, 8000, 9000], ("산 너머 산", "Over the Hills", "山また山", "山外有山"),
         33000, {CHEST + 6: 1, CASE + 6: 1, JEWEL: 36000, MILES: 330}),
    ]
    for place, (trigger, keys, names, price, rewards) in enumerate(offers):
        number = 9701 + place
        shop.sell(number, SUDDEN, names, cash(price), (ONCE, 3), rewards, 5)
        table.add(Data_Id=number, TextCode_Name=f"ShopItem_Name_{number}", Shop_Type=SUDDEN, Limit_Time=3600,
                  Open_Type=trigger, Icon=f"Sudden_{number}",
                  Open_Data_Ids=keys or 0)


def partner_shop(game, shop):
    """Rows stand in both charts: the partners' tab shows its own, the record of purchases returns from the shop's."""
    own = Counter(game.chart("PartnerShopChart", COLUMNS))
    price = {1: 5, 2: 15, 3: 40, 4: 120, 5: 500, 6: 3000}
    number = 9750
    for grade in reversed(GRADES):
        for place in range(4):
            number += 1
            for counter in (own, shop):
                counter.sell_one(number, PARTNERS, partner_id(grade, place), 1, goods(Goods.PartnerFrag, price[grade]),
                                 (WEEKLY, 1 if grade > 4 else 5), grade)


def guild(shop):
    rows = [(Goods.WeaponArmorStone, 1000, 10, 10), (Goods.AwakeningDice, 500, 10, 10),
            (Goods.PartnerSummon, 10, 20, 5), (Goods.GuildRaidTicket, 1, 15, 7),
            (Goods.CostumeFrag, 20, 30, 3), (CHEST + 6, 1, 200, 1)]
    for place, (item, amount, price, times) in enumerate(rows):
        shop.sell_one(9776 + place, GUILD, item, amount, goods(Goods.BlackMarket, price), (WEEKLY, times))


def birthday(shop):
    candle = Goods.Spring
    shop.sell(9791, BIRTHDAY, ("생일 초대", "Birthday Invitation", "誕生日の招待", "生日邀請"), GIFT, (DAILY, 1),
              {candle: 1}, 2)
    shop.sell(9792, BIRTHDAY, ("초 한 상자", "Box of Candles", "蝋燭ひと箱", "一盒蠟燭"), goods(JEWEL, 2000),
              (DAILY, 2), {candle: 3}, 3)
    shop.sell(9793, BIRTHDAY, ("생일 케이크", "Birthday Cake", "誕生日ケーキ", "生日蛋糕"), cash(9900), (WEEKLY, 3),
              {candle: 20, JEWEL: 8000, MILES: 99}, 5)


def festival(shop):
    """The festival's own shop. Candy buys, and its two boards are played with dice."""
    candy, dice = Goods.EventGoods, Goods.EventMini
    shop.sell(FESTIVAL_PASS, FESTIVAL_TRACK, ("축제 출석 패스", "Festival Pass", "祭りログボパス", "慶典簽到通行證"), cash(9900),
              (ONCE, 1), {JEWEL: 1}, 5)
    rows = [(dice, 1, 30, (DAILY, 5)), (Goods.PartnerSummon, 5, 60, (WEEKLY, 10)),
            (Goods.CostumeFrag, 10, 100, (WEEKLY, 5)), (CHEST + 5, 1, 200, (WEEKLY, 3)),
            (CASE + 5, 1, 200, (WEEKLY, 3)), (BOOK + 5, 1, 600, (MONTHLY, 2)),
            (Goods.GoldenCostumeFrag, 10, 500, (MONTHLY, 3)), (JEWEL, 10, 10, (UNLIMITED, 0))]
    for place, (item, amount, price, limit) in enumerate(rows):
        shop.sell_one(70001 + place, FESTIVAL_GOODS, item, amount, goods(candy, price), limit)
    packs = [(("축제 인사", "Festival Greeting", "祭りの挨拶", "慶典問候"), GIFT, (DAILY, 1),
              {candy: 20, dice: 1}, 1),
             (("축제 간식", "Festival Snack", "祭りのおやつ", "慶典零食"), cash(1200), (DAILY, 3),
              {FESTIVAL: 2, JEWEL: 1000, MILES: 12}, 3),
             (("주말 나들이", "Weekend Outing", "週末のお出かけ", "週末出遊"), GIFT, (WEEKLY, 1), {candy: 100, dice: 3}, 2),
             (("축제 바구니", "Festival Basket", "祭りの籠", "慶典籃子"), cash(5900), (WEEKLY, 2),
              {FESTIVAL: 10, JEWEL: 6000, MILES: 59}, 4),
             (("축제 첫인사", "First Festival", "初めての祭り", "初次慶典"), GIFT, (ONCE, 1),
              {candy: 300, dice: 10}, 2),
             (("축제 준비 위원", "Festival Organiser", "祭りの実行委員", "慶典籌備員"), cash(33000), (ONCE, 2),
              {FESTIVAL: 60, CHEST + 6: 1, JEWEL: 30000, MILES: 330}, 6)]
    for place, (names, price, limit, rewards, grade) in enumerate(packs):
        shop.sell(70101 + place, FESTIVAL_PACKAGE, names, price, limit, rewards, grade)


def crafts(game):
    research, fragments, golden, from_skills = range(1, 5)
    table = game.chart("CraftChart",
                       """Data_Id TextCode_Name TextCode_Desc Craft_Id Craft_Type Material_Ids Material_Value
                          Result_Id Result_Value""")
    recipes = [(research, stone, 100, Goods.SkillStone, 1) for stone in (12, 13, 14, 15)]
    recipes.append((research, Goods.SkillDeposition, 100, SKILL_BOX, 1))
    recipes += [(fragments, Goods.PartnerFrag, 10, Goods.PartnerSummon, 1),
                (fragments, Goods.PartnerFrag, 5, Goods.PartnerFood, 50),
                (fragments, Goods.PartnerFood, 1000, Goods.PartnerSummon, 5)]
    recipes += [(golden, Goods.AwakeningDice, 100, Goods.GoldenDice, 1),
                (golden, Goods.SuperAwakenDice, 20, Goods.GoldenDice, 1),
                (golden, Goods.ComputerFrag, 20, Goods.GoldenDice, 3)]
    recipes += [(from_skills, 20001 + place, 10, BOOK + strike[2] + 1, 1)
                for place, strike in enumerate(STRIKES) if strike[2] < 6]
    for number, (kind, material, needed, result, amount) in enumerate(recipes, 1):
        table.add(Data_Id=number, Craft_Id=number, Craft_Type=kind, Material_Ids=material, Material_Value=needed,
                  Result_Id=result, Result_Value=amount)
