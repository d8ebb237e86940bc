#pragma once
#include "engine/Assets.h"
#include "services/local/LocalBackend.h"

namespace lamp {

// The real one, until its process is killed: then nothing more gets through.
class MortalBackend : public BackendServer {
 public:
    MortalBackend(std::shared_ptr<Store> store, const bool& isDead)
        : server(std::move(store), assets.GameData()), isDead(isDead) {}
    BackendAnswer Carry(const BackendRequest& request, const BackendCaller& caller) override {
        return isDead ? BackendAnswer::Refused("503", "dead") : server.Carry(request, caller);
    }
    std::vector<Json> Events(const BackendCaller& caller) override { return server.Events(caller); }

 private:
    LocalBackend server;
    const bool& isDead;
};

}  // namespace lamp
