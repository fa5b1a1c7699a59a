import { afterAll, afterEach, beforeAll, expect, it } from 'vitest';
import type { WalletModule } from '#framework/service/WalletModule';
import type { UIMgr } from '#framework/view/UIMgr';
import type { ActivityModule } from '#module/activity/ActivityModule';
import { EActivityType_Activity_Enum as Activity } from '#proxy/proto/ActivityProto';
import { DREAM_CARD } from '#rules/activities/cards';
import { turnedOn } from '#server/game/activities/turnedOn';
import { jumpTo } from '#server/game/adventure/jumpTo';
import { entityKinds, give } from '#server/game/entities';
import { diamonds } from '#tables/game/codes';
import { GameHost, PATIENCE } from './GameHost';
import type { Player } from './Player';

interface Stores {
  ActivityModule: typeof ActivityModule;
  UIMgr: typeof UIMgr;
  WalletModule: typeof WalletModule;
}
declare const game: Stores;

let host: GameHost;
let player: Player;

beforeAll(async () => {
  turnedOn.add('DiamondGifts');
  host = await GameHost.start();
});
afterAll(async () => {
  turnedOn.clear();
  await host.close();
});
afterEach(() => player.leave());

const [MONEY, DIAMOND] = diamonds(1);
const countOnServer = () => entityKinds[MONEY as 1]?.count?.(host.served, DIAMOND) ?? 0;

/** Both sides hold the same of an activity and of the wallet. */
async function agree(code: number, wanted: object): Promise<void> {
  const told = (which: unknown) => ({
    data: game.ActivityModule.Ins.getData(which as number),
    diamonds: game.WalletModule.Ins.getCurrency(1),
  });
  await expect
    .poll(() => player.run(told, code), { timeout: PATIENCE })
    .toMatchObject({ data: wanted, diamonds: countOnServer() });
}

async function takeReward(): Promise<void> {
  await player.find('commonRewardView/lb_close', PATIENCE);
  await player.page.mouse.click(360, 1200);
  await player.page.waitForFunction(() => !game.UIMgr.Ins.isOpen('CommonRewardView'));
}

const open = (code: number) =>
  player.run((which: unknown) => game.ActivityModule.Ins.openViewByCode(which as number), code);

it('sells cards and packs, gives their free gifts, and trades', { timeout: 4 * PATIENCE }, async () => {
  player = await host.join((newcomer) => {
    jumpTo(newcomer, 45, 1);
    give(newcomer, [diamonds(1000)]);
  });
  await open(DREAM_CARD);
  await player.read('30元');
  await player.tap('Actview2009/btnNode');
  await takeReward();
  await agree(DREAM_CARD, { giftDt: 0 });
  await player.tap('Actview2009/btnNode');
  await takeReward();
  await agree(DREAM_CARD, { giftDt: 1 });

  await open(Activity.TimeLimitGift);
  await player.read('6元');
  await player.tap('activityRow/btn_operate');
  await takeReward();
  await agree(Activity.TimeLimitGift, { giftL: [{ code: 1, times: 1 }] });
  // What is free has gone to the end of the list.
  await player.tap('activityRow/btn_operate');
  await takeReward();
  await agree(Activity.TimeLimitGift, { giftL: [1, 2].map((code) => ({ code, times: 1 })) });

  // Its rows bear the names of those of the page before it, so the first one is tapped by its place.
  const tapFirst = () => player.page.mouse.click(574, 515, { delay: 40 });
  await open(Activity.DiamondGifts);
  await player.read('小宝箱');
  await player.rest();
  await tapFirst();
  await takeReward();
  await agree(Activity.DiamondGifts, { targeted: [{ code: 1, times: 1 }] });
  await player.rest();
  const before = countOnServer();
  await tapFirst();
  await player.tap('commonTipsDialog/btn_confirm');
  await takeReward();
  await agree(Activity.DiamondGifts, { targeted: [1, 2].map((code) => ({ code, times: 1 })) });
  expect(countOnServer()).toBe(before - 180);
  expect(player.errors).toEqual([]);
});
