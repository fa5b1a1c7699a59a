import { RewardList } from '#framework/service/entity/RewardList';
import { List } from '#runtime/List';
import { type BaseEntityParser, tellStore } from './parser/BaseEntityParser';

/** What a reply gives: to be shown, and to be put into the stores, which happens once. */
export class ServerRewardList {
  readonly parsers = new List<BaseEntityParser>();
  /** What shows them: each entry stands at the place of its parser. */
  readonly rewardList = new RewardList();
  /** What the tables don't know: it reaches its store, but nobody can show it. */
  readonly nameless: BaseEntityParser[] = [];
  /** Those that their stores don't have yet. */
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

  /** Puts them into their stores. A second call finds nothing left to do. */
  handleClientReward(): void {
    for (const parser of this.waiting) {
      this.waiting.delete(parser);
      tellStore(parser, 'handleClientReward');
    }
  }

  /** The server's own stock of a kind, or of one thing, has come, and holds these already. */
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
