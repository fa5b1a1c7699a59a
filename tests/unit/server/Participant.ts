import { onTestFinished } from 'vitest';
import { turnedOn } from '#server/game/activities/turnedOn';
import { adventureOf } from '#server/game/adventure/state';
import { type Amount, entityKinds, give } from '#server/game/entities';
import type { Player } from '#server/game/Player';
import server from '#server/modules/Activity';
import { dice } from './dice';
import { type Villager, villageForTest } from './village';

/** Somebody who takes part in activities, and has come far enough for all of them. */
export class Participant {
  private constructor(
    private readonly villager: Villager,
    readonly ask: Villager['ask'],
  ) {}

  /** For `beforeEach`: he lives alone in a village where these activities run, and where chance repeats itself. */
  static async of(activities: readonly (string | number)[], time?: number): Promise<Participant> {
    for (const activity of activities) turnedOn.add(String(activity));
    onTestFinished(() => turnedOn.clear());
    const { world, join } = await villageForTest(time);
    Object.assign(world, { random: dice(7) });
    const villager = await join('bella');
    adventureOf(villager.player).record = 100;
    return new Participant(villager, villager.ask.bind(villager));
  }

  get player(): Player {
    return this.villager.player;
  }

  /** What an activity tells of him. */
  async stateOf(code: number) {
    const { infos } = await this.ask(server, 'GetCommonActivityInfoList', { codes: [code] });
    return JSON.parse([...infos][0].info);
  }

  /** Does what an activity offers; answers what it tells of that, and what came of it. */
  async operate(code: number, args?: object) {
    const jsonArgs = args && JSON.stringify(args);
    const { info, clientReward } = await this.ask(server, 'DoCommonOperation', { code, jsonArgs });
    return { info: info ? JSON.parse(info) : undefined, items: [...(clientReward?.items ?? [])] };
  }

  /** Claims what is ready; answers the things that it brings. */
  async claim(code: number, args?: object) {
    const jsonArgs = args && JSON.stringify(args);
    const { clientReward } = await this.ask(server, 'GetCommonReward', { code, jsonArgs });
    return [...(clientReward?.items ?? [])];
  }

  own(...things: Amount[]): void {
    give(this.player, things);
  }

  count([type, code]: Amount): number {
    return entityKinds[type]?.count?.(this.player, code) ?? 0;
  }
}
