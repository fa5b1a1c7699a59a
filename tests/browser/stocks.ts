import type { Player } from './Player';

/** Everything that the stores of the game hold, by the way that leads to it: "BagModule._store.30000001.0.num". */
export type Stocks = Readonly<Record<string, string | number | boolean>>;

/** What a store keeps for itself, and no server knows. */
const OWN = new RegExp(
  [
    // Flags, timers and the like stand directly in their store.
    String.raw`\w+\.\w+$`,
    'Battle|Rank|Common',
    String.raw`HangUpModule\.(loop|torch|taps|hangupInfo\.hangUpRewards)`,
    String.raw`HeroModule\.book\.rows`,
    String.raw`HeroArtifactModule\.commonInfo\.starExp`,
    String.raw`\w+\.history`,
    String.raw`SummonerModule\.attack`,
  ]
    .map((path) => `^(${path})`)
    .join('|'),
);

export function stocksOf(player: Player): Promise<Stocks> {
  return player.run(() => {
    type Store = { Ins: Record<string, unknown> };
    const { game: handle } = globalThis as unknown as { game: Record<string, Store> };
    const stores = Object.entries(handle).filter(([, { Ins }]) => Ins && 'hearing' in Ins);
    const known = new Set<unknown>(stores.map(([, { Ins }]) => Ins));
    const found: Record<string, string | number | boolean> = {};
    const walk = (value: unknown, path: string) => {
      if (!value || typeof value === 'function' || known.has(value)) return;
      if (typeof value !== 'object') {
        found[path] = value as string;
        return;
      }
      // Nodes and their parts belong to screens, rows to the tables.
      if ('node' in value || 'children' in value || '_cells' in value) return;
      known.add(value);
      if (value instanceof Set) found[path] = [...value].sort().join();
      else if (Symbol.iterator in value) {
        const isMap = value instanceof Map || 'getKeys' in value;
        let place = 0;
        for (const entry of value as Iterable<unknown>) {
          const [key, item] = isMap ? (entry as [unknown, unknown]) : [place++, entry];
          walk(item, `${path}.${key}`);
        }
      } else for (const [name, member] of Object.entries(value)) walk(member, `${path}.${name}`);
      known.delete(value);
    };
    const skip = new Set(['entries', 'hearing']);
    for (const [name, { Ins }] of stores) {
      for (const [member, value] of Object.entries(Ins)) if (!skip.has(member)) walk(value, `${name}.${member}`);
    }
    walk((handle.WalletModule.Ins as { amounts: unknown }).amounts, 'WalletModule.amounts');
    return found;
  });
}

/** What the first holds otherwise than the second, named by store and member. */
export function differences(mine: Stocks, theirs: Stocks): string[] {
  const memberOf = (path: string) => path.split('.').slice(0, 2).join('.');
  const told = new Set(Object.keys(theirs).map(memberOf));
  const others = new Map<string, string[]>();
  for (const path of new Set([...Object.keys(mine), ...Object.keys(theirs)])) {
    const member = memberOf(path);
    // What the second has never asked for says nothing.
    if (mine[path] === theirs[path] || OWN.test(path) || !told.has(member)) continue;
    // Nobody tells how a claimed task goes on.
    if (mine[path.replace(/key$/, 'isTarget')] === true) continue;
    const line = `${path.slice(member.length)}: ${mine[path]} instead of ${theirs[path]}`;
    others.set(member, [...(others.get(member) ?? []), line]);
  }
  return [...others].map(([member, lines]) => `${member} (${lines.length})\n${lines.slice(0, 5).join('\n')}`);
}
