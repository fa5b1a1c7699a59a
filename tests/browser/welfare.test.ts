import { beforeEach, expect, it } from 'vitest';
import type { WalletModule } from '#framework/service/WalletModule';
import { UILayerType } from '#framework/view/UIEnums';
import type { UIMgr } from '#framework/view/UIMgr';
import type { ActivityModule } from '#module/activity/ActivityModule';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { TaskDeed } from '#proxy/proto/TaskProto';
import { entityKinds } from '#server/game/entities';
import { countDeed } from '#server/game/tasks/deeds';
import { lettersOf } from '#server/game/world/index';
import { diamonds } from '#tables/game/codes';
import { agree } from './agree';
import { TIMEOUT } from './GameHost';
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
const diamondsOnServer = () => entityKinds[MONEY as 1]?.count?.(carla.serverPlayer, DIAMOND) ?? 0;

/** Waits until client and server hold the same data of the activity, and the same diamonds. */
async function expectSync(code: number): Promise<void> {
  await carla.expectSync(code);
  await agree(() => player.run(() => game.WalletModule.Ins.getCurrency(1)), diamondsOnServer);
}

it('a newcomer signs in for seven days', async () => {
  for (let day = 1; day <= 7; day++) {
    await carla.open(DailySignIn);
    await player.waitForText(`签到天数：${day - 1}/30`, TIMEOUT);
    if (day === 3) {
      // The page is closed before the answer arrives.
      await player.run((code) => {
        game.ActivityModule.Ins.getCommonReward({ code, jsonArgs: '{"codeList":[3]}' });
        game.UIMgr.Ins.close('ActEntranceView');
      }, DailySignIn);
    } else {
      await player.tap('ActView8/signBtn');
      await player.waitForText(`签到天数：${day}/30`);
    }
    await expectSync(DailySignIn);
    // Small gifts only show as toasts, so there may be nothing to close.
    await carla.dismiss('CommonRewardView');
    await carla.leave();
    if (day < 7) {
      carla.serverPlayer.world.skipDay();
      const days = (which: number) => game.ActivityModule.Ins.getData<{ count: number }>(which)?.count;
      await expect.poll(() => player.run(days, DailySignIn), { timeout: TIMEOUT }).toBe(day + 1);
    }
  }
  // It may have opened by itself at midnight, and the next panel would wait until it is closed.
  await carla.dismiss('ActView352JumpView');
  // All seven gifts are claimed in one panel, which closes for the rewards.
  await carla.open(ActivityType.SevenLoginDay);
  await player.tap('ActView12/getBtn');
  await carla.takeReward();
  await expect.poll(() => player.run(() => game.UIMgr.Ins.isOpen('ActView12'))).toBe(false);
  await expectSync(ActivityType.SevenLoginDay);
  expect(carla.act(ActivityType.SevenLoginDay).taken(7)).toBe(1);
});

