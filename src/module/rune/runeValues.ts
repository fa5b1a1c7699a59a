import type { HeroAttrItemData } from '#component/attr/HeroAttrItemComponent';
import type { Pair } from '#config/column/columns';
import { RuneLO } from '#config/table/gear';
import { UnlockMgr } from '#framework/service/unlock/UnlockMgr';
import { BattleFormationModule } from '#module/formation/BattleFormationModule';
import { Feature } from '#proxy/proto/CommonProto';
import type { Rune_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { readJson } from '#runtime/readJson';
import { RuneModule } from './RuneModule';

/** Highest level of runes that are dismantled in bulk. */
const MAX_BULK_LEVEL = 3;

/** Attributes as rows of a list. */
export const attrRows = (pairs: Iterable<Pair>, showAttrIcon = true): HeroAttrItemData[] =>
  [...pairs].map(([type, value]) => ({ type, value, valuePrefix: '+', showAttrIcon, toFixed: 2 }));

export const rowOfRune = ({ code }: Pick<Rune_GameDef_S2C, 'code'>): RuneLO | undefined => RuneLO.get(code);

/** The rune's own attributes, or those of the table if its record has none. */
export function valuesOf(rune: Rune_GameDef_S2C): Pair[] {
  if (rune.attr?.length) return [...rune.attr];
  return [...readJson(rowOfRune(rune)?.attr)];
}

/** Whether the player can improve the hero with a rune, so that it gets a red dot. */
export const canWearRune = (heroUuid: string): boolean =>
  UnlockMgr.Ins.checkPass(Feature.Rune).allow && RuneModule.Ins.checkOneHeroHaveRuneCanUp(heroUuid);

/** Number of the player's runes of a code that a numbered team has left if its members wear these. */
export function runesLeft(wanted: number, worn: readonly string[]): number {
  const { runes } = RuneModule.Ins;
  return runes.count(wanted) - worn.filter((uuid) => runes.find(uuid)?.code === wanted).length;
}

/** Number of runes of a stack that can be spent: none that a hero wears, also in a numbered team. */
export function spareNumOf({ heroUuid, code, num }: Rune_GameDef_S2C): number {
  if (heroUuid) return 0;
  const left = BattleFormationModule.Ins.runesByTeam.map((worn) => runesLeft(code, worn));
  return Math.max(0, Math.min(num, ...left));
}

/** Whether a rune may be dismantled in bulk: not worn, and of a low level. */
export function canDismantleInBulk(rune: Rune_GameDef_S2C): boolean {
  const { level = MAX_BULK_LEVEL + 1 } = rowOfRune(rune) ?? {};
  return spareNumOf(rune) > 0 && level <= MAX_BULK_LEVEL;
}
