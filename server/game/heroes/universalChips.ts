import { constJson } from '#config/constants';
import { HeroLO } from '#config/table/heroes';
import { EntityType } from '#proxy/proto/CommonProto';
import { readJson } from '#runtime/readJson';
import { demand } from '../../ErrorCode';
import type { Amount } from '../entities';

/** Converts universal chips to those of a hero of their colour. Returns undefined for other items. */
export function chipsFor(code: number, num: number, wanted: number): Amount[] | undefined {
  const chips = constJson<readonly (readonly [number, number])[]>('UniversalHeroChip');
  const color = chips?.find(([, chip]) => chip === code)?.[0];
  if (color === undefined) return undefined;
  const hasChip = ({ color: heroColor, chipRewards }: HeroLO) =>
    heroColor === color && readJson(chipRewards)[0]?.[1] === wanted;
  demand(num >= 1 && HeroLO.store.getValues().some(hasChip));
  return [[EntityType.EEntityTypeItem, wanted, num]];
}
