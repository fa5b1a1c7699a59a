import type { Triple } from '#config/column/columns';
import * as t from '#config/tables';
import { EntityType } from '#proxy/proto/CommonProto';
import { growing } from '../game/codes';
import { allMentions, thingsIn } from './things';

const grows = ([type, code]: Triple) => growing.some((thing) => thing[0] === type && thing[1] === code);

/** No reward has fewer coins. Three numbers that look like a smaller one mean something else. */
const MIN_COINS = 10;

/** Fixed amounts of things that stages give in growing numbers. */
export const fixedIn = (content: unknown): string[] =>
  thingsIn(content)
    .filter((thing) => grows(thing) && thing[2] > (thing[0] === EntityType.EEntityTypeMoney ? MIN_COINS : 0))
    .map(([, code, num]) => `${num} of ${code}`);

/** Tables whose rewards already fit the stage, the strength or the level that a row is for. */
const fittingTables = new Set(
  [
    t.HangUpLO,
    t.ChampionLO,
    t.DailyFortressStageLO,
    t.CanyonLO,
    t.TrialBossTargetLO,
    t.ServerBossTargetLO,
    t.QualifyingLevelLO,
    t.RuneLO,
  ].map(({ name }) => name),
);
/** Whether the goods are a pack that a stage unlocks. */
const isPack = (goods: unknown) => (t.RefreshShopLO.get(Number(goods))?.showUnlock ?? 0) > 0;

/** Rewards that lose their worth, as prices rise with the stages. They should use `share`, which grows with them. */
export function fixedPresents(): string[] {
  return allMentions().flatMap(({ place, row, isAsked, thing }) => {
    const [table] = place.split('.');
    if (isAsked || fittingTables.has(table) || (table === t.ShopLO.name && isPack(row.id))) return [];
    return fixedIn([thing]).map((amount) => `${place} gives ${amount} at every stage, not a share`);
  });
}
