"""The guilds of the sample world: what they say of themselves and how far they have come.

world/guilds.csv has one line a guild. Its members are those players who name it; its age, experience and scores follow from
theirs.
"""

import random

from tables import Table

# Name: what it says to strangers / what its members read in the hall.
GUILDS = {
    1: """
        불씨모임: 매일 한 번씩만 들러도 환영해요. 꺼진 불씨도 다시 살려 드립니다. / 출석은 자정(UTC) 전에! 오늘도 불씨 지켜 주셔서 고마워요.
        새벽등대: 새벽에 깨어 있는 사람들의 길드. 말이 없어도 괜찮아요. / 이번 주는 달토끼를 노려 봅시다.
        달빛공방: 장비 만들기를 좋아하는 분들, 함께 두드려요. / 재료가 남으면 채팅에서 자랑하기
        초롱마을: 천천히 오래 가는 길드입니다. 초보 환영! / 모르는 게 있으면 언제든 물어보세요.
        은하우체국: 별에서 별로 소식을 나릅니다. 가입하면 답장 드려요. / 일주일 넘게 쉬실 땐 한마디만 남겨 주세요.
        밤길친구: 혼자 걷기엔 밤길이 길어서 만들었습니다. / 일요일 저녁에는 한 주 정리하고 쉽시다.
        호롱불: 작지만 오래 타는 불. 출석만 지켜 주세요. / 등급이 곧 오릅니다. 조금만 더!
        별자리: 흩어진 별도 이으면 그림이 됩니다. / 거상은 하루에 한 번씩 꼭 때려 주세요.
        심지단: 심지 곧은 사람들이 모였습니다. / 인사 잘하기, 그것뿐입니다.
        여명회: 밤이 깊을수록 새벽이 가깝다! / 새로 오신 분들 반갑습니다. 짐 푸세요.
    """,
    2: """
        강철등불: 세지고 싶은 사람만. 주간 순위 진심입니다. / 달토끼 한 단계 더 올려 봅시다!
        야근기사단: 퇴근길에 모여 칼을 갑니다. 동병상련 환영. / 오늘도 야근이신 분, 출석은 점심시간에.
        북극성단: 흔들리지 않고 북쪽으로. 매일 접속하시는 분을 찾아요. / 길을 잃으면 위를 보세요.
        붉은심지: 뜨겁게 싸우고 쿨하게 쉽니다. / 거상 점수가 오르면 모두가 강해져요.
        칼퇴연합: 여섯 시 정각, 우리는 떠난다. / 오늘 저녁 여섯 시 반에 봅시다.
        밤사냥꾼: 어둠 속의 것들을 사냥합니다. 중간에 도망가기 없기. / 사흘 이상 잠수하면 자리를 비워 주세요.
        황혼단: 하루의 끝을 함께 보내는 사람들. / 좋은 저녁입니다.
        불꽃회: 짧고 굵게! 하지만 오래 해 주세요. / 순위 올랐어요. 다들 최고!
        무소과금: 돈 대신 시간을 씁니다. 그래도 충분해요. / 공짜 보상 놓치지 말기.
        번개길드: 번개처럼 모여 번개처럼 흩어집니다. / 다음 번개는 토요일 밤 열 시
    """,
    3: """
        灯守りの会: 一日一度、灯りを見に来てください。それだけで十分です。 / 今週も灯りを守れました。ありがとう。
        夜明け前: いちばん暗い時間に集まる仲間たち。無言歓迎。 / 月うさぎ、あと一段上を目指しましょう。
        星見台: 空を見上げるのが好きな人へ。初心者も大歓迎です。 / 晴れた夜はチャットでご報告を。
        こたつ同盟: 出たくない。だから一緒に温まりましょう。 / みかんは各自でご用意ください。
        提灯横丁: 気軽に立ち寄れる横丁です。のれんをくぐってどうぞ。 / 出席だけはお忘れなく。
        月の港: 旅の途中の方も、どうぞ錨を下ろしてください。 / 出航は毎晩九時ごろです。
        ほたる組: 小さな光も集まれば道になります。 / 巨像は一日一回たたきましょう。
        夕焼け団: 夕焼けを見たら家に帰る、そんなギルド。 / 無理をしないのが約束です。
        猫の集会: 夜中に集まって、特に何もしません。 / にゃあ。
        銀河鉄路: 終点までご一緒に。途中下車も自由です。 / 次の停車駅は等級アップです。
    """,
    4: """
        掌燈會: 每晚來點一盞燈就好，新手歡迎。 / 記得簽到，燈油大家一起添。
        夜市聯盟: 吃飽了再打怪，歡迎一起逛夜市。 / 這週月兔再往上一階！
        星河客棧: 路過的旅人請進，茶水免費。 / 有事請假說一聲，客房替你留著。
        微光小隊: 人不多，但每個人都發光。 / 巨像每天打一次，大家一起變強。
        月台: 不趕時間的人都在這裡等車。 / 下一班車：升級。
        螢火谷: 小小的光聚在一起，山谷就亮了。 / 謝謝大家今天也來了。
        守夜人: 夜再長，也有人守著燈。請每天上線。 / 三天沒上線會換人守夜喔。
        老街茶會: 老玩家喝茶聊天，新玩家問什麼都行。 / 今天泡的是桂花烏龍。
        北斗堂: 認真衝榜，找每天能打的夥伴。 / 週日晚上結算，之前請打完。
        黎明號: 全員上船，天亮前靠岸。 / 船長說：大家辛苦了。
    """,
    5: """
        Lamplit: Check in once a day and you're family. Beginners welcome. / Thanks for keeping the lamps lit this week!
        Wickwise: We read the patch notes so you don't have to. / Hit the Colossus once a day. It adds up.
        Duskfall: Night owls and late shifts. Quiet is fine. / One more step on the Moon Hare before Sunday.
        Embers: Small guild, warm hearts. Come and sit by the fire. / Going away for a while? Leave us a word.
        Nightowl: Active every night, asleep every morning. / Hoot if you need help.
        Starpost: Letters, stars and loot, delivered daily. / Next grade is close. Keep checking in!
        Pelita: Santai saja, yang penting hadir setiap hari. / Terima kasih sudah hadir hari ini!
        Harbour: Any ship may anchor here. No drama. / Tide's in at nine. See you then.
        Moonmill: Grinding, but make it cosy. / Flour on the floor again. Please sweep.
        Daybreak: We push the boards every week. Come if you play daily. / Scores are counted Sunday evening: fight before that.
    """,
}
MARKS = 40


