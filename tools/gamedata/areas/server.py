"""The charts that are found by their plain name: the server list and the white list."""


def build(game):
    servers = game.chart("ServerChart", "Data_Id Server Open")
    for server in range(1, 6):
        servers.add(Data_Id=server, Server=server, Open=1)
    game.chart("WhiteListChart", "Data_Id Nickname")
