import { List } from '#runtime/List';
import { type BaseEntityParser, tellStore } from './parser/BaseEntityParser';

/** What a reply takes. */
export class ServerCostList {
  readonly parsers = new List<BaseEntityParser>();

  addParser(parser: BaseEntityParser): void {
    this.parsers.add(parser);
  }

  handleClientCost(): void {
    for (const parser of this.parsers) tellStore(parser, 'handleClientCost');
  }

  recover(): void {
    this.parsers.clear();
  }
}
