import { OnNewDayP_PlayerInfo_S2C, PushErrorP_PlayerInfo_S2C } from '#proxy/proto/PlayerInfoProto';
import { UpdateTimeByBackStageP_Test_S2C } from '#proxy/proto/TestProto';
import { clock } from '#runtime/Clock';
import type { Settings } from '../../tools/settings/settings';
import type { Accounts } from '../accounts/Accounts';
import { demand, ErrorCode } from '../ErrorCode';
import { beginDay, dayOf, isCurrent, untilNextDay } from './days';
import type { AnyHandler, Plain } from './handlers';
import type { Player } from './Player';
import { peopleOn, prepareStrengths } from './people/people';
import { inTurns } from './world/inTurns';
import { shared } from './world/shared';
import { letTimePass, timePasses } from './world/time';

/** Seconds by which testers have set the clock forward. Saved, since all saved times come from that clock. */
const savedClock = shared('Clock', () => ({ ahead: 0 }));
const isSavedClock = (value: unknown): value is { ahead: number } =>
  Number.isSafeInteger((value as { ahead?: unknown } | null)?.ahead);
/** Milliseconds that clients have to fetch the changed time before they are told of the new day. */
const TIME_SYNC_DELAY = 1000;
/** Maximum seconds between checks for a new day: after a machine's sleep, a timer until midnight would fire late. */
const DAY_CHECK_INTERVAL = 600;

/** The state that all handlers share: accounts, online players and the server's clock. */
export class World {
  /** Online players by account name; an account plays once at a time. */
  readonly players = new Map<string, Player>();
  /** Players who are being let in, by account name. */
  private readonly entering = new Map<string, Player>();
  /** Whether each login gives players everything that they lack, for trying the game out. */
  isRich = false;
  isClosed = false;
  private dayTimer = 0;
  /** The day whose start has been handled. */
  private readonly present: { day: number };
  /** Seconds by which this clock is ahead of the machine's. */
  private ahead: number;

  constructor(
    readonly accounts: Accounts,
    readonly settings: Settings,
    readonly random: () => number,
    readonly log: (line: string) => void,
  ) {
    this.ahead = accounts.files.read('world/all/Clock.json', isSavedClock)?.ahead ?? 0;
    accounts.now = () => this.now;
    this.present = { day: dayOf(this.now) };
    this.waitForNewDay();
  }

  /** Whole seconds of the server's clock. */
  get now(): number {
    return Math.floor(clock.now() / 1000) + this.ahead;
  }

  /** Sets the clock of all players forward to the next midnight, for good. */
  skipDay(): void {
    this.skip(untilNextDay(this.now));
  }

  /** Sets the clock of all players forward, for good. */
  skip(seconds: number): void {
    const isNewDay = seconds >= untilNextDay(this.now);
    this.ahead += seconds;
    savedClock({ world: this, server: undefined }).ahead = this.ahead;
    for (const player of this.players.values()) player.push(new UpdateTimeByBackStageP_Test_S2C());
    clock.cancel(this.dayTimer);
    this.waitForNewDay();
    if (isNewDay) this.beginDay(TIME_SYNC_DELAY);
  }

  /** Lets a player in after an absence. What was due meanwhile is done in steps, between other requests. */
  async admit(player: Player): Promise<void> {
    const { name } = player.account.record;
    this.entering.set(name, player);
    // Matching needs the strength of all neighbours, which takes a while to work out the first time.
    await inTurns(this, prepareStrengths(peopleOn(player)));
    await inTurns(this, timePasses(player));
    // The client may have connected again meanwhile.
    const isLast = this.entering.get(name) === player;
    if (isLast) this.entering.delete(name);
    demand(isLast && player.connection.isOpen, ErrorCode.LoggedInElsewhere);
    this.enter(player);
  }

  /** Lets a player in, and closes the connection that played on the account before. */
  enter(player: Player): void {
    const { connection, account } = player;
    // Before he is listed: only online players are told of a new day.
    this.lookForNewDay();
    // The connection may have played another account before.
    if (connection.player) this.leave(connection.player);
    connection.player = player;
    const name = account.record.name;
    const before = this.players.get(name);
    this.players.delete(name);
    // Before the player is listed, since his client isn't ready for pushed messages yet.
    letTimePass(player);
    this.players.set(name, player);
    if (!before) return;
    // The same session key means a reconnection, not a login elsewhere.
    if (before.session !== player.session) {
      before.push(new PushErrorP_PlayerInfo_S2C(), { err: ErrorCode.LoggedInElsewhere });
    }
    before.connection.close();
  }

  /** Handles a player's request, after all events that were due by the clock. */
  async answer(player: Player, handler: AnyHandler, request: object): Promise<object> {
    this.lookForNewDay();
    // A new week or a long pause means much work, so it is done in steps between other requests.
    if (player.timeDt !== this.now) await inTurns(this, timePasses(player));
    // The client may have connected again while it waited.
    demand(player.isOnline, ErrorCode.LoggedInElsewhere);
    try {
      return await handler(player, request);
    } finally {
      player.account.file.touch();
    }
  }

  /** The online player of this role, if any. */
  playerOf(id: number): Player | undefined {
    const name = this.accounts.role(id)?.account.record.name;
    const player = name === undefined ? undefined : this.players.get(name);
    return player?.id === id ? player : undefined;
  }

  /** Sends a message to the player of this role if he is online. */
  tell<M extends object>(id: number, message: M, values?: Plain<M>): void {
    this.playerOf(id)?.push(message, values);
  }

  leave(player: Player): void {
    const name = player.account.record.name;
    if (this.players.get(name) === player) this.players.delete(name);
  }

  close(): void {
    this.isClosed = true;
    clock.cancel(this.dayTimer);
  }

  private waitForNewDay(): void {
    const wait = Math.min(untilNextDay(this.now), DAY_CHECK_INTERVAL);
    this.dayTimer = clock.after(wait * 1000, () => {
      this.waitForNewDay();
      this.lookForNewDay();
    });
  }

  private lookForNewDay(): void {
    if (!isCurrent(this.present, 'day', dayOf(this.now))) this.beginDay();
  }

  /** Runs the daily hooks for all online players; their clients are told after `notifyDelay` milliseconds. */
  private beginDay(notifyDelay = 0): void {
    this.present.day = dayOf(this.now);
    for (const player of this.players.values()) {
      beginDay(player);
      player.account.file.touch();
      const tell = () => player.push(new OnNewDayP_PlayerInfo_S2C());
      if (notifyDelay) clock.after(notifyDelay, tell);
      else tell();
    }
  }
}
