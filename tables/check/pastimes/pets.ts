import { FriendPetInteractLO } from '#config/table/friends';
import { Feature } from '#proxy/proto/CommonProto';
import { PetIdentity } from '#proxy/proto/FriendProto';
import { gameTreats, openPlaces, workPay, workTime } from '#rules/friends/pets';
import { teamAt } from '../fight';
import { dailyPastime } from '../pastime';

/** Times a day that the player fills the places for pets, maximum fights for them, and games with them. */
const [DAILY_ROUNDS, MAX_CATCHES, DAILY_GAMES] = [2, 5, 5];
/** The pets' stage as a part of the player's. */
const STAGE_RATIO = 0.8;

export default dailyPastime(Feature.FriendPet, (player) => {
  let caught = 0;
  return () => {
    const stage = Math.floor(STAGE_RATIO * player.best);
    for (let i = 0; i < Math.min(MAX_CATCHES, DAILY_ROUNDS * openPlaces(player.best)); i++) {
      if (!player.fight(teamAt(stage)).isWon) continue;
      caught++;
      player.wallet.add(workPay(stage, workTime(), true));
    }
    const game = FriendPetInteractLO.store.getValues().find(({ type }) => type === PetIdentity.Master);
    for (let i = 0; caught && game && i < DAILY_GAMES; i++) {
      player.wallet.add(gameTreats(game, player.best, player.random()));
    }
    player.reached.pets = caught;
  };
});
