import { afterAll, afterEach, beforeAll, expect, it } from 'vitest';
import type { WalletModule } from '#framework/service/WalletModule';
import { UILayerType } from '#framework/view/UIEnums';
import type { UIMgr } from '#framework/view/UIMgr';
import type { ActivityModule } from '#module/activity/ActivityModule';
import { EActivityType_Activity_Enum as Activity } from '#proxy/proto/ActivityProto';
import { TaskSubType_Task_Enum as Deed } from '#proxy/proto/TaskProto';
import { activities } from '#server/game/activities/activity';
import { actOf } from '#server/game/activities/acts';
import { turnedOn } from '#server/game/activities/turnedOn';
import { jumpTo } from '#server/game/adventure/jumpTo';
import { countDeed } from '#server/game/deeds';
import { entityKinds } from '#server/game/entities';
import { lettersOf } from '#server/game/world/index';
import { diamonds } from '#tables/game/codes';
import { GameHost, PATIENCE } from './GameHost';
import type { Player } from './Player';

interface Stores {
  ActivityModule: typeof ActivityModule;
  UIMgr: typeof UIMgr;
  WalletModule: typeof WalletModule;
}
declare const game: Stores;

const { DailySignIn, DailyCommonTask2, SpringFestivalRedpacket, SdBlessing, ConsumerReward } = Activity;
let host: GameHost;
let player: Player;

beforeAll(async () => {
  for (const code of [DailyCommonTask2, SpringFestivalRedpacket, SdBlessing, ConsumerReward])
    turnedOn.add(String(code));
  host = await GameHost.start();
});
afterAll(async () => {
  turnedOn.clear();
  await host.close();
});
afterEach(() => player.leave());

const enter = () => host.join((newcomer) => jumpTo(newcomer, 45, 1));
const open = (code: number) => player.run((which) => game.ActivityModule.Ins.openViewByCode(which), code);

const [MONEY, DIAMOND] = diamonds(1);
const purse = () => entityKinds[MONEY as 1]?.count?.(host.served, DIAMOND) ?? 0;
/** Client and server hold the same of the activity, and the same diamonds. */
async function agree(code: number): Promise<void> {
  const held = (which: number) => [
    game.ActivityModule.Ins.getData(which),
    game.WalletModule.Ins.getCurrency(1),
  ];
  await expect.poll(() => player.run(held, code), { timeout: PATIENCE }).toEqual([told(code), purse()]);
}
function told(code: number): unknown {
  const act = actOf(host.served, code);
  return act && JSON.parse(JSON.stringify(activities.get(code)?.tell(act)));
}

async function takeReward(): Promise<void> {
  await player.page.waitForFunction(() => game.UIMgr.Ins.isOpen('CommonRewardView'));
  await player.run(() => game.UIMgr.Ins.close('CommonRewardView'));
}

it('a newcomer signs in for seven days', { timeout: 5 * PATIENCE }, async () => {
  player = await enter();
  for (let day = 1; day <= 7; day++) {
    await open(DailySignIn);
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
    await player.run(() => game.UIMgr.Ins.close('CommonRewardView'));
    await player.run(() => game.UIMgr.Ins.close('ActEntranceView'));
    if (day < 7) {
      host.served.world.skipDay();
      const days = (which: number) => game.ActivityModule.Ins.getData<{ count: number }>(which)?.count;
      await expect.poll(() => player.run(days, DailySignIn), { timeout: PATIENCE }).toBe(day + 1);
    }
  }
  // The seven gifts wait in one panel, which makes room for what they bring.
  await open(Activity.SevenLoginDay);
  await player.tap('ActView12/getBtn');
  await takeReward();
  await expect.poll(() => player.run(() => game.UIMgr.Ins.isOpen('ActView12'))).toBe(false);
  await agree(Activity.SevenLoginDay);
  expect(actOf(host.served, Activity.SevenLoginDay)?.taken(7)).toBe(1);
  expect(player.errors).toEqual([]);
});

