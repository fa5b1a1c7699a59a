import type { Player } from './Player';

/** What the stores of the game hold, by the way that leads to it: "BagModule._store.30000001.0.num". */
export type Stocks = Readonly<Record<string, string | number | boolean>>;

/** What only looks as if the server had told it. Add what your store keeps for itself, if the comparison stumbles over it. */
const OWN = [
  // Notes of the client's own, as their names tell.
  /^\w+\.\w*(time|seen|asked|shown|cache)/i,
  // Battles that were fought, words that were said, and others' places.
  /^(Battle|Chat|GuildWar|Rank)Module/,
  // Asked for anew whenever somebody looks.
  /^HangUpModule\.hangupInfo\.hangUpRewards/,
  /^\w+ArenaModule\._chalList/,
  /^FriendPetModule\.(selectPet|broadcast|likeCount)/,
  // Where pets work is the client's own fancy.
  /^FriendPetModule\.scenes/,
  // Others live on.
  /^GuildModule\.(applicants|detail\.guild)/,
  /^GuildModule\..*(ActNum|SeventAct)$/,
  /^FriendModule\.canList/,
  // They challenge him, too.
  /^\w+ArenaModule\._?info\.(rank|grade)$/,
  /^FriendPetModule\..*\.petRecords/,
  // The community's pages bring activities of their own as samples.
  /^ActivityModule\.\w+\.(335|339)\b/,
  // Others buy, too.
  /^ActivityModule\.\w+\.(342|344)\.(buyCount|playerBuyRecords|baseInfos)/,
  // Copies of heroes and players, and their strength, are as old as the question: their own stores have the newest.
  /^BattleFormationModule\.teams/,
  /^CanyonModule\.heroList/,
  /^FriendPetModule\.mailDic\..*\.name$/,
  /\.(hero|\w*[bB]aseInfo)\./,
  /^(?!Hero|Player).*\.fightCap$/,
  // Worked out from the summoner's record.
  /^SummonerModule\.attack/,
  // Only which ones there have been counts.
  /^\w+\.history\w*\./,
  // The hero store has the newest.
  /^HeroArtifactModule\.commonInfo\.starExp/,
];

/** Seconds of the server's clock: much counts from a time that moves on by itself. */
const isTime = (value: unknown) => typeof value === 'number' && value > 1.5e9 && value < 3e9;

/** Looks into every store that there is: records of the server, and lists and maps of whatever. */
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
    const isStock = (value: unknown): boolean => {
      if (!value || typeof value !== 'object') return false;
      return (
        Symbol.iterator in value || 'getDefines' in value.constructor || /vo$/i.test(value.constructor.name)
      );
    };
    for (const [name, { Ins }] of stores) {
      for (const [member, value] of Object.entries(Ins))
        if (isStock(value) && member !== 'entries') walk(value, `${name}.${member}`);
    }
    walk(handle.WalletModule.Ins.amounts, 'WalletModule.amounts');
    return found;
  });
}

/** What the first holds otherwise than the second, named by store and member. */
export function differences(mine: Stocks, theirs: Stocks): string[] {
  const memberOf = (path: string) => path.split('.', 2).join('.');
  const told = new Set(Object.keys(theirs).map(memberOf));
  const others = new Map<string, string[]>();
  for (const path of new Set([...Object.keys(mine), ...Object.keys(theirs)])) {
    const member = memberOf(path);
    // What the second has never asked for says nothing.
    if (
      mine[path] === theirs[path] ||
      path === member ||
      !told.has(member) ||
      OWN.some((own) => own.test(path))
    )
      continue;
    if (isTime(mine[path]) && isTime(theirs[path])) continue;
    // Nobody tells how a claimed task goes on.
    if (mine[path.replace(/key$/, 'isTarget')] === true) continue;
    const line = `${path.slice(member.length + 1)}: ${mine[path]} instead of ${theirs[path]}`;
    others.set(member, [...(others.get(member) ?? []), line]);
  }
  return [...others].map(([member, lines]) =>
    [`${member} (${lines.length})`, ...lines.slice(0, 5)].join('\n  '),
  );
}
