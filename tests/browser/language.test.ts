import { expect, it } from 'vitest';
import { LanguageType } from '#core/constant/LanguageType';
import { chineseTexts, serveScreens, TIMEOUT, waitUntilInGame } from './openEveryScreen';

const enter = serveScreens({ language: LanguageType.English });

it('the game speaks English once the player has chosen it in the settings', {
  timeout: TIMEOUT,
}, async () => {
  const player = await enter({}, '?lang=zh');
  await player.run(() => screens.open('SettingPanel'));
  expect(await chineseTexts(player)).toContain('语言');
  const newPage = player.page.waitForEvent('load');
  await player.tap('languages/languages1');
  await newPage;
  await waitUntilInGame(player);
  for (const name of ['SettingPanel', 'HeroMainView']) {
    await player.run((name) => screens.open(name), name);
    expect(await chineseTexts(player), name).toEqual([]);
  }
  await player.leave();
});
