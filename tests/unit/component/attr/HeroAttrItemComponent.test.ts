import { beforeEach, expect, it } from 'vitest';
import { HeroAttrItemComponent, type HeroAttrItemData } from '#component/attr/HeroAttrItemComponent';
import { buildNode, type NodeSpec, use } from '#engine/prefab/build';
import type { ComponentClass } from '#engine/scene/Component';
import { runFrame } from '#engine/scene/frame';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { GameSprite } from '#extension/game/GameSprite';
import { MathLabel } from '#framework/view/text/MathLabel';
import { FakeLoads } from '../../extension/game/FakeLoads';

const scene = new Node('scene');
scene.becomeRoot();
const ATTACK = 1;
const ATTACK_RATE = 501;

function addRow(kind: typeof Label = Label) {
  const part = (name: string, type: ComponentClass): NodeSpec => ({ name, parts: [use(type)] });
  const node = scene.addChild(
    buildNode({
      name: 'row',
      parts: [use(HeroAttrItemComponent)],
      children: [
        part('attrName', Label),
        part('attrValue', kind),
        part('attrAdded', kind),
        part('attrIcon', GameSprite),
        part('attrBack', GameSprite),
      ],
    }),
  );
  const find = (name: string) => node.find(name) as Node;
  return {
    find,
    row: node.getComponent(HeroAttrItemComponent) as HeroAttrItemComponent,
    textOf: (name: string) => find(name).getComponent(Label)?.string,
  };
}

beforeEach(() => void new FakeLoads());

it.each<[HeroAttrItemData, icon: string, value: string, added: string]>([
  [{ type: ATTACK, directIconSource: 'b', value: 0, valuePrefix: '+' }, 'b', '+0', ''],
  [
    { type: ATTACK_RATE, directIconSource: 'b', value: 1250, addValue: 250, addValuePrefix: '+' },
    'b',
    '12%',
    '+2%',
  ],
  [{ type: ATTACK, showAttrIcon: false, directValue: 'max' }, '', 'max', ''],
  [{}, 'a', '', ''],
])('draws %o in a row that showed other data before', (data, icon, value, added) => {
  const { row, find, textOf } = addRow();
  row.data = { type: ATTACK, directIconSource: 'a', value: 500, addValue: 500, showBackgroung: true };
  row.data = { directNameTxt: 'strength', ...data };
  const shownIcon = find('attrIcon').active ? find('attrIcon').getComponent(GameSprite)?.source : '';
  expect([
    textOf('attrName'),
    shownIcon,
    textOf('attrValue'),
    textOf('attrAdded'),
    find('attrBack').active,
  ]).toEqual(['strength', icon, value, added, false]);
});

it('counts an animated value up from its initial value, with prefix and suffix', () => {
  const { row, textOf } = addRow(MathLabel);
  row.data = { type: ATTACK, value: 200_00, initValue: 100, valuePrefix: '+', directValueSuffix: '!' };
  const seen = [textOf('attrValue')];
  for (const dt of [0, 0.1, 1]) runFrame(dt);
  seen.push(textOf('attrValue'));
  row.data = { type: ATTACK, value: 25_000_000, formatValue: true };
  for (const dt of [0, 1]) runFrame(dt);
  expect([...seen, textOf('attrValue')]).toEqual(['+100!', '+200!', '25万']);
});
