import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { use } from '#engine/prefab/build';
import { Node } from '#engine/scene/Node';
import { GameButton } from '#extension/game/GameButton';
import { BaseView } from '#framework/view/base/BaseView';
import { UIEventType, UILayerType } from '#framework/view/UIEnums';
import { ViewStackComponent } from '#framework/view/ViewStackComponent';
import { viewRef } from '#framework/view/viewRef';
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
    const heard = vi.fn();
    stack.getCurView()?.hearing.hear(stage.ui, UIEventType.Open, heard);
    stack.open(Two, 'c');
    expect([news(), stack.isOpen(Two)]).toEqual([['One rests'], true]);
    stage.ui.dispatchEvent(UIEventType.Open, 'any', UILayerType.View);
    expect(heard).not.toHaveBeenCalled();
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

  it('load their code when they are first wanted, and not for a screen that has gone', async () => {
    const ref = viewRef('One', async () => ({ One }));
    stack.open(ref, 'a');
    await stage.load();
    expect([news(), stack.isOpen(ref)]).toEqual([['One a', 'One listens'], true]);
    let arrive!: (module: { Two: typeof Two }) => void;
    stack.open(
      viewRef('Two', () => new Promise<{ Two: typeof Two }>((done) => (arrive = done))),
      'b',
    );
    stack.dispose();
    arrive({ Two });
    await stage.load();
    expect(news()).toEqual(['One rests']);
  });

  it('close with their screen, and come back with it', async () => {
    class Closing extends One {
      override onClose(): void {
        log.push('closed');
      }
    }
    stack.open(Closing, 'a');
    await stage.load();
    news();
    const page = stack.getCurView() as One;
    const seen = () => [news(), page.isFocus, page.root.active];
    stack.node.active = false;
    expect(seen()).toEqual([['Closing rests', 'closed'], false, false]);
    stack.node.active = true;
    stage.wait();
    expect(seen()).toEqual([['Closing listens'], true, true]);
    stack.node.active = false;
    news();
    // A screen that opens chooses its page by itself: that is filled first, as at every opening.
    stack.node.active = true;
    stack.open(Closing, 'b');
    stage.wait();
    expect(seen()).toEqual([['Closing b', 'Closing listens'], true, true]);
  });

  it('close their screen with their own close button', async () => {
    class Window extends BaseView {
      override skinName = 'window';
    }
    const button = { name: 'btn_close', size: [50, 50], parts: [use(GameButton)] } as const;
    Object.assign(stage.prefabs, {
      window: { size: [400, 400], children: [{ name: 'pages', parts: [use(ViewStackComponent)] }] },
      page: { size: [100, 100], children: [button] },
    });
    stage.ui.open(Window, UILayerType.View);
    await stage.load();
    stage.ui.getView(Window)?.getComponent('pages', ViewStackComponent)?.open(One);
    await stage.load();
    stage.tap(0, 0);
    expect(stage.ui.isOpen(Window)).toBe(false);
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
