import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { use } from '#engine/prefab/build';
import { frame } from '#engine/scene/frame';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { BtnEventType, GameButton } from '#extension/game/GameButton';
import { BasePanel } from '#framework/view/base/BasePanel';
import { BaseView } from '#framework/view/base/BaseView';
import { LayerMgrBaseComponent, type LayerNews } from '#framework/view/layer/LayerMgrBaseComponent';
import { ExclusiveGroup, UIEventType, UILayerType } from '#framework/view/UIEnums';
import { viewRef } from '#framework/view/viewRef';
import { LogMgr } from '#runtime/LogMgr';
import { Stage } from './Stage';

const { View, Menu, Tooltip, FullScreen } = UILayerType;
let stage: Stage;
let log: string[] = [];
/** What a view does within one of its hooks, by "view hook". */
let acts: Record<string, () => void> = {};

type Data = string | undefined;
type ViewType = new () => BaseView<Data>;

class A extends BaseView<Data> {
  override skinName = 'any';
}
class B extends A {}
class C extends A {}
class Opaque extends A {
  override isOpaque = true;
}
class Panel extends BasePanel<Data> {
  override skinName = 'any';
}

/** What the hooks of a view are called in the log; the focus has two names. */
const hooks = {
  init: 'init',
  initRunData: 'initRunData',
  updateView: 'updateView',
  addEvents: 'addEvents',
  removeEvents: 'removeEvents',
  onOpenAnimationCompleted: 'animated',
  onClose: 'onClose',
  onFocusUpdate: '',
};
for (const type of [A, Panel]) {
  for (const [hook, title] of Object.entries(hooks)) {
    const base = Reflect.get(type.prototype, hook) as (...values: unknown[]) => void;
    Reflect.set(type.prototype, hook, function (this: BaseView<Data>, ...values: unknown[]) {
      base.apply(this, values);
      const told = `${this.name} ${title || (this.isFocus ? 'in front' : 'covered')}`;
      log.push(typeof values[0] === 'string' ? `${told} ${values[0]}` : told);
      acts[told]?.();
    });
  }
}

/** Hears what the manager tells a layer. */
class LayerEar extends LayerMgrBaseComponent {
  private note(what: string, [name]: LayerNews): void {
    log.push(`layer: ${name} ${what}`);
  }
  override onViewOpen(_: unknown, news: LayerNews): void {
    this.note('opens', news);
  }
  override onViewLoadDone(_: unknown, news: LayerNews): void {
    this.note('has loaded', news);
  }
  override onViewOpenDone(_: unknown, news: LayerNews): void {
    this.note('is there', news);
  }
  override onViewCloseAnimationStart(_: unknown, news: LayerNews): void {
    this.note('goes', news);
  }
  override onViewCloseDone(_: unknown, news: LayerNews): void {
    this.note('has gone', news);
  }
}

const news = () => log.splice(0);
const only = (...words: string[]) => news().filter((line) => words.some((word) => line.endsWith(word)));
const opened = () => [A, B, C, Opaque, Panel].filter((view) => stage.ui.isOpen(view)).map(({ name }) => name);

async function open(view: ViewType, layer = View, data?: string): Promise<void> {
  stage.ui.open(view, layer, data);
  await stage.load();
}

beforeEach(() => {
  stage = new Stage({ any: { name: 'any', size: [400, 400], children: [{ name: 'part', size: [50, 50] }] } });
  log = [];
  acts = {};
  for (const event of [
    UIEventType.Open,
    UIEventType.OpenAnimationDone,
    UIEventType.StartCloseAnimation,
    UIEventType.Close,
  ]) {
    stage.ui.addListener(event, (_, [name]) => {
      const told = `${name} ${UIEventType[event]}`;
      log.push(`→ ${told}`);
      acts[told]?.();
    });
  }
});
afterEach(() => {
  stage.leave();
  vi.restoreAllMocks();
});

