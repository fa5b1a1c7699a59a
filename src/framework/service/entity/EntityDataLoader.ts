import { atStage } from '#rules/growth/stageShares';
import { LogMgr } from '#runtime/LogMgr';
import { single } from '#runtime/single';
import type { BaseEntityDataLoader } from './BaseEntityDataLoader';
import { EntityGetWayType, type EntityRecord, type EntityTriple, typeOfCode } from './EntityTypes';
import { RewardList } from './RewardList';

type LoaderClass = new () => BaseEntityDataLoader;

const classes = new Map<number, LoaderClass>();

/** Marks the loader of an entity type: `@RegisterEntityLoader(EntityType.EEntityTypeItem)`. */
export function RegisterEntityLoader(type: number): (loader: LoaderClass) => void {
  return (loader) => {
    classes.set(type, loader);
  };
}

/** What stands for a share of a stage's reward is shown as that. Lists are kept, so its count follows the player. */
function ofStage(entity: EntityRecord): EntityRecord {
  const now = () => atStage([entity.type, entity.code, entity.num ?? 0], EntityDataLoader.stage());
  const [type, code] = now();
  if (type === entity.type && code === entity.code) return entity;
  return {
    type,
    code,
    get num() {
      return now()[2];
    },
  };
}

/** Gives the loader that speaks for an entity. */
export class EntityDataLoader {
  static get Ins(): EntityDataLoader {
    return single(EntityDataLoader);
  }

  /** The best stage that the player has passed. Set by the adventure. */
  static stage: () => number = () => 0;

  /** Nothing when the type has no loader or the code no table row. */
  getDataLoader(named: EntityRecord): BaseEntityDataLoader | undefined {
    const entity = ofStage(named);
    const Loader = classes.get(entity.type);
    if (!Loader) return undefined;
    const loader = new Loader();
    try {
      loader.init(entity);
      return loader.config ? loader : undefined;
    } catch (error) {
      LogMgr.logWarning(`Entity ${entity.type}:${entity.code} cannot be shown`, error);
      return undefined;
    }
  }

  getDataLoaderByTypeCode(type: number, code: number): BaseEntityDataLoader | undefined {
    return this.getDataLoader({ type, code });
  }

  /**
   * Whether every count is owned in full; an empty list passes. With `showTip` the first that lacks tells the
   * player. It changes nothing.
   */
  checkEnough(costs: Iterable<EntityTriple>, showTip = false, getWayType = EntityGetWayType.Text): boolean {
    for (const [type, code, count] of costs) {
      if (count <= 0) continue;
      const loader = this.getDataLoader({ type, code, num: count });
      if (loader && loader.hasNum >= count) continue;
      if (showTip) loader?.showGetWay(getWayType);
      return false;
    }
    return true;
  }

  /** One loader for each record, in order; what cannot be shown is left out. */
  getRewardList(entities: Iterable<EntityRecord>): RewardList {
    const list = new RewardList();
    for (const entity of entities) {
      const loader = this.getDataLoader(entity);
      if (loader) list.addEntity(loader);
    }
    return list;
  }
}

// A type that isn't given follows from the code.
RewardList.parserData = (triples) =>
  EntityDataLoader.Ins.getRewardList(
    [...triples].map(([type, code, num]) => ({ type: type || typeOfCode(code), code, num })),
  );
