import '#module/features';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { HangUpTurretLO } from '#config/table/hangUp';
import { ItemLO } from '#config/table/items';
import { ShopLO } from '#config/table/shops';
import { GameMgr } from '#core/manager/GameMgr';
import { Label } from '#engine/text/Label';
import type { RequestWaiter } from '#extension/socket/RequestWaiter';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { BagModule } from '#module/bag/BagModule';
import { ItemDataLoader } from '#module/bag/ItemDataLoader';
import { CommonTipsDialog, ItemDetailView } from '#module/common/views';
import { HangUpModule } from '#module/hangup/HangUpModule';
import type { HangupTorchView as Screen } from '#module/hangup/view/torch/HangupTorchView';
import { HangupTorchView } from '#module/hangup/views';
import { ChallengeInfo_HangUpSystem_S2C, TurretInfo_HangUpSystem_S2C } from '#proxy/proto/HangUpSystemProto';
import { clock } from '#runtime/Clock';
import { fillTable, find, openStage, show, tap, tapAt, textOf } from '../../common/view/stage';
import { FakeLine } from '../../FakeLine';

const [WOOD, SILVER, GOODS] = [31, 32, 9];
const torch = (id: number, item: number, num: number) => ({
  id,
  name: `torch ${id}`,
  duration: 1830,
  frequence: 2,
  speed: 120,
  buff: '[[1, 1000]]',
  cost: EntityDataLoader.Ins.getRewardList([{ type: 3, code: item, num }]),
});
fillTable(
  ItemLO,
  [WOOD, SILVER].map((id) => ({ id, name: `item ${id}`, icon: 'fire', color: 2, accessTypes: '[]' })),
);
fillTable(HangUpTurretLO, [torch(1, WOOD, 1), torch(2, SILVER, 3)]);

let line: FakeLine;
let screen: Screen;
beforeEach(async () => {
  openStage();
  line = new FakeLine();
  BagModule.Ins.updateItemInfo([{ code: WOOD, num: 5 }, { code: SILVER, num: 2 }]); // biome-ignore format: a short table
  HangUpModule.Ins.challengeInfo = new ChallengeInfo_HangUpSystem_S2C();
  await show(HangupTorchView);
  screen = UIMgr.Ins.getView(HangupTorchView) as unknown as Screen;
  await clock.advance(200);
});
afterEach(async () => {
  UIMgr.Ins.closeAllViewAndPanel();
  await clock.advance(500);
  vi.restoreAllMocks();
});

/** Waiter of the last request, by which the tests answer it. */
const lastWaiter = () => line.sent.at(-1)![2].at(-1) as RequestWaiter;
const lightRequests = () => line.requests('UseTurret').map(([, message]) => message);
/** The server reports that this torch burns. */
function burn(code: number): void {
  const endDt = GameMgr.Ins.serverTime() + 3;
  HangUpModule.Ins.updateTurretInfo(Object.assign(new TurretInfo_HangUpSystem_S2C(), { code, endDt }));
}

/** Taps the button while another torch burns, and waits for the question. */
async function askToReplace(): Promise<void> {
  tap('btnUse');
  await vi.waitFor(async () => {
    await clock.advance(50);
    expect(UIMgr.Ins.getView(CommonTipsDialog)?.isInit).toBe(true);
  });
}

it('sends one request at a time, and asks the player before one torch replaces another', async () => {
  tap('btnUse');
  tap('btnUse');
  expect(lightRequests()).toEqual([{ code: 1, num: 1 }]);
  // The button works again after a failed request.
  lastWaiter().fail({ reason: 'timeout' });
  burn(1);
  expect([textOf('lb_cur_name'), textOf('lb_leftTime')]).toEqual(['torch 1', '00:00:03']);
  tap('btnUse');
  expect(lightRequests()).toHaveLength(2);
  lastWaiter().reply({});

  burn(2);
  await askToReplace();
  expect(lightRequests()).toHaveLength(2);
  tap('btn_confirm');
  expect(lightRequests()).toHaveLength(3);
  await clock.advance(4000);
  expect(textOf('lb_leftTime')).toBe('');
});

it('lights no torch whose items were spent while the player was asked', async () => {
  burn(2);
  await askToReplace();
  BagModule.Ins.addItem({ code: WOOD, num: -5 });
  tap('btn_confirm');
  await clock.advance(50);
  expect([lightRequests(), UIMgr.Ins.isOpen(ItemDetailView)]).toEqual([[], true]);
});

const buttonText = () => find('btnUse').find('label')!.getComponent(Label)!.string;

it('shows where to get the items for a torch if the player has too few', async () => {
  expect([screen.getSelectItemCode(), buttonText()]).toEqual([WOOD, '使 用']);
  expect(screen.getItem(SILVER)).toBeDefined();
  BagModule.Ins.addItem({ code: WOOD, num: -5 });
  await clock.advance(200);
  expect([screen.getSelectItemCode(), buttonText()]).toEqual([WOOD, '获 取']);
  tap('btnUse');
  await clock.advance(50);
  expect(UIMgr.Ins.isOpen(ItemDetailView)).toBe(true);
  expect(lightRequests()).toEqual([]);

  // If a shop sells the item, its offer opens instead.
  fillTable(ShopLO, [{ id: GOODS, type: 1, costs: { entites: [] } }]);
  Object.assign(ItemLO.get(WOOD)!, { goodsId: GOODS });
  vi.spyOn(ItemDataLoader, 'askShop').mockImplementation((_, done) => done([{ id: GOODS, grid: 1 }]));
  const open = vi.spyOn(UIMgr.Ins, 'open').mockReturnValue(undefined as never);
  tap('btnUse');
  const offer = expect.objectContaining({ id: GOODS, buyNum: 1, add10: true });
  expect(open).toHaveBeenCalledWith('ShopBuyNumView', UILayerType.View, offer);
});

it('opens again with the torch that was chosen last', async () => {
  tapAt(screen.getItem(SILVER)!.toWorld({ x: 0, y: 0 }));
  expect([screen.getSelectItemCode(), buttonText()]).toEqual([SILVER, '获 取']);
  UIMgr.Ins.close(HangupTorchView);
  await clock.advance(500);
  await show(HangupTorchView);
  expect([screen.getSelectItemCode(), buttonText()]).toEqual([SILVER, '获 取']);
});
