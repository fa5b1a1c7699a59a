import { isDeepStrictEqual } from 'node:util';
import { afterAll, beforeAll, beforeEach, expect } from 'vitest';
import type { UIMgr } from '#framework/view/UIMgr';
import type { ActivityModule } from '#module/activity/ActivityModule';
import type { BagModule } from '#module/bag/BagModule';
import { SyncItemMoneyP_Bag_S2C } from '#proxy/proto/BagProto';
import { EntityType } from '#proxy/proto/CommonProto';
import type { Act } from '#server/game/activities/Act';
import { activities } from '#server/game/activities/activity';
import { joinRun } from '#server/game/activities/acts';
import { turnedOn } from '#server/game/activities/turnedOn';
import { jumpTo } from '#server/game/adventure/jumpTo';
import { type Amount, entityKinds, give, take } from '#server/game/entities';
import type { Player as ServerPlayer } from '#server/game/Player';
import { moneyOf } from '#server/game/tellMoney';
import type { Faults } from '#server/socket/Faults';
import type { Item } from '#tables/game/codes';
import { GameHost, PATIENCE } from './GameHost';
import type { Player } from './Player';
import { timeLapse } from './timeLapse';

declare const game: {
  ActivityModule: typeof ActivityModule;
  BagModule: typeof BagModule;
  UIMgr: typeof UIMgr;
  see(path: string): { shown: boolean } | undefined;
  sweeper?: ReturnType<typeof setInterval>;
};

/** Far enough for all activities. */
const prepare = (newcomer: ServerPlayer) => jumpTo(newcomer, 45, 1);

/** Plays the activities of a test file, on a game server where they run. */
export class Participant {
  player!: Player;
  private host!: GameHost;

  /** To be made once in a file. `pace`: so many times faster runs what he only waits for. */
  constructor(
    codes: readonly number[],
    private readonly pace = 6,
  ) {
    beforeAll(async () => {
      for (const code of codes) turnedOn.add(String(code));
      this.host = await GameHost.start();
    });
    afterAll(async () => {
      turnedOn.clear();
      await this.host.close();
    });
    beforeEach(async () => {
      await this.come();
    });
  }

  /** Somebody new goes on in his place. */
  async replace(): Promise<Player> {
    await this.host.part();
    await this.come();
    return this.player;
  }

  private async come(): Promise<void> {
    const player = await this.host.stay(prepare);
    if (player !== this.player) await player.hold('CommonRewardView');
    this.player = player;
  }

  /** As the server knows him. */
  get served(): ServerPlayer {
    return this.host.served;
  }

  /** What goes wrong on his line. */
  get faults(): Faults {
    return this.host.server.faults;
  }

  /** From now on he has so many of these. */
  own(...things: Amount[]): void {
    const { served } = this;
    take(
      served,
      things.map(([type, code]) => [type, code, entityKinds[type]?.count?.(served, code) ?? 0]),
    );
    give(served, things);
    const items = things
      .filter(([type]) => type === EntityType.EEntityTypeItem)
      .map(([, code, num]) => ({ code, num }));
    served.push(new SyncItemMoneyP_Bag_S2C(), { items, playerMoney: moneyOf(served) });
  }

  count(thing: Item): number {
    return entityKinds[EntityType.EEntityTypeItem]?.count?.(this.served, thing) ?? 0;
  }

  act<S extends object>(code: number): Act<S> {
    return joinRun(this.served, code) as Act<S>;
  }

  /** What the server tells of an activity. */
  told<T = unknown>(code: number): T {
    const act = joinRun(this.served, code);
    return act && JSON.parse(JSON.stringify(activities.get(code)?.tell(act)));
  }

  open(code: number): Promise<void> {
    return this.player.run((which) => game.ActivityModule.Ins.openViewByCode(which), code);
  }

  /** Leaves the window in which activities show, whatever goes on in it. */
  leave(): Promise<void> {
    return this.dismiss('ActEntranceView');
  }

  dismiss(view: string): Promise<void> {
    return this.player.run((name) => game.UIMgr.Ins.close(name), view);
  }

  /** He closes what he has won; then client and server hold the same of the activity, and of these things. */
  async agree(code: number, ...things: Item[]): Promise<void> {
    const held = ([which, ...items]: number[]) => {
      // What was won counts as soon as its screen is closed.
      game.UIMgr.Ins.close('CommonRewardView');
      return [
        game.ActivityModule.Ins.getData(which),
        ...items.map((thing) => game.BagModule.Ins.getItemNumByID(thing)),
      ];
    };
    // What isn't defined doesn't count.
    const plain = (value: unknown) => JSON.parse(JSON.stringify(value));
    const look = async () => ({
      client: plain(await this.player.run(held, [code, ...things])),
      server: plain([this.told(code), ...things.map((thing) => this.count(thing))]),
    });
    // Both may still be on their way.
    const isSame = async () => {
      const { client, server } = await look();
      return isDeepStrictEqual(client, server) || { client, server };
    };
    await this.hurry(() => expect.poll(isSame, { timeout: PATIENCE }).toBe(true));
  }

  private async hurry(wait: () => Promise<unknown>): Promise<void> {
    if (this.pace > 1) await timeLapse(this.player, this.pace);
    await wait();
    if (this.pace > 1) await timeLapse(this.player, 1);
  }

  /** Waits until he has so many. */
  holds(thing: Item, num: number): Promise<void> {
    return expect.poll(() => this.count(thing), { timeout: PATIENCE }).toBe(num);
  }

  /** Waits until the window takes touches again, and all has been played. */
  watch(): Promise<void> {
    return this.until(() => !game.see('ActEntranceView/blockNode')?.shown);
  }

  /** Looks at what he has won, and goes on. */
  async takeReward(): Promise<void> {
    await this.until(() => game.UIMgr.Ins.isOpen('CommonRewardView'));
    await this.dismiss('CommonRewardView');
  }

  /** Leaves by the window's button, in the middle of what is being played. What he has won may lie over it at any time. */
  async walkOut(): Promise<void> {
    const { player } = this;
    await player.run(() => {
      game.sweeper = setInterval(() => game.UIMgr.Ins.close('CommonRewardView'), 50);
    });
    while (await player.run(() => game.UIMgr.Ins.isOpen('ActEntranceView'))) {
      await player.tap('ActEntranceView/btn_close');
      await player.wait(300);
    }
    await player.run(() => clearInterval(game.sweeper));
  }

  private until(isSo: () => boolean): Promise<void> {
    return this.hurry(() => this.player.page.waitForFunction(isSo, undefined, { timeout: PATIENCE }));
  }
}
