import { expect, it, vi } from 'vitest';
import { settle } from '#engine/scene/frame';
import type { Node } from '#engine/scene/Node';
import { TextComponent } from '#engine/text/TextComponent';
import { GameSprite } from '#extension/game/GameSprite';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { ChatView } from '#module/chat/views';
import { CommonRewardView, ItemDetailView } from '#module/common/views';
import { HandBookHeroDetailView } from '#module/hand_book/views';
import { HeroModule } from '#module/hero/HeroModule';
import { EntityType } from '#proxy/proto/CommonProto';
import { seededRandom } from '../../server/seededRandom';
import { tapAt, touches } from '../common/view/stage';
import { newPlayers } from './newPlayers';
import { targets } from './targets';
import { WholeGame } from './WholeGame';

/** Codes of items: a box to choose from, and a material. */
const [BOX, HONEY] = [30000501, 30000001];

/**
 * Lists all that is drawn of a node, with its place and look. The lists' cells are sorted by their places, as lists use them
 * again in another order.
 */
function looksOf(node: Node, above = ''): string[] {
  if (!node.active || !node.drawn || !node.opacity) return [];
  const path = `${above}/${node.name}`;
  const { x, y } = node.toWorld();
  const { width, height, scaleX, scaleY, opacity, color } = node;
  const picture = node.getPicture()?.view;
  const numbers = [x, y, width, height, picture?.width ?? 0, picture?.height ?? 0].map(Math.round);
  const content = node.getComponent(TextComponent)?.string ?? node.getComponent(GameSprite)?.source ?? '';
  const look = [...numbers, scaleX.toFixed(2), scaleY.toFixed(2), opacity, color.rgb, content].join(' ');
  return [`${path} ${look}`, ...node.children.flatMap((child) => looksOf(child, path))].sort();
}

it('a screen that opens again with other data looks like a new one', async () => {
  vi.spyOn(console, 'warn').mockReturnValue();
  const game = await WholeGame.open(Date.UTC(2026, 0, 15, 4), seededRandom(1), () => {});
  newPlayers.owner(game.testPlayer.player);
  await game.login();
  await game.pass(5);
  const open = async (screen: string, data: unknown) => {
    UIMgr.Ins.open(screen, UILayerType.View, data);
    await game.pass(3);
    settle();
    const root = UIMgr.Ins.getView(screen)?.root;
    return root ? looksOf(root) : [];
  };
  const close = async () => {
    for (const { name } of UIMgr.Ins.place.covers) UIMgr.Ins.close(name);
    await game.pass(1);
  };
  const things = (...codes: number[]) =>
    EntityDataLoader.Ins.getRewardList(
      codes.map((code) => ({ type: EntityType.EEntityTypeItem, code, num: 5 })),
    );
  const [one, other] = HeroModule.Ins.heroList;
  const openings: readonly (readonly [screen: string, first: unknown, second: unknown])[] = [
    [ChatView.name, {}, {}],
    [HandBookHeroDetailView.name, { code: one.code }, { code: other.code }],
    [
      ItemDetailView.name,
      { data: things(BOX).entites[0], showAccess: true },
      { data: things(HONEY).entites[0] },
    ],
    [CommonRewardView.name, { entityList: things(BOX, HONEY) }, { entityList: things(HONEY) }],
  ];
  for (const [screen, first, second] of openings) {
    // The first time, pictures load only after the nodes have their sizes. Later they are there at once.
    await open(screen, second);
    await close();
    UIMgr.Ins.clearInstanceCacheStore();
    const fresh = await open(screen, second);
    await close();
    UIMgr.Ins.clearInstanceCacheStore();
    await open(screen, first);
    for (const { at, isList } of targets()) if (isList) touches.wheel(at, 300, 300);
    const tab = targets().findLast(({ kind }) => /tab/i.test(kind));
    if (tab) tapAt(tab.at);
    await close();
    expect(await open(screen, second), screen).toEqual(fresh);
    await close();
  }
  game.close();
});
