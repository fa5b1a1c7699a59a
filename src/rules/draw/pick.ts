/** One entry of a list, each as likely as the others. `luck`, from 0 to below 1, chooses it. An empty list has none. */
export const pickAny = <T>(list: readonly T[], luck: number): T => list[Math.floor(luck * list.length)];

/** One entry of a list, as likely as its weight says. `luck`, from 0 to below 1, chooses it. */
export function pickWeighted<T>(list: readonly T[], weightOf: (entry: T) => number, luck: number): T {
  let left = luck * list.reduce((sum, entry) => sum + weightOf(entry), 0);
  const found = list.find((entry) => {
    left -= weightOf(entry);
    return left < 0;
  });
  // Sums of fractions can be rounded up.
  return found ?? list[list.length - 1];
}
