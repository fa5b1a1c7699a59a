import { HeroLO } from '#config/table/heroes';
import type { GetBindPhoneCheckInfoR_PlayerInfo_S2C } from '#proxy/proto/PlayerInfoProto';
import { adventureOf } from '../adventure/state';
import { canyonRecord } from '../canyon/round';
import { DAY } from '../days';
import type { Plain } from '../handlers';
import { heroesOf } from '../heroes/state';
import { mazeRecord } from '../maze/run';
import type { Player } from '../Player';

/** A player's progress, by which the account service decides whether to offer binding a phone. */
export function standingOf(
  player: Player,
  continueLoginDay: number,
): Plain<GetBindPhoneCheckInfoR_PlayerInfo_S2C> {
  const stars = heroesOf(player).heroes.map(({ code }) => HeroLO.get(code)?.initStar ?? 0);
  return {
    createRoleDay: Math.floor((player.world.now - player.role.createDt) / DAY) + 1,
    hHeroStar: Math.max(0, ...stars),
    sectionId: adventureOf(player).section,
    hCanyonStageId: canyonRecord(player),
    hAbyssMazeLayer: mazeRecord(player),
    continueLoginDay,
  };
}
