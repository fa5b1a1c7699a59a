import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { playerHead } from '#assets/component/playerHead';
import { avatarPicture } from '#component/player/avatarPicture';
import { type PlayerHeadData, PlayerHeadDataComponent } from '#component/player/PlayerHeadDataComponent';
import { ConstLO } from '#config/table/ConstLO';
import { proofs } from '#core/agent/proofs';
import { TouchType } from '#engine/input/EventTouch';
import { TouchDispatcher } from '#engine/input/TouchDispatcher';
import { buildNode } from '#engine/prefab/build';
import { runFrame } from '#engine/scene/frame';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { AudioMgr } from '#extension/audio/AudioMgr';
import { GameSprite } from '#extension/game/GameSprite';
import { UIMgr } from '#framework/view/UIMgr';
import '#module/player/index';
import { PlayerModule, PlayerModuleEventType } from '#module/player/PlayerModule';
import type { PublicPlayerInfo_PlayerInfo_S2C } from '#proxy/proto/PlayerInfoProto';
import { FakeLoads } from '../../extension/game/FakeLoads';

const scene = new Node('scene');
scene.becomeRoot();
const touches = new TouchDispatcher(() => scene);
let head: PlayerHeadDataComponent;
let asked: unknown[];
let opened: unknown[];

beforeEach(() => {
  new FakeLoads();
  [asked, opened] = [[], []];
  vi.spyOn(AudioMgr.Ins, 'playSound').mockReturnValue(undefined as never);
  vi.spyOn(PlayerModule.Ins, 'playerInfo', 'get').mockReturnValue({ playerId: 7, exp: 30 } as never);
  vi.spyOn(PlayerModule.Ins, 'getPublicPlayerData').mockImplementation((id) => void asked.push(id) as never);
  vi.spyOn(UIMgr.Ins, 'open').mockImplementation((name) => void opened.push(name) as never);
  head = scene.addChild(buildNode(playerHead())).getComponent(PlayerHeadDataComponent)!;
});
afterEach(() => {
  scene.destroyAllChildren();
  vi.restoreAllMocks();
});

const look = () => {
  runFrame(0);
  const picture = head.node.find('headPicture')!.getComponent(GameSprite)!.source;
  return [picture, head.node.find('headLevel')!.getComponent(Label)!.string];
};
const arrive = (card: object) =>
  PlayerModule.Ins.dispatchEvent(
    PlayerModuleEventType.onPublicPlayerInfoR,
    card as PublicPlayerInfo_PlayerInfo_S2C,
  );

it('requests the card of a player known by id only, and draws when the card arrives', () => {
  const data: PlayerHeadData = { playerId: 9 };
  head.data = data;
  expect([asked, look()]).toEqual([[9], ['', '']]);
  arrive({ baseInfo: { playerId: 8, level: 1, avatar: 'fox' } });
  arrive({ heroList: [] });
  expect(look()).toEqual(['', '']);
  arrive({ baseInfo: { playerId: 9, level: 12, avatar: 'lion' }, heroList: [] });
  expect(look()).toEqual(['shuzhi/lion', '12']);
  expect(data.baseInfo).toMatchObject({ level: 12 });
  // The picture stays for the same player, and goes for another one or for none.
  for (const next of [{ playerId: 8 }, undefined]) {
    head.data = data;
    head.data = { playerId: 9 };
    expect(look()).toEqual(['shuzhi/lion', '12']);
    head.data = next;
    expect(look()).toEqual(['', '']);
  }
});

it.each([
  ['lion', [], 'shuzhi/lion'],
  ['', [], 'shuzhi/fox'],
  ['https://a.test/me.png', [], 'shuzhi/fox'],
  ['https://a.test/me.png', ['a.test'], 'https://a.test/me.png'],
  ['https://b.test/a.test', ['a.test'], 'shuzhi/fox'],
  ['https://a.test@b.test/', ['a.test'], 'shuzhi/fox'],
  ['data:image/svg+xml,https://a.test', [], 'shuzhi/fox'],
])('shows the picture "%s" where the hosts are %j as "%s"', (avatar, hosts, expected) => {
  vi.spyOn(ConstLO, 'get').mockReturnValue({ constValue: '["fox"]' } as ConstLO);
  proofs.avatarHosts = hosts;
  expect(avatarPicture(avatar)).toBe(expected);
  proofs.avatarHosts = [];
});

it.each<[string, PlayerHeadData, unknown[]]>([
  ['another player', { baseInfo: { playerId: 9 } as never }, ['OtherPlayerInfoPanel']],
  ['the logged-in player', { baseInfo: { playerId: 7 } as never }, ['PlayerInfoPanel']],
  [
    'a player for whom the screen has a callback',
    { playerId: 9, useAutoCB: () => opened.push('own') },
    ['own'],
  ],
])(
  'a tap on the head of %s opens what belongs to it; switched off, the cell below gets it',
  (_, data, expected) => {
    const tap = () => {
      touches.begin(1, { x: 0, y: 0 });
      touches.end(1, { x: 0, y: 0 });
    };
    head.data = data;
    runFrame(0);
    tap();
    head.clickHead = false;
    const onCell = () => opened.push('cell');
    scene.on(TouchType.TOUCH_END, onCell);
    tap();
    scene.off(TouchType.TOUCH_END, onCell);
    expect(opened).toEqual([...expected, 'cell']);
  },
);

it('shows six places for heroes, and leaves the shared card unchanged', () => {
  const heroes = [1, 0, 2, 3, 4, 5, 6, 7].map((code) => ({ code, uuid: `h${code}` }));
  head.data = { baseInfo: { playerId: 9 } as never, heroList: heroes as never };
  expect(head.heros()?.dataProvider).toMatchObject(
    [1, 2, 3, 4, 5, 6].map((code) => ({ vo: { code, uuid: '' }, chosen: false })),
  );
  expect(heroes[0].uuid).toBe('h1');
});
