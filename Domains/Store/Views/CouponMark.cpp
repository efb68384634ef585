#include "Domains/Store/StoreCoupon.h"
#include "engine/scene/Widgets/Label.h"

namespace {

// The running coupon's discount, on the buttons that lead to the store.
class CouponMark : public Component {
    void Created() override {
        Listen(_coupon->Changed, &CouponMark::Refresh);
        Refresh();
    }
    void Refresh() {
        auto* offer = _coupon->IsRunning() ? _coupon->Offer() : nullptr;
        SetActive(offer);
        if (offer) _percent->SetText("-" + std::to_string(offer->DiscountPercentage()) + "%");
    }
    Ref<Label> _percent;
    DESIGN(Component, _percent)
    Inject<StoreCoupon> _coupon;
};
COMPONENT(CouponMark)

} // namespace
