import type { IconName } from '#assets/standin/icons';
import type { HelpRow } from '#config/table/helpRow';
import type { ACTIVITY_ENTRANCE } from '#core/constant/gameCodes';
import type { ActivityRule } from '#rules/activities/activityRule';
import type { Extra } from '../dev/commands';
import type { Amount } from '../entities';
import type { Player } from '../Player';
import type { Privileges } from '../player/privileges';
import { sell } from '../recharge/shelf';
import type { Act } from './Act';
import type { Runs } from './runs';

type Mood = 'day' | 'dusk' | 'night' | 'sweet';

/** What players see of an activity. Its rows in the data tables are made of this. */
export interface Shows {
  /** In both languages: `say('月圆之夜', 'Moonlit Nights')`. */
  readonly title: string;
  /** One of the names in `assets/standin/icons.ts`, such as `red-paper-lantern`. */
  readonly icon: IconName;
  /** The picture behind the title, or one for each tab of its page. */
  readonly mood?: Mood | readonly Mood[];
  /** Window that lists the activity. Without one it has its own button, or opens from another screen. */
  readonly entrance?: ACTIVITY_ENTRANCE;
  /** Position in the entrance's strip; the lowest comes first. */
  readonly place?: number;
  /** Adventure stage after which the activity opens. */
  readonly stage?: number;
  /** Text behind the "?" button: one text, or rows with titles. */
  readonly help?: string | readonly HelpRow[];
}

/** Result of a player's action. Its costs are paid first; a player who can't pay them is refused. */
export interface Outcome {
  /** Gift that is counted as taken, `times` times (1 by default). */
  readonly id?: number;
  readonly times?: number;
  readonly costs?: readonly Amount[];
  readonly gives?: readonly Amount[];
  /** Changes the rest of the state, after the payment. */
  after?(): void;
  /** The reply's `info`; by default the player's new data. */
  readonly tells?: object;
}

/** A gift that is sold for money. Its contents are decided here, never by the client. */
export interface Sale<S extends object = object> {
  readonly yuan: number;
  readonly gives?: readonly Amount[] | ((act: Act<S>) => readonly Amount[]);
  /** Maximum number per run; unlimited by default. */
  readonly most?: number | ((act: Act<S>) => number);
  /** Maximum number per day. */
  readonly mostToday?: number;
  /** Further conditions for the purchase. */
  mayBuy?(act: Act<S>): boolean;
  /** Further effects of the purchase. The order may be older than `act.now`, if the player was away. */
  after?(act: Act<S>, orderDt: number): void;
}

export interface Activity<C = unknown, D = unknown, S extends object = object> {
  /** `ActivityType`, or the code of an edition. */
  readonly code: number;
  /** Activity whose screens the client uses for this one. */
  readonly typeCode?: number;
  readonly shows: Shows;
  readonly runs: Runs;
  readonly rule?: ActivityRule<unknown, unknown, C, D>;
  /** Configuration for the client: the same for all players, or made for each player and run. */
  readonly config: C | ((act: Act<S>) => C);
  /** Further parameters, which screens read without the rule. */
  readonly content?: unknown;
  /** First values of `act.own`. `last`: the state at the end of the player's last run, for what goes on in the next. */
  keeps?(last?: S): S;
  /** The player's data, as the client gets them. */
  tell(act: Act<S>): D;
  /** Reads the claimed gifts from requests that don't name them by `code`, `id`, `day` or `level`. 0: all. */
  claims?(args: Extra): number | readonly number[];
  /** Handles all other requests, such as trades, draws and moves. `undefined` refuses the request. */
  operate?(act: Act<S>, args: Extra): Outcome | undefined;
  /** Gifts for money, by their numbers from 1. The goods of each are `goodsOf(code, gift)`. */
  readonly sells?: { readonly [gift: number]: Sale<S> };
  /** Privileges that the player has through the activity. Changes go through `changePrivileges`. */
  grants?(act: Act<S>): Partial<Privileges>;
  /** Data that are only sent on request, such as a ranking. */
  detail?(act: Act<S>): unknown;
  /** Prepares the state of players who start with everything, so that screens have something to show. */
  enrich?(act: Act<S>): void;
}

export const activities = new Map<number, Activity>();

/** Goods of activities have ids from here on, so that they can't meet those of other shops. */
const FIRST_GOODS_ID = 10_000_000;
const MAX_GIFTS = 100;

/** The goods of an activity's gift, as its configuration and the recharge service know them. */
export const goodsOf = (code: number, gift: number): number => FIRST_GOODS_ID + code * MAX_GIFTS + gift;

/** Id of the activity's rows in `UnlockLO` and `ModuleHelpLO`. */
export const featureOf = (code: number): number => 100_000 + code;

/** Set by `news.ts`: `tell` sends the player's new data after changes that no deed reports. */
export const newsDesk = { tell: (_player: Player, _code: number): void => {} };

/** Declares an activity. `load.ts` finds its file, so nothing else has to import it. */
export function activity<C, D, S extends object = object>(spec: Activity<C, D, S>): void {
  const { code, sells = {}, shows } = spec;
  activities.set(code, spec as unknown as Activity);
  for (const [gift, { yuan }] of Object.entries(sells)) {
    const id = goodsOf(code, Number(gift));
    sell({ id, product_name: shows.title, price: yuan, module_id: featureOf(code), is_show: 0 });
  }
}
