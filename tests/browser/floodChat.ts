import { expect, it } from 'vitest';
import type { BattleMgr } from '#module/battle/driver/BattleMgr';
import type { ChatModule } from '#module/chat/ChatModule';
import { BroadcastType, ChatChannel } from '#proxy/proto/ChatProto';
import type { Clock } from '#runtime/Clock';
import { announce, named, say, thing } from '#server/game/chat/talk';
import { person } from '#server/game/people/index';
import { footprintOf } from './footprint';
import { GameHost } from './GameHost';
import { openChat, withProgress } from './openChat';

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
const MESSAGES_PER_SECOND = 20;
/** Seconds until all message lists have reached their maximum lengths. */
const FILL_TIME = 20;
/** Maximum number of additional nodes: rows differ in height, so the number of visible and pooled rows varies. */
const MAX_NEW_NODES = 60;
/** Maximum growth of the memory, in megabytes: the browser keeps compiling code that runs often. */
const MAX_NEW_MEGABYTES = 6;

/**
 * Tests that an open chat keeps its size while 20 messages a second arrive, for `seconds` of game time. With `isTimed`,
 * it must also keep its speed, which only a machine without other work can tell.
 */
export function floodChat(seconds: number, isTimed = false): void {
  const host = new GameHost();

  it(`the chat is as ${isTimed ? 'fast and as ' : ''}small after ${seconds} seconds with 20 messages each as before`, async () => {
    const reader = await host.join(withProgress);
    const { serverPlayer } = host;
    const speakers = Array.from({ length: 40 }, (_, i) => person(serverPlayer.world, i + 1));
    await openChat(reader);
    await reader.run((adventure) => {
      game.setDrawing(false);
      game.clock.takeOver();
      // Battles of the adventure would change the counts.
      game.BattleMgr.Ins.getRuntime(adventure).hold(true);
    }, ADVENTURE);

    let count = 0;
    /** Sends messages for some seconds. Returns the milliseconds per frame in the fastest of these seconds. */
    const pass = async (seconds: number) => {
      const frames: number[] = [];
      for (let second = 0; second < seconds; second++) {
        for (let i = 0; i < MESSAGES_PER_SECOND; i++) {
          const speaker = speakers[count++ % speakers.length];
          const isNews = count % MESSAGES_PER_SECOND === 0;
          if (speaker && isNews)
            announce(speaker, BroadcastType.HighGashaponFiveHero, [named(speaker), thing(HERO)]);
          else if (speaker)
            say(speaker, World, `${'words '.repeat(count % 6)}/00${1 + (count % 9)} ${count}`);
        }
        frames.push(
          await reader.run(
            async ([world, words]) => {
              const { clock, ChatModule, UIMgr } = game;
              // Neighbours may write in between.
              const hasCome = () =>
                ChatModule.Ins.GetMessageList(world)?.some(({ info }) => info.content.endsWith(words));
              while (!hasCome()) await new Promise((resolve) => setTimeout(resolve, 1));
              // Power saving starts when the screen isn't touched for a long time.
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

    await pass(FILL_TIME);
    const frameTimeBefore = await pass(5);
    const early = await footprintOf(reader);
    await pass(seconds);
    const frameTimeAfter = await pass(5);
    const late = await footprintOf(reader);
    if (isTimed) expect(frameTimeAfter).toBeLessThan(2 * frameTimeBefore + 1);
    expect(late.nodes).toBeLessThan(early.nodes + MAX_NEW_NODES);
    expect(late.timers).toBe(early.timers);
    expect(late.listeners).toBeLessThan(early.listeners + 4 * MAX_NEW_NODES);
    expect(late.megabytes).toBeLessThan(early.megabytes + MAX_NEW_MEGABYTES);
  });
}
