import { expect, it } from 'vitest';
import {
  type SelectFilterItemData,
  SelectFilterItemDataComponent,
} from '#component/ui/tabbar/SelectFilterItemDataComponent';
import { GrayEffect } from '#engine/effects/GrayEffect';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { GameSpine } from '#extension/game/GameSpine';
import { GameSprite } from '#extension/game/GameSprite';
import { ListItemRenderComponentHandler } from '#framework/view/list/ListItemRenderComponent';
import { FakeLoads } from '../../extension/game/FakeLoads';

it('shows nothing of the record that the cell held before', () => {
  new FakeLoads();
  const scene = new Node('scene');
  scene.becomeRoot();
  const root = scene.addChild(new Node('cell'));
  const add = (attachData: string) => {
    const node = root.addChild(new Node(attachData));
    node.addComponent(ListItemRenderComponentHandler, { attachData });
    return node;
  };
  const [icon, mark] = ['icon', 'chosenImg'].map((name) => add(name).addComponent(GameSprite));
  const text = add('text').addComponent(Label);
  const grey = add('setGrey');
  const sp_effect = root.addChild(new Node()).addComponent(GameSpine);
  const cell = root.addComponent(SelectFilterItemDataComponent, { sp_effect });
  const show = (data: SelectFilterItemData) => {
    cell.data = data;
    const isGrey = grey.getComponent(GrayEffect)?.enabled ?? false;
    const effect = sp_effect.enabled && [sp_effect.source, sp_effect.action];
    return [icon.source, mark.node.active && mark.source, text.string, isGrey, effect];
  };
  const full = { iconSource: 'a', choseSource: 'b', text: 'c', setGrey: true, effect: 'x/y/glow' };
  expect(show({ ...full, chosen: true })).toEqual(['a', 'b', 'c', true, ['x/y/glow', 'glow']]);
  expect(show({ choseSource: 'b' })).toEqual(['', false, '', false, false]);
});
