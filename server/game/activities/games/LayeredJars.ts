import { ACTIVITY_ENTRANCE as Entrance } from '#core/constant/gameCodes';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { JARS, JarDeed, jars, Act340CanType as Kind } from '#rules/activities/jars';
import { FIND_TIME } from '#rules/growth/earnings';
import { diamonds, Item, item, share } from '#tables/game/codes';
import { say } from '#tables/game/say';
import type { Extra } from '../../dev/commands';
import type { Amount } from '../../entities';
import type { Act } from '../Act';
import { activity, type Outcome, type Shows } from '../activity';
import { festival, type Runs } from '../runs';

/** Kinds of the layers, repeated from the first layer on. */
const LAYER_KINDS = [Kind.LOW, Kind.LOW, Kind.MID, Kind.LOW, Kind.HIGH];
const KINDS = [Kind.LOW, Kind.MID, Kind.HIGH];
const kindOf = (layer: number) => LAYER_KINDS[(layer - 1) % LAYER_KINDS.length];

/** Id of a prize, made of the layer's kind, the sort of prize and its place in that list. */
const idOf = (kind: Kind, sort: number, place: number) => kind * 1000 + sort * 100 + place;
const [COMMON, BIG, SPECIAL] = [1, 2, 3];
/** In `holds`, the jar with the prize that the player has chosen. */
const CHOSEN = -1;

/** Common prizes, and the number of jars that hold each. Gold fills the remaining jars. */
const commonPrizes = [
  [share(10), 0],
  [share(10, Item.Honey), 9],
  [share(10, Item.SummonerFeather), 6],
  [share(10, Item.Iron), 5],
  [diamonds(5), 3],
  [item(Item.WishStar, 1), 2],
] as const;

const UNLIMITED = 9999;
/** Prizes that the player chooses from, and how often each can be found. */
const bigPrizes: Readonly<Record<Kind, readonly (readonly [Amount, number])[]>> = {
  [Kind.LOW]: [
    [item(Item.SummonTicket, 2), 6],
    [item(Item.WishStar, 20), 3],
    [item(Item.ToyTicket, 2), 3],
    [item(Item.Torch, 5), 3],
    [item(Item.ArenaTicket, 5), 3],
    [diamonds(100), UNLIMITED],
  ],
  [Kind.MID]: [
    [item(Item.SummonTicket, 3), 3],
    [item(Item.RedShard, 8), 2],
    [item(Item.ChoiceBox, 3), 3],
    [item(Item.QuickBattleTicket, 6), 3],
    [item(Item.WishStar, 30), 2],
    [diamonds(150), UNLIMITED],
  ],
  [Kind.HIGH]: [
    [item(Item.SummonTicket, 4), 3],
    [item(Item.RedShard, 15), 2],
    [item(Item.Chest, 6), 3],
    [item(Item.ToyTicket, 5), 2],
    [item(Item.Torch, 15), 2],
    [diamonds(240), UNLIMITED],
  ],
};
const specials: Readonly<Record<Kind, readonly Amount[]>> = {
  [Kind.LOW]: [],
  [Kind.MID]: [item(Item.WishStar, 10), item(Item.ChoiceBox, 1)],
  [Kind.HIGH]: [item(Item.RedShard, 3), item(Item.Chest, 2)],
};

interface Descent {
  layer: number;
  /** Prize id in each jar. Empty until the layer is first shown. */
  holds: readonly number[];
  /** Prize id found in each jar; 0: not broken yet. */
  found: readonly number[];
  /** Id of the chosen prize; 0: none. */
  big: number;
  isFound: boolean;
  /** Prizes that are chosen automatically, by kind of layer. */
  usual: Readonly<Partial<Record<number, number>>>;
  /** How often each big prize was found. */
  had: Readonly<Partial<Record<number, number>>>;
}

