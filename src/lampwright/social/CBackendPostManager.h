#pragma once
#include <memory>
#include <string>
#include <vector>

#include "lampwright/core/Singleton.h"
#include "lampwright/data/charts/Rewards.h"
#include "services/Mail.h"

namespace lamp {

struct CPostChartItem {
    std::string chartFileName;
    int itemID = 0;
    std::string itemName;
    double itemCount = 0;

    std::string ToString() const;
};

struct CPostItem {
    PostKind postType = PostKind::Admin;
    std::string title, content;
    DateTime expirationDate, reservationDate, sentDate;
    std::string nickname;
    std::string inDate;  // tells it from all others
    std::string author, rankType;
    std::vector<CPostChartItem> items;

    std::string ToString() const;
};
using PostItemPtr = std::shared_ptr<const CPostItem>;

// A fetch that waits for its time.
struct CPostCallback {
    PostKind PostType = PostKind::Admin;
    int Limit = 100;
    float DelayTime = 0;  // seconds
    Action<> Complete;
};

// The mailbox: posts by kind, fetched every hour. Who receives one grants what is in it, by `Give`.
class CBackendPostManager : public Singleton<CBackendPostManager> {
 public:
    using PostList = std::vector<PostItemPtr>;
    using Rewards = std::vector<CDropItemData>;

    PostList AdminPostItemList, RankPostItemList, UserPostItemList, CouponPostItemList;
    std::vector<CPostCallback> PostCallbackList;
    float curGetPostTime = 0, getPostTimeLength = 3600;
    bool isInitialized = false;
    Event<PostItemPtr> OnChangePostItem;  // the post that has gone; none after a fetch
    Event<> OnDeletedPost;                // one that was to be received is no more

    void Init();
    void FetchPosts(int rankLimit);  // those that the game shows
    void GetPostList(PostKind postType, int limit, Action<> complete = {});
    void GetPostListDelay(PostKind postType, int limit, float delayTime, Action<> complete = {});

    bool ReceivePostItem(const PostItemPtr& post, Rewards& rewards);  // waits for the answer
    // Tells of each post that was received, and of the end.
    void ReceiveAllPostItem(Action<PostItemPtr> success, Action<> complete);
    static void AddRewards(const CPostItem& post, Rewards& rewards);
    // Gives what a letter or a coupon holds, and closes it once that is saved. One that comes again is only
    // closed, so that its things come exactly once, whatever is lost on the way and wherever the process
    // ends. False: the player had them before.
    static bool Give(const std::string& id, const BackendRequest& close, const std::function<void()>& give);
    static bool Give(const CPostItem& post, const std::function<void()>& give);

    bool HasPosts() const;
    void Remove(const PostItemPtr& post);  // without telling

    void Frame() override;

 private:
    PostList& ListOf(PostKind postType);
    void Add(PostItemPtr post);
};

}  // namespace lamp
