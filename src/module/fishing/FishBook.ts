import { FishHandbookLO } from '#config/table/fishing';
import { Dictionary } from '#runtime/Dictionary';
import { List } from '#runtime/List';

/** A fish within an entry of the handbook. */
type BookPlace = readonly [chapterId: number, entryCode: number, fishCode: number];

/** The handbook's places of each fish, and which of them the player has looked at. */
export class FishBook {
  /** The entries of each chapter. */
  readonly chapters = new Dictionary<number, List<FishHandbookLO>>();
  /** Entries that need a fish, by fish and chapter. */
  readonly places = new Dictionary<number, Dictionary<number, List<number>>>();
  /** Fish that the player has looked at, by chapter and entry. Forgotten on logout. */
  readonly seen = new Dictionary<number, Dictionary<number, List<number>>>();

  load(): void {
    if (this.chapters.length) return;
    for (const row of FishHandbookLO.store.getValues()) {
      const { code, chapterId, fishCfg } = row;
      const chapter = this.chapters.get(chapterId) ?? new List<FishHandbookLO>();
      this.chapters.add(chapterId, chapter.add(row));
      for (const fish of fishCfg) addTo(this.places, fish, chapterId, code);
    }
  }

  *placesOf(fishCode: number): Generator<BookPlace> {
    for (const [chapterId, entries] of this.places.get(fishCode) ?? [])
      for (const entry of entries) yield [chapterId, entry, fishCode];
  }

  isSeen([chapterId, entryCode, fishCode]: BookPlace): boolean {
    return this.seen.get(chapterId)?.get(entryCode)?.contains(fishCode) ?? false;
  }

  markSeen(place: BookPlace): void {
    if (!this.isSeen(place)) addTo(this.seen, ...place);
  }
}

function addTo(
  map: Dictionary<number, Dictionary<number, List<number>>>,
  first: number,
  second: number,
  value: number,
): void {
  const inner = map.get(first) ?? new Dictionary<number, List<number>>();
  map.add(first, inner);
  inner.add(second, (inner.get(second) ?? new List<number>()).add(value));
}
