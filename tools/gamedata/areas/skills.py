"""Skills: those that are slotted and cast, those that great equipment and great partners bring along, and the dash."""

from curve import STAGES
from economy import multiplier
from goods import Goods
from stats import Stat
from texts import text
from things import graded, named, picture

ACTIVE, PASSIVE, PARTNER = 1, 2, 3
NO_ELEMENT = 5
DASH = 20051
# Wide enough for everything on the screen.
EVERYWHERE = 12

COLOURS = {1: "red", 2: "blue", 3: "yellow", 4: "violet", 5: "gold"}
STONES = {1: Goods.SkillStoneFire, 2: Goods.SkillStoneFrozen, 3: Goods.SkillStoneHoly, 4: Goods.SkillStoneDark,
          5: Goods.SkillStone}
# By grade: damage of one hit, cool-down, mana.
POWER = {2: (3, 6, 10), 3: (4.5, 9, 15), 4: (7, 13, 20), 5: (11, 18, 30), 6: (20, 30, 40)}

# Active skills from 20001: name, description, grade, element, reach, blades or circles, most targets,
# weights of the three kinds of hit, icon.
STRIKES = [
    (("불씨 고리", "Ember Ring", "火種の輪", "火種之環"),
     ("둘레의 적을 태워 {0}% 피해를 준다.", "Burns foes around you for {0}% damage.", "周囲の敵を焼き、{0}%のダメージ。", "灼燒周圍敵人，造成{0}%傷害。"),
     2, 1, 3.5, 1, 10, (1, 0.3, 1.5), "fireRing"),
    (("등불 칼날", "Lantern Blades", "灯火の刃", "燈火之刃"),
     ("불칼이 적을 찾아가 하나마다 {0}% 피해를 준다.", "Burning blades seek foes, {0}% damage each.", "炎の刃が敵を追い、1本ごとに{0}%のダメージ。",
      "火刃追擊敵人，每把造成{0}%傷害。"), 3, 1, 6, 5, 5, (1, 0, 0), "fireKnives"),
    (("화로의 용", "Furnace Dragon", "炉の竜", "熔爐之龍"),
     ("바닥에서 용이 솟아 {0}% 피해를 준다.", "A dragon rises from the ground for {0}% damage.", "地から竜が昇り、{0}%のダメージ。",
      "巨龍破土而出，造成{0}%傷害。"), 4, 1, 4, 1, 15, (1, 0.3, 1.5), "dragon"),
    (("아궁이 사자", "Hearth Lion", "竈の獅子", "爐灶雄獅"),
     ("불사자가 함께 달리며 {0}% 피해를 거듭 준다.", "A lion of fire runs with you, {0}% damage again and again.",
      "炎の獅子が共に駆け、{0}%のダメージを重ねる。", "火獅與你同奔，反覆造成{0}%傷害。"), 5, 1, 3.5, 1, 15, (0.5, 0, 0), "lion"),
    (("물결 베기", "Wave Slash", "波斬り", "浪斬"),
     ("앞으로 물결을 날려 하나마다 {0}% 피해를 준다.", "Sends waves ahead, {0}% damage each.", "前方へ波を放ち、1つごとに{0}%のダメージ。",
      "向前方放出波浪，每道造成{0}%傷害。"), 2, 2, 3.5, 3, 10, (0.6, 0, 0), "breaker"),
    (("소나기 창", "Rain Lances", "驟雨の槍", "驟雨之槍"),
     ("물의 창이 둘레에 쏟아져 하나마다 {0}% 피해를 준다.", "Lances of rain fall around you, {0}% damage each.",
      "水の槍が周囲に降り、1本ごとに{0}%のダメージ。", "水槍灑落四周，每支造成{0}%傷害。"), 3, 2, 4, 5, 10, (0.5, 0, 0), "lances"),
    (("어부의 그물", "Fisher's Net", "漁師の網", "漁夫之網"),
     ("앞의 적을 그물로 끌어모아 {0}% 피해를 준다.", "Hauls foes together in a net for {0}% damage.", "前方の敵を網で引き寄せ、{0}%のダメージ。",
      "用漁網將前方敵人拉到一處，造成{0}%傷害。"), 4, 2, 4, 1, 15, (0.8, 0, 0), "net"),
    (("고요한 물길", "Still Water Road", "静かな水の道", "靜水之路"),
     ("화면 가득 물길이 열려 {0}% 피해를 준다.", "A road of still water opens everywhere: {0}% damage.", "画面いっぱいに水の道が開き、{0}%のダメージ。",
      "水路佈滿全場，造成{0}%傷害。"), 5, 2, EVERYWHERE, 1, 30, (1, 0, 0), "stream"),
    (("분필 동그라미", "Chalk Circle", "白墨の円", "粉筆圓陣"),
     ("빛의 원이 따라다니며 {0}% 피해를 준다.", "A circle of light follows you for {0}% damage.", "光の円が付き従い、{0}%のダメージ。",
      "光之圓陣隨你而行，造成{0}%傷害。"), 2, 3, 3.5, 1, 10, (1, 0.3, 1.5), "chalk"),
    (("심판의 종", "Bell of Verdict", "裁きの鐘", "審判之鐘"),
     ("종소리가 내리꽂혀 {0}% 피해를 준다.", "A bell tolls down on foes for {0}% damage.", "鐘の音が降り注ぎ、{0}%のダメージ。",
      "鐘聲傾瀉而下，造成{0}%傷害。"), 3, 3, 3.5, 1, 12, (1, 0.3, 1.5), "verdict"),
    (("빛의 뜰", "Garden of Light", "光の庭", "光之庭"),
     ("적을 빛의 한가운데로 끌어당겨 {0}% 피해를 준다.", "Draws foes into the light for {0}% damage.", "敵を光の中心へ引き込み、{0}%のダメージ。",
      "將敵人拉入光芒中心，造成{0}%傷害。"), 4, 3, 4, 1, 20, (0.7, 0, 0), "bloom"),
    (("등불 천사", "Lamp Seraph", "灯の天使", "燈火天使"),
     ("천사가 내려와 {0}% 피해를 준다.", "A seraph descends for {0}% damage.", "天使が舞い降り、{0}%のダメージ。", "天使降臨，造成{0}%傷害。"),
     5, 3, 5, 1, 20, (1.2, 0, 0), "seraph"),
    (("그림자 사슬", "Shadow Chain", "影の鎖", "暗影鎖鏈"),
     ("검은 번개가 적에서 적으로 튀어 {0}% 피해를 준다.", "Dark bolts leap from foe to foe for {0}% damage.", "黒い稲妻が敵から敵へ跳び、{0}%のダメージ。",
      "黑色閃電在敵人間跳躍，造成{0}%傷害。"), 2, 4, 4, 1, 5, (0.8, 0, 0), "links"),
    (("밤의 구렁이", "Night Serpent", "夜の大蛇", "夜之巨蛇"),
     ("어둠의 뱀이 지나가며 {0}% 피해를 준다.", "A serpent of night passes through for {0}% damage.", "闇の蛇が通り過ぎ、{0}%のダメージ。",
      "暗夜巨蛇掠過，造成{0}%傷害。"), 3, 4, 3.5, 1, 12, (1, 0.3, 1.5), "serpent"),
    (("월식 기사", "Eclipse Knight", "月蝕の騎士", "月蝕騎士"),
     ("검은 기사가 곁에서 싸우며 {0}% 피해를 준다.", "A dark knight fights at your side for {0}% damage.", "黒騎士が傍らで戦い、{0}%のダメージ。",
      "黑騎士在身旁作戰，造成{0}%傷害。"), 4, 4, 3.5, 1, 15, (0.7, 0.3, 1.5), "knight"),
    (("땅거미 창", "Dusk Spears", "夕闇の槍", "暮色之槍"),
     ("창이 한 적에게 쏟아져 하나마다 {0}% 피해를 준다.", "Spears rain on one foe, {0}% damage each.", "槍が1体に降り注ぎ、1本ごとに{0}%のダメージ。",
      "長槍如雨射向一名敵人，每支造成{0}%傷害。"), 5, 4, 6, 6, 1, (0.8, 0, 0), "spears"),
    (("천 개의 등불", "Thousand Lamps", "千の灯火", "千盞燈火"),
     ("모든 등불이 한꺼번에 켜져 {0}% 피해를 준다.", "Every lamp lights at once: {0}% damage everywhere.", "すべての灯が一斉にともり、{0}%のダメージ。",
      "萬燈齊明，造成{0}%傷害。"), 6, NO_ELEMENT, EVERYWHERE, 1, 40, (1, 0.3, 1.5), "manyLamps"),
    (("동이 트다", "Daybreak", "夜明け", "破曉"),
     ("새벽이 화면을 가르며 {0}% 피해를 준다.", "Dawn cuts across the sky for {0}% damage.", "暁が空を裂き、{0}%のダメージ。", "黎明劃破天際，造成{0}%傷害。"),
     6, NO_ELEMENT, EVERYWHERE, 1, 40, (1, 0.3, 1.5), "dawn"),
]

