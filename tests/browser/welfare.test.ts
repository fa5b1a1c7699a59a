import { beforeEach, expect, it } from 'vitest';
import type { WalletModule } from '#framework/service/WalletModule';
import { UILayerType } from '#framework/view/UIEnums';
import type { UIMgr } from '#framework/view/UIMgr';
import type { ActivityModule } from '#module/activity/ActivityModule';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { TaskDeed } from '#proxy/proto/TaskProto';
import { countDeed } from '#server/game/deeds';
import { entityKinds } from '#server/game/entities';
import { lettersOf } from '#server/game/world/index';
import { diamonds } from '#tables/game/codes';
import { PATIENCE } from './GameHost';
import { Participant } from './Participant';
import type { Player } from './Player';

interface Stores {
  ActivityModule: typeof ActivityModule;
  UIMgr: typeof UIMgr;
  WalletModule: typeof WalletModule;
}
declare const game: Stores;

const { DailySignIn, DailyCommonTask2, SpringFestivalRedpacket, SdBlessing, ConsumerReward } = ActivityType;
const carla = new Participant([DailyCommonTask2, SpringFestivalRedpacket, SdBlessing, ConsumerReward]);
let player: Player;

beforeEach(() => {
  player = carla.player;
});

const [MONEY, DIAMOND] = diamonds(1);
const purse = () => entityKinds[MONEY as 1]?.count?.(carla.served, DIAMOND) ?? 0;
/** Client and server hold the same of the activity, and the same diamonds. */
async function agree(code: number): Promise<void> {
  await carla.agree(code);
  await expect
    .poll(() => player.run(() => game.WalletModule.Ins.getCurrency(1)), { timeout: PATIENCE })
    .toBe(purse());
}

it('a newcomer signs in for seven days', { timeout: 5 * PATIENCE }, async () => {
  for (let day = 1; day <= 7; day++) {
    await carla.open(DailySignIn);
    await player.read(`签到天数：${day - 1}/30`, PATIENCE);
    if (day === 3) {
      // The page is gone before the answer comes.
      await player.run((code) => {
        game.ActivityModule.Ins.getCommonReward({ code, jsonArgs: '{"codeList":[3]}' });
        game.UIMgr.Ins.close('ActEntranceView');
      }, DailySignIn);
    } else {
      await player.tap('ActView8/signBtn');
      await player.read(`签到天数：${day}/30`);
    }
    await agree(DailySignIn);
    // Some gifts are only told in passing.
    await carla.dismiss('CommonRewardView');
    await carla.leave();
    if (day < 7) {
      carla.served.world.skipDay();
      const days = (which: number) => game.ActivityModule.Ins.getData<{ count: number }>(which)?.count;
      await expect.poll(() => player.run(days, DailySignIn), { timeout: PATIENCE }).toBe(day + 1);
    }
  }
  // The seven gifts wait in one panel, which makes room for what they bring.
  await carla.open(ActivityType.SevenLoginDay);
  await player.tap('ActView12/getBtn');
  await carla.takeReward();
  await expect.poll(() => player.run(() => game.UIMgr.Ins.isOpen('ActView12'))).toBe(false);
  await agree(ActivityType.SevenLoginDay);
  expect(carla.act(ActivityType.SevenLoginDay).taken(7)).toBe(1);
});

