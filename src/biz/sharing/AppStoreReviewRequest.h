#pragma once

namespace KippoBiz::AppStoreReviewRequest {

// Asks the user for a review, where the store has a dialog for that. This one has none.
inline void RequestReview() {}

}  // namespace KippoBiz::AppStoreReviewRequest
