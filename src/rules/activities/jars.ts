import { activityRule } from './activityRule';
import { any, gifts, list, type Read, record, row, whole } from './reading';

/** Kinds of layers. */
export enum Act340CanType {
  LOW = 1,
  MID = 2,
  HIGH = 3,
}

/** What is asked for. */
export enum JarDeed {
  Break = 1,
  Choose = 2,
  Descend = 3,
}

/** Jars of a layer. */
export const JARS = 36;

const common = row(whole /* id */, any, gifts, any, any, whole /* what is counted together */);
const big = row(whole /* id */, gifts, any, any, whole /* how often it can be chosen */);
const special = row(whole /* id */, gifts);
const kind = row(list(common), list(big), list(special));

const config = row(any, any, any, kind, kind, kind, gifts /* for each jar */, any, whole /* shop */);
const data = record({
  layerNum: whole,
  poollayerK: whole /* its kind */,
  zMap: list(whole) /* what has been found in each jar; 0: it is whole */,
  gameJarShow: list(row(whole)) /* all that lies in the layer */,
  bigReward: record({ code: whole, targeted: whole /* 1: found */ }),
  ordinary: whole /* chosen without asking, by the kinds */,
  advanced: whole,
  luxury: whole,
  codeMap: list(row(whole, whole)) /* how often each big prize was found */,
  nextLayers: list(whole) /* by the kinds */,
});

export type JarConfig = Read<typeof config>;
export type JarData = Read<typeof data>;

/** Jars in layers below each other: one holds the prize that the player has chosen, and with it the way down. */
export const jars = activityRule(config, data);

export const tablesOf = (config: JarConfig, kind: number) => config[2 + kind] as JarConfig[3] | undefined;

/** What lies in the layer beside the common things: nothing, or one special prize. */
export function specialOf(
  config: JarConfig,
  { gameJarShow, poollayerK }: JarData,
): JarConfig[3][2][number] | undefined {
  const specials = tablesOf(config, poollayerK)?.[2] ?? [];
  return specials.find(([id]) => gameJarShow.some(([shown]) => shown === id));
}
