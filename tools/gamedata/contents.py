"""The contents beside the stages: where they open, what they cost to enter, and how their steps follow the stages."""

from dataclasses import dataclass

from curve import STAGES
from goods import Goods


@dataclass(frozen=True)
class Content:
    """`steps` steps spread over the stages from `opens` to the last; the step at the top asks for the strongest player."""

    world: int
    dungeon: int            # the program's number of the kind
    name: tuple
    desc: tuple
    opens: int              # the stage that must be reached
    steps: int
    entry: int = 0          # the ticket, 0 for contents that ask none
    daily: int = 0          # tickets a day
    resource: str = ""      # scenery
    icon: str = ""
    monsters: tuple = (1,)  # 1 normal, 2 boss: the marks on its card
    world_type: int = 2

    @property
    def called(self):
        """Its English name within a sentence."""
        name = self.name[1].removeprefix("The ")
        return name if name in ("Moonrise Hill", "Boar Pass") else f"the {name}"

    @property
    def to(self):
        """The Korean "to" behind its name: somebody takes another one than a place."""
        return "에게" if self.name[0].endswith("자") else "에"

    def stage_of(self, step):
        """The stage whose player just manages the step. Early steps lie closer together, so that each week has its own."""
        return min(STAGES, self.opens + (STAGES - self.opens) * ((step - 1) / max(1, self.steps - 1)) ** 1.1)


# In the order in which each tab of the entry hall lists them.
TOWER = Content(1001, 1, ("등대탑", "Beacon Tower", "灯台の塔", "燈塔"),
                ("층마다 꺼진 봉화가 하나씩 기다린다. 새 치명타가 열린다.", "A cold beacon waits on every floor. Opens new critical hits.",
                 "階ごとに消えた烽火が待つ。新たな会心が目覚める。", "每層都有一座熄滅的烽火。可解鎖新的暴擊。"),
                opens=8, steps=200, resource="World_Tower", icon="Content_Tower", monsters=(2,))
UNDERWORLD = Content(1003, 8, ("지하 저승길", "Road Below", "地下の冥路", "地下冥途"),
                     ("땅 밑에도 길이 있다. 정수가 그곳에서 빛난다.", "There is a road beneath the road. Essences glimmer there.",
                      "道の下にも道がある。精髄がそこで光る。", "路下還有路，精華在那裡發光。"),
                     opens=120, steps=400, resource="World_Below", icon="Content_Below", monsters=(2,))
UNIVERSE = Content(1011, 11, ("꺼진 행성들", "Unlit Planets", "消えた惑星", "熄滅的星球"),
                   ("하늘의 등불을 하나씩 다시 켠다.", "Relight the lamps of the sky, one planet after another.",
                    "空の灯を一つずつともし直す。", "將天上的燈一盞一盞重新點亮。"),
                   opens=400, steps=20, resource="World_Sky", icon="Content_Sky", monsters=(2,))
CREATOR = Content(1004, 3, ("마지막 마차", "Last Wagon", "最後の荷車", "最後的馬車"),
                  ("밀려드는 무리로부터 기름 장수를 지켜라.", "Keep the oil pedlar safe from wave after wave.",
                   "押し寄せる群れから油売りを守れ。", "守住賣油郎，抵擋一波又一波的敵群。"),
                  opens=15, steps=999, entry=Goods.DungeonCreatorTicket, daily=2, resource="World_Road", icon="Content_Wagon")
WORLD_BOSS = Content(1002, 2, ("불을 끄는 자", "The Snuffer", "灯消し", "滅燈者"),
                     ("쓰러지지 않는 거인. 얼마나 밝게 때릴 수 있는가?", "A giant that never falls. How brightly can you strike it?",
                      "決して倒れぬ巨人。どれほど明るく打てるか。", "永不倒下的巨人。你能打出多亮的一擊？"),
                     opens=25, steps=60, entry=Goods.WorldBossTicket, daily=2, resource="World_Snuffer", icon="Content_Snuffer",
                     monsters=(2,))
ACCESSORY = Content(1010, 10, ("세공사의 미궁", "Jeweller's Maze", "細工師の迷宮", "匠人迷宮"),
                    ("여덟 방을 지나며 장신구에 빛을 새긴다.", "Eight rooms, and in each a line of light to engrave on your jewellery.",
                     "八つの部屋で、装身具に光を刻む。", "穿過八個房間，為飾品刻上光芒。"),
                    opens=200, steps=30, entry=Goods.AccDungeonTicket, daily=2, resource="World_Maze", icon="Content_Maze",
                    monsters=(1, 2))
WEAPON = Content(1005, 4, ("식은 대장간", "Cold Smithy", "冷えた鍛冶場", "熄火的鐵匠鋪"),
                 ("숫돌이 쌓여 있다. 장인은 돌려줄 생각이 없다.", "Whetstones lie in heaps. The smith will not give them up.",
                  "砥石が山と積まれている。親方は渡す気がない。", "磨刀石堆積如山，匠師卻不肯交出。"),
                 opens=20, steps=160, entry=Goods.DungeonWeaponTicket, daily=2, resource="World_Smithy", icon="Content_Smithy",
                 monsters=(1, 2))
SUIT = Content(1006, 5, ("밀랍 공방", "Wax Workshop", "蝋の工房", "蠟工坊"),
               ("하나를 베면 셋으로 갈라진다. 실을 되찾아라.", "Cut one, and three remain. Bring back the thread.",
                "一つ斬れば三つに分かれる。糸を取り戻せ。", "斬一化三。奪回那些絲線。"),
               opens=30, steps=160, entry=Goods.DungeonSuitTicket, daily=2, resource="World_Workshop", icon="Content_Workshop")