# Skills of great equipment: id, the piece that opens it, name, description,
# stat and value or none for one that is cast, icon.
GIFTS = [
    (20101, 1036, ("첫 불빛의 걸음", "First Steps", "初灯の歩み", "初光之步"),
     ("손이 가벼워져 더 빨리 휘두른다.", "Light hands: you strike faster.", "手が軽くなり、攻撃が速くなる。", "雙手輕盈，揮擊更快。"),
     (Stat.AttackSpeed_Per, 0.15), "quick"),
    (20102, 1037, ("꺼지지 않는 불씨", "Undying Ember", "消えない火種", "不滅餘燼"),
     ("보스에게 주는 피해가 커진다.", "Bosses take more damage.", "ボスへのダメージが増える。", "對首領造成的傷害提高。"),
     (Stat.BossMonsterDamage_Per, 0.3), "ember"),
    (20103, 1038, ("달의 인력", "Pull of the Moon", "月の引力", "月之引力"),
     ("쉬고 있는 스킬 하나를 곧바로 깨운다.", "Wakes one resting skill at once.", "休んでいるスキルを1つ、すぐに目覚めさせる。", "立即喚醒一個冷卻中的技能。"),
     None, "moonPull"),
    (20104, 1039, ("종탑의 벼락", "Belfry Thunder", "鐘楼の雷", "鐘樓雷鳴"),
     ("가까운 곳에 벼락이 떨어져 {0}% 피해를 준다.", "Thunder strikes nearby for {0}% damage.", "近くに雷が落ち、{0}%のダメージ。",
      "雷霆落在附近，造成{0}%傷害。"), None, "thunder"),
    (20105, 1040, ("해의 파문", "Sun Ripples", "日の波紋", "日之漣漪"),
     ("둘레로 햇살이 퍼져 {0}% 피해를 준다.", "Sunlight spreads around you for {0}% damage.", "周囲へ陽光が広がり、{0}%のダメージ。",
      "陽光向四周擴散，造成{0}%傷害。"), None, "sunRipples"),
    (20106, 1041, ("넓은 베기", "Wide Cut", "広い一閃", "橫掃"),
     ("한 번에 더 많은 적을 벤다.", "Every blow reaches three more foes.", "一振りで3体多く斬る。", "每次揮擊多命中三名敵人。"), (Stat.TargetNumber, 3),
     "sweep"),
    (20107, 1042, ("영원한 등불", "Everlasting Light", "永遠の灯", "永恆燈火"),
     ("모든 스킬의 피해가 커진다.", "All your skills hit harder.", "すべてのスキルのダメージが増える。", "所有技能的傷害提高。"),
     (Stat.SkillAttackDamage_Per, 0.5), "brightLamp"),
    (20201, 2036, ("따뜻한 앞섶", "Warm Pockets", "温かな懐", "溫暖衣襟"),
     ("체력이 더 빨리 돌아온다.", "Your health returns faster.", "体力の回復が早くなる。", "生命恢復加快。"), (Stat.HpRecovery_Per, 1), "warmth"),
    (20202, 2037, ("밤길 장사", "Night Trade", "夜道の商い", "夜路生意"),
     ("골드를 더 얻는다.", "You earn more gold.", "得られるゴールドが増える。", "獲得更多金幣。"), (Stat.GoldGain_Per, 0.3), "coins"),
    (20203, 2038, ("마지막 문턱", "Last Threshold", "最後の敷居", "最後門檻"),
     ("쓰러질 피해를 받으면 잠시 무적이 된다.", "When you would fall, nothing can touch you for a while.",
      "倒れるほどの傷を受けると、しばし無敵になる。", "受到致命傷害時，短時間內無敵。"), None, "lightGate"),
    (20204, 2039, ("천 개의 가르침", "Thousand Lessons", "千の教え", "千般教誨"),
     ("경험치를 더 얻는다.", "You gain more experience.", "得られる経験値が増える。", "獲得更多經驗。"), (Stat.ExpGain_Per, 0.3), "sageBook"),
    (20205, 2040, ("유리 벽", "Glass Wall", "硝子の壁", "琉璃之牆"),
     ("받는 피해가 줄어든다.", "You take less damage.", "受けるダメージが減る。", "受到的傷害降低。"), (Stat.DamageReduce_Per, 0.15),
     "glassGuard"),
    (20206, 2041, ("은하의 주머니", "Galaxy Pocket", "銀河の袋", "銀河口袋"),
     ("물건을 더 자주 얻는다.", "Foes drop things more often.", "敵が物を落としやすくなる。", "更容易獲得掉落物。"), (Stat.ItemGain_Per, 0.1),
     "starPouch"),
    (20207, 2042, ("하늘지기의 열정", "Skykeeper's Zeal", "空守りの情熱", "守天者的熱忱"),
     ("점화가 더 빨리 돌아온다.", "Your blaze returns sooner.", "点火が早くたまる。", "燃燈更快恢復。"), (Stat.FeverCooltimeReduce_Per, 0.2),
     "torch"),
    (20111, 1035, ("별빛 조준", "Starlit Aim", "星の狙い", "星光瞄準"),
     ("보스에게 주는 피해가 커진다.", "Bosses take more damage.", "ボスへのダメージが増える。", "對首領造成的傷害提高。"),
     (Stat.BossMonsterDamage_Per, 0.15), "target"),
    (20211, 2035, ("성운의 숨결", "Nebula Breath", "星雲の息", "星雲之息"),
     ("체력이 더 빨리 돌아온다.", "Your health returns faster.", "体力の回復が早くなる。", "生命恢復加快。"), (Stat.HpRecovery_Per, 0.5),
     "breath"),
]
GIFT_POWER = {20103: (0, 20, 1, 1), 20104: (15, 8, 4, 10), 20105: (12, 10, 4, 20),
              20203: (0, 120, 1, 1)}  # hit, cool-down, reach, targets

