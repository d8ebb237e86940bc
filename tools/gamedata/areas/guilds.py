"""Guild grades: the experience they take and what they give to every member."""

from curve import STAGES, nice
from economy import multiplier
from stats import Stat
from texts import text

GRADES = 22  # D to SS, then SS with one to sixteen stars
LETTERS = ["D", "C", "B", "A", "S", "SS"] + [f"SS {star}" for star in range(1, 17)]


def build(game):
    grades = game.chart("GuildGradeChart",
                        """Data_Id TextCode_Name TextCode_Desc Guild_Grade_Id Guild_Grade Default_Gxp
                           Grade_Up_Gxp Grade_Up_To Icon""")
    stats = [f"HaveStat_{slot}_{field}" for slot in range(1, 5) for field in ("Id", "Value")]
    buffs = game.chart("GuildBuffChart", ["Data_Id", "Guild_Grade_Id"] + stats)
    growth = multiplier("guild", STAGES) - 1
    experience = 0
    for grade in range(1, GRADES + 1):
        letters = LETTERS[grade - 1]
        # A member gives one a day by attending: the first grade takes a full guild two days, the last half a year.
        needed = experience + nice(40 * 1.22 ** (grade - 1))
        grades.add(Data_Id=grade,
                   TextCode_Name=text(f"GuildGrade_Name_{grade}", f"{letters} 등급", f"Grade {letters}", f"{letters}級",
                                      f"{letters}級"), TextCode_Desc="",
                   Guild_Grade_Id=grade, Guild_Grade=grade, Default_Gxp=experience, Grade_Up_Gxp=needed,
                   Grade_Up_To=min(grade + 1, GRADES),
                   Icon=f"Icon_GuildGrade_{min(grade, 7)}")
        experience = needed
        part = grade / GRADES
        stats = [(Stat.GuildAttack_Per, growth * part ** 1.5), (Stat.Hp_Per, part), (Stat.GoldGain_Per, 0.5 * part),
                 (Stat.ExpGain_Per, 0.5 * part)]
        cells = {}
        for slot, (stat, value) in enumerate(stats, 1):
            cells |= {f"HaveStat_{slot}_Id": stat, f"HaveStat_{slot}_Value": round(value, 3)}
        buffs.add(Data_Id=grade, Guild_Grade_Id=grade, **cells)
