"""Goods: everything that is counted in the purse, what it is for and where it comes from."""

import contents
from goods import Goods
from texts import text
from things import named, picture

SOURCES = {
    "Road": ("긴 길의 적", "Foes on the Long Road", "長い道の敵", "漫漫长路的敌人"),
    "Tasks": ("임무, 출석, 이벤트", "Missions, attendance, events", "任務・出席・イベント", "任务、签到、活动"),
    "Level": ("레벨 상승", "Level-ups", "レベル上昇", "升级"),
    "Find": ("발굴", "Excavation", "発掘", "发掘"),
    "Craft": ("제작", "Crafting", "製作", "制作"),
    "Guild": ("길드", "Your guild", "ギルド", "公会"),
    "Daily": ("날마다 채워진다", "Refilled every day", "毎日補充される", "每日补充"),
    "Summon": ("소환", "Summoning", "召喚", "召唤"),
    "Shop": ("상점", "The shop", "ショップ", "商店"),
    "Break": ("남는 기술의 분해", "Breaking down spare skills", "余った技の分解", "分解多余技能"),
    "Wave": contents.CREATOR.name, "Weapon": contents.WEAPON.name, "Suit": contents.SUIT.name, "Wing": contents.WING.name,
    "Skill": contents.SKILL.name, "Tower": contents.TOWER.name, "Boss": contents.WORLD_BOSS.name, "Under": contents.UNDERWORLD.name,
    "Body": contents.BODY.name, "Rune": contents.RUNE.name, "Atlas": contents.ATLAS.name, "Soot": contents.ORC.name,
    "Penet": contents.PENETRATION.name, "Partner": contents.PARTNER.name, "Acc": contents.ACCESSORY.name,
}


def entry(content):
    korean, english, japanese, chinese = content.name
    return (f"입장 재료: {korean}", f"Lets you in: {english}", f"入場に使う：{japanese}", f"入场所需：{chinese}")