describe('opening', () => {
  it('runs its steps in order, the end never inside the call', async () => {
    stage.ui.addLayerComponent(FullScreen, LayerEar);
    stage.ui.open(A, View, 'x');
    expect([news(), stage.ui.isOpen('A'), stage.ui.getView(A)]).toEqual([
      ['layer: A opens'],
      true,
      undefined,
    ]);
    await stage.load();
    const opening = ['A initRunData x', 'A updateView x', 'A addEvents', 'A in front', '→ A Open'];
    expect(news()).toEqual(['A init', 'layer: A has loaded', ...opening]);
    stage.wait();
    expect(news()).toEqual(['A animated', '→ A OpenAnimationDone', 'layer: A is there']);
    stage.ui.close(A);
    expect(news()).toEqual([
      'A removeEvents',
      '→ A StartCloseAnimation',
      'layer: A goes',
      'A covered',
      'A onClose',
      'layer: A has gone',
      '→ A Close',
    ]);
    stage.ui.open(A, Menu, 'y');
    expect(news().slice(1, 3)).toEqual(['layer: A has loaded', 'A initRunData y']);
    expect(stage.ui.getLayer(Menu)?.children).toEqual([stage.ui.getView(A)?.root]);
  });

  it('fills a view that is open again and brings it to the front, without a second instance', async () => {
    await open(A);
    await open(B);
    stage.wait();
    const view = stage.ui.getView(A);
    news();
    stage.ui.open(A, View, 'new');
    stage.wait();
    expect(news()).toEqual([
      'A initRunData new',
      'A updateView new',
      '→ A Open',
      'A animated',
      '→ A OpenAnimationDone',
    ]);
    expect([stage.ui.getTopView(View), stage.ui.getView(A)]).toEqual([view, view]);
  });

  it('takes the newest data when it is asked again while it loads', async () => {
    stage.ui.open(A, View, 'old');
    stage.ui.open(A, View, 'new');
    await stage.load();
    expect(only('old', 'new')).toEqual(['A initRunData new', 'A updateView new']);
  });

  it('stacks views in the order of their calls, whichever has loaded first', async () => {
    await open(C);
    stage.ui.close(C);
    stage.ui.open(Panel, View);
    stage.ui.open(C, View);
    await stage.load();
    const panel = stage.ui.getView(Panel) as Panel;
    expect(stage.ui.getLayer(View)?.children).toEqual([panel.masker, panel.root, stage.ui.getView(C)?.root]);
    expect(stage.ui.getTopView(View)?.name).toBe('C');
  });

  it('by reference loads the code first, and a name finds it too', async () => {
    viewRef('B', async () => ({ B }));
    stage.ui.open('B', View, 'x');
    await stage.load();
    expect([stage.ui.isOpen(B), stage.ui.getView('B')?.name]).toEqual([true, 'B']);
  });

  it.each<[string, () => void]>([
    ['a prefab that is missing', () => stage.ui.open(A, View)],
    ['a name that nobody bears', () => stage.ui.open('Nobody', View)],
  ])('ends with a log line for %s', async (_title, act) => {
    const error = vi.spyOn(LogMgr, 'logError').mockImplementation(() => {});
    delete stage.prefabs.any;
    act();
    await stage.load();
    expect(error).toHaveBeenCalledTimes(1);
    expect([news(), opened()]).toEqual([[expect.stringMatching(/→ (A|Nobody) Close/)], []]);
  });

  it('goes on when a hook fails', async () => {
    const error = vi.spyOn(LogMgr, 'logError').mockImplementation(() => {});
    acts['A initRunData'] = () => {
      throw new Error('broken');
    };
    await open(A);
    expect([error.mock.calls[0][0], news().at(-1)]).toEqual([
      expect.stringContaining('A failed'),
      '→ A Open',
    ]);
  });

  it('says which parts the prefab lacks', async () => {
    const error = vi.spyOn(LogMgr, 'logError').mockImplementation(() => {});
    class Needy extends A {
      ui = this.parts({ part: Label, other: Node });
    }
    await open(Needy);
    const text = error.mock.calls[0][0];
    expect(text).toContain('part: the node has no Label');
    expect(text).toContain('other: no such node');
  });
});

