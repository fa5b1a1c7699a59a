import { RequestGate } from '#extension/socket/RequestGate';
import type { GuildBaseInfo_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { GuildProxy } from '#proxy/proxy/GuildProxy';

type Guild = GuildBaseInfo_GameDef_S2C;

/** The guilds that a player without one may join. Each stands either among the offered or among those he has asked. */
export class OfferedGuilds {
  private offered: readonly Guild[] = [];
  /** By guild, in the order in which he has asked. */
  private readonly asked = new Map<number, Guild>();
  private readonly gate = new RequestGate();
  private readonly waiting: (() => void)[] = [];
  private isTold = false;

  /** Whoever finds none makes us ask for them, but not again for an answer that was just as empty. */
  get list(): readonly Guild[] {
    if (!this.offered.length && !this.isTold) this.request();
    return this.offered;
  }

  get applications(): readonly Guild[] {
    return [...this.asked.values()];
  }

  hasAsked(id: number): boolean {
    return this.asked.has(id);
  }

  /** One request at a time; one that got no answer may be made again. `then` hears its end. */
  request(then?: () => void): void {
    if (then) this.waiting.push(then);
    this.isTold = true;
    this.gate.ask(
      (args) => GuildProxy.Ins.GetGuildListRequest(args),
      (failure) => {
        if (failure) this.isTold = false;
        for (const tell of this.waiting.splice(0)) tell();
      },
    );
  }

  offer(guilds: Iterable<Guild>): void {
    this.offered = [...guilds].filter(({ id }) => !this.asked.has(id));
  }

  /** The server's own list of his applications. Guilds that no longer stand there can be asked again. */
  setApplications(guilds: Iterable<Guild>): void {
    const before = this.applications;
    this.asked.clear();
    for (const guild of guilds) this.asked.set(guild.id, guild);
    this.offer([...this.offered, ...before.filter(({ id }) => !this.isOffered(id))]);
  }

  apply(guild: Guild): void {
    this.asked.set(guild.id, guild);
    this.offer(this.offered);
  }

  /** Answers whether he had asked. */
  withdraw(id: number): boolean {
    const guild = this.asked.get(id);
    if (!guild) return false;
    this.asked.delete(id);
    if (!this.isOffered(id)) this.offer([...this.offered, guild]);
    return true;
  }

  clear(): void {
    this.asked.clear();
    this.offered = [];
    this.isTold = this.gate.isBusy;
  }

  private isOffered(id: number): boolean {
    return this.offered.some((guild) => guild.id === id);
  }
}
