import { beforeEach, expect, it } from 'vitest';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { MailType } from '#proxy/proto/MailProto';
import { lastLayer, maze } from '#rules/activities/maze';
import { clock } from '#runtime/Clock';
import { joinRun } from '#server/game/activities/acts';
import { Cell } from '#server/game/activities/maze_board/events';
import { lettersOf } from '#server/game/world/index';
import { diamonds, Item, item } from '#tables/game/codes';
import { giveTeam } from './giveTeam';
import { Participant } from './Participant';

const DAY = 86_400_000;
let anna: Participant;

beforeEach(async () => {
  anna = await Participant.of([
    ActivityType.NewMagpie,
    ActivityType.IWD_LightGrid,
    ActivityType.ExtremeBattle,
  ]);
});

const storedState = <T>(code: number) => joinRun(anna.player, code)?.own as T;

it('a chapter of the maze charges steps, asks a question, sells at a discount, and ends with its chest', async () => {
  const code = ActivityType.NewMagpie;
  const data = async () => maze.data(await anna.stateOf(code));
  const walk = (num: number) => anna.operate(code, { id: 1, num });
  /** Turns the cell above the player into one of this kind; returns the cell's key. */
  const lay = async (event: Cell) => {
    const { grid } = await data();
    const state = storedState<{ next: (readonly [number, number])[] }>(code);
    state.next = state.next.map(([key, old], i) => [key, i === grid - 1 ? event : old] as const);
    return state.next[grid - 1][0];
  };
  await expect(walk(4), 'without an apple').rejects.toThrow();
  anna.receive(item(Item.Apple, 20), diamonds(1000));
  await expect(walk(6), 'two cells away').rejects.toThrow();

  await walk(await lay(Cell.CheaperShops));
  await walk(await lay(Cell.DoubleChests));
  await walk(await lay(Cell.Shop));
  const purse = anna.count(diamonds(1));
  await anna.operate(code, { id: 3, num: 1, info: '1' });
  expect(purse - anna.count(diamonds(1))).toBe(80);
  expect((await data()).shop[0].bought).toBe(1);

  const question = await lay(Cell.Beehive);
  await walk(question);
  await expect(walk((await data()).nextLayer[3].key), 'the question waits for an answer').rejects.toThrow();
  const apples = anna.count(item(Item.Apple, 1));
  await anna.operate(code, { id: 6, num: 1 });
  await expect(anna.operate(code, { id: 6, num: 2 }), 'once').rejects.toThrow();
  expect(anna.count(item(Item.Apple, 1)) - apples).toBe(2);

  const single = await walk(await lay(Cell.Chest));
  const honey = ({ items }: typeof single) => items[0].num;
  await walk(await lay(Cell.Chest));
  await walk(await lay(Cell.Chest));
  const plain = await walk(await lay(Cell.Chest));
  expect(honey(single)).toBe(2 * honey(plain));

  while ((await data()).layer < lastLayer(1) - 1) await walk(await lay(Cell.Chest));
  expect((await data()).preLayer4).toHaveLength(7);
  const { items } = await walk((await data()).nextLayer[0].key);
  expect(items).toMatchObject([{ code: Item.SummonTicket, num: 2 }, {}]);
  expect(await data()).toMatchObject({
    layer: 12,
    nextLayer: [],
    curLayer: [{ key: 1, event: Cell.End + 1 }],
  });
  await anna.operate(code, { id: 2 });
  expect(await data()).toMatchObject({ chapter: 2, layer: 0, curLayer: [] });
  await expect(anna.operate(code, { id: 2 }), 'not at its end').rejects.toThrow();
});

it('a question that is still open when the maze closes is answered for the player, by mail', async () => {
  const code = ActivityType.NewMagpie;
  await anna.stateOf(code);
  const state = storedState<{ next: (readonly [number, number])[] }>(code);
  state.next = state.next.map(([key]) => [key, Cell.Traveller] as const);
  anna.receive(item(Item.Apple, 1));
  await anna.operate(code, { id: 1, num: state.next[3][0] });
  await clock.advance(28 * DAY);
  await anna.stateOf(code);
  const letter = lettersOf(anna.player, anna.player.id).find(
    ({ kind }) => kind === MailType.EMailTypeActivityExpiredItemReturn,
  );
  expect(letter?.amounts).toEqual([diamonds(10), item(Item.WishStar, 1)]);
});

it('a garden takes a seedling for each try, pays each line and chest once, and can be planted again', async () => {
  const code = ActivityType.IWD_LightGrid;
  const data = () => anna.stateOf(code);
  anna.receive(item(Item.Seedling, 31));
  const lines: number[] = [];
  let tries = 0;
  while ((await data()).lightGrids.length < 16) {
    const { info } = await anna.operate(code, { id: 1, times: tries < 20 ? 10 : 1 });
    lines.push(...info.arr2);
    tries += info.arr3.length;
    expect(anna.count(item(Item.Seedling, 1))).toBe(31 - tries);
  }
  expect(lines.sort((a, b) => a - b)).toEqual([1, 2, 3, 4, 5, 6, 7, 8, 9, 10]);
  await anna.claim(code, { code: 4 });
  expect((await data()).gotLights).toBe(16);
  await expect(anna.claim(code), 'all are open').rejects.toThrow();
  await anna.operate(code, { id: 2 });
  expect(await data()).toMatchObject({ lightGrids: [], edgeGrids: [] });
  await expect(anna.operate(code, { id: 2 }), 'not all beds are in bloom').rejects.toThrow();
});

it('a garden that was begun still blooms when the event returns, and its chests begin anew', async () => {
  const code = ActivityType.IWD_LightGrid;
  anna.receive(item(Item.Seedling, 12));
  await anna.operate(code, { id: 1, times: 10 });
  const { lightGrids } = await anna.stateOf(code);
  await clock.advance(28 * DAY);
  expect(await anna.stateOf(code)).toMatchObject({ lightGrids, totalLights: 0, gotLights: 0 });
  await anna.operate(code, { id: 1, times: 1 });
  await anna.operate(code, { id: 1, times: 1 });
  const { lightGrids: later, totalLights } = await anna.stateOf(code);
  expect(totalLights).toBe(later.length - lightGrids.length);
  expect(totalLights).toBeGreaterThan(0);
});

it('a won fight leads to the next floor, and the next cycle begins on another day', async () => {
  const code = ActivityType.ExtremeBattle;
  giveTeam(anna.player, 200);
  await anna.operate(code);
  expect(await anna.stateOf(code)).toEqual({ currentId: 2, curCycle: 1 });
  Object.assign(storedState<object>(code), { floor: 31, doneDay: joinRun(anna.player, code)?.day });
  expect(await anna.stateOf(code)).toEqual({ currentId: 31, curCycle: 1 });
  await expect(anna.operate(code)).rejects.toThrow();
  await clock.advance(DAY);
  expect(await anna.stateOf(code)).toEqual({ currentId: 1, curCycle: 2 });
});
