import { expect, it } from 'vitest';
import type { WalletModule } from '#framework/service/WalletModule';
import type { UIMgr } from '#framework/view/UIMgr';
import type { BagModule } from '#module/bag/BagModule';
import type { FishingModule } from '#module/fishing/FishingModule';
import { EntityType } from '#proxy/proto/CommonProto';
import { Currency } from '#proxy/proto/PropertyProto';
import { TaskType } from '#proxy/proto/TaskProto';
import { adventureOf } from '#server/game/adventure/state';
import { entityKinds, give } from '#server/game/entities';
import { type Angler, fishingOf, kindsOf, pieceOf } from '#server/game/fishing/angler';
import { tellTasks } from '#server/game/fishing/errands';
import { fishAt } from '#server/game/fishing/samples';
import { agree } from './agree';
import { GameHost, TIMEOUT } from './GameHost';
import type { Player } from './Player';

/** Members of the page's test handle that this file uses. */
declare const game: {
  UIMgr: typeof UIMgr;
  BagModule: typeof BagModule;
  FishingModule: typeof FishingModule;
  WalletModule: typeof WalletModule;
};

const [PARTS, WAX] = [30_000_020, 30_000_229];
const ROD = 1;
const [DIAMONDS, COINS] = [Currency.EPropertyTypeDiamond as number, Currency.EPropertyTypeFishGold as number];

const host = new GameHost();
let player: Player;

/** Opens the pond as a new player, with this state of an angler. */
async function openPond(state: (newcomer: Angler) => Partial<Angler>): Promise<void> {
  player = await host.join((newcomer) => {
    Object.assign(adventureOf(newcomer), { section: 101, record: 100, claimed: 100 });
    give(newcomer, [
      [EntityType.EEntityTypeItem, PARTS, 10],
      [EntityType.EEntityTypeItem, WAX, 1],
      [EntityType.EEntityTypeMoney, DIAMONDS, 100],
      [EntityType.EEntityTypeMoney, COINS, 200],
    ]);
    fishAt(newcomer, state(fishingOf(newcomer)));
  });
  await player.run(() => game.UIMgr.Ins.open('FishingMainView', 0, {}));
  await player.find('fishingMainView/btn_group', TIMEOUT);
}

/** The angler, the rod, the handbook, and the items and money, as the client's stores hold them. */
const clientState = () =>
  player.run(
    ({ rod, items, money }) => {
      const { fishingInfo: info, fishEquipInfoList } = game.FishingModule.Ins;
      const piece = fishEquipInfoList.find(({ code }) => code === rod);
      return {
        level: [info?.fishingLevel, info?.fishingExp],
        ground: info?.sceneId,
        rod: piece?.levelId,
        refined: [...(piece?.currentAttr ?? [])].map(({ code }) => code),
        offered: [...(piece?.refreshAttr ?? [])].map(({ code }) => code),
        active: [...(info?.handbookRecord ?? [])],
        chests: [...(info?.targetList ?? [])],
        items: items.map((code) => game.BagModule.Ins.getItemNumByID(code)),
        money: money.map((code) => game.WalletModule.Ins.getCurrency(code)),
      };
    },
    { rod: ROD, items: [PARTS, WAX], money: [DIAMONDS, COINS] },
  );

/** The same values, as the server holds them. */
function serverState() {
  const angler = fishingOf(host.serverPlayer);
  const { level, refined, offered } = pieceOf(angler, ROD);
  const count = (type: EntityType) => (code: number) => entityKinds[type]?.count?.(host.serverPlayer, code);
  return {
    level: [angler.level, angler.exp],
    ground: angler.ground,
    rod: level,
    refined: [...refined].sort((a, b) => a - b),
    offered: [...offered].sort((a, b) => a - b),
    active: angler.active,
    chests: angler.chests,
    items: [PARTS, WAX].map(count(EntityType.EEntityTypeItem)),
    money: [DIAMONDS, COINS].map(count(EntityType.EEntityTypeMoney)),
  };
}

/** Waits until the server has these values, and the client the same. */
async function expectSync(wanted: Partial<ReturnType<typeof serverState>>) {
  await expect.poll(() => serverState(), { timeout: TIMEOUT }).toMatchObject(wanted);
  await agree(clientState, serverState);
  return serverState();
}

/** Taps a visible text. */
const tapWords = (words: string) => player.tap(`"${words}"`);