it('tasks, a picture in pieces and a bounty are done and rewarded', { timeout: 5 * PATIENCE }, async () => {
  await carla.open(DailyCommonTask2);
  await player.read('已完成轮次 : 0/4', PATIENCE);
  const deeds = [
    TaskDeed.HighGashaponTimes,
    TaskDeed.ShopBuyTimes,
    TaskDeed.CrystalTowerOpenTowerBox,
    TaskDeed.ArenaChallengeTimes,
  ];
  for (const deed of deeds) countDeed(carla.served, deed, 500);
  await agree(DailyCommonTask2);
  for (let task = 0; task < 3; task++) {
    await player.rest();
    // What can be claimed stands first.
    await player.tapIn('ActListSubView/list', ({ x, y, width }) => [x + width - 100, y + 110]);
    await carla.takeReward();
    await agree(DailyCommonTask2);
  }
  await player.read('已完成轮次 : 1/4');

  await carla.open(SdBlessing);
  await player.find('ActView346/gp_tasks', PATIENCE);
  await agree(SdBlessing);
  await player.tap('ActView346/piece1');
  await player.tap('ActView346TaskPanel/btn_ope');
  await carla.takeReward();
  for (const box of [1, 2, 3, 4]) {
    await player.tap(`ActView346/box${box}`);
    await carla.takeReward();
    await agree(SdBlessing);
  }
  await player.keep('jigsaw');
  await player.run(() => game.ActivityModule.Ins.getCommonReward({ code: 346, jsonArgs: '{"type":2}' }));
  await carla.takeReward();
  await agree(SdBlessing);
  expect(carla.told(SdBlessing)).toMatchObject({ bigReward: true });

  await carla.open(ConsumerReward);
  await player.tap('ActView352/ColorBtn', PATIENCE);
  const chosen = () => (carla.told(ConsumerReward) as { consumerRewardType: number }).consumerRewardType;
  await expect.poll(chosen, { timeout: PATIENCE }).toBe(1);
  // All rounds at once: each gift is still a tap of its own.
  countDeed(carla.served, TaskDeed.CrystalTowerGrade, 100);
  for (let gift = 0; gift < 3; gift++) {
    await agree(ConsumerReward);
    await player.tap('ActView352/frame');
    await carla.takeReward();
  }
  await agree(ConsumerReward);
  expect(carla.told(ConsumerReward)).toMatchObject({ roundNum: 1, totalGrade: 100 });
  await player.keep('bounty');
});

it('a red packet is opened once, also when the answer is lost', { timeout: 5 * PATIENCE }, async () => {
  await carla.open(SpringFestivalRedpacket);
  await player.tap('ActView350/packet1', PATIENCE);
  await player.tap('ActView350RewardView/btn_open');
  await carla.takeReward();
  expect(await player.run(() => game.UIMgr.Ins.isOpen('ActView350RewardView'))).toBe(false);
  await agree(SpringFestivalRedpacket);

  carla.served.world.skipDay();
  const today = (which: number) => game.ActivityModule.Ins.getData<{ curDay: number }>(which)?.curDay;
  const day = (carla.told(SpringFestivalRedpacket) as { curDay: number }).curDay;
  await expect.poll(() => player.run(today, SpringFestivalRedpacket), { timeout: PATIENCE }).toBe(day);
  await carla.open(SpringFestivalRedpacket);
  await player.tap('ActView350/packet2', PATIENCE);
  await player.find('ActView350RewardView/btn_open');
  const before = purse();
  Object.assign(carla.faults, { rates: { drop: 1 }, sparesNews: true });
  await player.tap('ActView350RewardView/btn_open');
  await expect.poll(() => carla.act(SpringFestivalRedpacket).taken(2), { timeout: PATIENCE }).toBe(1);
  const after = purse();
  expect(after).toBeGreaterThan(before);
  carla.faults.rates = {};
  await agree(SpringFestivalRedpacket);
  expect(purse()).toBe(after);
});

it('a gift code brings a letter, once', { timeout: 3 * PATIENCE }, async () => {
  const letters = () => lettersOf(carla.served, carla.served.id).length;
  const before = letters();
  await player.run((layer) => game.UIMgr.Ins.open('ActView14', layer), UILayerType.View);
  await player.tap('ActView14/btn_ope', PATIENCE);
  await player.read('请输入内容');
  const type = async (code: string) => {
    await player.tap('ActView14/editBox');
    await player.page.keyboard.type(code);
    await player.tap('ActView14/btn_ope');
  };
  await type(' moon cake ');
  await player.read('兑换成功');
  expect(letters()).toBe(before + 1);
  await type('MOONCAKE');
  await player.read('请求中，请稍后再试');
  await player.wait(5000);
  await player.tap('ActView14/btn_ope');
  await player.read('礼包码已使用');
  expect(letters()).toBe(before + 1);
});
