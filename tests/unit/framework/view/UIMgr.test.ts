import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import type { EventTouch } from '#engine/input/EventTouch';
import { callWithin } from '#engine/input/TouchDispatcher';
import { use } from '#engine/prefab/build';
import { frame } from '#engine/scene/frame';
import { Node } from '#engine/scene/Node';
import { EditBox } from '#engine/text/edit/EditBox';
import { Label } from '#engine/text/Label';
import { BtnEventType } from '#extension/components/BtnEventType';
import { GameButton } from '#extension/game/GameButton';
import { GameSprite } from '#extension/game/GameSprite';
import { ResourceManager } from '#extension/resources/ResourceManager';
import { BasePanel } from '#framework/view/base/BasePanel';
import { BaseView } from '#framework/view/base/BaseView';
import { LayerMgrBaseComponent, type LayerNews } from '#framework/view/layer/LayerMgrBaseComponent';
import { addMainScreen, mainScreens } from '#framework/view/layer/mainScreens';
import { PopMgr } from '#framework/view/PopMgr';
import { ExclusiveGroup, UIEventType, UILayerType } from '#framework/view/UIEnums';
import { viewRef } from '#framework/view/viewRef';
import { clock } from '#runtime/Clock';
import { LogMgr } from '#runtime/LogMgr';
import { Stage } from './Stage';

const { View, Menu, Tooltip, FullScreen } = UILayerType;
let stage: Stage;
let log: string[] = [];
/** Actions to run within hooks and events, by view and hook, such as "A init". */
let actions: Record<string, () => void> = {};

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
class Plain extends Panel {
  override isPanel = false;
}

/** Names of the hooks in the log. That of `onFocusUpdate` depends on the focus. */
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
      const entry = `${this.name} ${title || (this.isFocus ? 'in front' : 'covered')}`;
      log.push(typeof values[0] === 'string' ? `${entry} ${values[0]}` : entry);
      actions[entry]?.();
    });
  }
}

/** Logs the events that the manager sends to a layer. */
class LayerLog extends LayerMgrBaseComponent {
  private note(what: string, [name]: LayerNews): void {
    log.push(`layer: ${name} ${what}`);
  }
  override onViewOpen(_: unknown, event: LayerNews): void {
    this.note('opens', event);
  }
  override onViewLoadDone(_: unknown, event: LayerNews): void {
    this.note('has loaded', event);
  }
  override onViewOpenDone(_: unknown, event: LayerNews): void {
    this.note('is there', event);
  }
  override onViewCloseAnimationStart(_: unknown, event: LayerNews): void {
    this.note('goes', event);
  }
  override onViewCloseDone(_: unknown, event: LayerNews): void {
    this.note('has gone', event);
  }
}

const takeLog = () => log.splice(0);
const takeLinesWith = (...words: string[]) =>
  takeLog().filter((line) => words.some((word) => line.endsWith(word)));
const opened = () => [A, B, C, Opaque, Panel].filter((view) => stage.ui.isOpen(view)).map(({ name }) => name);

async function open(view: ViewType, layer = View, data?: string): Promise<void> {
  stage.ui.open(view, layer, data);
  await stage.load();
}

beforeEach(() => {
  stage = new Stage({ any: { name: 'any', size: [400, 400], children: [{ name: 'part', size: [50, 50] }] } });
  log = [];
  actions = {};
  for (const event of [
    UIEventType.Open,
    UIEventType.OpenAnimationDone,
    UIEventType.StartCloseAnimation,
    UIEventType.Close,
  ]) {
    stage.ui.addListener(event, (_, [name]) => {
      const entry = `${name} ${UIEventType[event]}`;
      log.push(`→ ${entry}`);
      actions[entry]?.();
    });
  }
});
afterEach(() => {
  stage.leave();
  vi.restoreAllMocks();
});

