import { expect, it } from 'vitest';
import { upgradeRow } from '#assets/component/attrRow';
import { attrLine, changeLine } from '#assets/component/lines';
import { HeroUpgradeAttrItem } from '#component/attr/HeroUpgradeAttrItem';
import { SimpleAttrComponent } from '#component/attr/SimpleAttrComponent';
import { SimpleLabelItemRenderComponent } from '#component/attr/SimpleLabelItemRenderComponent';
import { buildNode, type NodeSpec } from '#engine/prefab/build';
import type { ComponentClass } from '#engine/scene/Component';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import type { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { FakeLoads } from '../../extension/game/FakeLoads';

const scene = new Node('scene');
scene.becomeRoot();
const SPEED = 4;

/** The numbers that a line shows for each record in turn, with → for a visible arrow. */
function readings(
  spec: NodeSpec,
  type: ComponentClass<BaseItemRender>,
  records: readonly object[],
): string[] {
  new FakeLoads();
  const node = scene.addChild(buildNode(spec));
  const row = node.getComponent(type) as BaseItemRender;
  return records.map((record) => {
    row.data = record;
    row.dataChanged();
    const texts = node.children
      .filter(({ active, name }) => active && !/[nN]ame/.test(name))
      .map((part) => (part.name === 'arrow' ? '→' : (part.getComponent(Label)?.string ?? '')));
    return texts.filter(Boolean).sort().join(' ');
  });
}

it.each<[string, NodeSpec, ComponentClass<BaseItemRender>, object, object]>([
  [
    'an upgrade',
    upgradeRow('row'),
    HeroUpgradeAttrItem,
    { name: '', leftAttr: 90, rightAttr: 90 },
    { name: '', leftAttr: 90, rightAttr: 95 },
  ],
  [
    'an attribute',
    attrLine('row'),
    SimpleAttrComponent,
    { type: SPEED, value: 9000, nextValue: 9000, arrow: 'kit/arrow_next' },
    { type: SPEED, value: 9000, nextValue: 9500, arrow: 'kit/arrow_next' },
  ],
  [
    'a line of text',
    changeLine('row'),
    SimpleLabelItemRenderComponent,
    { name: '', curValue: 90, nextValue: 90 },
    { name: '', curValue: 90, nextValue: 95 },
  ],
])('an unchanged value is shown once, without an arrow: %s', (_, spec, type, same, other) => {
  const [before, changed, after] = readings(spec, type, [same, other, same]);
  expect([before, after]).toEqual(['90', '90']);
  expect(changed).toMatch(/^90 95( →)?$/);
});
