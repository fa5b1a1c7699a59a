import { List } from '#runtime/List';
import type { BaseEntityDataLoader } from './BaseEntityDataLoader';

/** Entities to show, give or pay: the value of reward and cost columns and the data of the reward screens. */
export class RewardList {
  readonly entites = new List<BaseEntityDataLoader>();

  /** Reads the triples of a table column. Set by the entity service. */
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

  /** Whether the player owns every entry; with `showTip` the first that lacks tells the player. */
  checkEnough(showTip = false): boolean {
    const lacking = this.entites.find((entity) => entity.num > 0 && entity.hasNum < entity.num);
    if (showTip) lacking?.showGetWay();
    return !lacking;
  }
}
