import { gear } from '#module/gear/gear';
import { runesLeft } from '#module/rune/runeValues';
import type { TeamMember } from './BattleFormationModule';

type Gear = Pick<TeamMember, 'heroArtifactUuid' | 'magicalUuid' | 'runeUuids'>;

/** Uuids of the runes that these members wear. */
export const runesWorn = (members: readonly Pick<Gear, 'runeUuids'>[]): string[] =>
  members.flatMap(({ runeUuids }) => Object.values(runeUuids));

/** Gear for a new member of a team: what the hero wears elsewhere, except for pieces that other members use. */
export function gearOf(heroUuid: string, others: readonly Gear[]): Gear {
  const free = (kind: 'heroArtifactUuid' | 'magicalUuid', uuid = '') =>
    others.some((member) => member[kind] === uuid) ? '' : uuid;
  const runeUuids: Record<number, string> = {};
  for (const { pos, code, uuid } of gear.rune.wornBy(heroUuid)) {
    if (runesLeft(code, runesWorn([...others, { runeUuids }])) > 0) runeUuids[pos] = uuid;
  }
  return {
    heroArtifactUuid: free('heroArtifactUuid', gear.toy.worn(heroUuid)?.uuid),
    magicalUuid: free('magicalUuid', gear.magical.worn(heroUuid)?.uuid),
    runeUuids,
  };
}
