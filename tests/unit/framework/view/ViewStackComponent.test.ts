import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { use } from '#engine/prefab/build';
import { Node } from '#engine/scene/Node';
import { GameButton } from '#extension/game/GameButton';
import { GameSprite } from '#extension/game/GameSprite';
import { ResourceManager } from '#extension/resources/ResourceManager';
import { BaseView } from '#framework/view/base/BaseView';
import { UIEventType, UILayerType } from '#framework/view/UIEnums';
import { ViewStackComponent } from '#framework/view/ViewStackComponent';
import { viewRef } from '#framework/view/viewRef';
import { clock } from '#runtime/Clock';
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

const takeLog = () => log.splice(0);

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
  it('show one at a time, and listen to events only while they show', async () => {
    stack.open(One, 'a');
    await stage.load();
    stack.open(One, 'b');
    expect(takeLog()).toEqual(['One a', 'One listens', 'One b']);
    const heard = vi.fn();
    stack.getCurView()?.hearing.hear(stage.ui, UIEventType.Open, heard);
    stack.open(Two, 'c');
    expect([takeLog(), stack.isOpen(Two)]).toEqual([['One rests'], true]);
    stage.ui.dispatchEvent(UIEventType.Open, 'any', UILayerType.View);
    expect(heard).not.toHaveBeenCalled();
    await stage.load();
    stack.open(One, 'd');
    expect(takeLog()).toEqual(['Two c', 'Two listens', 'Two rests', 'One d', 'One listens']);
    expect([stack.getCurView()?.name, stack.node.children.map(({ active }) => active)]).toEqual([
      'One',
      [true, false],
    ]);
  });

  it.each(['arrives', 'stalls'])(
    'that a screen shows first load with it, but don’t keep it closed: the load %s',
    async (end) => {
      let arrive = () => {};
      let giveUp = () => {};
      vi.spyOn(clock, 'after').mockImplementation((_seconds, done) => {
        giveUp = done;
        return 1;
      });
      const page = viewRef('One', async () => {
        await new Promise<void>((done) => {
          arrive = done;
        });
        return { One };
      });
      const screen = viewRef(
        'Two',
        async () => ({ Two }),
        () => page,
      );
      stage.ui.open(screen, UILayerType.View);
      await stage.load();
      expect(takeLog()).toEqual([]);
      if (end === 'arrives') arrive();
      else giveUp();
      await stage.load();
      expect(takeLog()).toEqual(['Two undefined', 'Two listens']);
    },
  );

  it('that load late show only if they are still requested, with the newest data', async () => {
    stack.open(One, 'old');
    stack.open(Two, 'x');
    stack.open(One, 'new');
    await stage.load();
    expect([takeLog(), stack.node.children.map(({ active }) => active)]).toEqual([
      ['One new', 'One listens'],
      [true, false],
    ]);
  });

  it('load their code when they are first requested, and open no more if their screen has closed', async () => {
    const ref = viewRef('One', async () => ({ One }));
    stack.open(ref, 'a');
    await stage.load();
    expect([takeLog(), stack.isOpen(ref)]).toEqual([['One a', 'One listens'], true]);
    let arrive!: (module: { Two: typeof Two }) => void;
    stack.open(
      viewRef('Two', () => new Promise<{ Two: typeof Two }>((done) => (arrive = done))),
      'b',
    );
    stack.dispose();
    arrive({ Two });
    await stage.load();
    expect(takeLog()).toEqual(['One rests']);
  });

  it('show at once, as their area is empty until then, and not only with their pictures', async () => {
    stage.prefabs.page = { size: [100, 100], parts: [use(GameSprite, { source: 'ui/backdrop' })] };
    vi.spyOn(ResourceManager.sInstance, 'loadSpriteFrame').mockReturnValue(1);
    stack.open(One, 'a');
    await stage.load();
    expect(takeLog()).toEqual(['One a', 'One listens']);
  });

  it('that could not be loaded are loaded again when they are next requested', async () => {
    const { page } = stage.prefabs;
    delete stage.prefabs.page;
    vi.spyOn(stack, 'logError').mockImplementation(() => {});
    stack.open(One, 'a');
    await stage.load();
    stage.prefabs.page = page;
    stack.open(One, 'b');
    await stage.load();
    expect([takeLog(), stack.node.children.length]).toEqual([['One b', 'One listens'], 1]);
  });

  it('close with their screen, and open with it again', async () => {
    class Closing extends One {
      override onClose(): void {
        log.push('closed');
      }
    }
    stack.open(Closing, 'a');
    await stage.load();
    takeLog();
    const page = stack.getCurView() as One;
    const seen = () => [takeLog(), page.isFocus, page.root.active];
    stack.node.active = false;
    expect(seen()).toEqual([['Closing rests', 'closed'], false, false]);
    stack.node.active = true;
    stage.wait();
    expect(seen()).toEqual([['Closing listens'], true, true]);
    stack.node.active = false;
    takeLog();
    // If the opening screen selects the page itself, the page is updated before it listens, as always.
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

  it('are destroyed with their owner, loaded or not', async () => {
    stack.open(One, 'a');
    await stage.load();
    const { root } = stack.getCurView() as One;
    stack.open(Two, 'b');
    stack.node.destroy();
    await stage.load();
    expect([root.isValid, stage.assets[0].refCount, log.at(-1)]).toEqual([false, 0, 'One rests']);
  });
});
