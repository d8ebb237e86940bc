/*
 * Keeps the player's post in one list per kind, filled from the backend and emptied as posts are
 * taken. A fetch clears its list, reads the answer row by row and raises OnChangePostItem; Frame
 * repeats this at intervals and starts delayed fetches. Posts leave in two ways: ReceivePostItem
 * and ReceiveAllPostItem ask the backend to hand one over, while Give grants the goods here,
 * saves, and only then closes the post. An id still settled in the shop record links both paths,
 * because Add closes such a post again instead of listing it.
 */
#include "lampwright/social/CBackendPostManager.h"

#include <algorithm>

#include "engine/base/Clock.h"
#include "engine/base/Strings.h"
#include "lampwright/core/CGameUtils.h"
#include "lampwright/data/Cells.h"
#include "lampwright/data/charts/SocialRows.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/data/records/ShopRecords.h"
#include "lampwright/items/CItemManager.h"

namespace lamp {

DESCRIBE(CBackendPostManager, Component)

std::string CPostChartItem::ToString() const {
    return Format("item : \n| chartFileName : {0}\n| itemID : {1}\n| itemName : {2}\n| itemCount : {3}\n",
                  chartFileName, itemID, itemName, itemCount);
}

std::string CPostItem::ToString() const {
    std::string text = Format("title : {0}\n\ninDate : {1}\n", title, inDate);
    // User and coupon posts print only their title, inDate and items.
    if (postType == PostKind::Admin || postType == PostKind::Rank)
        text += Format(
            "content : {0}\nexpirationDate : {1}\nreservationDate : {2}\nsentDate : {3}\nnickname : {4}\n",
            content, DateText(expirationDate), DateText(reservationDate), DateText(sentDate), nickname);
    if (postType == PostKind::Admin) text += "author : " + author + "\n";
    if (postType == PostKind::Rank) text += "rankType : " + rankType + "\n";
    for (const CPostChartItem& item : items) text += item.ToString();
    return text;
}

// The chart fields lie in a nested "item" object, but the count stands beside it: {"item":
// {"Data_Id": 7}, "itemCount": 5} becomes itemID 7 with itemCount 5. Values are matched to the
// fields by position, so the order here must follow the struct.
static CPostChartItem ReadItem(const Json& entry) {
    const Json item = entry.value("item", Json::object());
    return {TryParse<std::string>("chartFileName", item), TryParse<int>("Data_Id", item),
            TryParse<std::string>("Key", item), TryParse<double>("itemCount", entry)};
}

static PostItemPtr ReadPost(PostKind kind, const Json& row) {
    const auto text = [&](const char* name) { return TryParse<std::string>(name, row); };
    const auto date = [&](const char* name) {
        // A date that cannot be parsed becomes the start of 1970 in UTC, so a post is still read
        // when one of its dates is missing.
        return ParseDate(text(name)).value_or(DateTime::FromUnixSeconds(0)).ToUtc();
    };
    auto post = std::make_shared<CPostItem>();
    post->postType = kind;
    post->title = text("title");
    post->content = text("content");
    post->expirationDate = date("expirationDate");
    post->reservationDate = date("reservationDate");
    post->sentDate = date("sentDate");
    post->nickname = text("nickname");
    post->inDate = text("inDate");
    post->author = text("author");
    post->rankType = text("rankType");
    for (const Json& entry : row.value("items", Json::array())) post->items.push_back(ReadItem(entry));
    return post;
}

// GetPostList calls this before each fetch, so only the first call may clear the event; otherwise
// every fetch would drop its listeners.
void CBackendPostManager::Init() {
    if (std::exchange(isInitialized, true)) return;
    OnChangePostItem.Clear();
}

CBackendPostManager::PostList& CBackendPostManager::ListOf(PostKind postType) {
    switch (postType) {
        case PostKind::Admin:
            return AdminPostItemList;
        case PostKind::User:
            return UserPostItemList;
        case PostKind::Rank:
            return RankPostItemList;
        default:
            return CouponPostItemList;
    }
}

bool CBackendPostManager::HasPosts() const {
    return !AdminPostItemList.empty() || !RankPostItemList.empty() || !UserPostItemList.empty() ||
           !CouponPostItemList.empty();
}

// The rank posts are asked for once the admin answer is in, even a failed one, since GetPostList
// calls complete either way. User and coupon posts are not fetched here.
void CBackendPostManager::FetchPosts(int rankLimit) {
    GetPostList(PostKind::Admin, 100, {this, [this, rankLimit] { GetPostList(PostKind::Rank, rankLimit); }});
}

void CBackendPostManager::GetPostList(PostKind postType, int limit, Action<> complete) {
    Init();
    // Emptied before the request goes out, so the list stays empty until the answer comes, and
    // after a failed one too.
    ListOf(postType).clear();
    backend.Queue(
        Posts(postType, limit),
        [this, postType, complete](const BackendAnswer& answer) {
            if (answer.success)
                for (const Json& row : answer.Flat().value("postList", Json::array()))
                    Add(ReadPost(postType, row));
            OnChangePostItem.Raise(nullptr);
            complete();
        },
        this);
}

// Overlapping fetches of one kind can bring the same post twice; inDate is the key that keeps the
// second out.
void CBackendPostManager::Add(PostItemPtr post) {
    PostList& list = ListOf(post->postType);
    if (std::ranges::find(list, post->inDate, &CPostItem::inDate) != list.end()) return;
    if (UserShopData()->IsSettled(post->inDate)) {
        // Its goods were granted before, so nothing is passed to give; the call is there to save
        // and close once more.
        Give(*post, {});
        return;
    }
    CGameUtils::Debug_Log(post->ToString());
    list.push_back(std::move(post));
}

void CBackendPostManager::GetPostListDelay(PostKind postType, int limit, float delayTime, Action<> complete) {
    PostCallbackList.push_back({postType, limit, delayTime, std::move(complete)});
}

// The hours and delays of a fast game are short, and a paused one has none.
void CBackendPostManager::Frame() {
    if (!isInitialized) return;
    const float passed = clock.FrameTime() * clock.TimeScale();
    curGetPostTime += passed;
    if (curGetPostTime > getPostTimeLength) {
        curGetPostTime = 0;
        FetchPosts(10);
    }
    // Due entries are copied out and erased before any fetch starts, so a callback that schedules
    // another delay cannot disturb the loop. With 0.2 passing per frame, a delay of 0.5 falls to
    // 0.3, 0.1 and -0.1 and is due on the third.
    std::vector<CPostCallback> due;
    for (CPostCallback& fetch : PostCallbackList)
        if ((fetch.DelayTime -= passed) < 0) due.push_back(fetch);
    std::erase_if(PostCallbackList, [](const CPostCallback& fetch) { return fetch.DelayTime < 0; });
    for (const CPostCallback& fetch : due) GetPostList(fetch.PostType, fetch.Limit, fetch.Complete);
}

void CBackendPostManager::AddRewards(const CPostItem& post, Rewards& rewards) {
    for (const CPostChartItem& item : post.items)
        AddTo(rewards, Items().GetItemData(item.itemID), item.itemCount);
}

// The order guards the goods: the post is closed only after the save succeeded, and the id is
// forgotten only after the close did. If closing fails, the id remains and a later fetch tries
// again. The result is returned before the save is answered, and tells only whether the goods were
// new.
bool CBackendPostManager::Give(const std::string& id, const BackendRequest& close,
                               const std::function<void()>& give) {
    const bool isNew = Records().GiveOnce(id, give);
    Records().SaveUserDatasImmediately(SaveDataType::All, [id, close](bool isSaved) {
        if (!isSaved) return;
        backend.Queue(close, [id](const BackendAnswer& answer) {
            if (answer.success) UserShopData()->Forget(id);
        });
    });
    return isNew;
}

bool CBackendPostManager::Give(const CPostItem& post, const std::function<void()>& give) {
    return Give(post.inDate, ClosePost(post.postType, post.inDate), give);
}

// Compares pointers, not inDate, so it needs the very object that is in the list.
void CBackendPostManager::Remove(const PostItemPtr& post) {
    std::erase(ListOf(post->postType), post);
}

// Blocks until the backend answers. Rewards are filled only on success; a 404 means the post no
// longer exists, so it is removed as well, but returns false. After other failures it stays listed
// and can be tried again.
bool CBackendPostManager::ReceivePostItem(const PostItemPtr& post, Rewards& rewards) {
    rewards.clear();
    const BackendAnswer answer = backend.Wait(ReceivePost(post->postType, post->inDate));
    const bool isGone = answer.statusCode == "404";
    if (answer.success) AddRewards(*post, rewards);
    if (isGone) OnDeletedPost.Raise();
    if (answer.success || isGone) Remove(post);
    OnChangePostItem.Raise(post);
    return answer.success;
}

void CBackendPostManager::ReceiveAllPostItem(Action<PostItemPtr> success, Action<> complete) {
    // A copy of all lists, because each successful answer removes its post from the original.
    PostList posts;
    for (const PostList* list :
         {&AdminPostItemList, &RankPostItemList, &CouponPostItemList, &UserPostItemList})
        posts.insert(posts.end(), list->begin(), list->end());
    if (posts.empty()) return complete();
    // Shared by all the answers and counted down by failures too: with three posts of which one
    // fails, success is called twice and complete once, after the third answer.
    const auto pending = std::make_shared<size_t>(posts.size());
    for (const PostItemPtr& post : posts)
        backend.Queue(
            ReceivePost(post->postType, post->inDate),
            [this, post, success, complete, pending](const BackendAnswer& answer) {
                if (answer.success) {
                    Remove(post);
                    success(post);
                    OnChangePostItem.Raise(post);
                }
                if (--*pending == 0) complete();
            },
            this);
}

}  // namespace lamp
