import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { GrayEffect } from '#engine/effects/GrayEffect';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { ProgressBar } from '#engine/ui/ProgressBar';
import { GameSprite } from '#extension/game/GameSprite';
import type { ItemBag } from '#framework/view/list/itemBag';
import {
  ListItemRenderComponent,
  ListItemRenderComponentHandler,
} from '#framework/view/list/ListItemRenderComponent';
import { LogMgr } from '#runtime/LogMgr';
import { FakeLoads } from '#tests/unit/extension/game/FakeLoads';

class HeroCell extends ListItemRenderComponent<{ name: string; level: number } | undefined> {
  title(): ItemBag | undefined {
    return this.data && { string: this.data.name, color: '#ff0000' };
  }
  face(): ItemBag {
    return { source: `face/${this.data?.name}`, setGrey: !this.data?.level };
  }
  bar(): ItemBag {
    return { progress: (this.data?.level ?? 0) / 10, active: this.data !== undefined };
  }
  inner(): ItemBag {
    return { data: { name: 'inner', level: 1 } };
  }
}

let cell: HeroCell;
/** Adds a child that shows the result of a method of the cell. */
const part = (attachData: string) => {
  const node = cell.node.addChild(new Node());
  node.addComponent(ListItemRenderComponentHandler, { attachData });
  return node;
};

beforeEach(() => {
  new FakeLoads();
  cell = new Node().addComponent(HeroCell);
});
afterEach(() => vi.restoreAllMocks());

describe('a data-bound cell', () => {
  it('applies the results of its methods to the children that name them', () => {
    const title = part('title').addComponent(Label);
    const face = part('face').addComponent(GameSprite);
    const bar = part('bar').addComponent(ProgressBar);
    const inner = part('inner').addComponent(HeroCell);
    cell.data = { name: 'lion', level: 5 };
    expect([title.string, title.node.color.hex, face.source, bar.progress]).toEqual([
      'lion',
      '#ff0000',
      'face/lion',
      0.5,
    ]);
    expect([inner.data?.name, face.getComponent(GrayEffect)]).toEqual(['inner', undefined]);
    cell.data = undefined;
    // A method that returns undefined leaves its child unchanged.
    expect([title.string, bar.node.active, face.getComponent(GrayEffect)?.enabled]).toEqual([
      'lion',
      false,
      true,
    ]);
  });

  it('logs which method is missing', () => {
    const warning = vi.spyOn(LogMgr, 'logWarning').mockImplementation(() => {});
    part('mistyped');
    cell.data = { name: 'a', level: 1 };
    expect(warning.mock.calls[0]?.[0]).toContain('HeroCell has no method "mistyped"');
  });
});
