"""What quests and missions ask for: one sentence for each action that the program counts, filled with the goal."""

import contents
from curve import STAGES_PER_WORLD
from texts import known, text

ETC, AUTO, KILL, LEVEL, UPGRADE, BOSS, STAGE, EQUIP, BLESSING, SUMMON, CLEAR, GEAR = range(12)
SKILL_LEVEL, GEAR_AWAKENING, SKILL_AWAKENING, EQUIP_SKILL = range(12, 16)
MENU, MERGE, MISSION, PLAY, ENTER, GAIN, USE, POINTS, ACCESS, SPEND = range(16, 26)

SENTENCES = {
    (ETC, 3): ("‘분필 동그라미’ 각성하기", "Awaken Chalk Circle", "「白墨の円」を覚醒する", "覺醒「粉筆圓陣」"),
    (ETC, 4): ("남는 스킬을 분해해 스킬의 재 {n}개 얻기", "Gain {n} Skill Ash from spare skills",
               "余ったスキルを分解し、スキルの灰を{n}個得る", "分解多餘技能，獲得{n}個技能灰燼"),
    (ETC, 7): ("길드 출석하기", "Check in at your guild", "ギルドで出席する", "公會簽到"),
    (ETC, 8): ("축제 주사위 {n}개 쓰기", "Use {n} Festival Dice", "祭りのダイスを{n}個使う", "使用{n}顆慶典骰子"),
    (AUTO, 1): ("질주 익히기: 질주 버튼 누르기", "Learn to dash: press the dash button", "疾走を覚える：疾走ボタンを押す", "學會疾馳：按下疾馳按鈕"),
    (AUTO, 2): ("자동 스킬 켜기", "Switch automatic skills on", "自動スキルをオンにする", "開啟自動技能"),
    (KILL, 1): ("적 {n}마리 물리치기", "Defeat {n} foe{s}", "敵を{n}体倒す", "擊敗{n}個敵人"),
    (LEVEL, 1): ("레벨 {n} 올리기", "Gain {n} level{s}", "レベルを{n}上げる", "提升{n}級"),
    (UPGRADE, 1): ("공격력 {n}번 강화하기", "Raise your attack {times}", "攻撃力を{n}回強化する", "強化攻擊力{n}次"),
    (BOSS, 1): ("보스 {n}번 쓰러뜨리기", "Beat {bosses}", "ボスを{n}回倒す", "擊敗關卡首領{n}次"),
    (STAGE, 1): ("{stage} 돌파하기 ({n}번째\u00a0등불)", "Clear stage {stage} (lamp\u00a0{n})", "ステージ{stage}を越える（{n}番目の灯）",
                 "通過關卡{stage}（第{n}盞燈）"),
    (EQUIP, 1): ("무기 들기", "Equip a weapon", "武器を装備する", "裝備一件武器"),
    (EQUIP, 2): ("방어구 입기", "Put on some armour", "防具を身に着ける", "穿上一件防具"),
    (EQUIP, 3): ("한 벌 의상 갖추어 입기", "Wear a suit", "装いを身に着ける", "穿上一套套裝"),
    (BLESSING, 1): ("광고 축복 {n}번 받기", "Light a blessing {times}", "広告の祝福を{n}回受ける", "獲得{n}次廣告祝福"),
    (SUMMON, 1): ("무기 {n}번 소환하기", "Summon {n} weapon{s}", "武器を{n}回召喚する", "召喚武器{n}次"),
    (SUMMON, 2): ("방어구 {n}번 소환하기", "Summon {n} piece{s} of armour", "防具を{n}回召喚する", "召喚防具{n}次"),
    (SUMMON, 3): ("스킬 {n}번 소환하기", "Summon {n} skill{s}", "スキルを{n}回召喚する", "召喚技能{n}次"),
    (SUMMON, 4): ("장비 {n}번 소환하기", "Summon {n} piece{s} of equipment", "装備を{n}回召喚する", "召喚裝備{n}次"),
    (SUMMON, 5): ("무기, 방어구, 스킬, 동료, 발굴품 {n}번 소환하기", "Summon weapons, armour, skills, companions or finds {times}",
                  "武器・防具・スキル・仲間・発掘品を{n}回召喚する", "召喚武器、防具、技能、夥伴或發掘品{n}次"),
    (SUMMON, 6): ("동료 {n}번 소환하기", "Summon {n} companion{s}", "仲間を{n}回召喚する", "召喚夥伴{n}次"),
    (GEAR, 1): ("무기 {n}번 강화하기", "Enhance weapons {times}", "武器を{n}回強化する", "強化武器{n}次"),
    (GEAR, 2): ("방어구 {n}번 강화하기", "Enhance armour {times}", "防具を{n}回強化する", "強化防具{n}次"),
    (GEAR, 3): ("한 벌 의상 {n}번 강화하기", "Enhance suits {times}", "装いを{n}回強化する", "強化套裝{n}次"),
    (GEAR, 4): ("날개 {n}번 강화하기", "Enhance wings {times}", "翼を{n}回強化する", "強化翅膀{n}次"),
    (SKILL_LEVEL, 1): ("스킬 {n}번 강화하기", "Enhance skills {times}", "スキルを{n}回強化する", "強化技能{n}次"),
    (GEAR_AWAKENING, 1): ("무기 각성하기", "Awaken a weapon", "武器を覚醒する", "覺醒一件武器"),
    (GEAR_AWAKENING, 2): ("방어구 각성하기", "Awaken a piece of armour", "防具を覚醒する", "覺醒一件防具"),
    (EQUIP_SKILL, 1): ("스킬 칸에 스킬 넣기", "Put a skill into a slot", "スキルを枠に入れる", "將技能放入技能欄"),
    (MERGE, 1): ("무기 {n}번 합성하기", "Merge weapons {times}", "武器を{n}回合成する", "合成武器{n}次"),
    (MERGE, 2): ("방어구 {n}번 합성하기", "Merge armour {times}", "防具を{n}回合成する", "合成防具{n}次"),
    (MISSION, 1): ("일일 임무 {n}개 마치기", "Finish {n} daily mission{s}", "毎日の任務を{n}個達成する", "完成{n}個每日任務"),
    (MISSION, 2): ("주간 임무 {n}개 마치기", "Finish {n} weekly mission{s}", "毎週の任務を{n}個達成する", "完成{n}個每週任務"),
    (PLAY, 1): ("{minutes}분 플레이하기", "Play for {minutes} minutes", "{minutes}分遊ぶ", "遊玩{minutes}分鐘"),
    (PLAY, 2): ("{minutes}분 플레이하기", "Play for {minutes} minutes", "{minutes}分遊ぶ", "遊玩{minutes}分鐘"),
    (ENTER, 0): ("어떤 모험에서든 {n}번 이기기", "Win in any venture {times}", "いずれかの冒険で{n}回勝つ", "在任意冒險中獲勝{n}次"),
    (POINTS, 1): ("능력 포인트 {n}개 쓰기", "Spend {n} stat point{s}", "能力ポイントを{n}振る", "分配{n}點能力點"),
    (POINTS, 5): ("심지지기 칭호 얻기", "Become a Wick Keeper", "「灯心番」になる", "成為守芯人"),
    (POINTS, 2): ("섬광 포인트 {n}개 쓰기", "Spend {n} flare point{s}", "閃光ポイントを{n}振る", "分配{n}點閃光點"),
    (USE, 1): ("각성 주사위 굴리기", "Roll the awakening dice", "覚醒のダイスを振る", "擲出覺醒骰子"),
    (SPEND, 2): ("보석 {n}개 쓰기", "Spend {n} jewel{s}", "ジュエルを{n}個使う", "消耗{n}顆寶石"),
}
MENUS = {1: ("상점", "the shop", "ショップ", "商店"), 3: ("임무", "your missions", "任務", "任務"),
         5: ("패스", "the passes", "パス", "通行證"),
         6: ("순위", "the rankings", "ランキング", "排行榜"), 7: ("지도", "the map", "地図", "地圖"),
         8: ("출석", "check-in", "ログインボーナス", "簽到"),
         9: ("선물", "your gifts", "贈り物", "禮物"), 10: ("옷장", "the wardrobe", "衣装室", "衣櫃"),
         11: ("도감", "your collection", "図鑑", "圖鑑")}