it('tasks, a picture in pieces and a bounty are done and rewarded', { timeout: 5 * PATIENCE }, async () => {
  player = await enter();
  await open(DailyCommonTask2);
  await player.read('已完成轮次 : 0/4', PATIENCE);
  const deeds = [
    Deed.HighGashaponTimes,
    Deed.ShopBuyTimes,
    Deed.CrystalTowerOpenTowerBox,
    Deed.ArenaChallengeTimes,
  ];
  for (const deed of deeds) countDeed(host.served, deed, 500);
  await agree(DailyCommonTask2);
  for (let task = 0; task < 3; task++) {
    await player.rest();
    // What can be claimed stands first.
    const { x, y, width } = await player.find('ActListSubView/list');
    await player.page.mouse.click(x + width - 100, y + 110);
    await takeReward();
    await agree(DailyCommonTask2);
  }
  await player.read('已完成轮次 : 1/4');

  await open(SdBlessing);
  await player.find('ActView346/gp_tasks', PATIENCE);
  await agree(SdBlessing);
  await player.tap('ActView346/piece1');
  await player.tap('ActView346TaskPanel/btn_ope');
  await takeReward();
  for (const box of [1, 2, 3, 4]) {
    await player.tap(`ActView346/box${box}`);
    await takeReward();
    await agree(SdBlessing);
  }
  await player.keep('jigsaw');
  await player.run(() => game.ActivityModule.Ins.getCommonReward({ code: 346, jsonArgs: '{"type":2}' }));
  await takeReward();
  await agree(SdBlessing);
  expect(told(SdBlessing)).toMatchObject({ bigReward: true });

  await open(ConsumerReward);
  await player.tap('ActView352/ColorBtn', PATIENCE);
  const chosen = () => (told(ConsumerReward) as { consumerRewardType: number }).consumerRewardType;
  await expect.poll(chosen, { timeout: PATIENCE }).toBe(1);
  // All rounds at once: each gift is still a tap of its own.
  countDeed(host.served, Deed.CrystalTowerGrade, 300);
  for (let gift = 0; gift < 3; gift++) {
    await agree(ConsumerReward);
    await player.tap('ActView352/frame');
    await takeReward();
  }
  await agree(ConsumerReward);
  expect(told(ConsumerReward)).toMatchObject({ roundNum: 1, totalGrade: 300 });
  await player.keep('bounty');
  expect(player.errors).toEqual([]);
});

it('a red packet is opened once, also when the answer is lost', { timeout: 5 * PATIENCE }, async () => {
  player = await enter();
  await open(SpringFestivalRedpacket);
  await player.tap('ActView350/packet1', PATIENCE);
  await player.tap('ActView350RewardView/btn_open');
  await takeReward();
  expect(await player.run(() => game.UIMgr.Ins.isOpen('ActView350RewardView'))).toBe(false);
  await agree(SpringFestivalRedpacket);

  host.served.world.skipDay();
  const today = (which: number) => game.ActivityModule.Ins.getData<{ curDay: number }>(which)?.curDay;
  const day = (told(SpringFestivalRedpacket) as { curDay: number }).curDay;
  await expect.poll(() => player.run(today, SpringFestivalRedpacket), { timeout: PATIENCE }).toBe(day);
  await open(SpringFestivalRedpacket);
  await player.tap('ActView350/packet2', PATIENCE);
  await player.find('ActView350RewardView/btn_open');
  const before = purse();
  Object.assign(host.server.faults, { rates: { drop: 1 }, sparesNews: true });
  await player.tap('ActView350RewardView/btn_open');
  await expect
    .poll(() => actOf(host.served, SpringFestivalRedpacket)?.taken(2), { timeout: PATIENCE })
    .toBe(1);
  const after = purse();
  expect(after).toBeGreaterThan(before);
  host.server.faults.rates = {};
  await agree(SpringFestivalRedpacket);
  expect(purse()).toBe(after);
});

it('a gift code brings a letter, once', { timeout: 3 * PATIENCE }, async () => {
  player = await enter();
  const letters = () => lettersOf(host.served, host.served.id).length;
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
  await player.page.waitForTimeout(5000);
  await player.tap('ActView14/btn_ope');
  await player.read('礼包码已使用');
  expect(letters()).toBe(before + 1);
  expect(player.errors).toEqual([]);
});
