import type { Player } from './Player';

/** Values in the client's stores, by their paths, such as "BagModule._store.30000001.0.num". */
export type Stocks = Readonly<Record<string, string | number | boolean>>;

/** Paths of values that may differ, as they don't come from the server, or change without the player. */
const IGNORED = [
  // Times and flags that the client keeps for itself.
  /^\w+\.\w*(time|seen|asked|shown|cache)/i,
  // The lessons of the guide begin anew with each login.
  /^GuideModule/,
  // Watched battles, chat messages, and the ranks of other players.
  /^(Battle|Chat|GuildWar|Rank)Module/,
  // The adventure goes on during the new login, and each battle changes its round.
  /^HangUpModule\.challengeInfo\.round$/,
  // The stage pass hears of a victory a moment after the adventure.
  /^ActivityModule\.\w+\.5\.section$/,
  // Comes back by itself, a point at a time.
  /^FishingModule\.fishingInfo\.power$/,
  // Requested each time that their screens open.
  /^HangUpModule\.hangupInfo\.hangUpRewards/,
  /^\w+ArenaModule\._(chalList|records)/,
  /^FriendPetModule\.(selectPet|broadcast|likeCount)/,
  // Changes by other guild members and friends.
  /^GuildModule\.(applicants|details|events|detail\.(guild|exp))/,
  /^GuildModule\..*(ActNum|SeventAct)$/,
  /^FriendModule\.canList/,
  // A new friend has no record of gifts until the first one.
  /^FriendModule\.goodList\.\d+\.playerId$/,
  // Blows of other players.
  /^ServerBossModule\.info\.(bossInfo\.curLife|guildHurt)$/,
  // Challenges by other players.
  /^\w+ArenaModule\._?info\.(rank|grade)$/,
  /^FriendPetModule\..*\.petRecords/,
  // Samples on the community's pages.
  /^ActivityModule\.\w+\.(335|339)\b/,
  // Points of other players.
  /^ActivityModule\.\w+\.\d+\.ranks\b/,
  // Purchases of other players.
  /^ActivityModule\.\w+\.(342|344)\.(buyCount|playerBuyRecords|baseInfos)/,
  // Copies of heroes and players with their strength. They are as old as the last request; other stores are up to date.
  /^BattleFormationModule\.teams/,
  /^CanyonModule\.heroList/,
  /^FriendPetModule\.mailDic\..*\.name$/,
  // Line-ups in letters, which come only when a letter is read.
  /^FriendPetModule\.mailDic\..*\.info\./,
  /\.(hero|\w*[bB]aseInfo)\./,
  /^(?!Hero|Player).*\.fightCap$/,
  // Calculated from the summoner's record.
  /^SummonerModule\.attack/,
  // Histories of what the player has ever owned.
  /^\w+\.history\w*\./,
  // A copy: the hero store is up to date.
  /^HeroArtifactModule\.commonInfo\.starExp/,
  // A copy of the shop that was updated last.
  /^ShopModule\.lastUpdated/,
];

/** Records that only the first client may have. The second one requests them when their screens open, or never. */
const LEFTOVERS = [
  /^ShopModule\.infos/,
  // Letters that have expired.
  /^FriendPetModule\.mailDic/,
  // Gifts of former friends.
  /^FriendModule\.goodList/,
  // Tasks for earlier levels of the angler and the tackle.
  /^TaskModule\.taskAllInfo\.[67]\./,
];

/** Records that the first client may still lack. It requests them some seconds after they are due. */
const LATECOMERS = [
  // Gifts that grow during a festival.
  /^ActivityModule\.datas\.(19|1019)\.rewards/,
  // Skills of a player who has just left the guild.
  /^GuildModule\.skills/,
];

/** Seconds by which two times may differ, as some of them move on without the player. */
const TIME_TOLERANCE = 900;
const isTime = (value: unknown): value is number => typeof value === 'number' && value > 1.5e9 && value < 3e9;
const areNear = (a: unknown, b: unknown) => isTime(a) && isTime(b) && Math.abs(a - b) < TIME_TOLERANCE;

/**
 * Collects the values in all stores: records of the server, lists and maps. It also runs in a page, so it needs nothing
 * else of this file.
 */
export function readStocks(): Stocks {
  type Store = { Ins: Record<string, unknown> };
  const { game: handle } = globalThis as unknown as { game: Record<string, Store> };
  // The test handle also has members that are no stores, or undefined.
  const stores = Object.entries(handle).filter(([, member]) => member?.Ins && 'hearing' in member.Ins);
  const known = new Set<unknown>(stores.map(([, { Ins }]) => Ins));
  const found: Record<string, string | number | boolean> = {};
  const walk = (value: unknown, path: string) => {
    if (!value || typeof value === 'function' || known.has(value)) return;
    if (typeof value !== 'object') {
      found[path] = value as string;
      return;
    }
    // Skips nodes, components and rows of the data tables.
    if ('node' in value || 'children' in value || '_cells' in value) return;
    known.add(value);
    if (value instanceof Set) found[path] = [...value].sort().join();
    else if (Symbol.iterator in value) {
      const isMap = value instanceof Map || 'getKeys' in value;
      // The places of the others change with each former friend and each letter that is gone.
      const keys = { 'FriendModule.goodList': 'playerId', 'MailModule.letters': 'uuid' };
      const key = keys[path as keyof typeof keys];
      let place = 0;
      for (const entry of value as Iterable<unknown>) {
        const [name, item] = isMap
          ? (entry as [unknown, unknown])
          : [key ? (entry as Record<string, unknown>)[key] : place++, entry];
        walk(item, `${path}.${name}`);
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
    for (const [member, value] of Object.entries(Ins)) {
      // Listeners, and running battles, which are large.
      if (member === 'entries' || member === '_runtimes') continue;
      // The stores of gear hold their records by uuid.
      const stock = (value as { pieces?: unknown } | undefined)?.pieces ?? value;
      if (isStock(stock)) walk(stock, `${name}.${member}`);
    }
  }
  walk(handle.WalletModule.Ins.amounts, 'WalletModule.amounts');
  return found;
}

export const stocksOf = (player: Player): Promise<Stocks> => player.run(readStocks);

/** Lists the values that differ, grouped by store and member. */
export function differences(actual: Stocks, expected: Stocks): string[] {
  const memberOf = (path: string) => path.split('.', 2).join('.');
  const requested = new Set(Object.keys(expected).map(memberOf));
  const differing = new Map<string, string[]>();
  for (const path of new Set([...Object.keys(actual), ...Object.keys(expected)])) {
    const member = memberOf(path);
    // Members that the second client has never requested can't be compared.
    if (
      actual[path] === expected[path] ||
      path === member ||
      !requested.has(member) ||
      (expected[path] === undefined && LEFTOVERS.some((pattern) => pattern.test(path))) ||
      (actual[path] === undefined && LATECOMERS.some((pattern) => pattern.test(path))) ||
      IGNORED.some((pattern) => pattern.test(path))
    )
      continue;
    if (areNear(actual[path], expected[path])) continue;
    // The server doesn't send the progress of claimed tasks.
    if (/key$/.test(path) && actual[path.replace(/key$/, 'isTarget')] === true) continue;
    const line = `${path.slice(member.length + 1)}: ${actual[path]} instead of ${expected[path]}`;
    differing.set(member, [...(differing.get(member) ?? []), line]);
  }
  return [...differing].map(([member, lines]) =>
    [`${member} (${lines.length})`, ...lines.slice(0, 5)].join('\n  '),
  );
}
