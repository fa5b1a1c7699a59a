import { beforeAll, expect, it } from 'vitest';
import { soundFor } from '#assets/standin/sound/soundFor';
import { HangUpLO } from '#config/table/hangUp';
import { HeroLO } from '#config/table/heroes';
import type { Node } from '#engine/scene/Node';
import type { AudioMgr } from '#extension/audio/AudioMgr';
import type { BattleModule } from '#module/battle/BattleModule';
import type { BattleMgr } from '#module/battle/driver/BattleMgr';
import type { PlayerModule } from '#module/player/PlayerModule';
import { Profession } from '#proxy/proto/HeroProto';
import { isBossStage } from '#rules/growth/adventure';
import type { clock } from '#runtime/Clock';
import { adventureOf } from '#server/game/adventure/state';
import { enrich } from '#server/game/dev/richPlayer';
import { heroesOf } from '#server/game/heroes/state';
import { GameHost } from './GameHost';
import type { Player } from './Player';

interface Stores {
  AudioMgr: typeof AudioMgr;
  BattleModule: typeof BattleModule;
  BattleMgr: typeof BattleMgr;
  PlayerModule: typeof PlayerModule;
  clock: typeof clock;
  answers(): Promise<void>;
  find(path: string): Node | undefined;
  look(node: Node): { x: number; y: number; width: number; height: number; text: string };
  /** Names of the played sounds, with their times by the page's clock. */
  heard: [name: string, at: number][];
  /** Visible flaws: overlapping texts, and bars without a figure. */
  faults: string[];
}
declare const game: Stores;

/** Professions of the team's heroes, each with another kind of skill. */
const TEAM = [
  Profession.Enchanter,
  Profession.Warrior,
  Profession.Pastor,
  Profession.Assistor,
  Profession.Shooter,
];
const [FRIENDLY, ADVENTURE] = [3, 23];

const host = new GameHost({ rich: true });
let player: Player;

beforeAll(async () => {
  enrich('Test', (who) => {
    // The last stage before a boss.
    const section = HangUpLO.store.getValues().find(({ id }) => isBossStage(id + 1))?.id ?? 0;
    Object.assign(adventureOf(who), { section, round: HangUpLO.get(section)?.round?.length });
    const { heroes } = heroesOf(who);
    for (const hero of heroes) hero.pos = 0;
    for (const [i, wanted] of TEAM.entries()) {
      const hero = heroes.find(({ code }) => HeroLO.get(code)?.profession === wanted);
      if (hero) hero.pos = i + 1;
    }
  });
  player = await host.join();
  await player.run(() => {
    const { AudioMgr, clock } = game;
    clock.takeOver();
    Object.assign(game, { heard: [], faults: [] });
    const { playSound } = AudioMgr.prototype;
    AudioMgr.prototype.playSound = function (name, most) {
      const before = this.soundCount;
      playSound.call(this, name, most);
      if (this.soundCount > before) game.heard.push([name, clock.now()]);
    };
  });
});

/** Lets battles run at double speed for some seconds, and looks for flaws in every frame. */
const watch = (type: number, screen: string, seconds: number) =>
  player.run(
    async ([type, screen, seconds]) => {
      const { clock, answers, faults, BattleMgr } = game;
      const isSeen = ({ opacity }: Node) => opacity > 0;
      /** Overlaps in the last frame. Only those that last are flaws, as new numbers push older ones away. */
      let lastOverlaps: string[] = [];
      const inspect = (field: Node) => {
        const layer = (name: string) => field.find(name)?.children.filter(isSeen) ?? [];
        const words = [...layer('texts'), ...layer('words')].map((node) => {
          const { x, y, width, height, text } = game.look(node);
          // Letters don't fill the whole height of their line.
          return { text, x, width, top: y + height / 5, height: height * 0.6 };
        });
        const overlaps: string[] = [];
        for (const [i, a] of words.entries()) {
          for (const b of words.slice(i + 1)) {
            const overlapWidth = Math.min(a.x + a.width, b.x + b.width) - Math.max(a.x, b.x);
            const overlapHeight = Math.min(a.top + a.height, b.top + b.height) - Math.max(a.top, b.top);
            if (overlapWidth > 8 && overlapHeight > 8) overlaps.push(`"${a.text}" overlaps "${b.text}"`);
          }
        }
        faults.push(...overlaps.filter((pair) => lastOverlaps.includes(pair)));
        lastOverlaps = overlaps;
        const bodies = layer('objsLayer').filter((node) =>
          node.find('model')?.components.some((part) => 'skeletonData' in part && part.skeletonData),
        );
        for (const bars of layer('objUILayer')) {
          const isBelow = ({ x, y }: Node) => Math.hypot(x - bars.x, y - bars.y) < 1;
          if (!bodies.some(isBelow)) faults.push(`Bars without a figure at ${bars.x}, ${bars.y}`);
        }
      };
      for (let passed = 0; passed < seconds * 1000; passed += 50) {
        BattleMgr.Ins.getRuntime(type)?._view?.battle_main.setLocalSpeedMul(2);
        await clock.advance(50);
        await answers();
        const field = game.find(`${screen}/battle_hud`);
        if (field) inspect(field);
      }
    },
    [type, screen, seconds] as const,
  );

/** Lets battles run until one of these sounds is played, for two minutes at most. */
async function watchUntil(sounds: string, type: number, screen: string): Promise<void> {
  const isHeard = () =>
    player.run((names) => game.heard.some(([name]) => names.split('|').includes(name)), sounds);
  for (let tries = 0; tries < 24 && !(await isHeard()); tries++) await watch(type, screen, 5);
  expect(await isHeard(), sounds).toBe(true);
}

it('at double speed, the texts of battles don’t overlap, and no more than three sounds play at once', async () => {
  await watch(ADVENTURE, 'battle_pve_view', 25);
  // The boss jumps in when the stage before is won.
  await watchUntil('Battle_Land', ADVENTURE, 'battle_pve_view');
  await player.run(() => {
    const { BattleModule, PlayerModule } = game;
    BattleModule.Ins.challengePlayer(PlayerModule.Ins.playerInfo?.playerId ?? 0);
  });
  // The player's team fights against itself, so it may win or lose.
  await watchUntil('Battle_Win|Battle_Fail', FRIENDLY, 'battle_view');
  const [heard, faults] = await player.run(() => [game.heard, game.faults] as const);
  expect(faults).toEqual([]);

  const fights = heard.filter(([name]) => name.startsWith('Battle_'));
  const kinds = new Set(fights.map(([name]) => name.slice('Battle_'.length)));
  const wanted = ['Blow', 'Heavy', 'Hit', 'Shot', 'Storm', 'Heal', 'Land', 'Coin'];
  expect([...kinds]).toEqual(expect.arrayContaining(wanted));
  const ends: number[] = [];
  for (const [name, at] of fights) {
    const { byteLength } = await soundFor(name);
    expect(ends.filter((end) => end > at).length, `${name} after ${at - heard[0][1]} ms`).toBeLessThan(3);
    ends.push(at + (byteLength - 44) / 2 / 22.05);
  }
});
