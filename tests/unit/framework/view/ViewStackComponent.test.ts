import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { Node } from '#engine/scene/Node';
import { BaseView } from '#framework/view/base/BaseView';
import { ViewStackComponent } from '#framework/view/ViewStackComponent';
import { Stage } from './Stage';

let stage: Stage;
let stack: ViewStackComponent;
let log: string[] = [];

class One extends BaseView<string | undefined> {
  override skinName = 'page';
  override updateView(data?: string): void {
    log.push(`${this.name} ${data}`);
  }
  override addEvents(): void {
    log.push(`${this.name} listens`);
  }
  override removeEvents(): void {
    log.push(`${this.name} rests`);
  }
}
class Two extends One {}

const news = () => log.splice(0);

beforeEach(() => {
  stage = new Stage({ page: { size: [100, 100] } });
  stack = stage.root.addChild(new Node('stack')).addComponent(ViewStackComponent);
  log = [];
});
afterEach(() => {
  stage.leave();
  vi.restoreAllMocks();
});

describe('pages', () => {
  it('show one at a time and listen only meanwhile', async () => {
    stack.open(One, 'a');
    await stage.load();
    stack.open(One, 'b');
    expect(news()).toEqual(['One a', 'One listens', 'One b']);
    stack.open(Two, 'c');
    expect([news(), stack.isOpen(Two)]).toEqual([['One rests'], true]);
    await stage.load();
    stack.open(One, 'd');
    expect(news()).toEqual(['Two c', 'Two listens', 'Two rests', 'One d', 'One listens']);
    expect([stack.getCurView()?.name, stack.node.children.map(({ active }) => active)]).toEqual([
      'One',
      [true, false],
    ]);
  });

  it('that load late show only when they are still wanted, with the newest data', async () => {
    stack.open(One, 'old');
    stack.open(Two, 'x');
    stack.open(One, 'new');
    await stage.load();
    expect([news(), stack.node.children.map(({ active }) => active)]).toEqual([
      ['One new', 'One listens'],
      [true, false],
    ]);
  });

  it('rest while their screen is away', async () => {
    stack.open(One, 'a');
    await stage.load();
    news();
    stack.node.active = false;
    expect([news(), stack.getCurView()?.isFocus]).toEqual([['One rests'], false]);
    stack.node.active = true;
    expect([news(), stack.getCurView()?.isFocus]).toEqual([['One listens'], true]);
  });

  it('go with their owner, loaded or not', async () => {
    stack.open(One, 'a');
    await stage.load();
    const { root } = stack.getCurView() as One;
    stack.open(Two, 'b');
    stack.node.destroy();
    await stage.load();
    expect([root.isValid, stage.assets[0].refCount, log.at(-1)]).toEqual([false, 0, 'One rests']);
  });
});
