import type { Triple } from '#config/column/columns';
import { activityRule, type Due } from './activityRule';
import { any, columns, counts, first, flag, gifts, list, type Read, record, text, whole } from './reading';

const task = columns(
  { code: whole },
  { goal: first },
  any,
  { title: text },
  { gifts },
  { jump: whole } /* where its button leads */,
);
const box = columns({ code: whole } /* from 1 */, { gifts }, { tasks: list(whole) } /* that open it */);
const config = columns({ tasks: list(task) }, { boxes: list(box) }, { bigGifts: gifts } /* of the big box */);
const data = record({
  tasks: list(record({ code: whole, key: whole, gReward: flag })),
  gRewards: counts /* claimed boxes, by box code - 1 */,
  bigReward: flag,
});

type Config = Read<typeof config>;
type Data = Read<typeof data>;
type State = 'open' | 'ready' | 'claimed';

/** The kind of reward that a claim asks for. */
export enum JigsawClaim {
  Box = 1,
  BigBox = 2,
  Task = 3,
}

/** One claim number for all kinds of rewards. */
export const jigsawGift = (kind: number, code = 0): number => kind * 1000 + code;

interface JigsawTask {
  readonly code: number;
  readonly key: number;
  readonly max: number;
  readonly desc: string;
  readonly rewards: readonly Triple[];
  readonly jumpCode: number;
  readonly state: State;
}

export interface JigsawBox {
  readonly code: number;
  readonly rewards: readonly Triple[];
  readonly state: State;
}

/** One piece for each task, in the picture's order. */
export const jigsawTasks = ({ tasks }: Config, { tasks: records }: Data): JigsawTask[] =>
  tasks.map(({ code, goal: max, title: desc, gifts: rewards, jump: jumpCode }) => {
    const known = records.findLast((one) => one.code === code);
    const state = !known ? 'open' : known.gReward ? 'claimed' : known.key >= max ? 'ready' : 'open';
    return { code, key: known?.key ?? 0, max, desc, rewards, jumpCode, state };
  });

/** A box opens when all of its tasks are done, whether their own gifts were taken or not. */
export function jigsawBoxes(config: Config, data: Data): JigsawBox[] {
  const open = new Set(
    jigsawTasks(config, data).flatMap(({ code, state }) => (state === 'open' ? code : [])),
  );
  return config.boxes.map(({ code, gifts: rewards, tasks }) => {
    const isTaken = Boolean(data.gRewards[code - 1]);
    return {
      code,
      rewards,
      state: isTaken ? 'claimed' : tasks.some((one) => open.has(one)) ? 'open' : 'ready',
    };
  });
}

/** The big box opens when all others are taken. */
export function bigBoxState(config: Config, data: Data): State {
  if (data.bigReward) return 'claimed';
  return jigsawBoxes(config, data).every(({ state }) => state === 'claimed') ? 'ready' : 'open';
}

/** A picture in pieces: each completed task adds one, and groups of them open boxes. */
export const jigsaw = activityRule(config, data, (config, data): Due[] => {
  const isReady = ({ state }: { state: State }) => state === 'ready';
  const tasks = jigsawTasks(config, data).filter(isReady);
  const boxes = jigsawBoxes(config, data).filter(isReady);
  const due =
    (kind: JigsawClaim) =>
    (gift: JigsawTask | JigsawBox): Due => [jigsawGift(kind, gift.code), gift.rewards];
  const big: Due[] =
    bigBoxState(config, data) === 'ready' ? [[jigsawGift(JigsawClaim.BigBox), config.bigGifts]] : [];
  return [...tasks.map(due(JigsawClaim.Task)), ...boxes.map(due(JigsawClaim.Box)), ...big];
});
