import type { TableClass } from '#config/row/Table';
import { CreepLO } from '#config/table/CreepLO';
import { Feature } from '#proxy/proto/CommonProto';

/** What a code in a cell may name: a table, or anything else that knows its codes. */
export interface Target {
  readonly name: string;
  get(code: number): unknown;
}

export const features: Target = { name: 'the features', get: (code) => Feature[code] };

/** Who stands at a place of a formation. A 1 behind the code makes him the boss. */
export const creepSlots: Target = { name: 'CreepLO', get: (code) => code === 1 || CreepLO.get(code) };

const reachable = new Set<number>();
export const jumps: Target = { name: 'the list of jumps', get: (code) => reachable.has(code) };

/** Buttons can lead to these features: the client has a jump for each. */
export function leadsTo(...list: readonly Feature[]): void {
  for (const feature of list) reachable.add(feature);
}

export type Link = readonly [table: TableClass, columns: readonly string[], target: Target];
export const links: Link[] = [];

/**
 * Columns that name rows of other tables, so that a code which leads nowhere is found. A feature says them beside its rows:
 * `linked([GuildShopLO, ['shopId'], ShopLO]);`
 */
export function linked(...list: readonly Link[]): void {
  links.push(...list);
}
