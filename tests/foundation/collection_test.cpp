/*
 * Checks growable arrays, object pools, linked lists, dictionaries and index helpers, with
 * emphasis on limits, reuse of storage and exact error texts. Contents are mostly joined into one
 * text, so a single comparison covers both elements and order. Many tests carry one container
 * through a chain of calls, so each expected value depends on the calls before it. CatchError
 * turns an exception into its message where the wording matters, and EXPECT_THROW checks the type
 * elsewhere.
 */
#include "foundation/collection/array_extension.h"
#include "foundation/collection/cached_pool.h"
#include "foundation/collection/fast_array.h"
#include "foundation/collection/fixed_pool.h"
#include "foundation/collection/multi_sorted_dictionary.h"
#include "foundation/collection/pool_dictionary.h"
#include "foundation/math/random.h"

#include <gtest/gtest.h>

#include <set>
#include <thread>

namespace velmorine {

using Texts = FastArray<std::string>;

template <class List> static std::string Join(const List& list) {
    std::string text;
    for (auto& item : list) text += item;
    return text;
}
// Returns an empty text if the action throws nothing. Exceptions that don't derive from
// std::exception pass through.
template <class Action> static std::string CatchError(Action action) {
    try {
        action();
    } catch (const std::exception& error) { return error.what(); }
    return "";
}

TEST(FastArray, GrowsInStepsAndKeepsItsSlots) {
    // A negative capacity is accepted, and the first elements make the array grow to 32.
    Texts array(-5);
    array.Add("a"), array.Add("b");
    EXPECT_EQ(array.Capacity(), 32);
    array.AddAtRange(std::vector<std::string>{"1", "2"}, 1);
    EXPECT_EQ(Join(array), "a12b");
    array.Resize(0), array.Resize(3);  // the old elements reappear
    EXPECT_EQ(Join(array), "a12");
    // Unlike Resize(0), Clear resets the strings, so growing again uncovers empty ones.
    array.Clear(), array.Resize(3);
    EXPECT_EQ(Join(array), "");

    FastValueArray<int> values(2);
    values.Fill(0, 2, [](int i) { return i + 5; });
    // A FastValueArray keeps its old values even after Clear, so slot 1 still holds 1 + 5.
    values.Clear(), values.Resize(2);
    EXPECT_EQ(values[1], 6);
    EXPECT_THROW(values.Fill(1, 2, [](int i) { return i; }), std::out_of_range);
    // Access is checked against the count of 2.
    EXPECT_THROW(values[2], std::out_of_range);
    EXPECT_THROW(values[-1], std::out_of_range);
    values.Resize(100);
    EXPECT_EQ(values[99], 0);
}

TEST(FastArray, RemovesElements) {
    auto array = Texts::Cast({"a", "b", "c", "d", "e"});
    EXPECT_TRUE(array.Remove("b"));
    EXPECT_FALSE(array.Remove("b"));
    array.RemoveAt(3);
    EXPECT_EQ(Join(array), "acd");
    // A start equal to the count is allowed and removes nothing; one position further is an error.
    array.RemoveRange(3, 7);
    EXPECT_EQ(CatchError([&] { array.RemoveRange(4, 1); }),
              "ERROR: FastArray.RemoveRange() failed. start idx:4, count:3");
    EXPECT_THROW(array.RemoveAt(3), std::out_of_range);
    // A count beyond the end is cut to the elements that are there.
    array.RemoveRange(1, 100);
    EXPECT_EQ(Join(array), "a");

    auto shared = std::make_shared<int>();
    FastArray<std::shared_ptr<int>> owners(4);
    owners.Add(shared), owners.Add(shared), owners.Add(shared);
    owners.RemoveAt(0), owners.Clear();
    EXPECT_EQ(shared.use_count(), 1);  // removed elements are released, not kept in spare slots

    FastArray<std::unique_ptr<std::vector<int>>> uniquePointers(1);
    // Inserting at the front gives vectors of size 2, 1 and 0. Growing from a capacity of 1 has to
    // move the pointers, since they can't be copied.
    for (int i = 0; i < 3; ++i) uniquePointers.AddAt(std::make_unique<std::vector<int>>(i), 0);
    uniquePointers.RemoveRange(0, 0), uniquePointers.RemoveAt(1);
    // Removing index 1 leaves sizes 2 and 0. Another sum would mean that the wrong element went.
    EXPECT_EQ(uniquePointers[0]->size() + uniquePointers[1]->size(), 2u);
}

TEST(FastArray, SearchesSortsAndCopies) {
    auto array = FastValueArray<int>::Cast({7, 1, 5, 3, 5});
    EXPECT_EQ(array.IndexOf(5), 2);
    EXPECT_EQ(array.IndexOf(5, 3), 4);
    EXPECT_EQ(array.LastIndexOf(5), 4);
    // The second argument is the lowest index searched, so the 7 at index 0 isn't found.
    EXPECT_EQ(array.LastIndexOf(7, 1), -1);
    array.Sort([](int a, int b) { return a - b; });
    EXPECT_EQ(array.Trim(0, 5), (std::vector{1, 3, 5, 5, 7}));
    // Returns a positive number if the key lies behind the element, which is the opposite sign of
    // the sorting comparison above.
    const auto order = [](int element, int key) { return key - element; };
    for (int value : {1, 3, 7}) EXPECT_EQ(array[array.BinarySearch(value, order)], value);
    for (int value : {0, 4, 8}) EXPECT_EQ(array.BinarySearch(value, order), -1);
    // Takes a start and a count: 1, 3, 5, 5, 7 becomes 1, 5, 5, 3, 7.
    array.Reverse(1, 3);
    EXPECT_EQ(array.Trim(1, 3), (std::vector{5, 5, 3}));
    EXPECT_EQ(CatchError([&] { array.Trim(4, 2); }),
              "ERROR: FastValueArray.Trim() failed. list.count:5, start:4, count:2, max:6");
    std::vector<int> target(6);
    array.CopyTo(target, 1);
    EXPECT_EQ(target, (std::vector{0, 1, 5, 5, 3, 7}));
    // Five elements from index 2 would end at 7, but the target has six places.
    EXPECT_THROW(array.CopyTo(target, 2), std::invalid_argument);
    // The start must lie inside the target even if there is nothing to copy.
    EXPECT_THROW(FastValueArray<int>().CopyTo(target, 6), std::invalid_argument);
    array.CopyTo(3, target, 0, 2);
    EXPECT_EQ(target, (std::vector{3, 7, 5, 5, 3, 7}));
    EXPECT_EQ(CatchError([&] { array.CopyTo(0, target, 5, 2); }),
              "ERROR: FastValueArray.CopyTo() failed. out of range:dest.Length:6, end:7)");
    // Here the source is too short: two elements from index 4 would need six.
    EXPECT_THROW(array.CopyTo(4, target, 0, 2), std::out_of_range);
    EXPECT_THROW(array.CopyTo(0, target, -1, 2), std::out_of_range);
}

TEST(FastArray, SortSurvivesInconsistentComparisons) {
    FastValueArray<int> cards(100);
    cards.Fill(0, 100, [](int i) { return i; });
    // Random answers contradict each other, which std::sort doesn't permit: its behaviour would be
    // undefined. Sort must still end and stay within the array.
    for (int i = 0; i < 20; ++i) cards.Sort([](int, int) { return SystemExtension::RandomRange(-1, 2); });
    EXPECT_NE(cards.Trim(0, 3), (std::vector{0, 1, 2}));
    cards.Sort([](int a, int b) { return b - a; });
    // Descending order from 99 to 0 proves that no card was lost or duplicated by the random
    // sorts.
    for (int i = 0; i < 100; ++i) EXPECT_EQ(cards[i], 99 - i);
}

TEST(FastArray, CanGrowDuringIteration) {
    FastValueArray<int> array(1);
    array.Add(1);
    int iterations = 0;
    // The end of the loop is fixed when it starts, so the added element isn't visited, although
    // adding it exceeds the initial capacity of 1.
    for (int item : array) array.Add(item), ++iterations;
    EXPECT_EQ(iterations, 1);
}

TEST(FixedArray, DoesNotGrow) {
    FixedArray<std::string> array(4), filledArray(4, 10);
    for (int i = 0; i < 4; ++i) array.Add("x");
    EXPECT_EQ(CatchError([&] { array.Add("y"); }), "ERROR: FastArray.AllocateMore() failed. capacity:4, count:4");
    // Ten initial elements don't fit into a capacity of 4, so the array is created larger.
    EXPECT_EQ(filledArray.Capacity(), 32);
    EXPECT_EQ(Join(array), "xxxx");
    // The copy is an ordinary FastArray and may grow, while the original needs an explicit
    // Reserve.
    auto copy = Texts::Copy(array);
    copy.Add("y");
    array.Reserve(5), array.Add("z");
    EXPECT_EQ(Join(copy) + Join(array), "xxxxyxxxxz");
}

TEST(FixedPool, ReusesMostRecentlyFreedObject) {
    int createdCount = 0;
    // Objects are named in the order of their creation, so a text shows which ones are reused.
    FixedPool<std::string> pool(4, 3, [&](auto&) { return std::make_unique<std::string>(1, 'a' + createdCount++); });
    EXPECT_EQ(createdCount, 3);
    for (int i = 0; i < 4; ++i) pool.Alloc();
    // The three objects made in advance are handed out from last to first, and the fourth call
    // creates "d".
    EXPECT_EQ(Join(pool), "cbad");
    EXPECT_EQ(CatchError([&] { pool.Alloc(); }), "ERROR: FixedPool.Add() failed. capacity = 4, count = 4");
    pool.RemoveRange(1, 2);
    EXPECT_EQ(Join(pool), "cd");
    // The range freed "b" and then "a", so "a" is handed out first.
    EXPECT_EQ(pool.AllocAt(1), "a");
    EXPECT_EQ(pool.Alloc(), "b");
    EXPECT_FALSE(pool.Contains("b"));  // compares addresses, not values
    EXPECT_TRUE(pool.Remove(pool[0]));
    EXPECT_EQ(CatchError([&] { pool.RemoveRange(3, 1); }),
              "ERROR: FixedPool.RemoveRange() failed. start idx = 3, end idx = 4, count = 3");
    pool.Clear();
    // Clear frees "a", "d" and "b" in this order, so "b" is the most recent.
    EXPECT_EQ(pool.Alloc(), "b");
    pool.Purge(), pool.ReserveAddSafe(10);
    // Four objects existed before. The request for ten is limited by the capacity to four new
    // ones.
    EXPECT_EQ(createdCount, 8);
    EXPECT_THROW((FixedPool<int>(4, 5, {})), std::logic_error);
    // This pool was given no function that creates objects, so it can't hand out its first one.
    EXPECT_THROW(FixedPool<int>(1).Alloc(), std::logic_error);
}

TEST(FixedPool, SearchesAndSortsLiveObjects) {
    int createdCount = 0;
    FixedPool<int> pool(5, 5, [&](auto&) { return std::make_unique<int>(createdCount++); });
    for (int i = 0; i < 5; ++i) pool.Alloc();
    const int& three = pool[1];
    pool.RemoveAt(4);  // the pool now contains 4, 3, 2, 1
    // Both searches find index 1, which gives 1 * 10 + 1.
    EXPECT_EQ(pool.IndexOf(three, 1) * 10 + pool.LastIndexOf(three), 11);
    // Neither range contains index 1. The sum is -2 only if both searches return -1.
    EXPECT_EQ(pool.IndexOf(three, 2) + pool.LastIndexOf(three, 2, 2), -2);
    EXPECT_EQ(CatchError([&] { pool.IndexOf(three, 5); }),
              "ERROR: FixedPool.IndexOf(startIdx) failed. start idx = 5, count = 4");
    EXPECT_EQ(CatchError([&] { pool.LastIndexOf(three, 5); }),
              "ERROR: FixedPool.LastIndexOf(startIdx) failed. start idx = 5, count = 4");
    const auto text = [&] {
        std::string text;
        for (const int* item : pool.Trim()) text += std::to_string(*item);
        return text;
    };
    // Sorts three objects from index 1, so the 4 in front stays where it is.
    pool.Sort(1, 3, [](int a, int b) { return a - b; });
    EXPECT_EQ(text(), "4123");
    pool.Sort([](int a, int b) { return a - b; });
    EXPECT_EQ(pool.BinarySearch(3, [](int item, int key) { return key - item; }), 2);
    // 1234 becomes 2134 and then, reversed as a whole, 4312.
    pool.Reverse(0, 2), pool.Reverse();
    EXPECT_EQ(text(), "4312");
    EXPECT_THROW(pool.Sort(0, 5, [](int a, int b) { return a - b; }), std::out_of_range);  // only four objects are live
    EXPECT_THROW(pool.Reverse(-1, 2), std::out_of_range);
}

TEST(CachedList, ReusesItsNodes) {
    CachedList<std::string> list, otherList;
    auto* b = list.AddLast("b");
    EXPECT_EQ(list.Capacity(), 16);
    list.AddFirst("a"), list.AddAfter(b, "d"), list.AddBefore(b->Next(), "c");
    // Walks the list in both directions, so a link that was updated on one side only shows up as
    // "torn".
    const auto text = [&] {
        std::string forwardText, backwardText;
        for (auto* node = list.First(); node; node = node->Next()) forwardText += node->Value;
        for (auto* node = list.Last(); node; node = node->Previous()) backwardText.insert(0, node->Value);
        return forwardText == backwardText ? forwardText : "torn";
    };
    EXPECT_EQ(text(), "abcd");
    list.Remove(b);
    // A removed node belongs to no list, and one from another list is refused as well.
    EXPECT_THROW(list.Remove(b), std::logic_error);
    EXPECT_THROW(otherList.AddAfter(list.First(), "x"), std::logic_error);
    // The node just freed is used again and still holds its old value, which is why "b" reappears
    // at the end.
    EXPECT_EQ(list.AllocLast(), b);
    EXPECT_EQ(text(), "acdb");
    EXPECT_TRUE(list.Remove("c") && !list.Remove("c"));
    // Both "a" and "b" satisfy the condition; the search from the end meets "b" first.
    EXPECT_EQ(list.FindLast([](auto& value) { return value < "c"; }), b);
    for (int i = 0; i < 14; ++i) otherList.AddLast("x");
    list.Poll(otherList);
    // Poll takes over the other list's free nodes too: 3 + 14 used and 15 free make two blocks of
    // 16.
    EXPECT_EQ(list.Count() + list.FreeCount(), 32);
    EXPECT_EQ(otherList.Count(), 0);
    list.RemoveFirst(), list.RemoveLast();
    EXPECT_EQ(text(), "db" + std::string(13, 'x'));
    // Clear keeps the nodes for reuse, so Purge has to follow to bring the capacity to 0.
    list.Clear(), list.Purge();
    EXPECT_EQ(list.Capacity(), 0);
    EXPECT_THROW(list.RemoveFirst(), std::logic_error);
}

TEST(CachedList, CanBeCopied) {
    CachedList<std::string> list(20);
    for (auto value : {"a", "b", "c"}) list.AddLast(value);
    auto copy = list.Clone();
    list.RemoveFirst();
    EXPECT_EQ(copy.Capacity(), 20);
    EXPECT_EQ(Join(copy) + Join(list), "abcbc");

    std::vector<std::string> array(5, "-");
    copy.CopyTo(array, 2);
    // Three elements from index 2 fill the array exactly to its end.
    EXPECT_EQ(Join(array), "--abc");
    EXPECT_EQ(CatchError([&] { copy.CopyTo(array, 3); }),
              "ERROR: CachedPool.CopyTo() failed. out of range(dst len = 5, end idx = 6)");
    EXPECT_THROW(copy.CopyTo(array, -1), std::out_of_range);
    // The failed calls above must not have copied a part of the elements.
    EXPECT_EQ(Join(array), "--abc");
}

TEST(MultiSortedDictionary, SortsKeysAndKeepsOrderOfValues) {
    // With std::greater the largest key comes first, while the values of one key stay in the order
    // they were added.
    MultiSortedDictionary<int, std::string, std::greater<>> dictionary;
    dictionary.Add(1, "y"), dictionary.Add(2, "x"), dictionary.Add(2, "z");
    std::string text;
    for (auto& [key, values] : dictionary.Elements()) text += std::to_string(key) + Join(values);
    EXPECT_EQ(text, "2xz1y");
    EXPECT_TRUE(dictionary.ContainsValue("z") && !dictionary.ContainsValue("a"));
    // Reading a missing key with [] creates it with an empty list, and the rest of the test relies
    // on key 3 existing.
    EXPECT_TRUE(dictionary[3].empty() && dictionary.ContainsKey(3));

    std::string pairs;
    for (const auto& [key, value] : dictionary) {
        pairs += std::to_string(key) + value;
        if (value == "x") dictionary.Add(2, "late");  // the current loop must not visit this new entry
    }
    for (int key : dictionary.Keys()) pairs += std::to_string(key);
    // Key 3 appears among the keys but not in the loop over pairs, since it has no values.
    EXPECT_EQ(pairs + Join(dictionary.Values()), "2x2z1y321xzlatey");
    // Runs the action during a loop over the pairs and returns the error that the changed
    // dictionary then raises.
    const auto change = [&](auto action) {
        return CatchError([&] {
            for (const auto& pair : dictionary) static_cast<void>(pair), action();
        });
    };
    EXPECT_NE(change([&] { dictionary[2].clear(); }), "");
    // Key 2 was emptied by the previous check, so the loop now starts at key 1, which is removed
    // under it.
    EXPECT_NE(change([&] { dictionary.Remove(1); }), "");
    EXPECT_EQ(change([] { FAIL(); }), "");  // only keys without values are left, so the loop has no iterations
}

TEST(ArrayExtension, DrawsDistinctIndexes) {
    EXPECT_EQ(ArrayExtension::ToIndexArray(2.0f), (std::vector{0.f, 1.f}));
    EXPECT_TRUE(ArrayExtension::ToIndexArray(-1).empty());
    for (int i = 0; i < 50; ++i) {
        // Asks for two to five distinct indexes from 10 up to but not including 15, so at most
        // every one of the five is drawn.
        const auto indexes = ArrayExtension::ToIndexArrayAdvanced(2, 5, 10, 15);
        const std::set<int> distinctIndexes(indexes.begin(), indexes.end());
        EXPECT_TRUE(distinctIndexes.size() == indexes.size() && indexes.size() >= 2);
        EXPECT_TRUE(*distinctIndexes.begin() >= 10 && *distinctIndexes.rbegin() < 15);
    }
    // Up to four distinct indexes can't be drawn from three.
    EXPECT_THROW(ArrayExtension::ToIndexArrayAdvanced(1, 4, 0, 3), std::invalid_argument);
    EXPECT_THROW(ArrayExtension::ToIndexArrayAdvanced(-1, 4, 0, 9), std::invalid_argument);
}

// Stays without a definition: the search below handles pointers and must not need the complete
// type.
struct Card;

TEST(ArrayExtension, SearchesRangesAndSortsStably) {
    using namespace ArrayExtension;
    const std::vector<int> numbers{5, 7, 5};
    EXPECT_EQ(IndexOf(numbers, 0, 3, 5), 0);
    EXPECT_EQ(LastIndexOf(numbers, 0, 3, 5), 2);
    // The end is exclusive, so just the 7 at index 1 is examined.
    EXPECT_FALSE(Contains(numbers, 1, 2, 5));
    // The end may exceed the list as long as the value is found first; otherwise the search runs
    // off the list and throws.
    EXPECT_EQ(IndexOf(numbers, 0, 10, 7), 1);
    EXPECT_THROW(IndexOf(numbers, 0, 10, 8), std::out_of_range);
    // NAN doesn't equal itself, so it's never found.
    EXPECT_EQ(IndexOf(std::vector{NAN}, 0, 1, NAN), -1);
    EXPECT_EQ(CatchError([&] { LastIndexOf(numbers, -1, 3, 5); }),
              "INDEXOF_INVALID_ARGS! START:-1, END:3, VALUE:5, TYPE:int");
    EXPECT_EQ(CatchError([&] { Contains(std::vector<Card*>(1), -1, 3, nullptr); }),
              "INDEXOF(CLASS)_INVALID_ARGS! START:-1, END:3, VALUE:, TYPE:Card*");
    EXPECT_EQ(Trim(numbers, 1, 2), (std::vector{7, 5}));
    // A count of 0 is accepted even with a start far behind the end.
    EXPECT_TRUE(Trim(numbers, 9, 0).empty());
    for (auto [start, count] : {std::pair{2, 2}, {-1, 2}, {0, -1}})
        EXPECT_THROW(Trim(numbers, start, count), std::out_of_range) << start;

    std::vector<std::string> list{"2a", "1b", "2c", "0d"};
    // Compares just the digits, so "2a" must stay in front of "2c" if the sort is stable.
    InsertionSort(list, [](auto& a, auto& b) { return a[0] - b[0]; });
    EXPECT_EQ(Join(list), "0d1b2a2c");
}

using Cache = PoolDictionary<std::string, int>;
using Handle = PoolDictionaryAutoObj<std::string, int>;

TEST(PoolDictionary, DropsOldestUnusedEntries) {
    Cache cache(2, 0);
    cache.Add("a", 1, 0), cache.Add("b", 2, 0);
    // Entries are committed when added unless stated otherwise, and committed ones can't be
    // dropped to make room.
    EXPECT_EQ(CatchError([&] { cache.Add("c", 3, 0); }), "PoolDictionary Error: overflow");
    cache.Decommit("a"), cache.Decommit("b");
    cache.Add("c", 3, 0);
    EXPECT_TRUE(!cache.Contains("a") && cache.IsUncommitted("b") && cache.IsCommitted("c"));

    Cache weightedCache(9, 100);
    // The two entries added with false are unused from the start and may be dropped; "held" is in
    // use.
    weightedCache.Add("old", 0, 30, false), weightedCache.Add("new", 0, 50, false), weightedCache.Add("held", 0, 0);
    // The weights would add up to 30 + 50 + 40 = 120, so the oldest unused entry goes and 90
    // remain.
    EXPECT_TRUE(weightedCache.ModifyWeight("held", 40));
    EXPECT_TRUE(!weightedCache.Contains("old") && weightedCache.Contains("new"));
    EXPECT_EQ(weightedCache.WeightCurrent(), 90);
    weightedCache.ModifyWeight("new", 60);  // 40 + 60 reaches the limit of 100, but an entry never drops itself
    EXPECT_TRUE(weightedCache.Contains("new"));
    weightedCache.RemoveUnusedAll();
    EXPECT_EQ(weightedCache.WeightCurrent(), 40);
    // Initialising again also removes entries that are in use.
    weightedCache.Initialize(1, 50);
    EXPECT_TRUE(weightedCache.Count() == 0 && weightedCache.WeightCurrent() == 0);
    weightedCache.Add("a", 1, 30, false), weightedCache.Add("b", 2, 30, false);
    EXPECT_EQ(weightedCache.Count(), 1);
}

TEST(PoolDictionary, ReleasesReferencesOfDestroyedHandles) {
    auto cache = std::make_unique<Cache>(9, 0);
    Handle a, b;
    a.Open("key", 7, 0, *cache);
    EXPECT_TRUE(b.Commit("key", *cache) && b.Commit("key", *cache));  // the second call releases the first reference
    EXPECT_EQ(b.RefCount(), 2);
    // The handle is moved into the thread and destroyed there, so its reference is released away
    // from the thread that uses the cache.
    std::thread([c = std::move(b)] {}).join();
    EXPECT_EQ(a.RefCount(), 2);
    // The release is merely noted at first, and the count drops when the cache processes it here.
    cache->UpdateGarbages();
    EXPECT_EQ(a.RefCount(), 1);

    cache->Decommit("key", true);  // drops all references, including the one that `a` holds
    EXPECT_TRUE(b.Commit("key", *cache));
    // The reference of `a` was already dropped, so closing it must not take away the one that `b`
    // has just acquired.
    a.Close();
    EXPECT_EQ(b.RefCount(), 1);
    cache->Remove("key");
    a.Open("key", 8, 0, *cache);  // a new entry with the same key
    // `b` still refers to the removed entry, so closing it must leave the new entry alone despite
    // the same key.
    b.Close();
    EXPECT_EQ(a.RefCount(), 1);
    EXPECT_FALSE(b.Commit("none", *cache));
    EXPECT_EQ(b.RefCount(), -2);
    cache = nullptr;
    // The value outlives the cache as long as a handle is open, and `a` is later destroyed without
    // a cache to return to.
    EXPECT_EQ(*a.Value(), 8);
}

}