def table(game, players):
    """Needs the table of players, of whom each names his guild."""
    chance = random.Random(11)
    result = Table("guilds", "Name Server Country Days Grade Mark Experience DpsScore Intro Notice")
    for server, texts in GUILDS.items():
        for place, line in enumerate(texts.strip().splitlines()):
            name, says = line.strip().split(": ", 1)
            intro, notice = says.split(" / ")
            members = [row for row in players.rows if row["Guild"] == name and row["Server"] == str(server)]
            days = max(float(row["Days"]) for row in members) * chance.uniform(0.15, 0.95)
            # Most members attend on most days; a grade is raised as soon as it can be.
            experience = round(sum(min(float(row["Days"]), days) for row in members) * chance.uniform(0.5, 0.9))
            grade = sum(int(row["Default_Gxp"]) <= experience for row in game.charts["GuildGradeChart"].rows)
            result.add(Name=name, Server=server, Country=members[0]["Country"], Days=round(days, 2), Grade=grade,
                       Mark=(server * 10 + place * 7) % MARKS + 1, Experience=experience,
                       DpsScore=sum(score(game, float(row["GuildDPS"])) for row in members), Intro=intro, Notice=notice)
    return result


def score(game, damage):
    """What a member adds by his best blow against the colossus."""
    return max([int(row["Score"]) for row in game.charts["PersonalDPSChart"].rows if float(row["PersonalDPS_Damage"]) <= damage],
               default=0)
