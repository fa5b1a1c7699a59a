import { List } from '#runtime/List';
import { type BaseEntityParser, tellStore } from './parser/BaseEntityParser';

/** The costs in a reply, to be taken from the stores. */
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
