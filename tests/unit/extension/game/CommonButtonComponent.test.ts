import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { BTN_COLOR } from '#core/constant/ClientEnum';
import { runFrame } from '#engine/scene/frame';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { LabelOutline } from '#engine/text/LabelOutline';
import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { GameSprite } from '#extension/game/GameSprite';
import { FakeLoads } from './FakeLoads';

const scene = new Node('scene');
scene.becomeRoot();
beforeEach(() => {
  scene.destroyAllChildren();
  new FakeLoads();
});
afterEach(() => vi.restoreAllMocks());

function make(color = BTN_COLOR.NONE) {
  const node = scene.addChild(new Node());
  const parts = {
    spriteBg: node.addChild(new Node()).addComponent(GameSprite, { source: 'own/back' }),
    label: node.addChild(new Node()).addComponent(Label, { string: 'own' }),
    icon: node.addChild(new Node()).addComponent(GameSprite),
  };
  parts.label.node.color = '#123456';
  const button = node.addComponent(CommonButtonComponent);
  // Sets the colour before the parts, as prefabs do.
  Object.assign(button, { color }, parts);
  return { button, ...parts };
}

const { NONE, GREEN, YELLOW, GRAY, PURPLE, BLUE, RED } = BTN_COLOR;
const { SMALL_BROWN, SMALL_GREY, SMALL_GREEN, SMALL_RED } = BTN_COLOR;

describe('the common button', () => {
  it.each<[BTN_COLOR, string, string, string?]>([
    [GREEN, 'lv', '#301e1b'],
    [YELLOW, 'huangse', '#301e1b'],
    [GRAY, 'huise', '#301e1b'],
    [PURPLE, 'zise', '#301e1b'],
    [BLUE, 'lanse', '#301e1b'],
    [RED, 'hongse', '#301e1b'],
    [SMALL_BROWN, 'xiaoanniu', '#ffdfc2', '#291605'],
    [SMALL_GREY, 'xiaoanniuhui', '#bfb2a9', '#403731'],
    [SMALL_GREEN, 'xiaoanniulv', '#e4ffc8', '#05290d'],
    [SMALL_RED, 'xiaoanniuhong', '#fae0c5', '#291605'],
  ])('of colour %i has its own look from the start', (color, picture, text, outline) => {
    const { spriteBg, label } = make(color);
    runFrame(0);
    expect(spriteBg.source).toBe(`resources/ui/common/btn/common_btn_${picture}`);
    expect([label.node.color.hex, label.getComponent(LabelOutline)?.color.hex]).toEqual([text, outline]);
  });

  it('without a colour keeps the look of its prefab, and has no background once its colour is removed', () => {
    const { button, spriteBg, label } = make();
    runFrame(0);
    expect([spriteBg.source, label.node.color.hex]).toEqual(['own/back', '#123456']);
    button.btnColor = BLUE;
    button.isGrey = true;
    button.btnColor = NONE;
    expect([spriteBg.source, label.node.color.hex, button.grayEffect?.enabled]).toEqual([
      '',
      '#301e1b',
      false,
    ]);
  });

  it('updates only what its data contain, and always the label', () => {
    const { button, label, icon } = make(RED);
    button.setData({ icon: 'a/b', color: GREEN, label: '好' });
    expect([icon.source, button.color, button.string]).toEqual(['a/b', GREEN, '好']);
    button.setData({ color: NONE });
    expect([icon.source, button.color, label.string]).toEqual(['a/b', GREEN, '']);
    button.string = '再';
    button.setData(undefined);
    expect(label.string).toBe('再');
  });

  it('works without any of its parts', () => {
    const button = scene.addChild(new Node()).addComponent(CommonButtonComponent);
    button.setData({ icon: 'a', color: RED, label: 'b' });
    expect([button.color, button.string]).toEqual([RED, '']);
  });
});
