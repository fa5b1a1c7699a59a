import { OnNewDayP_PlayerInfo_S2C, PushErrorP_PlayerInfo_S2C } from '#proxy/proto/PlayerInfoProto';
import { UpdateTimeByBackStageP_Test_S2C } from '#proxy/proto/TestProto';
import { clock } from '#runtime/Clock';
import type { Settings } from '../../tools/settings/settings';
import type { Accounts } from '../accounts/Accounts';
import { demand, ErrorCode } from '../ErrorCode';
import { beginDay, CLOCK_TOLERANCE, DAY, dayOf, untilNextDay } from './days';
import type { AnyHandler, Plain } from './handlers';
import type { Player } from './Player';
import { peopleOn, prepareStrengths } from './people/people';
import { olderTries } from './tries/olderTries';
import { inTurns } from './world/inTurns';
import { shared } from './world/shared';
import { letTimePass, timePasses } from './world/time';

const savedClock = shared('Clock', () => ({
  /** Seconds by which testers have set the clock forward. */
  ahead: 0,
  /** The last known time. */
  now: 0,
}));
/** Maximum seconds for which the clock stands still: more than the hour by which summer time can be mistaken. */
const LONGEST_STOP = 2 * 3600;
/** Seconds that clients have to fetch the changed time before they are told of the new day. */
const TIME_SYNC_DELAY = 1;
/** Maximum seconds between checks for a new day: after a machine's sleep, a timer until midnight would fire late. */
const DAY_CHECK_INTERVAL = 600;

/** Whole seconds of the machine's clock. */
const machineTime = () => Math.floor(clock.now() / 1000);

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
  private readonly time: ReturnType<typeof savedClock>;
  /** Days by which this clock is ahead of the machine's, as the machine's was set back. */
  private daysAhead = 0;
  /** The day whose start has been handled. */
  private day: number;
  /** Seconds by which this clock is ahead of the machine's, as far as clients know. */
  private lead: number;

  constructor(
    readonly accounts: Accounts,
    readonly settings: Settings,
    readonly random: () => number,
    readonly log: (line: string) => void,
  ) {
    this.time = savedClock({ world: this, server: undefined });
    for (const { role } of accounts.allRoles()) {
      // Older versions didn't save the last known time.
      this.time.now = Math.max(this.time.now, role.seenDt);
      role.parts.Tries ??= olderTries(role.parts);
    }
    accounts.now = () => this.now;
    this.day = dayOf(this.now);
    this.lead = this.now - machineTime();
    this.waitForNewDay();
  }

  /**
   * Whole seconds of the server's clock. It never runs backwards, so that no saved time lies ahead of it. If the machine's
   * clock is set back, this one goes on a whole number of days ahead, so that midnight stays at midnight. To get there it
   * stands still for a while, or leaps forward if that would take too long.
   */
  get now(): number {
    const { time } = this;
    const wanted = machineTime() + time.ahead;
    const days = Math.max(0, Math.ceil((time.now - wanted - LONGEST_STOP) / DAY));
    const next = wanted + days * DAY;
    if (days !== this.daysAhead) this.noteDaysAhead(days);
    // Fetched anew to mark it as changed. So it is saved together with the first data of this second, or before them.
    if (next > time.now) savedClock({ world: this, server: undefined }).now = next;
    return time.now;
  }

  private noteDaysAhead(days: number): void {
    this.daysAhead = days;
    if (!days) return;
    this.log(
      `The machine's clock was set back: the game's time goes on ${days} day(s) ahead of it. ` +
        'To begin anew with the right time, start the server with an empty data folder: --data FOLDER',
    );
  }

  /** Sets the clock of all players forward to the next midnight, for good. */
  skipDay(): void {
    this.skip(untilNextDay(this.now));
  }

  /** Sets the clock of all players forward, for good. */
  skip(seconds: number): void {
    this.time.ahead = this.now + seconds - machineTime();
    clock.cancel(this.dayTimer);
    this.waitForNewDay();
    this.lookForNewDay();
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
    // Before the player is listed: only online players are told of a new day.
    this.lookForNewDay();
    // The connection may have played another account before.
    if (connection.player) this.leave(connection.player);
    connection.player = player;
    const name = account.record.name;
    const before = this.players.get(name);
    this.players.delete(name);
    // Before the player is listed, since the client isn't ready for pushed messages yet.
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

  /** Sends a message to the player of this role if they are online. */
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
    this.dayTimer = clock.after(wait, () => {
      this.waitForNewDay();
      this.lookForNewDay();
    });
  }

  /** Runs the daily hooks for all online players on a new day. Clients first fetch the time if the clock was changed. */
  private lookForNewDay(): void {
    const { now } = this;
    const lead = now - machineTime();
    const isChanged = lead > this.lead + CLOCK_TOLERANCE;
    const isNewDay = dayOf(now) !== this.day;
    this.lead = lead;
    this.day = dayOf(now);
    if (!isChanged && !isNewDay) return;
    for (const player of this.players.values()) {
      if (isChanged) player.push(new UpdateTimeByBackStageP_Test_S2C());
      if (!isNewDay) continue;
      beginDay(player);
      player.account.file.touch();
      const tell = () => player.push(new OnNewDayP_PlayerInfo_S2C());
      if (isChanged) clock.after(TIME_SYNC_DELAY, tell);
      else tell();
    }
  }
}
