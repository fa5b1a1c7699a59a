import { expect, it } from 'vitest';
import { DailyFortressChapterLO } from '#config/table/dungeons';
import type { WalletModule } from '#framework/service/WalletModule';
import { UILayerType } from '#framework/view/UIEnums';
import type { BagModule } from '#module/bag/BagModule';
import type { DailyFortressModule } from '#module/daily_fortress/DailyFortressModule';
import { EntityType } from '#proxy/proto/CommonProto';
import { adventureOf } from '#server/game/adventure/state';
import { weekdayOf } from '#server/game/days';
import { entityKinds } from '#server/game/entities';
import { heroesOf } from '#server/game/heroes/state';
import dreams from '#server/modules/DailyFortress';
import { agree } from './agree';
import { GameHost, TIMEOUT } from './GameHost';

interface Stores {
  UIMgr: { Ins: { open(name: string, layer: number): void } };
  DailyFortressModule: typeof DailyFortressModule;
  BagModule: typeof BagModule;
  WalletModule: typeof WalletModule;
}
declare const game: Stores;

/** Gold and items that the dungeon of dreams gives. */
const GOLD = 2;
const ITEMS = [30000001, 30000002, 30000003, 30000004, 30000131];
const host = new GameHost();

it('a stage of the dungeon of dreams is won, swept until no tries are left, and open again at midnight', async () => {
  const player = await host.join((newcomer) => {
    Object.assign(adventureOf(newcomer), { section: 31, record: 30, claimed: 30 });
    for (const hero of heroesOf(newcomer).heroes) Object.assign(hero, { level: 150, section: 15 });
  });
  const clientState = () =>
    player.run((items) => {
      const { cTimes } = game.DailyFortressModule.Ins;
      const amounts = items.map((code) => game.BagModule.Ins.getItemNumByID(code));
      return [cTimes, game.WalletModule.Ins.getCurrency(2), ...amounts];
    }, ITEMS);
  /** Checks the number of tries, and waits until client and server hold the same amounts. */
  const expectSync = async (tries: number) => {
    const { serverPlayer } = host;
    expect(await dreams.inGame.GetDailyFortressInfo?.(serverPlayer, {})).toMatchObject({ cTimes: tries });
    const count = (type: EntityType, code: number) => entityKinds[type]?.count?.(serverPlayer, code) ?? 0;
    const serverAmounts = () => [
      count(EntityType.EEntityTypeMoney, GOLD),
      ...ITEMS.map((code) => count(EntityType.EEntityTypeItem, code)),
    ];
    await agree(clientState, () => [tries, ...serverAmounts()]);
  };
  const screen = 'daily_fortress_main_view';
  await player.run((layer) => game.UIMgr.Ins.open('DailyFortressMainView', layer), UILayerType.FullScreen);
  await player.find(`${screen}/go_btn`, TIMEOUT);
  await expectSync(3);

  const begin = () => player.tap(`${screen}/go_btn`, TIMEOUT);
  await player.tapInTime('battle_view/btn_skip', begin, TIMEOUT);
  await player.closeResult();
  await expectSync(2);

  for (const left of [1, 0]) {
    await expect
      .poll(async () => (await player.see(`${screen}/go_btn/label`))?.text, { timeout: TIMEOUT })
      .toBe('扫 荡');
    await player.tap(`${screen}/go_btn`, TIMEOUT);
    await expect.poll(async () => (await clientState())[0], { timeout: TIMEOUT }).toBe(left);
    await player.takeReward();
    await expectSync(left);
  }
  await player.savePicture('dreams-swept');
  await player.tap(`${screen}/go_btn`, TIMEOUT);
  // A dialog offers the card that brings more tries.
  await player.waitForText('次挑战次数', TIMEOUT);
  await player.dismiss('CommonTipsDialog');

  host.serverPlayer.world.skipDay();
  await expect.poll(async () => (await clientState())[0], { timeout: TIMEOUT }).toBe(3);
  await expectSync(3);
  const today = DailyFortressChapterLO.store
    .getValues()
    .filter(({ weekNumL }) => weekNumL?.contains(weekdayOf(host.serverPlayer.world.now)));
  const open = await player.run(() => game.DailyFortressModule.Ins.openChapters.map(({ code }) => code));
  expect(open).toEqual(today.map(({ code }) => code));
  await player.find(`${screen}/go_btn`, TIMEOUT);
  await player.savePicture('dreams-midnight');
});
