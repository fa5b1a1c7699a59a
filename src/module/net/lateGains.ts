import type { Ending, RequestGate } from '#extension/socket/RequestGate';
import { isLost, type RequestFailure } from '#extension/socket/RequestWaiter';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import type { EntityRecord } from '#framework/service/entity/EntityTypes';
import { MomentMgr, MomentRank } from '#framework/view/MomentMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { BattleMgr } from '#module/battle/driver/BattleMgr';
import { EntityDataParser } from '#module/common/entites/EntityDataParser';
import { CommonRewardView } from '#module/common/views';
import { EntityType } from '#proxy/proto/CommonProto';
import { Currency } from '#proxy/proto/PropertyProto';
import { LostAnswers } from './LostAnswers';
import { type OwnedThing, stocks } from './stocks';

interface Before {
  /** What the player owned, by the keys of `stocks`. */
  readonly things: ReadonlyMap<string, OwnedThing>;
  /** The stores that had their data. */
  readonly stores: typeof stocks;
  /**
   * Numbers of things that other answers have brought since, less what these have cost, by type and code. The player sees
   * them anyway.
   */
  readonly seen: Map<string, number>;
}

/** What the player owned when an answer was lost that may have brought gains. */
let before: Before | undefined;

/**
 * To be called at the end of a request whose result shows once, such as a draw. If the answer was lost, the player sees
 * the gains as soon as the stores have been reloaded, and can't pay for the same again until then.
 */
export function awaitGains(failure: RequestFailure | undefined): void {
  if (before || !isLost(failure)) return;
  // What is still on a screen, or comes after a fight, is shown there. The reloaded stores contain it, too.
  EntityDataParser.Ins.giveWaiting();
  const stores = stocks.filter((list) => list());
  const seen = new Map<string, number>();
  before = { things: thingsIn(stores), stores, seen };
  const note = (entity: EntityRecord, sign: 1 | -1) =>
    seen.set(kindOf(entity), (seen.get(kindOf(entity)) ?? 0) + sign * (entity.num ?? 0));
  EntityDataParser.Ins.onReward = ({ parsers }) => {
    for (const { entity } of parsers) note(entity, 1);
  };
  // Only money and items: the costs of other things don't tell their codes, and things that are gone hide no gains.
  EntityDataParser.Ins.onCost = ({ parsers }) => {
    for (const { entity } of parsers) note(entity, -1);
  };
  LostAnswers.Ins.whenReloaded(showGains, forget);
}

/** Sends a request whose result shows once, unless one is pending. */
export function askForGains(
  gate: RequestGate,
  send: (args: unknown[]) => void,
  end?: Ending,
  key: string | number = 0,
): void {
  const finish: Ending = (failure) => {
    awaitGains(failure);
    end?.(failure);
  };
  gate.ask(send, finish, key);
}

function forget(): void {
  before = undefined;
  EntityDataParser.Ins.onReward = () => {};
  EntityDataParser.Ins.onCost = () => {};
}

function showGains(): void {
  const old = before;
  forget();
  if (!old) return;
  const gains = [...thingsIn(old.stores)].flatMap(([key, thing]) => {
    const change = thing.num - (old.things.get(key)?.num ?? 0);
    const seen = old.seen.get(kindOf(thing)) ?? 0;
    old.seen.set(kindOf(thing), Math.max(0, seen - Math.max(0, change)));
    return change > seen ? { ...thing, num: change - seen } : [];
  });
  // Gold alone may be that of the victory, which the player doesn't wait for.
  if (!gains.length || (LostAnswers.Ins.isVictoryLost && gains.every(isGold))) return;
  const data = { entityList: EntityDataLoader.Ins.getRewardList(gains) };
  // During a battle, the gains would look like its reward.
  if (BattleMgr.Ins.isWatched) {
    MomentMgr.Ins.show(CommonRewardView, { rank: MomentRank.Welcome, data: () => data });
  } else UIMgr.Ins.open(CommonRewardView, UILayerType.View, data);
}

const isGold = ({ type, code }: EntityRecord) =>
  type === EntityType.EEntityTypeMoney && code === Currency.EPropertyTypeGold;

const kindOf = ({ type, code }: EntityRecord) => `${type} ${code}`;

const thingsIn = (stores: typeof stocks) => new Map(stores.flatMap((list) => [...(list() ?? [])]));
