#pragma once
#include <span>
#include <vector>

namespace velmorine {

// Selects a random index. The probability of each index is proportional to its weight.
class Probability {
public:
    void Init() { weights_.clear(), TotalProbability = 0; }
    void PushProbability(int weight) { weights_.push_back(weight), TotalProbability += weight; }
    void PushProbability(std::span<const int> weights) {
        for (int weight : weights) PushProbability(weight);
    }
    int GetProbabilityCount() const { return weights_.size(); }
    // Returns the selected index, or -1 if there are no weights.
    int CreateProbability() const;

    int TotalProbability = 0;

private:
    std::vector<int> weights_;
};

}
