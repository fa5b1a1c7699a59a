import { GashaponEntryLO } from '#config/table/items';
import { GashaponType } from '#proxy/proto/CommonProto';

export interface DrawPool {
  readonly Type: GashaponType;
  /** Codes of the entries for one draw and for ten. Those that aren't given are looked up at the start of the game. */
  Once?: number;
  Ten?: number;
}

/** Pools from which heroes are drawn. */
export const GashaponConfig: { readonly High: DrawPool; readonly [name: string]: DrawPool } = {
  High: { Type: GashaponType.High },
};

/** Looks up the codes that pools lack. Returns a function that removes them again. */
export function fillPools(): () => void {
  const undo: (() => void)[] = [];
  for (const pool of Object.values(GashaponConfig)) {
    for (const [name, times] of [
      ['Once', 1],
      ['Ten', 10],
    ] as const) {
      if (pool[name]) continue;
      pool[name] = GashaponEntryLO.store
        .getValues()
        .find((row) => row.type === pool.Type && row.times === times)?.code;
      undo.push(() => {
        pool[name] = undefined;
      });
    }
  }
  return () => {
    for (const forget of undo) forget();
  };
}

export function entryOf(pool: DrawPool | undefined, times: 1 | 10): GashaponEntryLO | undefined {
  const code = times === 1 ? pool?.Once : pool?.Ten;
  return code ? GashaponEntryLO.get(code) : undefined;
}
