import '#module/bag/ItemDataLoader';
import { beforeEach, expect, it } from 'vitest';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { own as adventureOf } from '#server/game/adventure/state';
import { give } from '#server/game/entities';
import { Item, share } from '#tables/game/codes';
import { Participant } from './Participant';

let carla: Participant;
beforeEach(async () => {
  carla = await Participant.of([]);
});

it('brings as much as was shown, also when the player has come further since', () => {
  const [type, code, num] = share(150, Item.Honey);
  EntityDataLoader.stage = () => adventureOf(carla.player).record;
  const shown = EntityDataLoader.Ins.getDataLoader({ type, code, num });
  const amounts = [0, 6, 45, 120, 300].map((stage) => {
    adventureOf(carla.player).record = stage;
    const [given] = give(carla.player, [[type, code, num]]).items;
    expect(given).toMatchObject({ code: Item.Honey, num: shown?.num });
    return given.num;
  });
  expect(amounts).toEqual([53, 285, 9600, 39000, 210000]);
});
