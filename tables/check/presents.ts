import type { Triple } from '#config/column/columns';
import * as t from '#config/tables';
import { EntityType } from '#proxy/proto/CommonProto';
import { growing } from '../game/codes';
import { allMentions, thingsIn } from './things';

const grows = ([type, code]: Triple) => growing.some((thing) => thing[0] === type && thing[1] === code);

/** Nobody gives away so few coins: three numbers that look like it say something else. */
const LEAST_COINS = 10;

/** Fixed amounts of what grows with the stages. */
export const fixedIn = (content: unknown): string[] =>
  thingsIn(content)
    .filter(
      (thing) => grows(thing) && thing[2] > (thing[0] === EntityType.EEntityTypeMoney ? LEAST_COINS : 0),
    )
    .map(([, code, num]) => `${num} of ${code}`);

/** What their rows give belongs to a stage, to somebody as strong as one, or to a level of the thing itself. */
const measured = new Set(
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
/** Packs that wait for a stage. */
const isPack = (goods: unknown) => (t.RefreshShopLO.get(Number(goods))?.showUnlock ?? 0) > 0;

/** Presents that will soon be worth nothing: prices rise with the stage, so `share` says how much they bring. */
export function fixedPresents(): string[] {
  return allMentions().flatMap(({ place, row, isAsked, thing }) => {
    const [table] = place.split('.');
    if (isAsked || measured.has(table) || (table === t.ShopLO.name && isPack(row.id))) return [];
    return fixedIn([thing]).map((amount) => `${place} gives ${amount} to everybody, whatever his stage`);
  });
}
