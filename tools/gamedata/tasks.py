"""What quests and missions ask for: one sentence for each action that the program counts, filled with the goal."""

import contents
from curve import STAGES_PER_WORLD
from texts import known, text

ETC, AUTO, KILL, LEVEL, UPGRADE, BOSS, STAGE, EQUIP, BLESSING, SUMMON, CLEAR, GEAR = range(12)
SKILL_LEVEL, GEAR_AWAKENING, SKILL_AWAKENING, EQUIP_SKILL = range(12, 16)
MENU, MERGE, MISSION, PLAY, ENTER, GAIN, USE, POINTS, ACCESS, SPEND = range(16, 26)

SENTENCES = {
    (ETC, 3): ("'분필 동그라미' 각성하기", "Awaken Chalk Circle", "「白墨の円」を覚醒する", "觉醒“粉笔圆阵”"),
    (ETC, 4): ("남는 기술 {n}개 분해하기", "Break down {n} spare skill{s}", "余った技を{n}個分解する", "分解{n}个多余技能"),
    (ETC, 7): ("길드 출석하기", "Attend your guild", "ギルドに出席する", "公会签到"),
    (ETC, 8): ("축제 주사위 {n}개 쓰기", "Use {n} Festival Dice", "祭りの賽子を{n}個使う", "使用{n}个节日骰子"),
    (AUTO, 1): ("질주 익히기: 질주 단추 누르기", "Learn to dash: press the dash button", "疾走を覚える：疾走ボタンを押す", "学会疾驰：按下疾驰按钮"),
    (AUTO, 2): ("자동 기술 켜기", "Switch automatic skills on", "自動スキルをオンにする", "开启自动技能"),
    (KILL, 1): ("적 {n}마리 물리치기", "Defeat {n} foe{s}", "敵を{n}体倒す", "击败{n}个敌人"),
    (LEVEL, 1): ("레벨 {n} 되기", "Reach level {n}", "レベル{n}になる", "达到{n}级"),
    (UPGRADE, 1): ("공격력 {n}번 강화하기", "Raise your attack {times}", "攻撃力を{n}回強化する", "强化攻击力{n}次"),
    (BOSS, 1): ("우두머리 {n}번 쓰러뜨리기", "Beat {n} stage boss{es}", "ボスを{n}回倒す", "击败首领{n}次"),
    (STAGE, 1): ("{stage} 지나기", "Clear stage {stage}", "ステージ{stage}を越える", "通过关卡{stage}"),
    (EQUIP, 1): ("무기 들기", "Equip a weapon", "武器を装備する", "装备一件武器"),
    (EQUIP, 2): ("방어구 입기", "Put on some armour", "防具を身に着ける", "穿上一件防具"),
    (EQUIP, 3): ("한 벌 의상 갖추어 입기", "Wear a suit", "装いを身に着ける", "穿上一套套装"),
    (BLESSING, 1): ("광고 축복 {n}번 받기", "Receive {n} advertisement blessing{s}", "広告の祝福を{n}回受ける", "获得{n}次广告祝福"),
    (SUMMON, 1): ("무기 {n}번 소환하기", "Summon {n} weapon{s}", "武器を{n}回召喚する", "召唤武器{n}次"),
    (SUMMON, 2): ("방어구 {n}번 소환하기", "Summon {n} piece{s} of armour", "防具を{n}回召喚する", "召唤防具{n}次"),
    (SUMMON, 3): ("기술 {n}번 소환하기", "Summon {n} skill{s}", "技を{n}回召喚する", "召唤技能{n}次"),
    (SUMMON, 4): ("장비 {n}번 소환하기", "Summon {n} piece{s} of equipment", "装備を{n}回召喚する", "召唤装备{n}次"),
    (SUMMON, 5): ("무엇이든 {n}번 소환하기", "Summon anything {times}", "何でも{n}回召喚する", "进行任意召唤{n}次"),
    (SUMMON, 6): ("길동무 {n}번 소환하기", "Summon {n} partner{s}", "仲間を{n}回召喚する", "召唤伙伴{n}次"),
    (GEAR, 1): ("무기 {n}번 강화하기", "Enhance weapons {times}", "武器を{n}回強化する", "强化武器{n}次"),
    (GEAR, 2): ("방어구 {n}번 강화하기", "Enhance armour {times}", "防具を{n}回強化する", "强化防具{n}次"),
    (GEAR, 3): ("한 벌 의상 {n}번 강화하기", "Enhance suits {times}", "装いを{n}回強化する", "强化套装{n}次"),
    (GEAR, 4): ("날개 {n}번 강화하기", "Enhance wings {times}", "翼を{n}回強化する", "强化翅膀{n}次"),
    (SKILL_LEVEL, 1): ("기술 {n}번 강화하기", "Enhance skills {times}", "技を{n}回強化する", "强化技能{n}次"),
    (GEAR_AWAKENING, 1): ("무기 각성하기", "Awaken a weapon", "武器を覚醒する", "觉醒一件武器"),
    (GEAR_AWAKENING, 2): ("방어구 각성하기", "Awaken a piece of armour", "防具を覚醒する", "觉醒一件防具"),
    (EQUIP_SKILL, 1): ("기술 칸에 기술 넣기", "Put a skill into a slot", "技をスロットに入れる", "将技能放入技能栏"),
    (MERGE, 1): ("무기 {n}번 합치기", "Merge weapons {times}", "武器を{n}回合成する", "合成武器{n}次"),
    (MERGE, 2): ("방어구 {n}번 합치기", "Merge armour {times}", "防具を{n}回合成する", "合成防具{n}次"),
    (MISSION, 1): ("일일 임무 {n}개 마치기", "Finish {n} daily mission{s}", "デイリー任務を{n}個終える", "完成{n}个每日任务"),
    (MISSION, 2): ("주간 임무 {n}개 마치기", "Finish {n} weekly mission{s}", "ウィークリー任務を{n}個終える", "完成{n}个每周任务"),
    (PLAY, 1): ("{minutes}분 함께 걷기", "Play for {minutes} minutes", "{minutes}分遊ぶ", "游玩{minutes}分钟"),
    (PLAY, 2): ("{minutes}분 함께 걷기", "Play for {minutes} minutes", "{minutes}分遊ぶ", "游玩{minutes}分钟"),
    (ENTER, 0): ("던전이나 탑에 {n}번 들어가기", "Enter any content {times}", "いずれかのコンテンツに{n}回挑む", "进入任意副本{n}次"),
    (POINTS, 1): ("능력점 {n}점 나누어 쓰기", "Spend {n} stat point{s}", "能力点を{n}点振る", "分配{n}点能力点"),
    (SPEND, 2): ("보석 {n}개 쓰기", "Spend {n} jewel{s}", "ジュエルを{n}個使う", "消费{n}个宝石"),
}
MENUS = {1: ("상점", "the shop", "ショップ", "商店"), 3: ("임무", "your missions", "任務", "任务"),
         5: ("패스", "the passes", "パス", "通行证"),
         6: ("순위", "the rankings", "ランキング", "排行榜"), 7: ("스테이지", "the stage map", "ステージ", "关卡"),
         8: ("출석", "attendance", "出席", "签到"),
         9: ("선물", "your gifts", "ギフト", "礼物"), 10: ("옷방", "the dressing room", "衣装部屋", "更衣室"),
         11: ("도감", "the collections", "図鑑", "图鉴")}
