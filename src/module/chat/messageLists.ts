import { List } from '#runtime/List';
import { type ChatEntry, dtOf } from './ChatEntry';

const idOf = ({ info }: ChatEntry): number => info.msgId;

/** Whether message `a` comes before `b`. Ids decide between messages of the same second. */
function isBefore(a: ChatEntry, b: ChatEntry): boolean {
  const [one, other] = [dtOf(a), dtOf(b)];
  if (one !== other) return one < other;
  return idOf(a) > 0 && idOf(b) > 0 && idOf(a) < idOf(b);
}

/** Whether the list contains the message. One without an id always counts as new. */
export function holds(list: List<ChatEntry>, entry: ChatEntry): boolean {
  const id = idOf(entry);
  return id > 0 && list.some((each) => idOf(each) === id);
}

/** Inserts a message by its time, after all of the same time. */
export function insert(list: List<ChatEntry>, entry: ChatEntry): void {
  let place = list.length;
  while (place > 0 && isBefore(entry, list[place - 1])) place--;
  list.insert(place, entry);
}

/** Whether there may be messages between those of a list and a newer page. */
export function hasGap(list: List<ChatEntry>, page: readonly ChatEntry[]): boolean {
  const newest = list.at(-1);
  return newest !== undefined && page.length > 0 && page.every((entry) => isBefore(newest, entry));
}

/** Drops the oldest messages beyond `maxCount`, counting those that `belongs` accepts. Returns whether any were. */
export function trim(
  list: List<ChatEntry>,
  maxCount: number,
  belongs: (entry: ChatEntry) => boolean = () => true,
): boolean {
  const group = list.length > maxCount ? list.filter(belongs) : new List<ChatEntry>();
  const old = new Set(group.slice(0, -maxCount));
  if (!old.size) return false;
  const left = [...list].filter((entry) => !old.has(entry));
  list.clear();
  list.addAll(left);
  return true;
}
