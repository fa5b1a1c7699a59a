import { expect, it, vi } from 'vitest';
import type { SettingModule } from '#core/setting/SettingModule';
import type { StoryModule } from '#module/story/StoryModule';
import { clock } from '#runtime/Clock';
import { gameServers, switches } from '#server/channel';
import { adventureOf } from '#server/game/adventure/state';
import { heroesOf } from '#server/game/heroes/state';
import { Story, storyId } from '#tables/game/story';
import { GAME, GameHost, TIMEOUT } from './GameHost';
import { Newcomer } from './Newcomer';

declare const game: { SettingModule: typeof SettingModule; StoryModule: typeof StoryModule };

const ENGLISH = 3;
const NIGHT = 9 * 3600 * 1000;
const CHINESE = /[\u3400-\u9fff]/;
/** Links to the cards of neighbours, whose names aren't translated. */
const LINKED = /<on click="onLinkJump".*?<\/on>/g;

/** The server's time, which follows the page's clock. */
let time = Date.now();

switches.CloseGuide = 0;
vi.spyOn(clock, 'now').mockImplementation(() => time);
const host = new GameHost({ agentCode: 'test' });

/** Ids of the lessons that the player has finished. */
const finishedLessons = () =>
  Object.keys((host.serverPlayer.role.parts.LoginGame as { flows: object }).flows).map(Number);

/** Whether a text is the name of the player or a server, which aren't translated. Stories show it letter by letter. */
const isName = (text: string) =>
  [host.serverPlayer.role.name, ...gameServers.map(({ name }) => name)].some(
    (name) => text.includes(name) || name.startsWith(text),
  );

/** In faster time, the first story could pass before the newcomer takes over the clock. */
const REAL_TIME = { pace: 1 };

const follow = (now: number) => {
  time = now;
};

/** Reloads the page, and continues playing. */
async function reload(newcomer: Newcomer): Promise<void> {
  await newcomer.player.reload();
  await newcomer.player.find(GAME, TIMEOUT);
  await newcomer.begin();
}

it('the guide leads a newcomer from the login to stage 20 in English, with a greeting after a night', async () => {
  const newcomer = new Newcomer(await host.enter(REAL_TIME), follow);
  const { player } = newcomer;
  await player.run((language) => {
    game.SettingModule.Ins.language = language;
  }, ENGLISH);
  await reload(newcomer);
  const shown = new Set<string>();
  const untranslated = new Set<string>();
  await newcomer.play(20, async ({ stage, move, texts }) => {
    for (const text of texts)
      if (CHINESE.test(text.replace(LINKED, '')) && !isName(text)) untranslated.add(text);
    if (!move || !(move.isGuided || move.why === 'story')) return true;
    const place = String(shown.add(`${stage} ${move.why}`).size).padStart(2, '0');
    await newcomer.savePicture(`guide-${place}`);
    return true;
  });
  expect(finishedLessons()).toEqual(expect.arrayContaining([1, 2, 3, 4, 5, 6, 7]));
  expect([...untranslated]).toEqual([]);
  // The tales of later bosses are left out if the newcomer doesn't return to the field in time.
  const stories = [Story.Awakening, Story.Crystals, Story.Friends, Story.Tale + 5].map(storyId);
  const isTold = (ids: number[]) => ids.map((id) => game.StoryModule.Ins.isRecord(id));
  expect(await player.run(isTold, stories)).toEqual(stories.map(() => true));
  const { record } = adventureOf(host.serverPlayer);
  // Otherwise the team could stand before a boss that is too strong, and pass no stage all night.
  for (const hero of heroesOf(host.serverPlayer).heroes) hero.level += 20;
  time += NIGHT;
  await player.reload();
  await player.waitForText('Stages passed', TIMEOUT);
  expect(adventureOf(host.serverPlayer).record).toBeGreaterThan(record);
});

it('the guide continues after a reload at every step', async () => {
  const newcomer = new Newcomer(
    await host.enter({ ...REAL_TIME, width: 360, height: 640, density: 2 }),
    follow,
  );
  await newcomer.begin();
  const reloadedAt = new Set<string>();
  await newcomer.play(14, async ({ move }) => {
    if (!move?.isGuided || reloadedAt.has(move.why)) return true;
    reloadedAt.add(move.why);
    const done = finishedLessons();
    await reload(newcomer);
    expect(finishedLessons()).toEqual(done);
    return false;
  });
  expect(finishedLessons()).toEqual(expect.arrayContaining([1, 2, 3, 4, 5, 6]));
});
