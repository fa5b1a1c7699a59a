import { beforeEach, expect, it, vi } from 'vitest';
import { itemCell } from '#assets/component/itemCell';
import { BaseItem } from '#component/ui/item/BaseItem';
import { BaseItemRenderData } from '#component/ui/item/BaseItemRenderData';
import { TouchType } from '#engine/input/EventTouch';
import { buildNode } from '#engine/prefab/build';
import { runFrame } from '#engine/scene/frame';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import type { BaseEntityDataLoader } from '#framework/service/entity/BaseEntityDataLoader';
import { EntityActionType } from '#framework/service/entity/EntityTypes';
import { EntityType } from '#proxy/proto/CommonProto';
import { FakeLoads } from '../../extension/game/FakeLoads';

const scene = new Node('scene');
scene.becomeRoot();

/** An entity loader with this render data. */
function loader(shown: Partial<BaseItemRenderData>, type = EntityType.EEntityTypeItem) {
  const showDetails = vi.fn();
  const made = { type, showDetails, getItemRenderData: () => Object.assign(new BaseItemRenderData(), shown) };
  return made as unknown as BaseEntityDataLoader & { showDetails: typeof showDetails };
}

function addCell(): BaseItem {
  const node = scene.addChild(buildNode(itemCell('cell', { named: true })));
  return node.getComponent(BaseItem)!;
}

function textOf({ node }: BaseItem, name: string): string | undefined {
  const label = node.find(name);
  return label?.active ? label.getComponent(Label)?.string : undefined;
}

beforeEach(() => {
  scene.destroyAllChildren();
  new FakeLoads();
});

it.each([
  [{}, undefined],
  [{ num: 0 }, 'x0'],
  [{ num: 100 }, 'x100'],
  [{ num: -5 }, '-5'],
  [{ num: 123456 }, 'x12.34万'],
])('writes the count of %o as %s', (shown, text) => {
  const cell = addCell();
  cell.loader = loader(shown);
  expect(textOf(cell, 'num')).toBe(text);
  cell.isShowNumLabel = false;
  expect(textOf(cell, 'num')).toBeUndefined();
});

it('shows levels from 0 on, and a rune tier only on runes', () => {
  const cell = addCell();
  const levels = () => ['level', 'runeLevel'].map((name) => textOf(cell, name));
  cell.loader = loader({ level: 0, runeLevel: 2 });
  expect(levels()).toEqual(['0', undefined]);
  cell.loader = loader({ level: -1, runeLevel: 2 }, EntityType.EEntityTypeRune);
  expect(levels()).toEqual([undefined, 'Ⅱ']);
});

it('draws data that it got while hidden, and returns its row of stars to the pool when empty', () => {
  const cell = addCell();
  const stars = () => cell.node.find('heroStarBig');
  cell.node.active = false;
  cell.loader = loader({ name: 'lion', starInfo: { starLevel: 3 } });
  expect([textOf(cell, 'itemName'), stars()]).toEqual([undefined, undefined]);
  cell.node.active = true;
  runFrame(0.02);
  const row = stars();
  expect([textOf(cell, 'itemName'), row?.children.filter(({ active }) => active).length]).toEqual([
    'lion',
    3,
  ]);
  cell.loader = undefined;
  expect([textOf(cell, 'itemName'), stars()]).toEqual([undefined, undefined]);
  const other = addCell();
  other.loader = loader({ starInfo: { starLevel: 6 } });
  expect(other.node.find('heroStarBig')).toBe(row);
});

it('keeps a text that a screen writes on its parts afterwards', () => {
  const cell = addCell();
  cell.node.active = false;
  cell.loader = loader({ num: 5 });
  cell.node.active = true;
  cell.ui.num.string = '3/5';
  runFrame(0.02);
  expect(textOf(cell, 'num')).toBe('3/5');
});

it('stays empty where its entity cannot be drawn', () => {
  const error = vi.spyOn(console, 'error').mockImplementation(() => {});
  const cell = addCell();
  cell.loader = loader({ num: 3 });
  const broken = loader({});
  broken.getItemRenderData = () => {
    throw new Error('no row');
  };
  cell.loader = broken;
  expect([textOf(cell, 'num'), cell.ui.frame.source, error.mock.calls.length]).toEqual([undefined, '', 1]);
  error.mockRestore();
});

it('opens the details on a tap only when touches are enabled', () => {
  const cell = addCell();
  const shown = loader({});
  cell.loader = shown;
  cell.node.setPosition(30, 40);
  cell.node.emit(TouchType.TOUCH_END);
  expect(shown.showDetails).not.toHaveBeenCalled();
  cell.touchEnable = true;
  cell.actionType = EntityActionType.Detial_Reward;
  cell.node.emit(TouchType.TOUCH_END);
  expect(shown.showDetails.mock.calls).toEqual([[2, { x: 30, y: 40, z: 120, w: 120 }]]);
});
