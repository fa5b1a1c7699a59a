import { EntityType } from '#proxy/proto/CommonProto';
import type { SClientCost_GameDef_S2C, SClientReward_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { tryReadJson } from '#runtime/tryReadJson';
import { demand } from '../../ErrorCode';
import { type Amount, entityKinds } from '../entities';
import type { Player } from '../Player';

/** Test commands, which an option at the server's start allows. Without it all are refused. */
export const testCommands = { isOpen: false };

/** Kinds that are created one by one, so their number per command is limited. */
const singles: readonly EntityType[] = [EntityType.EEntityTypeHero, EntityType.EEntityTypeHeroArtifact];
const MAX_SINGLES = 200;

/** The arguments of a command: parsed JSON or a message's members. Reading a value of the wrong type is refused. */
export class Extra {
  constructor(private readonly value: unknown) {}

  static read(text: string): Extra {
    const value = text ? tryReadJson(text) : {};
    demand(value !== undefined);
    return new Extra(value);
  }

  /** A whole number, or `fallback` where it is missing or 0. Without a name the arguments are the number itself. */
  num(name = '', fallback = 0): number {
    const value = Number(this.member(name) ?? fallback);
    demand(Number.isSafeInteger(value) && value >= 0);
    return value || fallback;
  }

  text(name = ''): string {
    return String(this.member(name) ?? '');
  }

  /** The elements of a list, each to be read in turn. */
  list(name: string): Extra[] {
    const list = tryReadJson(this.member(name)) ?? [];
    demand(typeof list === 'object' && list !== null && Symbol.iterator in list);
    return Array.from(list as Iterable<unknown>, (value) => new Extra(value));
  }

  /** Amounts that can be given, such as `[[3, 30000001, 5]]`, also as a JSON text. */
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
  // Kinds without an implementation can't be given.
  return entityKinds[type] !== undefined && num > 0 && (num <= MAX_SINGLES || !singles.includes(type));
}

/** Members of the reply. Those that its message type lacks are left out. */
interface Outcome {
  readonly clientReward?: SClientReward_GameDef_S2C;
  readonly clientCost?: SClientCost_GameDef_S2C;
  /** JSON that the client's own command expects. */
  readonly retExtra?: string;
  readonly [field: string]: unknown;
}

// biome-ignore lint/suspicious/noConfusingVoidType: most commands return nothing.
type Command = (player: Player, extra: Extra) => Outcome | void;

const commands = new Map<string, Command>();

/**
 * Adds a test command, beside the feature's handlers:
 * `command('AddGuildExp', (player, extra) => { guildOf(player).exp += extra.num('num', 1000); });`
 * It needn't push what has changed: the console fetches everything anew afterwards.
 */
export function command(name: string, run: Command): void {
  commands.set(name, run);
}

/** Runs a test command. Refused if it is unknown or test commands aren't allowed. */
export function runCommand(player: Player, name: string, extra: Extra): Outcome {
  const run = commands.get(name);
  demand(testCommands.isOpen && run);
  player.world.log(`${player.role.name} runs ${name}`);
  return run(player, extra) ?? {};
}