WING = Content(1007, 6, ("올빼미 종루", "Owl Belfry", "ふくろうの鐘楼", "鴞鳴鐘樓"),
               ("날아다니는 올빼미를 쫓아 깃털을 모은다.", "Chase the owls from beam to beam and gather their feathers.",
                "飛び回るふくろうを追い、羽根を集める。", "追逐飛舞的灰鴞，收集羽毛。"),
               opens=38, steps=160, entry=Goods.DungeonWingTicket, daily=2, resource="World_Belfry", icon="Content_Belfry")
SKILL = Content(1008, 7, ("네 화로", "Four Hearths", "四つの炉", "四座火爐"),
                ("불, 물, 빛, 그늘. 화로마다 지키는 이가 있다.", "Fire, water, light and shade: each hearth has its keeper.",
                 "火、水、光、影。炉ごとに守り手がいる。", "火、水、光、影，每座火爐都有守護者。"),
                opens=58, steps=160, entry=Goods.DungeonSkillTicket, daily=2, resource="World_Hearths", icon="Content_Hearths",
                monsters=(2,))
PARTNER = Content(1009, 9, ("달맞이 언덕", "Moonrise Hill", "月待ちの丘", "望月丘"),
                  ("길 잃은 토끼들이 동료의 간식을 물고 다닌다.", "Stray hares run about with food for your companions.",
                   "迷いうさぎが、仲間の餌をくわえて走る。", "迷途的兔子叼著夥伴的食物四處奔跑。"),
                  opens=70, steps=60, entry=Goods.DungeonPartnerTicket, daily=2, resource="World_Hill", icon="Content_Hill",
                  monsters=(1, 2))
BODY = Content(1012, 12, ("멧돼지 고개", "Boar Pass", "猪の峠", "野豬嶺"),
               ("몸으로 부딪쳐 단련하는 고갯길.", "A mountain pass where one trains by being run over.",
                "体当たりで鍛える峠道。", "以身相撞、磨鍊體魄的山嶺。"),
               opens=120, steps=200, entry=Goods.DungeonBodyTicket, daily=2, resource="World_Pass", icon="Content_Pass",
               monsters=(1, 2))
RUNE = Content(1013, 13, ("룬돌 들판", "Runestone Field", "ルーン石の野", "符石原"),
               ("돌들이 깨어나 서로를 부른다.", "The stones wake and call to one another.",
                "石が目覚め、呼び合う。", "石頭甦醒，彼此呼喚。"),
               opens=150, steps=200, entry=Goods.RuneTicket, daily=2, resource="World_Stones", icon="Content_Stones")
ATLAS = Content(1014, 14, ("하늘을 진 자", "The Sky Bearer", "空を負う者", "負天者"),
                ("그의 어깨를 두드려 하늘의 땀을 받아라.", "Strike his shoulders and catch the sweat of the sky.",
                 "肩を打ち、空の汗を受け止めよ。", "敲打他的肩膀，接住天空的汗水。"),
                opens=180, steps=80, entry=Goods.AtlasTicket, daily=2, resource="World_Bearer", icon="Content_Bearer",
                monsters=(2,))
ORC = Content(1015, 15, ("그을음 야영지", "Soot Camp", "煤の野営地", "煤灰營地"),
              ("족장은 결투로만 말한다.", "The chieftain only speaks in duels.",
               "族長は決闘でしか語らない。", "族長只以決鬥說話。"),
              opens=220, steps=200, entry=Goods.OrcTeeth, daily=2, resource="World_Camp", icon="Content_Camp", monsters=(2,))
PENETRATION = Content(1016, 16, ("빛의 관문", "Gate of Light", "光の関門", "光之關隘"),
                      ("길을 메운 무리를 단숨에 뚫어라.", "A whole host stands in the way. Go straight through.",
                       "道を埋める群れを一気に貫け。", "敵群塞滿了路，一口氣貫穿它。"),
                      opens=300, steps=200, entry=Goods.Token, daily=2, resource="World_Gate", icon="Content_Gate")
GUILD_RAID = Content(2001, 101, ("달토끼 토벌", "Moon Hare Raid", "月うさぎ討伐", "月兔討伐"),
                     ("길드의 등불을 모아 달토끼를 깨운다.", "Your guild's lamps together wake the Moon Hare.",
                      "ギルドの灯を集め、月うさぎを起こす。", "匯聚公會之燈，喚醒月兔。"),
                     opens=50, steps=60, entry=Goods.GuildRaidTicket, daily=1, resource="World_Moon", icon="Content_Moon",
                     monsters=(2,), world_type=3)
GUILD_DPS = Content(2002, 102, ("거상 겨루기", "Colossus Contest", "巨像競べ", "巨像較量"),
                    ("별을 삼킨 거상을 길드가 함께 두드린다.", "The whole guild hammers the colossus that ate a star.",
                     "星喰いの巨像を、ギルドで打つ。", "公會齊心敲打吞星巨像。"),
                    opens=60, steps=60, resource="World_Colossus", icon="Content_Colossus", monsters=(2,), world_type=3)
ARENA = Content(3001, 201, ("등불 결투장", "Lamp Arena", "灯の闘技場", "燈火競技場"),
                ("가장 밝은 등불은 하나뿐이다.", "Only one lamp can be the brightest.",
                 "最も明るい灯は一つだけ。", "最亮的燈只有一盞。"),
                opens=45, steps=24, entry=Goods.PvPTicket, daily=5, resource="World_Arena", icon="Content_Arena", monsters=(2,),
                world_type=4)

ALL = tuple(each for each in globals().values() if isinstance(each, Content))
