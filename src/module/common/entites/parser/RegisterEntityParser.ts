import type { Maker } from '#runtime/ClassUtils';
import type { BaseEntityParser } from './BaseEntityParser';

type ParserClass = Maker<Pick<BaseEntityParser, 'handleClientReward' | 'handleClientCost'>>;

/** By the kind of entity. */
export const parserClasses = new Map<number, ParserClass>();

/** Marks the parser of a kind: `@RegisterEntityParser(EntityType.EEntityTypeHero)`. The last one counts. */
export function RegisterEntityParser(type: number): (parser: ParserClass) => void {
  return (parser) => {
    parserClasses.set(type, parser);
  };
}
