import { beforeEach, expect, it } from 'vitest';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { own as activitiesOf } from '#server/game/activities/acts';
import server from '#server/modules/Activity';
import { diamonds, Item, item } from '#tables/game/codes';
import { Participant } from './Participant';

const codes = {
  snow: ActivityType.SnowmanMerge,
  coal: ActivityType.ResourceRanking + 2,
  cakes: ActivityType.MoonCakeEating,
  trees: ActivityType.CutDownTrees,
  jars: ActivityType.NanGuaDeng,
};
const things = [Item.Snowflake, Item.Coal, Item.MoonCake, Item.Mallet].map((code) => item(code, 500));
let bella: Participant;

beforeEach(async () => {
  bella = await Participant.of([...Object.values(codes), ActivityType.ResourceRanking]);
  bella.own(diamonds(5000), ...things);
  // All have begun: what they keep is there.
  for (const code of Object.values(codes)) await bella.stateOf(code);
});

/** All that a request could change. */
const standing = () =>
  JSON.stringify([activitiesOf(bella.player).acts, things.map((one) => bella.count(one))]);

it.each([
  ['snow', { id: 1, num: 0, info: [1] }, 'info'],
  ['snow', { id: 2, num: 0, info: [1, 2] }, 'info'],
  ['snow', { id: 3, num: 0, info: [[1, 2]] }, 'info'],
  ['coal', { num: 1 }, 'num'],
  ['cakes', { operType: 1, itemCode: Item.MoonCake, num: 1 }, 'num'],
  ['cakes', { operType: 1, itemCode: Item.MoonCake, num: 1 }, 'itemCode'],
  ['cakes', { operType: 2, itemCode: 1, num: 1 }, 'itemCode'],
  ['trees', { operType: 1, costCode: 1 }, 'costCode'],
  ['jars', { id: 1, args: 1 }, 'args'],
  ['jars', { id: 2, type: 1, code: 1201, isDefault: 1 }, 'code'],
  ['jars', { id: 2, type: 1, code: 1201, isDefault: 1 }, 'isDefault'],
] as const)('%s: %j with a wrong "%s" is refused, and changes nothing', async (name, args, member) => {
  const before = standing();
  for (const wrong of [
    -1,
    0.5,
    1e300,
    2 ** 53,
    'x',
    {},
    [-1],
    [0.5],
    [[-1, 1]],
    [[1, 1]],
    [1e9, 1],
    [[1, 2, 3]],
  ]) {
    const jsonArgs = JSON.stringify({ ...args, [member]: wrong });
    const answer = bella.ask(server, 'DoCommonOperation', { code: codes[name], jsonArgs });
    await expect.soft(answer, jsonArgs).rejects.toThrow();
    expect.soft(standing(), jsonArgs).toBe(before);
  }
});
