import type { TableClass } from '#config/row/Table';
import { CreepLO } from '#config/table/CreepLO';
import { Feature } from '#proxy/proto/CommonProto';

/** What codes in a cell refer to: the rows of a table, or another set of known codes. */
interface Target {
  readonly name: string;
  get(code: number): unknown;
}

export const features: Target = { name: 'the features', get: (code) => Feature[code] };

/** A slot of an enemy formation: the code of its creep, followed by a 1 if it is the boss. */
export const creepSlots: Target = { name: 'CreepLO', get: (code) => code === 1 || CreepLO.get(code) };

const reachable = new Set<number>();
export const jumps: Target = { name: 'the list of jumps', get: (code) => reachable.has(code) };

/** Registers features that buttons can open. The client has a jump for each. */
export function leadsTo(...list: readonly Feature[]): void {
  for (const feature of list) reachable.add(feature);
}

type Link = readonly [table: TableClass, columns: readonly string[], target: Target];
export const links: Link[] = [];

/**
 * Registers columns that hold codes of other tables' rows, so that the check finds codes without a row. Call it in the
 * file with the feature's rows: `linked([GuildShopLO, ['shopId'], ShopLO]);`
 */
export function linked(...list: readonly Link[]): void {
  links.push(...list);
}
