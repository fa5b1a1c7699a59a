import { RewardList } from '#framework/service/entity/RewardList';
import { List } from '#runtime/List';
import { type BaseEntityParser, tellStore } from './parser/BaseEntityParser';

/** The rewards in a reply, to be shown and to be put into the stores once. */
export class ServerRewardList {
  readonly parsers = new List<BaseEntityParser>();
  /** Display data of the rewards, with the same indices as `parsers`. */
  readonly rewardList = new RewardList();
  /** Rewards without a row in the tables: they are given but can't be shown. */
  readonly nameless: BaseEntityParser[] = [];
  /** Parsers whose rewards haven't been put into the stores yet. */
  private readonly waiting = new Set<BaseEntityParser>();

  get length(): number {
    return this.parsers.length;
  }

  addParser(parser: BaseEntityParser): void {
    this.waiting.add(parser);
    const { loader } = parser;
    if (loader) {
      this.parsers.add(parser);
      this.rewardList.addEntity(loader);
    } else this.nameless.push(parser);
  }

  /** Puts the rewards into their stores. A second call does nothing. */
  handleClientReward(): void {
    for (const parser of this.waiting) {
      this.waiting.delete(parser);
      tellStore(parser, 'handleClientReward');
    }
  }

  /** Drops waiting rewards of a type, or of one thing, as the server's data already includes them. */
  settle(type: number, code?: number): void {
    for (const parser of this.waiting) {
      const { entity } = parser;
      if (entity.type === type && (code === undefined || entity.code === code)) this.waiting.delete(parser);
    }
  }

  recover(): void {
    this.parsers.clear();
    this.rewardList.entites.clear();
    this.nameless.length = 0;
    this.waiting.clear();
  }
}
