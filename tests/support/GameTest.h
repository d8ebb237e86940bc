/*
 * Sets up and takes down a whole game around each test. SetUp makes the data folder and the store
 * first, because Start builds the backend on that store before it loads the title scene. Tests
 * then move time with Pass.
 */
#pragma once
#include "engine/base/Application.h"
#include "lampwright/backend/World.h"
#include "lampwright/core/CTimeManager.h"
#include "lampwright/program/CGameManager.h"
#include "lampwright/ui/framework/CPopupManager.h"
#include "services/Advertising.h"
#include "services/BackendFaults.h"
#include "services/Operations.h"
#include "services/local/LocalBackend.h"
#include "support/EngineTest.h"

namespace lamp {

// The real game without a screen: an in-memory backend, a clock driven by hand, a fixed seed. It starts in
// the title scene.
class GameTest : public EngineTest {
 protected:
    void SetUp() override {
        EngineTest::SetUp();
        application.SetDataFolder(Folder());
        store = Store::InMemory();
        Start();
    }
    void TearDown() override {
        // The backend stops before the world and folder it works with are taken away. The base
        // class comes last, since it deletes that folder.
        backend.Shutdown();
        backend.Faults().Clear();
        advertising = {};
        SetWorld({});
        application.SetDataFolder({});
        application.Reopen();
        EngineTest::TearDown();
    }
    void Start() {
        // The function shares ownership of the store, so the data outlives any single backend made
        // from it.
        SetWorld([store = store] { return std::make_unique<LocalBackend>(store, assets.GameData()); });
        LoadScene("TitleScene");
        Pass(0.1);
    }
    static void Pass(double seconds) { mainLoop.Advance(seconds); }
    static Ref<CPopupManager> Popups() { return CPopupManager::Instance(); }
    static Ref<SceneObject> SystemCanvas() { return &Game().SystemCanvas->Object(); }

    std::shared_ptr<Store> store;
};

}  // namespace lamp
