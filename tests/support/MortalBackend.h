#pragma once
#include "engine/Assets.h"
#include "services/local/LocalBackend.h"

namespace lamp {

// The real one, until its process is killed: then nothing more gets through.
class MortalBackend : public BackendServer {
 public:
    MortalBackend(std::shared_ptr<Store> store, const bool& isDead,
                  std::filesystem::path gameData = assets.GameData())
        : server(std::move(store), std::move(gameData)), isDead(isDead) {}
    BackendAnswer Carry(const BackendRequest& request, const BackendCaller& caller) override {
        return isDead ? BackendAnswer::Refused("503", "dead") : server.Carry(request, caller);
    }
    std::vector<Json> Events(const BackendCaller& caller) override { return server.Events(caller); }

 private:
    LocalBackend server;
    const bool& isDead;
};

// Dies by itself when no requests are left, be it between an answer and what follows from it.
class DyingBackend : public MortalBackend {
 public:
    DyingBackend(std::shared_ptr<Store> store, int& left, std::filesystem::path gameData = assets.GameData())
        : MortalBackend(std::move(store), isDead, std::move(gameData)), left(left) {}
    BackendAnswer Carry(const BackendRequest& request, const BackendCaller& caller) override {
        isDead = left <= 0;
        --left;
        return MortalBackend::Carry(request, caller);
    }

 private:
    bool isDead = false;
    int& left;
};

}  // namespace lamp
