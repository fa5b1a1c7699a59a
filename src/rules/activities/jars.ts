import { activityRule } from './activityRule';
import { any, columns, gifts, list, type Read, record, whole } from './reading';

/** Kinds of layers. */
export enum Act340CanType {
  LOW = 1,
  MID = 2,
  HIGH = 3,
}

/** The action that a request asks for. */
export enum JarDeed {
  Break = 1,
  Choose = 2,
  Descend = 3,
}

/** Number of jars in a layer. */
export const JARS = 36;

const common = columns(
  { code: whole },
  any,
  { gifts },
  any,
  any,
  { group: whole } /* prizes of a group are counted together */,
);
const big = columns({ code: whole }, { gifts }, any, any, { most: whole } /* maximum number of choices */);
const special = columns({ code: whole }, { gifts });
const prizes = columns({ commons: list(common) }, { bigs: list(big) }, { specials: list(special) });

const config = columns(
  any,
  any,
  any,
  { low: prizes },
  { mid: prizes },
  { high: prizes },
  { price: gifts } /* of each jar */,
  any,
  { shop: whole } /* code of the shop's activity */,
);
const data = record({
  layerNum: whole,
  poollayerK: whole /* kind of the layer */,
  zMap: list(whole) /* prize found in each jar; 0: not broken yet */,
  gameJarShow: list(columns({ code: whole })) /* all prizes in the layer */,
  bigReward: record({ code: whole, targeted: whole /* 1: found */ }),
  ordinary: whole /* default choices for low, middle and high layers */,
  advanced: whole,
  luxury: whole,
  codeMap: list(columns({ code: whole }, { times: whole })) /* how often each big prize was found */,
  nextLayers: list(whole) /* next layer of each kind */,
});

export type JarConfig = Read<typeof config>;
export type JarData = Read<typeof data>;

/** Layers of jars. One jar of a layer holds the prize that the player has chosen, and the way down. */
export const jars = activityRule(config, data);

/** The prizes in layers of a kind. */
export const prizesOf = ({ low, mid, high }: JarConfig, kind: number): Read<typeof prizes> | undefined =>
  [low, mid, high][kind - Act340CanType.LOW];

/** The layer's special prize, if it has one. */
export function specialOf(
  config: JarConfig,
  { gameJarShow, poollayerK }: JarData,
): Read<typeof special> | undefined {
  const { specials = [] } = prizesOf(config, poollayerK) ?? {};
  return specials.find(({ code }) => gameJarShow.some((shown) => shown.code === code));
}
