"""StatChart: every stat kind, its name, and the value that every fighter starts from."""

import curve
from areas.skills import STRIKES
from setting import PLANET_NAMES
from stats import Stat
from texts import text

# Names in Korean, English, Japanese and Chinese. "+" joins the name of a planet.
NAMES = {
    "Attack": ("공격력", "Attack", "攻撃力", "攻擊力"),
    "Attack_Per": ("공격력 증폭", "Attack Boost", "攻撃力アップ", "攻擊力增幅"),
    "Mana": ("마나", "Mana", "マナ", "法力"),
    "Mana_Per": ("마나 증폭", "Mana Boost", "マナアップ", "法力增幅"),
    "ManaRecovery": ("마나 회복", "Mana Recovery", "マナ回復", "法力恢復"),
    "ManaRecovery_Per": ("마나 회복 증폭", "Mana Recovery Boost", "マナ回復アップ", "法力恢復增幅"),
    "AttackSpeed": ("공격 속도", "Attack Speed", "攻撃速度", "攻擊速度"),
    "AttackSpeed_Per": ("공격 속도 증폭", "Attack Speed Boost", "攻撃速度アップ", "攻擊速度增幅"),
    "MoveSpeed": ("이동 속도", "Move Speed", "移動速度", "移動速度"),
    "MoveSpeed_Per": ("이동 속도 증폭", "Move Speed Boost", "移動速度アップ", "移動速度增幅"),
    "CriticalDamage_Per": ("치명타 피해", "Critical Damage", "会心ダメージ", "暴擊傷害"),
    "VorqriticalRate_Per": ("섬광 치명타 확률", "Flare Critical Chance", "閃光会心率", "閃光暴擊率"),
    "VorqriticalDamage_Per": ("섬광 치명타 피해", "Flare Critical Damage", "閃光会心ダメージ", "閃光暴擊傷害"),
    "NormalMonsterDamage_Per": ("일반 몬스터 피해", "Damage to Monsters", "モンスターへのダメージ", "對普通怪物傷害"),
    "BossMonsterDamage_Per": ("보스 피해", "Damage to Bosses", "ボスへのダメージ", "對首領傷害"),
    "NormalAttackDamage_Per": ("일반 공격 피해", "Plain Attack Damage", "通常攻撃ダメージ", "普通攻擊傷害"),
    "SkillAttackDamage_Per": ("스킬 피해", "Skill Damage", "スキルダメージ", "技能傷害"),
    "SkillCooltimeReduce_Per": ("스킬 대기시간 감소", "Skill Cooldown Cut", "スキルCT短縮", "技能冷卻縮減"),
    "FireSkillDamage_Per": ("불 스킬 피해", "Fire Skill Damage", "火スキルダメージ", "火系技能傷害"),
    "WaterSkillDamage_Per": ("물 스킬 피해", "Water Skill Damage", "水スキルダメージ", "水系技能傷害"),
    "HolySkillDamage_Per": ("빛 스킬 피해", "Light Skill Damage", "光スキルダメージ", "光系技能傷害"),
    "DarkSkillDamage_Per": ("그늘 스킬 피해", "Shade Skill Damage", "影スキルダメージ", "影系技能傷害"),
    "NormalAttackRange": ("공격 거리", "Attack Reach", "攻撃範囲", "攻擊範圍"),
    "NormalAttackRange_Per": ("공격 거리 배율", "Reach Multiplier", "攻撃範囲倍率", "攻擊範圍倍率"),
    "NormalAttackAngle": ("공격 각도", "Attack Angle", "攻撃角度", "攻擊角度"),
    "AgainAttack_Per": ("각성 공격력", "Awakened Attack", "覚醒攻撃力", "覺醒攻擊力"),
    "GuildAttack_Per": ("길드 공격력", "Guild Attack", "ギルド攻撃力", "公會攻擊力"),
    "CharGradeAttack_Per": ("칭호 공격력", "Rank Attack", "位階攻撃力", "位階攻擊力"),
    "ZelriticalRate_Per": ("여명 치명타 확률", "Daybreak Critical Chance", "黎明会心率", "黎明暴擊率"),
    "ZelriticalDamage_Per": ("여명 치명타 피해", "Daybreak Critical Damage", "黎明会心ダメージ", "黎明暴擊傷害"),
    "ActiveSkillCR_Per": ("액티브 스킬 대기시간 감소", "Active Skill Cooldown Cut", "アクティブスキルCT短縮", "主動技能冷卻縮減"),
    "PassiveSkillCR_Per": ("패시브 스킬 대기시간 감소", "Passive Skill Cooldown Cut", "パッシブスキルCT短縮", "被動技能冷卻縮減"),
    "PartnerSkillCR_Per": ("동료 스킬 대기시간 감소", "Companion Skill Cooldown Cut", "仲間スキルCT短縮", "夥伴技能冷卻縮減"),
    "NoneTypeSkillDamage_Per": ("무속성 스킬 피해", "Neutral Skill Damage", "無属性スキルダメージ", "無屬性技能傷害"),
    "PartnerSkillDamage_Per": ("동료 스킬 피해", "Companion Skill Damage", "仲間スキルダメージ", "夥伴技能傷害"),
    "AgainNormalAttackDamage_Per": ("일반 공격 최종 피해", "Final Plain Attack Damage", "通常攻撃最終ダメージ", "普通攻擊最終傷害"),
    "GogoAttack_Per": ("발굴품 공격력", "Finds Attack", "発掘品攻撃力", "發掘品攻擊力"),
    "RingAttack_Per": ("반지 공격력", "Ring Attack", "指輪攻撃力", "戒指攻擊力"),
    "NeckAttack_Per": ("목걸이 공격력", "Necklace Attack", "首飾り攻撃力", "項鍊攻擊力"),
    "EarAttack_Per": ("귀걸이 공격력", "Earring Attack", "耳飾り攻撃力", "耳環攻擊力"),
    "GuildContentDamage_Per": ("길드 콘텐츠 피해", "Guild Battle Damage", "ギルド戦ダメージ", "公會戰鬥傷害"),
    "WingAttack_Per": ("날개 공격력", "Wing Attack", "翼攻撃力", "翅膀攻擊力"),
    "UniverseAttack_Per": ("천공 공격력", "Heavens Attack", "天空攻撃力", "天穹攻擊力"),
    "PassiveDamage_Per": ("패시브 스킬 피해", "Passive Skill Damage", "パッシブスキルダメージ", "被動技能傷害"),
    "SpaceAttack_Per": ("성간 공격력", "Starlane Attack", "星間攻撃力", "星際攻擊力"),
    "CollectionAttack_Per": ("도감 공격력", "Collection Attack", "図鑑攻撃力", "圖鑑攻擊力"),
    "RuneAttack_Per": ("룬 공격력", "Rune Attack", "ルーン攻撃力", "符文攻擊力"),
    "SuitSetAttack_Per": ("의상 공격력", "Suit Attack", "装い攻撃力", "套裝攻擊力"),
    "DecoAttack_Per": ("장식 공격력", "Ornament Attack", "飾り攻撃力", "擺飾攻擊力"),
    "Deco_Skill_Per": ("장식 스킬 피해", "Ornament Skill Damage", "飾りスキルダメージ", "擺飾技能傷害"),
    "AtlasAttack_Per": ("거인 공격력", "Giant Attack", "巨人攻撃力", "巨人攻擊力"),
    "JewelAttack_Per": ("보석 공격력", "Jewel Attack", "ジュエル攻撃力", "寶石攻擊力"),
    "CloverAttack_Per": ("클로버 공격력", "Clover Attack", "四つ葉攻撃力", "四葉草攻擊力"),
    "PenetAttack_Per": ("관통 공격력", "Piercing Attack", "貫通攻撃力", "貫穿攻擊力"),
    "AuraAttack_Per": ("빛무리 공격력", "Halo Attack", "光輪攻撃力", "光環攻擊力"),
    "Hp": ("체력", "Health", "体力", "生命"),
    "Hp_Per": ("체력 증폭", "Health Boost", "体力アップ", "生命增幅"),
    "HpRecovery": ("체력 회복", "Health Recovery", "体力回復", "生命恢復"),
    "HpRecovery_Per": ("체력 회복 증폭", "Health Recovery Boost", "体力回復アップ", "生命恢復增幅"),
    "HpDrain": ("흡혈", "Life Drain", "体力吸収", "吸血"),
    "HpDrain_Per": ("흡혈 증폭", "Life Drain Boost", "体力吸収アップ", "吸血增幅"),
    "Defence": ("방어력", "Defence", "防御力", "防禦力"),
    "Defence_Per": ("방어력 증폭", "Defence Boost", "防御力アップ", "防禦力增幅"),
    "NormalMonsterDamaged_Per": ("일반 몬스터 피해 감소", "Damage Cut from Monsters", "モンスターからのダメージ軽減", "普通怪物傷害減免"),
    "BossMonsterDamaged_Per": ("보스 피해 감소", "Damage Cut from Bosses", "ボスからのダメージ軽減", "首領傷害減免"),
    "AgainHp_Per": ("각성 체력", "Awakened Health", "覚醒体力", "覺醒生命"),
    "BodyHp_Per": ("단련 체력", "Trained Health", "鍛錬体力", "鍛鍊生命"),
    "BodyDefence_Per": ("단련 방어력", "Trained Defence", "鍛錬防御力", "鍛鍊防禦力"),
    "AuraHp_Per": ("빛무리 체력", "Halo Health", "光輪体力", "光環生命"),
    "AuraDefence_Per": ("빛무리 방어력", "Halo Defence", "光輪防御力", "光環防禦力"),
    "FeverAttackRange_Per": ("점화 공격 거리", "Blaze Reach", "点火攻撃範囲", "燃燈攻擊範圍"),
    "FeverAttackDamage_Per": ("점화 피해", "Blaze Damage", "点火ダメージ", "燃燈傷害"),
    "FeverNormalAttackAngle_Per": ("점화 공격 각도", "Blaze Angle", "点火攻撃角度", "燃燈攻擊角度"),
    "FeverNormalAttackRange_Per": ("점화 거리 배율", "Blaze Reach Multiplier", "点火範囲倍率", "燃燈範圍倍率"),
    "FeverCooltimeReduce_Per": ("점화 대기시간 감소", "Blaze Cooldown Cut", "点火CT短縮", "燃燈冷卻縮減"),
    "DamageIncrease_Per": ("최종 피해", "Final Damage", "最終ダメージ", "最終傷害"),
    "DamageReduce_Per": ("받는 피해 감소", "Damage Reduction", "被ダメージ軽減", "受到傷害減免"),
    "TargetNumber": ("공격 대상 수", "Targets per Attack", "攻撃対象数", "攻擊目標數"),
    "AgainDamageIncrease_Per": ("별자리 피해", "Constellation Damage", "星座ダメージ", "星座傷害"),
    "BodyDamageIncrease_Per": ("단련 피해", "Trained Damage", "鍛錬ダメージ", "鍛鍊傷害"),
    "EvolutionDamageIncrease_Per": ("진화 피해", "Evolution Damage", "進化ダメージ", "進化傷害"),
    "RuneDamage_Per": ("룬 피해", "Rune Damage", "ルーンダメージ", "符文傷害"),
    "DecoDamage_Per": ("장식 피해", "Ornament Damage", "飾りダメージ", "擺飾傷害"),
    "AtlasDamage_Per": ("거인 피해", "Giant Damage", "巨人ダメージ", "巨人傷害"),
    "OrcDamage_Per": ("그을음 피해", "Soot Damage", "煤ダメージ", "煤灰傷害"),
    "SuperAwakenDamage_Per": ("초각성 피해", "Ascension Damage", "超覚醒ダメージ", "超覺醒傷害"),
    "PenetDamage_Per": ("관통 피해", "Piercing Damage", "貫通ダメージ", "貫穿傷害"),
    "PvPDamage_Per": ("결투 피해", "Duel Damage", "決闘ダメージ", "決鬥傷害"),
    "FlameEssenceDamage_Per": ("불꽃 정수 피해", "Flame Essence Damage", "炎の精髄ダメージ", "火焰精華傷害"),
    "WindEssenceDamage_Per": ("바람 정수 피해", "Wind Essence Damage", "風の精髄ダメージ", "疾風精華傷害"),
    "DawnEssenceDamage_Per": ("새벽 정수 피해", "Dawn Essence Damage", "暁の精髄ダメージ", "黎明精華傷害"),
    "EarthenEssenceDamage_Per": ("대지 정수 피해", "Earth Essence Damage", "大地の精髄ダメージ", "大地精華傷害"),
    "VegetationEssenceDamage_Per": ("초목 정수 피해", "Leaf Essence Damage", "草木の精髄ダメージ", "草木精華傷害"),
    "AuraDamage_Per": ("빛무리 피해", "Halo Damage", "光輪ダメージ", "光環傷害"),
    "ExpGain_Per": ("경험치 획득", "Experience Gain", "経験値獲得", "經驗獲取"),
    "GoldGain_Per": ("골드 획득", "Gold Gain", "ゴールド獲得", "金幣獲取"),
    "ItemGain_Per": ("아이템 획득", "Item Gain", "アイテム獲得", "道具獲取"),
    "AdGold_Per": ("골드 축복", "Gold Blessing", "ゴールドの祝福", "金幣祝福"),
    "AdExp_Per": ("경험치 축복", "Experience Blessing", "経験値の祝福", "經驗祝福"),
    "AdDash": ("질주 대기시간 감소(초)", "Dash Cooldown Cut (s)", "疾走CT短縮（秒）", "疾馳冷卻縮減(秒)"),
    "CurseDebuff_Per": ("저주", "Curse", "呪い", "詛咒"),
}
PLANET_ATTACK = ("{} 공격력", "{} Attack", "{}攻撃力", "{}攻擊力")
SKILL_DAMAGE = ("{} 피해", "{} Damage", "{}ダメージ", "{}傷害")
CRITICAL = ("치명타 x{} 확률", "Critical x{} Chance", "会心x{}率", "暴擊x{}機率")

