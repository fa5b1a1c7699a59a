import { beforeEach, expect, it } from 'vitest';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { activitiesOf } from '#server/game/activities/acts';
import { bookOf } from '#server/game/friends/book';
import server from '#server/modules/Activity';
import formation from '#server/modules/BattleFormation';
import chat from '#server/modules/Chat';
import friend from '#server/modules/Friend';
import loginGame from '#server/modules/LoginGame';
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
  bella.receive(diamonds(5000), ...things);
  // The first request creates the state of each activity.
  for (const code of Object.values(codes)) await bella.stateOf(code);
});

it('free requests cannot make the file of an account grow without limit', async () => {
  const { world, role } = bella.player;
  await world.accounts.register('carl', 'carl');
  const account = world.accounts.get('carl');
  if (!account) throw new Error('No account "carl"');
  const { role: carl } = await world.accounts.enter(account, 1);
  const size = () => JSON.stringify(role.parts).length;
  const requests: Record<string, (i: number) => Promise<unknown>> = {
    'tutorial flows': (i) => bella.ask(loginGame, 'SetGuideInfo', { guide: `${1e6 + i}` }),
    'teams of features': (i) =>
      bella.ask(formation, 'ChooseBattleFormationTeam', { moduleId: 1e6 + i, teamId: 1 }),
    'partners put away': (i) => bella.ask(chat, 'RemoveChatList', { tPlayerId: 1 + i }),
    'partners taken up': (i) => bella.ask(chat, 'AddChatList', { tPlayerId: 1 + i }),
    'friends refused': () => {
      bookOf(bella.player).bonds.push({ from: carl.id, to: role.id, dt: world.now });
      return bella.ask(friend, 'RejectRequest', { friendId: carl.id });
    },
  };
  for (const [what, ask] of Object.entries(requests)) {
    await ask(0).catch(() => undefined);
    const before = size();
    for (let i = 1; i < 300; i++) await ask(i).catch(() => undefined);
    expect.soft(size() - before, what).toBeLessThan(1000);
  }
});

/** Everything that these requests could change. */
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
