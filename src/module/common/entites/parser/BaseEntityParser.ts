import type { BaseEntityDataLoader } from '#framework/service/entity/BaseEntityDataLoader';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { EntityLO, type EntityRecord } from '#framework/service/entity/EntityTypes';
import { LogMgr } from '#runtime/LogMgr';

/** Record of counted things in rewards and costs. Things with individual records have other fields. */
interface Counted {
  readonly type?: number;
  readonly code?: number;
  readonly num?: number;
}

/**
 * Brings one record of a reply to the store of its kind. There is one class for each kind of entity, marked with
 * `@RegisterEntityParser(kind)`.
 */
export abstract class BaseEntityParser<Reward extends object = object, Cost = unknown> {
  entity: EntityRecord = new EntityLO();
  originalReward: Reward | undefined;
  originalCost: Cost | undefined;
  private shown: BaseEntityDataLoader | undefined;

  /** Display data of the entity; undefined if the tables don't contain it. */
  get loader(): BaseEntityDataLoader | undefined {
    this.shown ??= EntityDataLoader.Ins.getDataLoader(this.entity);
    return this.shown;
  }

  initByReward(reward: Reward): EntityRecord {
    this.originalReward = reward;
    this.entity = entityOf(reward);
    return this.entity;
  }

  initByCost(cost: Cost): EntityRecord {
    this.originalCost = cost;
    this.entity = entityOf(cost as Counted);
    return this.entity;
  }

  /** Puts the reward into its store. */
  abstract handleClientReward(): void;

  /** Takes the cost out of its store. */
  abstract handleClientCost(): void;

  recover(): void {
    this.originalReward = undefined;
    this.originalCost = undefined;
    this.shown = undefined;
  }
}

/** Applies the parser to its store. Logs errors instead of throwing, so that the other stores still get theirs. */
export function tellStore(parser: BaseEntityParser, what: 'handleClientReward' | 'handleClientCost'): void {
  try {
    parser[what]();
  } catch (error) {
    LogMgr.logError(`${what} failed`, parser.entity, error);
  }
}

function entityOf({ type = 0, code = 0, num = 0 }: Counted): EntityLO {
  return new EntityLO(type, code, num);
}
