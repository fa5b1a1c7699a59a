import type {
  GetPublicPlayerDetailInfoR_PlayerInfo_S2C,
  PublicPlayerInfo_PlayerInfo_S2C,
} from '#proxy/proto/PlayerInfoProto';
import { artifactsOf, infoOf } from './gear/magicals';
import { pieceInfo, piecesOf } from './gear/pieces';
import { runesOf } from './gear/runes';
import { toyInfo, toysOf } from './gear/toys';
import type { Plain } from './handlers';
import { teamFor } from './heroes/numberedTeams';
import { heroInfo, type OwnHero } from './heroRules';
import { cardOf, type Person } from './people/index';

/** Somebody with his team of a feature, as everybody may see him. */
export function publicCard(person: Person, feature?: number): Plain<PublicPlayerInfo_PlayerInfo_S2C> {
  const heroList = teamFor(person, feature).map((hero) => heroInfo(person, hero));
  return { baseInfo: cardOf(person), heroList };
}

/** The same team with all that its heroes have there. */
export const publicDetails = (
  person: Person,
  feature: number,
): Plain<GetPublicPlayerDetailInfoR_PlayerInfo_S2C> => ({
  detailInfo: detailsOf(person, teamFor(person, feature)),
});

/** Somebody's heroes with all that they have. */
export function detailsOf(person: Person, team: readonly OwnHero[]) {
  /** In a numbered team a hero may have another one's. */
  const had = <T extends { uuid: string; heroUuid?: string }>(all: readonly T[], kind: 'toy' | 'magical') =>
    team.flatMap(({ uuid: heroUuid, gear }: OwnHero) =>
      all
        .filter((thing) => (gear ? thing.uuid === gear[kind] : thing.heroUuid === heroUuid))
        .map((thing) => ({ ...thing, heroUuid })),
    );
  return {
    heroList: team.map((hero) => heroInfo(person, hero)),
    equipList: team.flatMap(({ uuid }) => piecesOf(person, uuid).map(pieceInfo)),
    runeList: team.flatMap(({ uuid, gear }) => runesOf(person, uuid, gear?.runes)),
    heroArtifactList: had(toysOf(person), 'toy').map(toyInfo),
    magicalList: had(artifactsOf(person), 'magical').map(infoOf),
  };
}