# Partner skills: id, partner, name, description, first hit and growth a level, cool-down, reach, targets, icon.
COMPANIONS = [
    (20301, 50501, ("불새의 강하", "Firebird Dive", "火の鳥の急降下", "火鳥俯衝"),
     ("가장 가까운 적들에게 내리꽂혀 {0}% 피해를 나누어 준다.", "Dives on the nearest foes, sharing {0}% damage.",
      "近くの敵へ急降下し、合わせて{0}%のダメージ。", "俯衝最近的敵人，共造成{0}%傷害。"), (25, 0.25), 12, 6, 5, "fireFeather"),
    (20302, 50502, ("비늘가루 폭풍", "Scale Storm", "鱗粉の嵐", "鱗粉風暴"),
     ("적의 발밑에 비늘가루를 일으켜 {0}% 피해를 준다.", "Whirls scale dust under a foe for {0}% damage.", "敵の足元に鱗粉を巻き上げ、{0}%のダメージ。",
      "在敵人腳下捲起鱗粉，造成{0}%傷害。"), (15, 0.15), 10, 6, 10, "scales"),
    (20303, 50503, ("등불사슴의 숨", "Breath of the Deer", "灯鹿の息吹", "燈鹿吐息"),
     ("등불지기의 체력을 채운다. ({0}%)", "Heals the Lampwright. ({0}%)", "灯守りの体力を{0}%回復する。", "治療掌燈人（{0}%）。"), (0.2, 0.001),
     20, 20, 1, "kindHeart"),
    (20304, 50504, ("어스름의 표식", "Mark of Dusk", "宵闇の印", "暮影印記"),
     ("적에게 표식을 남겨 받는 피해를 {0}%로 키운다.", "Marked foes take {0}% damage for a while.", "印を付けた敵が受けるダメージを、しばらく{0}%にする。",
      "被標記的敵人受到{0}%傷害。"), (1.3, 0.003), 25, 8, 3, "duskMark"),
]

