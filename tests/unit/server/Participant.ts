import { onTestFinished } from 'vitest';
import { sessionKeyOf } from '#server/accounts/sessionKeyOf';
import { turnedOn } from '#server/game/activities/turnedOn';
import { adventureOf } from '#server/game/adventure/state';
import { type Amount, entityKinds, give } from '#server/game/entities';
import type { Player } from '#server/game/Player';
import { rechargeActions } from '#server/http/Recharge';
import server from '#server/modules/Activity';
import { seededRandom } from './seededRandom';
import { startTestWorld, type TestPlayer } from './testWorld';

/** A player who takes part in activities, at a stage of the adventure where all are unlocked. */
export class Participant {
  private constructor(
    private readonly testPlayer: TestPlayer,
    readonly ask: TestPlayer['ask'],
  ) {}

  /** For `beforeEach`: the only player of a world where these activities run, with repeatable random numbers. */
  static async of(activities: readonly (string | number)[], time?: number): Promise<Participant> {
    for (const activity of activities) turnedOn.add(String(activity));
    onTestFinished(() => turnedOn.clear());
    const { world, join } = await startTestWorld(time);
    Object.assign(world, { random: seededRandom(7) });
    const testPlayer = await join('bella');
    adventureOf(testPlayer.player).record = 100;
    return new Participant(testPlayer, testPlayer.ask.bind(testPlayer));
  }

  get player(): Player {
    return this.testPlayer.player;
  }

  /** The player's data of an activity. */
  async stateOf(code: number) {
    const { infos } = await this.ask(server, 'GetCommonActivityInfoList', { codes: [code] });
    return JSON.parse([...infos][0].info);
  }

  /** Performs an operation of an activity; returns its data and the items that the player got. */
  async operate(code: number, args?: object) {
    const jsonArgs = args && JSON.stringify(args);
    const { info, clientReward } = await this.ask(server, 'DoCommonOperation', { code, jsonArgs });
    return { info: info ? JSON.parse(info) : undefined, items: [...(clientReward?.items ?? [])] };
  }

  /** Claims a reward of an activity; returns its items. */
  async claim(code: number, args?: object) {
    const jsonArgs = args && JSON.stringify(args);
    const { clientReward } = await this.ask(server, 'GetCommonReward', { code, jsonArgs });
    return [...(clientReward?.items ?? [])];
  }

  /** Buys diamonds for 6 yuan. */
  async pay(): Promise<void> {
    const { id, account, world } = this.player;
    const service = rechargeActions(world);
    const ask = (action: string, values: object) => {
      const query = new Map(Object.entries(values).map(([name, value]) => [name, String(value)]));
      return service[action].answer(query, new URL('http://here')) as { data: { order_id: string } };
    };
    const order = { player_id: id, product_id: 1001, session_key: sessionKeyOf(account) };
    await ask('pay_link', { playerID: id, order_id: ask('getOrder', order).data.order_id });
  }

  receive(...things: Amount[]): void {
    give(this.player, things);
  }

  count([type, code]: Amount): number {
    return entityKinds[type]?.count?.(this.player, code) ?? 0;
  }
}
