import { afterAll, beforeAll, expect, it } from 'vitest';
import type { BattleMgr } from '#module/battle/driver/BattleMgr';
import type { ChatModule } from '#module/chat/ChatModule';
import { BroadcastType, ChatChannel } from '#proxy/proto/ChatProto';
import type { Clock } from '#runtime/Clock';
import { announce, named, say, thing } from '#server/game/chat/talk';
import { person } from '#server/game/people/index';
import { footprintOf } from './footprint';
import { GameHost } from './GameHost';
import { isGrown, openChat } from './openChat';

interface Handle {
  clock: Clock;
  BattleMgr: typeof BattleMgr;
  ChatModule: typeof ChatModule;
  UIMgr: { Ins: { isOpen(name: string): boolean; close(name: string, flag: boolean): void } };
  setDrawing(isOn: boolean): void;
}
declare const game: Handle;

const World = ChatChannel.EChatChannelTypeWorld;
const ADVENTURE = 23;
const HERO = 41000303;
const A_SECOND = 20;
/** Until every list is as long as it gets. */
const FILLED = 20;
/** Rows are of different heights: some more may be in sight, or waiting for their turn. */
const POOLED = 60;
/** In megabytes: the browser goes on compiling what runs often. */
const COMPILED = 6;

/** Twenty messages a second for so many seconds of the game, before somebody who reads them. */
export function floodChat(seconds: number): void {
  let host: GameHost;
  beforeAll(async () => {
    host = await GameHost.start();
  });
  afterAll(() => host.close());

  it(`stays as quick and as small after ${seconds} seconds of 20 messages each`, async () => {
    const reader = await host.join(isGrown);
    const { served } = host;
    const speakers = Array.from({ length: 40 }, (_, i) => person(served.world, i + 1));
    await openChat(reader);
    await reader.run((adventure) => {
      game.setDrawing(false);
      game.clock.takeOver();
      // The adventure would come and go between the countings.
      game.BattleMgr.Ins.getRuntime(adventure).hold(true);
      // Browsers keep what has been written to the console.
      console.log = () => {};
    }, ADVENTURE);

    let count = 0;
    /** Answers how many milliseconds a frame takes, in the second in which the machine did least else. */
    const pass = async (seconds: number) => {
      const frames: number[] = [];
      for (let second = 0; second < seconds; second++) {
        for (let i = 0; i < A_SECOND; i++) {
          const speaker = speakers[count++ % speakers.length];
          const isNews = count % A_SECOND === 0;
          if (speaker && isNews)
            announce(speaker, BroadcastType.HighGashaponFiveHero, [named(speaker), thing(HERO)]);
          else if (speaker)
            say(speaker, World, `${'words '.repeat(count % 6)}/00${1 + (count % 9)} ${count}`);
        }
        frames.push(
          await reader.run(
            async ([world, words]) => {
              const { clock, ChatModule, UIMgr } = game;
              const hasCome = () =>
                ChatModule.Ins.GetMessageList(world)?.at(-2)?.info.content.endsWith(words);
              while (!hasCome()) await new Promise((resolve) => setTimeout(resolve, 1));
              // Nobody touches the screen for minutes.
              for (const name of ['PowerSaveDescView', 'PowerSavePanel']) UIMgr.Ins.close(name, false);
              const start = performance.now();
              for (let frame = 0; frame < 20; frame++) await clock.advance(50);
              return (performance.now() - start) / 20;
            },
            [World, ` ${count - 1}`] as const,
          ),
        );
      }
      return Math.min(...frames);
    };

    await pass(FILLED);
    const quick = await pass(5);
    const early = await footprintOf(reader);
    await pass(seconds);
    const late = await pass(5);
    const after = await footprintOf(reader);
    expect(late).toBeLessThan(2 * quick + 1);
    expect(after.nodes).toBeLessThan(early.nodes + POOLED);
    expect(after.timers).toBe(early.timers);
    expect(after.listeners).toBeLessThan(early.listeners + 4 * POOLED);
    expect(after.megabytes).toBeLessThan(early.megabytes + COMPILED);
    await reader.leave();
  });
}
