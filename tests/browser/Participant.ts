import { beforeEach, expect } from 'vitest';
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
import { moneyOf } from '#server/game/bag/tellMoney';
import { type Amount, entityKinds, give, take } from '#server/game/entities';
import type { Player as ServerPlayer } from '#server/game/Player';
import type { Faults } from '#server/socket/Faults';
import type { Item } from '#tables/game/codes';
import { agree } from './agree';
import { GameHost, PACE, TIMEOUT } from './GameHost';
import type { Player } from './Player';

declare const game: {
  ActivityModule: typeof ActivityModule;
  BagModule: typeof BagModule;
  UIMgr: typeof UIMgr;
  see(path: string): { shown: boolean } | undefined;
  /** Closes rewards as soon as they open. */
  rewardCloser?: ReturnType<typeof setInterval>;
};

/** Puts a new player at a stage where all activities are open. */
const openActivities = (newcomer: ServerPlayer) => jumpTo(newcomer, 45, 1);

/** Plays the activities of a test file, on a game server where they run. */
export class Participant {
  player!: Player;
  private readonly host: GameHost;

  /** To be created once in a file. `codes`: activities to turn on. `pace`: factor for the speed of time in waits. */
  constructor(
    codes: readonly number[],
    private readonly pace = PACE,
  ) {
    for (const code of codes) turnedOn.add(String(code));
    this.host = new GameHost();
    beforeEach(async () => {
      await this.join();
    });
  }

  /** Replaces the player by a new one. */
  async replacePlayer(): Promise<Player> {
    await this.host.dropPlayer();
    await this.join();
    return this.player;
  }

  private async join(): Promise<void> {
    const player = await this.host.reusePlayer(openActivities, { pace: this.pace });
    // The tests look at animations while they run.
    await player.setPace(1);
    this.player = player;
  }

  /** The server's object of the player. */
  get serverPlayer(): ServerPlayer {
    return this.host.serverPlayer;
  }

  /** Faults of the connection, to be planned by tests. */
  get faults(): Faults {
    return this.host.server.faults;
  }

  /** Sets how many of these things the player owns, on both sides. */
  setAmounts(...things: Amount[]): void {
    const { serverPlayer } = this;
    take(
      serverPlayer,
      things.map(([type, code]) => [type, code, entityKinds[type]?.count?.(serverPlayer, code) ?? 0]),
    );
    give(serverPlayer, things);
    const items = things
      .filter(([type]) => type === EntityType.EEntityTypeItem)
      .map(([, code, num]) => ({ code, num }));
    serverPlayer.push(new SyncItemMoneyP_Bag_S2C(), { items, playerMoney: moneyOf(serverPlayer) });
  }

  count(thing: Item): number {
    return entityKinds[EntityType.EEntityTypeItem]?.count?.(this.serverPlayer, thing) ?? 0;
  }

  act<S extends object>(code: number): Act<S> {
    return joinRun(this.serverPlayer, code) as Act<S>;
  }

  /** The player's data of an activity, as the server sends them. */
  serverData<T = unknown>(code: number): T {
    const act = joinRun(this.serverPlayer, code);
    return act && JSON.parse(JSON.stringify(activities.get(code)?.tell(act)));
  }

  open(code: number): Promise<void> {
    return this.player.run((which) => game.ActivityModule.Ins.openViewByCode(which), code);
  }

  /** Closes the window of the activities at once, even during an animation. */
  leave(): Promise<void> {
    return this.dismiss('ActEntranceView');
  }

  dismiss(view: string): Promise<void> {
    return this.player.run((name) => game.UIMgr.Ins.close(name), view);
  }

  /** Closes the rewards and waits until client and server hold the same data of the activity, and the same items. */
  async expectSync(code: number, ...things: Item[]): Promise<void> {
    const clientData = ([which, ...items]: number[]) => {
      // The bag counts rewards only after their screen has closed.
      game.UIMgr.Ins.close('CommonRewardView');
      return [
        game.ActivityModule.Ins.getData(which),
        ...items.map((thing) => game.BagModule.Ins.getItemNumByID(thing)),
      ];
    };
    // Drops undefined members, which don't matter.
    const plain = (value: unknown) => JSON.parse(JSON.stringify(value));
    const clientState = async () => plain(await this.player.run(clientData, [code, ...things]));
    const serverState = () => plain([this.serverData(code), ...things.map((thing) => this.count(thing))]);
    await this.hurry(() => agree(clientState, serverState));
  }

  /** Waits while the page's time runs faster. */
  private async hurry(wait: () => Promise<unknown>): Promise<void> {
    await this.player.setPace(this.pace);
    await wait();
    await this.player.setPace(1);
  }

  /** Waits until the server counts this number of the item. */
  waitForCount(thing: Item, num: number): Promise<void> {
    return expect.poll(() => this.count(thing), { timeout: TIMEOUT }).toBe(num);
  }

  /** Waits until the animation has ended and the window takes touches again. */
  waitUntilPlayed(): Promise<void> {
    return this.until(() => !game.see('ActEntranceView/blockNode')?.shown);
  }

  /** Waits for the rewards and closes them. */
  async takeReward(): Promise<void> {
    await this.until(() => game.UIMgr.Ins.isOpen('CommonRewardView'));
    await this.dismiss('CommonRewardView');
  }

  /** Closes the window by its button during an animation. Rewards may cover the button at any time, and are closed. */
  async leaveByButton(): Promise<void> {
    const { player } = this;
    await player.run(() => {
      game.rewardCloser = setInterval(() => game.UIMgr.Ins.close('CommonRewardView'), 50);
    });
    while (await player.run(() => game.UIMgr.Ins.isOpen('ActEntranceView'))) {
      await player.tap('ActEntranceView/btn_close');
      await player.wait(300);
    }
    await player.run(() => clearInterval(game.rewardCloser));
  }

  private until(condition: () => boolean): Promise<void> {
    return this.hurry(() => this.player.page.waitForFunction(condition, undefined, { timeout: TIMEOUT }));
  }
}