COLUMNS = ["Data_Id", "TextCode_Name", "TextCode_Desc", "Awakening_Level", "Skill_Type", "Skill_Lab_Type",
           "Skill_Grade", "HaveStat_Id", "HaveStat_Value",
           "HaveStat_Upgrade_Value", "LevelUp_Item_Id", "LevelUp_Item_Value", "LevelUp_Item_Increase_Value"]
COLUMNS += [f"SkillDamage_{part}{end}" for part in (1, 2, 3) for end in ("", "_Value", "_Increase_Value")]
COLUMNS += ["Skill_Range", "Skill_Hits", "Max_Hits", "CoolTime", "Mana_Cost", "Decomposition_Goods_Id", "Decomposition",
            "Icon", "Max_Level",
            "Max_Awakening_Level", "Open_Item_Id", "Stat_Damage_Id"]
DEFAULTS = dict.fromkeys(COLUMNS[3:], 0) | {"Skill_Lab_Type": NO_ELEMENT, "Skill_Hits": 1, "Max_Hits": 1,
                                            "Decomposition_Goods_Id": Goods.SkillDeposition, "Decomposition": 1}


def build(game):
    table = game.chart("SkillChart", COLUMNS, DEFAULTS)
    strikes(table)
    gifts(table)
    companions(table)
    text("Skill_Desc_20051", "적이 멀면 단숨에 달려간다.", "Rushes to a foe that is far away.", "遠い敵へ一気に駆け寄る。", "瞬間衝向遠處的敵人。")
    table.add(Data_Id=DASH, TextCode_Name=named("Skill", DASH, ("질주", "Dash", "疾走", "疾馳")),
              TextCode_Desc="Skill_Desc_20051", Skill_Type=PASSIVE,
              Skill_Grade=1, Skill_Range=10, CoolTime=4, Icon=graded("Icon_Skill_20051", "strides", 1))


