// Records by id, in an order that counts: they stay as they were added until they are sorted, and the top lists are
// simply the first ones. Screens hold the very records that are kept here.
#pragma once
#include <algorithm>
#include <memory>
#include <string>
#include <unordered_map>
#include <vector>

template <class Record>
class RecordCache {
  public:
    using Pointer = std::shared_ptr<Record>;

    Pointer find(const std::string& id) const {
        auto found = byId_.find(id);
        return found == byId_.end() ? nullptr : found->second;
    }
    bool contains(const std::string& id) const { return byId_.contains(id); }
    size_t size() const { return inOrder_.size(); }
    bool empty() const { return inOrder_.empty(); }
    auto begin() const { return inOrder_.begin(); }
    auto end() const { return inOrder_.end(); }

    template <class Test>
    std::vector<Pointer> where(Test holds, size_t most = SIZE_MAX) const {
        std::vector<Pointer> found;
        for (auto it = begin(); it != end() && found.size() < most; ++it)
            if (holds(**it)) found.push_back(*it);
        return found;
    }

    void put(const std::string& id, const Pointer& record) {  // in the place of the one that it replaces
        Pointer& known = byId_[id];
        if (known)
            *std::ranges::find(inOrder_, known) = record;
        else
            inOrder_.push_back(record);
        known = record;
    }
    void erase(const std::string& id) {
        if (auto gone = byId_.extract(id)) std::erase(inOrder_, gone.mapped());
    }
    void sortDescending(int Record::* by) { sortDescending(inOrder_, by); }
    static void sortDescending(std::vector<Pointer>& records, int Record::* by) {  // equals keep their order
        std::ranges::stable_sort(records, std::greater(), [by](const Pointer& record) { return *record.*by; });
    }

  private:
    std::unordered_map<std::string, Pointer> byId_;
    std::vector<Pointer> inOrder_;
};
