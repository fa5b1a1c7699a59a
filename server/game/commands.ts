import { EntityType } from '#proxy/proto/CommonProto';
import type { SClientCost_GameDef_S2C, SClientReward_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { tryReadJson } from '#runtime/tryReadJson';
import { demand } from '../ErrorCode';
import { type Amount, entityKinds } from './entities';
import type { Player } from './Player';

/** Commands for trying the game out. Whoever starts the server may open them; players never get anything this way. */
export const testCommands = { isOpen: false };

/** These are made one by one, so many at once. */
const singles: readonly EntityType[] = [EntityType.EEntityTypeHero, EntityType.EEntityTypeHeroArtifact];
const MOST_SINGLES = 200;

/** What a command is told: JSON, or the members of a message. Whatever isn't as it should be is refused. */
export class Extra {
  constructor(private readonly value: unknown) {}

  static read(text: string): Extra {
    const value = text ? tryReadJson(text) : {};
    demand(value !== undefined);
    return new Extra(value);
  }

  /** A whole number, or the usual one where it is missing or 0. Without a name it is all that the command is told. */
  num(name = '', usual = 0): number {
    const value = Number(this.member(name) ?? usual);
    demand(Number.isSafeInteger(value) && value >= 0);
    return value || usual;
  }

  text(name = ''): string {
    return String(this.member(name) ?? '');
  }

  /** A list of anything. */
  list(name: string): Extra[] {
    const list = tryReadJson(this.member(name)) ?? [];
    demand(typeof list === 'object' && list !== null && Symbol.iterator in list);
    return Array.from(list as Iterable<unknown>, (value) => new Extra(value));
  }

  /** Things that can be given: `[[3, 30000001, 5]]`, also as a text. */
  amounts(name: string): Amount[] {
    const list = tryReadJson<Amount[]>(this.member(name));
    demand(Array.isArray(list) && list.every(isGiven));
    return list;
  }

  private member(name: string): unknown {
    const { value } = this;
    if (!name) return value;
    return typeof value === 'object' && value !== null ? (value as Record<string, unknown>)[name] : undefined;
  }
}

function isGiven(amount: unknown): amount is Amount {
  if (!Array.isArray(amount) || amount.length !== 3 || !amount.every(Number.isSafeInteger)) return false;
  const [type, , num] = amount as unknown as Amount;
  // What nobody keeps can't be given.
  return entityKinds[type] !== undefined && num > 0 && (num <= MOST_SINGLES || !singles.includes(type));
}

/** What the reply holds, as far as it has room for it. */
export interface Outcome {
  readonly clientReward?: SClientReward_GameDef_S2C;
  readonly clientCost?: SClientCost_GameDef_S2C;
  /** For the client's own command, in a form of its own. */
  readonly retExtra?: string;
  readonly [field: string]: unknown;
}

// biome-ignore lint/suspicious/noConfusingVoidType: most commands have nothing to answer.
type Command = (player: Player, extra: Extra) => Outcome | void;

const commands = new Map<string, Command>();

/**
 * Adds a command for trying a feature out, beside the feature's handlers:
 * `command('AddGuildExp', (player, extra) => { guildOf(player).exp += extra.num('num', 1000); });`
 * Nobody has to be told of what has changed: the console then asks for everything anew.
 */
export function command(name: string, run: Command): void {
  commands.set(name, run);
}

/** What nobody has added is refused, and without leave everything is. */
export function runCommand(player: Player, name: string, extra: Extra): Outcome {
  const run = commands.get(name);
  demand(testCommands.isOpen && run);
  player.world.log(`${player.role.name} runs ${name}`);
  return run(player, extra) ?? {};
}