def circles(awakening):
    """Of the Shadow Chain: one more at the second and fourth awakening. Three bolts leap from each."""
    return 1 + awakening // 2


def times(number, awakening):
    """How often a skill strikes the same foe, if its text tells the whole damage and not that of each blow."""
    if number == 20013:
        return 3 * circles(awakening)
    return 2 if number in (20007, 20008) or (number, awakening) == (20011, 4) else 1


def hits(weights, blow, often=1):
    """The three parts of a skill's damage; each grows by a fiftieth a level."""
    cells = {}
    for part, weight in enumerate(weights, 1):
        value = blow * weight
        cells |= {f"SkillDamage_{part}": often if weight else 0, f"SkillDamage_{part}_Value": round(value, 4),
                  f"SkillDamage_{part}_Increase_Value": round(value / 50, 5)}
    return cells


def strikes(table):
    growth = multiplier("skill", STAGES) - 1
    total = sum(strike[2] for strike in STRIKES)
    for place, (names, lines, grade, element, reach, blades, targets, weights, look) in enumerate(STRIKES):
        number = 20001 + place
        name, line = named("Skill", number, names), text(f"Skill_Desc_{number}", *lines)
        icon = picture(f"Icon_Skill_{number}", look, COLOURS[element])
        blow, rest, mana = POWER[grade]
        kept = growth * grade / total
        for awakening in range(5):
            table.add(
                Data_Id=number, TextCode_Name=name, TextCode_Desc=line, Awakening_Level=awakening, Skill_Type=ACTIVE,
                Skill_Lab_Type=element, Skill_Grade=grade,
                HaveStat_Id=Stat.SkillAttackDamage_Per, HaveStat_Value=round(kept / 5, 5),
                HaveStat_Upgrade_Value=round(kept * 0.8 / 300, 7),
                LevelUp_Item_Id=STONES[element], LevelUp_Item_Value=5 * grade, LevelUp_Item_Increase_Value=0.5 * grade,
                **hits(weights, blow * (1 + 0.25 * awakening), times(number, awakening)), Skill_Range=reach,
                # A blade more at each awakening.
                Skill_Hits=circles(awakening) if number == 20013 else blades + awakening if blades > 1 else 1,
                Max_Hits=targets if targets == 1 else targets + awakening,
                CoolTime=round(rest * (1 - 0.04 * awakening), 2), Mana_Cost=mana,
                Decomposition=2 ** (grade - 1),
                Icon=icon, Max_Level=300, Max_Awakening_Level=4, Stat_Damage_Id=601 + place if place < 16 else 0)


def gifts(table):
    for number, piece, names, lines, stat, look in GIFTS:
        grade = 5 if number in (20111, 20211) else 6
        blow, rest, reach, targets = GIFT_POWER.get(number, (0, 0, 0, 1))
        cells = {"HaveStat_Id": stat[0], "HaveStat_Value": stat[1]} if stat else hits((1 if blow else 0, 0, 0), blow)
        table.add(Data_Id=number, TextCode_Name=named("Skill", number, names),
                  TextCode_Desc=text(f"Skill_Desc_{number}", *lines), Skill_Type=PASSIVE,
                  Skill_Grade=grade, Skill_Range=reach, Max_Hits=targets, CoolTime=rest,
                  Icon=graded(f"Icon_Skill_{number}", look, grade), Open_Item_Id=piece, **cells)


def companions(table):
    for number, partner, names, lines, (blow, growth), rest, reach, targets, look in COMPANIONS:
        table.add(Data_Id=number, TextCode_Name=named("Skill", number, names),
                  TextCode_Desc=text(f"Skill_Desc_{number}", *lines), Skill_Type=PARTNER,
                  Skill_Grade=6, SkillDamage_1=1, SkillDamage_1_Value=blow, SkillDamage_1_Increase_Value=growth,
                  Skill_Range=reach, Max_Hits=targets,
                  CoolTime=rest, Icon=graded(f"Icon_Skill_{number}", look, 6), Open_Item_Id=partner)
