"""The twenty worlds of the Long Road: their names, a sentence for each, and the gloom that lives there."""

from dataclasses import dataclass


@dataclass(frozen=True)
class World:
    """Texts in Korean, English, Japanese and Chinese."""

    name: tuple
    mood: tuple
    gloom: tuple


WORLDS = [
    World(("등불 꺼진 마을", "Unlit Village", "灯の消えた村", "熄燈村"),
          ("창문마다 어둠뿐이다. 첫 등불은 여기서 켜진다.", "Every window is dark. The first lamp is lit here.",
           "どの窓も暗い。最初の灯はここでともる。", "每扇窗都漆黑一片。第一盞燈在此點亮。"),
          ("그을음 도깨비", "Soot Imp", "煤の小鬼", "煤灰小鬼")),
    World(("속삭이는 들판", "Whispering Meadow", "ささやきの野", "低語原野"),
          ("풀잎이 서로의 이름을 잊지 않으려 속삭인다.", "The grass whispers so as not to forget its own name.",
           "草は自分の名を忘れまいとささやく。", "草葉低語，只為不忘自己的名字。"),
          ("땅거미 토끼", "Dusk Hare", "宵うさぎ", "暮兔")),
    World(("나방의 숲", "Moth Forest", "蛾の森", "飛蛾之林"),
          ("빛을 찾던 나방들이 잿빛 날개로 하늘을 덮었다.", "Moths that once sought the light now roof the wood with grey wings.",
           "光を求めた蛾が、灰色の翅で空を覆う。", "曾追逐光明的飛蛾，如今以灰翼遮蔽天空。"),
          ("잿빛 나방", "Ash Moth", "灰の蛾", "灰燼飛蛾")),
    World(("물에 잠긴 방앗간", "Drowned Mill", "沈んだ水車", "沉沒磨坊"),
          ("물레방아는 멈췄지만 물 밑에서 누군가 아직 돌리고 있다.", "The wheel stands still, yet something below still turns it.",
           "水車は止まったが、水底で誰かがまだ回している。", "水車已停，水下卻仍有什麼在轉動它。"),
          ("늪 개구리", "Mire Frog", "沼がえる", "泥沼蛙")),
    World(("메아리 협곡", "Echo Canyon", "こだまの谷", "回聲峽谷"),
          ("소리는 돌아오지만, 부른 이의 목소리가 아니다.", "Every call comes back, but never in the voice that called.",
           "声は返ってくる。ただし、別の誰かの声で。", "呼喊總有迴音，卻不是呼喊者的聲音。"),
          ("메아리 박쥐", "Echo Bat", "こだま蝙蝠", "回聲蝙蝠")),
    World(("촛농 늪", "Candle Marsh", "蝋の沼", "燭淚沼澤"),
          ("천 개의 초가 녹아 길이 되었다. 발밑이 아직 따뜻하다.", "A thousand candles melted into a road, and it is still warm.",
           "千の蝋燭が溶けて道になった。まだ温かい。", "千支蠟燭融成了路，腳下餘溫尚存。"),
          ("밀랍 벌레", "Wax Crawler", "蝋の這い虫", "蠟蟲")),
    World(("가라앉은 서고", "Sunken Library", "沈んだ書庫", "沉陷書庫"),
          ("읽는 이가 없어 글자들이 책장을 떠났다.", "With no one to read them, the letters have left the pages.",
           "読む者がなく、文字は頁を離れた。", "無人閱讀，文字便離開了書頁。"),
          ("먹물 거미", "Ink Spider", "墨蜘蛛", "墨蛛")),
    World(("서리유리 호수", "Frostglass Lake", "霜硝子の湖", "霜璃湖"),
          ("얼음 아래에 마지막 저녁노을이 갇혀 있다.", "The last sunset is still locked beneath the ice.",
           "氷の下に、最後の夕焼けが閉じ込められている。", "最後一抹晚霞仍被封在冰下。"),
          ("서릿발 늑대", "Rime Wolf", "霜おおかみ", "霜狼")),
    World(("재의 과수원", "Ashen Orchard", "灰の果樹園", "灰燼果園"),
          ("열매는 익지 않고 재가 되어 떨어진다.", "Fruit never ripens here. It falls as ash.",
           "実は熟さず、灰となって落ちる。", "果實從不成熟，只化作灰落下。"),
          ("텅 빈 까마귀", "Hollow Crow", "うつろ烏", "空心鴉")),
    World(("태엽 폐허", "Clockwork Ruins", "ぜんまいの廃墟", "發條廢墟"),
          ("멈춘 시계들이 저마다 다른 밤을 가리킨다.", "Each stopped clock points at a different night.",
           "止まった時計は、それぞれ違う夜を指す。", "停擺的鐘各自指著不同的夜晚。"),
          ("녹슨 딱정벌레", "Rust Beetle", "錆び甲虫", "鏽甲蟲")),
    World(("소금 사막", "Salt Desert", "塩の砂漠", "鹽之沙漠"),
          ("바다가 떠난 자리에 별 모양 소금만 남았다.", "The sea has gone and left only salt in the shape of stars.",
           "海は去り、星の形の塩だけが残った。", "大海離去，只留下星形的鹽。"),
          ("모래 전갈", "Dune Scorpion", "砂さそり", "沙蠍")),
    World(("산호의 밤", "Coral Night", "珊瑚の夜", "珊瑚之夜"),
          ("깊은 물속, 등불인 줄 알고 따라가면 돌아오지 못한다.", "Deep down a small light beckons. Do not follow it.",
           "深みで灯が手招く。ついて行ってはならない。", "深水中有燈光招手，切莫跟隨。"),
          ("등불 삼킴이", "Lamp Eater", "灯喰らい", "噬燈魚")),
    World(("천둥 초원", "Thunder Steppe", "雷の草原", "雷鳴草原"),
          ("번개만이 이 초원의 낮이다.", "Lightning is the only day this steppe still knows.",
           "稲妻だけが、この草原の昼である。", "閃電是這片草原唯一的白晝。"),
          ("폭풍 숫양", "Storm Ram", "嵐の牡羊", "風暴公羊")),
    World(("거울 궁전", "Mirror Palace", "鏡の宮殿", "鏡之宮殿"),
          ("거울 속 등불은 모두 거꾸로 탄다.", "In these mirrors every lamp burns upside down.",
           "鏡の中の灯は、みな逆さに燃える。", "鏡中的燈火全都倒著燃燒。"),
          ("거울 가면", "Mirror Mask", "鏡の仮面", "鏡面假面")),
    World(("가시 성당", "Thorn Cathedral", "茨の聖堂", "荊棘聖堂"),
          ("기도가 멎은 뒤로 가시가 종탑을 올랐다.", "When the prayers ended, thorns climbed the bell tower.",
           "祈りがやむと、茨が鐘楼を登った。", "祈禱停息後，荊棘爬上了鐘樓。"),
          ("가시 기사", "Briar Knight", "茨の騎士", "荊棘騎士")),
    World(("흑요석 대장간", "Obsidian Forge", "黒曜の鍛冶場", "黑曜鍛爐"),
          ("여기서 어둠이 벼려졌다. 화로는 아직 붉다.", "Here the dark itself was forged. The hearth still glows.",
           "闇はここで鍛えられた。炉はまだ赤い。", "黑暗在此鍛成，爐火至今未冷。"),
          ("잉걸 거인", "Cinder Golem", "熾火の巨人", "餘燼巨像")),
    World(("떠도는 섬들", "Drifting Isles", "漂う島々", "漂浮群島"),
          ("땅을 잃은 섬들이 불 꺼진 하늘을 헤맨다.", "Isles without a sea wander through the unlit sky.",
           "地を失った島が、灯のない空をさまよう。", "失去大地的島嶼在無燈的天空漂泊。"),
          ("구름 뱀", "Cloud Serpent", "雲の蛇", "雲蛇")),
    World(("일식의 문", "Eclipse Gate", "蝕の門", "日蝕之門"),
          ("문 너머에 해가 있다. 누군가 앞을 가로막고 있을 뿐.", "The sun is just behind the gate. Something stands in front of it.",
           "門の向こうに太陽がある。何かが遮っているだけだ。", "太陽就在門後，只是有什麼擋在前面。"),
          ("일식 사냥개", "Eclipse Hound", "蝕の猟犬", "蝕日獵犬")),
    World(("별 없는 바다", "Starless Sea", "星のない海", "無星之海"),
          ("별이 떨어진 곳. 물결마다 꺼진 빛이 출렁인다.", "Here the stars fell. Each wave carries a light gone out.",
           "星が落ちた場所。波ごとに消えた光が揺れる。", "群星墜落之地，每道浪都載著熄滅的光。"),
          ("심연의 그림자", "Deep Shade", "深みの影", "深淵暗影")),
    World(("어스름의 왕좌", "Throne of the Dimming", "薄闇の玉座", "昏暗王座"),
          ("하늘의 등불을 끈 손이 이곳에 앉아 있다.", "The hand that put out the lamps of the sky sits here.",
           "空の灯を消した手が、ここに座している。", "熄滅天燈的那隻手就坐在這裡。"),
          ("어스름 망령", "Dimming Wraith", "薄闇の亡霊", "昏暗亡靈")),
]