# Goods: name, use, source, grade, icon.
GOODS = {
    Goods.Gold: (("골드", "Gold", "ゴールド", "金币"), ("힘을 키우는 데 쓴다.", "Pays for strength.", "力を高めるために使う。", "用于提升力量。"), "Road", 2, "two-coins"),
    Goods.Jewel: (("보석", "Jewels", "ジュエル", "宝石"), ("소환과 상점에서 쓴다.", "For summoning and the shop.", "召喚とショップで使う。", "用于召唤和商店。"), "Tasks", 5, "cut-diamond"),
    Goods.Experience: (("경험치", "Experience", "経験値", "经验"), ("레벨을 올린다.", "Raises your level.", "レベルを上げる。", "提升等级。"), "Road", 2, "upgrade"),
    Goods.Mileage: (("마일리지", "Mileage", "マイレージ", "里程"), ("마일리지 상점에서 쓴다.", "For the mileage shop.", "マイレージショップで使う。", "用于里程商店。"), "Shop", 4, "ticket"),
    Goods.StatPoint: (("능력점", "Stat Points", "能力点", "能力点"), ("원하는 능력에 나누어 쓴다.", "Spend them on the stats you like.", "好きな能力に振り分ける。", "分配给想要的能力。"), "Level", 3, "star-medal"),
    Goods.VorqPoint: (("별자리 점", "Vorq Points", "ヴォーク点", "沃克点"), ("두 번째 능력을 키운다.", "Raises the second set of stats.", "第二の能力を高める。", "提升第二能力。"), "Wave", 4, "star-formation"),
    Goods.AwakeningDice: (("각성 주사위", "Awakening Dice", "覚醒の賽子", "觉醒骰子"), ("각성 능력을 다시 굴린다.", "Rerolls awakened stats.", "覚醒能力を振り直す。", "重掷觉醒能力。"), "Tower", 3, "perspective-dice-six"),
    Goods.WeaponArmorStone: (("숫돌", "Whetstone", "砥石", "磨刀石"), ("무기와 방어구를 강화한다.", "Enhances weapons and armour.", "武器と防具を強化する。", "强化武器和防具。"), "Weapon", 2, "stone-block"),
    Goods.SuitStone: (("빛실", "Bright Thread", "光の糸", "光线"), ("한 벌 의상을 얻고 강화한다.", "Unlocks and enhances suits.", "装いを手に入れ強化する。", "获得并强化套装。"), "Suit", 2, "sewing-string"),
    Goods.WingStone: (("깃털", "Feather", "羽根", "羽毛"), ("날개를 강화한다.", "Enhances wings.", "翼を強化する。", "强化翅膀。"), "Wing", 2, "feather"),
    Goods.SkillDeposition: (("기술의 재", "Skill Ash", "技の灰", "技能灰烬"), ("기술 상점에서 쓴다.", "For the skill shop.", "スキルショップで使う。", "用于技能商店。"), "Break", 3, "powder"),
    Goods.SkillStoneFire: (("불의 심지", "Fire Wick", "火の灯心", "火之灯芯"), ("불 기술을 강화한다.", "Enhances fire skills.", "火の技を強化する。", "强化火系技能。"), "Skill", 3, "fire-gem"),
    Goods.SkillStoneFrozen: (("물의 심지", "Water Wick", "水の灯心", "水之灯芯"), ("물 기술을 강화한다.", "Enhances water skills.", "水の技を強化する。", "强化水系技能。"), "Skill", 3, "droplets"),
    Goods.SkillStoneHoly: (("빛의 심지", "Light Wick", "光の灯心", "光之灯芯"), ("빛 기술을 강화한다.", "Enhances light skills.", "光の技を強化する。", "强化光系技能。"), "Skill", 3, "crystal-shine"),
    Goods.SkillStoneDark: (("어둠의 심지", "Dark Wick", "闇の灯心", "暗之灯芯"), ("어둠 기술을 강화한다.", "Enhances dark skills.", "闇の技を強化する。", "强化暗系技能。"), "Skill", 3, "eclipse"),
    Goods.ComputerFrag: (("유물 조각", "Relic Shard", "遺物の欠片", "遗物碎片"), ("유물을 깨운다.", "Awakens relics.", "遺物を目覚めさせる。", "唤醒遗物。"), "Boss", 4, "crystal-cluster"),
    Goods.DungeonCreatorTicket: (("마차 통행증", "Wagon Pass", "荷車の通行証", "马车通行证"), entry(contents.CREATOR), "Daily", 2, "old-wagon"),
    Goods.DungeonWeaponTicket: (("대장간 열쇠", "Smithy Key", "鍛冶場の鍵", "铁匠铺钥匙"), entry(contents.WEAPON), "Daily", 2, "key"),
    Goods.DungeonSuitTicket: (("공방 열쇠", "Workshop Key", "工房の鍵", "工坊钥匙"), entry(contents.SUIT), "Daily", 2, "key-lock"),
    Goods.DungeonWingTicket: (("종루 열쇠", "Belfry Key", "鐘楼の鍵", "钟楼钥匙"), entry(contents.WING), "Daily", 2, "bird-cage"),
    Goods.DungeonSkillTicket: (("화로 열쇠", "Hearth Key", "炉の鍵", "火炉钥匙"), entry(contents.SKILL), "Daily", 2, "star-key"),
    Goods.WorldBossTicket: (("도전장", "Challenge Letter", "挑戦状", "挑战书"), entry(contents.WORLD_BOSS), "Daily", 4, "scroll-quill"),
    Goods.StarPoint: (("별점", "Star Points", "星の点", "星点"), ("별자리의 자리를 연다.", "Opens places in constellations.", "星座の座を開く。", "开启星座之位。"), "Level", 4, "star-swirl"),
    Goods.StarUpgradePoint: (("별가루", "Stardust", "星屑", "星尘"), ("켜진 별을 키운다.", "Makes lit stars brighter.", "灯した星を育てる。", "使点亮的星更明亮。"), "Wave", 4, "sparkles"),
    Goods.Gogo: (("발굴 주화", "Dig Coin", "発掘の古銭", "发掘古币"), ("발굴품을 소환한다.", "Summons finds from the past.", "発掘品を召喚する。", "召唤发掘品。"), "Find", 3, "token"),
    Goods.GoldenDice: (("황금 주사위", "Golden Dice", "黄金の賽子", "黄金骰子"), ("행성 각성을 다시 굴린다.", "Rerolls planet awakenings.", "惑星の覚醒を振り直す。", "重掷星球觉醒。"), "Craft", 5, "rolling-dices"),
    Goods.SkillStone: (("무색 심지", "Clear Wick", "無色の灯心", "无色灯芯"), ("원소 없는 기술을 강화한다.", "Enhances skills without element.", "無属性の技を強化する。", "强化无属性技能。"), "Skill", 5, "crystal-growth"),
    Goods.BodyFrag: (("단련 기름", "Training Oil", "鍛錬の油", "锻体油"), ("몸을 단련한다.", "Trains your body.", "体を鍛える。", "锻炼身体。"), "Body", 3, "oil-can"),
    Goods.RuneFrag: (("룬 부스러기", "Rune Splinter", "ルーンの欠片", "符文碎屑"), ("룬을 소환한다.", "Summons runes.", "ルーンを召喚する。", "召唤符文。"), "Rune", 4, "rune-stone"),
    Goods.RuneTicket: (("룬 횃불", "Rune Torch", "ルーンの松明", "符文火把"), entry(contents.RUNE), "Daily", 2, "primitive-torch"),
    Goods.AtlasTicket: (("거인의 뿔피리", "Giant's Horn", "巨人の角笛", "巨人号角"), entry(contents.ATLAS), "Daily", 3, "hunting-horn"),
    Goods.AtlasSweat: (("거인의 땀", "Giant's Sweat", "巨人の汗", "巨人之汗"), ("거인의 힘을 물려받는다.", "Passes the giant's power on to you.", "巨人の力を受け継ぐ。", "继承巨人之力。"), "Atlas", 4, "drop"),
    Goods.Clover: (("네잎클로버", "Clover", "四つ葉", "四叶草"), ("행운의 능력을 키운다.", "Grows the stats of luck.", "幸運の能力を育てる。", "提升幸运能力。"), "Tasks", 4, "clover"),
    Goods.OrcTeeth: (("그을음 이빨", "Soot Tooth", "煤の牙", "煤烟之牙"), entry(contents.ORC), "Daily", 2, "fangs"),
    Goods.OrcTear: (("그을음 눈물", "Soot Tear", "煤の涙", "煤烟之泪"), ("200개를 그을음 혼으로 바꾼다.", "Trade 200 for one Soot Soul.", "200個で煤の魂に換える。", "200个可换一个煤烟之魂。"), "Soot", 3, "tear-tracks"),
    Goods.OrcSoul: (("그을음 혼", "Soot Soul", "煤の魂", "煤烟之魂"), ("그을음의 힘을 길들인다.", "Tames the strength of soot.", "煤の力を手懐ける。", "驯服煤烟之力。"), "Soot", 5, "soul-vessel"),
    Goods.SuperAwakenDice: (("초각성 주사위", "Great Dice", "超覚醒の賽子", "超觉醒骰子"), ("초각성 능력을 굴린다.", "Rolls super-awakened stats.", "超覚醒能力を振る。", "掷出超觉醒能力。"), "Tower", 5, "dice-fire"),
    Goods.SuperAwakenBlackDice: (("검은 주사위", "Black Dice", "黒い賽子", "黑骰子"), ("초각성 능력의 값만 굴린다.", "Rolls only the value of a super-awakened stat.", "超覚醒能力の値だけを振る。", "仅重掷超觉醒能力的数值。"), "Boss", 6, "inverted-dice-6"),
    Goods.Shoes: (("산책 신발", "Walking Shoes", "散歩靴", "散步鞋"), ("산책을 떠나 축복을 받는다.", "Go for a walk and return blessed.", "散歩に出て祝福を得る。", "外出散步，获得祝福。"), "Tasks", 3, "running-shoe"),
    Goods.Token: (("관문 통행패", "Gate Token", "関門の通行札", "关隘通行牌"), entry(contents.PENETRATION), "Daily", 3, "doorway"),
    Goods.Emblem: (("관통 문장", "Piercing Emblem", "貫通の紋章", "贯穿纹章"), ("관통의 힘을 키운다.", "Raises your piercing power.", "貫通の力を高める。", "提升贯穿之力。"), "Penet", 5, "swords-emblem"),
    Goods.PvPTicket: (("결투장 깃발", "Arena Banner", "闘技場の旗", "竞技场旗帜"), entry(contents.ARENA), "Daily", 3, "vertical-banner"),
    Goods.FlameEssence: (("불꽃 정수", "Flame Essence", "炎の精髄", "火焰精华"), ("정수의 힘을 키운다.", "Feeds the power of essence.", "精髄の力を育てる。", "提升精华之力。"), "Under", 4, "flame"),
    Goods.WindEssence: (("바람 정수", "Wind Essence", "風の精髄", "疾风精华"), ("정수의 힘을 키운다.", "Feeds the power of essence.", "精髄の力を育てる。", "提升精华之力。"), "Under", 4, "wind-slap"),
    Goods.DawnEssence: (("새벽 정수", "Dawn Essence", "暁の精髄", "黎明精华"), ("정수의 힘을 키운다.", "Feeds the power of essence.", "精髄の力を育てる。", "提升精华之力。"), "Under", 4, "sunrise"),
    Goods.EarthenEssence: (("대지 정수", "Earth Essence", "大地の精髄", "大地精华"), ("정수의 힘을 키운다.", "Feeds the power of essence.", "精髄の力を育てる。", "提升精华之力。"), "Under", 4, "mountains"),
    Goods.VegetationEssence: (("초목 정수", "Leaf Essence", "草木の精髄", "草木精华"), ("정수의 힘을 키운다.", "Feeds the power of essence.", "精髄の力を育てる。", "提升精华之力。"), "Under", 4, "linden-leaf"),
    Goods.SealedFragment: (("봉인된 조각", "Sealed Shard", "封じられた欠片", "封印碎片"), ("빛무리 조각을 소환한다.", "Summons shards of halos.", "光輪の欠片を召喚する。", "召唤光环碎片。"), "Wave", 4, "floating-crystal"),
    Goods.DestructionFragment: (("맹렬한 조각", "Blazing Shard", "猛る欠片", "炽烈碎片"), ("맹렬한 빛무리를 키운다.", "Feeds the Blazing Halo.", "猛る光輪を育てる。", "培养炽烈光环。"), "Summon", 5, "flame-spin"),
    Goods.VitalityFragment: (("생명의 조각", "Heartlight Shard", "命の欠片", "生命碎片"), ("생명의 빛무리를 키운다.", "Feeds the Heartlight Halo.", "命の光輪を育てる。", "培养生命光环。"), "Summon", 5, "heart-drop"),
    Goods.DefendFragment: (("수호의 조각", "Warding Shard", "護りの欠片", "守护碎片"), ("수호의 빛무리를 키운다.", "Feeds the Warding Halo.", "護りの光輪を育てる。", "培养守护光环。"), "Summon", 5, "cracked-shield"),
    Goods.CostumeFrag: (("무늬 천", "Patterned Cloth", "柄の布", "花纹布"), ("코스튬을 얻고 강화한다.", "Buys and enhances costumes.", "衣装を手に入れ強化する。", "获得并强化时装。"), "Tasks", 4, "rolled-cloth"),
    Goods.GuildRaidDailyEntry: (("오늘의 토벌 깃발", "Today's Raid Flag", "本日の討伐旗", "今日讨伐旗"), entry(contents.GUILD_RAID), "Daily", 3, "flag-objective"),
    Goods.GuildRaidTicket: (("토벌 깃발", "Raid Flag", "討伐旗", "讨伐旗"), entry(contents.GUILD_RAID), "Guild", 4, "knight-banner"),
    Goods.PartnerFood: (("길동무 간식", "Companion Treat", "道連れのおやつ", "伙伴零食"), ("길동무를 강화한다.", "Enhances partners.", "仲間を強化する。", "强化伙伴。"), "Partner", 2, "cookie"),
    Goods.PartnerFrag: (("우정의 조각", "Friendship Shard", "友情の欠片", "友情碎片"), ("길동무 상점에서 쓴다.", "For the partner shop.", "仲間ショップで使う。", "用于伙伴商店。"), "Summon", 4, "shining-heart"),
    Goods.PartnerSummon: (("부르는 방울", "Calling Bell", "呼び鈴", "召唤铃"), ("길동무를 소환한다.", "Summons a partner.", "仲間を召喚する。", "召唤伙伴。"), "Partner", 5, "ringing-bell"),
    Goods.DungeonPartnerTicket: (("언덕 등불", "Hill Lantern", "丘の提灯", "山丘提灯"), entry(contents.PARTNER), "Daily", 3, "asian-lantern"),
    Goods.AccStone: (("세공 가루", "Jeweller's Dust", "細工の粉", "工匠粉末"), ("장신구를 강화한다.", "Enhances accessories.", "装飾品を強化する。", "强化饰品。"), "Acc", 3, "gold-nuggets"),
    Goods.AccDungeonTicket: (("세공사의 편지", "Jeweller's Letter", "細工師の手紙", "匠人来信"), entry(contents.ACCESSORY), "Daily", 4, "envelope"),
    Goods.BlackMarket: (("길드 주화", "Guild Coin", "ギルド硬貨", "公会硬币"), ("길드 상점에서 쓴다.", "For the guild shop.", "ギルドショップで使う。", "用于公会商店。"), "Guild", 4, "crown-coin"),
    Goods.DungeonBodyTicket: (("고개 통행패", "Pass Tag", "峠の通行札", "山岭通行牌"), entry(contents.BODY), "Daily", 2, "weight-lifting-up"),
    Goods.GoldenCostumeFrag: (("금사 천", "Golden Cloth", "金糸の布", "金丝布"), ("가장 귀한 코스튬을 얻고 강화한다.", "Buys and enhances the finest costumes.", "最も貴い衣装を手に入れ強化する。", "获得并强化最珍贵的时装。"), "Tasks", 6, "stockpiles"),
    Goods.EventGoods: (("축제 사탕", "Festival Candy", "祭りの飴", "节日糖果"), ("이벤트 상점에서 쓴다.", "For the event shop.", "イベントショップで使う。", "用于活动商店。"), "Road", 4, "wrapped-sweet"),
    Goods.EventMini: (("축제 주사위", "Festival Dice", "祭りの賽子", "节日骰子"), ("빙고와 말판 놀이에 쓴다.", "For bingo and the board game.", "ビンゴとすごろくで使う。", "用于宾果和棋盘游戏。"), "Tasks", 4, "rolling-dice-cup"),
    Goods.Spring: (("생일 초", "Birthday Candle", "誕生日の蝋燭", "生日蜡烛"), ("기념 뽑기를 한 번 한다.", "One draw from the birthday board.", "記念くじを1回引く。", "进行一次纪念抽奖。"), "Tasks", 5, "candles"),
    Goods.AdSkip: (("광고 없는 등불", "Quiet Lamp", "静かな灯", "静谧之灯"), ("광고를 보지 않고 보상을 받고, 광고 축복이 늘 켜져 있다.", "Rewards without advertisements, and their blessings never end.", "広告なしで報酬を受け取り、祝福が続く。", "无需观看广告即可领取奖励，祝福常在。"), "Shop", 6, "candlebright"),
}


