import { FishHandbookLO } from '#config/table/fishing';
import { Dictionary } from '#runtime/Dictionary';
import { List } from '#runtime/List';

/** Chapter, entry, and the fish in it. */
type Mark = readonly [chapterId: number, entryCode: number, fishCode: number];

/** Where each fish stands in the handbook, and which of them the player has looked at. */
export class FishBook {
  /** The entries of each chapter. */
  readonly chapters = new Dictionary<number, List<FishHandbookLO>>();
  /** By fish and chapter: the entries that ask for it. */
  readonly places = new Dictionary<number, Dictionary<number, List<number>>>();
  /** By chapter and entry. It lasts until the player leaves. */
  readonly seen = new Dictionary<number, Dictionary<number, List<number>>>();

  load(): void {
    if (this.chapters.length) return;
    for (const row of FishHandbookLO.store.getValues()) {
      const { code, chapterId, fishCfg } = row;
      const chapter = this.chapters.get(chapterId) ?? new List<FishHandbookLO>();
      this.chapters.add(chapterId, chapter.add(row));
      for (const fish of fishCfg) note(this.places, fish, chapterId, code);
    }
  }

  *placesOf(fishCode: number): Generator<Mark> {
    for (const [chapterId, entries] of this.places.get(fishCode) ?? [])
      for (const entry of entries) yield [chapterId, entry, fishCode];
  }

  isSeen([chapterId, entryCode, fishCode]: Mark): boolean {
    return this.seen.get(chapterId)?.get(entryCode)?.contains(fishCode) ?? false;
  }

  see(mark: Mark): void {
    if (!this.isSeen(mark)) note(this.seen, ...mark);
  }
}

function note(
  map: Dictionary<number, Dictionary<number, List<number>>>,
  first: number,
  second: number,
  value: number,
): void {
  const inner = map.get(first) ?? new Dictionary<number, List<number>>();
  map.add(first, inner);
  inner.add(second, (inner.get(second) ?? new List<number>()).add(value));
}
