"""Events that never run out: the standing ones, the festival with its two boards of two weeks, a birthday each month."""

from calendar import monthrange

from areas.boxes import BOOK, CASE, CHEST, ESSENCES, KEYS, SUPPLIES, WICKS
from goods import Goods
from odds import shares
from tasks import ENTER, ETC, KILL, SUMMON, task
from texts import text
from things import named
from tunables import tune

STAGES_EVENT, GRADES_EVENT, POWER_EVENT = 2, 3, 4  # their goals are written by the area of the worlds
FESTIVAL, BIRTHDAY = 110, 111
FESTIVAL_PASS = 9811  # sold in the event shop

# The festival's repeats are counted from its start, so it must begin at midnight; the end is out of sight.
START, END = "2024-01-01T00:00:00Z", "2099-12-31T23:59:59Z"
BIRTHDAY_YEARS = range(2024, 2050)

JEWEL, CANDY, DICE, CANDLE = Goods.Jewel, Goods.EventGoods, Goods.EventMini, Goods.Spring


def build(game):
    calendar(game)
    attendance(game)
    gifts(game)
    play_time(game)
    missions(game)
    bingo(game)
    marble(game)
    birthday_board(game)


def calendar(game):
    table = game.chart("EventChart", "Data_Id TextCode_Name TextCode_Desc Event_Id StartTime EndTime Open")
    names = {
        1: ("긴 길의 시작", "The Long Road Opens", "長い道の始まり", "長路啟程"),
        STAGES_EVENT: ("길을 여는 등불", "Lamps Along the Road", "道を開く灯", "開路之燈"),
        GRADES_EVENT: ("장인의 승급", "A Maker's Rise", "職人の昇格", "匠人晉升"),
        POWER_EVENT: ("빛의 무게", "The Weight of Light", "光の重さ", "光之重量"),
        FESTIVAL: ("등불 축제", "Lantern Festival", "灯籠祭り", "燈會"),
        BIRTHDAY: ("등불지기의 생일", "The Lampwright's Birthday", "灯守りの誕生日", "掌燈人生日"),
    }
    text("Event_Desc", "오늘도 등불이 켜져 있다.", "The lamps are lit today, too.", "今日も灯がともっている。", "今天燈火依舊。")
    titles = {event: text(f"Event_Title_{event}", *name) for event, name in names.items()}

    def run(number, event, start, end):
        table.add(Data_Id=number, TextCode_Name=titles[event], TextCode_Desc="Event_Desc", Event_Id=event,
                  StartTime=start, EndTime=end, Open=1)

    for event in titles:
        if event != BIRTHDAY:
            run(event, event, START, END)
    for year in BIRTHDAY_YEARS:
        for month in range(1, 13):
            first, last = f"{year}-{month:02}-01", f"{year}-{month:02}-{monthrange(year, month)[1]}"
            run(year * 100 + month, BIRTHDAY, f"{first}T00:00:00Z", f"{last}T23:59:59Z")