# Goods whose colour says more than their grade.
COLOURS = {
    Goods.Gold: "gold", Goods.Jewel: "blue", Goods.Experience: "green", Goods.SkillStoneFire: "red", Goods.SkillStoneFrozen: "blue", Goods.SkillStoneHoly: "yellow",
    Goods.SkillStoneDark: "violet", Goods.Clover: "green", Goods.FlameEssence: "red", Goods.WindEssence: "teal", Goods.DawnEssence: "orange", Goods.EarthenEssence: "bronze",
    Goods.VegetationEssence: "green", Goods.SuperAwakenBlackDice: "night", Goods.EventGoods: "pink", Goods.AtlasSweat: "blue", Goods.PartnerFood: "bronze",
    Goods.GoldenDice: "gold", Goods.GoldenCostumeFrag: "gold", Goods.AwakeningDice: "silver",
}


def build(game):
    for source, lines in SOURCES.items():
        text(f"Goods_From_{source}", *lines)
    table = game.chart("GoodsChart", "Data_Id TextCode_Name TextCode_Desc TextCode_Desc_2 Key Icon Grade Resource Sort Goods_Sort")
    for place, (goods, (names, use, source, grade, glyph)) in enumerate(GOODS.items(), 1):
        number = int(goods)
        table.add(Data_Id=number, TextCode_Name=named("Goods", number, names), TextCode_Desc=text(f"Goods_Desc_{number}", *use),
                  TextCode_Desc_2=f"Goods_From_{source}", Key=goods.name, Icon=picture(f"Icon_Goods_{number}", glyph, COLOURS.get(goods, f"grade{grade}")), Grade=grade, Sort=place, Goods_Sort=place)
