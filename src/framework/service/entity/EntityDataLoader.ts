import type { Triple } from '#config/column/columns';
import { typeOfCode } from '#rules/growth/entityCodes';
import { atStage } from '#rules/growth/stageShares';
import { LogMgr } from '#runtime/LogMgr';
import { single } from '#runtime/single';
import type { BaseEntityDataLoader } from './BaseEntityDataLoader';
import { EntityGetWayType, type EntityLike, type EntityRecord, recordOf } from './EntityTypes';
import { RewardList } from './RewardList';

type LoaderClass = new () => BaseEntityDataLoader;

const classes = new Map<number, LoaderClass>();

/** Registers the loader of an entity type: `@RegisterEntityLoader(EntityType.EEntityTypeItem)`. */
export function RegisterEntityLoader(type: number): (loader: LoaderClass) => void {
  return (loader) => {
    classes.set(type, loader);
  };
}

/**
 * Some items stand for a share of the player's current stage reward, and are shown as that reward. Their count is a
 * getter, because lists stay in use while the player advances.
 */
function resolveStageReward(entity: EntityRecord): EntityRecord {
  const currentReward = () => atStage([entity.type, entity.code, entity.num ?? 0], EntityDataLoader.stage());
  const [type, code] = currentReward();
  if (type === entity.type && code === entity.code) return entity;
  return {
    type,
    code,
    get num() {
      return currentReward()[2];
    },
  };
}

/** Creates the loaders of entities. */
export class EntityDataLoader {
  static get Ins(): EntityDataLoader {
    return single(EntityDataLoader);
  }

  /** The highest stage that the player has passed. Injected by the adventure. */
  static stage: () => number = () => 0;

  /** Undefined if the type has no loader or the code no table row. */
  getDataLoader(thing: EntityLike): BaseEntityDataLoader | undefined {
    const entity = resolveStageReward(recordOf(thing));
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

  /** Path of a thing's icon; empty for unknown things. */
  iconOf(thing: EntityLike): string {
    return this.getDataLoader(thing)?.icon ?? '';
  }

  /**
   * Whether the player owns all costs; true for an empty list. With `showTip`, the player is told of the first one that
   * isn't covered. Nothing is spent.
   */
  checkEnough(costs: Iterable<Triple>, showTip = false, getWayType = EntityGetWayType.Text): boolean {
    for (const cost of costs) {
      const [, , count] = cost;
      if (count <= 0) continue;
      const loader = this.getDataLoader(cost);
      if (loader && loader.hasNum >= count) continue;
      if (showTip) loader?.showGetWay(getWayType);
      return false;
    }
    return true;
  }

  /** One loader for each thing, in order. Unknown ones are left out. */
  getRewardList(entities: Iterable<EntityLike>): RewardList {
    const list = new RewardList();
    for (const entity of entities) {
      const loader = this.getDataLoader(entity);
      if (loader) list.addEntity(loader);
    }
    return list;
  }
}

// A missing type is derived from the code.
RewardList.parserData = (triples) =>
  EntityDataLoader.Ins.getRewardList(
    [...triples].map(([type, code, num]) => ({ type: type || typeOfCode(code), code, num })),
  );
