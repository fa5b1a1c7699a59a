import { OnNewDayP_PlayerInfo_S2C, PushErrorP_PlayerInfo_S2C } from '#proxy/proto/PlayerInfoProto';
import { UpdateTimeByBackStageP_Test_S2C } from '#proxy/proto/TestProto';
import { clock } from '#runtime/Clock';
import type { Settings } from '../../tools/settings/settings';
import type { Accounts } from '../accounts/Accounts';
import { demand, ErrorCode } from '../ErrorCode';
import { beginDay, dayOf, goesOn, untilNextDay } from './days';
import type { AnyHandler, Plain } from './handlers';
import type { Player } from './Player';
import { peopleOn, weigh } from './people/people';
import { inTurns } from './world/inTurns';
import { shared } from './world/shared';
import { letTimePass, timePasses } from './world/time';

/** What somebody has turned the clock on by, in seconds. Whatever is kept was written by that clock. */
const turned = shared('Clock', () => ({ ahead: 0 }));
const isTurned = (value: unknown): value is { ahead: number } =>
  Number.isSafeInteger((value as { ahead?: unknown } | null)?.ahead);
/** In so many milliseconds clients have asked for the time that they were told to ask for. */
const ASKING = 1000;
/** After so many seconds a machine that has slept looks for the new day by itself, if nobody asks before. */
const LATEST = 600;

/** What the handlers of all modules share. */
export class World {
  /** By their accounts: nobody plays twice at once. */
  readonly players = new Map<string, Player>();
  private readonly coming = new Map<string, Player>();
  /** Players have everything there is. */
  isRich = false;
  isClosed = false;
  private midnight = 0;
  /** The day that has begun last. */
  private readonly present: { day: number };
  private ahead: number;

  constructor(
    readonly accounts: Accounts,
    readonly settings: Settings,
    readonly random: () => number,
    readonly log: (line: string) => void,
  ) {
    this.ahead = accounts.files.read('world/all/Clock.json', isTurned)?.ahead ?? 0;
    accounts.now = () => this.now;
    this.present = { day: dayOf(this.now) };
    this.waitForNewDay();
  }

  /** Whole seconds of the server's clock. */
  get now(): number {
    return Math.floor(clock.now() / 1000) + this.ahead;
  }

  /** Turns the clock to the next midnight, for everybody and for good: the new day begins as any other. */
  skipDay(): void {
    this.skip(untilNextDay(this.now));
  }

  /** The same by so many seconds. */
  skip(seconds: number): void {
    const isNewDay = seconds >= untilNextDay(this.now);
    this.ahead += seconds;
    turned({ world: this, server: undefined }).ahead = this.ahead;
    for (const player of this.players.values()) player.push(new UpdateTimeByBackStageP_Test_S2C());
    clock.cancel(this.midnight);
    this.waitForNewDay();
    if (isNewDay) this.beginDay(ASKING);
  }

  /** Lets somebody in who has been away. Much may have happened meanwhile, so others are served until he has caught up. */
  async admit(player: Player): Promise<void> {
    const { name } = player.account.record;
    this.coming.set(name, player);
    // Strangers of his strength have come by, too.
    await inTurns(this, weigh(peopleOn(player)));
    await inTurns(this, timePasses(player));
    // He may have come once more on a new line.
    const isLast = this.coming.get(name) === player;
    if (isLast) this.coming.delete(name);
    demand(isLast && player.connection.isOpen, ErrorCode.LoggedInElsewhere);
    this.enter(player);
  }

  /** Lets a player in. Whoever played on the account until now has to go. */
  enter(player: Player): void {
    const { connection, account } = player;
    // Those who play hear of it; he finds it.
    this.lookForNewDay();
    // The same line may have served another account until now.
    if (connection.player) this.leave(connection.player);
    connection.player = player;
    const name = account.record.name;
    const before = this.players.get(name);
    this.players.delete(name);
    // Whoever has been away finds what has happened: his client isn't ready for news yet.
    letTimePass(player);
    this.players.set(name, player);
    if (!before) return;
    // A client that comes back with the same key has only lost its line.
    if (before.session !== player.session) {
      before.push(new PushErrorP_PlayerInfo_S2C(), { err: ErrorCode.LoggedInElsewhere });
    }
    before.connection.close();
  }

  /** Answers what a player asks for, once all has happened that was due until then. */
  async answer(player: Player, handler: AnyHandler, request: object): Promise<object> {
    this.lookForNewDay();
    // A new week or a long silence brings much at once: others are served meanwhile.
    if (player.timeDt !== this.now) await inTurns(this, timePasses(player));
    // His client may have given up waiting, and been told everything over another line.
    demand(player.isOnline, ErrorCode.LoggedInElsewhere);
    try {
      return await handler(player, request);
    } finally {
      player.account.file.touch();
    }
  }

  /** Whoever plays this role now. */
  playerOf(id: number): Player | undefined {
    const name = this.accounts.role(id)?.account.record.name;
    const player = name === undefined ? undefined : this.players.get(name);
    return player?.id === id ? player : undefined;
  }

  /** Tells somebody at once, if he plays; whoever is away finds what has changed when he comes. */
  tell<M extends object>(id: number, message: M, values?: Plain<M>): void {
    this.playerOf(id)?.push(message, values);
  }

  leave(player: Player): void {
    const name = player.account.record.name;
    if (this.players.get(name) === player) this.players.delete(name);
  }

  close(): void {
    this.isClosed = true;
    clock.cancel(this.midnight);
  }

  private waitForNewDay(): void {
    const wait = Math.min(untilNextDay(this.now), LATEST);
    this.midnight = clock.after(wait * 1000, () => {
      this.waitForNewDay();
      this.lookForNewDay();
    });
  }

  private lookForNewDay(): void {
    if (!goesOn(this.present, 'day', dayOf(this.now))) this.beginDay();
  }

  private beginDay(toldAfter = 0): void {
    this.present.day = dayOf(this.now);
    for (const player of this.players.values()) {
      beginDay(player);
      player.account.file.touch();
      const tell = () => player.push(new OnNewDayP_PlayerInfo_S2C());
      if (toldAfter) clock.after(toldAfter, tell);
      else tell();
    }
  }
}
