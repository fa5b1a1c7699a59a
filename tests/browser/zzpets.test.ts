import { afterAll, beforeAll, it } from 'vitest';
import { own as adventureOf } from '#server/game/adventure/state';
import { beforeLogin } from '#server/game/loginInfo';
import { GAME, GameHost, PATIENCE } from './GameHost';
import { Player } from './Player';
let host: GameHost;
beforeAll(async () => { host = await GameHost.start({ SplashScreenAdvice: false }, false, 'test'); });
afterAll(() => host.close());
it('x', async () => {
  for (const [section, name] of [[61, 'free'], [40, 'locked']] as const) {
    beforeLogin((p) => { Object.assign(adventureOf(p), { section, record: section - 1, claimed: section - 1 }); });
    const player = await Player.open(`${host.address}?lang=en`, { width: 360, height: 640, density: 2, draws: false });
    await player.tap('notice_board/btn_sure', PATIENCE);
    await player.find(GAME, PATIENCE);
    await player.page.waitForFunction(() => !game.UIMgr?.Ins.isOpen('LoginView'));
    await player.tap('announcementPanel/btn_close', PATIENCE);
    await player.tap('hangupView/btn_left_bottom', PATIENCE);
    await player.tap('hangupView/FRIEND', PATIENCE);
    const { x, y, width, height } = await player.find('friendView/tabbar', PATIENCE);
    await player.page.mouse.click(x + width / 2, y + (height * 2.45) / 5);
    await player.find('friendPetMainPanel/petList', PATIENCE);
    await player.page.waitForTimeout(1500);
    await player.keep(`zz-pets-${name}`);
    await player.tap('friendPetMainPanel/arrestBtn', PATIENCE);
    await player.page.waitForTimeout(800);
    await player.keep(`zz-pets-${name}2`);
    if (name === 'free') {
      await player.tap('friendPetArrestPanel/btn_add', PATIENCE);
      await player.page.waitForTimeout(800);
      await player.keep(`zz-pets-${name}3`);
    } else {
      await player.tap('friendView/btn_help', PATIENCE);
      await player.page.waitForTimeout(800);
      await player.keep(`zz-pets-${name}3`);
    }
    console.log(await player.cramped(), player.errors);
    await player.leave();
  }
}, 300_000);