const commonId = (kind: Kind, place: number) => idOf(kind, COMMON, place);
const bigOf = (kind: Kind, id: number) => bigPrizes[kind][id - idOf(kind, BIG, 1)];
const specialId = (kind: Kind, place: number) => idOf(kind, SPECIAL, place + 1);

function isLeft({ had }: Descent, kind: Kind, id: number): boolean {
  const [, most = 0] = bigOf(kind, id) ?? [];
  return (had[id] ?? 0) < most;
}

/** The state of a new layer, with its prizes shuffled. */
function newLayer(own: Descent, layer: number, random: () => number): Partial<Descent> {
  const kind = kindOf(layer);
  const { length } = specials[kind];
  const prizes = commonPrizes.flatMap(([, count], place) =>
    Array.from({ length: count }, () => commonId(kind, place)),
  );
  if (length) prizes.push(specialId(kind, Math.floor(random() * length)));
  prizes.push(CHOSEN);
  const holds = [...Array.from({ length: JARS - prizes.length }, () => commonId(kind, 0)), ...prizes];
  for (let i = holds.length - 1; i > 0; i--) {
    const other = Math.floor(random() * (i + 1));
    [holds[i], holds[other]] = [holds[other], holds[i]];
  }
  const usual = own.usual[kind] ?? 0;
  const found = holds.map(() => 0);
  return { layer, holds, found, big: isLeft(own, kind, usual) ? usual : 0, isFound: false };
}

/** The saved state. Fills the jars of the first layer. */
function stateOf(act: Act<Descent>): Descent {
  const { own } = act;
  if (!own.holds.length) Object.assign(own, newLayer(own, own.layer, act.player.world.random));
  return own;
}

function giftOf(id: number): Amount {
  const kind = Math.floor(id / 1000) as Kind;
  const [sort, place] = [Math.floor(id / 100) % 10, id % 100];
  if (sort === SPECIAL) return specials[kind][place - 1];
  const [gift] = sort === BIG ? bigPrizes[kind][place - 1] : commonPrizes[place];
  return gift;
}

/** Prizes of a kind of layer, as clients read them. */
const prizeTables = (kind: Kind) =>
  [
    commonPrizes.map((_, place) => {
      const id = commonId(kind, place);
      return [id, 0, [giftOf(id)], 0, 0, place + 1] as const;
    }),
    bigPrizes[kind].map(([gift, most], place) => [idOf(kind, BIG, place + 1), [gift], 0, 0, most] as const),
    specials[kind].map((gift, place) => [specialId(kind, place), [gift]] as const),
  ] as const;

/** Number of the next layer of a kind. */
function nextLayerOf(layer: number, kind: Kind): number {
  let next = layer + 1;
  while (kindOf(next) !== kind) next++;
  return next;
}

function breakJar(act: Act<Descent>, place: number): Outcome | undefined {
  const own = stateOf(act);
  const held = own.holds[place];
  if (held === undefined || own.found[place] || !own.big) return undefined;
  const isBig = held === CHOSEN;
  const id = isBig ? own.big : held;
  return {
    costs: [item(Item.Mallet, 1)],
    gives: [giftOf(id)],
    after() {
      own.found = own.found.map((known, i) => (i === place ? id : known));
      if (!isBig) return;
      own.isFound = true;
      own.had = { ...own.had, [id]: (own.had[id] ?? 0) + 1 };
    },
  };
}

function choose(act: Act<Descent>, args: Extra): Outcome | undefined {
  const own = stateOf(act);
  const kind = kindOf(own.layer);
  const [code, isDefault] = [args.num('code'), args.num('isDefault') > 0];
  if (own.isFound || args.num('type') !== kind || !isLeft(own, kind, code)) return undefined;
  return {
    after() {
      own.big = code;
      if (isDefault) own.usual = { ...own.usual, [kind]: code };
    },
  };
}

