#include "Domains/Store/PurchaseService.h"
#include "Domains/Data/Analytics/IEventLogger.h"
#include "Domains/Data/Analytics/IUserProperties.h"
#include "Domains/Data/Core/EnumerableExtensions.h"
#include "engine/core/Log.h"

static constexpr const char* LogTag = "PurchaseService";
static constexpr auto DiscountEnding = StoreDataProvider::DiscountEnding;
static constexpr float SecondsToOpen = 15, SecondsToNextTry = 5;

static bool IsDiscounted(const std::string& soldId) { return soldId.ends_with(DiscountEnding); }
static std::string WithoutDiscount(const std::string& soldId) {
    return IsDiscounted(soldId) ? soldId.substr(0, soldId.size() - DiscountEnding.size()) : soldId;
}

// What the sheets say today. Empty: this version doesn't sell the product.
static std::vector<ItemRewardData> ContentsOf(const std::string& soldId) {
    for (auto* seller : Services::All<IPurchaseContents>())
        if (auto rewards = seller->GetRewardsOf(WithoutDiscount(soldId))) return *rewards;
    LogError("Nobody sells " + soldId, LogTag);
    return {};
}

// Without rewards if this version doesn't sell the product, and they weren't saved either.
static Purchase PurchaseOf(const StorePurchasedProduct& product) {
    auto& soldId = product.ProductId;
    auto rewards = product.Rewards.empty() ? ContentsOf(soldId) : product.Rewards;
    return {WithoutDiscount(soldId), IsDiscounted(soldId), product, std::move(rewards)};
}

void PurchaseService::Start() {
    Listen(_shop->Bought, &PurchaseService::OnBought);
    Listen(_shop->Failed, &PurchaseService::OnFailed);
    Listen(_shop->Opened, [this] {
        _opening.Stop();
        PricesChanged();
    });
    auto tell = [this](const RvDiscountOfferSetting&) { PricesChanged(); };
    StoreObserver::AddListener<StoreEvent::RvDiscountOfferActivated>(this, tell);
    StoreObserver::AddListener<StoreEvent::RvDiscountOfferDeactivated>(this, tell);
    StoreObserver::AddListener<StoreEvent::RvDiscountOfferConsumed>(this, tell);
}

void PurchaseService::Open() {
    std::map<std::string, Decimal> products;
    for (auto& [id, product] : _store->PurchasableProducts()) products[id] = product.UsdCost;
    _opening = After(RealSeconds(SecondsToOpen), [] {
        LogWarning("The shop doesn't open", LogTag);
        LogGameEvent("in_app_store_init_failed");
    });
    _shop->Open(products);
    GrantOwed();
    Listen(_cloudGame->CloudMerged, &PurchaseService::OnMerged);
}

// The other game has counted the money already. Products that this version doesn't sell wait for an update.
void PurchaseService::GrantOwed() {
    auto granted = std::erase_if(_store->Saved().OwedPurchases, [this](auto owed) {
        if (_store->Saved().StorePurchaseHistory.KnowsTransaction(owed.TransactionId)) return true;
        auto* chosenHere = PendingOf(owed.ProductId);
        if (owed.Rewards.empty() && chosenHere) owed.Rewards = chosenHere->Rewards; // the other game didn't know them
        auto purchase = PurchaseOf(owed);
        if (purchase.Rewards.empty()) return false;
        Grant(purchase);
        return true;
    });
    if (granted) _saver->SaveNow().Forget();
}

std::string PurchaseService::IdToday(const std::string& productId) const {
    auto discounted = productId + std::string(DiscountEnding);
    bool isCheaper = _store->ActiveRvDiscountOffer() && _store->GetPurchasableProduct(discounted);
    return isCheaper ? discounted : productId;
}

std::string PurchaseService::PriceText(const std::string& productId) const {
    auto* product = _shop->Find(IdToday(productId));
    return product ? product->PriceText : "";
}

// ---- paying

// With and without a coupon, a product is the same. While one of them is on its way, the shop has to refuse the other.
std::string PurchaseService::IdToBuy(const std::string& productId) const {
    for (auto& id : {productId, productId + std::string(DiscountEnding)})
        if (_shop->IsOnItsWay(id)) return id;
    return IdToday(productId);
}

