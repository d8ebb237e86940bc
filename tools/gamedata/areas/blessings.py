"""Blessings for a while: those of advertisements and those that a walk brings home."""

from stats import Stat
from texts import text
from things import graded

HALF_HOUR = 1800

ADVERTISED = [
    (Stat.AdGold_Per, 1, HALF_HOUR, "coins", ("황금 축복", "Blessing of Gold", "黄金の祝福", "黃金祝福")),
    (Stat.AdExp_Per, 1, HALF_HOUR, "sageBook", ("배움의 축복", "Blessing of Learning", "学びの祝福", "學識祝福")),
    (Stat.AdDash, 1, HALF_HOUR, "strides", ("질주의 축복", "Blessing of Haste", "疾走の祝福", "疾馳祝福")),
    # Comes by itself while the other three run.
    (Stat.DamageIncrease_Per, 0.3, 0, "wickBundle", ("세 등불의 축복", "Blessing of Lamps", "三灯の祝福", "三燈祝福")),
]

# What a walk can raise, from the least to the most.
WALKS = [(Stat.GoldGain_Per, 0.2, 0.6), (Stat.ExpGain_Per, 0.2, 0.6), (Stat.ItemGain_Per, 0.05, 0.15),
         (Stat.DamageIncrease_Per, 0.1, 0.4),
         (Stat.SkillAttackDamage_Per, 0.1, 0.4), (Stat.BossMonsterDamage_Per, 0.1, 0.4), (Stat.Hp_Per, 0.2, 0.5),
         (Stat.MoveSpeed_Per, 0.1, 0.3)]

# The three reels of the walk: whom one met ({0} is the stat), what he gave ({1} is the value), how long it lasts ({0}).
TALES = {
    1: [("{0}의 신을 모시는 작은 사당을 지났다.", "You passed a small shrine of {0}.", "{0}の小さな祠を通りかかった。", "你路過一座{0}之神的小祠。"),
        ("반딧불이 {0} 이야기를 속삭였다.", "Fireflies whispered about {0}.", "蛍が{0}のことをささやいた。", "螢火蟲低語著{0}。"),
        ("강가에서 한 노인이 {0}의 노래를 불렀다.", "By the river an old man sang of {0}.", "川辺で{0}を歌う老人に会った。", "河邊有位老人歌頌著{0}。"),
        ("낡은 표지판이 {0} 쪽을 가리켰다.", "An old signpost said: {0}.", "古い道標に{0}と書かれていた。", "舊路牌上寫著：{0}。")],
    2: [("{0} {1} 상승!", "{0} rose by {1}!", "{0}に{1}の祝福！", "{0}提升了{1}！"),
        ("주머니 속 돌이 따뜻해졌다. {0} {1}.", "The stone in your pocket grew warm: {0} {1}.", "懐の石が温かくなった。{0} {1}。",
         "口袋裡的石頭變暖了：{0} {1}。"),
        ("별똥별에 소원을 빌었다. {0} {1}.", "You wished on a falling star: {0} {1}.", "流れ星に願った。{0} {1}。", "你向流星許願：{0} {1}。")],
    3: [("이 기분은 {0} 동안 이어진다.", "The feeling lasts for {0}.", "この気分は{0}続く。", "這份心情將持續{0}。"),
        ("등불이 {0} 동안 더 밝다.", "Your lamp burns brighter for {0}.", "灯が{0}のあいだ明るく燃える。", "燈火會更明亮，持續{0}。"),
        ("{0} 뒤에 다시 걸으러 가자.", "Come back for another walk in {0}.", "{0}後にまた歩こう。", "{0}後再來散步吧。")],
}


def build(game):
    table = game.local_table("AdBuffData", "Adbuff_Id TextCode_Name Stat_Id Stat_Value Buff_Time Icon")
    for number, (stat, value, seconds, look, names) in enumerate(ADVERTISED, 1):
        table.add(Adbuff_Id=number, TextCode_Name=text(f"AdBuff_Name_{number}", *names),
                  Stat_Id=stat, Stat_Value=value, Buff_Time=seconds,
                  Icon=graded(f"Icon_AdBuff_{number}", look, 4))

    walks = game.chart("TakeWalkChart",
                       """Data_Id TextCode_Name TextCode_Desc TakeWalk_Id Stat_Id Min_Stat_Value Max_Stat_Value
                          Duration_Time""")
    text("TakeWalk_Desc", "산책에서 받은 축복.", "A blessing from your walk.", "散歩で得た祝福。", "散步得來的祝福。")
    for number, (stat, least, most) in enumerate(WALKS, 1):
        walks.add(Data_Id=number, TextCode_Name=f"Stat_Name_{int(stat)}", TextCode_Desc="TakeWalk_Desc",
                  TakeWalk_Id=number, Stat_Id=stat,
                  Min_Stat_Value=least, Max_Stat_Value=most, Duration_Time=2 * 3600)

    tales = game.local_table("TakeWalkStringData", "TakeWalkString_Id Event_String_Slot_Type String_Key")
    number = 0
    for reel, lines in TALES.items():
        for line in lines:
            number += 1
            tales.add(TakeWalkString_Id=number, Event_String_Slot_Type=reel,
                      String_Key=text(f"TakeWalk_Tale_{number}", *line))