const help = [
  [say('秘境寻宝', 'Jar Hunt'), 1],
  [
    say(
      `先选择本层的终极奖励，它会藏在${JARS}个罐子中的一个里，每个罐子的概率相同。平均敲开${JARS / 2}个罐子就能找到。`,
      `Choose the grand prize of a floor first. It hides in one of ${JARS} jars, all equally likely. On average it takes ${JARS / 2} jars to find it.`,
    ),
  ],
  [
    say(
      `每个罐子消耗1个小木槌。挂机收益中每${FIND_TIME}分钟获得1个。`,
      `Each jar takes a mallet. Your adventure earns you one every ${FIND_TIME} minutes.`,
    ),
  ],
  [
    say(
      '找到终极奖励后可以进入下一层，也可以继续敲开剩下的罐子。',
      'Once you have found the prize, you can go down a floor, or open the other jars first.',
    ),
  ],
] as const;

const editions: readonly (readonly [code: ActivityType, shop: ActivityType, shows: Shows, runs: Runs])[] = [
  [
    ActivityType.NanGuaDeng,
    ActivityType.HalloweenExchangeShop,
    {
      title: say('秘境寻宝', 'Jar Hunt'),
      icon: 'amphora',
      mood: 'dusk',
      help,
      entrance: Entrance.COMMON2,
      place: 2,
    },
    festival(8, 12),
  ],
  [
    ActivityType.LanternKnockCan,
    ActivityType.LanternFestivalEnvoy,
    {
      title: say('花灯秘境', 'Lamp Jars'),
      icon: 'red-paper-lantern',
      mood: 'night',
      help,
      entrance: Entrance.CYCLE,
      place: 6,
    },
    festival(3, 12),
  ],
];

const [low, mid, high] = KINDS.map(prizeTables);

for (const [code, shop, shows, runs] of editions) {
  activity({
    code,
    shows,
    runs,
    rule: jars,
    config: [0, 0, 0, low, mid, high, [item(Item.Mallet, 1)], 0, shop] as const,
    // The player goes on where the last edition ended: each broken jar has brought the prize closer.
    keeps: (last?: Descent): Descent => ({
      layer: 1,
      holds: [],
      found: [],
      big: 0,
      isFound: false,
      usual: {},
      ...last,
      had: {},
    }),
    tell(act) {
      const own = stateOf(act);
      const { usual, layer } = own;
      return {
        layerNum: layer,
        poollayerK: kindOf(layer),
        zMap: own.found,
        // Sorted, so that the order gives no hint.
        gameJarShow: own.holds
          .filter((id) => id !== CHOSEN)
          .sort((a, b) => a - b)
          .map((id) => [id] as const),
        bigReward: { code: own.big, targeted: Number(own.isFound) },
        ordinary: usual[Kind.LOW] ?? 0,
        advanced: usual[Kind.MID] ?? 0,
        luxury: usual[Kind.HIGH] ?? 0,
        codeMap: Object.entries(own.had).map(([id, times = 0]) => [Number(id), times] as const),
        nextLayers: KINDS.map((kind) => nextLayerOf(layer, kind)),
      };
    },
    grants: () => ({ finds: [Item.Mallet] }),
    operate(act, args) {
      const deed = args.num('id');
      if (deed === JarDeed.Break) return breakJar(act, args.num('args') - 1);
      if (deed === JarDeed.Choose) return choose(act, args);
      const own = stateOf(act);
      if (deed !== JarDeed.Descend || !own.isFound) return undefined;
      return { after: () => void Object.assign(own, newLayer(own, own.layer + 1, act.player.world.random)) };
    },
    enrich(act) {
      const { own } = act;
      Object.assign(own, newLayer(own, 3, act.player.world.random), { big: idOf(Kind.MID, BIG, 1) });
      own.found = own.holds.map((id, place) =>
        place < 13 && id < idOf(Kind.MID, SPECIAL, 0) && id !== CHOSEN ? id : 0,
      );
    },
  });
}