describe('opening', () => {
  it('runs its steps in order, and never ends within the call', async () => {
    stage.ui.addLayerComponent(FullScreen, LayerLog);
    stage.ui.open(A, View, 'x');
    expect([takeLog(), stage.ui.isOpen('A'), stage.ui.getView(A)]).toEqual([
      ['layer: A opens'],
      true,
      undefined,
    ]);
    await stage.load();
    const opening = ['A initRunData x', 'A updateView x', 'A addEvents', 'A in front', '→ A Open'];
    expect(takeLog()).toEqual(['A init', 'layer: A has loaded', ...opening]);
    stage.wait();
    expect(takeLog()).toEqual(['A animated', '→ A OpenAnimationDone', 'layer: A is there']);
    stage.ui.close(A);
    expect(takeLog()).toEqual([
      'A removeEvents',
      '→ A StartCloseAnimation',
      'layer: A goes',
      'A covered',
      'A onClose',
      'layer: A has gone',
      '→ A Close',
    ]);
    stage.ui.open(A, Menu, 'y');
    expect(takeLog().slice(1, 3)).toEqual(['layer: A has loaded', 'A initRunData y']);
    expect(stage.ui.getLayer(Menu)?.children).toEqual([stage.ui.getView(A)?.root]);
  });

  it('updates an open view and brings it to the front, without a second instance', async () => {
    await open(A);
    await open(B);
    stage.wait();
    const view = stage.ui.getView(A);
    takeLog();
    stage.ui.open(A, View, 'new');
    stage.wait();
    expect(takeLog()).toEqual([
      'A initRunData new',
      'A updateView new',
      '→ A Open',
      'A animated',
      '→ A OpenAnimationDone',
    ]);
    expect([stage.ui.getTopView(View), stage.ui.getView(A)]).toEqual([view, view]);
  });

  it('uses the newest data when it is requested again during the load', async () => {
    stage.ui.open(A, View, 'old');
    stage.ui.open(A, View, 'new');
    await stage.load();
    expect(takeLinesWith('old', 'new')).toEqual(['A initRunData new', 'A updateView new']);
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

  it('puts the one that is asked for last in front, also if it was asked for before and is still loading', async () => {
    for (const type of [A, B, A]) stage.ui.open(type, View);
    await stage.load();
    expect(stage.ui.getTopView(View)?.name).toBe('A');
  });

  it('by reference loads the code first, and a name finds it too', async () => {
    viewRef('B', async () => ({ B }));
    stage.ui.open('B', View, 'x');
    await stage.load();
    expect([stage.ui.isOpen(B), stage.ui.getView('B')?.name]).toEqual([true, 'B']);
  });

  it.each([
    ['once its background has loaded', 720, 0.7, true],
    ['without it after a while', 720, 0.7, false],
    ['once its icon has loaded', 64, 0.2, true],
    ['without it, as it may follow, after a short moment', 64, 0.2, false],
  ])('appears %s', async (_title, width, seconds, arrives) => {
    const sprite = use(GameSprite, { source: 'ui/picture' });
    const hidden = { parts: [sprite], active: false };
    stage.prefabs.any = { name: 'any', children: [{ size: [width, 64], parts: [sprite] }, hidden] };
    const loads: (() => void)[] = [];
    vi.spyOn(ResourceManager.sInstance, 'loadSpriteFrame').mockImplementation((_path, done) => {
      return loads.push(() => done?.(null, null));
    });
    const timers = new Map<number, () => void>();
    vi.spyOn(clock, 'after').mockImplementation((time, done) => timers.set(time, done).size);
    await open(A);
    expect([stage.ui.getView(A), loads.length]).toEqual([undefined, 1]);
    if (arrives) loads[0]();
    else timers.get(seconds)?.();
    await stage.load();
    expect(stage.ui.getView(A)?.visible).toBe(true);
  });

  it('for the first time first loads the scene that a hook will set', async () => {
    class Scenic extends A {
      override sceneFor = (data: Data) => `scene/${data}`;
    }
    stage.prefabs.any = { name: 'any', parts: [use(GameSprite, { source: 'ui/backdrop' })] };
    const loads: string[] = [];
    vi.spyOn(ResourceManager.sInstance, 'loadSpriteFrame').mockImplementation((path, done) => {
      loads.push(path);
      done?.(null, null);
      return undefined;
    });
    await open(Scenic, View, 'lake');
    expect(loads).toEqual(['scene/lake', 'ui/backdrop']);
  });

  it.each<[string, () => void]>([
    ['a prefab that is missing', () => stage.ui.open(A, View)],
    ['an unknown name', () => stage.ui.open('Nobody', View)],
  ])('ends with a log line for %s', async (_title, act) => {
    const error = vi.spyOn(LogMgr, 'logError').mockImplementation(() => {});
    delete stage.prefabs.any;
    act();
    await stage.load();
    expect(error).toHaveBeenCalledTimes(1);
    expect([takeLog(), opened()]).toEqual([[expect.stringMatching(/→ (A|Nobody) Close/)], []]);
  });

  it('continues when a hook fails', async () => {
    const error = vi.spyOn(LogMgr, 'logError').mockImplementation(() => {});
    actions['A initRunData'] = () => {
      throw new Error('broken');
    };
    await open(A);
    expect([error.mock.calls[0][0], takeLog().at(-1)]).toEqual([
      expect.stringContaining('A failed'),
      '→ A Open',
    ]);
  });

  it('logs which parts the prefab lacks', async () => {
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

it.each([
  ['a tap has asked for it', true, () => {}, 1],
  ['nobody has asked for it', false, () => {}, 0],
  ['the player no longer wants it', true, () => stage.ui.close(A), 0],
  ['it has just loaded', true, () => stage.load(), 0],
])(
  'a load that takes long is announced only if a tap has asked for it, and as long as it is wanted (%s)',
  async (_when, isTapped, meanwhile, messages) => {
    const show = vi.spyOn(PopMgr.Ins, 'show').mockReturnValue();
    const touch = isTapped ? ({ target: stage.root } as EventTouch) : undefined;
    callWithin(touch, () => stage.ui.open(A, View));
    stage.wait(0.9);
    expect(show).not.toHaveBeenCalled();
    await meanwhile();
    stage.wait(0.2);
    expect(show).toHaveBeenCalledTimes(messages);
  },
);

describe('closing', () => {
  it('during the load ends the opening, also when it is opened again meanwhile', async () => {
    stage.ui.open(A, View, 'first');
    stage.ui.close(A);
    expect(takeLog()).toEqual(['→ A Close']);
    stage.ui.open(A, View, 'second');
    await stage.load();
    expect(takeLinesWith('init', 'first', 'second')).toEqual([
      'A init',
      'A initRunData second',
      'A updateView second',
    ]);
    expect(stage.ui.getLayer(View)?.childrenCount).toBe(1);
  });

  it('while its pictures load runs no hooks, and keeps nothing in memory', async () => {
    stage.prefabs.any = { name: 'any', parts: [use(GameSprite, { source: 'ui/backdrop' })] };
    const arrive: (() => void)[] = [];
    vi.spyOn(ResourceManager.sInstance, 'loadSpriteFrame').mockImplementation((_path, done) => {
      return arrive.push(() => done?.(null, null));
    });
    await open(A);
    stage.ui.close(A);
    takeLog();
    const destroy = vi.spyOn(Node.prototype, 'destroy');
    for (const done of arrive) done();
    await stage.load();
    expect([takeLog(), stage.assets[0].refCount]).toEqual([[], 0]);
    expect(destroy).toHaveBeenCalledTimes(1);
  });

  it.each(['A init', 'A initRunData', 'A updateView', 'A addEvents', 'A in front', 'A Open', 'A animated'])(
    'inside "%s" ends the sequence there',
    async (hook) => {
      actions[hook] = () => stage.ui.close(A);
      await open(A);
      stage.wait();
      const lines = takeLog();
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
      actions[hook] = () => {
        actions = {};
        stage.ui.open(A, View, 'again');
      };
      stage.ui.close(A);
      stage.wait(0.5);
      expect([opened(), stage.ui.getLayer(View)?.childrenCount]).toEqual([['A'], 1]);
      expect(stage.ui.getView(A)?.isFocus).toBe(true);
      expect(takeLinesWith('OpenAnimationDone')).toHaveLength(2);
    },
  );

  it('of a panel plays its animation, and lets no touch through meanwhile', async () => {
    await open(A);
    const behind = vi.fn();
    stage.ui.getView(A)?.root.on('touch-end', behind);
    await open(Panel);
    stage.wait(0.3);
    takeLog();
    stage.ui.close(Panel);
    expect([takeLog().at(-1), opened()]).toEqual(['Panel covered', ['A']]);
    stage.tap(0, 0);
    stage.wait(0.2);
    expect([takeLog(), behind.mock.calls.length]).toEqual([['Panel onClose', '→ Panel Close'], 0]);
    stage.tap(0, 0);
    expect(behind).toHaveBeenCalledTimes(1);
    stage.ui.open(Panel, View);
    stage.ui.close(Panel, false);
    expect(takeLog().at(-1)).toBe('→ Panel Close');
  });

  it("by the close button needs no code, and doesn't happen if the screen handles the button itself", async () => {
    const button = { name: 'btn_close', size: [50, 50], parts: [use(GameButton)] } as const;
    stage.prefabs.any = { size: [400, 400], children: [button] };
    const act = vi.fn();
    const tapped = () => stage.ui.getView(B)?.getComponent('btn_close', GameButton);
    actions['B addEvents'] = () => tapped()?.addListener(BtnEventType.OnTouchTap, act, act);
    actions['B removeEvents'] = () => tapped()?.removeListener(BtnEventType.OnTouchTap, act, act);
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
    expect(takeLog()).toEqual([]);
  });

  it('of a layer keeps exempt views and other layers, and opens no waiting views', async () => {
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
    // A transparent mask closes the panel, too.
    panel.darkAlpha = 0;
    stage.ui.open(Panel, View);
    stage.wait(0.25);
    // A tap right after the opening is ignored, as it may be the second half of a double tap.
    stage.tap(...beside);
    expect(opened()).toEqual(['Panel']);
    stage.wait(0.1);
    stage.tap(...beside);
    expect(opened()).toEqual([]);
  });

  it('below another one is not reached by the second half of a double tap that closes that one', async () => {
    const button = { name: 'button', size: [50, 50], parts: [use(GameButton)] } as const;
    stage.prefabs.any = { size: [400, 400], children: [button] };
    const press = vi.fn();
    const onTap = (type: ViewType, act: () => void) =>
      stage.ui
        .getView(type)
        ?.getComponent('button', GameButton)
        ?.addListener(BtnEventType.OnTouchTap, act, act);
    await open(A);
    onTap(A, press);
    await open(B);
    onTap(B, () => stage.ui.close(B, false));
    const pressesAfter = (seconds: number) => {
      stage.wait(seconds);
      stage.tap(0, 0);
      return press.mock.calls.length;
    };
    expect([1, 0.1, 0.5].map(pressesAfter)).toEqual([0, 0, 1]);
  });

  it('closed by its close button doesn’t let the second half of a double tap through, but to another such button', async () => {
    const button = { size: [50, 50], parts: [use(GameButton)] } as const;
    stage.prefabs.any = {
      size: [400, 400],
      children: ['pay', 'btn_close'].map((name) => ({ ...button, name })),
    };
    const pay = vi.fn();
    await open(A);
    const below = stage.ui.getView(A);
    below?.getComponent('pay', GameButton)?.addListener(BtnEventType.OnTouchTap, pay);
    below?.getComponent('btn_close', GameButton)?.node.removeFromParent();
    await open(B);
    await open(C);
    // As some screens call it.
    Object.assign(stage.ui.getView(C)?.root.find('btn_close') ?? {}, { name: 'backBtn' });
    const tapsAfter = (seconds: number) => {
      stage.wait(seconds);
      stage.tap(0, 0);
      return [opened().length, pay.mock.calls.length];
    };
    expect([1, 0.1, 0.1, 0.5].map(tapsAfter)).toEqual([
      [2, 0],
      [1, 0],
      [1, 0],
      [1, 1],
    ]);
  });

  it('lets quick taps through to what lies below once a tap has closed it, but not if it closes by itself', async () => {
    stage.prefabs.any = {
      size: [400, 400],
      children: [{ name: 'button', size: [50, 50], parts: [use(GameButton)] }],
    };
    const press = vi.fn();
    await open(A);
    stage.ui.getView(A)?.getComponent('button', GameButton)?.addListener(BtnEventType.OnTouchTap, press);
    const pressesAfter = (close: () => void) => {
      stage.ui.open(Panel, View);
      stage.wait(0.5);
      close();
      stage.wait(0.05);
      stage.tap(0, 0);
      stage.wait(0.5);
      return press.mock.calls.length;
    };
    await open(Panel);
    expect([() => stage.ui.close(Panel), () => stage.tap(...beside)].map(pressesAfter)).toEqual([0, 1]);
  });

  it('below the menu doesn’t keep a quick tap from the next entry', async () => {
    const [first, second] = [-30, 30].map(
      (x) => ({ name: `entry${x}`, x, size: [60, 60], parts: [use(GameButton)] }) as const,
    );
    stage.prefabs.any = { size: [400, 400], children: [first, second] };
    await open(A, Menu);
    const entry = ({ name }: typeof first) => stage.ui.getView(A)?.getComponent(name, GameButton);
    entry(first)?.addListener(BtnEventType.OnTouchTap, () => stage.ui.open(B, FullScreen));
    const go = vi.fn();
    entry(second)?.addListener(BtnEventType.OnTouchTap, go);
    stage.tap(-10, 0);
    await stage.load();
    expect(opened()).toEqual(['A', 'B']);
    stage.tap(10, 0);
    expect(go).toHaveBeenCalledTimes(1);
  });

  it('opened by the menu doesn’t get the second half of a double tap at the edge of the menu', async () => {
    const [entry, pay] = [0, 60].map(
      (y) => ({ name: `button${y}`, y, size: [60, 60], parts: [use(GameButton)] }) as const,
    );
    stage.prefabs.any = { size: [400, 400], children: [entry, pay] };
    const onTap = (type: ViewType, { name }: typeof entry, act: () => void) =>
      stage.ui.getView(type)?.getComponent(name, GameButton)?.addListener(BtnEventType.OnTouchTap, act);
    const payment = vi.fn();
    await open(B, FullScreen);
    onTap(B, pay, payment);
    stage.ui.close(B, false);
    await open(A, Menu);
    const menu = stage.ui.getView(A)?.root;
    menu?.find(pay.name)?.removeFromParent();
    menu?.setSize(400, 60);
    onTap(A, entry, () => stage.ui.open(B, FullScreen));
    const paymentsAfter = (seconds: number, y: number) => {
      stage.wait(seconds);
      stage.tap(0, y);
      return payment.mock.calls.length;
    };
    expect([paymentsAfter(1, 20), paymentsAfter(0.2, 40), paymentsAfter(1, 40)]).toEqual([0, 0, 1]);
  });

  it('takes all taps of the burst that closes it and opens a screen below it', async () => {
    const button = { name: 'button', size: [50, 50], parts: [use(GameButton)] } as const;
    stage.prefabs.any = { size: [400, 400], children: [button] };
    const onTap = (type: ViewType, act: () => void) =>
      stage.ui.getView(type)?.getComponent('button', GameButton)?.addListener(BtnEventType.OnTouchTap, act);
    const pay = vi.fn();
    await open(B, FullScreen);
    onTap(B, pay);
    stage.ui.close(B, false);
    await open(Panel);
    onTap(Panel, () => {
      stage.ui.close(Panel);
      stage.ui.open(B, FullScreen);
    });
    const paymentsAfter = (seconds: number) => {
      stage.wait(seconds);
      stage.tap(0, 0);
      return pay.mock.calls.length;
    };
    expect([1, 0.2, 0.2, 0.4].map(paymentsAfter)).toEqual([0, 0, 0, 1]);
  });

  it('takes all taps of the bursts that open it and answer its question', async () => {
    const button = { name: 'button', size: [50, 50], parts: [use(GameButton)] } as const;
    stage.prefabs.any = { size: [400, 400], children: [button] };
    const onTap = (type: ViewType, act: () => void) =>
      stage.ui
        .getView(type)
        ?.getComponent('button', GameButton)
        ?.addListener(BtnEventType.OnTouchTap, act, act);
    const ask = vi.fn(() => stage.ui.open(Panel, View));
    const pay = vi.fn(() => stage.ui.close(Panel));
    const tapsAfter = (seconds: number) => {
      stage.wait(seconds);
      stage.tap(0, 0);
      return [ask.mock.calls.length, pay.mock.calls.length];
    };
    await open(A);
    onTap(A, ask);
    stage.tap(0, 0);
    await stage.load();
    onTap(Panel, pay);
    expect([0.2, 0.2, 0.4, 0.2, 0.2].map(tapsAfter)).toEqual([
      [1, 0],
      [1, 0],
      [1, 1],
      [1, 1],
      [2, 1],
    ]);
    // A player who goes on tapping gets through after a while.
    expect([0.2, 0.2, 0.2].map(tapsAfter)).toEqual([
      [2, 1],
      [2, 1],
      [2, 2],
    ]);
  });

  it('is hidden with its mask, and visible when it opens again', async () => {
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

  it('that opens by itself puts the keyboard away, but not if the player types in the panel', async () => {
    vi.spyOn(EditBox, 'openField').mockReturnValue({ place() {}, close() {} } as never);
    await open(A);
    const below = (stage.ui.getView(A) as A).root.addComponent(EditBox);
    below.beginEditing();
    // As do screens without a mask, such as that of rewards.
    await open(B);
    expect(below.isEditing).toBe(false);
    below.beginEditing();
    await open(Panel);
    const inside = (stage.ui.getView(Panel) as Panel).root.children[0].addComponent(EditBox);
    stage.ui.close(Panel, false);
    actions['Panel addEvents'] = () => inside.beginEditing();
    stage.ui.open(Panel, View);
    expect([below.isEditing, inside.isEditing]).toEqual([false, true]);
  });

  it('has neither mask nor animation while its base says that it is no panel', async () => {
    await open(Plain);
    const view = stage.ui.getView(Plain) as Plain;
    expect(stage.ui.getLayer(View)?.children).toEqual([view.root]);
    expect([view.root.scaleX, view.root.opacity]).toEqual([1, 255]);
    stage.ui.close(Plain);
    expect(stage.ui.getLayer(View)?.children).toEqual([]);
  });

  it('darkens the whole screen, also after a change of its size', async () => {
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
  it('hides the views below an opaque one, and removes their focus', async () => {
    await open(A, Menu);
    await open(B, Tooltip);
    await open(Panel);
    takeLog();
    await open(Opaque);
    expect(takeLinesWith('covered', 'in front')).toEqual(['Opaque in front', 'Panel covered', 'A covered']);
    const shown = () => [A, B, Panel, Opaque].map((view) => stage.ui.isOpenAndShowed(view));
    expect([shown(), stage.ui.getView(A)?.root.drawn]).toEqual([[false, true, false, true], false]);
    expect(stage.ui.isInStage(stage.ui.getView(A)?.root.children[0] as Node)).toBe(false);
    stage.ui.close(Opaque);
    expect(takeLinesWith('covered', 'in front')).toEqual(['Panel in front', 'A in front', 'Opaque covered']);
    expect(shown()).toEqual([true, true, true, false]);
    expect(stage.ui.isInStage(stage.ui.getView(A)?.root.children[0] as Node)).toBe(true);
  });

  it('leaves the main screens visible that slide out beside an opaque one', async () => {
    for (const { name } of [A, Opaque]) addMainScreen(name);
    for (const view of [A, B, Opaque]) await open(view, FullScreen);
    expect([A, B, Opaque].map((view) => stage.ui.getView(view)?.root.drawn)).toEqual([true, false, true]);
    for (const { name } of [A, Opaque]) mainScreens.splice(mainScreens.indexOf(name), 1);
  });

  it('tells whether a late reply may still open a screen above a view', async () => {
    await open(A, Menu);
    const root = stage.ui.getView(A)?.root as Node;
    const isInFront = [stage.ui.isInFront(root)];
    // Rules, and the view that reconnects, are no reason to forget what the player has asked for.
    await open(B, Tooltip);
    isInFront.push(stage.ui.isInFront(root));
    stage.ui.open(Panel, View);
    isInFront.push(stage.ui.isInFront(root));
    stage.ui.close(Panel);
    isInFront.push(stage.ui.isInFront(root));
    expect(isInFront).toEqual([true, true, false, true]);
  });

  it('forgets what was asked for in a screen that the player leaves before it has loaded, except results', async () => {
    await open(A);
    const target = stage.ui.getView(A)?.root as Node;
    const tap = (act: () => void) => callWithin({ target } as EventTouch, act);
    tap(() => stage.ui.open(B, View));
    tap(() => stage.ui.open(C, View, 'a reward'));
    tap(() => {
      stage.ui.open(Panel, View);
      stage.ui.close(A);
    });
    await stage.load();
    expect(opened()).toEqual(['C', 'Panel']);
  });

  it('may open that screen again as soon as it forgets such a request', async () => {
    await open(A);
    const target = stage.ui.getView(A)?.root as Node;
    const tap = (act: () => void) => callWithin({ target } as EventTouch, act);
    tap(() => stage.ui.open(B, View));
    actions['B Close'] = () => stage.ui.open(A, View);
    takeLog();
    tap(() => stage.ui.close(A));
    stage.wait();
    expect(takeLinesWith('addEvents', 'removeEvents')).toEqual(['A removeEvents', 'A addEvents']);
    expect([opened(), stage.ui.getLayer(View)?.childrenCount]).toEqual([['A'], 1]);
  });

  it('lets the reply to the last tap open a screen, even if one from an earlier tap was still loading', async () => {
    await open(A, Menu);
    const root = stage.ui.getView(A)?.root as Node;
    stage.ui.open(Panel, View);
    const isWanted = stage.ui.followTap(root);
    const wanted = [isWanted()];
    await stage.load();
    wanted.push(isWanted());
    stage.ui.open(B, View);
    wanted.push(isWanted());
    expect(wanted).toEqual([true, true, false]);
  });

  it('sets the focus before the view is updated, since replies may arrive at once', async () => {
    const focus: (boolean | undefined)[] = [];
    for (const hook of ['A updateView', 'B updateView']) {
      actions[hook] = () => focus.push(stage.ui.getView(hook[0])?.isFocus);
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

  it('open one after another in their order, each with its newest data', async () => {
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
      // The closing animation of the previous view is still running.
      await stage.load();
      if (view === Panel) expect(opened()).toEqual([]);
      stage.wait(0.2);
      await stage.load();
      seen.push(opened());
    }
    expect(seen).toEqual([['Panel'], ['B'], ['C'], ['A'], []]);
    expect(takeLinesWith(' a', ' b', ' c', 'old')).toEqual(
      ['B', 'C', 'A'].flatMap((name) => {
        const data = name.toLowerCase();
        return [`${name} initRunData ${data}`, `${name} updateView ${data}`];
      }),
    );
  });

  it('stop waiting once they are closed or leave the group', async () => {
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

describe('memory', () => {
  /** Counts everything in the engine that a leaked view would keep. */
  function countResources(): Record<string, number> {
    const count = (node: Node): number => node.children.reduce((sum, child) => sum + count(child), 1);
    const { updates, lateUpdates, schedules, tweens, skeletons } = frame;
    return {
      nodes: count(stage.root),
      views: countViews(stage.root.view),
      handlers: updates.size + lateUpdates.size + schedules.size + tweens.size + skeletons.size,
      references: stage.assets.reduce((sum, asset) => sum + asset.refCount, 0),
    };
  }

  it('used by a panel is the same after a thousand openings as after one, and freed with the cache', async () => {
    const before = countResources();
    const round = () => {
      stage.ui.open(Panel, View);
      stage.wait(0.3);
      stage.ui.close(Panel);
      stage.wait(0.2);
    };
    await open(Panel);
    round();
    const once = countResources();
    for (let i = 0; i < 1000; i++) round();
    expect(countResources()).toEqual(once);
    const { root } = (stage.ui as never as { instances: Map<string, BaseView> }).instances.get(
      'Panel',
    ) as BaseView;
    stage.ui.clearInstanceCacheStore();
    expect([countResources(), root.isValid]).toEqual([before, false]);
    await open(Panel);
    expect(takeLinesWith('Panel init')).toHaveLength(2);
  });

  it('used by closed screens is limited: the one that was closed first is freed first', async () => {
    await open(A);
    stage.ui.close(A, false);
    const types = Array.from({ length: 20 }, (_, i) =>
      Object.defineProperty(class extends A {}, 'name', { value: `Many${i}` }),
    );
    for (const type of types) {
      await open(type);
      stage.ui.close(type, false);
    }
    takeLog();
    await open(A);
    await open(types[19]);
    expect(takeLinesWith(' init')).toEqual(['A init']);
  });

  it('used by a view with `alwaysCache` stays when its layer is closed', async () => {
    await open(A);
    await open(B);
    (stage.ui.getView(A) as BaseView).alwaysCache = true;
    stage.ui.closeByLayerType(View, true);
    takeLog();
    await open(A);
    await open(B);
    expect(takeLinesWith(' init')).toEqual(['B init']);
  });
});

function countViews(view: Node['view']): number {
  return view.children.reduce((sum, child) => sum + countViews(child as Node['view']), 1);
}
