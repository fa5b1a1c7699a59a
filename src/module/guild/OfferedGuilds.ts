import { RequestGate } from '#extension/socket/RequestGate';
import type { GuildBaseInfo_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { GuildProxy } from '#proxy/proxy/GuildProxy';

type Guild = GuildBaseInfo_GameDef_S2C;

/** Guilds that a player without a guild could join: offered ones, and those with a pending application. */
export class OfferedGuilds {
  private offered: readonly Guild[] = [];
  /** Guilds with a pending application by guild id, in the order of the applications. */
  private readonly applied = new Map<number, Guild>();
  private readonly gate = new RequestGate();
  private readonly callbacks: (() => void)[] = [];
  private isRequested = false;

  /** Reading an empty list requests it, but only once, as the reply may be empty, too. */
  get list(): readonly Guild[] {
    if (!this.offered.length && !this.isRequested) this.request();
    return this.offered;
  }

  get applications(): readonly Guild[] {
    return [...this.applied.values()];
  }

  hasApplied(id: number): boolean {
    return this.applied.has(id);
  }

  /** Requests the guilds unless a request is pending; `then` is called when the request has ended. */
  request(then?: () => void): void {
    if (then) this.callbacks.push(then);
    this.isRequested = true;
    this.gate.ask(
      (args) => GuildProxy.Ins.GetGuildListRequest(args),
      (failure) => {
        if (failure) this.isRequested = false;
        for (const callback of this.callbacks.splice(0)) callback();
      },
    );
  }

  offer(guilds: Iterable<Guild>): void {
    this.offered = [...guilds].filter(({ id }) => !this.applied.has(id));
  }

  /** Replaces the applications by the server's list. Guilds that are missing there are offered again. */
  setApplications(guilds: Iterable<Guild>): void {
    const previous = this.applications;
    this.applied.clear();
    for (const guild of guilds) this.applied.set(guild.id, guild);
    this.offer([...this.offered, ...previous.filter(({ id }) => !this.isOffered(id))]);
  }

  apply(guild: Guild): void {
    this.applied.set(guild.id, guild);
    this.offer(this.offered);
  }

  /** Returns whether there was an application. */
  withdraw(id: number): boolean {
    const guild = this.applied.get(id);
    if (!guild) return false;
    this.applied.delete(id);
    if (!this.isOffered(id)) this.offer([...this.offered, guild]);
    return true;
  }

  clear(): void {
    this.applied.clear();
    this.offered = [];
    this.isRequested = this.gate.asked.size > 0;
  }

  private isOffered(id: number): boolean {
    return this.offered.some((guild) => guild.id === id);
  }
}
