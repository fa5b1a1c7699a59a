import { FriendPetInteractLO } from '#config/table/friends';
import { BattleSide } from '#proxy/proto/BattleProto';
import { Feature } from '#proxy/proto/CommonProto';
import { PetIdentity } from '#proxy/proto/FriendProto';
import { creepFighter, entityId } from '#rules/fight/index';
import { gameTreats, openPlaces, workPay, workTime } from '#rules/friends/pets';
import { companions } from '#rules/growth/companions';
import { creepAt } from '#rules/growth/stageStrength';
import { pastime } from '../pastime';

/** He catches somebody for each place that he has, in the morning and at night, and plays with them. */
const [VISITS, MOST_CAUGHT, GAMES] = [2, 5, 5];
/** They have come so many parts as far as he. */
const BELOW = 0.8;

const team = (stage: number) =>
  companions().map((heroId = 0, i) =>
    creepFighter(entityId(BattleSide.EBattleSideDefence, i + 1), { code: 0, heroId, ...creepAt(stage) }),
  );

export default pastime(Feature.FriendPet, (player) => {
  let day = -1;
  let caught = 0;
  return () => {
    if (day === player.day) return;
    day = player.day;
    const stage = Math.floor(BELOW * player.best);
    for (let i = 0; i < Math.min(MOST_CAUGHT, VISITS * openPlaces(player.best)); i++) {
      if (!player.fight(team(stage)).isWon) continue;
      caught++;
      player.wallet.add(workPay(stage, workTime(), true));
    }
    const game = FriendPetInteractLO.store.getValues().find(({ type }) => type === PetIdentity.Master);
    for (let i = 0; caught && game && i < GAMES; i++) {
      player.wallet.add(gameTreats(game, player.best, player.random()));
    }
    player.reached.pets = caught;
  };
});