bool PurchaseService::Buy(const std::string& productId, std::vector<ItemRewardData> rewards) {
    auto soldId = IdToBuy(productId);
    if (IsBusy()) LogInfo("Purchase is already in progress for product: " + _inWindow, LogTag);
    if (IsBusy() || !_shop->Find(soldId)) return false;
    if (rewards.empty()) rewards = ContentsOf(soldId);
    if (rewards.empty()) return false;
    if (!_shop->IsOnItsWay(soldId)) { // otherwise, the shop refuses this payment, and the earlier choice counts
        Forget(soldId);
        _store->Saved().KeepChoice({soldId, std::move(rewards), TimeUtils::GetCurrentUtcTimestampMillis()});
    }
    _inWindow = productId;
    LogInfo("Initiating purchase for product: " + soldId, LogTag);
    LogGameEvent("IAP_clicked", {{"product_id", soldId}, {"current_episode", _episode->CurrentEpisodeId()}});
    Started(productId);
    Pay(soldId).Forget();
    return true;
}

Task<> PurchaseService::Pay(std::string soldId) {
    if (co_await _saver->SaveNow()) _shop->Buy(soldId);
    else OnFailed({soldId, PurchaseFailureReason::Unknown, "NotEnoughDiskSpace"});
}

static const char* EventOf(PurchaseFailureReason reason) {
    using enum PurchaseFailureReason;
    switch (reason) {
    case PurchasingUnavailable: return "IAP_failed_unavailable";
    case ExistingPurchasePending: return "IAP_failed_existing_purchase_pending";
    case ProductUnavailable: return "IAP_failed_product_unavailable";
    case UserCancelled: return "IAP_failed_user_cancelled";
    case PaymentDeclined: return "IAP_failed_payment_declined";
    case DuplicateTransaction: return "IAP_failed_duplicate";
    default: return "IAP_failed";
    }
}

void PurchaseService::OnFailed(const PurchaseFailure& failure) {
    using enum PurchaseFailureReason;
    std::string reason(EnumTableOf<PurchaseFailureReason>().ByValue(int32_t(failure.Reason))->Name);
    LogInfo("Purchase failed for product: " + failure.ProductId + ", Reason: " + reason +
                ", message: " + failure.Message,
            LogTag);
    auto coupon = _discount->DiscountProgress();
    LogGameEvent(EventOf(failure.Reason), {{"product_id", failure.ProductId},
                                           {"current_episode", _episode->CurrentEpisodeId()},
                                           {"reason", reason},
                                           {"error", failure.Message.empty() ? "none" : failure.Message},
                                           {"rv_discount_coupon", coupon.Percentage},
                                           {"rv_discount_progress", coupon.Watched},
                                           {"rv_cap", coupon.Needed}});
    if (WithoutDiscount(failure.ProductId) != _inWindow) return;
    if (failure.Reason == ExistingPurchasePending) UseCoupon(failure.ProductId);
    if (failure.Reason == UserCancelled || failure.Reason == PaymentDeclined) Forget(failure.ProductId);
    if (failure.Reason != UserCancelled) Failed(failure.Message);
    End(_inWindow);
}

void PurchaseService::End(const std::string& productId) {
    if (productId != _inWindow) return;
    auto ended = std::exchange(_inWindow, {});
    Ended(ended);
}

// ---- granting

const PendingPurchase* PurchaseService::PendingOf(const std::string& soldId) const {
    auto find = [this](const std::string& id) {
        return FindBy(_store->Saved().PendingPurchases, &PendingPurchase::ProductId, id);
    };
    auto* pending = find(soldId);
    return pending ? pending : find(WithoutDiscount(soldId)); // versions before 1.2.0 saved it this way
}

void PurchaseService::Forget(const std::string& soldId) {
    std::erase_if(_store->Saved().PendingPurchases, [&](auto& pending) { return pending.ProductId == soldId; });
}

void PurchaseService::OnBought(const ShopTransaction& transaction) {
    if (_store->Saved().StorePurchaseHistory.KnowsTransaction(transaction.Id)) {
        LogWarning("Transaction already processed: " + transaction.Id, LogTag);
        if (_unkept.contains(transaction.Id)) return; // confirmed as soon as it is saved
        _saved.Arrivals.erase(transaction.Id);
        return _shop->Confirm(transaction.Id);
    }
    if (!AwaitsChoice(transaction)) return Deliver(transaction);
    _waiting.push_back(transaction);
    _nextLook.Stop();
    _nextLook = After(RealSeconds(60), [this] { TakeWaiting(); }); // the day may end while the game is running
    End(WithoutDiscount(transaction.ProductId));
}