describe('closing', () => {
  it('during the load ends the opening, also when it is opened again meanwhile', async () => {
    stage.ui.open(A, View, 'first');
    stage.ui.close(A);
    expect(news()).toEqual(['→ A Close']);
    stage.ui.open(A, View, 'second');
    await stage.load();
    expect(only('init', 'first', 'second')).toEqual([
      'A init',
      'A initRunData second',
      'A updateView second',
    ]);
    expect(stage.ui.getLayer(View)?.childrenCount).toBe(1);
  });

  it.each(['A init', 'A initRunData', 'A updateView', 'A addEvents', 'A in front', 'A Open', 'A animated'])(
    'inside "%s" ends the sequence there',
    async (hook) => {
      acts[hook] = () => stage.ui.close(A);
      await open(A);
      stage.wait();
      const lines = news();
      const place = lines.findIndex((line) => line.endsWith(hook));
      expect(lines.slice(place + 1)).toEqual([
        'A removeEvents',
        '→ A StartCloseAnimation',
        ...(lines.slice(0, place + 1).includes('A in front') ? ['A covered'] : []),
        'A onClose',
        '→ A Close',
      ]);
      expect([opened(), stage.ui.getLayer(View)?.childrenCount]).toEqual([[], 0]);
    },
  );

  it.each(['A removeEvents', 'A StartCloseAnimation', 'A onClose', 'A Close'])(
    'may be answered in "%s" by opening it again',
    async (hook) => {
      await open(A);
      stage.wait();
      acts[hook] = () => {
        acts = {};
        stage.ui.open(A, View, 'again');
      };
      stage.ui.close(A);
      stage.wait(0.5);
      expect([opened(), stage.ui.getLayer(View)?.childrenCount]).toEqual([['A'], 1]);
      expect(stage.ui.getView(A)?.isFocus).toBe(true);
      expect(only('OpenAnimationDone')).toHaveLength(2);
    },
  );

  it('of a panel plays its animation, and lets no touch through meanwhile', async () => {
    await open(A);
    const behind = vi.fn();
    stage.ui.getView(A)?.root.on('touch-end', behind);
    await open(Panel);
    stage.wait(0.3);
    news();
    stage.ui.close(Panel);
    expect([news().at(-1), opened()]).toEqual(['Panel covered', ['A']]);
    stage.tap(0, 0);
    stage.wait(0.2);
    expect([news(), behind.mock.calls.length]).toEqual([['Panel onClose', '→ Panel Close'], 0]);
    stage.tap(0, 0);
    expect(behind).toHaveBeenCalledTimes(1);
    stage.ui.open(Panel, View);
    stage.ui.close(Panel, false);
    expect(news().at(-1)).toBe('→ Panel Close');
  });

  it('by its close button needs no code, and spares a screen that has its own', async () => {
    const button = { name: 'btn_close', size: [50, 50], parts: [use(GameButton)] } as const;
    stage.prefabs.any = { size: [400, 400], children: [button] };
    const act = vi.fn();
    const tapped = () => stage.ui.getView(B)?.getComponent('btn_close', GameButton);
    acts['B addEvents'] = () => tapped()?.addListener(BtnEventType.OnTouchTap, act, act);
    acts['B removeEvents'] = () => tapped()?.removeListener(BtnEventType.OnTouchTap, act, act);
    await open(A);
    await open(B);
    stage.tap(0, 0);
    expect([opened(), act.mock.calls.length]).toEqual([['A', 'B'], 1]);
    stage.ui.close(B);
    stage.tap(0, 0);
    expect(opened()).toEqual([]);
  });

  it('does nothing for a view that is not open', () => {
    stage.ui.close(A);
    expect(news()).toEqual([]);
  });

  it('in bulk spares exempt views, other layers, and opens nothing that waits', async () => {
    stage.ui.addMutuallyExclusive(ExclusiveGroup.Group1, [A, B], 1);
    for (const [view, layer] of [
      [A, View],
      [B, View],
      [C, View],
      [Panel, Menu],
    ] as const)
      await open(view, layer);
    stage.ui.addCloseExclude(C);
    stage.ui.closeByLayerType(View);
    expect(opened()).toEqual(['C', 'Panel']);
    stage.ui.removeCloseExcude(C);
    stage.ui.closeAllViewAndPanel();
    expect(opened()).toEqual([]);
  });
});