def attendance(game):
    daily = game.local_table("AttendanceData",
                             "Attendance_Id Attendance_Index Attendance_Type Reward_Ids Reward_Values")
    week = [(JEWEL, 200), (Goods.WeaponArmorStone, 300), (Goods.AwakeningDice, 300), (Goods.PartnerSummon, 10),
            (Goods.Shoes, 5), (Goods.CostumeFrag, 20), (JEWEL, 800)]
    newcomer = [(JEWEL, 1000), (CHEST + 3, 1), (CASE + 3, 1), (JEWEL, 1000), (BOOK + 3, 1), (Goods.PartnerSummon, 20),
                (CHEST + 4, 1), (JEWEL, 1500), (CASE + 4, 1), (Goods.AwakeningDice, 2000), (JEWEL, 1500), (BOOK + 4, 1),
                (Goods.PartnerSummon, 50), (CHEST + 5, 1)]
    number = 0
    month = [(goods, round(amount * (1 + 0.25 * part))) for part in range(4) for goods, amount in week]
    for board, days in ((1, month), (2, newcomer)):
        for day, (goods, amount) in enumerate(days, 1):
            number += 1
            daily.add(Attendance_Id=number, Attendance_Index=day, Attendance_Type=board, Reward_Ids=goods,
                      Reward_Values=amount)

    # The festival has two tracks, free and premium; the birthday pays only the first.
    table = game.chart("EventAttendanceChart",
                       """Data_Id TextCode_Name TextCode_Desc Attendance_Id Target_Event_Id Attendance_Index
                          Pass_Type Reward_Ids Reward_Values""")
    free = [(DICE, 5), (CANDY, 100), (JEWEL, 200), (DICE, 5), (Goods.AwakeningDice, 300), (CANDY, 150),
            (Goods.PartnerSummon, 10)]
    premium = [(JEWEL, 5000), (DICE, 10), (Goods.CostumeFrag, 30), (CANDY, 300), (Goods.PartnerSummon, 20), (DICE, 10),
               (Goods.GoldenCostumeFrag, 5)]
    for day in range(1, 15):
        (first, amount), (second, more) = free[(day - 1) % 7], premium[(day - 1) % 7]
        if day == 14:
            (first, amount), (second, more) = (CHEST + 4, 1), (CHEST + 5, 2)
        table.add(Data_Id=day, Attendance_Id=day, Target_Event_Id=FESTIVAL, Attendance_Index=day,
                  Pass_Type=FESTIVAL_PASS, Reward_Ids=[first, second], Reward_Values=[amount, more])
    for day in range(1, 15):
        goods, amount = (JEWEL, 2000) if day % 7 == 0 else (CANDLE, 2) if day % 2 else (JEWEL, 500)
        table.add(Data_Id=100 + day, Attendance_Id=100 + day, Target_Event_Id=BIRTHDAY, Attendance_Index=day,
                  Pass_Type=0, Reward_Ids=goods, Reward_Values=amount)


def gifts(game):
    table = game.local_table("GiftData",
                             "Gift_Id TextCode_Name TextCode_Desc Gift_Index Gift_Type Reward_Ids Reward_Values")
    presents = [
        (("첫 등불 기념 선물", "First Lamp Gift", "初灯記念の贈り物", "初燈紀念禮物"),
         ("첫 등불을 켠 당신에게.", "For lighting the first lamp.", "最初の灯をともしたあなたへ。", "獻給點亮第一盞燈的你。"),
         [JEWEL, Goods.WeaponArmorStone], [1000, 300]),
        (("길동무의 초대", "A Companion's Invitation", "仲間からの招待", "夥伴的邀請"),
         ("혼자 걷기엔 먼 길입니다.", "The road is too long to walk alone.", "一人で歩くには長い道だ。", "獨行之路太漫長。"),
         [Goods.PartnerSummon, Goods.PartnerFood], [20, 300]),
        (("축제 초대장", "Festival Invitation", "祭りの招待状", "慶典請柬"),
         ("축제에 어서 오세요.", "Come and join the festival.", "お祭りへようこそ。", "歡迎來參加慶典。"), [CANDY, DICE], [200, 5]),
    ]
    for number, (names, lines, goods, amounts) in enumerate(presents, 1):
        table.add(Gift_Id=number, TextCode_Name=named("Gift", number, names),
                  TextCode_Desc=text(f"Gift_Desc_{number}", *lines),
                  Gift_Index=number, Gift_Type=1, Reward_Ids=goods, Reward_Values=amounts)
    text("Gift_Name_Payment", "등불지기의 감사", "The Lampwright's Thanks", "灯守りの感謝", "掌燈人的謝意")
    text("Gift_Desc_Payment", "첫 구매 다음 날부터 사흘 동안 드립니다.", "Three days of thanks for your first purchase.",
         "初めての購入から三日間お届けします。", "首次購買後連續三天贈送。")
    thanks = [([CHEST + 5, JEWEL], [1, 3000]), ([CASE + 5, Goods.PartnerSummon], [1, 50]),
              ([CHEST + 6, Goods.GoldenCostumeFrag], [1, 20])]
    for day, (goods, amounts) in enumerate(thanks, 1):
        table.add(Gift_Id=100 + day, TextCode_Name="Gift_Name_Payment", TextCode_Desc="Gift_Desc_Payment",
                  Gift_Index=day, Gift_Type=2, Reward_Ids=goods, Reward_Values=amounts)


def play_time(game):
    table = game.local_table("EventChooData", "Playtime_Id Target_Event_Id PlayTime Reward_Ids Reward_Values")
    steps = [(10, CANDY, 20), (30, DICE, 2), (50, CANDY, 50), (70, JEWEL, 200), (95, DICE, 3), (120, CANDY, 100)]
    for number, (minutes, goods, amount) in enumerate(steps, 1):
        table.add(Playtime_Id=number, Target_Event_Id=FESTIVAL, PlayTime=minutes * 60, Reward_Ids=goods,
                  Reward_Values=amount)


