#include "Domains/Store/PurchaseService.h"
#include "Domains/Data/Analytics/IEventLogger.h"
#include "Domains/Data/Analytics/IUserProperties.h"
#include "Domains/Data/Core/EnumerableExtensions.h"

static constexpr auto DiscountEnding = StoreDataProvider::DiscountEnding;
static constexpr float SecondsToNextTry = 5;

static std::string WithoutDiscount(const std::string& soldId) {
    return soldId.ends_with(DiscountEnding) ? soldId.substr(0, soldId.size() - DiscountEnding.size()) : soldId;
}

void PurchaseService::Start() {
    Listen(_shop->Bought, &PurchaseService::OnBought);
    Listen(_shop->Failed, &PurchaseService::OnFailed);
    Listen(_shop->Opened, [this] { PricesChanged(); });
    auto tell = [this](const RvDiscountOfferSetting&) { PricesChanged(); };
    StoreObserver::AddListener<StoreEvent::RvDiscountOfferActivated>(this, tell);
    StoreObserver::AddListener<StoreEvent::RvDiscountOfferDeactivated>(this, tell);
    StoreObserver::AddListener<StoreEvent::RvDiscountOfferConsumed>(this, tell);
}

void PurchaseService::Open() {
    std::map<std::string, Decimal> products;
    for (auto& [id, product] : _store->PurchasableProducts()) products[id] = product.UsdCost;
    _shop->Open(products);
    GrantOwed();
}

// The other game has counted the money already. Products that this version doesn't sell wait for an update.
void PurchaseService::GrantOwed() {
    auto granted = std::erase_if(_store->Saved().OwedPurchases, [this](auto& owed) {
        if (_store->Saved().StorePurchaseHistory.KnowsTransaction(owed.TransactionId)) return true;
        auto purchase = PurchaseOf(owed.ProductId);
        if (!purchase) return false;
        purchase->Product = owed;
        if (!owed.Rewards.empty()) purchase->Rewards = owed.Rewards; // as the player chose them
        Grant(*purchase);
        return true;
    });
    if (granted) _saver->SaveNow().Forget();
}

std::string PurchaseService::IdToday(const std::string& productId) const {
    auto discounted = productId + std::string(DiscountEnding);
    bool isCheaper = _store->ActiveRvDiscountOffer() && _store->GetPurchasableProductProduct(discounted);
    return isCheaper ? discounted : productId;
}

std::string PurchaseService::PriceText(const std::string& productId) const {
    auto* product = _shop->Find(IdToday(productId));
    return product ? product->PriceText : "";
}

// ---- paying