it('tasks, a jigsaw and a bounty are completed and rewarded', async () => {
  await carla.open(DailyCommonTask2);
  await player.waitForText('已完成轮次 : 0/4', TIMEOUT);
  const deeds = [
    TaskDeed.HighGashaponTimes,
    TaskDeed.ShopBuyTimes,
    TaskDeed.CrystalTowerOpenTowerBox,
    TaskDeed.ArenaChallengeTimes,
  ];
  for (const deed of deeds) countDeed(carla.serverPlayer, deed, 500);
  await expectSync(DailyCommonTask2);
  for (let task = 0; task < 3; task++) {
    await player.waitUntilStill();
    // Tasks that can be claimed are listed first.
    await player.tapIn('ActListSubView/list', ({ x, y, width }) => [x + width - 100, y + 110]);
    await carla.takeReward();
    await expectSync(DailyCommonTask2);
  }
  await player.waitForText('已完成轮次 : 1/4');

  await carla.open(SdBlessing);
  await player.find('ActView346/gp_tasks', TIMEOUT);
  await expectSync(SdBlessing);
  await player.tap('ActView346/piece1');
  await player.tap('ActView346TaskPanel/btn_ope');
  await carla.takeReward();
  for (const box of [1, 2, 3, 4]) {
    await player.tap(`ActView346/box${box}`);
    await carla.takeReward();
    await expectSync(SdBlessing);
  }
  await player.savePicture('jigsaw');
  await player.run(() => game.ActivityModule.Ins.getCommonReward({ code: 346, jsonArgs: '{"type":2}' }));
  await carla.takeReward();
  await expectSync(SdBlessing);
  expect(carla.serverData(SdBlessing)).toMatchObject({ bigReward: true });

  await carla.open(ConsumerReward);
  await player.tap('ActView352/ColorBtn', TIMEOUT);
  const chosen = () =>
    (carla.serverData(ConsumerReward) as { consumerRewardType: number }).consumerRewardType;
  await expect.poll(chosen, { timeout: TIMEOUT }).toBe(1);
  // Completes all rounds at once. Each gift still takes a tap of its own.
  countDeed(carla.serverPlayer, TaskDeed.CrystalTowerGrade, 100);
  for (let gift = 0; gift < 3; gift++) {
    await expectSync(ConsumerReward);
    await player.tap('ActView352/frame');
    await carla.takeReward();
  }
  await expectSync(ConsumerReward);
  expect(carla.serverData(ConsumerReward)).toMatchObject({ roundNum: 1, totalGrade: 100 });
  await player.savePicture('bounty');
});

it('a red packet is opened once, also when the answer is lost', async () => {
  await carla.open(SpringFestivalRedpacket);
  await player.tap('ActView350/packet1', TIMEOUT);
  await player.tap('ActView350RewardView/btn_open');
  await carla.takeReward();
  expect(await player.run(() => game.UIMgr.Ins.isOpen('ActView350RewardView'))).toBe(false);
  await expectSync(SpringFestivalRedpacket);

  carla.serverPlayer.world.skipDay();
  const today = (which: number) => game.ActivityModule.Ins.getData<{ curDay: number }>(which)?.curDay;
  const { curDay, targeted } = carla.serverData<{ curDay: number; targeted: number[] }>(
    SpringFestivalRedpacket,
  );
  await expect.poll(() => player.run(today, SpringFestivalRedpacket), { timeout: TIMEOUT }).toBe(curDay);
  // On some dates a new festival has begun at midnight, with the first packet again.
  const packet = targeted.includes(1) ? 2 : 1;
  await carla.open(SpringFestivalRedpacket);
  await player.tap(`ActView350/packet${packet}`, TIMEOUT);
  await player.find('ActView350RewardView/btn_open');
  const before = diamondsOnServer();
  Object.assign(carla.faults, { rates: { drop: 1 }, sparesNews: true });
  await player.tap('ActView350RewardView/btn_open');
  await expect.poll(() => carla.act(SpringFestivalRedpacket).taken(packet), { timeout: TIMEOUT }).toBe(1);
  const after = diamondsOnServer();
  expect(after).toBeGreaterThan(before);
  carla.faults.rates = {};
  await expectSync(SpringFestivalRedpacket);
  expect(diamondsOnServer()).toBe(after);
});

it('a gift code brings one letter', async () => {
  const letters = () => lettersOf(carla.serverPlayer, carla.serverPlayer.id).length;
  const before = letters();
  await player.run((layer) => game.UIMgr.Ins.open('ActView14', layer), UILayerType.View);
  await player.tap('ActView14/btn_ope', TIMEOUT);
  await player.waitForText('请输入内容');
  const type = async (code: string) => {
    await player.tap('ActView14/editBox');
    await player.page.keyboard.type(code);
    await player.tap('ActView14/btn_ope');
  };
  await type(' moon cake ');
  await player.waitForText('兑换成功');
  expect(letters()).toBe(before + 1);
  // The next code has to wait five seconds, in which a busy machine may not have typed it.
  await player.setPace(0);
  await type('MOONCAKE');
  await player.setPace(1);
  await player.waitForText('请求中，请稍后再试');
  await player.wait(5000);
  await player.tap('ActView14/btn_ope');
  await player.waitForText('礼包码已使用');
  expect(letters()).toBe(before + 1);
});
