import { expect, it } from 'vitest';
import type { ActivityModule } from '#module/activity/ActivityModule';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { turnedOn } from '#server/game/activities/turnedOn';
import { jumpTo } from '#server/game/adventure/jumpTo';
import { GameHost, TIMEOUT } from './GameHost';
import { flyPast, jumpFor } from './playSkill';

declare const game: { ActivityModule: typeof ActivityModule };

for (const code of [ActivityType.BirdieJump, ActivityType.UltimateJump]) turnedOn.add(String(code));
const host = new GameHost();

const games = [
  [ActivityType.BirdieJump, flyPast, 50],
  [ActivityType.UltimateJump, jumpFor, 100],
] as const;

it.each(games)(
  'a player who reacts only to what the screen shows reaches the top score of activity %i',
  async (code, play, top) => {
    const player = await host.join((newcomer) => jumpTo(newcomer, 45, 1), { pace: 1 });
    const best = () =>
      player.run((which) => game.ActivityModule.Ins.getData<{ hGrade: number }>(which)?.hGrade ?? 0, code);
    await player.run((which) => game.ActivityModule.Ins.openViewByCode(which), code);
    // A busy machine may spoil a run, so several are allowed.
    for (let run = 0; run < 4 && (await best()) < top; run++) {
      await play(player, top);
      await player.tap('ActView337EndView/closeTips', TIMEOUT);
    }
    expect(await best()).toBeGreaterThanOrEqual(top);
  },
);
