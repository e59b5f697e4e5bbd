#pragma once
// Asks at a happy moment whether she would review the app. Who agreed is never asked again; who declined is offered to
// write to the support, and is left alone for a while.
namespace Drov {
class StoreReviewHelper {
public:
    enum class Type { Story, Gift };
    static constexpr int intervalDays = 122;

    // Nothing happens when it is not due.
    static void AskRequestReview(Type type);
    static bool shouldRequestReview();
};
} // namespace Drov