describe('a panel', () => {
  const [beside, inside] = [
    [0, 500],
    [0, 100],
  ] as const;
  it('closes by a tap on its mask, unless it forbids it', async () => {
    await open(Panel);
    const panel = stage.ui.getView(Panel) as Panel;
    stage.wait(0.3);
    stage.tap(...inside);
    panel.isClickMaskerToClose = false;
    stage.tap(...beside);
    expect(opened()).toEqual(['Panel']);
    panel.isClickMaskerToClose = true;
    stage.tap(...beside);
    expect(opened()).toEqual([]);
    // So does a mask that darkens nothing.
    panel.darkAlpha = 0;
    stage.ui.open(Panel, View);
    stage.wait(0.25);
    // Whoever taps twice in a hurry doesn't mean it.
    stage.tap(...beside);
    expect(opened()).toEqual(['Panel']);
    stage.wait(0.1);
    stage.tap(...beside);
    expect(opened()).toEqual([]);
  });

  it('is hidden with its mask, and opens to be seen', async () => {
    await open(Panel);
    const panel = stage.ui.getView(Panel) as Panel;
    const shown = () => [panel.root, panel.masker].map((node) => node.activeInHierarchy);
    panel.hide();
    const hidden = shown();
    stage.ui.close(Panel, false);
    stage.ui.open(Panel, View);
    expect([hidden, shown()]).toEqual([
      [false, false],
      [true, true],
    ]);
  });

  it('darkens all of the screen, also after that has changed', async () => {
    await open(Panel);
    const { masker } = stage.ui.getView(Panel) as Panel;
    stage.wait(0.3);
    expect([masker.width, masker.height, masker.opacity]).toEqual([720, 1280, 0.65 * 255]);
    stage.root.setSize(2048, 1280);
    stage.wait();
    expect([masker.width, stage.ui.canvasSize]).toEqual([2048, { x: 2048, y: 1280 }]);
  });
});

describe('covering', () => {
  it('takes what lies below an opaque view out of sight and focus', async () => {
    await open(A, Menu);
    await open(B, Tooltip);
    await open(Panel);
    news();
    await open(Opaque);
    expect(only('covered', 'in front')).toEqual(['Opaque in front', 'Panel covered', 'A covered']);
    const shown = () => [A, B, Panel, Opaque].map((view) => stage.ui.isOpenAndShowed(view));
    expect([shown(), stage.ui.getView(A)?.root.drawn]).toEqual([[false, true, false, true], false]);
    expect(stage.ui.isInStage(stage.ui.getView(A)?.root.children[0] as Node)).toBe(false);
    stage.ui.close(Opaque);
    expect(only('covered', 'in front')).toEqual(['Panel in front', 'A in front', 'Opaque covered']);
    expect(shown()).toEqual([true, true, true, false]);
    expect(stage.ui.isInStage(stage.ui.getView(A)?.root.children[0] as Node)).toBe(true);
  });

  it('is known while the view is filled, since answers may come at once', async () => {
    const focus: (boolean | undefined)[] = [];
    for (const hook of ['A updateView', 'B updateView']) {
      acts[hook] = () => focus.push(stage.ui.getView(hook[0])?.isFocus);
    }
    await open(A);
    await open(Opaque, Tooltip);
    await open(B);
    expect(focus).toEqual([true, false]);
  });
});