def missions(game):
    table = game.chart("EventMissionChart", """Data_Id TextCode_Name TextCode_Desc Quest_Id Progress_Type Progress_Id
        Progress_Default Progress_Value Reward_Ids Reward_Values Menu_Open Target_Event_Id Mission_Type
        Complete_Value""")
    once_a_day, often = 1, 3
    rows = [
        (FESTIVAL, KILL, 1, 2000, [CANDY, DICE], [50, 1], 1), (FESTIVAL, SUMMON, 5, 50, [CANDY, DICE], [50, 1], 1),
        (FESTIVAL, ENTER, 0, 5, [CANDY, DICE], [50, 1], 1),
        (FESTIVAL, ETC, 8, 3, [CANDY], [50], 1),
        (BIRTHDAY, KILL, 1, 5000, [CANDLE], [1], 3), (BIRTHDAY, SUMMON, 5, 100, [CANDLE], [1], 3),
        (BIRTHDAY, ENTER, 0, 8, [CANDLE], [1], 3),
    ]
    for number, (event, action, target, goal, goods, amounts, times) in enumerate(rows, 1):
        line = task(action, target, goal)
        quest = event * 100 + number
        table.add(Data_Id=quest, TextCode_Name=line, TextCode_Desc=line, Quest_Id=quest, Progress_Type=action,
                  Progress_Id=target, Progress_Default=0, Progress_Value=goal,
                  Reward_Ids=goods, Reward_Values=amounts, Menu_Open=0, Target_Event_Id=event, Complete_Value=times,
                  Mission_Type=often if times > 1 else once_a_day)


# Lines of the bingo board, positions 1 to 25, one more demanding than the other.
LINES = [
    (("윗줄", "Top row", "一番上の列", "最上排"), [1, 2, 3, 4, 5]), (("아랫줄", "Bottom row", "一番下の列", "最下排"), [21, 22, 23, 24, 25]),
    (("왼쪽 줄", "Left column", "左の列", "最左排"), [1, 6, 11, 16, 21]),
    (("오른쪽 줄", "Right column", "右の列", "最右排"), [5, 10, 15, 20, 25]),
    (("내리막", "Downhill", "下り坂", "下坡"), [1, 7, 13, 19, 25]), (("오르막", "Uphill", "上り坂", "上坡"), [5, 9, 13, 17, 21]),
    (("심지", "The Wick", "灯心", "燈芯"), [3, 8, 13, 18, 23]),
    (("창문", "The Window", "窓", "窗"), [7, 8, 9, 12, 14, 17, 18, 19]),
    (("열십자", "The Cross", "十字", "十字"), [3, 8, 11, 12, 13, 14, 15, 18, 23]),
    (("엇갈린 길", "Crossroads", "交わる道", "交叉路"), [1, 5, 7, 9, 13, 17, 19, 21, 25]),
    (("등불", "The Lamp", "灯", "燈"), [3, 7, 8, 9, 12, 13, 14, 17, 18, 19, 23]),
    (("나방", "The Moth", "蛾", "飛蛾"), [1, 5, 6, 7, 9, 10, 12, 13, 14, 16, 20]),
    (("계단", "The Stairs", "階段", "階梯"), [1, 6, 7, 11, 12, 13, 16, 17, 18, 19, 21, 25]),
    (("액자", "The Frame", "額縁", "畫框"), [1, 2, 3, 4, 5, 6, 10, 11, 15, 16, 20, 21, 22, 23, 24, 25]),
    (("온 하늘", "The Whole Sky", "空いっぱい", "整片天空"), list(range(1, 26))),
]