bool PurchaseService::Buy(const std::string& productId, std::vector<ItemRewardData> rewards) {
    auto soldId = IdToday(productId);
    if (IsBusy() || !_shop->Find(soldId)) return false;
    _inWindow = productId;
    _store->Saved().PendingPurchase = {productId, std::move(rewards)};
    LogGameEvent("IAP_clicked", {{"product_id", soldId}});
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

// Keeps what the player chose until a late payment arrives, and uses up the coupon. The shop accepts no second payment
// for the same product meanwhile, so the first choice stays.
void PurchaseService::SetAside(bool isDiscounted) {
    auto shown = std::exchange(_store->Saved().PendingPurchase, {});
    auto& late = _store->Saved().LatePurchases;
    if (std::ranges::count(late, shown.ProductId, &PendingPurchase::ProductId)) return;
    late.push_back(std::move(shown));
    if (isDiscounted) UseCoupon();
}

void PurchaseService::OnFailed(const PurchaseFailure& failure) {
    LogGameEvent(EventOf(failure.Reason),
                 {{"product_id", failure.ProductId},
                  {"reason", std::string(EnumTableOf<PurchaseFailureReason>().ByValue(int32_t(failure.Reason))->Name)},
                  {"error", failure.Message.empty() ? "none" : failure.Message}});
    if (WithoutDiscount(failure.ProductId) != _inWindow) return;
    if (failure.Reason == PurchaseFailureReason::ExistingPurchasePending)
        SetAside(failure.ProductId.ends_with(DiscountEnding));
    else _store->Saved().PendingPurchase = {};
    if (failure.Reason != PurchaseFailureReason::UserCancelled) Failed(failure.Message);
    End(_inWindow);
}

void PurchaseService::End(const std::string& productId) {
    if (productId != _inWindow) return;
    auto ended = std::exchange(_inWindow, {});
    Ended(ended);
}

// ---- granting

std::optional<std::vector<ItemRewardData>> PurchaseService::RewardsOf(const std::string& productId) const {
    auto& saved = _store->Saved();
    if (saved.PendingPurchase.ProductId == productId && !saved.PendingPurchase.Rewards.empty())
        return saved.PendingPurchase.Rewards;
    auto* late = FindBy(saved.LatePurchases, &PendingPurchase::ProductId, productId);
    if (late && !late->Rewards.empty()) return late->Rewards;
    for (auto* seller : Services::All<IPurchaseContents>())
        if (auto rewards = seller->GetRewardsOf(productId)) return rewards;
    return {};
}

std::optional<Purchase> PurchaseService::PurchaseOf(const std::string& soldId) const {
    auto productId = WithoutDiscount(soldId);
    if (auto rewards = RewardsOf(productId))
        return Purchase{.ProductId = productId, .IsDiscounted = productId != soldId, .Rewards = std::move(*rewards)};
    LogError("Nobody sells " + soldId, "PurchaseService");
    return {};
}

void PurchaseService::OnBought(const ShopTransaction& transaction) {
    if (_unkept.contains(transaction.Id)) return; // the shop has reported it twice
    if (_store->Saved().StorePurchaseHistory.KnowsTransaction(transaction.Id)) return _shop->Confirm(transaction.Id);
    auto purchase = PurchaseOf(transaction.ProductId);
    if (!purchase) return End(WithoutDiscount(transaction.ProductId)); // the shop keeps it until an update sells it
    purchase->Product.ProductId = transaction.ProductId;
    purchase->Product.TransactionId = transaction.Id;
    purchase->Product.Rewards = purchase->Rewards;
    if (auto* product = _shop->Find(transaction.ProductId)) {
        purchase->Product.Price = product->Price;
        purchase->Product.PriceString = product->PriceText;
        purchase->Product.CurrencyCode = product->CurrencyCode;
    }
    if (auto* known = _store->GetPurchasableProductProduct(transaction.ProductId))
        purchase->Product.UsdPrice = known->UsdCost;
    Paid(*purchase);
    Grant(*purchase);
    LogGameEvent("IAP_successful", {{"product_id", transaction.ProductId}}, {}, {AnalyticsHandlerType::Mixpanel});
    KeepAndConfirm(transaction.Id).Forget();
    Granted(*purchase);
    End(purchase->ProductId);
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
    bool isPending = saved.PendingPurchase.ProductId == purchase.ProductId;
    if (isPending) saved.PendingPurchase = {};
    std::erase_if(saved.LatePurchases, [&](auto& late) { return late.ProductId == purchase.ProductId; });
    for (auto& reward : purchase.Rewards) _rewards->CollectReward(reward, {}, purchase.ProductId, RewardPart::DataOnly);
    Granting(purchase);
    if (purchase.IsDiscounted && isPending) UseCoupon(); // late and owed purchases have used theirs already
    StoreObserver::FireEvent<StoreEvent::StoreCapsReset>();
    SetUserProperty("total_usd_revenue", saved.StorePurchaseHistory.TotalUsdSpent.Text());
}

void PurchaseService::UseCoupon() {
    auto* running = _store->ActiveRvDiscountOffer();
    if (!running) return; // the coupon ended while the player was paying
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