describe('views that exclude one another', () => {
  beforeEach(() => {
    stage.ui.addMutuallyExclusive(ExclusiveGroup.Group1, [A], 3);
    stage.ui.addMutuallyExclusive(ExclusiveGroup.Group1, [B, Panel], 1);
    stage.ui.addMutuallyExclusive(ExclusiveGroup.Group1, [C], 2);
  });

  it('come one after another by their order, each with its newest data', async () => {
    await open(Panel);
    for (const [view, data] of [
      [A, 'a'],
      [C, 'c'],
      [B, 'old'],
      [B, 'b'],
    ] as const)
      await open(view, View, data);
    const seen = [opened()];
    for (const view of [Panel, B, C, A]) {
      stage.ui.close(view);
      // The one that goes still shows for a moment.
      await stage.load();
      if (view === Panel) expect(opened()).toEqual([]);
      stage.wait(0.2);
      await stage.load();
      seen.push(opened());
    }
    expect(seen).toEqual([['Panel'], ['B'], ['C'], ['A'], []]);
    expect(only(' a', ' b', ' c', 'old')).toEqual(
      ['B', 'C', 'A'].flatMap((name) => {
        const data = name.toLowerCase();
        return [`${name} initRunData ${data}`, `${name} updateView ${data}`];
      }),
    );
  });

  it('wait no longer once they are closed or free', async () => {
    await open(A);
    stage.ui.open(B, View);
    stage.ui.open(C, View);
    stage.ui.close(B);
    stage.ui.removeMutuallyExclusive([C]);
    stage.ui.close(A);
    await stage.load();
    expect(opened()).toEqual([]);
    await open(C);
    await open(A);
    expect(opened()).toEqual(['A', 'C']);
  });
});

describe('what is left behind', () => {
  /** Everything in the engine that a forgotten view would go on holding. */
  function held(): Record<string, number> {
    const count = (node: Node): number => node.children.reduce((sum, child) => sum + count(child), 1);
    const { updates, lateUpdates, schedules, tweens, skeletons } = frame;
    return {
      nodes: count(stage.root),
      views: countViews(stage.root.view),
      handlers: updates.size + lateUpdates.size + schedules.size + tweens.size + skeletons.size,
      references: stage.assets.reduce((sum, asset) => sum + asset.refCount, 0),
    };
  }

  it('by a panel is the same after a thousand openings as after one, and nothing once it is dropped', async () => {
    const before = held();
    const round = () => {
      stage.ui.open(Panel, View);
      stage.wait(0.3);
      stage.ui.close(Panel);
      stage.wait(0.2);
    };
    await open(Panel);
    round();
    const once = held();
    for (let i = 0; i < 1000; i++) round();
    expect(held()).toEqual(once);
    const { root } = (stage.ui as never as { instances: Map<string, BaseView> }).instances.get(
      'Panel',
    ) as BaseView;
    stage.ui.clearInstanceCacheStore();
    expect([held(), root.isValid]).toEqual([before, false]);
    await open(Panel);
    expect(only('Panel init')).toHaveLength(2);
  });

  it('by closed screens ends with the one that has been closed for the longest time, once there are many', async () => {
    await open(A);
    stage.ui.close(A, false);
    const types = Array.from({ length: 20 }, (_, i) =>
      Object.defineProperty(class extends A {}, 'name', { value: `Many${i}` }),
    );
    for (const type of types) {
      await open(type);
      stage.ui.close(type, false);
    }
    news();
    await open(A);
    await open(types[19]);
    expect(only(' init')).toEqual(['A init']);
  });

  it('keeps an instance that must outlive the closing of its layer', async () => {
    await open(A);
    await open(B);
    (stage.ui.getView(A) as BaseView).alwaysCache = true;
    stage.ui.closeByLayerType(View, true);
    news();
    await open(A);
    await open(B);
    expect(only(' init')).toEqual(['B init']);
  });
});

function countViews(view: Node['view']): number {
  return view.children.reduce((sum, child) => sum + countViews(child as Node['view']), 1);
}
