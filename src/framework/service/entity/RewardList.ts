import { List } from '#runtime/List';
import type { BaseEntityDataLoader } from './BaseEntityDataLoader';

/** Entities to show, give or pay: the value of reward and cost columns and the data of the reward screens. */
export class RewardList {
  readonly entites = new List<BaseEntityDataLoader>();

  /** Creates a list from the triples of a table column. Injected by the entity service. */
  static parserData: (triples: Iterable<readonly number[]>) => RewardList = () => new RewardList();

  get length(): number {
    return this.entites.length;
  }

  addEntity(loader: BaseEntityDataLoader): void {
    this.entites.add(loader);
  }

  addList(list: RewardList): void {
    this.entites.addAll(list.entites);
  }

  /** Whether the player owns every entry. With `showTip`, the player is told of the first one that isn't covered. */
  checkEnough(showTip = false): boolean {
    const missing = this.entites.find((entity) => entity.num > 0 && entity.hasNum < entity.num);
    if (showTip) missing?.showGetWay();
    return !missing;
  }
}
