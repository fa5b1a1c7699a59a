import { expect, it } from 'vitest';
import { LanguageType } from '#core/constant/LanguageType';
import { everyScreen, serveScreens, TIMEOUT, waitUntilInGame } from './openEveryScreen';
import type { Player } from './Player';

declare const game: {
  answers(): Promise<void>;
  texts(): { text: string }[];
};

/** Number of pages among which the screens are shared out. */
const PAGES = 3;
/** Chinese letters and punctuation. */
const CHINESE = /[\p{Script=Han}：，。、！？；（）【】《》「」％]/u;
/** Languages are called by their own names, for those who can't read the present one. */
const OWN_NAMES = ['中文'];

const enter = serveScreens({ language: LanguageType.English });

/** The Chinese texts that show while a screen is open. */
async function chineseOn(player: Player, name: string): Promise<string[]> {
  const texts = await player.run(async (name) => {
    const isOpen = await screens.open(name);
    await game.answers();
    for (let frames = 0; frames < 4; frames++) await new Promise(requestAnimationFrame);
    const texts = game.texts().map(({ text }) => text);
    screens.close(name);
    return isOpen ? texts : ['没有来'];
  }, name);
  return texts.filter((text) => CHINESE.test(text) && !OWN_NAMES.includes(text));
}

it.concurrent.each(Array.from({ length: PAGES }, (_, page) => page + 1))(
  'every screen speaks English once the player has chosen it in the game (%i)',
  { timeout: 2 * TIMEOUT },
  async (page) => {
    const player = await enter(720, 1280, '?lang=zh');
    expect(await chineseOn(player, 'SettingPanel')).toContain('语言');
    await player.run(() => screens.open('SettingPanel'));
    const newPage = player.page.waitForEvent('load');
    await player.tap('languages/languages1');
    await newPage;
    await waitUntilInGame(player);
    const left: Record<string, string[]> = {};
    for (const name of everyScreen.filter((_, i) => i % PAGES === page - 1)) {
      const texts = await chineseOn(player, name);
      if (texts.length) left[name] = texts;
    }
    expect(left).toEqual({});
    await player.leave();
  },
);