# What a fighter has before anything is grown; every other multiplier starts at 1.
STARTS = {
    "Attack": curve.base_attack(1), "Mana": 100, "ManaRecovery": 5, "AttackSpeed": 1, "MoveSpeed": 5, "NormalAttackRange": 3,
    "NormalAttackAngle": 90, "Hp": curve.health_at(1), "HpRecovery": curve.health_at(1) / 100, "Defence": 1, "TargetNumber": 3,
}
# Shares, chances and cuts are neutral at 0. The damage of the second critical tier is not among them, although a hit adds it
# to another multiplier: combat power is a product with it, and would have no attack in it.
FROM_ZERO = {
    "HpDrain", "VorqriticalRate_Per", "SkillCooltimeReduce_Per", "ZelriticalRate_Per", "ActiveSkillCR_Per",
    "PassiveSkillCR_Per", "PartnerSkillCR_Per", "NormalMonsterDamaged_Per", "BossMonsterDamaged_Per", "FeverCooltimeReduce_Per",
    "DamageReduce_Per", "AdDash", "CurseDebuff_Per",
}
PLAIN = set(STARTS) | {"HpDrain", "AdDash"}


def name_of(stat):
    if stat.name.startswith("Critical_x"):
        return [form.format(stat.name[len("Critical_x"):]) for form in CRITICAL]
    for planet, name in zip(curve.PLANETS, PLANET_NAMES):
        if stat.name == f"{planet}Attack_Per":
            return [form.format(part) for form, part in zip(PLANET_ATTACK, name)]
    if Stat.FlameRing_Per <= stat <= Stat.SummonDarkSpear_Per:
        return [form.format(part) for form, part in zip(SKILL_DAMAGE, STRIKES[stat - Stat.FlameRing_Per][0])]
    return NAMES[stat.name]


def start_of(stat):
    if stat.name in FROM_ZERO or stat.name.startswith("Critical_x"):
        return 0
    return STARTS.get(stat.name, 1)


def build(game):
    chart = game.chart("StatChart", "Data_Id TextCode_Name Stat_Name Stat_Default_Value Value_Type Sort Icon Key")
    for place, stat in enumerate(sorted(Stat), 1):
        key = text(f"Stat_Name_{int(stat)}", *name_of(stat))
        chart.add(Data_Id=int(stat), TextCode_Name=key, Stat_Name=key, Stat_Default_Value=start_of(stat),
                  Value_Type="Value" if stat.name in PLAIN else "Percent", Sort=place, Icon=f"Stat_Icon_{int(stat)}", Key=stat.name)