it('a rod is upgraded, needs a record catch to go on, and is refined; new attributes are saved or dropped', async () => {
  await openPond((angler) => {
    Object.assign(pieceOf(angler, ROD), { level: 4 });
    return {};
  });
  await player.tap('fishingMainView/btn_open_equip');
  await player.tap('fishingMainView/fishingEquip_rod');
  await player.tap('fishingEquipUpgradeView/btn_up');
  await expectSync({ rod: 5, items: [6, 1] });

  // The next upgrade needs a record catch.
  await player.waitForText('完成任务后突破');
  expect(await player.see('fishingEquipUpgradeView/btn_up')).toMatchObject({ shown: false });
  pieceOf(fishingOf(host.serverPlayer), ROD).hasRecord = true;
  tellTasks(host.serverPlayer, TaskType.FishingGearBreakthrough);
  await player.tap('fishingEquipUpgradeView/btn_done');
  await expectSync({ rod: 6, items: [6, 1] });
  await player.savePicture('fishing-gear');

  // The shop at the pond sells more parts for fish coins.
  await player.tap('fishingEquipUpgradeView/btn_up');
  await expectSync({ rod: 7, items: [0, 1] });
  await player.tap('fishingEquipUpgradeView/resourceItem');
  await player.tap('shopRefreshView/goodsButton');
  await player.tap('shopBuyNumView/btn_buy');
  await player.page.waitForFunction(() => !game.UIMgr.Ins.isOpen('ShopBuyNumView'));
  await player.takeReward();
  await expectSync({ items: [1, 1], money: [600, 120] });
  await player.tap('shopRefreshView/btn_close');

  await tapWords('洗练');
  await player.tap('fishingEquipUpgradeView/btn_refresh_attr');
  await expect.poll(() => serverState().offered.length).toBeGreaterThan(0);
  const { offered: saved } = await expectSync({ items: [1, 0], refined: [] });
  await player.tap('fishingEquipUpgradeView/btn_save_attr');
  await expectSync({ refined: saved, offered: [] });
  // Saving again, without new attributes, removes none.
  await player.tap('fishingEquipUpgradeView/btn_save_attr');
  await expectSync({ refined: saved, offered: [] });

  // Without wax, refining costs diamonds. Until they are saved, new attributes have no effect.
  const [diamonds] = serverState().money;
  await player.tap('fishingEquipUpgradeView/toggle_cost');
  await player.tap('fishingEquipUpgradeView/btn_refresh_attr');
  await expectSync({ refined: saved, money: [Number(diamonds) - 20, 120] });
  await player.savePicture('fishing-refining');
  await player.tap('fishingEquipUpgradeView/btn_close');
  await player.reload();
  await player.find('hangupView/playerName', TIMEOUT);
  await expectSync({ rod: 7, refined: saved });
});

it('a breakthrough unlocks another fishing ground, and the complete handbook of the first one brings rewards', async () => {
  await openPond(() => ({
    level: 5,
    exp: 200,
    landed: 60,
    coins: 500,
    history: Object.fromEntries(kindsOf(1).map((code) => [code, { num: 1, maxSize: 1000 }])),
  }));
  await player.tap('fishingMainView/btn_group');
  await tapWords('红叶湖');
  await player.waitForText('渔夫等级达到6解锁');
  await expectSync({ ground: 1 });
  await player.tap('fishingGroundView/btn_close');

  await player.tap('fishingMainView/btn_fishlevel');
  await player.tap('fishingLevelView/btn_upgrade');
  await expect.poll(() => serverState().level[0], { timeout: TIMEOUT }).toBe(6);
  await expectSync({});
  await player.waitForText('任务完成且渔夫等级达到10级可突破');
  await player.savePicture('fishing-level');
  await player.tap('fishingLevelView/btn_close');

  await player.tap('fishingMainView/btn_group');
  await player.savePicture('fishing-islands');
  // Scrolling through the fishing grounds selects none of them.
  await player.drag('fishingGroundView/node_ground', 0, -120);
  expect((await player.texts()).map(({ text }) => text)).not.toContain('已经在当前渔场了');
  await tapWords('红叶湖');
  await expectSync({ ground: 2 });

  await player.tap('fishingMainView/btn_handbook');
  await player.tap('fishingHandBookDetailView/btn_list');
  await tapWords('荷花塘');
  await player.tap('fishingHandBookDetailView/btn_active');
  await expectSync({ active: [101], chests: [] });
  await player.savePicture('fishing-book');
  const [diamonds] = serverState().money;
  await player.tap('fishingHandBookDetailView/reward_box_btn');
  await player.takeReward();
  await expectSync({ chests: [1], money: [Number(diamonds) + 30, 200] });
});