for menu, (ko, en, ja, zh) in MENUS.items():
    SENTENCES[(MENU, menu)] = (f"{ko} 열어 보기", f"Open {en}", f"{ja}を開く", f"打开{zh}")
for content in contents.ALL:
    ko, en, ja, zh = content.name
    SENTENCES[(ENTER, content.dungeon)] = (f"'{ko}' {{n}}번 들어가기", f"Enter {en} {{times}}", f"「{ja}」に{{n}}回挑む",
                                           f"进入“{zh}”{{n}}次")
    SENTENCES[(CLEAR, content.dungeon)] = (f"'{ko}' {{n}}단계 넘기", f"Clear step {{n}} of {en}", f"「{ja}」の{{n}}段階を越える",
                                           f"通过“{zh}”第{{n}}层")


def stage_name(stage):
    return f"{(stage - 1) // STAGES_PER_WORLD + 1}-{(stage - 1) % STAGES_PER_WORLD + 1}"


def task(action, target, goal):
    """The key of the sentence for this goal. The same goal shares one text wherever it is asked."""
    key = f"Task_{action}_{target}_{goal}"
    if not known(key):
        filled = dict(n=f"{goal:,}", stage=stage_name(goal) if action == STAGE else "", minutes=goal // 60,
                      s="s" if goal != 1 else "",
                      es="es" if goal != 1 else "", times={1: "once", 2: "twice"}.get(goal, f"{goal:,} times"))
        text(key, *(sentence.format(**filled) for sentence in SENTENCES[(action, target)]))
    return key