# In the order of the program's planets, 1 to 20.
PLANET_NAMES = [("지구", "Earth", "地球", "地球"), ("수성", "Mercury", "水星", "水星"), ("금성", "Venus", "金星", "金星"),
                ("화성", "Mars", "火星", "火星"), ("목성", "Jupiter", "木星", "木星"), ("토성", "Saturn", "土星", "土星"),
                ("천왕성", "Uranus", "天王星", "天王星"), ("해왕성", "Neptune", "海王星", "海王星"), ("명왕성", "Pluto", "冥王星", "冥王星"),
                ("태양", "Sun", "太陽", "太陽"), ("시리우스", "Sirius", "シリウス", "天狼星"), ("폴룩스", "Pollux", "ポルックス", "北河三"),
                ("아르크투루스", "Arcturus", "アークトゥルス", "大角星"), ("알데바란", "Aldebaran", "アルデバラン", "畢宿五"),
                ("리겔", "Rigel", "リゲル", "參宿七"), ("세레스", "Ceres", "ケレス", "穀神星"), ("에리스", "Eris", "エリス", "鬩神星"),
                ("마케마케", "Makemake", "マケマケ", "鳥神星"), ("하우메아", "Haumea", "ハウメア", "妊神星"), ("은하", "Galaxy", "銀河", "銀河")]


def planet_called(planet):
    """Its English name within a sentence."""
    name = PLANET_NAMES[planet - 1][1]
    return f"the {name}" if name in ("Sun", "Galaxy") else name
