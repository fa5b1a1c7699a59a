import { beforeEach, expect, it } from 'vitest';
import { HeroAttrItemComponent, type HeroAttrItemData } from '#component/attr/HeroAttrItemComponent';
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

function addRow(kind: typeof Label = Label): HeroAttrItemComponent {
  const node = scene.addChild(new Node('row'));
  const add = <T>(type: new () => T) => node.addChild(new Node()).addComponent(type as never) as T;
  return node.addComponent(HeroAttrItemComponent, {
    attrName: add(Label),
    attrValue: add(kind),
    addAttrValue: add(kind),
    iconSprite: add(GameSprite),
    backgroung: add(GameSprite),
  });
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
])('draws %o over another row', (data, icon, value, added) => {
  const row = addRow();
  row.data = { type: ATTACK, directIconSource: 'a', value: 500, addValue: 500, showBackgroung: true };
  row.data = { directNameTxt: 'strength', ...data };
  const { attrName, attrValue, addAttrValue, iconSprite, backgroung } = row;
  const shownIcon = iconSprite?.node.active ? iconSprite.source : '';
  expect([
    attrName?.string,
    shownIcon,
    attrValue?.string,
    addAttrValue?.string,
    backgroung?.node.active,
  ]).toEqual(['strength', icon, value, added, false]);
});

it('lets an animated value run from where it is told, with its texts around it', () => {
  const row = addRow(MathLabel);
  row.data = { type: ATTACK, value: 200_00, initValue: 100, valuePrefix: '+', directValueSuffix: '!' };
  const seen = [row.attrValue?.string];
  for (const dt of [0, 0.1, 1]) runFrame(dt);
  seen.push(row.attrValue?.string);
  row.data = { type: ATTACK, value: 25_000_000, formatValue: true };
  for (const dt of [0, 1]) runFrame(dt);
  expect([...seen, row.attrValue?.string]).toEqual(['+100!', '+200!', '25万']);
});
