import { expect, it } from 'vitest';
import type { WalletModule } from '#framework/service/WalletModule';
import type { UIMgr } from '#framework/view/UIMgr';
import type { ActivityModule } from '#module/activity/ActivityModule';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { TaskDeed } from '#proxy/proto/TaskProto';
import { joinRun } from '#server/game/activities/acts';
import { turnedOn } from '#server/game/activities/turnedOn';
import { jumpTo } from '#server/game/adventure/jumpTo';
import { entityKinds } from '#server/game/entities';
import { countDeed } from '#server/game/tasks/deeds';
import { diamonds } from '#tables/game/codes';
import { agree } from './agree';
import { GameHost } from './GameHost';
import type { Player } from './Player';

interface Stores {
  ActivityModule: typeof ActivityModule;
  UIMgr: typeof UIMgr;
  WalletModule: typeof WalletModule;
}
declare const game: Stores;

const CODE = ActivityType.ExperienceWarOrder;
turnedOn.add('ExperienceWarOrder');
const host = new GameHost();
let player: Player;

const [MONEY, DIAMOND] = diamonds(1);
const countOnServer = () => entityKinds[MONEY as 1]?.count?.(host.serverPlayer, DIAMOND) ?? 0;

/** Waits until the client has these values of the pass, and as many diamonds as the server. */
async function expectSync(wanted: object): Promise<void> {
  const clientState = () => {
    const { level, targeted, isPurchase } =
      game.ActivityModule.Ins.getData<Record<string, unknown>>(123) ?? {};
    return {
      level,
      claimed: (targeted as unknown[])?.length,
      isPurchase,
      diamonds: game.WalletModule.Ins.getCurrency(1),
    };
  };
  await agree(
    () => player.run(clientState),
    () => ({ ...wanted, diamonds: countOnServer() }),
  );
}

it('a pass gains levels by tasks and by its purchase, and each of its gifts is claimed once', async () => {
  player = await host.join((newcomer) => jumpTo(newcomer, 45, 1));
  await player.run(() => game.ActivityModule.Ins.openViewByCode(123));
  await player.tap('ActView123/btn_get');
  await player.takeReward();
  await expectSync({ level: 1, claimed: 1, isPurchase: false });

  // Ten tasks add three levels.
  countDeed(host.serverPlayer, TaskDeed.FinishBranchTask, 10);
  await expectSync({ level: 4, claimed: 1, isPurchase: false });
  await player.tap('ActView123/btn_buy');
  await player.tap('ActView123RewardView/btn_buy');
  // The purchase adds five levels.
  await expectSync({ level: 9, claimed: 1, isPurchase: true });

  await player.tap('ActView123/orderRow[2]/btn_get');
  await expectSync({ level: 9, claimed: 9, isPurchase: true });
});

it('a claim whose answer gets lost is paid once', async () => {
  player = await host.join((newcomer) => jumpTo(newcomer, 45, 1));
  await player.run(() => game.ActivityModule.Ins.openViewByCode(123));
  await player.find('ActView123/btn_get');
  Object.assign(host.server.faults, { rates: { drop: 1 }, sparesNews: true });
  await player.tap('ActView123/btn_get');
  await expect.poll(() => joinRun(host.serverPlayer, CODE)?.taken(2)).toBe(1);
  const before = countOnServer();
  host.server.faults.rates = {};
  await expectSync({ level: 1, claimed: 1, isPurchase: false });
  expect(countOnServer()).toBe(before);
});
