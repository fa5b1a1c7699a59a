import type {
  GetPublicPlayerDetailInfoR_PlayerInfo_S2C,
  PublicPlayerInfo_PlayerInfo_S2C,
} from '#proxy/proto/PlayerInfoProto';
import { artifacts, infoOf } from '../gear/magicals';
import { pieceInfo, piecesOf } from '../gear/pieces';
import { runesOf } from '../gear/runes';
import type { SingleGear, SinglePiece } from '../gear/SingleGear';
import { toyInfo, toys } from '../gear/toys';
import type { Plain } from '../handlers';
import { heroInfo, type OwnHero, powerOf } from '../heroes/hero';
import { teamFor } from '../heroes/numberedTeams';
import { cardOf, type Person } from './index';

/** A person's public data with the team for a feature, and that team's power. */
export function publicCard(person: Person, feature?: number): Plain<PublicPlayerInfo_PlayerInfo_S2C> {
  const heroList = teamFor(person, feature).map((hero) => heroInfo(person, hero));
  return { baseInfo: { ...cardOf(person), fightCap: powerOf(heroList) }, heroList };
}

/** A person's team for a feature, with the gear of its heroes. */
export const publicDetails = (
  person: Person,
  feature: number,
): Plain<GetPublicPlayerDetailInfoR_PlayerInfo_S2C> => ({
  detailInfo: detailsOf(person, teamFor(person, feature)),
});

/** A person's heroes with their gear. */
export function detailsOf(person: Person, team: readonly OwnHero[]) {
  /** The things that these heroes use. In a numbered team they may belong to other heroes. */
  const usedOf = <Piece extends SinglePiece>(gear: SingleGear<Piece>) =>
    team.flatMap((hero) => {
      const piece = gear.usedBy(person, hero);
      return piece ? { ...piece, heroUuid: hero.uuid } : [];
    });
  return {
    heroList: team.map((hero) => heroInfo(person, hero)),
    equipList: team.flatMap(({ uuid }) => piecesOf(person, uuid).map(pieceInfo)),
    runeList: team.flatMap(({ uuid, gear }) => runesOf(person, uuid, gear?.runes)),
    heroArtifactList: usedOf(toys).map(toyInfo),
    magicalList: usedOf(artifacts).map(infoOf),
  };
}
