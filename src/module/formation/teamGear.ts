import { gear } from '#module/gear/gear';
import { RuneModule } from '#module/rune/RuneModule';
import type { TeamMember } from './BattleFormationModule';

type Gear = Pick<TeamMember, 'heroArtifactUuid' | 'magicalUuid' | 'runeUuids'>;

const codeOf = (uuid: string) => Number(RuneModule.Ins.getRuneByUuid(uuid)?.code ?? 0);

/** Number of the player's runes of a code that no member uses yet. */
export function runesLeft(code: number, members: readonly Gear[]): number {
  const owned = RuneModule.Ins.runeList
    .filter((rune) => Number(rune.code) === code)
    .reduce((sum, { num }) => sum + Number(num), 0);
  const used = members
    .flatMap(({ runeUuids }) => Object.values(runeUuids))
    .filter((uuid) => codeOf(uuid) === code);
  return owned - used.length;
}

/** Gear for a new member of a team: what the hero wears elsewhere, except for pieces that other members use. */
export function gearOf(heroUuid: string, others: readonly Gear[]): Gear {
  const free = (kind: 'heroArtifactUuid' | 'magicalUuid', uuid = '') =>
    others.some((member) => member[kind] === uuid) ? '' : uuid;
  const runeUuids: Record<number, string> = {};
  for (const [slot, rune] of [...RuneModule.Ins.getHeroRunes(heroUuid).runeInfo]) {
    if (!rune || runesLeft(Number(rune.code), [...others, { runeUuids } as Gear]) <= 0) continue;
    runeUuids[slot] = rune.uuid;
  }
  return {
    heroArtifactUuid: free('heroArtifactUuid', gear.toy.worn(heroUuid)?.uuid),
    magicalUuid: free('magicalUuid', gear.magical.worn(heroUuid)?.uuid),
    runeUuids,
  };
}
