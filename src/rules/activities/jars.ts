import { activityRule } from './activityRule';
import { any, columns, gifts, list, type Read, record, whole } from './reading';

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

const common = columns(
  { code: whole },
  any,
  { gifts },
  any,
  any,
  { group: whole } /* what is counted together */,
);
const big = columns({ code: whole }, { gifts }, any, any, { most: whole } /* how often it can be chosen */);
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
  { shop: whole } /* its activity */,
);
const data = record({
  layerNum: whole,
  poollayerK: whole /* its kind */,
  zMap: list(whole) /* what has been found in each jar; 0: it is whole */,
  gameJarShow: list(columns({ code: whole })) /* all that lies in the layer */,
  bigReward: record({ code: whole, targeted: whole /* 1: found */ }),
  ordinary: whole /* chosen without asking, by the kinds */,
  advanced: whole,
  luxury: whole,
  codeMap: list(columns({ code: whole }, { times: whole })) /* how often each big prize was found */,
  nextLayers: list(whole) /* by the kinds */,
});

export type JarConfig = Read<typeof config>;
export type JarData = Read<typeof data>;

/** Jars in layers below each other: one holds the prize that the player has chosen, and with it the way down. */
export const jars = activityRule(config, data);

/** The prizes of a kind of layers. */
export const prizesOf = ({ low, mid, high }: JarConfig, kind: number): Read<typeof prizes> | undefined =>
  [low, mid, high][kind - Act340CanType.LOW];

/** What lies in the layer beside the common things: nothing, or one special prize. */
export function specialOf(
  config: JarConfig,
  { gameJarShow, poollayerK }: JarData,
): Read<typeof special> | undefined {
  const { specials = [] } = prizesOf(config, poollayerK) ?? {};
  return specials.find(({ code }) => gameJarShow.some((shown) => shown.code === code));
}
