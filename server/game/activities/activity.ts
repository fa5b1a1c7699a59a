import type { HelpRow } from '#config/table/helpRow';
import type { ACTIVITY_ENTRANCE } from '#core/constant/gameCodes';
import type { ActivityRule } from '#rules/activities/activityRule';
import type { Extra } from '../commands';
import type { Amount } from '../entities';
import type { Player } from '../Player';
import type { Privileges } from '../privileges';
import { type Buyer, sellOffers } from '../recharge/offers';
import { sell } from '../recharge/shelf';
import type { Act } from './Act';
import type { Runs } from './runs';

type Mood = 'day' | 'dusk' | 'night' | 'sweet';

/** How an activity stands in its entrance, or alone. Its rows in the data tables follow from this. */
export interface Shows {
  /** Said in both languages: `say('花灯夜', 'Lanterns')`. */
  readonly title: string;
  /** Of the icon set, such as `red-paper-lantern`. */
  readonly icon: string;
  /** The picture behind the title, or one for each tab of its page. */
  readonly mood?: Mood | readonly Mood[];
  /** Without one it has a button of its own, or opens from another screen. */
  readonly entrance?: ACTIVITY_ENTRANCE;
  /** In the entrance's strip; the lowest comes first. */
  readonly place?: number;
  /** The stage after which it opens. */
  readonly stage?: number;
  /** What its "?" says: one text, or rows with titles. */
  readonly help?: string | readonly HelpRow[];
}

/** What an action of the player brings about. Its costs are paid before anything else happens, or it is refused. */
export interface Outcome {
  /** Counted as taken, so many times. */
  readonly id?: number;
  readonly times?: number;
  readonly costs?: readonly Amount[];
  readonly gives?: readonly Amount[];
  /** What else changes, once it is paid. */
  after?(): void;
  /** What the reply's `info` tells; else the player's new data. */
  readonly tells?: object;
}

/** Something that is sold for money. What it brings stands here only; no client is asked. */
export interface Sale {
  readonly yuan: number;
  readonly gives?: readonly Amount[] | ((act: Act) => readonly Amount[]);
  /** How often in a run; nothing: as often as the player likes. */
  readonly most?: number | ((act: Act) => number);
  /** How often on a day. */
  readonly mostToday?: number;
  /** Also tests what else must hold. */
  mayBuy?(act: Act): boolean;
  /** What else follows, once it is paid. */
  after?(act: Act): void;
}

export interface Activity<C = unknown, D = unknown, S extends object = object> {
  /** `ActivityType`, or the code of an edition. */
  readonly code: number;
  /** The activity whose registration the client uses for this one. */
  readonly typeCode?: number;
  readonly shows: Shows;
  readonly runs: Runs;
  readonly rule?: ActivityRule<unknown, unknown, C, D>;
  /** The same for everybody, or made for each player and run. */
  readonly config: C | ((act: Act<S>) => C);
  /** Further parameters, which clients read by themselves. */
  readonly content?: unknown;
  /** First values of `act.own`. */
  keeps?(): S;
  /** The player's part in it, as the client gets it. */
  tell(act: Act<S>): D;
  /** What a claim names, where it isn't `code`, `id`, `day` or `level`: one gift or several. 0: all that is ready. */
  claims?(args: Extra): number | readonly number[];
  /** What else the player can do: to trade, to draw, to move. Nothing: refused. */
  operate?(act: Act<S>, args: Extra): Outcome | undefined;
  /** By the gift's number, from 1. Its goods are `goodsOf(code, gift)`. */
  readonly sells?: { readonly [gift: number]: Sale };
  /** What the player has more of than others through it. Changes go through `changePrivileges`. */
  grants?(act: Act<S>): Partial<Privileges>;
  /** What is told on demand only, such as a ranking. */
  detail?(act: Act<S>): unknown;
  /** What a player who has everything has done in it, so that its screens show something of each. */
  enrich?(act: Act<S>): void;
}

export const activities = new Map<number, Activity>();

/** Goods of activities stand apart from all others on the shelf. */
const FIRST_GOODS = 10_000_000;
const GIFTS = 100;

/** The goods of an activity's gift, as its configuration and the recharge service know them. */
export const goodsOf = (code: number, gift: number): number => FIRST_GOODS + code * GIFTS + gift;

/** Under this number the data tables know an activity's help and what opens it. */
export const featureOf = (code: number): number => 100_000 + code;

/** Handed in by `sales`, which knows who takes part. */
export const sales: {
  mayBuy(buyer: Buyer, code: number, gift: number): boolean;
  isSoldOut(buyer: Buyer, code: number, gift: number, orderDt?: number): boolean;
  bring(player: Player, code: number, gift: number, orderDt?: number): readonly Amount[];
} = { mayBuy: () => false, isSoldOut: () => false, bring: () => [] };

/** Handed in by `news`: tells the player's part anew, for what changes it and is no deed. */
export const newsDesk = { tell: (_player: Player, _code: number): void => {} };

/** Declares an activity. The file only has to be there, in a folder of its family. */
export function activity<C, D, S extends object = object>(spec: Activity<C, D, S>): void {
  const { code, sells = {}, shows } = spec;
  activities.set(code, spec as unknown as Activity);
  for (const [gift, { yuan }] of Object.entries(sells)) {
    const id = goodsOf(code, Number(gift));
    sell({ id, product_name: shows.title, price: yuan, module_id: featureOf(code), is_show: 0 });
  }
  const giftOf = (goods: number) => goods - goodsOf(code, 0);
  sellOffers(code, {
    isOpen: (buyer, goods) => sales.mayBuy(buyer, code, giftOf(goods)),
    isSoldOut: (buyer, goods, _, dt) => sales.isSoldOut(buyer, code, giftOf(goods), dt),
    bring: (player, goods, _, dt) => sales.bring(player, code, giftOf(goods), dt),
  });
}