def bingo(game):
    table = game.chart("EventBingoRewardChart", """Data_Id TextCode_Name TextCode_Desc Target_Event_Id Bingo_Id
        Bingo_Level Reward_Ids Reward_Values Reward_Increase_Values Need_Bingo_Numbers""")
    cells = [(JEWEL, 50, 10, 8), (Goods.WeaponArmorStone, 100, 20, 5), (Goods.AwakeningDice, 50, 10, 5),
             (Goods.PartnerFood, 50, 10, 4), (CANDY, 20, 4, 3)]
    number = 0
    for goods, amount, increase, count in cells:
        for _ in range(count):
            number += 1
            table.add(Data_Id=number, Target_Event_Id=FESTIVAL, Bingo_Id=number, Bingo_Level=0, Reward_Ids=goods,
                      Reward_Values=amount,
                      Reward_Increase_Values=increase, Need_Bingo_Numbers=0)
    prizes = [(JEWEL, 300), (Goods.PartnerSummon, 10), (CHEST + 3, 1), (JEWEL, 500), (Goods.CostumeFrag, 20),
              (CASE + 3, 1), (JEWEL, 800), (BOOK + 4, 1), (Goods.PartnerSummon, 20),
              (CHEST + 4, 1), (JEWEL, 1000), (CASE + 4, 1), (Goods.GoldenCostumeFrag, 10), (CHEST + 5, 1),
              (CHEST + 6, 1)]
    for level, ((names, positions), (goods, amount)) in enumerate(zip(LINES, prizes), 1):
        table.add(Data_Id=100 + level, TextCode_Name=text(f"Bingo_Name_{level}", *names),
                  Target_Event_Id=FESTIVAL, Bingo_Id=100 + level, Bingo_Level=level,
                  Reward_Ids=goods, Reward_Values=amount, Reward_Increase_Values=0, Need_Bingo_Numbers=positions)
    tune("Bingo_Max_Level", len(LINES))


def marble(game):
    normal, golden, completed, lap = 1, 2, 3, 4
    table = game.chart("MarbleChart",
                       """Data_Id TextCode_Name TextCode_Desc Marble_Id Marble_Type Reward_Ids Reward_Values
                          Complete_Counts Target_Event_Id""")

    def tile(number, kind, goods, amount, laps=0):
        table.add(Data_Id=number, Marble_Id=number, Marble_Type=kind, Reward_Ids=goods, Reward_Values=amount,
                  Complete_Counts=laps, Target_Event_Id=FESTIVAL)

    ring = [(JEWEL, 50), (Goods.WeaponArmorStone, 100), (CANDY, 20), (Goods.AwakeningDice, 50), (Goods.PartnerFood, 50)]
    entrance = 11  # the tile without a reward leads to the golden board
    for number in range(1, 21):
        tile(number, normal, *((0, 0) if number == entrance else ring[number % 5]))
    for number in range(101, 121):
        goods, amount = ring[number % 5]
        tile(number, golden, goods, amount * 4)
    laps_asked = [(1, CANDY, 50), (3, JEWEL, 300), (5, CHEST + 3, 1), (10, Goods.PartnerSummon, 20),
                  (15, CASE + 4, 1), (20, JEWEL, 1500), (30, Goods.GoldenCostumeFrag, 10), (50, CHEST + 6, 1)]
    for number, (laps, goods, amount) in enumerate(laps_asked, 201):
        tile(number, completed, goods, amount, laps)
    tile(301, lap, JEWEL, 100)


def birthday_board(game):
    table = game.chart("1stEventRewardChart",
                       "Data_Id TextCode_Name TextCode_Desc Index Reward_Id Reward_Value Grade Rate")
    prizes = [(6, CHEST + 6, 1, 1), (6, CASE + 6, 1, 1), (6, Goods.GoldenCostumeFrag, 30, 2), (5, CHEST + 5, 1, 3),
              (5, CASE + 5, 1, 3), (5, BOOK + 5, 1, 3), (5, JEWEL, 5000, 3),
              (4, Goods.PartnerSummon, 50, 5), (4, JEWEL, 2000, 5), (4, Goods.CostumeFrag, 50, 5), (4, WICKS, 3, 5),
              (4, ESSENCES, 1, 5),
              (3, JEWEL, 1000, 8), (3, Goods.AwakeningDice, 1000, 8), (3, Goods.WeaponArmorStone, 2000, 8),
              (3, KEYS, 1, 8), (3, CANDY, 200, 8),
              (2, JEWEL, 500, 12), (2, Goods.PartnerFood, 500, 12), (2, SUPPLIES, 1, 12)]
    rates = shares([prize[3] for prize in prizes], 1.0, 4)
    for number, ((grade, goods, amount, _), rate) in enumerate(zip(prizes, rates), 1):
        table.add(Data_Id=number, Index=number, Reward_Id=goods, Reward_Value=amount, Grade=grade, Rate=rate)
    tune("OpenPassCost", 1000)
