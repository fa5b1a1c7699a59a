import type { Maker } from '#runtime/ClassUtils';
import type { BaseEntityParser } from './BaseEntityParser';

type ParserClass = Maker<Pick<BaseEntityParser, 'handleClientReward' | 'handleClientCost'>>;

/** Parser classes by entity type. */
export const parserClasses = new Map<number, ParserClass>();

/** Registers the parser of a type: `@RegisterEntityParser(EntityType.EEntityTypeHero)`. The last one counts. */
export function RegisterEntityParser(type: number): (parser: ParserClass) => void {
  return (parser) => {
    parserClasses.set(type, parser);
  };
}