// A payment that began on another device stays with the shop until the cloud says what was chosen there. After a day,
// players get what the sheets say today, because the cloud may never answer.
bool PurchaseService::AwaitsChoice(const ShopTransaction& transaction) {
    static constexpr int64_t Longest = 86'400'000; // ms
    if (PendingOf(transaction.ProductId) || _cloudGame->IsCloudMerged()) return false;
    auto now = TimeUtils::GetCurrentUtcTimestampMillis();
    auto& arrival = _saved.Arrivals.try_emplace(transaction.Id, now).first->second;
    arrival = std::min(arrival, now); // the clock may have been ahead
    return now - arrival < Longest;
}

// What was bought on other devices comes first: one of the waiting payments may be among it.
void PurchaseService::OnMerged() {
    GrantOwed();
    TakeWaiting();
}

void PurchaseService::TakeWaiting() {
    for (auto& transaction : std::exchange(_waiting, {})) OnBought(transaction);
}

void PurchaseService::Deliver(const ShopTransaction& transaction) {
    auto& soldId = transaction.ProductId;
    StorePurchasedProduct product{.ProductId = soldId, .TransactionId = transaction.Id};
    if (auto* pending = PendingOf(soldId)) product.Rewards = pending->Rewards;
    if (auto* sold = _shop->Find(soldId)) {
        product.Price = sold->Price;
        product.PriceString = sold->PriceText;
        product.CurrencyCode = sold->CurrencyCode;
    }
    if (auto* known = _store->GetPurchasableProduct(soldId)) product.UsdPrice = known->UsdCost;
    auto purchase = PurchaseOf(product);
    if (purchase.Rewards.empty()) return End(purchase.ProductId); // the shop keeps it until an update sells it
    _saved.Arrivals.erase(transaction.Id);
    Paid(purchase);
    UseCoupon(soldId);
    Forget(soldId);
    Grant(purchase);
    LogInfo("Purchase succeeded for product: " + soldId, LogTag);
    auto coupon = _discount->DiscountProgress(); // the next one
    LogGameEvent("IAP_successful",
                 {{"product_id", soldId},
                  {"current_episode", _episode->CurrentEpisodeId()},
                  {"rv_discount_coupon", coupon.Percentage},
                  {"rv_discount_progress", coupon.Watched},
                  {"rv_cap", coupon.Needed}},
                 {}, {AnalyticsHandlerType::Mixpanel});
    KeepAndConfirm(transaction.Id).Forget();
    Granted(purchase);
    End(purchase.ProductId);
}

// Buying counts as playing. A purchase that arrives later doesn't, because it follows the player to any device.
void PurchaseService::Grant(const Purchase& purchase) {
    if (purchase.ProductId == _inWindow) AddToGame(purchase);
    else _saver->ChangeUnplayed([&] { AddToGame(purchase); });
}

// Changes everything at once, so that no save holds half a purchase.
void PurchaseService::AddToGame(const Purchase& purchase) {
    auto& saved = _store->Saved();
    saved.StorePurchaseHistory.AddPurchasedProduct(purchase.Product);
    auto* known = _store->GetPurchasableProduct(purchase.ProductId);
    for (auto& reward : purchase.Rewards)
        _rewards->CollectReward(reward, {}, known ? known->Source : SimpleProduct::InStore, RewardPart::DataOnly);
    Granting(purchase);
    StoreObserver::FireEvent<StoreEvent::StoreCapsReset>();
    SetUserProperty("total_usd_revenue", saved.StorePurchaseHistory.TotalUsdSpent.Text());
}

// A coupon pays only for a purchase that began after it. A late payment has used its own coupon already.
void PurchaseService::UseCoupon(const std::string& soldId) {
    auto* pending = IsDiscounted(soldId) ? PendingOf(soldId) : nullptr;
    auto* running = pending ? _store->ActiveRvDiscountOffer() : nullptr; // it may have ended during the payment
    if (!running || pending->Began < _store->Saved().StoreRvDiscountHistory.PossibleOffer->OfferActivationTime) return;
    auto coupon = *running;
    _store->ConsumeRvDiscountOffer(coupon);
    StoreObserver::FireEvent<StoreEvent::RvDiscountOfferConsumed>(coupon);
}

Task<> PurchaseService::KeepAndConfirm(std::string transactionId) {
    _unkept.insert(transactionId);
    while (!co_await _saver->SaveNow()) co_await RealSeconds(SecondsToNextTry);
    _unkept.erase(transactionId);
    _shop->Confirm(transactionId);
}