for menu, (ko, en, ja, zh) in MENUS.items():
    SENTENCES[(MENU, menu)] = (f"{ko} 열어 보기", f"Open {en}", f"{ja}を開く", f"打開{zh}")
# These count however they end, all others only when they are won.
HOWEVER_THEY_END = (contents.CREATOR, contents.WORLD_BOSS, contents.ATLAS, contents.ACCESSORY, contents.GUILD_DPS)
for content in contents.ALL:
    ko, _, ja, zh = content.name
    if content in HOWEVER_THEY_END:
        SENTENCES[(ENTER, content.dungeon)] = (f"‘{ko}’{content.to} {{n}}번 도전하기", f"Take on {content.called} {{times}}",
                                               f"「{ja}」に{{n}}回挑む", f"挑戰「{zh}」{{n}}次")
    else:
        where = "on" if content is contents.UNDERWORLD else "at"
        SENTENCES[(ENTER, content.dungeon)] = (f"‘{ko}’에서 {{n}}번 이기기", f"Win {where} {content.called} {{times}}",
                                               f"「{ja}」で{{n}}回勝つ", f"在「{zh}」獲勝{{n}}次")
    SENTENCES[(CLEAR, content.dungeon)] = (f"‘{ko}’ {{n}}층 돌파하기", f"Clear floor {{n}} of {content.called}",
                                           f"「{ja}」の{{n}}階を突破する", f"通過「{zh}」第{{n}}層")


def stage_name(stage):
    return f"{(stage - 1) // STAGES_PER_WORLD + 1}-{(stage - 1) % STAGES_PER_WORLD + 1}"


def task(action, target, goal):
    """The key of the sentence for this goal. The same goal shares one text wherever it is asked."""
    key = f"Task_{action}_{target}_{goal}"
    if not known(key):
        filled = dict(n=f"{goal:,}", stage=stage_name(goal) if action == STAGE else "", minutes=goal // 60,
                      s="s" if goal != 1 else "",
                      bosses=f"{goal:,} stage bosses" if goal != 1 else "a stage boss",
                      times={1: "once", 2: "twice"}.get(goal, f"{goal:,} times"))
        text(key, *(sentence.format(**filled) for sentence in SENTENCES[(action, target)]))
    return key
